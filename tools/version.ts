import { execFileSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { join, relative } from 'node:path';

const FUENTES = ['src', 'public', 'tools', 'index.html', 'package.json', 'package-lock.json', 'vite.config.ts'];
/** Made by the build itself, or never in it. */
const NO_CUENTA = /\.test\.ts$|^public.python/;
const DIA = 86_400_000;

/** The files in or at a path, relative to the folder. */
function ficheros(raiz: string, ruta: string): string[] {
  const aqui = join(raiz, ruta);
  if (!statSync(aqui, { throwIfNoEntry: false })?.isDirectory()) return [ruta];
  const dentro = readdirSync(aqui, { recursive: true, withFileTypes: true }).filter((e) => e.isFile());
  return dentro.map(({ parentPath, name }) => relative(raiz, join(parentPath, name)));
}

/** When the last of these files was written. */
const ultima = (raiz: string, rutas: string[]): number =>
  rutas
    .filter((ruta) => ruta && !NO_CUENTA.test(ruta))
    .reduce((t, ruta) => Math.max(t, statSync(join(raiz, ruta), { throwIfNoEntry: false })?.mtimeMs ?? 0), 0);

/**
 * When the sources got what they hold: with the last commit, or with a change that is in none yet. An archive of a commit
 * has no history, and gives every file the commit's date.
 */
function momento(raiz: string): number {
  const git = (...argumentos: string[]): string =>
    execFileSync('git', argumentos, { cwd: raiz, encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] });
  try {
    // Another project's history, around a copy of this one, says nothing.
    if (git('rev-parse', '--show-prefix').trim()) throw new Error('inside another repository');
    const estado = git('status', '--porcelain', '-z', '--untracked-files=all', '--no-renames', '--', ...FUENTES);
    const cambiados = estado.split('\0').map((linea) => linea.slice(3));
    return Math.max(Number(git('log', '-1', '--format=%ct')) * 1000, ultima(raiz, cambiados));
  } catch {
    return ultima(
      raiz,
      FUENTES.flatMap((ruta) => ficheros(raiz, ruta)),
    );
  }
}

/** Year, day of the year and two minutes of the day: sheets carry three groups of at most three digits. */
export function versionDe(ms: number): string {
  const anno = new Date(ms).getUTCFullYear();
  const pasados = ms - Date.UTC(anno, 0, 1);
  return [anno - 2000, Math.floor(pasados / DIA) + 1, Math.floor((pasados % DIA) / 120_000)].join('.');
}

/** The version of what is built from the sources as they are: a later one is greater, the same sources give the same. */
export const versionDeFuentes = (raiz = '.'): string => versionDe(momento(raiz));
