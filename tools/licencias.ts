import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Plugin } from 'vite';

const PAQUETE = /^.*\/node_modules\/((?:@[^/]+\/)?[^/]+)/;

function licencia(carpeta: string): string | null {
  if (!existsSync(join(carpeta, 'package.json'))) return null;
  const { name, version, license } = JSON.parse(readFileSync(join(carpeta, 'package.json'), 'utf8'));
  const texto = readdirSync(carpeta).find((nombre) => /^licen[cs]e/i.test(nombre));
  return `${name} ${version} (${license})\n\n${texto ? readFileSync(join(carpeta, texto), 'utf8').trim() : ''}`.trim();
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
    .map((ruta) => readFileSync(ruta, 'utf8').trim())
    .sort();
}

/** Ships, in `licencias.txt`, the licences of the libraries that went into the program. */
export function licencias(): Plugin {
  return {
    name: 'torv-licencias',
    apply: 'build',
    generateBundle() {
      // Style sheets and fonts are no modules, but the build watches them all the same.
      const rutas = [...this.getModuleIds(), ...this.getWatchFiles(), join(process.cwd(), 'node_modules/systemjs/x')];
      const limpias = rutas.map((ruta) => ruta.replaceAll('\\', '/').replace(/^\0/, ''));
      const carpetas = [...new Set(limpias.flatMap((ruta) => PAQUETE.exec(ruta)?.[0] ?? []))].sort();
      const textos = [...carpetas.flatMap((carpeta) => licencia(carpeta) ?? []), ...propias(limpias, carpetas)];
      const raya = `\n\n${'-'.repeat(80)}\n\n`;
      this.emitFile({ type: 'asset', fileName: 'licencias.txt', source: `${textos.join(raya)}\n` });
    },
  };
}
