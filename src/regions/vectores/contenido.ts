import { numEs } from '../../core/comun/texto';
import type { Bloque } from '../../core/documento/contenido';
import { tipoDe } from '../../math/fisica/fuerzas/plantillas';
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

/** What a set-up gives beside its forces, and its drawing tells at most in part. */
function delMontaje({ modelo: { fisica } }: VectoresRegion): [string, string][] {
  if (!fisica) return [];
  const tipo = tipoDe(fisica);
  const { plantilla, theta = 0, theta2 = 0, mu = {} } = fisica;
  const angulos: Record<string, [string, number][]> = {
    plano: [['θ', theta]],
    polea: [['θ', theta]],
    cadena: [
      ['θ₁', theta],
      ['θ₂', theta2],
    ],
  };
  const roces = tipo === 'rozamiento' || tipo === 'cadena' ? [['μs', mu.s] as const, ['μk', mu.k] as const] : [];
  return [
    ...(angulos[plantilla] ?? []).map(([n, x]): [string, string] => [n, `${numEs(x)}°`]),
    ...roces.flatMap(([n, x]): [string, string][] => (x === undefined ? [] : [[n, numEs(x)]])),
  ];
}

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
  const pares = [...dados(r, taller), ...delMontaje(r)];
  const filas = resultados(r);
  return [
    { es: 'figura', ...(foto && { src: [foto] }), tex: () => tex(r, false).replace(/^%.*\n/gm, '') },
    ...(pares.length > 0 ? [{ es: 'datos' as const, pares }] : []),
    ...(filas.length > 0 ? [{ es: 'lista' as const, filas }] : []),
  ];
}
