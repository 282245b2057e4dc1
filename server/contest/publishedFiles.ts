import { createHash } from 'node:crypto';

import { isRecord, merge, type JsonRecord } from '../wire/json';

/** Where a file has its version, if it isn't in the member `version`. */
const versionPaths: Record<string, string[]> = {
  settings: ['settings', 'version'],
  terms: ['kvinto', 'version'],
  metadata: ['translation', 'v'],
};
const versionPath = (name: string) =>
  versionPaths[name] ?? (name.startsWith('i18n/') ? ['translation', 'v'] : ['version']);

/** Adds a version that changes with the content, so that phones fetch a changed file again. */
export function versioned<Content extends JsonRecord>(content: Content): Content & { v: number } {
  const digest = createHash('sha1').update(JSON.stringify(content)).digest();
  // Phones compare whole numbers, and 0 means that there is no version.
  return { v: digest.readUIntBE(0, 6) + 1, ...content };
}

/** The published files by name, each with a version by which the app learns of a change. */
export class PublishedFiles {
  private readonly files: Map<string, JsonRecord>;

  constructor(files: Record<string, JsonRecord>) {
    this.files = new Map(Object.entries(files));
  }

  names(): string[] {
    return [...this.files.keys()];
  }

  read(name: string): JsonRecord | undefined {
    return this.files.get(name);
  }

  replace(name: string, file: JsonRecord) {
    this.files.set(name, file);
  }

  /** One of a file's lists. Empty if a director has replaced it by something else. */
  rows(name: string, list: string): Record<string, any>[] {
    const rows = this.read(name)?.[list];
    return Array.isArray(rows) ? rows.filter(isRecord) : [];
  }

  version(name: string): unknown {
    return versionPath(name).reduce<unknown>(
      (holder, member) => (isRecord(holder) ? holder[member] : undefined),
      this.read(name),
    );
  }

  /** Publishes a changed file. Its version rises, unless the changes set one. */
  merge(name: string, changes: JsonRecord) {
    const before = this.version(name);
    this.files.set(name, merge(this.read(name), changes));
    const after = this.version(name);
    if (typeof after !== 'number' || after !== before) return;
    const raised = versionPath(name).reduceRight<unknown>(
      (value, member) => ({ [member]: value }),
      after + 1,
    );
    this.files.set(name, merge(this.read(name), raised as JsonRecord));
  }
}
