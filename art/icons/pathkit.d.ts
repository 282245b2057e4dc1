/**
 * Types for the part of PathKit that joins, cuts, strokes and transforms paths, once its
 * WebAssembly has loaded.
 */
declare module 'pathkit-wasm/bin/pathkit.js' {
  export interface Path {
    copy(): Path;
    stroke(options: {
      width: number;
      cap: unknown;
      join: unknown;
      miter_limit: number;
      precision?: number;
    }): Path | null;
    /**
     * Changes this path itself, and returns whether that worked.
     */
    op(other: Path, operation: unknown): boolean;
    simplify(): boolean;
    setFillType(type: unknown): void;
    /**
     * Nine numbers of a matrix, row by row. The third and the sixth are the shifts.
     */
    transform(...matrix: number[]): Path;
    toSVGString(): string;
    /**
     * Frees WebAssembly memory, which garbage collection leaves alone.
     */
    delete(): void;
  }
  export interface PathKit {
    FromSVGString(path: string): Path | null;
    NewPath(): Path;
    PathOp: { UNION: unknown; DIFFERENCE: unknown };
    StrokeCap: { ROUND: unknown };
    StrokeJoin: { ROUND: unknown };
    FillType: { WINDING: unknown };
  }
  export default function PathKitInit(options: { wasmBinary: Uint8Array }): Promise<PathKit>;
}
