import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Plugin } from 'vite';
import { pythonArmado } from './python/armado.mjs';

const PAQUETE = /^.*\/node_modules\/((?:@[^/]+\/)?[^/]+)/;
/** The texts of packages that come without one. */
const NUESTRAS = 'tools/licencias';

const lee = (ruta: string): string => readFileSync(ruta, 'utf8').trim();

/** What a package is and the text of its licence, which has to travel with it. */
function licencia(carpeta: string): string | null {
  if (!existsSync(join(carpeta, 'package.json'))) return null;
  const { name, version, license } = JSON.parse(lee(join(carpeta, 'package.json')));
  const suya = readdirSync(carpeta).find((nombre) => /^licen[cs]e/i.test(nombre));
  const texto = [suya && join(carpeta, suya), `${NUESTRAS}/${name}.txt`].find((ruta) => ruta && existsSync(ruta));
  if (!texto) throw new Error(`${name} ships without the text of its licence: write it to ${NUESTRAS}/${name}.txt`);
  return `${name} ${version} (${license})\n\n${lee(texto)}`;
}

/** Fonts and decoders inside a package bring licences of their own, which lie beside them. */
function propias(rutas: readonly string[], carpetas: readonly string[]): string[] {
  const dentro = new Set(
    rutas.filter((ruta) => /\.(?:ttf|pfb|wasm|bcmap)(?:\?|$)/.test(ruta)).map((ruta) => dirname(ruta)),
  );
  return [...dentro]
    .filter((carpeta) => !carpetas.includes(carpeta) && existsSync(carpeta))
    .flatMap((carpeta) => readdirSync(carpeta).map((nombre) => join(carpeta, nombre)))
    .filter((ruta) => /[\\/]licen[cs]e[^\\/]*$/i.test(ruta))
    .map(lee)
    .sort();
}

/** The Python runtime is no module of the build: its folder has the licences of the libraries, and ours those of itself. */
function dePython(): string[] {
  const armado = pythonArmado();
  if (!armado) return [];
  const carpetas = ['tools/python/licencias', join('public', armado.carpeta, 'licencias')];
  const textos = new Map(
    carpetas.flatMap((carpeta) => readdirSync(carpeta).map((nombre) => [nombre, join(carpeta, nombre)] as const)),
  );
  return [...textos].map(([nombre, ruta]) => `Python: ${nombre.replace('.txt', '')}\n\n${lee(ruta)}`).sort();
}

/** Ships, in `licencias.txt`, the licences of the libraries that went into the program. */
export function licencias(): Plugin {
  return {
    name: 'torv-licencias',
    apply: 'build',
    generateBundle() {
      // Style sheets, fonts and the sources of workers are no modules, but the build watches them all the same.
      const rutas = [...this.getModuleIds(), ...this.getWatchFiles(), join(process.cwd(), 'node_modules/systemjs/x')];
      const limpias = rutas.map((ruta) => ruta.replaceAll('\\', '/').replace(/^\0/, ''));
      const carpetas = [...new Set(limpias.flatMap((ruta) => PAQUETE.exec(ruta)?.[0] ?? []))].sort();
      const textos = [
        ...carpetas.flatMap((carpeta) => licencia(carpeta) ?? []),
        ...propias(limpias, carpetas),
        ...dePython(),
      ];
      const raya = `\n\n${'-'.repeat(80)}\n\n`;
      this.emitFile({ type: 'asset', fileName: 'licencias.txt', source: `${textos.join(raya)}\n` });
    },
  };
}
