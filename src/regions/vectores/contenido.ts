import { numEs } from '../../core/comun/texto';
import type { Bloque } from '../../core/documento/contenido';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { tex } from './pinta/imagen';
import { esIncognita, resultadosDe, sinResultados } from './pinta/operaciones';
import type { VectoresRegion } from './region';
import { frase } from './tabla/frase';
import { enLlano, nombreLlano } from './tabla/nombres';

/** Where what was asked ends and its answer begins: "R = A + B = (3; 4) N", "A, B: son linealmente independientes". */
const RESPUESTA = / = (?=[(\d−—-])|: (?=son |\()/;

/** Each vector as it was given. One that the sheet calculates is an answer, and of one looked for, only its direction is given. */
const dados = (r: VectoresRegion, taller: boolean): [string, string][] =>
  r.modelo.vectores.flatMap((v): [string, string][] => {
    const leido = r._lect[v.id];
    if (taller && leido?.ok && esIncognita(r, v.id)) {
      return [[nombreLlano(v.nombre) || 'vector', `? ${leido.unidad} a ${numEs(leido.angulo ?? 0)}°`]];
    }
    return leido?.ok && !(taller && (v.deHoja || leido.deHoja))
      ? [[nombreLlano(v.nombre) || 'vector', taller ? comaEnTexto(v.valor) : leido.legible]]
      : [];
  });

function resultados(r: VectoresRegion): { rot: string; valor: string }[] {
  return resultadosDe(r).flatMap((res) => {
    if (!res.ok) return [];
    const dice = enLlano(frase(res));
    const { index = 0, 0: signo = '' } = RESPUESTA.exec(dice) ?? {};
    return [{ rot: dice.slice(0, index) || res.titulo, valor: dice.slice(index + signo.length) }];
  });
}

/** The drawing, the vectors in it, and what was worked out of them. */
export function contenido(r: VectoresRegion, { taller = false } = {}): Bloque[] {
  const foto = r.plano ? (taller ? sinResultados(r, () => r.imagen()) : r.imagen()) : '';
  const pares = dados(r, taller);
  const filas = resultados(r);
  return [
    { es: 'figura', ...(foto && { src: [foto] }), tex: () => tex(r, false).replace(/^%.*\n/gm, '') },
    ...(pares.length > 0 ? [{ es: 'datos' as const, pares }] : []),
    ...(filas.length > 0 ? [{ es: 'lista' as const, filas }] : []),
  ];
}
