import { punto } from '../../core/comun/texto';
import { mcdEntero } from '../../core/numerico/enteros';
import { big, bigTex } from './enteros';

/** A fraction as somebody wrote it: q > 0, not yet in lowest terms. */
export interface Fraccion {
  p: bigint;
  q: bigint;
  /** How it was typed, when not as a fraction. */
  de?: 'mixto' | 'decimal';
}

const MAX = 10n ** 9n;

export const abs = (x: bigint): bigint => (x < 0n ? -x : x);

const MIXTO = /^([+-]?)(\d+)\s+(\d+)\s*\/\s*(\d+)$/;
const COCIENTE = /^([+-]?)(\d+)(?:\.(\d*))?\s*\/\s*([+-]?)(\d+)(?:\.(\d*))?$/;
const DECIMAL = /^([+-]?)(\d*)(?:\.(\d*))?$/;

/** The digits of two decimals without their points, both moved by as many places. */
function sinPunto(a: string, da: string, b: string, db: string): [bigint, bigint] {
  const largo = Math.max(da.length, db.length);
  return [BigInt(a + da.padEnd(largo, '0')), BigInt(b + db.padEnd(largo, '0'))];
}

function lee(texto: string): Fraccion | null {
  const signo = (s: string, x: bigint): bigint => (s === '-' ? -x : x);
  const mixto = MIXTO.exec(texto);
  if (mixto) {
    const [, s = '', e = '', n = '', d = ''] = mixto;
    return { p: signo(s, BigInt(e) * BigInt(d) + BigInt(n)), q: BigInt(d), de: 'mixto' };
  }
  const cociente = COCIENTE.exec(texto);
  if (cociente) {
    const [, s = '', a = '', da = '', t = '', b = '', db = ''] = cociente;
    const [p, q] = sinPunto(a, da, b, db);
    return { p: signo(t, signo(s, p)), q };
  }
  const [, s = '', entera = '', decimal = ''] = DECIMAL.exec(texto) ?? [];
  if (!entera && !decimal) return null;
  const p = signo(s, BigInt(entera + decimal));
  return { p, q: 10n ** BigInt(decimal.length), ...(decimal && { de: 'decimal' }) };
}

/** A typed fraction: p/q, a whole number, a decimal or a mixed number. */
export function leeFraccion(escrita: string, rot: string): Fraccion {
  // ½ and 1½ as they come from a phone, 3:4 and 3÷4 as they are said
  const llana = escrita.replace(
    /(\d?)([¼-¾⅐-⅞])/g,
    (_, entera, f) => `${entera && `${entera} `}${f.normalize('NFKD')}`,
  );
  const texto = punto(llana.trim()).replaceAll('−', '-').replace(/[⁄:÷]/g, '/');
  if (!texto) throw new Error(`Falta «${rot}».`);
  const f = texto.length > 200 ? null : lee(texto);
  if (!f) throw new Error(`«${rot}» debe ser una fracción p/q, un entero, un decimal o un mixto (1 2/3).`);
  if (f.q === 0n) throw new Error(`«${rot}»: el denominador no puede ser 0.`);
  if (abs(f.p) > MAX || f.q > MAX) throw new Error('Numeradores y denominadores hasta 10⁹.');
  return f;
}

/** In lowest terms, with what it was divided by. */
export function simplifica(p: bigint, q: bigint): { p: bigint; q: bigint; g: bigint } {
  const g = mcdEntero(p, q) || 1n;
  return { p: p / g, q: q / g, g };
}

/** The sign stands before the bar. */
export const fracTex = (p: bigint, q: bigint): string =>
  `${p < 0n ? '-' : ''}${q === 1n ? bigTex(abs(p)) : `\\frac{${bigTex(abs(p))}}{${bigTex(q)}}`}`;

/** So many digits of a period can be read. */
const [SE_LEEN, SE_ENSENAN, SE_BUSCAN] = [60, 30, 20000];

/** All the decimals of a fraction in lowest terms, with its period in parentheses. */
export function decimales(p: bigint, q: bigint): string {
  const vistos = new Map<bigint, number>();
  let resto = abs(p) % q;
  let cifras = '';
  while (resto && !vistos.has(resto) && cifras.length < SE_BUSCAN) {
    vistos.set(resto, cifras.length);
    resto *= 10n;
    cifras += resto / q;
    resto %= q;
  }
  const entera = `${p < 0n ? '−' : ''}${big(abs(p) / q)}`;
  if (!resto) return `${entera}${cifras && `,${cifras}`} (exacto)`;
  const desde = vistos.get(resto);
  if (desde === undefined || cifras.length > SE_LEEN) {
    const largo = desde === undefined ? `más de ${SE_BUSCAN}` : String(cifras.length - desde);
    return `${entera},${cifras.slice(0, SE_ENSENAN)}… (periódico: su periodo tiene ${largo} cifras)`;
  }
  return `${entera},${cifras.slice(0, desde)}(${cifras.slice(desde)}) (periódico ${desde ? 'mixto' : 'puro'})`;
}
