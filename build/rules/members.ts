import { globSync, readFileSync } from 'node:fs';
import ts from 'typescript';

/** What a file declares of a class or of a store, and which names it reads of anything. */
interface Members {
  declared: { owner: string; name: string }[];
  read: Set<string>;
}

/** These the frameworks call. */
const HOOKS = /^(ng(On|After|Do)\w+|ionView\w+|registerOn\w+)$/;
const STORE_PARTS = /^with(Methods|Computed|Props|State|ClientState|LinkedState)$/;

const wordsOf = (text: string): string[] => text.match(/[A-Za-z_$][\w$]*/g) ?? [];

/** The object that a part of a store is, or returns. */
function objectOf(code: ts.Node): ts.ObjectLiteralExpression | undefined {
  if (ts.isObjectLiteralExpression(code)) return code;
  if (ts.isParenthesizedExpression(code)) return objectOf(code.expression);
  if (ts.isArrowFunction(code)) return objectOf(code.body);
  const last = ts.isBlock(code) ? code.statements.find(ts.isReturnStatement)?.expression : undefined;
  return last && objectOf(last);
}

function membersOf(file: string): Members {
  const declared: Members['declared'] = [];
  const read: Members['read'] = new Set();
  const declare = (owner: string, { name }: { name?: ts.Node }) => {
    if (name && ts.isIdentifier(name) && !HOOKS.test(name.text)) declared.push({ owner, name: name.text });
  };
  const visit = (code: ts.Node, owner: string): void => {
    if (ts.isClassDeclaration(code)) {
      const hidden = ts.ModifierFlags.Private | ts.ModifierFlags.Override;
      for (const member of code.members) if (!(ts.getCombinedModifierFlags(member) & hidden)) declare(owner, member);
    } else if (ts.isCallExpression(code) && STORE_PARTS.test(code.expression.getText())) {
      for (const part of code.arguments) objectOf(part)?.properties.forEach((member) => declare(owner, member));
    } else if (ts.isPropertyAccessExpression(code)) read.add(code.name.text);
    else if (ts.isBindingElement(code) && ts.isObjectBindingPattern(code.parent))
      read.add((code.propertyName ?? code.name).getText());
    else if (ts.isStringLiteralLike(code) || ts.isTemplateHead(code) || ts.isTemplateMiddleOrTemplateTail(code))
      wordsOf(code.text).forEach((word) => read.add(word)); // templates, and names that are put together
    ts.forEachChild(code, (child) => visit(child, owner));
  };
  const source = ts.createSourceFile(file, readFileSync(file, 'utf8'), ts.ScriptTarget.Latest, true);
  for (const line of source.statements) {
    const names = ts.isVariableStatement(line) ? line.declarationList.declarations.map(({ name }) => name.getText()) : [];
    visit(line, names[0] ?? (line as { name?: ts.Identifier }).name?.text ?? '');
  }
  return { declared, read };
}

/**
 * The members of these classes and stores that nobody reads in their files or in templates, by file. It goes by names alone: one that
 * is read of something else counts as read.
 * @param names Each as "file name".
 */
export function findUnread(names: ReadonlySet<string>): Record<string, string[]> {
  const files = [...new Set([...names].map((name) => name.split(' ')[0]))].filter((file) => !file.startsWith('build/'));
  const found = new Map(files.map((file) => [file, membersOf(file)]));
  const read = new Set([...found.values()].flatMap((members) => [...members.read]));
  for (const file of globSync('{libs,shell,remotes}/*/**/*.html', { exclude: ['**/node_modules/**', '**/offered/**'] }))
    wordsOf(readFileSync(file, 'utf8')).forEach((word) => read.add(word));
  const unread = [...found].map(([file, { declared }]): [string, string[]] => [
    file,
    declared.filter(({ owner, name }) => names.has(`${file} ${owner}`) && !read.has(name)).map(({ name }) => name),
  ]);
  return Object.fromEntries(unread.filter(([, members]) => members.length));
}
