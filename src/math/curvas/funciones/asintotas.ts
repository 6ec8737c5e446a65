import { fraccionDe } from '../../../core/unidades/numero';
import type { Funcion, Muestreo } from './explicita';
import { type Evento, singularidadesEn } from './singulares';
import { alLado, type Camino, estudia, type Tendencia, tallaDe } from './tendencia';

/** A line y = m·x + n, level where m is 0. */
export interface Oblicua {
  m: number;
  n: number;
  /** On which sides it is one. */
  lados: ('+∞' | '−∞')[];
}

export interface Asintotas {
  verticales: number[];
  rectas: Oblicua[];
}

type Recta = Pick<Oblicua, 'm' | 'n'>;
type Lado = 1 | -1;

/** More upright lines would cover the curve, and some of them alone would tell that the others are none. */
const MAX = 100;
const LEJOS = [0.1, 0.01, 1e-3, 1e-4, 1e-5, 1e-6];
const finDe = (g: Camino): Tendencia => estudia(g, LEJOS, tallaDe(LEJOS.map(g), alLado(g, LEJOS)));

/** A value that was approached, as the fraction that it stands for. */
function corto(x: number): number {
  if (Math.abs(x) < 1e-7) return 0;
  const f = fraccionDe(x, 1e-6, 60);
  return f ? f.p / f.q : x;
}

/** The limit of g, better than its last row has it where g comes to it as 1/x does. */
function finFino(g: Camino): number | null {
  const t = finDe(g);
  // 1/ln x comes to 0 too slowly for a table, and ln x leaves no doubt
  if (t.tipo === 'lento' && /inf/.test(finDe((h) => 1 / g(h)).tipo)) return 0;
  if (t.tipo !== 'valor') return null;
  const [cerca, lejos] = [g(1e-5), g(2e-5)];
  // without what dies down as 1/x does, and without 1/x² too: where both say the same, there is nothing else
  const [fino, masFino] = [2 * cerca - lejos, (8 * cerca - 6 * lejos + g(4e-5)) / 3];
  if (Math.abs(masFino) < 1e-3 * Math.abs(cerca)) return 0;
  const talla = Math.max(Math.abs(masFino), Math.abs(cerca));
  const vale = Math.abs(fino - masFino) <= 1e-6 * talla && Math.abs(masFino - t.L!) <= 1e-4 * talla;
  const L = corto(vale ? masFino : t.L!);
  return Number(L.toPrecision(7));
}

/** So little beside its size is rounding, and so much is seen at once behind a corner. */
const [ENCIMA, FUERA] = [1e-12, 1e-9];

/** How far f lies off a line, as a part of its size. */
function aparta(f: Funcion, { m, n }: Recta, x: number): number {
  const y = f(x);
  const talla = Math.abs(y) + Math.abs(m * x) + Math.abs(n);
  return talla === 0 ? 0 : Math.abs(y - m * x - n) / talla;
}

/** Places of all sizes, none of them round. */
const SITIOS = [0.0137, 0.137, 0.37, 0.73, 1.91, 2.73, 13.7, 137].flatMap((x) => [x, -x]);

/** f is that very line wherever it has a value: nobody calls it its own asymptote. */
const esLaRecta = (f: Funcion, r: Recta): boolean => SITIOS.every((x) => !(aparta(f, r, x) > FUERA));

/** From the farthest place inwards, none of them round: where f only crosses a line it is no part of it. */
const HACIA_DENTRO = Array.from({ length: 80 }, (_, k) => 0.83 ** k);

/**
 * f runs on the line itself, as |x| does, and leaves it at a corner or a jump. Where it only comes so near that numbers
 * can't tell, as x + e⁻ˣ, it leaves it little by little.
 */
function vaPorLaRecta(f: Funcion, r: Recta, lejos: number): boolean {
  const camino = [...HACIA_DENTRO, ...HACIA_DENTRO.map((x) => -x).reverse()].map((x) => lejos * x);
  const sale = camino.findIndex((x) => !(aparta(f, r, x) <= ENCIMA));
  if (sale < 1) return false;
  let [encima, fuera] = [camino[sale - 1]!, camino[sale]!];
  for (let k = 0; k < 60; k++) {
    const x = (encima + fuera) / 2;
    if (aparta(f, r, x) <= ENCIMA) encima = x;
    else fuera = x;
  }
  // a corner on the y axis, as that of |x| − 3, has no size of its own: there the line's height gives one
  const paso = 1e-3 * Math.abs(fuera) + (r.m && 1e-6 * Math.abs(r.n / r.m));
  const detras = fuera - Math.sign(lejos) * paso;
  // beside the axis any size of f is all of it: there it counts beside that of x
  const sube = Math.abs(f(detras) - r.m * detras - r.n) > FUERA * Math.abs(detras);
  return sube && !(aparta(f, r, detras) <= FUERA);
}

/** How steep f runs far out; 0 where it goes on turning, as √x and x² do. */
function pendiente(f: Funcion, lado: Lado): number {
  const X = lado * 1e5;
  const [a, b, c] = [f(X), f(2 * X), f(4 * X)];
  const [antes, despues] = [(b - a) / X, (c - b) / (2 * X)];
  const sigue = Math.abs(despues - antes) <= 1e-3 * Math.abs(despues);
  if (!sigue || Math.abs(despues * X) <= 1e-9 * Math.abs(c)) return 0;
  // a c/x that dies down bends the first stretch four times as much as the second
  return corto((4 * despues - antes) / 3);
}

/** The line of a curve that has values however far out one looks. */
function rectaLejana(f: Funcion, lado: Lado): Recta | null {
  const m = pendiente(f, lado);
  const n = finFino((h) => {
    const y = f(lado / h);
    const resto = y - (m * lado) / h;
    return Math.abs(resto) < 4 * Number.EPSILON * Math.abs(y) ? 0 : resto;
  });
  return n === null ? null : { m, n };
}

/** The farthest place that is asked. */
const CONFIN = 1e6;

/**
 * The line of ln(eˣ + 1), whose numbers end at 709 while f goes on: there eˣ has long said all it has to say, and f runs
 * straight. A curve that really ends there does not, or has been that very line since a corner.
 */
function rectaAntesDeDesbordar(f: Funcion, lado: Lado): Recta | null {
  const hay = (x: number): boolean => Number.isFinite(f(lado * x));
  let [bien, mal] = [CONFIN, CONFIN];
  while (!hay(bien) && bien > 1e-12) [bien, mal] = [bien / 10, bien];
  if (bien === mal || !hay(bien)) return null;
  for (let k = 0; k < 50; k++) {
    const x = Math.sqrt(bien * mal);
    if (hay(x)) bien = x;
    else mal = x;
  }
  const [x, y] = [(lado * bien) / 2, f((lado * bien) / 2)];
  const sube = (y - f(x / 2)) / (x / 2);
  const m = Math.abs(sube * x) <= FUERA * Math.abs(y) ? 0 : sube;
  const r = { m, n: y - m * x };
  // of x + ln(1 + e⁻ˣ) little is left, and all of it lies off the axis: there it counts beside x
  const juntoA = (u: number): boolean =>
    Math.abs(f(u) - r.m * u - r.n) <= FUERA * Math.abs(u) || aparta(f, r, u) <= FUERA;
  const derecha = [2, 3, 5, 8, 13].every((parte) => juntoA(x / parte));
  if (!derecha || vaPorLaRecta(f, r, x)) return null;
  return { m: corto(m), n: Number(corto(r.n).toPrecision(7)) };
}

/** The straight line that f comes to on one side, y = n where it is level. */
function recta(f: Funcion, lado: Lado): Recta | null {
  const r = rectaLejana(f, lado) ?? rectaAntesDeDesbordar(f, lado);
  return !r || esLaRecta(f, r) || (r.m !== 0 && vaPorLaRecta(f, r, lado * 1e3)) ? null : r;
}

/** The power of ten of a size. */
const escala = (talla: number): number => 10 ** Math.floor(Math.log10(talla));

function medianaDe(f: Funcion): number {
  const tallas = SITIOS.map((x) => Math.abs(f(x))).filter((y) => y > 0 && y < Number.POSITIVE_INFINITY);
  return tallas.sort((a, b) => a - b)[tallas.length >> 1] ?? 1;
}

/** The same line, seen where x is `ex` times as large. */
function rectaA(f: Funcion, lado: Lado, ex: number): Recta | null {
  const ancha: Funcion = (x) => f(x * ex);
  const ey = escala(medianaDe(ancha));
  const r = recta((x) => ancha(x) / ey, lado);
  return r && { m: (r.m * ey) / ex, n: r.n * ey };
}

/** The line as a window of that width shows it: what is over in nanoseconds is none from afar. */
function rectaDesde(f: Funcion, lado: Lado, ancho: number): Recta | null {
  if (ancho > 100) {
    const r = rectaA(f, lado, escala(ancho) / 10);
    if (r || ancho > 1e4) return r;
  }
  if (ancho < 1e-3) {
    const e = escala(ancho);
    const r = rectaA(f, lado, e);
    const alto = medianaDe((x) => f(x * e));
    // a small part of any curve looks like a line, and f leaves it further out
    const sigue = (x: number): boolean =>
      Math.abs(f(x) - r!.m * x - r!.n) <= 1e-12 * alto + 1e-6 * (Math.abs(r!.m * x) + Math.abs(r!.n));
    if (r && [1, 1e3, 1e5].every((x) => sigue(lado * x))) return r;
  }
  return rectaA(f, lado, 1);
}

const casi = (a: number, b: number): boolean => Math.abs(a - b) <= 1e-5 * Math.max(Math.abs(a), Math.abs(b));

/** The lines that f nears without end to the left and to the right. `ancho`: how wide it is looked at. */
export function rectasDe(f: Funcion, ancho: number): Oblicua[] {
  const [der, izq] = ([1, -1] as const).map((lado) => rectaDesde(f, lado, ancho));
  if (der && izq && casi(der.m, izq.m) && casi(der.n, izq.n)) return [{ ...der, lados: ['−∞', '+∞'] }];
  return [...(izq ? [{ ...izq, lados: ['−∞' as const] }] : []), ...(der ? [{ ...der, lados: ['+∞' as const] }] : [])];
}

/** Whether f runs to infinity there. */
export const esAsintota = (e: Evento): boolean =>
  e.tipo === 'polo' ? !!(e.izq || e.der) : e.tipo === 'borde' && !!e.inf;

/** The lines that a sampled curve nears without end. */
export function asintotas(f: Funcion, { xs, ys }: Muestreo): Asintotas {
  const verticales = singularidadesEn(f, xs, ys).eventos.filter(esAsintota);
  return {
    verticales: verticales.length > MAX ? [] : verticales.map((e) => e.x),
    rectas: rectasDe(f, xs.at(-1)! - xs[0]!),
  };
}
