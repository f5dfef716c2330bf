/** Only a new start of the app brings the code: the message says why. */
export class NeedsNewStart extends Error {}

/** The names in a file's built code: of those without which it does not run, and of those that it may want later. */
interface Names {
  needed: string[];
  later: string[];
}

/** By file, once it has come or while it is coming. */
const names = new Map<string, Promise<Names>>();

/** So many files are fetched ahead at the same time. */
const AHEAD = 4;
/** Until a line that was down is tried again, in milliseconds; twice as long each time. */
const PAUSE = 5000;

/**
 * Code that comes when it is wanted: `late(() => import('./date-panel'))`. Browsers before autumn 2026 remember a
 * failed `import()` for good, but no failed `fetch()`: its files come that way first, into the browser's cache. Their
 * names are read from the text of the function itself, which holds the `import()`.
 * A file that is no part of the app's own code is named.
 */
export async function late<Code>(load: () => Promise<Code>, file?: string) {
  const files = new Set<string>();
  const wanted = file ? [file] : namesIn(`${load}`).later;
  // A helper around `import()` would hide it: all would work, but in no older browser on a bad line.
  if (!wanted.length && mainFile()) throw new Error(`No import() to be seen in ${load}`);
  await bring(wanted, files);
  try {
    return await load();
  } catch (failure) {
    if (!files.size) throw failure;
    console.warn('import', failure);
    throw new NeedsNewStart('页面加载失败，需要重新打开应用');
  }
}

/** All that the app may ever want, whenever `free` lets it. */
export async function fetchAhead(free: () => Promise<unknown>) {
  const files = [mainFile()];
  let pause = PAUSE;
  for (let done = 0; done < files.length;) {
    await free();
    const next = files.slice(done, done + AHEAD);
    try {
      const found = await Promise.all(next.map(namesOf));
      done += next.length;
      const more = found.flatMap(({ needed, later }) => [...needed, ...later]);
      files.push(...new Set(more.filter((file) => !files.includes(file))));
    } catch (failure) {
      if (failure instanceof NeedsNewStart) return;
      await new Promise((passed) => setTimeout(passed, pause));
      pause *= 2;
    }
  }
}

/** With what they need in turn. */
async function bring(wanted: string[], files: Set<string>) {
  const missing = wanted.filter((file) => !files.has(file));
  missing.forEach((file) => files.add(file));
  await Promise.all(missing.map(async (file) => bring((await namesOf(file)).needed, files)));
}

function namesOf(file: string) {
  const known = names.get(file);
  if (known) return known;
  const coming = read(file).then(namesIn);
  names.set(file, coming);
  coming.catch(() => names.delete(file));
  return coming;
}

async function read(file: string) {
  let status = 0;
  // The second time past the browser's cache, which may hold what came while a release was being copied.
  for (const cache of ['default', 'reload'] as const) {
    const answer = await fetch(file, { cache });
    const code = await answer.text();
    // Some servers answer with their first page in place of a file that they don't have.
    if (answer.ok && !/^\s*</.test(code)) return code;
    ({ status } = answer);
  }
  const start = await fetch('./', { cache: 'no-store' });
  const newer = start.ok && /\bmain-[\w-]+\.js/.exec(await start.text());
  if (newer && newer[0] !== mainFile()) throw new NeedsNewStart('应用已更新，需要重新打开');
  throw new Error(`${file}: ${status}`);
}

function namesIn(code: string): Names {
  const all = (call: string) =>
    [...code.matchAll(new RegExp(`${call}["'\`]\\./(chunk-[\\w-]+\\.js)`, 'g'))].map(
      ([, file]) => file,
    );
  return { needed: all('(?:from|import)'), later: all('import\\(') };
}

function mainFile() {
  const script = document.querySelector<HTMLScriptElement>('script[src*="main-"]');
  return script?.src.split('/').at(-1) ?? '';
}
