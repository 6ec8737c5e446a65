import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';

const PAQUETE = /^.*\/node_modules\/((?:@[^/]+\/)?[^/]+)/;

function licencia(carpeta: string): string | null {
  if (!existsSync(join(carpeta, 'package.json'))) return null;
  const { name, version, license } = JSON.parse(readFileSync(join(carpeta, 'package.json'), 'utf8'));
  const texto = readdirSync(carpeta).find((nombre) => /^licen[cs]e/i.test(nombre));
  return `${name} ${version} (${license})\n\n${texto ? readFileSync(join(carpeta, texto), 'utf8').trim() : ''}`.trim();
}

/** Ships, in `licencias.txt`, the licences of the libraries that went into the program. */
export function licencias(): Plugin {
  return {
    name: 'torv-licencias',
    apply: 'build',
    generateBundle() {
      // Style sheets and fonts are no modules, but the build watches them all the same.
      const rutas = [...this.getModuleIds(), ...this.getWatchFiles(), join(process.cwd(), 'node_modules/systemjs/x')];
      const carpetas = rutas.flatMap((ruta) => PAQUETE.exec(ruta.replaceAll('\\', '/').replace(/^\0/, ''))?.[0] ?? []);
      const textos = [...new Set(carpetas)].sort().flatMap((carpeta) => licencia(carpeta) ?? []);
      const raya = `\n\n${'-'.repeat(80)}\n\n`;
      this.emitFile({ type: 'asset', fileName: 'licencias.txt', source: `${textos.join(raya)}\n` });
    },
  };
}
