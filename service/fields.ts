/*
 * Reads single fields out of a request's body and checks their types on the way. The readers hand
 * the raw value and a type test to `required`, which returns the value unchanged or throws a
 * `Refusal` with code 400. Nothing is converted.
 */
import { Refusal, refusalCode } from "./envelope";

/**
 * The fields of a request by their names on the wire. A missing or mistyped one refuses the call and says which, so
 * that a caller that misread the protocol finds out.
 */
export type Fields = Readonly<Record<string, unknown>>;

export function isFields(value: unknown): value is Fields {
  // `typeof` says "object" for null and for arrays too, so both are ruled out by hand.
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

function required<T>(value: unknown, fits: (value: unknown) => value is T, name: string, kind: string): T {
  if (fits(value)) return value;
  throw new Refusal(refusalCode.badRequest, `"${name}" must be ${kind}`);
}

export function text(fields: Fields, name: string): string {
  return required(fields[name], (value) => typeof value === "string", name, "a text");
}

export function optionalText(fields: Fields, name: string): string | undefined {
  // Null counts as absent, but an empty text is returned as it is.
  return fields[name] === undefined || fields[name] === null ? undefined : text(fields, name);
}

export function integer(fields: Fields, name: string): number {
  // 5 and -5 pass, "5" and 5.5 are refused. `Number.isInteger` is no type guard in TypeScript,
  // hence the written predicate.
  return required(fields[name], (value): value is number => Number.isInteger(value), name, "an integer");
}

export function flag(fields: Fields, name: string): boolean {
  return required(fields[name], (value) => typeof value === "boolean", name, "a truth value");
}

export function object(fields: Fields, name: string): Fields {
  return required(fields[name], isFields, name, "an object");
}

export function objects(fields: Fields, name: string): readonly Fields[] {
  // An empty list passes; one wrong entry refuses the whole list.
  const fits = (value: unknown): value is Fields[] => Array.isArray(value) && value.every(isFields);
  return required(fields[name], fits, name, "a list of objects");
}

export function texts(fields: Fields, name: string): readonly string[] {
  const fits = (value: unknown): value is string[] =>
    Array.isArray(value) && value.every((entry) => typeof entry === "string");
  return required(fields[name], fits, name, "a list of texts");
}
