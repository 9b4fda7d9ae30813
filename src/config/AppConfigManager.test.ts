/*
 * Checks how AppConfigManager keeps its lists and choices consistent across refreshes, restarts
 * and changes by the user. A fake apiClient feeds prepared replies through the real `convert`, so
 * parsing, merging and storing run as they do in the app. A restart is played by building a second
 * manager, which restores from the same key-value store. Dialogs and toasts are mocks, so a test
 * can set the user's answer and count the messages.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService, services } from "../foundation/services";
import { AppConfigManager } from "./AppConfigManager";

/**
 * vi.mock calls are moved above the imports, so the object they return has to be created by
 * vi.hoisted to exist in time.
 */
const ui = vi.hoisted(() => ({ showConfirmDialog: vi.fn(), showToast: vi.fn() }));
vi.mock("../ui/overlay/showConfirmDialog", () => ui);
vi.mock("../ui/overlay/showToast", () => ui);
vi.mock("../foundation/isDebugBuild", () => ({ isDebugBuild: () => false }));

/**
 * The key and the name used in requests differ on purpose, so that a lookup by either one can be
 * told apart: "plain" and "plain-model".
 */
const model = (key: string, ...capabilities: string[]) => ({
  ...{ key, capabilities, name: key, short_name: key, description: "", icon_url: "", use_model: `${key}-model` },
});
const source = (key: string, name = key) => ({
  ...{ key, name, description: "", icon_url: "", select_icon_url: "", skill_uid: "" },
});
const plain = model("plain");
const clever = model("clever", "tools");
const preferred = model("gpt_4o", "tools");
/**
 * "gone" is missing from all_model_list, so the custom bots' list has to leave it out. "gpt_4o"
 * and "clever" both have tools, which makes the preference for the former visible.
 */
const offered = {
  all_model_list: [plain, clever, preferred],
  custom_bot_model_list_v2: { advance: ["clever", "gone"], basic: ["plain", "clever"] },
  tessor_model_list_v2: { basic: [preferred, plain], advance: [clever] },
  tessor_knowledge_source_list: [source("web"), source("news")],
};

/** What the service answers next; undefined when it can't be reached. */
let answers: (object | undefined)[];
/**
 * Replies are used up in order, but the last one stays and answers all later requests. An
 * undefined entry plays a failed request.
 */
const executeRequest = vi.fn(async (_method: string, _path: string, { convert }) => {
  const data = answers.length > 1 ? answers.shift() : answers[0];
  if (!data) return { code: -1, msg: "None", error: new Error("no answer") };
  return { code: 0, msg: "", data: convert({ data }) };
});

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // Forgets earlier calls, so that counts start at zero in each test; executeRequest keeps its
  // implementation.
  vi.clearAllMocks();
  answers = [offered];
});

/** The keys of the chosen model and source, which have to be the same after a restart. */
function chosen(manager: AppConfigManager) {
  // Compares keys and not whole objects. The second manager reads what the first one stored, so a
  // choice that was changed in memory but not kept fails here.
  const keysOf = ({ selectedModel, selectedKnowledgeSource }: AppConfigManager) =>
    `${selectedModel.value?.key} ${selectedKnowledgeSource.value?.key}`;
  expect(keysOf(new AppConfigManager())).toBe(keysOf(manager));
  return keysOf(manager);
}

/**
 * The lists have to be loaded first, since findModel looks in them. The model comes before the
 * source: with "clever" chosen, "web" fits at once and no dialog is raised. A missing key chooses
 * undefined.
 */
async function startWith(modelKey?: string, sourceKey?: string): Promise<AppConfigManager> {
  const manager = new AppConfigManager();
  await manager.refreshModelConfigs();
  await manager.changeTessorModel(modelKey ? manager.findModel(modelKey) : undefined);
  await manager.changeKnowledgeSource(manager.knowledgeSourceList.value?.find(({ key }) => key === sourceKey));
  return manager;
}

test("the lists survive a restart, and replies that leave some out or send them empty", async () => {
  const manager = await startWith();
  // The empty all_model_list counts as left out, so the former one stays. The model list isn't
  // empty and replaces the former one as a whole, which is why `basic` disappears instead of being
  // merged.
  answers = [{ all_model_list: [], tessor_model_list_v2: { advance: [clever] } }];
  await manager.refreshModelConfigs();
  for (const each of [manager, new AppConfigManager()]) {
    expect(each.tessorModelListV2.value).toMatchObject({ advance: [{ key: "clever" }] });
    expect(each.tessorModelListV2.value).not.toHaveProperty("basic");
    expect(each.knowledgeSourceList.value).toHaveLength(2);
    expect(each.customBotModelList.value).toMatchObject({
      advance: [{ key: "clever" }],
      basic: [{ key: "plain" }, { key: "clever" }],
      inference: [],
    });
    expect(each.findModel("plain-model")?.key).toBe("plain");
  }
});

// Each reply is laid over the lists in `offered`, and no dialog takes part. In the third case
// "clever" is no longer offered, so the standard model counts, which can use sources: "web" stays.
// In the last case "clever" is still there but has lost its tools, so the model stays and "web"
// goes.
test.each([
  ["stays, in its new words", "clever", "web", { tessor_knowledge_source_list: [source("web", "Netz")] }, "clever web"],
  [
    "of a model that is gone is dropped",
    "plain",
    undefined,
    { tessor_model_list_v2: { advance: [clever] } },
    "undefined undefined",
  ],
  ["of a source outlives its model", "clever", "web", { tessor_model_list_v2: { basic: [plain] } }, "undefined web"],
  [
    "of a source that is gone is dropped",
    "clever",
    "web",
    { tessor_knowledge_source_list: [source("news")] },
    "clever undefined",
  ],
  [
    "of a source goes with its model's tools",
    "clever",
    "web",
    { tessor_model_list_v2: { basic: [model("clever")] } },
    "clever undefined",
  ],
])("after a refresh a choice %s", async (_case, modelKey, sourceKey, reply, expected) => {
  const manager = await startWith(modelKey, sourceKey);
  answers = [reply];
  await manager.refreshModelConfigs();
  expect(chosen(manager)).toBe(expected);
  // The key alone would also match the old entry; the name shows that the stored choice was
  // replaced by the refreshed one.
  if (expected === "clever web") expect(manager.selectedKnowledgeSource.value?.name).toBe("Netz");
});

// An undefined answer means that the dialog wasn't confirmed, and both choices stay as they were.
// On true, "plain" drives out "web" in the first half; in the second, "web" replaces "plain" with
// "gpt_4o".
test.each([
  [true, "plain undefined", "gpt_4o web"],
  [undefined, "clever web", "plain undefined"],
])("model and source that don't go together: the user's %s decides", async (answer, withModel, withSource) => {
  ui.showConfirmDialog.mockResolvedValue(answer);
  const manager = await startWith("clever", "web");
  expect(await manager.changeTessorModel(manager.findModel("plain"))).toBe(answer === true);
  expect(chosen(manager)).toBe(withModel);

  // Starts the second half with an empty store, so the choices kept by the first manager aren't
  // restored.
  registerFakeServices();
  const other = await startWith("plain");
  await other.changeKnowledgeSource(other.knowledgeSourceList.value![0]);
  expect(chosen(other)).toBe(withSource);
  // One dialog for each direction; the setup in startWith raises none.
  expect(ui.showConfirmDialog).toHaveBeenCalledTimes(2);
});

test("without lists a choice asks for them once, and fails with one message when there are none", async () => {
  const clever = (await startWith()).findModel("clever")!;
  registerFakeServices();
  executeRequest.mockClear();
  // The first choice meets the failed request and is refused with a toast; the second loads the
  // lists and succeeds. The model "gone" is then refused without a third request, because the
  // lists are there. Undefined needs no list at all.
  answers = [undefined, offered];
  const manager = new AppConfigManager();
  expect(await manager.changeTessorModel(clever)).toBe(false);
  expect(ui.showToast).toHaveBeenCalledTimes(1);
  expect(await manager.changeTessorModel(clever)).toBe(true);
  expect(executeRequest).toHaveBeenCalledTimes(2);
  expect(await manager.changeTessorModel({ ...clever, key: "gone" })).toBe(false);
  expect(await manager.changeTessorModel(undefined)).toBe(true);
  expect(chosen(manager)).toBe("undefined undefined");
});

test("refreshes join, but an answer in the former language doesn't count any more", async () => {
  const manager = new AppConfigManager();
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // Holds back the first reply until `arrive` is called; later requests get the reply in
  // `answers`.
  executeRequest.mockImplementationOnce(async (_method, _path, { convert }) => {
    await arrival;
    return { code: 0, msg: "", data: convert({ data: { tessor_knowledge_source_list: [source("web", "Web")] } }) };
  });
  answers = [{ tessor_knowledge_source_list: [source("web", "Netz")] }];
  const former = [manager.refreshModelConfigs(), manager.refreshModelConfigs()];
  expect(executeRequest).toHaveBeenCalledTimes(1);
  // The new language makes the running refresh outdated, so the next call sends its own request
  // instead of joining.
  await services.keyValueStore.writeString("locale", "de", false);
  await manager.refreshModelConfigs();
  // Released after the newer reply was stored: if the late "Web" still counted, it would overwrite
  // "Netz".
  arrive();
  await Promise.all(former);
  expect(manager.knowledgeSourceList.value?.[0]?.name).toBe("Netz");
});

test("when one stored text can't be read, the others still are", async () => {
  await startWith("clever", "web");
  // A lone brace is broken JSON. The manager restores each stored value in its own try block, so
  // this failure leaves the source and the lists intact.
  await services.keyValueStore.writeString("selected_tessor_model", "{");
  const manager = new AppConfigManager();
  expect([manager.selectedModel.value, manager.selectedKnowledgeSource.value?.key]).toEqual([undefined, "web"]);
  expect(manager.tessorModelListV2.value).toBeDefined();
});
