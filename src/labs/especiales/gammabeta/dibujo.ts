/*
 * Draws the integrand with the area under it, and hands back the function and limits it has read
 * so that later steps can work with them. The checks run in order: a variable, a readable function
 * and limits, an interval that goes from left to right, and at least one finite sample. If one of
 * the first three fails, the function comes back as null and the limits as NaN; after that they
 * are returned even when nothing can be drawn. Reasons are appended to the caller's list of
 * warnings.
 */
import { motivoDe } from '../../../kits/comun';
import type { P2, Pts } from '../../../kits/plano/tipos';
import type { ObjetoPlano, Ventana } from '../../../regions/lab';
import { area, type Colores, linea, rangoDe, rgba } from '../../comun';
import type { EspecialesLab } from '..';
import { type Constantes, funcionCon, limiteNum } from './lee';

type F = (x: number) => number;

/** The integrand drawn, with what later steps ask of it. */
export interface Dibujo {
  objetos: ObjetoPlano[];
  vista?: Ventana;
  /**
   * Null when the integrand or its limits could not be used; the two limits are NaN then.
   * Otherwise the upper one may still be infinite.
   */
  f: F | null;
  la: number;
  lb: number;
}

const [PARTES, INTERVALOS] = [600, 400];
/** An integrand that has its peak far out is followed so far. */
const LEJOS_MAX = 1e6;

/** Where an integrand over [la, ∞) stops counting: at a thousandth of its greatest value. */
function hastaDonde(f: F, la: number): number {
  // The stretch doubles while its last sample is above a tenth of the highest, which means the
  // peak or its slope may lie farther out. From 60 it can reach 983040, the last doubling under
  // the limit.
  for (let largo = 60; ; largo *= 2) {
    // Sampling begins one step after the lower limit, so an integrand that is infinite right there
    // is not evaluated at that point.
    const ys = Array.from({ length: PARTES }, (_, i) => Math.abs(f(la + (largo * (i + 1)) / PARTES)));
    const alto = Math.max(0, ...ys.filter(Number.isFinite));
    if (ys.at(-1)! > alto / 10 && 2 * largo <= LEJOS_MAX) continue;
    const ultimo = ys.findLastIndex((y) => y > 1e-3 * alto);
    const x = ultimo < 0 ? la + 1 : la + (largo * (ultimo + 1)) / PARTES;
    // Adds 15% of air and guarantees a width of 1. For e^(-x) from 0, the last sample above a
    // thousandth is at x = 7, so the drawing ends at 8.05.
    return Math.max(la + 1, la + 1.15 * (x - la));
  }
}

const muestrea = (f: F, a: number, b: number, n: number): Pts =>
  Array.from({ length: n + 1 }, (_, i): P2 | null => {
    const x = a + ((b - a) * i) / n;
    const y = f(x);
    return Number.isFinite(y) ? [x, y] : null;
  });

/** The curve under the integral, with its area. What keeps it from being drawn goes into `avisos`. */
export function gbDibujo(lab: EspecialesLab, v: string, consts: Constantes, T: Colores, avisos: string[]): Dibujo {
  const nada: Dibujo = { objetos: [], f: null, la: Number.NaN, lb: Number.NaN };
  const no = (aviso: string, d = nada): Dibujo => {
    avisos.push(aviso);
    return d;
  };
  if (!v)
    return no(`No sé en qué variable se integra, así que no dibujo el integrando: escríbela en «${lab.rotDe('guv')}».`);
  let [f, la, lb]: [F, number, number] = [() => Number.NaN, 0, 0];
  try {
    const g = funcionCon(lab, v, consts);
    [f, la, lb] = [(x) => g(x), limiteNum(lab, 'gua', consts), limiteNum(lab, 'gub', consts)];
  } catch (error) {
    return no(`No puedo dibujar el integrando: ${motivoDe(error)}`);
  }
  // A NaN in either limit fails this test as well. An infinite upper limit passes and is shortened
  // for the drawing below.
  if (!(lb > la && Number.isFinite(la))) {
    return no(
      'No dibujo el integrando: el intervalo de integración no es uno que sepa recorrer de izquierda a derecha.',
    );
  }
  const leido = { ...nada, f, la, lb };
  const x1 = Number.isFinite(lb) ? lb : hastaDonde(f, la);
  const pts = muestrea(f, la, x1, INTERVALOS);
  const sanos = pts.filter((p) => p !== null);
  if (!sanos.length) {
    return no('El integrando no da un número finito en ningún punto del intervalo: no lo dibujo.', leido);
  }
  // The two end samples may be missing, so 1/√x from 0 is still shaded. A gap inside is different:
  // the outline of the area would run straight across it.
  const entero = pts.slice(1, -1).every((p) => p !== null) && sanos.length > 2;
  if (!entero) {
    avisos.push(
      'El integrando no es finito en algún punto de dentro del intervalo: se dibuja la curva pero no se sombrea el área, porque la sombra saltaría por encima del hueco.',
    );
  }
  const w = x1 - la;
  // beside an end without bound a few samples are as high as one likes
  const alturas = sanos.map((p) => p[1]).sort((a, b) => a - b);
  const casi = alturas[Math.floor(0.92 * (alturas.length - 1))]!;
  // For 1/√x on [0, 1] the highest sample is 20 and the one at 92% of the sorted heights about
  // 3.5. As 20 is more than four times that, heights above about 5.2 are left out of the range.
  const vistos = alturas.at(-1)! > 4 * Math.abs(casi) ? alturas.filter((y) => y <= 1.5 * casi) : alturas;
  const [y0, y1] = rangoDe(vistos, 0);
  // The outline goes down to the axis at the first and last finite samples, which need not be the
  // limits themselves.
  const borde: P2[] = [[sanos[0]![0], 0], ...sanos, [sanos.at(-1)![0], 0]];
  return {
    ...leido,
    objetos: [
      ...(entero
        ? [
            area('zona', borde, T.a, {
              fill: rgba(T.a, 0.14),
              borde: false,
              nombre: 'el área que vale la integral',
            }),
          ]
        : []),
      linea('integrando', pts, T.a, { grosor: 2.2, nombre: `el integrando en ${v}` }),
    ],
    vista: { x0: la - 0.04 * w, x1: x1 + 0.06 * w, y0, y1 },
  };
}
