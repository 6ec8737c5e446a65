import type { FuncionReal } from '../../../core/evaluador/real';
import { esVertical } from '../../../math/curvas/funciones/singulares';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { type Colores, linea, puntos } from '../../comun';
import type { CalculoLab } from '..';
import { derivaSuave } from '../numerico/derivadas';
import { equis } from './escribe';

const { cifTex } = LabRegion;

/** The tangent at a point. None where both sides arrive with slopes of their own. */
function pendienteEn(f: FuncionReal, x: number, ancho: number): number | null {
  const lados = (h: number): [number, number] => [(f(x) - f(x - h)) / h, (f(x + h) - f(x)) / h];
  const h = 1e-6 * ancho;
  const [izq, der] = lados(h);
  const salto = Math.abs(der - izq);
  const m = derivaSuave(f, x);
  if (!Number.isFinite(m) || !Number.isFinite(salto)) return null;
  if (salto <= 1e-3 * Math.max(1e-9, Math.abs(izq), Math.abs(der), Math.abs(m))) return m;
  // at the top of a smooth curve the two differ as well, but the less the closer one looks; rounding says nothing
  const [lejosIzq, lejosDer] = lados(10 * h);
  const ruido = (4 * Number.EPSILON * Math.abs(f(x))) / h;
  return salto <= ruido || salto < 0.5 * Math.abs(lejosDer - lejosIzq) ? m : null;
}

/** The tangent at a point and the secant through a second one, which becomes it as the two come together. */
export function pendiente(
  lab: CalculoLab,
  f: FuncionReal,
  [a, b]: readonly [number, number],
  T: Colores,
): Required<Pick<ResultadoLab, 'resultados' | 'objetos'>> {
  const [p, q] = [lab.numero('at', true), lab.numero('as', true)];
  if (p === null) return { resultados: [], objetos: [] };
  for (const x of [p, q ?? p]) {
    if (!Number.isFinite(f(x))) throw new Error(`f no tiene valor en x = ${equis(x)}: ahí no hay tangente ni secante.`);
  }
  const recta = (id: string, x: number, m: number, color: string, nombre: string, estilo?: 'dash'): ObjetoPlano =>
    linea(
      id,
      [a, b].map((t): [number, number] => [t, f(x) + m * (t - x)]),
      color,
      { grosor: estilo ? 1.4 : 2, nombre, encuadrar: false, ...(estilo ? { estilo } : { respuesta: true }) },
    );
  const chip = (rot: string, m: number): ChipLab => ({ rot, tex: cifTex(m, 6) });
  const vertical = esVertical(f, p, b - a);
  const m = vertical ? null : pendienteEn(f, p, b - a);
  const alto = 1e3 * (b - a + Math.abs(f(p)));
  const s = q === null || q === p ? null : (f(q) - f(p)) / (q - p);
  return {
    resultados: [
      { txt: 'La pendiente', clase: 'titulo' },
      ...(s === null ? [] : [chip('de la secante', s)]),
      m === null
        ? {
            rot: 'de la tangente',
            txt: vertical
              ? `no tiene: en x = ${equis(p)} la tangente es vertical, y f no es derivable`
              : `no hay: en x = ${equis(p)} f no es derivable`,
            clase: 'warn',
          }
        : chip('de la tangente', m),
    ],
    objetos: [
      ...(s === null ? [] : [recta('sec', p, s, T.c, 'secante', 'dash')]),
      ...(m === null ? [] : [recta('tan', p, m, T.b, 'tangente')]),
      ...(vertical
        ? [
            linea(
              'tan',
              [
                [p, f(p) - alto],
                [p, f(p) + alto],
              ],
              T.b,
              { grosor: 2, nombre: 'tangente', encuadrar: false },
            ),
          ]
        : []),
      ...(q === null
        ? []
        : [puntos('pas', [[q, f(q)]], T.c, { radio: 5, nombre: 'secante', drag: true, leyenda: false })]),
      puntos('pat', [[p, f(p)]], T.b, { radio: 5, nombre: 'tangente', drag: true, leyenda: false }),
    ],
  };
}
