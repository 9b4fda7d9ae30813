import { type AssignmentExpression, type Expression, type Node, type Options, type Pattern, parse } from "acorn";
import { simple } from "acorn-walk";
import MagicString from "magic-string";

interface Loop extends Node {
  readonly body: Node;
}

const windows = new Set(["window", "self", "globalThis", "document"]);

/** "location.href" of `location.href` and `window.location.href`. Undefined for anything longer. */
function nameOf(node: Pattern | Expression | Node): string | undefined {
  const { type, name, object, property, computed } = node as Node &
    Record<"name" | "object" | "property", never> & {
      computed?: boolean;
    };
  if (type === "Identifier") return name;
  if (type !== "MemberExpression" || computed) return undefined;
  const [whose, what] = [nameOf(object), nameOf(property)];
  return whose && windows.has(whose) ? what : whose && `${whose}.${what}`;
}

/**
 * Has each loop of a script ask in each round whether it has run for too long, and each way to another page lead to the
 * stage's own `$go`. What can't be read won't run either.
 */
export function guardScript(source: string, kind: "script" | "module" | "handler"): string {
  const text = new MagicString(source);
  const guard = ({ body }: Loop) => {
    text.appendLeft(body.start, "{$round();");
    text.appendRight(body.end, "}");
  };
  const options: Options = {
    ecmaVersion: "latest",
    sourceType: kind === "module" ? "module" : "script",
    allowReturnOutsideFunction: kind === "handler",
    preserveParens: true,
  };
  try {
    simple(parse(source, options), {
      WhileStatement: guard,
      DoWhileStatement: guard,
      ForStatement: guard,
      ForInStatement: guard,
      ForOfStatement: guard,
      AssignmentExpression({ left, right, operator, start, end }: AssignmentExpression) {
        const place = nameOf(left);
        // A name alone can be the script's own.
        const leads = left.type === "MemberExpression" && /^location(\.href|\.hash)?$/.test(place ?? "");
        if (!leads || operator !== "=") return;
        text.overwrite(start, right.start, `$go(${place === "location.hash"},`);
        text.appendRight(end, ")");
      },
    });
  } catch {
    return source;
  }
  return text.toString();
}
