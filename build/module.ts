import { type Node, type Program, parse } from 'acorn';

interface Name {
  name: string;
}

/** What the build reads of one import, export or statement of a built file. */
export interface ModuleLine extends Node {
  source?: (Node & { value: string }) | null;
  specifiers?: (Node & { imported?: Name; local: Name; exported: Name })[];
  declaration?: { id?: Name; declarations?: { id: Name }[] } | null;
}

/** The text of a property's key, or the address in `import('./file.js')`, in whichever quotes the minifier wrote it. */
export interface TextNode {
  value?: string;
  quasis?: { value: { cooked: string } }[];
}
export const textOf = ({ value, quasis }: TextNode): string | undefined => value ?? quasis?.[0].value.cooked;

export const parseModule = (code: string) => parse(code, { ecmaVersion: 2022, sourceType: 'module', ranges: true });
export const linesOf = (program: Program) => program.body as unknown as ModuleLine[];

/** Lets a module import from other addresses, wherever `addressOf` names one. */
export function redirectImports(code: string, addressOf: (source: string) => string | undefined): string {
  return linesOf(parseModule(code)).reduceRight((text, { source }) => {
    const address = source && addressOf(source.value);
    return address ? text.slice(0, source.start) + JSON.stringify(address) + text.slice(source.end) : text;
  }, code);
}
