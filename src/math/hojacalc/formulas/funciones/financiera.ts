/*
 * Calculates the finance functions of a sheet: level payments, rates, net value and depreciation.
 * Those for level payments rest on one balance, va · unidad + pago · renta + vf = 0, so money
 * received and money paid carry opposite signs. The helpers solve it for a different unknown each,
 * interes builds on pago and futuro, and tasa looks for the root of futuro. Errors are returned as
 * values, not thrown, so a result that may be one is tested before it enters a sum.
 */
import { biseca } from '../../../../core/numerico/ceros';
import { tir, van } from '../../../estadistica/financiera/tir';
import { type ErrorHC, numerosDe, type ValorHC } from '../valores';
import { conArgs, deNumeros, type Funcion, NUM } from './base';

/** What one payment a period for n periods has become, and what one unit has. */
function factores(i: number, n: number): { unidad: number; renta: number } {
  const unidad = (1 + i) ** n;
  // Near 0 the quotient has no digits left.
  return { unidad, renta: Math.abs(i) < 1e-12 ? n : Math.expm1(n * Math.log1p(i)) / i };
}

/**
 * At 10 % for 2 periods renta is 0.21 / 0.1 = 2.1, so paying -100 each time leaves 210. With antes
 * each payment earns one period more, and it becomes 231.
 */
const futuro = (i: number, n: number, pago: number, va = 0, antes = 0): number => {
  const { unidad, renta } = factores(i, n);
  return -(va * unidad + pago * renta * (antes ? 1 + i : 1));
};

function pago(i: number, n: number, va: number, vf = 0, antes = 0): number | ErrorHC {
  // Without periods renta is 0 and would be the divisor.
  if (n === 0) return NUM('faltan los periodos');
  const { unidad, renta } = factores(i, n);
  return -(va * unidad + vf) / (renta * (antes ? 1 + i : 1));
}

function interes(i: number, k: number, n: number, va: number, vf = 0, antes = 0): number | ErrorHC {
  if (k < 1 || k > n) return NUM('el periodo va del primero al último');
  const cuota = pago(i, n, va, vf, antes);
  if (typeof cuota !== 'number') return cuota;
  if (antes && k === 1) return 0;
  // The balance left by the k - 1 earlier payments, with its sign turned, so the interest has the
  // sign of the payment. For 1000 at 10 % over 2 periods it is -1000 · 0.1 = -100 in the first.
  const debe = futuro(i, k - 1, cuota, va, antes);
  // Paid in advance, this balance already carries the interest of the period just ended; dividing
  // by 1 + i goes back to the amount that earned it.
  return antes ? (debe * i) / (1 + i) : debe * i;
}

function periodos(i: number, p: number, va: number, vf = 0, antes = 0): number | ErrorHC {
  // Without interest the payments just add up, and the formula below would divide by 0.
  if (i === 0) return -(va + vf) / p;
  const cuota = (p * (antes ? 1 + i : 1)) / i;
  return Math.log((cuota - vf) / (cuota + va)) / Math.log1p(i);
}

/** The rate at which the payments are worth what was lent. */
function tasa(n: number, p: number, va: number, vf = 0, antes = 0): number | ErrorHC {
  const resto = (i: number): number => futuro(i, n, p, va, antes) - vf;
  const NO_HAY = NUM('ninguna tasa iguala los pagos');
  const tramos = [-0.9, -0.5, -0.1, -0.01, 0, 0.001, 0.01, 0.03, 0.1, 0.3, 1, 3, 10];
  // The first pair of neighbours between which the sign changes holds the root. A product of 0
  // also counts, so a root right on an edge is found; rates outside -0.9 to 10 are not looked for.
  const cerca = tramos.findIndex((i, k) => k > 0 && resto(i) * resto(tramos[k - 1]!) <= 0);
  return cerca < 0 ? NO_HAY : (biseca(resto, tramos[cerca - 1]!, tramos[cerca]!) ?? NO_HAY);
}

const flujos = (v: ValorHC): number[] | ErrorHC => numerosDe([v]);

function depreciaDoble(coste: number, resto: number, vida: number, k: number, factor = 2): number | ErrorHC {
  if (k < 1 || k > vida || coste < 0 || resto < 0) return NUM('el periodo va del primero al último');
  let valor = coste;
  let cuota = 0;
  for (let i = 0; i < k; i++) {
    // A share of what is left, cut so that the value stops at resto. From 1000 over 5 periods the
    // first takes 400 and the second 600 · 2 / 5 = 240. The 0 holds when resto is above the cost.
    cuota = Math.max(0, Math.min((valor * factor) / vida, valor - resto));
    valor -= cuota;
  }
  return cuota;
}

type Cinco = (a: number, b: number, c: number, d?: number, e?: number) => number | ErrorHC;
/**
 * Left-out d and e arrive as undefined, which lets the defaults of fn step in.
 */
const de5 = (fn: Cinco): Funcion => deNumeros(3, 5, (a, b, c, d, e) => fn(a!, b!, c!, d, e));
const de6 = (fn: typeof interes): Funcion => deNumeros(4, 6, (a, b, c, d, e, f) => fn(a!, b!, c!, d!, e, f));

export const financiera: Record<string, Funcion> = {
  PMT: de5(pago),
  IPMT: de6(interes),
  PPMT: de6((i, k, n, va, vf, antes) => {
    const [cuota, parte] = [pago(i, n, va, vf, antes), interes(i, k, n, va, vf, antes)];
    if (typeof parte !== 'number') return parte;
    return typeof cuota === 'number' ? cuota - parte : cuota;
  }),
  FV: de5(futuro),
  PV: de5((i, n, p, vf = 0, antes = 0) => {
    const { unidad, renta } = factores(i, n);
    return -(vf + p * renta * (antes ? 1 + i : 1)) / unidad;
  }),
  NPER: de5(periodos),
  // Its sixth argument is where others begin to look.
  RATE: deNumeros(3, 6, (n, p, va, vf, antes) => tasa(n!, p!, va!, vf, antes)),
  NPV: conArgs(2, 255, ([i, ...valores]) => {
    // The 0 in front moves the flows one place along, so the first value is not taken as the
    // starting one.
    const [tipo, lista] = [numerosDe([i!]), numerosDe(valores)];
    if (!Array.isArray(tipo)) return tipo;
    return Array.isArray(lista) ? van([0, ...lista], tipo[0] ?? 0) : lista;
  }),
  IRR: conArgs(1, 2, ([v]) => {
    const lista = flujos(v!);
    if (!Array.isArray(lista)) return lista;
    const { raices } = tir(lista);
    // Of several the one nearest to what others begin with.
    const cerca = raices.toSorted((a, b) => Math.abs(a - 0.1) - Math.abs(b - 0.1))[0];
    // With ?? a rate of exactly 0 is still an answer; only an empty list of roots ends in the
    // error.
    return cerca ?? NUM('ninguna tasa hace cero el valor neto');
  }),
  EFFECT: deNumeros(2, 2, (i, m) =>
    i! <= 0 || m! < 1
      ? NUM('hacen falta una tasa y unos periodos positivos')
      : Math.expm1(Math.trunc(m!) * Math.log1p(i! / Math.trunc(m!))),
  ),
  NOMINAL: deNumeros(2, 2, (i, m) =>
    i! <= 0 || m! < 1
      ? NUM('hacen falta una tasa y unos periodos positivos')
      : Math.trunc(m!) * Math.expm1(Math.log1p(i!) / Math.trunc(m!)),
  ),
  SLN: deNumeros(3, 3, (coste, resto, vida) => (vida === 0 ? NUM('falta la vida útil') : (coste! - resto!) / vida!)),
  SYD: deNumeros(4, 4, (coste, resto, vida, k) =>
    k! < 1 || k! > vida!
      ? NUM('el periodo va del primero al último')
      : ((coste! - resto!) * (vida! - k! + 1) * 2) / (vida! * (vida! + 1)),
  ),
  DDB: deNumeros(4, 5, (coste, resto, vida, k, factor) => depreciaDoble(coste!, resto!, vida!, k!, factor)),
};
