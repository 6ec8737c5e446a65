import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'postcss';

/** All that the program's own files say, in which an icon is named. */
function textos(): string {
  const archivos = readdirSync('src', { recursive: true, encoding: 'utf8' });
  return archivos
    .filter((ruta) => /\.(ts|css|html|json)$/.test(ruta) && !/\.test\.ts$/.test(ruta))
    .map((ruta) => readFileSync(join('src', ruta), 'utf8'))
    .concat(readFileSync('index.html', 'utf8'))
    .join('\n');
}

/**
 * The icon font names two thousand icons, of which the program shows some three hundred: the style sheet keeps the rules
 * of those that its sources name, be it whole («fa-house», 'house') or by their beginning (`fa-chevron-${lado}`).
 */
export function iconosUsados(): Plugin {
  return {
    postcssPlugin: 'torv-iconos-usados',
    Once(hoja) {
      let usa: ((nombre: string) => boolean) | undefined;
      const prepara = () => {
        const todo = textos();
        const enteros = new Set(Array.from(todo.matchAll(/[a-z0-9]+(?:-[a-z0-9]+)*/g), ([s]) => s.replace(/^fa-/, '')));
        const comienzos = Array.from(todo.matchAll(/\bfa-([a-z][a-z0-9-]*)\$\{/g), ([, s]) => s!);
        return (nombre: string) => enteros.has(nombre) || comienzos.some((s) => nombre.startsWith(s));
      };
      hoja.walkDecls('--fa', (trazo) => {
        const regla = trazo.parent;
        if (regla?.type !== 'rule' || !('selectors' in regla)) return;
        const nombres = (regla.selectors as string[]).map((s) => /^\.fa-([a-z0-9-]+)$/.exec(s)?.[1]);
        if (nombres.includes(undefined)) return;
        usa ??= prepara();
        if (!nombres.some((nombre) => usa!(nombre!))) regla.remove();
      });
    },
  };
}
