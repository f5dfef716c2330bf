import { cpSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { build } from 'esbuild';

const PACKAGE = 'node_modules/pdfjs-dist';

/**
 * A mask says how much of a shadow or a fading colour shows. The viewer leaves the change from its light to opacity to a
 * filter, which Safari's canvases don't have: a soft shadow would be a black box over the page. There it is done here.
 * Version 6 of the package does so itself.
 * @param {{ context: CanvasRenderingContext2D }} mask
 * @param {{ subtype: string, transferMap?: Uint8Array | null }} kind
 */
function lightToOpacity({ context }, { subtype, transferMap }) {
  if ('filter' in CanvasRenderingContext2D.prototype) return;
  const { width, height } = context.canvas;
  const picture = context.getImageData(0, 0, width, height);
  const { data } = picture;
  for (let at = 0; at < data.length; at += 4) {
    const light = 0.3 * data[at] + 0.59 * data[at + 1] + 0.11 * data[at + 2];
    const drawn = data[at + 3];
    const opacity = subtype === 'Alpha' ? drawn : Math.round((light * drawn) / 255);
    data[at + 3] = transferMap?.[opacity] ?? opacity;
  }
  context.putImageData(picture, 0, 0);
}

/**
 * What a place in the package's code gives way to.
 * @type {Record<string, [place: string | RegExp, text: string]>}
 */
const MENDED = {
  'pdf.mjs': [
    'this.smaskPreparedEntry = preparedEntry;',
    `$& (${lightToOpacity})(preparedEntry, smask);`,
  ],
  // It takes a fading colour at a few points only, where the file counts in large units, as those of Chrome do.
  'pdf.worker.mjs': [/(?<=MathClamp\(Math\.ceil\(bbox[WH]\), )1/g, '64'],
};

/**
 * Writes what draws PDF files in a browser, with the fonts and tables that it fetches when a file needs them. It is
 * no part of the app's own code: installed apps open files in the phone's own viewer and don't carry it.
 * @param {string} folder
 */
export async function writePdfViewer(folder) {
  const { version } = JSON.parse(readFileSync(join(PACKAGE, 'package.json'), 'utf8'));
  await build({
    entryPoints: {
      viewer: `${PACKAGE}/legacy/build/pdf.mjs`,
      // A page that stays open over a release still has the old viewer, which takes no other worker.
      [`worker-${version}`]: `${PACKAGE}/legacy/build/pdf.worker.mjs`,
    },
    outdir: folder,
    format: 'esm',
    minify: true,
    // The package brings what old phones lack, but its syntax is newer than they are.
    target: ['safari15.4', 'chrome98'],
    logLevel: 'warning',
    plugins: [
      { name: 'mended', setup: (build) => build.onLoad({ filter: /pdf[^/\\]*$/ }, mended) },
    ],
  });
  for (const part of ['cmaps', 'standard_fonts', 'wasm', 'LICENSE']) {
    cpSync(join(PACKAGE, part), join(folder, part), { recursive: true });
  }
}

/** @param {{ path: string }} file */
function mended({ path }) {
  const code = readFileSync(path, 'utf8');
  const [place, text] = MENDED[basename(path)];
  const contents = code.replace(place, text);
  if (contents === code) throw new Error(`${path} has changed: "${place}" is not there.`);
  return { contents };
}
