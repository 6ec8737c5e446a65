/** What a column of values does as its variable comes nearer. */
export interface Tendencia {
  tipo: 'valor' | 'inf' | '-inf' | 'nodef' | 'lento' | 'oscila';
  /** The value that it comes to, or the best guess. */
  L?: number;
  /** The value lies beyond the last row. */
  extrapolado?: boolean;
  /** The last rows have no value because their numbers are too large, not because f has none. */
  desborda?: boolean;
  /** The first rows have values, and the last ones none: f ends there, or its numbers do. */
  acaba?: boolean;
}

/** How near two rows, or two columns, are one value. */
const IGUAL = 1e-4;

const difs = (v: readonly number[]): number[] => v.slice(1).map((y, i) => y - v[i]!);
const monotona = (v: readonly number[]): boolean => difs(v).every((d) => d >= 0) || difs(v).every((d) => d <= 0);
/** The last row may be the first that rounding has spoilt. */
const casiMonotona = (v: readonly number[]): boolean => v.length >= 4 && monotona(v.slice(0, -1));
const infinita = (haciaArriba: boolean): Tendencia => ({ tipo: haciaArriba ? 'inf' : '-inf' });

/** The column up to where rounding takes over: steps that had died down and suddenly grow again. */
function sinRuido(v: readonly number[]): readonly number[] {
  const pasos = difs(v).map(Math.abs);
  let mayor = 0;
  for (let i = 1; i < pasos.length; i++) {
    const antes = pasos[i - 1]!;
    mayor = Math.max(mayor, antes);
    const apagado = antes < mayor / 10 || antes < 1e-9 * Math.abs(v[i]!);
    if (pasos[i]! > 3 * antes && apagado) return v.slice(0, i + 1);
  }
  return v;
}

/** Whether the last values grow in size to one side, and do so fast or without slowing down. */
function crece(v: readonly number[]): boolean {
  const ultimos = v.slice(-4);
  if (ultimos.length < 3 || !ultimos.every((y, i) => i === 0 || y / ultimos[i - 1]! > 1.05)) return false;
  const [d0, d1] = difs(v.slice(-3)).map(Math.abs);
  return Math.abs(ultimos.at(-1)!) >= 1e5 || d1! >= 0.9 * d0!;
}

/** The rows up to which a column grows at least threefold each time, when rounding only scatters those that follow. */
function crecida(v: readonly number[]): readonly number[] {
  if (monotona(v)) return v;
  const fin = v.findIndex((y, i) => i > 0 && !(y / v[i - 1]! > 3));
  const sube = v.slice(0, fin);
  return fin >= 4 && v.slice(fin).every((y) => Math.abs(y) > Math.abs(sube.at(-2)!)) ? sube : v;
}

/** Each of the last steps is at most half the one before. */
const frena = (v: readonly number[]): boolean => {
  const pasos = difs(v).slice(-4).map(Math.abs);
  return pasos.length === 4 && pasos.every((d, i) => i === 0 || d <= pasos[i - 1]! / 2);
};

const noFrenan = (v: readonly number[]): boolean => {
  const [a, b, c] = difs(v).slice(-3).map(Math.abs);
  return c !== undefined && a! > 0 && b! >= 0.9999 * a! && c >= 0.9999 * b!;
};

/** Where three values of a geometric approach end. */
function aitken([a, b, c]: readonly number[]): number {
  const den = c! - b! - (b! - a!);
  return Math.abs(den) < 1e-300 ? Number.NaN : c! - (c! - b!) ** 2 / den;
}

/** The row where neighbours agree best: of quotients such as (1 − cos x)/x² the last ones are rounding. */
function asiento(v: readonly number[]): { L: number; dif: number } {
  let mejor = { L: v.at(-1)!, dif: v.length < 2 ? 0 : Infinity };
  for (let i = v.length > 2 ? 1 : 0; i + 1 < v.length; i++) {
    const dif = Math.abs(v[i + 1]! - v[i]!);
    if (dif >= mejor.dif) continue;
    // a tenth of the way is left where each row comes ten times nearer
    const fin = i > 0 ? aitken([v[i - 1]!, v[i]!, v[i + 1]!]) : Number.NaN;
    mejor = { L: Math.abs(fin - v[i + 1]!) <= dif ? fin : v[i + 1]!, dif };
  }
  return mejor;
}

/** The short number that a limit is, as far as its rows can tell: a half, and not 0.499999. */
function sinCola(L: number, dif: number): number {
  const corto = Number(L.toPrecision(3));
  return dif > 0 && Math.abs(corto - L) <= Math.max(dif / 8, 2e-6 * Math.abs(L)) ? corto : L;
}

/** Without the digits that a jump of that size leaves open. */
const hastaDonde = (L: number, salto: number): number =>
  salto > 0 ? Number(L.toPrecision(Math.min(15, Math.max(1, 1 + Math.floor(Math.log10(Math.abs(L) / salto)))))) : L;

function extrapola(v: readonly number[], resolucion: number, talla: number): Tendencia | null {
  if (v.length < 4) return null;
  const [A1, A2] = [aitken(v.slice(-4, -1)), aitken(v.slice(-3))];
  const salto = Math.abs(A1 - A2);
  if (!(salto <= 1e-3 * Math.max(talla, Math.abs(A2)))) return null;
  const nulo = A2 === 0 || Math.abs(A2) < Math.max(salto, 1e-6 * resolucion);
  return { tipo: 'valor', L: nulo ? 0 : sinCola(hastaDonde(A2, salto), salto), extrapolado: true };
}

/** One column by itself. `talla`: the size beside which differences count. */
function columna(v: readonly number[], talla: number): Tendencia {
  const fin = v.slice(-3);
  const todos = v.filter(Number.isFinite);
  for (const lejos of [Infinity, -Infinity]) {
    if (v.length < 3 || !fin.every((y) => y === lejos)) continue;
    // a part of it may be too large, and f itself at rest: (eˣ)^(1/x)
    const quieta = todos.length > 1 && Math.abs(todos.at(-1)! - todos.at(-2)!) <= IGUAL * Math.abs(todos.at(-1)!);
    return quieta ? { tipo: 'nodef' } : infinita(lejos > 0);
  }
  if (!todos.length || !fin.some(Number.isFinite)) return { tipo: 'nodef' };
  const F = sinRuido(crecida(todos));
  if (crece(F)) return infinita(F.at(-1)! > 0);
  const { L, dif } = asiento(F);
  const resolucion = F.length < 2 ? 0 : Math.abs(F.at(-1)! - F.at(-2)!);
  if (dif <= IGUAL * Math.max(talla, Math.abs(L))) {
    return { tipo: 'valor', L: Math.abs(L) < resolucion ? 0 : sinCola(L, dif) };
  }
  if (monotona(F) && noFrenan(F)) return infinita(F.at(-1)! > F.at(-2)!);
  if (monotona(F) || frena(F)) return extrapola(F, resolucion, talla) ?? { tipo: 'lento', L };
  return { tipo: casiMonotona(F) ? 'lento' : 'oscila', L };
}

/** The largest value of some columns. */
export const tallaDe = (...columnas: (readonly number[])[]): number =>
  columnas.flat().reduce((m, y) => (Number.isFinite(y) ? Math.max(m, Math.abs(y)) : m), 0);

const acordes = (a: Tendencia, b: Tendencia, talla: number): boolean => {
  if (a.tipo !== b.tipo) return false;
  if (a.tipo !== 'valor') return true;
  const tol = a.extrapolado || b.extrapolado ? 10 * IGUAL : IGUAL;
  return Math.abs(a.L! - b.L!) <= tol * Math.max(talla, Math.abs(a.L!));
};

/**
 * What the values of a table do, the closest one last. `entre` are values at places between its rows: a function may hit
 * the same height at every power of ten and be somewhere else in between. `talla` is the size of the whole table.
 */
export function tendencia(v: readonly number[], entre: readonly number[] = v, talla = tallaDe(v, entre)): Tendencia {
  const escala = Math.min(1, talla);
  const [visible, oculta] = [columna(v, escala), columna(entre, escala)];
  if (acordes(visible, oculta, escala) || visible.tipo === 'nodef') return visible;
  // values at round places alone, as those of xˣ at −10 and −100, are no curve
  if (!entre.some(Number.isFinite) && oculta.tipo === 'nodef') return oculta;
  const sanos = [v, entre].map((c) => sinRuido(c.filter(Number.isFinite)));
  return { tipo: sanos.every((c) => monotona(c) || casiMonotona(c)) ? 'lento' : 'oscila', L: visible.L };
}

/** Whether two limits are one and the same. */
export const coinciden = (a: number, b: number, talla: number): boolean =>
  Math.abs(a - b) <= IGUAL * Math.max(Math.min(1, talla), Math.abs(a));

/** f along a way that ends where h is 0. */
export type Camino = (h: number) => number;

/** Between the rows. */
const ENTRE = Math.SQRT1_2;
export const alLado = (g: Camino, filas: readonly number[]): number[] => filas.map((h) => g(h * ENTRE));

const MAS_ALLA = [1e-1, 1e-2, 1e-3, 1e-4, 1e-5, 1e-6];

/**
 * What the next six powers of ten say, where the table ends in the middle of a turn: x/(x + 10⁻⁶) is far from 0 at 10⁻⁶.
 * Only a curve that goes on one way and slows down is believed, for rounding may have the word there.
 */
function masAlla(g: Camino, filas: readonly number[], talla: number): Tendencia | null {
  const hs = [...filas.slice(-3), ...MAS_ALLA.map((k) => k * filas.at(-1)!)];
  const [v, entre] = [hs.map(g), alLado(g, hs)];
  const bien = [v, entre].every((c) => c.every(Number.isFinite) && monotona(c) && frena(c));
  const [L, M] = [v.at(-1)!, entre.at(-1)!];
  const resto = Math.abs(L - v.at(-2)!);
  if (!bien || !coinciden(L, M, talla) || resto > IGUAL * Math.max(Math.min(1, talla), Math.abs(L))) return null;
  return { tipo: 'valor', L: Math.abs(L) < resto ? 0 : L, extrapolado: true };
}

/** Values so near each other have come to rest; others so far apart grow like an exponential. */
const [QUIETO, EXPLOTA] = [1e-9, 1e3];

/** Exponentials pass the greatest number before the last rows, and ∞/∞ is none: what held right before that. */
function antesDeDesbordar(g: Camino, filas: readonly number[]): Tendencia | null {
  const sin = (h: number): boolean => !Number.isFinite(g(h));
  const i = filas.findIndex(sin);
  if (i < 1 || !filas.slice(i).every(sin)) return null;
  let [bien, mal] = [filas[i - 1]!, filas[i]!];
  for (let k = 0; k < 60; k++) {
    const m = Math.sqrt(bien * mal);
    if (sin(m)) mal = m;
    else bien = m;
  }
  const v = [32, 16, 8, 4, 2].map((k) => g(bien * k));
  const [a, b, c] = v.slice(-3) as [number, number, number];
  const talla = Math.max(Math.abs(a), Math.abs(b), Math.abs(c));
  if (Math.max(Math.abs(a - c), Math.abs(b - c)) <= QUIETO * talla) return { tipo: 'valor', L: c, desborda: true };
  if (Math.abs(b) * EXPLOTA < Math.abs(a) && Math.abs(c) * EXPLOTA < Math.abs(b)) {
    return { tipo: 'valor', L: 0, desborda: true };
  }
  return b / a > EXPLOTA && c / b > EXPLOTA ? { ...infinita(c > 0), desborda: true } : null;
}

/** Parts of a way on which poles are looked for: their places, how many values each has, how much a pole rises above them. */
const [TRECHOS, VALORES, RISCO] = [[1e-2, 1e-3, 1e-4], 40, 1e4];

/** Whether |g| grows without bound somewhere between a and b, where it is highest at m among those three. */
function esPolo(g: Camino, a: number, b: number, m: number): boolean {
  const alto = (h: number): number => Math.abs(g(h));
  const desde = alto(m);
  let [p, q] = [a, b];
  for (let k = 0; k < 50; k++) {
    const [u, v] = [p + (q - p) / 3, q - (q - p) / 3];
    if (alto(u) > alto(v)) q = v;
    else p = u;
  }
  return desde > 0 && alto((p + q) / 2) > RISCO * desde;
}

/** Poles all the way to h = 0, which a table steps over: x/sin(1/x) is small at every power of ten. */
const polosSinFin = (g: Camino, lejos: number): boolean =>
  TRECHOS.every((h) => {
    const hs = Array.from({ length: VALORES }, (_, k) => lejos * h * (1 + k / VALORES));
    const v = hs.map((x) => Math.abs(g(x)));
    return hs.some((x, k) => v[k]! > v[k - 1]! && v[k]! > v[k + 1]! && esPolo(g, hs[k - 1]!, hs[k + 1]!, x));
  });

/** What f does on its way to h = 0, as the table shows it at `filas` and as it goes on where that is not enough. */
export function estudia(g: Camino, filas: readonly number[], talla: number): Tendencia {
  const t = tendencia(filas.map(g), alLado(g, filas), talla);
  if (t.tipo === 'valor') return polosSinFin(g, filas[0]!) ? { tipo: 'oscila', L: t.L } : t;
  if (t.tipo !== 'nodef') return masAlla(g, filas, talla) ?? t;
  const acaba = filas.slice(0, 2).every((h) => Number.isFinite(g(h)) && Number.isFinite(g(h * ENTRE)));
  return antesDeDesbordar(g, filas) ?? (acaba ? { ...t, acaba } : t);
}
