import type { Bloque, Trozo } from '../../core/documento/contenido';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import type { SolveRegion } from './region';

const trozo = (ecuacion: string): Trozo => (/[\\{}]/.test(ecuacion) ? { tex: ecuacion } : ecuacion);

/** What is given and what is sought, in words. */
function planteo({ modo, given, find }: SolveRegion['ahora']): Trozo[] {
  const dadas = modo === 'operacion' ? [] : given.map((g) => g.trim()).filter(Boolean);
  if (dadas.length === 0) return [];
  return [
    'Dado: ',
    ...dadas.flatMap((g, i) => (i > 0 ? ['; ', trozo(g)] : [trozo(g)])),
    find.trim() ? `. Buscar: ${find.trim()}.` : '.',
  ];
}

export function contenido({ ahora, lastResult }: SolveRegion): Bloque[] {
  const trozos = planteo(ahora);
  const da = lastResult?.display?.latex;
  return [
    ...(trozos.length > 0 ? [{ es: 'texto' as const, trozos }] : []),
    ...(da ? [{ es: 'formula' as const, tex: '', da: comaEnTex(da) }] : []),
  ];
}
