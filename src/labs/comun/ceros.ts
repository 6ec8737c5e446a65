import type { FuncionReal } from '../../core/evaluador/real';
import { aurea, biseca } from '../../core/numerico/ceros';

/** Where a function is 0: single points, and stretches along which it stays there. */
export interface Ceros {
  puntos: number[];
  tramos: [desde: number, hasta: number][];
}

/** So small beside the samples around it, a value is 0: where the curve crosses, touches, begins, or its domain ends. */
const [CRUZA, TOCA, EXTREMO, BORDE] = [1e-4, 1e-5, 1e-8, 1e-4];
/** Samples in a row that are 0 make a stretch. */
const SEGUIDOS = 3;
const VUELTAS = 60;
/** Below this a number is about to end, and what comes out as 0 beside it may be none: e⁻¹⁰⁰⁰. */
const SE_ACABA = 1e-290;
/** Two roots nearer than this part of a step are one. */
const UNA = 1e-3;

type F = (x: number) => number;

const dentro = (y: number | undefined): y is number => y !== undefined && Number.isFinite(y);

/** The number of few digits that a border stands for, or the border itself. */
function redondo(x: number, ancho: number): number {
  if (Math.abs(x) <= 1e-9 * ancho) return 0;
  const corto = Number(x.toPrecision(6));
  return Math.abs(corto - x) <= 1e-9 * Math.abs(x) ? corto : x;
}

/** The last place with a value on the way from one that has it to one that has none. */
function frontera(f: F, con: number, sin: number): number {
  let [a, b] = [con, sin];
  for (let i = 0; i < VUELTAS; i++) {
    const m = (a + b) / 2;
    if (dentro(f(m))) a = m;
    else b = m;
  }
  return a;
}

class Busca {
  readonly puntos: number[] = [];
  readonly tramos: [number, number][] = [];
  private readonly xs: number[];
  private readonly ys: number[];

  constructor(
    private readonly f: F,
    x0: number,
    x1: number,
    private readonly n: number,
  ) {
    this.xs = Array.from({ length: n + 1 }, (_, i) => (i === n ? x1 : x0 + ((x1 - x0) * i) / n));
    this.ys = this.xs.map(f);
  }

  todo(): Ceros {
    this.exactos();
    for (let i = 0; i <= this.n; i++) {
      this.cruce(i);
      this.roce(i);
      this.borde(i, 1);
      this.borde(i, -1);
    }
    this.extremo(0, 1);
    this.extremo(this.n, this.n - 1);
    return { puntos: this.sinRepetir(), tramos: this.tramos };
  }

  /** Samples that are 0 themselves. */
  private exactos(): void {
    const { xs, ys } = this;
    for (let i = 0, fin: number; i < ys.length; i = fin + 1) {
      fin = i;
      if (ys[i] !== 0) continue;
      while (ys[fin + 1] === 0) fin++;
      if (this.seApaga(i, -1) || this.seApaga(fin, 1)) continue;
      if (fin - i + 1 >= SEGUIDOS) this.tramos.push([xs[i]!, xs[fin]!]);
      else this.puntos.push(...xs.slice(i, fin + 1));
      this.junto(i, -1);
      this.junto(fin, 1);
    }
  }

  /** The values only became too small for a number before they got to sample i. */
  private seApaga(i: number, hacia: 1 | -1): boolean {
    const { f, xs, n } = this;
    const paso = (xs[n]! - xs[0]!) / n;
    // beyond the interval the curve goes on
    const fuera = i + hacia < 0 || i + hacia > n;
    let [nada, algo] = [xs[i]!, fuera ? xs[i]! + hacia * n * paso : xs[i + hacia]!];
    if (!dentro(f(algo)) || f(algo) === 0) return false;
    for (let k = 0; k < VUELTAS; k++) {
      const m = (nada + algo) / 2;
      if (f(m) === 0) nada = m;
      else algo = m;
    }
    // a high power, too, comes out as 0 a little around its root
    return Math.abs(f(algo)) < SE_ACABA && Math.abs(nada - xs[i]!) > 1e-6 * paso;
  }

  /** A second root between a sample that is 0 and the next one. */
  private junto(i: number, hacia: 1 | -1): void {
    const [x, otra] = [this.xs[i]!, this.xs[i + hacia]];
    if (otra !== undefined) this.entre(x + 2 * UNA * (otra - x), otra);
  }

  private entre(p: number, q: number): boolean {
    const [a, b] = [this.f(p), this.f(q)];
    if (!dentro(a) || !dentro(b) || !(Math.sign(a) * Math.sign(b) < 0)) return false;
    const x = biseca(this.f, p, q);
    if (x === null || Math.abs(this.f(x)) > CRUZA * Math.max(Math.abs(a), Math.abs(b))) return false;
    this.puntos.push(x);
    return true;
  }

  /** A change of sign that goes through 0, and not through a pole or a jump. */
  private cruce(i: number): void {
    if (i > 0) this.entre(this.xs[i - 1]!, this.xs[i]!);
  }

  /** A place where the curve comes nearest to 0 without changing its sign. */
  private roce(i: number): void {
    const { f, xs, ys } = this;
    const y = ys[i];
    if (!dentro(y) || y === 0) return;
    const vecinos = [i - 1, i + 1].filter((k) => k >= 0 && k <= this.n);
    if (!vecinos.every((k) => dentro(ys[k]) && ys[k]! * Math.sign(y) > 0)) return;
    // of two equal samples the second is the lowest
    if (!vecinos.every((k) => (k < i ? Math.abs(y) <= Math.abs(ys[k]!) : Math.abs(y) < Math.abs(ys[k]!)))) return;
    const [a, b] = [xs[Math.max(0, i - 1)]!, xs[Math.min(this.n, i + 1)]!];
    const hallado = aurea(f, a, b);
    const x = Math.abs(f(hallado)) <= Math.abs(y) ? hallado : xs[i]!;
    // at an end of the interval the curve may go on falling towards a root outside
    if (vecinos.length < 2 && Math.abs(x - xs[i]!) <= 1e-3 * (b - a)) return;
    // on the other side of 0 for a while: there are two roots
    const asoma = [x - UNA * (b - a), x + UNA * (b - a)].find((z) => z > a && z < b && f(z) * Math.sign(y) < 0);
    if (asoma !== undefined && this.entre(a, asoma) && this.entre(asoma, b)) return;
    // what only dies away, as e^(1/x) on its way to 0, is no lower here than further on
    const aire = 0.1 * (b - a);
    const sube = [x - aire, x + aire].every((z) => z < a || z > b || Math.abs(f(z)) > 9 * Math.abs(f(x)));
    if (sube && Math.abs(f(x)) <= TOCA * Math.max(...vecinos.map((k) => Math.abs(ys[k]!)))) this.puntos.push(x);
  }

  /** The end of the domain, as the 3 of √(3 − x): a value, and then none. */
  private borde(i: number, hacia: 1 | -1): void {
    const { f, xs, ys } = this;
    const [y, sin] = [ys[i], i + hacia];
    if (!dentro(y) || y === 0 || sin < 0 || sin > this.n || dentro(ys[sin])) return;
    const fin = frontera(f, xs[i]!, xs[sin]!);
    // on its last stretch the curve may still cross, as log(x) + 3 does between 0 and the first sample
    if (this.entre(fin, xs[i]!) || dentro(ys[sin + hacia])) return;
    const x = redondo(fin, xs[this.n]! - xs[0]!);
    if (Math.abs(f(x)) <= BORDE * Math.abs(y)) this.puntos.push(x);
  }

  private extremo(i: number, vecino: number): void {
    const [y, otra] = [this.ys[i], this.ys[vecino]];
    if (dentro(y) && dentro(otra) && y !== 0 && Math.abs(y) <= EXTREMO * Math.abs(otra)) this.puntos.push(this.xs[i]!);
  }

  /** Two ways may lead to one root. */
  private sinRepetir(): number[] {
    const cerca = (UNA * (this.xs[this.n]! - this.xs[0]!)) / this.n;
    return this.puntos.sort((a, b) => a - b).filter((x, i, todos) => i === 0 || x - todos[i - 1]! > cerca);
  }
}

/** The zeros of `f` from x0 to x1, seen in `n` steps: crossings, touches, ends of the domain. Poles and jumps are none. */
export const ceros = (f: FuncionReal, x0: number, x1: number, n = 4000): Ceros => new Busca(f, x0, x1, n).todo();
