import { isQuantity } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../../core/unidades/dimension';
import { definicion, HONDURA, type Lugar, lugarDe, nombreEn, valorEn } from './lugar';
import { DA_ANGULO, DE_ANGULO, esAngulo, factores, pasaAGrados } from './partes';

/** What turns is counted in radians. */
const GIRO = /^(?:omega|ω|w|puls\w*)(?:_|\d|$)/;
const TIEMPO = /^t(?:_|\d|$)/;

/** What a part of an angle tells of how it is counted; `cambiados`: radians times 180/π, which are degrees without a sign. */
type Cuenta = 'radianes' | 'grados' | 'cambiados' | 'corre' | null;

/** 3.1416, 6.28, 7.854: a part of a turn that somebody wrote with its digits. */
function esDeVuelta(x: number, escrito: string): boolean {
  const cifras = /\.(\d+)/.exec(escrito)?.[1]?.length ?? 0;
  if (cifras < 2) return false;
  const paso = cifras < 3 ? Math.PI : Math.PI / 12;
  const veces = Math.round(x / paso);
  return veces > 0 && Math.abs(x - veces * paso) <= 0.7 * 10 ** -cifras;
}

/** What an expression tells of how it is counted, looking through the names that it is made of. */
export function seCuenta(expr: Nodo, lugar: Lugar, hondura = 0): Cuenta {
  if (hondura > HONDURA) return null;
  if (pasaAGrados(expr)) return 'cambiados';
  let dice: Cuenta = null;
  recorre(expr, (n) => {
    if (dice === 'radianes') return [];
    const suya = cuentaDe(n, lugar, hondura);
    const conSigno = (suya === 'grados' && dice === 'cambiados') || (suya === 'cambiados' && dice === 'grados');
    if (conSigno) dice = 'radianes';
    else if (suya === 'radianes' || dice === null) dice = suya;
    return n.type === 'call' && DE_ANGULO.test(n.name) ? [] : undefined;
  });
  return dice;
}

function cuentaDe(n: Nodo, lugar: Lugar, hondura: number): Cuenta {
  if (n.type === 'num') return esDeVuelta(n.value, n.text ?? '') ? 'radianes' : null;
  if (n.type === 'call') return DA_ANGULO.test(n.name) || n.name === 'rad' ? 'radianes' : null;
  if (n.type !== 'id') return null;
  const atada = lugar.atadas.get(n.name);
  if (atada) return seCuenta(atada.nodo, atada.lugar, hondura + 1);
  if (atada === null) return 'corre';
  if (n.name === 'pi' || n.name === 'π' || GIRO.test(n.name)) return 'radianes';
  const v = nombreEn(n.name, lugar);
  const q = v ?? valorEn(n, lugar);
  if (!isQuantity(q)) return 'corre';
  if (!q.isDimensionless()) return 'radianes';
  const nodo = v === undefined ? undefined : definicion(n.name, lugar);
  const s = nodo?.statement;
  const formula = s?.type === 'define' && !s.params && !s.unit ? s.expr : null;
  if (formula && pasaAGrados(formula)) return 'cambiados';
  if (!dimIsZero(q.dim)) return q.unit && q.unit.factor !== 1 ? 'grados' : 'radianes';
  if (!formula) return null;
  return seCuenta(formula, lugarDe(lugar.graph, nodo!.id), hondura + 1);
}

const letrasDe = (factores: readonly Nodo[]): string[] =>
  factores.flatMap((f) => (f.type === 'id' && !f.unitHint ? [f.name] : []));

/** 20x, but neither 30 nor φ. */
export function conLetras(termino: Nodo): boolean {
  const nombres = letrasDe(factores(termino));
  return nombres.length > 0 && !nombres.some((n) => esAngulo(n));
}

/** ω·t, k·x, 5·t: a letter times another is what a wave has in its sine, and 2·α an angle. */
export function esFase(termino: Nodo): boolean {
  const suyos = factores(termino);
  const nombres = letrasDe(suyos);
  if (nombres.some((n) => esAngulo(n))) return false;
  return nombres.length > 1 || (suyos.length > 1 && nombres.some((n) => TIEMPO.test(n)));
}
