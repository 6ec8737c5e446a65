/*
 * Compares how large the counts are on a decimal logarithmic scale, either as bars for one n and r
 * or as curves along r with n fixed. Both views pass their bigint counts through `lg`, because the
 * exact values can be far too big to plot, and both raise the window to the tallest value they
 * meet. A count of zero has no logarithm, and each view has its own way of leaving it out.
 */
import type { Pts, Ventana } from '../../../kits/plano/tipos';
import { big } from '../../../math/estadistica/combinatoria';
import type { ObjetoPlano, OpcionesPlano } from '../../../regions/lab';
import { type Colores, linea, PAPEL, PLANO, puntos } from '../../comun';
import { CUENTAS, type Cuenta, cuantos } from './cuentas';
import { barra, escalaDeDieces, figura, letrero } from './piezas';

interface Grafica {
  objetos: ObjetoPlano[];
  vista: Ventana;
  opc: OpcionesPlano;
  nota: string;
}

const CIFRAS = 15;

/** The decimal logarithm of a count of any size; null when there is none. */
export function lg(b: bigint): number | null {
  // The first 15 digits fit exactly in a number, and each digit cut off adds 1. For 2^60, with 19
  // digits, that is log₁₀(115292150460684) + 4, about 18.06.
  if (b <= 0n) return null;
  const s = String(b);
  return Math.log10(Number(s.slice(0, CIFRAS))) + Math.max(0, s.length - CIFRAS);
}

const conArgumentos = (que: Cuenta, n: number, r: number): string =>
  que === 'P' || que === 'PC' ? `${que}(${n})` : `${que}(${n}, ${r})`;

function barras(n: number, r: number, T: Colores): Grafica {
  const colores = [T.a, T.b, T.c, T.d, T.a, T.b];
  const cuentas = CUENTAS.map((que) => cuantos(que, n, r));
  // Zero counts are dropped here so that they do not enter the difference in orders of magnitude.
  const altos = cuentas.map(lg).filter((h) => h !== null);
  const top = Math.max(1, ...altos);
  const objetos = CUENTAS.flatMap((que, x): ObjetoPlano[] => {
    const valor = cuentas[x]!;
    // A count of zero gets a flat bar, just as a count of 1 does; the exact value written above
    // tells them apart.
    const h = lg(valor) ?? 0;
    return [
      figura(`b${que}`, barra(x + 0.15, 0.7, h), colores[x]!, 0.45, `barra ${que}`),
      letrero(`v${que}`, [x + 0.5, h], big(valor), T.tinta, 11, { ancho: 0.98, dy: 10 }),
      letrero(`n${que}`, [x + 0.5, 0], conArgumentos(que, n, r), T.tinta, 11, { ancho: 0.98, dy: -14 }),
    ];
  });
  // A difference of logarithms is a ratio of counts: heights 1 and 2.1 differ by 1.1, told as one
  // order.
  const ordenes = Math.round(Math.max(...altos) - Math.min(...altos));
  return {
    objetos: [...escalaDeDieces(top, 0, 6, T.s), ...objetos],
    vista: { x0: -0.6, x1: 6.3, y0: -0.12 * top - 0.8, y1: 1.3 * top + 1 },
    opc: PAPEL,
    nota: `Las barras miden el NÚMERO DE CIFRAS (log₁₀): con n = ${n} y r = ${r}, de la cuenta más pequeña a la más grande hay ${ordenes === 1 ? 'un orden' : `${ordenes} órdenes`} de magnitud. Encima de cada barra, el valor exacto.`,
  };
}

const CURVAS = [
  ['V', 'V(n, r)', 'a'],
  ['VR', 'VR(n, r) = nʳ', 'b'],
  ['C', 'C(n, r)', 'c'],
  ['CR', 'CR(n, r)', 'd'],
] as const;
const HASTA = 60;

function curvas(n: number, r: number, T: Colores): Grafica {
  // Two steps beyond the larger of n and r, so n = 5 and r = 3 reach 7, but never past 60.
  const K = Math.min(HASTA, Math.max(n, r) + 2);
  let top = 1;
  // Building the curves also raises `top`, so this has to run before the window is made.
  const objetos = CURVAS.flatMap(([que, nombre, color]): ObjetoPlano[] => {
    const pts = Array.from({ length: K + 1 }, (_, k) => {
      const y = lg(cuantos(que, n, k));
      if (y !== null) top = Math.max(top, y);
      return y === null ? null : [k, y];
    }) as Pts;
    // No dot is drawn when r lies beyond the last step or when the count there is zero, as with
    // variations for r > n.
    const aqui = r <= K ? pts[r] : null;
    return [
      linea(`c${que}`, pts, T[color], { grosor: 2.2, nombre, encuadrar: false }),
      ...(aqui ? [puntos(`p${que}`, [aqui], T[color], { radio: 5, nombre: `${nombre} en r`, leyenda: false })] : []),
    ];
  });
  // The line runs far past the window at both ends, so it stays out of the framing through
  // `encuadrar: false`.
  const guia: Pts = [
    [r, -1000],
    [r, 1000],
  ];
  objetos.push(linea('r', guia, T.s, { grosor: 1, estilo: 'dash', nombre: `r = ${r}`, encuadrar: false }));
  return {
    objetos,
    vista: { x0: -0.5, x1: K + 0.5, y0: -0.5, y1: 1.1 * top + 0.5 },
    opc: { ...PLANO, leyenda: true, xlab: 'r', ylab: 'log₁₀ (cuántos)' },
    nota: `Con n = ${n} fijo: las combinaciones suben y vuelven a bajar (C(n, r) = C(n, n − r), simetría del triángulo de Pascal), las variaciones se detienen en r = n (luego valen 0) y con repetición no paran de crecer.`,
  };
}

/** How large the counts are, as bars or as they grow with r. */
export const graficaCuentas = (dib: string, n: number, r: number, T: Colores): Grafica =>
  dib === 'barras' ? barras(n, r, T) : curvas(n, r, T);
