import { bajado } from '../comun/texto';
import { fraccionDeUnidades } from './dimension';
import { recuerda } from './memo';

/** A unit text as powers of symbols, in the order in which they are written: km/h is [["km", 1], ["h", -1]]. */
export type Factores = readonly (readonly [sym: string, exponente: number])[];

const SIMBOLO = /^[^·*/^()⁰¹²³⁴-⁹⁻]+/;
const ELEVADO = /^\^(?:\((-?\d+(?:\.\d+)?)\)|(-?\d+(?:\.\d+)?))/;
const VOLADO = /^[⁰¹²³⁴-⁹⁻]+/;
const MAX_NIVEL = 40;

class Lector {
  private i = 0;
  constructor(private readonly t: string) {}

  todo(): Factores | null {
    const r = this.expresion(0);
    return this.i === this.t.length ? r : null;
  }

  private toma(patron: RegExp): RegExpExecArray | null {
    const r = patron.exec(this.t.slice(this.i));
    if (r) this.i += r[0].length;
    return r;
  }

  private expresion(nivel: number): Factores | null {
    let r = this.factor(nivel);
    while (r) {
      const op = this.t[this.i];
      if (op !== '·' && op !== '*' && op !== '/') break;
      this.i++;
      const b = this.factor(nivel);
      r = b && [...r, ...(op === '/' ? eleva(b, -1) : b)];
    }
    return r;
  }

  private factor(nivel: number): Factores | null {
    let r: Factores | null;
    if (this.t[this.i] === '(') {
      this.i++;
      r = nivel < MAX_NIVEL ? this.expresion(nivel + 1) : null;
      if (this.t[this.i++] !== ')') return null;
    } else {
      const sym = this.toma(SIMBOLO)?.[0];
      if (sym === undefined || (sym !== '1' && /^[\d.]+$/.test(sym))) return null;
      r = sym === '1' ? [] : [[sym, 1]];
    }
    const e = this.exponente();
    return r && e !== null ? eleva(r, e) : null;
  }

  private exponente(): number | null {
    if (this.t[this.i] === '^') {
      const leido = this.toma(ELEVADO);
      return leido && Number(leido[1] ?? leido[2]);
    }
    const volado = this.toma(VOLADO)?.[0];
    if (volado === undefined) return 1;
    const e = Number(bajado(volado));
    return Number.isNaN(e) ? null : e;
  }
}

export const eleva = (f: Factores, e: number): Factores => f.map(([sym, x]) => [sym, x * e] as const);

const lee = recuerda((t) => new Lector(t).todo());

/** The factors of a unit text, or null when it is not a plain product of powers (or longer than any unit). */
export const factoresDeTexto = (texto: string | null | undefined): Factores | null =>
  texto && texto.length <= 300 ? lee(texto) : null;

/** Each symbol once, with the sum of its exponents; what cancels is left out. */
export function reune(factores: Factores): Factores {
  const sumas = new Map<string, number>();
  for (const [sym, e] of factores) sumas.set(sym, (sumas.get(sym) ?? 0) + e);
  return [...sumas].map(([sym, e]) => [sym, Math.round(e * 1e9) / 1e9] as const).filter(([, e]) => e !== 0);
}

/** The unit text of some factors: empty when everything cancels, null when an exponent is no whole number. */
export function textoDeFactores(factores: Factores): string | null {
  const reunidos = reune(factores);
  if (reunidos.some(([, e]) => !Number.isInteger(e))) return null;
  const escribe = ([sym, e]: readonly [string, number]): string => (Math.abs(e) === 1 ? sym : `${sym}^${Math.abs(e)}`);
  return fraccionDeUnidades(
    reunidos.filter(([, e]) => e > 0).map(escribe),
    reunidos.filter(([, e]) => e < 0).map(escribe),
  );
}
