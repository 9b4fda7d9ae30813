import type {} from "../../../host/pages/frame/calls";

/** Asks the app around this page. */
export async function askApp(method: string, parameters?: object): Promise<Readonly<Record<string, unknown>>> {
  const { data } = await window.tessorJSBridge.call(method, parameters);
  return (data ?? {}) as Readonly<Record<string, unknown>>;
}

/** Hears what the app asks of this page, beside what it can ask of every page. */
export function answerApp(method: string, answer: (parameter: unknown) => void): void {
  const bridge = window.tessorJSBridge;
  const others = bridge._nativeCallWeb;
  bridge._nativeCallWeb = (data) => {
    const call = JSON.parse(data) as { method: string; args: unknown[] };
    if (call.method !== method) return others(data);
    answer(call.args[0]);
    return JSON.stringify({ code: 0, data: null, msg: null });
  };
}
