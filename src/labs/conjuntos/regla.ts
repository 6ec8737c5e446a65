/*
 * Turns a typed rule in a and b into a yes-or-no function, and lists the pairs of two sets that
 * meet it. Divisibility and congruence are recognised first; other rules are read as a chain of
 * comparisons. The sides are compiled once by the lab and then evaluated for each pair.
 */
import { numeroEscrito } from '../../core/comun/bloque';
import type { FuncionReal } from '../../core/evaluador/real';
import type { Par } from '../../math/algebra/conjuntos';
import type { LabRegion } from '../../regions/lab';

/** Two numbers that rounding may part. */
const casi = (x: number, y: number): boolean => Math.abs(x - y) <= 1e-9 * Math.max(Math.abs(x), Math.abs(y));

/**
 * Near-equal numbers count as equal throughout, so a sum of 0.1 and 0.2 is = 0.3 and not > 0.3.
 */
const SIGNOS: Readonly<Record<string, (x: number, y: number) => boolean>> = {
  '=': casi,
  '≠': (x, y) => !casi(x, y),
  '<': (x, y) => x < y && !casi(x, y),
  '>': (x, y) => x > y && !casi(x, y),
  '≤': (x, y) => x < y || casi(x, y),
  '≥': (x, y) => x > y || casi(x, y),
};
const IGUALES: Readonly<Record<string, string>> = { '<=': '≤', '>=': '≥', '!=': '≠', '==': '=', '=<': '≤', '=>': '≥' };

/**
 * Signs of two characters come first, or <= would be cut at <. The capture group makes split keep
 * the signs.
 */
const SIGNO = /(<=|>=|!=|==|=<|=>|[<>=≤≥≠≡])/;
const CONGRUENCIA = /^(.*?)\(\s*m[oó]d\.?\s*(.+)\)\s*$/i;
const DIVIDE = /^\s*([ab\d.]+)\s*(?:\||divide\s+a)\s*([^|]+)$/;

/** Whether a text is a rule and not a list of pairs. */
export const esRegla = (texto: string): boolean => SIGNO.test(texto) || DIVIDE.test(texto);

type Regla = (a: number, b: number) => boolean;

/**
 * x is compared with the nearest multiple of n: 6 with n = 4 gives 8, which is 2 away, so it
 * fails. Nothing is a multiple of zero.
 */
const multiplo = (x: number, n: number): boolean =>
  n !== 0 && Math.abs(x - Math.round(x / n) * n) <= 1e-9 * Math.abs(n);

/** A rule in a and b: b = 2a, a < b ≤ 3a, a ≡ b (mod 3), a | b. */
export function leeRegla(lab: LabRegion, texto: string, rot: string): Regla {
  const f = (t: string): FuncionReal => {
    if (!t.trim()) throw new Error(`«${rot}»: falta un lado de la regla.`);
    return lab.funcionTexto(t, rot, ['a', 'b']);
  };
  const [, divisor, dividendo] = DIVIDE.exec(texto) ?? [];
  if (divisor && dividendo && !SIGNO.test(texto)) {
    const [d, n] = [f(divisor), f(dividendo)];
    return (a, b) => multiplo(n(a, b), d(a, b));
  }
  const [, antes, modulo] = texto.includes('≡') ? (CONGRUENCIA.exec(texto) ?? []) : [];
  if (texto.includes('≡')) {
    const [x, y, ...mas] = (antes ?? '').split('≡').map(f);
    if (!modulo || !x || !y || mas.length) throw new Error(`«${rot}»: una congruencia se escribe a ≡ b (mod 3).`);
    const n = f(modulo);
    // For a = 1, b = 7 and modulus 3 the difference is −6, a multiple of 3, so the pair holds.
    return (a, b) => multiplo(x(a, b) - y(a, b), n(a, b));
  }
  // Sides fall on even places and signs on odd ones: a < b ≤ 3a gives three sides and two signs.
  const trozos = texto.split(SIGNO);
  const lados = trozos.filter((_, i) => i % 2 === 0).map(f);
  const signos = trozos.filter((_, i) => i % 2 === 1).map((s) => SIGNOS[IGUALES[s] ?? s]!);
  return (a, b) => {
    const valores = lados.map((g) => g(a, b));
    // Each sign compares neighbours: a = 2, b = 5 gives 2, 5, 6, and both 2 < 5 and 5 ≤ 6 hold. A
    // side that is not finite, as after dividing by zero, rejects the pair.
    return valores.every(Number.isFinite) && signos.every((s, i) => s(valores[i]!, valores[i + 1]!));
  };
}

function numero(x: string): number {
  const n = numeroEscrito(x);
  if (Number.isFinite(n)) return n;
  throw new Error(
    `«${x}» no es un número, y una regla con a y b los compara. Escribe la relación por pares: (${x}, …).`,
  );
}

/** The pairs of A × B for which a rule holds. */
export function paresDe(regla: Regla, A: readonly string[], B: readonly string[]): Par[] {
  // The text travels with its number, so pairs keep the spelling of the sets.
  const [as, bs] = [A, B].map((X) => X.map((x) => [x, numero(x)] as const)) as [[string, number][], [string, number][]];
  return as.flatMap(([x, a]) => bs.filter(([, b]) => regla(a, b)).map(([y]): Par => [x, y]));
}
