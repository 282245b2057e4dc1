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

/** These make a `Texts` function, which puts their argument before each key: `useTexts('quiz')`. */
const MAKERS = ['useTexts', 'textsOf'];
/** The function that asks for all texts below a key. */
const GROUP = 'textGroup';
/**
 * These make a `Texts` function too, and choose themselves what comes before each key. This is what
 * they take in a usual season.
 */
const PREFIXED: Record<string, string> = {
  useSeasonTexts: 'season_specific.default',
  useProgramTexts: 'vote.kv',
};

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

const isTexts = (node: ts.Expression, checker: ts.TypeChecker): boolean =>
  checker.getTypeAtLocation(node).aliasSymbol?.name === 'Texts';

/**
 * The `Texts` functions that code passes on, by the parameter or the property that receives them.
 */
type Handed = Map<ts.Declaration | undefined, ts.Expression[]>;

function findHanded(sources: ts.SourceFile[], checker: ts.TypeChecker): Handed {
  const handed: Handed = new Map();
  const note = (taker: ts.Symbol | undefined, given: ts.Expression) => {
    const place = taker?.valueDeclaration;
    if (!place || !isTexts(given, checker)) return;
    handed.set(place, [...(handed.get(place) ?? []), given]);
  };
  const visit = (node: ts.Node): void => {
    if (ts.isCallExpression(node)) {
      const takers = checker.getResolvedSignature(node)?.parameters;
      node.arguments.forEach((given, index) => note(takers?.[index], given));
    }
    if (ts.isJsxOpeningLikeElement(node)) {
      const props = checker.getResolvedSignature(node)?.parameters[0];
      for (const one of node.attributes.properties) {
        const given = ts.isJsxAttribute(one) && one.initializer;
        if (given && ts.isJsxExpression(given) && given.expression && props)
          note(
            checker.getTypeOfSymbolAtLocation(props, node).getProperty(one.name!.getText()),
            given.expression,
          );
      }
    }
    ts.forEachChild(node, visit);
  };
  sources.forEach(visit);
  return handed;
}

/** The parameter or the property through which a `Texts` function has come. */
function takerOf(made: ts.Declaration, checker: ts.TypeChecker): ts.Declaration | undefined {
  if (ts.isBindingElement(made)) {
    const name = (made.propertyName ?? made.name).getText();
    return checker.getTypeAtLocation(made.parent).getProperty(name)?.valueDeclaration;
  }
  if (ts.isParameter(made) && ts.isArrowFunction(made.parent) && !made.type) {
    // An arrow function without types of its own, such as a callback, has the parameters that the
    // place where it stands expects.
    const [signature] = checker.getContextualType(made.parent)?.getCallSignatures() ?? [];
    return signature?.parameters[made.parent.parameters.indexOf(made)]?.valueDeclaration;
  }
  return made;
}

/**
 * What a function of the type `Texts` puts before its keys. If it came as a parameter or a
 * property, and no code is found that passes it on, that may be anything.
 */
function prefixesOf(node: ts.Expression, checker: ts.TypeChecker, handed: Handed): string[] {
  if (ts.isCallExpression(node)) {
    const name = node.expression.getText();
    const [prefix] = node.arguments;
    if (MAKERS.includes(name)) return prefix ? joined(valuesOf(prefix, checker), ['.']) : [''];
    return [`${PREFIXED[name] ?? ANY}.`];
  }
  const made = checker.getSymbolAtLocation(node)?.valueDeclaration;
  if (made && ts.isVariableDeclaration(made) && made.initializer)
    return prefixesOf(made.initializer, checker, handed);
  const taker = made && takerOf(made, checker);
  // Without this, a component that passes its `Texts` function on to itself would be followed
  // without end.
  const others = new Map(handed).set(taker, []);
  return handed.get(taker)?.flatMap((one) => prefixesOf(one, checker, others)) ?? [`${ANY}.`];
}

/** Packages aren't read, which makes this fast. */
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
    ts.isCallExpression(node) && node.arguments.length > 1 && isTexts(node.expression, checker);
  const handed = findHanded(
    files.map((file) => program.getSourceFile(file)!),
    checker,
  );

  return files.flatMap((file) => {
    const source = program.getSourceFile(file)!;
    const asked: AskedText[] = [];
    const placeOf = (node: ts.Node) =>
      `${file}:${source.getLineAndCharacterOfPosition(node.getStart()).line + 1}`;
    const visit = (node: ts.Node): void => {
      // `useSeasonTexts` and its like make keys from a parameter, so look only at the code that
      // calls them.
      if (ts.isFunctionDeclaration(node) && PREFIXED[node.name?.text ?? '']) return;
      if (ts.isCallExpression(node) && node.expression.getText() === GROUP)
        for (const group of valuesOf(node.arguments[0], checker))
          asked.push({ key: `${group}.${ANY}`, place: placeOf(node), swedish: [ANY] });
      if (isLookUp(node)) {
        const place = placeOf(node);
        const prefixes = prefixesOf(node.expression, checker, handed);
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

const fitting = (key: string): RegExp =>
  new RegExp(`^${key.replace(/[\\^$.+?()[\]{}|]/g, '\\$&').replaceAll(ANY, '.+')}$`);

/** The keys of a language's texts for which nobody asks. A plural belongs to its singular's key. */
export function unaskedIn(asked: AskedText[], texts: object): string[] {
  const patterns = [...new Set(asked.map(({ key }) => key))].map(fitting);
  return textsIn(texts)
    .map(([key]) => key)
    .filter((key) => !patterns.some((fits) => fits.test(key.replace(/_plural$/, ''))));
}

/**
 * The texts that a language lacks, or whose placeholders differ from the Swedish ones. For a key
 * with a `*`, one text that fits is enough.
 */
export function faultsIn(asked: AskedText[], texts: object): TextFault[] {
  const known = textsIn(texts);
  return asked.flatMap((one) => {
    const fits = fitting(one.key);
    const found = known.filter(([key]) => fits.test(key)).map(([, text]) => placeholdersOf(text));
    if (!found.length) return { ...one, problem: 'is missing' };
    // A Swedish text that is known only when the app runs may have any placeholders.
    if (one.swedish.some((text) => text.includes(ANY))) return [];
    const expected = one.swedish.map(placeholdersOf);
    if (found.some((places) => expected.includes(places))) return [];
    return {
      ...one,
      problem: `has ${found[0] || 'no placeholder'} in place of ${expected[0] || 'none'}`,
    };
  });
}
