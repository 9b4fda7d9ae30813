import type { Database, Sqlite3Static, WasmPointer } from "@sqlite.org/sqlite-wasm";

type Method = "$xCheckReservedLock" | "$xWrite";

/** One of the files of an open database, with the engine's pointers to what works with it. A closed one has none. */
export function fileOf({ capi, wasm }: Sqlite3Static, database: Database, kind: "database" | "journal") {
  const place = wasm.allocPtr(1);
  const question = kind === "database" ? capi.SQLITE_FCNTL_FILE_POINTER : capi.SQLITE_FCNTL_JOURNAL_POINTER;
  capi.sqlite3_file_control(database.pointer!, "main", question, place);
  const pointer = wasm.peekPtr(place);
  wasm.dealloc(place);
  const { $pMethods } = new capi.sqlite3_file(pointer);
  const methods = $pMethods ? new capi.sqlite3_io_methods($pMethods) : undefined;
  return { pointer, methods: methods as unknown as Record<Method, WasmPointer> | undefined };
}
