import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conHijos } from '../../../core/lenguaje/arbol';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../core/unidades/dimension';
import { isUnit, parseUnit } from '../../../core/unidades/lee';
import type { Quantity } from '../../../core/unidades/tipos';

type Vale = (n: Nodo) => Valor;

const VUELTA = 2 * Math.PI;

const deUnidad = (unidad: string): string => (/^[°º]$/.test(unidad) ? 'deg' : unidad);

/** Whether a field counts in degrees or turns, where a bare number is no number of radians. */
export function cuentaAngulos(unidad: string | undefined): unidad is string {
  const suya = unidad && deUnidad(unidad);
  return !!suya && isUnit(suya) && parseUnit(suya).factor !== 1 && dimEq(parseUnit(suya).dim, D.angulo);
}

const por = (left: Nodo, unidad: string): Nodo => ({
  type: 'bin',
  op: '*',
  left,
  right: { type: 'id', name: unidad, unitHint: true },
  implicit: true,
});

const llano = (v: Valor): v is Quantity => isQuantity(v) && dimIsZero(v.dim);

/** How often a product has π as a factor: π/6 once, 180/π once less than never. */
function vecesPi(n: Nodo): number {
  if (n.type === 'group' || n.type === 'neg') return vecesPi(n.arg);
  if (n.type === 'id') return n.name === 'pi' ? 1 : 0;
  if (n.type !== 'bin') return 0;
  if (n.op === '*') return vecesPi(n.left) + vecesPi(n.right);
  if (n.op === '/') return vecesPi(n.left) - vecesPi(n.right);
  return Math.max(vecesPi(n.left), vecesPi(n.right));
}

/** 7,8539816…, which is 450°. */
const esDeVuelta = (x: number): boolean =>
  x !== 0 && Math.abs((x * 180) / Math.PI - Math.round((x * 180) / Math.PI)) < 1e-9;

const nombresDe = (n: Nodo): string[] => [...freeNames(n).vars].filter((v) => v !== 'pi');

/** The 360 of 360/n, which nobody counts in radians. */
function numeroDeGrados(n: Nodo): boolean {
  if (n.type === 'num') return Math.abs(n.value) > VUELTA;
  if (n.type === 'group' || n.type === 'neg') return numeroDeGrados(n.arg);
  if (n.type !== 'bin') return false;
  return numeroDeGrados(n.left) || (n.op !== '/' && numeroDeGrados(n.right));
}

/** The terms of a sum, also of one that is multiplied or divided: (90 − β)/2. */
function porTerminos(n: Nodo, hace: (termino: Nodo) => Nodo): Nodo {
  if (n.type === 'group' || n.type === 'neg') return { ...n, arg: porTerminos(n.arg, hace) };
  if (n.type !== 'bin') return hace(n);
  const { op, left, right } = n;
  if (op === '+' || op === '-') return { ...n, left: porTerminos(left, hace), right: porTerminos(right, hace) };
  const esSuma = (x: Nodo): boolean => x.type === 'group' && x.arg.type === 'bin' && /^[+-]$/.test(x.arg.op);
  if (esSuma(left) && right.type === 'num') return { ...n, left: porTerminos(left, hace) };
  if (op === '*' && esSuma(right) && left.type === 'num') return { ...n, right: porTerminos(right, hace) };
  return hace(n);
}

/**
 * What the sheet's formulas count in radians is radians in a field of degrees too: π/6, and a β that is worth 0,5236. Whole
 * numbers, those that are as large as only degrees are, and what is made of one such as 360/n, count as the field does.
 */
function conRadianes(expr: Nodo, vale: Vale, unidad: string): Nodo {
  const radianes: Nodo = { type: 'num', value: 1 / parseUnit(unidad).factor };
  let enGrados = false;
  const deHoja = (n: Nodo): Quantity | null => {
    const v = vecesPi(n) === 0 && nombresDe(n).length > 0 ? vale(n) : null;
    return v && llano(v) ? v : null;
  };
  porTerminos(expr, (n) => {
    const x = deHoja(n)?.si ?? 0;
    enGrados ||= Math.abs(x) > VUELTA && !esDeVuelta(x);
    return n;
  });
  return porTerminos(expr, (n) => {
    const x = numeroDeGrados(n) ? 0 : (deHoja(n)?.si ?? 0);
    const deLaHoja = esDeVuelta(x) || (!enGrados && !Number.isInteger(x));
    return deLaHoja || (vecesPi(n) > 0 && llano(vale(n)))
      ? por({ type: 'bin', op: '*', left: n, right: radianes }, unidad)
      : n;
  });
}

/** The 180 of 180 − β is one of degrees where a field counts in them, although beside an angle of the sheet it is one of radians. */
function conGrados(expr: Nodo, vale: Vale, unidad: string): Nodo {
  const n = conHijos(expr, (hijo) => conGrados(hijo, vale, unidad));
  if (n.type !== 'bin' || (n.op !== '+' && n.op !== '-')) return n;
  const [izquierda, derecha] = [vale(n.left), vale(n.right)];
  if (!isQuantity(izquierda) || !isQuantity(derecha)) return n;
  const mide = ({ dim }: Quantity): boolean => dimEq(dim, D.angulo) && !dimIsZero(dim);
  const suelto = (q: Quantity, de: Nodo): boolean => dimIsZero(q.dim) && !freeNames(de).vars.has('pi');
  if (mide(derecha) && suelto(izquierda, n.left)) return { ...n, left: por(n.left, unidad) };
  return mide(izquierda) && suelto(derecha, n.right) ? { ...n, right: por(n.right, unidad) } : n;
}

/** An expression as a field takes it that counts in degrees. */
export function comoAngulo(expr: Nodo, vale: Vale, unidad: string): Nodo {
  const suya = deUnidad(unidad);
  return conGrados(conRadianes(expr, vale, suya), vale, suya);
}
