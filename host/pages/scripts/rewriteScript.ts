import type { AnyNode, CallExpression, Function as FunctionNode, MemberExpression, Pattern } from "acorn";
import MagicString from "magic-string";
import { Places, readScript } from "./readScript";

/**
 * Browsers let nobody replace these, so they tell a page that it's in a frame and under another name. The bridge has
 * the answers that the page would get in a tab of its own.
 */
const hidden = new Set(["eval", "location", "top"]);
/** Taken within `with`, where any name may be the object's own. That only shows when the code runs. */
const unsure = "with";
const watched = /\b(eval|location|top|postMessage)\b|\bimport\s*[(.]/g;

/** Where no bridge runs, as in workers and empty frames, all stays as it is. */
export const beginning =
  "self._$real||(self._$real={eval:self.eval,get location(){return self.location},set location(it){self.location=it},top:self.top,...Object.fromEntries(['of','all','to','code','found','own','told'].map(it=>[it,it=>it]))});";

export const mayChange = (source: string) => source.search(watched) >= 0;

/** Leads what a script asks of `location` and `top`, and its messages to other windows, to the bridge. */
export function rewriteScript(source: string): string {
  const places = new Places(source, watched);
  if (!places.any) return source;
  const program = readScript(source, places);
  const rewriter = new Rewriter(source, places);
  // In a script these names can't be taken globally.
  const isModule = program.body.some(({ type }) => /^(Im|Ex)port/.test(type));
  const taken = isModule ? namesIn(program.body, places) : new Set<string>();
  for (const statement of program.body) rewriter.visit(statement, taken);
  if (!rewriter.text.hasChanged()) return source;
  const directives = program.body.filter((it) => "directive" in it && it.directive !== undefined);
  rewriter.text.prependLeft(
    directives.at(-1)?.end ?? program.body[0]!.start,
    `${directives.length ? ";" : ""}${beginning}`,
  );
  return rewriter.text.toString();
}

type Names = ReadonlySet<string>;

class Rewriter {
  readonly text: MagicString;
  readonly #places: Places;

  constructor(source: string, places: Places) {
    this.text = new MagicString(source);
    this.#places = places;
  }

  /** `taken` are hidden names that mean something else here. */
  visit(node: AnyNode, taken: Names): void {
    if (!this.#places.within(node)) return;
    switch (node.type) {
      case "Identifier":
        if (!this.#isHidden(node.name, taken)) break;
        if (taken.has(unsure)) this.text.appendLeft(node.start, "_$real.found(").appendRight(node.end, ")");
        else this.text.appendLeft(node.start, "_$real.");
        break;
      case "AssignmentExpression":
        if (taken.has(unsure) && node.left.type !== "MemberExpression") this.#visitPattern(node.left, taken);
        else this.visit(node.left, taken);
        this.visit(node.right, taken);
        break;
      case "MemberExpression":
        this.#visitMember(node, taken);
        break;
      case "Property":
        if (node.computed) this.visit(node.key, taken);
        if (!node.shorthand) this.visit(node.value, taken);
        else if (node.value.type === "AssignmentPattern") this.visit(node.value.right, taken);
        else if (node.value.type === "Identifier" && this.#isHidden(node.value.name, taken)) {
          const { name } = node.value;
          this.text.appendLeft(node.end, taken.has(unsure) ? `:_$real.found(${name})` : `:_$real.${name}`);
        }
        break;
      case "NewExpression":
        // `new a.b()` would take the call that is put in for its own.
        this.text.appendLeft(node.callee.start, "(").appendRight(node.callee.end, ")");
        this.#visitChildren(node, taken);
        break;
      case "CallExpression":
        this.#visitCall(node, taken);
        break;
      case "ImportExpression":
        if (node.source.type !== "Literal") this.#hand("own", node.source, taken);
        break;
      case "FunctionDeclaration":
      case "FunctionExpression":
      case "ArrowFunctionExpression":
        this.#visitFunction(node, taken);
        break;
      case "VariableDeclarator":
        this.#visitPattern(node.id, taken);
        if (!node.init) break;
        if (takesHidden(node.id)) {
          this.text.appendLeft(node.init.start, "_$real.all(").appendRight(node.init.end, ")");
        }
        this.visit(node.init, taken);
        break;
      case "CatchClause":
        if (node.param) this.#visitPattern(node.param, taken);
        this.visit(node.body, new Set([...taken, ...boundIn(node.param)]));
        break;
      case "MethodDefinition":
      case "PropertyDefinition":
        if (node.computed) this.visit(node.key, taken);
        if (node.value) this.visit(node.value, taken);
        break;
      case "WithStatement":
        this.visit(node.object, taken);
        this.visit(node.body, new Set([...taken, unsure]));
        break;
      case "LabeledStatement":
        this.visit(node.body, taken);
        break;
      case "ExportNamedDeclaration":
        if (node.declaration) this.visit(node.declaration, taken);
        break;
      case "ClassDeclaration":
      case "ClassExpression":
        if (node.superClass) this.visit(node.superClass, taken);
        this.visit(node.body, taken);
        break;
      case "BreakStatement":
      case "ContinueStatement":
      case "ExportAllDeclaration":
      case "ImportDeclaration":
      case "MetaProperty":
        break;
      default:
        this.#visitChildren(node, taken);
    }
  }

  #isHidden = (name: string, taken: Names) => hidden.has(name) && !taken.has(name);

  #visitChildren(node: AnyNode, taken: Names): void {
    for (const child of childrenOf(node)) this.visit(child, taken);
  }

  #visitFunction(node: FunctionNode, taken: Names): void {
    const own = new Set([
      ...taken,
      ...namesIn([node.body], this.#places),
      ...node.params.flatMap(boundIn),
      ...boundIn(node.id),
    ]);
    for (const parameter of node.params) this.#visitPattern(parameter, own);
    this.visit(node.body, own);
  }

  /** Names that are bound here stay. What a pattern says beside them is ordinary code. */
  #visitPattern(node: Pattern, taken: Names): void {
    if (node.type === "ObjectPattern") {
      for (const part of node.properties) {
        if (part.type === "RestElement") continue;
        if (part.computed) this.visit(part.key, taken);
        this.#visitPattern(part.value, taken);
      }
    } else if (node.type === "ArrayPattern") {
      for (const part of node.elements) if (part) this.#visitPattern(part, taken);
    } else if (node.type === "AssignmentPattern") {
      this.#visitPattern(node.left, taken);
      this.visit(node.right, taken);
    }
  }

  /** Gives a value to the bridge, and takes what comes back. */
  #hand(to: "code" | "own", value: AnyNode, taken: Names): void {
    this.text.appendLeft(value.start, `_$real.${to}(`).appendRight(value.end, ")");
    this.visit(value, taken);
  }

  /** By its own name alone, `eval` sees the variables around it. */
  #visitCall(node: CallExpression, taken: Names): void {
    const [code, ...more] = node.arguments;
    const isEval = node.callee.type === "Identifier" && node.callee.name === "eval" && !taken.has("eval");
    if (isEval && !node.optional && code && code.type !== "SpreadElement") {
      this.#hand("code", code, taken);
      for (const each of more) this.visit(each, taken);
    } else if (node.callee.type === "Identifier" && taken.has(unsure)) {
      for (const each of node.arguments) this.visit(each, taken); // the function may belong to the object
    } else this.#visitChildren(node, taken);
  }

  #visitMember(node: MemberExpression, taken: Names): void {
    const { object, property, computed, optional } = node;
    const name = property.type === "Identifier" && !computed ? property.name : "value" in property && property.value;
    if (object.type === "MetaProperty" && name === "url") {
      this.text.appendLeft(node.start, "_$real.told(").appendRight(node.end, ")");
    }
    if (object.type !== "Super" && (hidden.has(`${name}`) || name === "postMessage")) {
      this.text.appendLeft(object.start, name === "postMessage" ? "_$real.to(" : "_$real.of(");
      this.text.appendRight(object.end, isOptional(object) && !optional ? `)?${computed ? "." : ""}` : ")");
    }
    this.visit(object, taken);
    if (computed) this.visit(property, taken);
  }
}

/** As in `const { location } = window`. */
function takesHidden(pattern: Pattern): boolean {
  if (pattern.type !== "ObjectPattern") return false;
  const isHidden = (part: (typeof pattern.properties)[number]) =>
    part.type === "Property" && !part.computed && part.key.type === "Identifier" && hidden.has(part.key.name);
  return pattern.properties.some(isHidden);
}

/** Whether `a?.b` stands at the beginning, which ends the whole chain when there is no `a`. */
function isOptional(node: AnyNode): boolean {
  if (node.type === "MemberExpression") return node.optional || isOptional(node.object);
  return node.type === "CallExpression" && (node.optional || isOptional(node.callee));
}

function childrenOf(node: AnyNode): AnyNode[] {
  const found: AnyNode[] = [];
  for (const key in node) {
    const value: unknown = node[key as keyof AnyNode];
    if (typeof value !== "object" || value === null) continue;
    if (Array.isArray(value)) for (const child of value) child && found.push(child);
    else if ("type" in value) found.push(value as AnyNode);
  }
  return found;
}

/** The hidden names that statements declare for the function they stand in. */
function namesIn(nodes: readonly AnyNode[], places: Places): Set<string> {
  const found = new Set<string>();
  const waiting = [...nodes];
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    if (!places.within(node)) continue;
    if (node.type === "VariableDeclarator") for (const name of boundIn(node.id)) found.add(name);
    if (node.type === "ImportDeclaration") {
      for (const name of node.specifiers.flatMap(({ local }) => boundIn(local))) found.add(name);
    }
    if (node.type === "FunctionDeclaration" || node.type === "ClassDeclaration") {
      for (const name of boundIn(node.id)) found.add(name);
    }
    if (!node.type.includes("Function")) for (const child of childrenOf(node)) waiting.push(child); // they can be many
  }
  return found;
}

/** The hidden names that a pattern binds. With all names, each function would copy those of all around it. */
function boundIn(pattern: AnyNode | null | undefined): string[] {
  switch (pattern?.type) {
    case "Identifier":
      return hidden.has(pattern.name) ? [pattern.name] : [];
    case "ObjectPattern":
      return pattern.properties.flatMap((part) => boundIn(part.type === "Property" ? part.value : part));
    case "ArrayPattern":
      return pattern.elements.flatMap(boundIn);
    case "AssignmentPattern":
      return boundIn(pattern.left);
    case "RestElement":
      return boundIn(pattern.argument);
    default:
      return [];
  }
}
