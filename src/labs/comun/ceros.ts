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
      if (fin - i + 1 >= SEGUIDOS) this.tramos.push([xs[i]!, xs[fin]!]);
      else this.puntos.push(...xs.slice(i, fin + 1));
    }
  }

  /** A change of sign that goes through 0, and not through a pole or a jump. */
  private cruce(i: number): void {
    const [a, b] = [this.ys[i - 1], this.ys[i]];
    if (!dentro(a) || !dentro(b) || !(Math.sign(a) * Math.sign(b) < 0)) return;
    const x = biseca(this.f, this.xs[i - 1]!, this.xs[i]!);
    if (x !== null && Math.abs(this.f(x)) <= CRUZA * Math.max(Math.abs(a), Math.abs(b))) this.puntos.push(x);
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
    if (Math.abs(f(x)) <= TOCA * Math.max(...vecinos.map((k) => Math.abs(ys[k]!)))) this.puntos.push(x);
  }

  /** The end of the domain, as the 3 of √(3 − x): a value, and then none. */
  private borde(i: number, hacia: 1 | -1): void {
    const { f, xs, ys } = this;
    const [y, sin] = [ys[i], i + hacia];
    if (!dentro(y) || y === 0 || sin < 0 || sin > this.n || dentro(ys[sin]) || dentro(ys[sin + hacia])) return;
    const x = redondo(frontera(f, xs[i]!, xs[sin]!), xs[this.n]! - xs[0]!);
    if (Math.abs(f(x)) <= BORDE * Math.abs(y)) this.puntos.push(x);
  }

  private extremo(i: number, vecino: number): void {
    const [y, otra] = [this.ys[i], this.ys[vecino]];
    if (dentro(y) && dentro(otra) && y !== 0 && Math.abs(y) <= EXTREMO * Math.abs(otra)) this.puntos.push(this.xs[i]!);
  }

  /** Two ways may lead to one root. */
  private sinRepetir(): number[] {
    const cerca = (1e-3 * (this.xs[this.n]! - this.xs[0]!)) / this.n;
    return this.puntos.sort((a, b) => a - b).filter((x, i, todos) => i === 0 || x - todos[i - 1]! > cerca);
  }
}

/** The zeros of `f` from x0 to x1, seen in `n` steps: crossings, touches, ends of the domain. Poles and jumps are none. */
export const ceros = (f: FuncionReal, x0: number, x1: number, n = 4000): Ceros => new Busca(f, x0, x1, n).todo();
