import { alLado, type Camino, tallaDe, tendencia } from './tendencia';

type F = (x: number) => number;
type Signo = -1 | 0 | 1;

/** A place where f stops being continuous and finite. */
export type Evento = { x: number } & (
  | {
      /** A vertical asymptote, or one missing point. Each side: where f goes, 0 where it stays bounded, null without f. */
      tipo: 'polo' | 'hueco';
      izq: Signo | null;
      der: Signo | null;
    }
  | {
      /** The domain begins or ends. */
      tipo: 'borde';
      /** On which side f exists. */
      dentro: -1 | 1;
      xf: number;
      yf: number;
      /** Where f goes on its way to it. */
      inf: Signo;
      /** Beyond it f is there, and too large for a number. */
      desborda: boolean;
    }
  | { tipo: 'salto'; izq: number; der: number }
);

export interface Estudio {
  eventos: Evento[];
  xs: number[];
  ys: number[];
  /** The largest |f| of the grid. */
  escY: number;
}

type Borde = Extract<Evento, { tipo: 'borde' }>;

const { EPSILON } = Number;
const R = (Math.sqrt(5) - 1) / 2;
/** What grows so far passes the greatest number at once, also where something tiny multiplies it. */
const ENORME = 1e250;
const FILAS = [1e-2, 1e-3, 1e-4, 1e-5, 1e-6, 1e-7, 1e-8];

/** Where f goes as it comes near c from one side; null where it does not exist there. `w`: the width of what is studied. */
export function ladoDe(f: F, c: number, lado: -1 | 1, w: number): Signo | null {
  // a pole was found to within a few doubles: nearer than some thousand of them, its place is all one sees
  const minimo = 4000 * EPSILON * Math.abs(c);
  const filas = FILAS.map((k) => k * w).filter((h) => h >= minimo);
  const g: Camino = (h) => f(c + lado * h);
  const ys = filas.map(g);
  const { tipo } = tendencia(ys, alLado(g, filas));
  return tipo === 'inf' ? 1 : tipo === '-inf' ? -1 : tipo === 'nodef' ? null : 0;
}

/** x as the short number that it stands for, at the scale of w. With `exacto`, only one where f exists. */
export function redondo(f: F, x: number, w: number, exacto = false): number {
  if (Math.abs(x) <= 1e-8 * w) return exacto && !Number.isFinite(f(0)) ? x : 0;
  const orden = Math.floor(Math.log10(Math.abs(x) / w));
  for (const [cifras, cerca] of [
    [4, 1e-7],
    [7, 1e-10],
  ] as const) {
    const corto = Number(x.toPrecision(Math.min(16, Math.max(1, cifras + orden + 1))));
    if (Math.abs(corto - x) <= cerca * w && !(exacto && !Number.isFinite(f(corto)))) return corto;
  }
  return x;
}

/** The middle of where `alto` is greatest between p and q, by golden sections. */
export function cima(alto: F, p: number, q: number, veces = 80): number {
  let [c, d] = [q - R * (q - p), p + R * (q - p)];
  let [yc, yd] = [alto(c), alto(d)];
  for (let i = 0; i < veces; i++) {
    if (yc > yd) {
      [q, d, yd] = [d, c, yc];
      c = q - R * (q - p);
      yc = alto(c);
    } else {
      [p, c, yc] = [c, d, yd];
      d = p + R * (q - p);
      yd = alto(d);
    }
  }
  return (p + q) / 2;
}

const hay = Number.isFinite;

class Busca {
  readonly eventos: Evento[] = [];
  readonly escY: number;
  private readonly N: number;
  private readonly w: number;

  constructor(
    private readonly f: F,
    readonly xs: number[],
    readonly ys: number[],
  ) {
    this.N = xs.length - 1;
    this.w = xs[this.N]! - xs[0]!;
    this.escY = tallaDe(ys);
  }

  todo(): Estudio {
    this.sinValor();
    for (let i = 0; i < this.N; i++) {
      if (hay(this.ys[i]) && hay(this.ys[i + 1]) && !this.cruce(i) && !this.cumbre(i)) this.salto(i);
    }
    this.eventos.sort((p, q) => p.x - q.x);
    return { eventos: this.eventos, xs: this.xs, ys: this.ys, escY: this.escY };
  }

  private anota(e: Evento): true {
    const cerca = (2 * this.w) / this.N;
    if (!this.eventos.some((o) => o.tipo === e.tipo && Math.abs(o.x - e.x) < cerca)) this.eventos.push(e);
    return true;
  }

  private lados(c: number): [izq: Signo | null, der: Signo | null] {
    // beside the pole of x²/(97x − 3) the curve is small again so soon that from afar it looks like rounding
    const lado = (cual: -1 | 1): Signo | null =>
      ladoDe(this.f, c, cual, this.w) || ladoDe(this.f, c, cual, this.w / this.N);
    return [lado(-1), lado(1)];
  }

  private redondo(x: number, exacto = false): number {
    return redondo(this.f, x, this.w, exacto);
  }

  /** The end of the domain between a place with a value and one without. */
  private borde(con: number, sin: number): Borde {
    const { f } = this;
    const dentro = con < sin ? -1 : 1;
    let [p, q] = [con, sin];
    for (let k = 0; k < 1200; k++) {
      if (Math.abs(q - p) <= 4 * EPSILON * Math.max(Math.abs(p), Math.abs(q), 1e-300)) break;
      const m = p + (q - p) / 2;
      if (hay(f(m))) p = m;
      else q = m;
    }
    const corto = this.redondo(p, true);
    const xf = hay(f(corto)) ? corto : p;
    const x = this.redondo(p + (q - p) / 2);
    const inf = ladoDe(f, x, dentro, this.w) ?? 0;
    return { x, tipo: 'borde', dentro, xf, yf: f(xf), inf, desborda: Math.abs(f(q)) === Infinity };
  }

  /** Grid points where f has no value: one alone, or a stretch with its borders. */
  private sinValor(): void {
    const { xs, ys, N } = this;
    for (let i = 0, j: number; i <= N; i = j + 1) {
      j = i;
      if (hay(ys[i])) continue;
      while (j < N && !hay(ys[j + 1])) j++;
      if (i === j && Number.isNaN(ys[i]) && this.suelto(i)) continue;
      const [izq, der] = [i > 0 ? this.borde(xs[i - 1]!, xs[i]!) : null, j < N ? this.borde(xs[j + 1]!, xs[j]!) : null];
      if (izq && der && this.explota(izq, der)) continue;
      if (this.explotaAlFinal(izq ?? der, izq ? N : 0)) continue;
      for (const borde of [izq, der]) if (borde) this.anota(borde);
    }
  }

  /** e^(1/x) passes the greatest number well before 0: between the two borders there is one pole. */
  private explota(izq: Borde, der: Borde): boolean {
    // on the pole itself 1/x has no value, and neither has what is made of it
    const y = this.f(izq.x + 0.4 * (der.x - izq.x));
    const [subeIzq, subeDer] = [izq, der].map(({ yf }) => Math.abs(yf) > ENORME);
    if (Math.abs(y) !== Infinity || !(subeIzq || subeDer) || der.x - izq.x > 0.05 * this.w) return false;
    const x = !subeIzq ? izq.x : !subeDer ? der.x : this.redondo((izq.x + der.x) / 2);
    const signo = Math.sign(y) as Signo;
    return this.anota({ x, tipo: 'polo', izq: subeIzq ? signo : izq.inf, der: subeDer ? signo : der.inf });
  }

  /** The same where c alone, between two grid points, passes it. */
  private explotaEn(c: number, antes: number, despues: number): boolean {
    return Math.abs(this.f(c)) === Infinity && this.explota(this.borde(antes, c), this.borde(despues, c));
  }

  /** The same with the pole at an end of the interval. */
  private explotaAlFinal(borde: Borde | null, i: number): boolean {
    const c = this.xs[i]!;
    if (!borde || Math.abs(borde.yf) <= ENORME || Math.abs(borde.x - c) > 0.05 * this.w || !Number.isNaN(this.ys[i])) {
      return false;
    }
    const signo = Math.sign(borde.yf) as Signo;
    return this.anota({ x: c, tipo: 'polo', izq: i ? signo : null, der: i ? null : signo });
  }

  private suelto(i: number): boolean {
    const x = this.xs[i]!;
    // e^(1/x²) is too large for a number some way before its pole
    if (![-1, 1].some((k) => hay(this.f(x + 1e-7 * k * this.w)))) return false;
    const izq = i > 0 ? ladoDe(this.f, x, -1, this.w) : undefined;
    const der = i < this.N ? ladoDe(this.f, x, 1, this.w) : undefined;
    if (izq === null || der === null) return false;
    return this.anota({ x, tipo: izq || der ? 'polo' : 'hueco', izq: izq ?? null, der: der ?? null });
  }

  /** A change of sign through infinity, as that of 1/x. */
  private cruce(i: number): boolean {
    const { f, xs, ys } = this;
    if (!(ys[i]! * ys[i + 1]! < 0)) return false;
    let [p, q] = [xs[i]!, xs[i + 1]!];
    for (let k = 0; k < 70; k++) {
      const m = p + (q - p) / 2;
      const y = f(m);
      if (!hay(y)) {
        if (this.explotaEn(m, xs[i]!, xs[i + 1]!)) return true;
        [p, q] = [m, m];
        break;
      }
      if (y > 0 === ys[i]! > 0) p = m;
      else q = m;
    }
    // halving finds small values at a root, and ever larger ones at a pole
    if (p !== q && Math.min(Math.abs(f(p)), Math.abs(f(q))) < Math.min(Math.abs(ys[i]!), Math.abs(ys[i + 1]!))) {
      return false;
    }
    const c = p + (q - p) / 2;
    const [izq, der] = this.lados(c);
    return izq || der ? this.anota({ x: this.redondo(c), tipo: 'polo', izq, der }) : false;
  }

  /**
   * A pole with the same sign on both sides, as that of 1/x²: a top of the grid, or a bottom, beside which the curve goes on
   * for ever. How far is measured from the next samples, for ln|x| + 10 has to pass 0 on its way.
   */
  private cumbre(i: number): boolean {
    const { f, xs, ys } = this;
    const [antes, y, despues] = [ys[i - 1]!, ys[i]!, ys[i + 1]!];
    // two samples at the same distance from the pole are equally high
    if (!(i > 0 && hay(antes) && y !== antes && (y > antes ? y >= despues : y <= despues))) return false;
    const pie = Math.abs(y - antes) > Math.abs(y - despues) ? antes : despues;
    const altura = (x: number): number => {
      const h = Math.abs(f(x) - pie);
      return Number.isNaN(h) ? Infinity : h;
    };
    const busca = (veces: number): number => cima(altura, xs[i - 1]!, xs[i + 1]!, veces);
    // a wave has hundreds of tops, and none of them goes on growing
    const [antesDeSubir, arriba] = [altura(busca(8)), altura(busca(30))];
    if (hay(arriba) && arriba < 1.5 * antesDeSubir) return false;
    const c = busca(80);
    // of a stretch of infinite values the search may end right beside its border
    if ([0, -1, 1].some((k) => this.explotaEn(c + 1e-7 * k * this.w, xs[i - 1]!, xs[i + 1]!))) return true;
    const [izq, der] = this.lados(c);
    return izq && der ? this.anota({ x: this.redondo(c), tipo: 'polo', izq, der }) : false;
  }

  /** A change that does not die out when the interval is halved, as those of the floor function. */
  private salto(i: number): void {
    const { f, xs, ys } = this;
    const d = (k: number): number => Math.abs(ys[k + 1]! - ys[k]!);
    const vecinos = Math.max(...[d(i - 1), d(i + 1)].map((v) => (hay(v) ? v : 0)));
    const total = d(i);
    if (!(total > 20 * vecinos && total > 1e-9 * Math.max(this.escY, 1e-300))) return;
    let [p, q] = [xs[i]!, xs[i + 1]!];
    for (let k = 0; k < 60; k++) {
      const m = p + (q - p) / 2;
      if (!hay(f(m))) return;
      if (Math.abs(f(m) - f(p)) >= Math.abs(f(q) - f(m))) q = m;
      else p = m;
    }
    if (Math.abs(f(q) - f(p)) <= 0.25 * total) return;
    const c = p + (q - p) / 2;
    const [izq, der] = this.lados(c);
    const x = this.redondo(c);
    if (izq || der) this.anota({ x, tipo: 'polo', izq, der });
    else this.anota({ x, tipo: 'salto', izq: f(p), der: f(q) });
  }
}

/** Every place where f stops being continuous and finite, as a grid of its values shows them. */
export const singularidadesEn = (f: F, xs: number[], ys: number[]): Estudio => new Busca(f, xs, ys).todo();

/** The same on [a, b], with the grid of N pieces that they were seen on. */
export function singularidades(f: F, a: number, b: number, N = 2000): Estudio {
  const xs = Array.from({ length: N + 1 }, (_, i) => (i === N ? b : a + ((b - a) * i) / N));
  return singularidadesEn(f, xs, xs.map(f));
}

/** Whether the tangent stands upright at x, as that of ∛x at 0: the nearer one looks, the steeper. */
export function esVertical(f: F, x: number, w: number): boolean {
  const [a, b, c] = [1e-4, 1e-6, 1e-8].map((k) => Math.abs(f(x + k * w) - f(x - k * w)) / (k * w));
  return b! > 3 * a! && c! > 3 * b!;
}

/** Where the slopes of the two sides of c differ, and go on to do so however near one looks. */
export function esPico(f: F, c: number, w: number): boolean {
  let antes = 0;
  return [1e-7, 1e-9].every((k) => {
    const h = k * w;
    const [izq, der] = [(f(c) - f(c - h)) / h, (f(c + h) - f(c)) / h];
    if (!hay(izq) || !hay(der)) return true;
    const ruido = (1e3 * EPSILON * Math.abs(f(c))) / h;
    const dif = Math.abs(der - izq);
    const sigue = dif >= antes / 2;
    antes = dif;
    return sigue && dif > Math.max(1e-3 * Math.max(Math.abs(der), Math.abs(izq)), ruido);
  });
}

/** The corners of f inside (a, b): |x| at 0. `S` is the study of the same f on the same interval. */
export function esquinas(f: F, { eventos, xs, ys }: Estudio, a: number, b: number): number[] {
  const w = b - a;
  const N = xs.length - 1;
  const s = xs.slice(1).map((x, i) => (ys[i + 1]! - ys[i]!) / (x - xs[i]!));
  const escala = s.reduce((m, v) => (hay(v) ? Math.max(m, Math.abs(v)) : m), 0);
  // D[i]: how the slope changes at grid point i
  const D = xs.map((_, i) => {
    const d = i > 0 && i < N ? Math.abs(s[i]! - s[i - 1]!) : 0;
    return hay(d) ? d : 0;
  });
  const picos: number[] = [];
  for (let i = 1; i < N; i++) {
    const d = D[i]!;
    if (!(d > 1e-6 * escala && d >= D[i - 1]! && d >= D[i + 1]!)) continue;
    // a cusp such as that of √|x| bends its surroundings too
    if (!(d > 2 * Math.max(D[i - 2] ?? 0, D[i + 2] ?? 0))) continue;
    const [x0, y0, x1, y1] = [xs[i - 1]!, ys[i - 1]!, xs[i + 1]!, ys[i + 1]!];
    const cuerda = (x: number): number => y0 + ((y1 - y0) * (x - x0)) / (x1 - x0);
    const lejos = (x: number): number => {
      const y = Math.abs(f(x) - cuerda(x));
      return hay(y) ? y : 0;
    };
    const c = redondo(f, cima(lejos, x0, x1), w, true);
    const cerca = (x: number): boolean => Math.abs(x - c) < (2 * w) / N;
    if (!hay(f(c)) || eventos.some((e) => cerca(e.x)) || picos.some(cerca)) continue;
    if (esPico(f, c, w)) picos.push(c);
  }
  return picos;
}
