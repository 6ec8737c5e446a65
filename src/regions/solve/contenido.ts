import type { Bloque, Trozo } from '../../core/documento/contenido';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { operacion } from './papel';
import type { SolveRegion } from './region';

/** What is given and what is sought, in words. */
function planteo({ ahora: { find }, ecuacion }: SolveRegion): Trozo[] {
  const dadas = ecuacion
    .dadas()
    .map((g) => g.trim())
    .filter(Boolean);
  if (dadas.length === 0) return [];
  return [
    'Dado: ',
    ...dadas.flatMap((g, i): Trozo[] => (i > 0 ? ['; ', { tex: g }] : [{ tex: g }])),
    ...(find.trim() ? ['. Buscar: ', { tex: find.trim() }, '.'] : ['.']),
  ];
}

/** What an operation asks, with its data: its answer alone would say nothing. */
function tarea(ahora: SolveRegion['ahora']): Trozo[] {
  const pedida = operacion(ahora);
  return pedida ? [`${pedida.nombre}${pedida.nombre.endsWith('?') ? '' : '.'} `, ...pedida.dicho] : [];
}

export function contenido(r: SolveRegion): Bloque[] {
  const { ahora, lastResult } = r;
  const trozos = ahora.modo === 'operacion' ? tarea(ahora) : planteo(r);
  const da = lastResult?.display?.latex;
  return [
    ...(trozos.length > 0 ? [{ es: 'texto' as const, trozos }] : []),
    ...(da ? [{ es: 'formula' as const, tex: '', da: comaEnTex(da) }] : []),
  ];
}
