import { cpSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'esbuild';

const PACKAGE = 'node_modules/pdfjs-dist';

/**
 * Writes what draws PDF files in a browser, with the fonts and tables that it fetches when a file needs them. It is
 * no part of the app's own code: installed apps open files in the phone's own viewer and don't carry it.
 * @param {string} folder
 */
export async function writePdfViewer(folder) {
  await build({
    entryPoints: {
      viewer: `${PACKAGE}/legacy/build/pdf.mjs`,
      worker: `${PACKAGE}/legacy/build/pdf.worker.mjs`,
    },
    outdir: folder,
    format: 'esm',
    minify: true,
    // The package brings what old phones lack, but its syntax is newer than they are.
    target: ['safari15.4', 'chrome98'],
    logLevel: 'warning',
  });
  for (const part of ['cmaps', 'standard_fonts', 'wasm', 'LICENSE']) {
    cpSync(join(PACKAGE, part), join(folder, part), { recursive: true });
  }
}
