import type { P2 } from '../../../kits/plano/tipos';
import { Resistencias } from '../../../math/circuito/resistencias';
import type { ObjetoPlano } from '../../../regions/lab';
import { area, linea, ptsCaja } from '../../comun';

/** Half the height of the body in its middle and at its ends, for a body 12 long. */
const [MEDIO, BULBO, MITAD] = [1.42, 1.78, 6];
/** From the outside to the shine. */
const TONOS_CUERPO = ['#a97b48', '#bb8d58', '#cb9f6a', '#d9b07d', '#e5c193', '#efd1aa', '#f7e0c3'];
/** Where the bands are, as shares of the body. The tolerance stands apart: there one ends reading. */
const POS_BANDAS: Readonly<Record<number, readonly number[]>> = {
  3: [0.14, 0.33, 0.47],
  4: [0.14, 0.33, 0.47, 0.86],
  5: [0.14, 0.29, 0.41, 0.53, 0.86],
  6: [0.14, 0.27, 0.38, 0.49, 0.71, 0.86],
};
const ANCHO_BANDA = 0.86;

/** The place of a band that can be pressed. */
export interface CajaBanda {
  i: number;
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

/** Half the height of the body at an abscissa: even in the middle, thicker towards the ends, and round there. */
function perfilCuerpo(x: number, cx: number, k: number): number {
  const u = Math.abs(x - cx) / k;
  if (u >= MITAD) return 0;
  const t = Math.min(1, Math.max(0, (u - 3.6) / 0.75));
  const h = MEDIO + (BULBO - MEDIO) * t * t * (3 - 2 * t);
  return k * (u > 5 ? Math.min(h, BULBO * Math.sqrt(Math.max(0, 1 - (u - 5) ** 2))) : h);
}

/** The part of the body between two abscissas and two shares of its half height. */
function franja(xa: number, xb: number, fLo: number, fHi: number, cx: number, cy: number, k: number): P2[] {
  const n = Math.max(4, Math.ceil(Math.abs(xb - xa) / (0.12 * k)));
  const borde = (f: number): P2[] =>
    Array.from({ length: n + 1 }, (_, i) => {
      const x = xa + ((xb - xa) * i) / n;
      const dentro = Math.min(cx + 5.999 * k, Math.max(cx - 5.999 * k, x));
      return [x, cy + f * perfilCuerpo(dentro, cx, k)];
    });
  return [...borde(fHi), ...borde(fLo).reverse()];
}

/** A resistor as it lies on the bench, with the colours given from the left. `pre` begins the ids of what is drawn. */
export function resistenciaReal(
  pre: string,
  bandas: readonly string[],
  posN: number,
  [cx, cy]: P2,
  k: number,
): { objs: ObjetoPlano[]; cajas: CajaBanda[] } {
  const [x0, x1] = [cx - MITAD * k, cx + MITAD * k];
  const mancha = (id: string, pts: P2[], fill: string, o = {}): ObjetoPlano =>
    area(pre + id, pts, fill, { fill, borde: false, encuadrar: true, seleccionable: false, leyenda: false, ...o });
  const tira = (xa: number, xb: number, lo: number, hi: number): P2[] => franja(xa, xb, lo, hi, cx, cy, k);

  const patas = [
    [cx - 10.4 * k, x0 + 0.6 * k],
    [x1 - 0.6 * k, cx + 10.4 * k],
  ].flatMap(([a, b], i) => [
    mancha(`pata${i}`, ptsCaja(a!, cy - 0.18 * k, b!, cy + 0.18 * k), '#8c96a3'),
    mancha(`patab${i}`, ptsCaja(a!, cy + 0.03 * k, b!, cy + 0.13 * k), '#e4e9ef'),
  ]);
  const cuerpo = TONOS_CUERPO.map((tono, i, { length }) => {
    const s = 1 - (0.86 * i) / (length - 1);
    const o = 0.32 * (1 - s);
    return mancha(`cu${i}`, tira(x0, x1, o - s, o + s), tono);
  });
  const cajas: CajaBanda[] = [];
  const pintadas = (POS_BANDAS[posN] ?? POS_BANDAS[4]!).flatMap((f, i) => {
    const x = x0 + 2 * MITAD * k * f;
    const h = perfilCuerpo(x, cx, k);
    const [a, b] = [x - (ANCHO_BANDA * k) / 2, x + (ANCHO_BANDA * k) / 2];
    cajas.push({ i, x0: a - 0.12 * k, x1: b + 0.12 * k, y0: cy - h - 0.3 * k, y1: cy + h + 0.3 * k });
    const color = Resistencias.colorDe(bandas[i] ?? '');
    if (!color?.css) return [];
    return [
      mancha(`ba${i}`, tira(a, b, -1, 1), color.css, {
        nombre: `banda ${i + 1} (${color.nombre})`,
        seleccionable: true,
      }),
      mancha(`bb${i}`, tira(a, b, 0.22, 0.72), 'rgba(255,255,255,0.30)'),
      mancha(`bs${i}`, tira(a, b, -1, -0.42), 'rgba(0,0,0,0.22)'),
    ];
  });
  const raya = { seleccionable: false, leyenda: false, encuadrar: false };
  const filo = Array.from({ length: 41 }, (_, i): P2 => {
    const x = x0 + 1.1 * k + ((x1 - x0 - 2.2 * k) * i) / 40;
    return [x, cy + 0.6 * perfilCuerpo(x, cx, k)];
  });
  const contorno = tira(x0, x1, -1, 1);
  return {
    objs: [
      ...patas,
      ...cuerpo,
      ...pintadas,
      linea(`${pre}filo`, filo, 'rgba(255,255,255,0.55)', { ...raya, grosor: 2 }),
      linea(`${pre}borde`, [...contorno, contorno[0]!], '#5e3b1a', { ...raya, grosor: 1.2, alpha: 0.6 }),
    ],
    cajas,
  };
}
