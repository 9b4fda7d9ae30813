import { type Node, type Options, parse } from "acorn";
import { simple } from "acorn-walk";
import MagicString from "magic-string";

interface Loop extends Node {
  readonly body: Node;
}

/** Has each loop of a script ask in each round whether it has run for too long. What can't be read won't run either. */
export function guardLoops(source: string, kind: "script" | "module" | "handler"): string {
  const text = new MagicString(source);
  const guard = ({ body }: Loop) => {
    text.appendLeft(body.start, "{$round();");
    text.appendRight(body.end, "}");
  };
  const options: Options = {
    ecmaVersion: "latest",
    sourceType: kind === "module" ? "module" : "script",
    allowReturnOutsideFunction: kind === "handler",
  };
  try {
    simple(parse(source, options), {
      WhileStatement: guard,
      DoWhileStatement: guard,
      ForStatement: guard,
      ForInStatement: guard,
      ForOfStatement: guard,
    });
  } catch {
    return source;
  }
  return text.toString();
}
