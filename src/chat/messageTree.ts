/** The parent of a conversation's first message. */
export const rootId = "_root_";

/** A message in its place among the others. The root above all is a node too, but no message. */
export interface MessageNode {
  readonly id: string;
  parent?: MessageNode;
  /** The versions of what follows, oldest first. */
  readonly children: MessageNode[];
}

interface LinkedMessage {
  readonly id: string;
  readonly parentId: string | undefined;
}

function canHangUnder(parent: MessageNode, node: MessageNode): boolean {
  if (node.children.length === 0) return parent !== node;
  for (let at: MessageNode | undefined = parent; at; at = at.parent) if (at === node) return false;
  return true;
}

/**
 * Hangs the messages, oldest first, under their parents. The nodes come in the same order. The service sets the
 * parents: where one is missing, or hangs under its own child, the message before takes its place. Of messages that
 * aren't the whole conversation a missing parent has merely not been read yet, and the root stands in for it.
 */
export function linkMessages(messages: readonly LinkedMessage[], isWhole = true): MessageNode[] {
  const root: MessageNode = { id: rootId, children: [] };
  const nodes = messages.map(({ id }): MessageNode => ({ id, children: [] }));
  const byId = new Map([root, ...nodes].map((node) => [node.id, node]));
  nodes.forEach((node, index) => {
    const wanted = byId.get(messages[index]?.parentId ?? "");
    const parent =
      wanted && canHangUnder(wanted, node)
        ? wanted
        : (isWhole && nodes.slice(0, index).findLast((each) => canHangUnder(each, node))) || root;
    node.parent = parent;
    parent.children.push(node);
  });
  return nodes;
}

/** The messages from the conversation's first one to this one. */
export function branchTo(node: MessageNode): MessageNode[] {
  const branch: MessageNode[] = [];
  for (let at = node; at.parent; at = at.parent) branch.push(at);
  return branch.reverse();
}
