/*
 * Turns a cell into document blocks in a fixed order: program, printed text with the value, error,
 * figures. Empty ones are left out, and taller drops the figures.
 */
import type { Bloque } from '../../core/documento/contenido';
import type { CodeRegion } from './region';

/** The program with what its last run printed and drew. */
export function contenido({ code, outputs }: CodeRegion, { taller = false } = {}): Bloque[] {
  const { stdout = '', repr, error, figuras = [] } = outputs ?? {};
  const valor = repr && repr !== 'None' ? `→ ${repr}` : '';
  // A stdout of «3\n» and a repr of «4» give two lines, «3» and «→ 4».
  const texto = [stdout.trimEnd(), valor].filter(Boolean).join('\n');
  return [
    ...(code.trim() ? [{ es: 'codigo' as const, lengua: 'python' as const, texto: code }] : []),
    ...(texto ? [{ es: 'codigo' as const, lengua: 'text' as const, texto }] : []),
    ...(error?.msg ? [{ es: 'texto' as const, como: 'error' as const, trozos: [error.msg] }] : []),
    ...(figuras.length > 0 && !taller
      ? [{ es: 'figura' as const, src: figuras.map((png) => `data:image/png;base64,${png}`) }]
      : []),
  ];
}
