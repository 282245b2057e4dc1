import { CodeGenerator } from 'expo/config-plugins';

/** A file of the native projects, as Expo hands it to a plugin. */
interface Source {
  modResults: { contents: string };
}

interface Place {
  /** The first line that matches. */
  line: RegExp;
  below?: boolean;
}

/** Adds native code to a generated file. `tag` names it there. */
export function insertCode(source: Source, tag: string, code: string, place: Place): void {
  const { contents } = CodeGenerator.mergeContents({
    src: source.modResults.contents,
    tag,
    newSrc: code,
    anchor: place.line,
    offset: place.below ? 1 : 0,
    comment: '//',
  });
  source.modResults.contents = contents;
}
