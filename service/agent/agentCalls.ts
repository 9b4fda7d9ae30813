/*
 * Answers the app's requests about its searches: reading, sharing, listing and deleting them, and
 * the icons of their sources. A person's history has two origins, runs of the agent and searches
 * from the answers pages, which are merged for the list and are both considered when something is
 * deleted. Changes go through ownRun or a comparison of user ids, so people can only change what
 * is theirs.
 */
import type { Call, Calls } from "../Call";
import { drawInitials } from "../drawings/pictures";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { flag, integer, text, texts } from "../fields";
import { signedInUser } from "../sessions";
import { searches } from "../sites/answersPages";
import { localSites } from "../sites/localSites";
import { type AgentRun, agentRuns, runsOf } from "./AgentRun";

const time = (ms: number) => new Date(ms).toISOString();

/**
 * A run that doesn't exist and one the caller may not see both arrive as undefined, so the refusal
 * doesn't tell them apart.
 */
function taskWith(id: string, run: AgentRun | undefined) {
  if (!run) throw new Refusal(refusalCode.notFound, "There is no such search");
  const { title, status, isPublic, createdAt, rows } = run;
  const task = { task_id: id, title, status, public_share: isPublic, created_at: time(createdAt) };
  return { ...ok, task, message_list: rows.map((row) => ({ task_id: id, ...row })) };
}

/**
 * Searching only the caller's runs makes a foreign id look unknown. At a person's first call,
 * runsOf also adds the three example runs.
 */
function ownRun(call: Call, id: string): AgentRun | undefined {
  return runsOf(call.service.state, signedInUser(call)).find(([other]) => other === id)?.[1];
}

/** The caller's searches, the newest first. */
function sessionsOf(call: Call) {
  const { state } = call.service;
  const user = signedInUser(call);
  const asked = searches(state)
    .entries()
    .filter(([, { userUid }]) => userUid === user.uid)
    .map(([uid, { question, askedAt }]) => ({
      uid,
      title: question,
      last_message: question,
      updated_at: time(askedAt),
      created_at: time(askedAt),
      old_version: false,
    }));
  // The last message is the latest question, found from the end among the rows that aren't
  // feedback.
  const runs = runsOf(state, user).map(([id, { title, rows, createdAt, updatedAt }]) => ({
    title,
    last_message: rows.findLast(({ is_feedback }) => !is_feedback)?.data.input,
    updated_at: time(updatedAt),
    created_at: time(createdAt),
    old_version: true,
    old_version_conv_id: id,
  }));
  // ISO times in UTC have the same width, so comparing them as text orders them by time. Right
  // before left puts the newest first.
  return [...asked, ...runs].sort((left, right) => right.updated_at.localeCompare(left.updated_at));
}

export const agentCalls: Calls = {
  "GET /agent/task_message_list": (call) => {
    const id = call.query.get("task_id") ?? "";
    return taskWith(id, ownRun(call, id));
  },
  "GET /agent/shared_message_list": (call) => {
    signedInUser(call);
    const id = call.query.get("task_id") ?? "";
    // The whole table is searched because a shared run usually belongs to somebody else. A private
    // one counts as missing here, even for its owner.
    const run = agentRuns(call.service.state).get(id);
    return taskWith(id, run?.isPublic ? run : undefined);
  },
  "POST /agent/set_share_config": (call) => {
    const id = text(call.body, "task_id");
    const run = ownRun(call, id);
    if (!run) throw new Refusal(refusalCode.notFound, "There is no such search");
    // updatedAt stays as it is, so sharing doesn't move the run up in the list.
    agentRuns(call.service.state).set(id, { ...run, isPublic: flag(call.body, "public") });
    return ok;
  },
  "POST /search/list_sessions": (call) => {
    const [offset, limit] = [integer(call.body, "offset"), integer(call.body, "limit")];
    const sessions = sessionsOf(call);
    // With 25 sessions, offset 20 and limit 10 give the last five, while the total stays 25.
    return envelope({ sessions: sessions.slice(offset, offset + limit), total: sessions.length });
  },
  "POST /search/clear_all_sessions": (call) => {
    const { state } = call.service;
    const user = signedInUser(call);
    // If this is the person's first call, the examples are made and deleted at once. They don't
    // come back, since runsOf has noted the person as known.
    for (const [id] of runsOf(state, user)) agentRuns(state).delete(id);
    for (const [id, { userUid }] of searches(state).entries()) if (userUid === user.uid) searches(state).delete(id);
    return envelope();
  },
  "POST /search/delete_session": (call) => {
    const { state } = call.service;
    const user = signedInUser(call);
    const id = text(call.body, "session_id");
    // The id may belong to either table, and ownership is checked in both before anything is
    // deleted.
    if (ownRun(call, id)) agentRuns(state).delete(id);
    else if (searches(state).get(id)?.userUid === user.uid) searches(state).delete(id);
    else throw new Refusal(refusalCode.notFound, "There is no such search");
    return envelope();
  },
  "POST /search_agent/get_favicon_list": (call) => {
    signedInUser(call);
    // Object.hasOwn keeps out inherited names such as "constructor". Unknown hosts are dropped, so
    // the reply can be shorter than the request.
    const known = texts(call.body, "hostname_list").filter((name) => Object.hasOwn(localSites, name));
    // The initials are drawn from the name without its last label: "daily.test" becomes "daily".
    const favicons = known.map((hostname) => ({
      hostname,
      base64_data: `data:image/svg+xml;base64,${Buffer.from(drawInitials(hostname.replace(/\.\w+$/, ""))).toString("base64")}`,
    }));
    return { ...ok, favicon_list: favicons };
  },
};
