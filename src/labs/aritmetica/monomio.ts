import { bajado, punto } from '../../core/comun/texto';
import { TexFmt } from '../../math/formulas/texfmt';

/** A number, a letter with its power, or both. */
export interface Monomio {
  c: number;
  /** The coefficient without any loss, when it is whole. */
  entero: bigint | null;
  v: string;
  p: number;
}

const MONOMIO = /^([+-]?)(\d*(?:\.\d+)?)(?:([A-Za-z])(?:\^(\d+))?)?$/;
/** More digits say nothing in a class. */
const [MAX_CIFRAS, MAX_GRADO] = [30, 999];

export function monomio(escrito: string): Monomio | null {
  const texto = punto(escrito.replace(/[\s*·]/g, ''))
    .replaceAll('−', '-')
    .replace(/[⁰¹²³⁴-⁹]+/g, (altos) => `^${bajado(altos)}`);
  const [todo, signo = '', cifras = '', v = '', potencia] = MONOMIO.exec(texto) ?? [];
  if (!todo || !(cifras || v)) return null;
  if (cifras.length > MAX_CIFRAS) throw new Error(`Los coeficientes tienen hasta ${MAX_CIFRAS} cifras.`);
  const p = v ? Number(potencia ?? 1) : 0;
  if (p > MAX_GRADO) throw new Error(`Los exponentes llegan hasta ${MAX_GRADO}.`);
  const valor = cifras || '1';
  const c = Number(signo + valor);
  const entero = valor.includes('.') ? null : BigInt(valor) * (signo === '-' ? -1n : 1n);
  return { c, entero, v, p };
}

/** A letter with its power; nothing for the power 0. */
export const alza = (v: string, p: number): string => (p === 0 || !v ? '' : p === 1 ? v : `${v}^{${p}}`);

const coeficiente = ({ c, entero }: Monomio): number | bigint => entero ?? c;

export const monoTex = (m: Monomio): string => TexFmt.terminos([[coeficiente(m), alza(m.v, m.p)]]);

/** One side of the binomial, raised, as a factor of a term. */
export function factor(m: Monomio | null, tex: string, pot: number): string {
  if (pot === 0) return '';
  const arriba = pot > 1 ? `^{${pot}}` : '';
  if (m?.v && coeficiente(m) === (m.entero === null ? 1 : 1n)) {
    return m.p > 1 && pot > 1 ? `(${tex})${arriba}` : tex + arriba;
  }
  if (m && !m.v) return ` \\cdot ${arriba ? TexFmt.base(coeficiente(m)) + arriba : TexFmt.par(coeficiente(m))}`;
  return `(${tex})${arriba}`;
}
