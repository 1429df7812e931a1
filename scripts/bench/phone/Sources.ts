import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { join } from 'node:path';

const MODULE_END = /^\},(\d+),[[{]/;

/** Finds the source file of a module or a line in a bundle. */
export class Sources {
  private readonly map: SourceMap;
  private readonly lastLines = new Map<number, number>();
  private readonly lineStarts: number[] = [];

  constructor(folder: string) {
    const bundle = join(folder, 'index.android.bundle');
    this.map = new SourceMap(JSON.parse(readFileSync(`${bundle}.map`, 'utf8')));
    let lineStart = 0;
    readFileSync(bundle, 'utf8')
      .split('\n')
      .forEach((line, index) => {
        const id = MODULE_END.exec(line)?.[1];
        if (id) this.lastLines.set(Number(id), index - 1);
        this.lineStarts.push(lineStart);
        lineStart += line.length + 1;
      });
  }

  ofModule(id: number): string {
    return this.ofLine(this.lastLines.get(id) ?? 0);
  }

  /** The file of a character in the bundle. */
  ofOffset(offset: number): string {
    return this.ofLine(this.lineStarts.findLastIndex((start) => start <= offset));
  }

  /** The path in `src/`, or the path in a package without `node_modules/`. The first line is 0. */
  ofLine(line: number): string {
    const entry = this.map.findEntry(line, Number.MAX_SAFE_INTEGER);
    const path = ('originalSource' in entry && entry.originalSource) || '(no file)';
    return path.replace(/^.*node_modules\/|^.*?\/(?=src\/)/, '');
  }
}
