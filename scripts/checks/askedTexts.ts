import ts from 'typescript';

/**
 * A text that the code asks for. `*` in its key stands for what is known only when the app runs.
 */
export interface AskedText {
  key: string;
  /** File and line. */
  place: string;
  /** The Swedish texts that stand beside the key. */
  swedish: string[];
}

const ANY = '*';

/** Their argument comes before the keys. */
const MAKERS = ['useTexts', 'textsOf'];
/** These always put the same before the keys. */
const PREFIXED: Record<string, string> = { useSeasonTexts: 'season_specific.default' };

const joined = (starts: string[], ends: string[]) =>
  starts.flatMap((start) => ends.map((end) => start + end));

/** All values that an expression can have, as far as its type says. */
function valuesOf(node: ts.Expression, checker: ts.TypeChecker): string[] {
  if (ts.isConditionalExpression(node))
    return [node.whenTrue, node.whenFalse].flatMap((side) => valuesOf(side, checker));
  if (ts.isTemplateExpression(node))
    return node.templateSpans.reduce(
      (starts, { expression, literal }) =>
        joined(joined(starts, valuesOf(expression, checker)), [literal.text]),
      [node.head.text],
    );
  const type = checker.getTypeAtLocation(node).getNonNullableType();
  return (type.isUnion() ? type.types : [type]).map((one) =>
    one.isStringLiteral() || one.isNumberLiteral() ? String(one.value) : ANY,
  );
}

/**
 * What a function of the type `Texts` puts before its keys. If it came as a parameter, that may be
 * anything.
 */
function prefixesOf(node: ts.Expression, checker: ts.TypeChecker): string[] {
  if (ts.isCallExpression(node)) {
    const name = node.expression.getText();
    const [prefix] = node.arguments;
    if (MAKERS.includes(name)) return prefix ? joined(valuesOf(prefix, checker), ['.']) : [''];
    return [`${PREFIXED[name] ?? ANY}.`];
  }
  const made = checker.getSymbolAtLocation(node)?.valueDeclaration;
  return made && ts.isVariableDeclaration(made) && made.initializer
    ? prefixesOf(made.initializer, checker)
    : [`${ANY}.`];
}

/** Every call of a `Texts` function in these files. Packages aren't read, which makes it fast. */
export function askedTexts(files: string[]): AskedText[] {
  const program = ts.createProgram(files, {
    noResolve: true,
    strict: true,
    types: [],
    lib: ['lib.es2022.d.ts'],
    jsx: ts.JsxEmit.Preserve,
    module: ts.ModuleKind.Preserve,
    paths: { '@/*': [`${process.cwd()}/src/*`] },
  });
  const checker = program.getTypeChecker();
  const isLookUp = (node: ts.Node): node is ts.CallExpression =>
    ts.isCallExpression(node) &&
    node.arguments.length > 1 &&
    checker.getTypeAtLocation(node.expression).aliasSymbol?.name === 'Texts';

  return files.flatMap((file) => {
    const source = program.getSourceFile(file)!;
    const asked: AskedText[] = [];
    const visit = (node: ts.Node): void => {
      if (isLookUp(node)) {
        const place = `${file}:${source.getLineAndCharacterOfPosition(node.getStart()).line + 1}`;
        const prefixes = prefixesOf(node.expression, checker);
        const keys = joined(prefixes, valuesOf(node.arguments[0], checker));
        const swedish = valuesOf(node.arguments[1], checker);
        for (const key of new Set(keys)) asked.push({ key, place, swedish });
      }
      ts.forEachChild(node, visit);
    };
    visit(source);
    return asked;
  });
}

/** Each text by its whole key. */
const textsIn = (texts: object, prefix = ''): [key: string, text: string][] =>
  Object.entries(texts).flatMap(([name, value]) =>
    typeof value === 'string' ? [[prefix + name, value]] : textsIn(value, `${prefix}${name}.`),
  );

const placeholdersOf = (text: string): string =>
  [...new Set(text.match(/{{.*?}}/g))]
    .map((place) => place.replace(/\s/g, ''))
    .sort()
    .join(' ');

export interface TextFault extends AskedText {
  problem: string;
}

/**
 * The texts that a language lacks, or whose placeholders differ from the Swedish ones. For a key
 * with a `*`, one text that fits is enough.
 */
export function faultsIn(asked: AskedText[], texts: object): TextFault[] {
  const known = textsIn(texts);
  return asked.flatMap((one) => {
    const pattern = one.key.replace(/[\\^$.+?()[\]{}|]/g, '\\$&').replaceAll(ANY, '.+');
    const fits = new RegExp(`^${pattern}$`);
    const found = known.filter(([key]) => fits.test(key)).map(([, text]) => placeholdersOf(text));
    if (!found.length) return { ...one, problem: 'is missing' };
    // What is known only when the app runs may have any placeholders.
    if (one.swedish.some((text) => text.includes(ANY))) return [];
    const expected = one.swedish.map(placeholdersOf);
    if (found.some((places) => expected.includes(places))) return [];
    return {
      ...one,
      problem: `has ${found[0] || 'no placeholder'} in place of ${expected[0] || 'none'}`,
    };
  });
}
