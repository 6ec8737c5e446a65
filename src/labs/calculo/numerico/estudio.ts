import { type Oblicua, rectasDe } from '../../../math/curvas/funciones/asintotas';
import {
  cima,
  type Estudio,
  type Evento,
  esPico,
  esquinas,
  esVertical,
  ladoDe,
  redondo,
  singularidades,
} from '../../../math/curvas/funciones/singulares';
import { raicesDe } from '../../comun';
import { deriva, esLlano, saltaLaSegunda } from './derivadas';

type F = (x: number) => number;

/** An interval; `cp` and `cq` tell whether its ends belong to it. */
export interface Tramo {
  p: number;
  q: number;
  cp: boolean;
  cq: boolean;
}

/** A piece on which neither the slope nor the curvature changes its sign. */
export interface Pieza extends Tramo {
  pendiente: number;
  curvatura: number;
}

export interface Punto {
  x: number;
  y: number;
}

export interface Extremo extends Punto {
  tipo: 'max' | 'min';
  /** Both sides meet in a corner there. */
  pico: boolean;
}

export interface Analisis {
  a: number;
  b: number;
  eventos: Evento[];
  picos: number[];
  /** Where the tangent stands upright, as that of ∛x at 0. */
  verticales: number[];
  dominio: Tramo[];
  continua: Tramo[];
  derivable: Tramo[];
  piezas: Pieza[];
  raices: number[];
  /** Whole stretches on which f is 0. */
  nula: Tramo[];
  extremos: Extremo[];
  inflexiones: Punto[];
  /** Those of them where f″ changes its sign by a leap, as that of x·|x| at 0, or of ∛x. */
  bruscas: number[];
  /** Where f′ is 0 without an extreme. */
  llanos: Punto[];
  asintotas: Oblicua[];
  simetria: 'par' | 'impar' | null;
}

const { EPSILON } = Number;
const PASOS = 600;
/** So many parts of the interval a stretch is at least wide on which f is called constant: at the foot of x³ it only seems so. */
const LLANA = 300;

/** f′ and f″ by their formulas, which have none of the noise of differences. */
export type Derivadas = readonly [primera: F, segunda: F];

/** f″ by five points, and 0 where it is rounding. */
function curvaturaDe(f: F, h: number): F {
  return (x) => {
    const [a, b, c, d, e] = [f(x - 2 * h), f(x - h), f(x), f(x + h), f(x + 2 * h)];
    const v = (-a + 16 * b - 30 * c + 16 * d - e) / (12 * h * h);
    const talla = Math.max(Math.abs(a), Math.abs(b), Math.abs(c), Math.abs(d), Math.abs(e));
    return Math.abs(v) <= (60 * EPSILON * talla) / (h * h) ? 0 : v;
  };
}

/** Where f goes beside a pole that something large hides: from row to row it takes ever longer steps. 0 where it does not. */
function pasoAPolo(f: F, c: number, lado: -1 | 1, w: number): -1 | 0 | 1 {
  const v = [1e-7, 1e-8, 1e-9, 1e-10].map((k) => f(c + lado * k * w));
  const [p, q, r] = v.slice(1).map((y, i) => y - v[i]!) as [number, number, number];
  return q / p > 3 && r / q > 3 ? (Math.sign(r) as -1 | 1) : 0;
}

/** Written functions break at written numbers, which a grid need not hit: (x² − 4)/(x − 2) at 2. */
const REDONDOS = [1 / 12, 1 / 100, Math.PI / 12];
const MAX_REDONDOS = 4000;

/** Single points without a value that lie between those of the grid. */
function sueltos(f: F, a: number, b: number, vistos: readonly Evento[], polos: readonly number[]): Evento[] {
  const w = b - a;
  const hallados: Evento[] = [];
  const nuevo = (x: number): boolean => ![...vistos, ...hallados].some((e) => Math.abs(e.x - x) < 1e-6 * w);
  for (const x of polos.filter((x) => x > a && x < b && nuevo(x))) {
    const [izq, der] = ([-1, 1] as const).map((lado) => ladoDe(f, x, lado, w) || pasoAPolo(f, x, lado, w));
    if (izq && der) hallados.push({ x: redondo(f, x, w), tipo: 'polo', izq, der });
  }
  for (const paso of REDONDOS) {
    if (w / paso > MAX_REDONDOS) continue;
    for (let k = Math.ceil(a / paso); k * paso <= b; k++) {
      // the double that is written 0.07, not seven times that of 0.01
      const x = paso === REDONDOS[1] ? k / 100 : paso === REDONDOS[0] ? k / 12 : k * paso;
      const cerca = [x - 1e-7 * w, x + 1e-7 * w];
      if (!Number.isNaN(f(x)) || !cerca.every((z) => Number.isFinite(f(z)))) continue;
      if (!nuevo(x)) continue;
      const [izq, der] = [ladoDe(f, x, -1, w), ladoDe(f, x, 1, w)];
      hallados.push({ x, tipo: izq || der ? 'polo' : 'hueco', izq, der });
    }
  }
  return hallados;
}

/** Where f exists, with its holes cut out. */
export function dominioDe(f: F, a: number, b: number, eventos: readonly Evento[]): Tramo[] {
  const tramos: Tramo[] = [];
  const en = (x: number): boolean => Number.isFinite(f(x));
  let abierto: Omit<Tramo, 'q' | 'cq'> | null = en(a) || eventos[0]?.x === a ? { p: a, cp: en(a) } : null;
  // f may begin to exist right after a
  if (!abierto && en(a + 1e-9 * (b - a))) abierto = { p: a, cp: false };
  const cierra = (q: number, cq: boolean): void => {
    if (abierto && q > abierto.p) tramos.push({ ...abierto, q, cq });
    abierto = null;
  };
  for (const e of eventos) {
    if (e.tipo === 'salto' && en(e.x)) continue;
    if (e.tipo === 'borde' && e.dentro === 1) abierto = { p: e.x, cp: e.xf === e.x };
    else if (e.tipo === 'borde') cierra(e.x, e.xf === e.x);
    else {
      cierra(e.x, false);
      abierto = { p: e.x, cp: false };
    }
  }
  cierra(b, en(b));
  return tramos;
}

/** Neighbouring pieces as one where `junta` says that nothing lies between them. */
export function une<T extends Tramo>(piezas: readonly T[], junta: (a: T, b: T) => boolean): T[] {
  const salida: T[] = [];
  for (const t of piezas) {
    const antes = salida.at(-1);
    if (antes && antes.q === t.p && antes.cq && t.cp && junta(antes, t)) {
      salida[salida.length - 1] = { ...antes, q: t.q, cq: t.cq };
    } else salida.push(t);
  }
  return salida;
}

/** The domain cut at some places, which belong to both pieces beside them. */
export function corta(dominio: readonly Tramo[], marcas: readonly number[]): Tramo[] {
  return dominio.flatMap((t) => {
    const dentro = marcas.filter((x) => x > t.p && x < t.q);
    const xs = [t.p, ...dentro, t.q];
    return xs.slice(1).map((q, i) => ({
      p: xs[i]!,
      q,
      cp: i === 0 ? t.cp : true,
      cq: i === dentro.length ? t.cq : true,
    }));
  });
}

class Analiza {
  private readonly w: number;
  private readonly S: Estudio;
  private readonly picos: number[];
  private readonly dominio: Tramo[];
  private readonly primera: F;
  /** f″ with a wide step, and with one that sees narrow turns. */
  private readonly segundas: readonly F[];

  constructor(
    private readonly f: F,
    private readonly a: number,
    private readonly b: number,
    private readonly exactas: Derivadas | null,
    polos: readonly number[],
  ) {
    this.w = b - a;
    const S = singularidades(f, a, b);
    const eventos = [...S.eventos, ...sueltos(f, a, b, S.eventos, polos)].sort((p, q) => p.x - q.x);
    this.S = { ...S, eventos };
    this.picos = esquinas(f, this.S, a, b);
    this.dominio = dominioDe(f, a, b, this.S.eventos);
    this.primera = exactas?.[0] ?? ((x) => deriva(f, x));
    this.segundas = [2e-4, 2e-5].map((k) => exactas?.[1] ?? curvaturaDe(f, k * this.w));
  }

  todo(): Analisis {
    const { f, a, b, S, picos, dominio } = this;
    const saltos = S.eventos.filter((e) => e.tipo === 'salto').map((e) => e.x);
    const lisos = corta(
      dominio,
      [...saltos, ...picos].sort((p, q) => p - q),
    );
    const dobles = lisos.flatMap((t) => this.curvos(t));
    const hallados = this.sinBandas(
      lisos.flatMap((t) => this.criticos(t)),
      dobles,
    );
    const criticos = [...hallados, ...this.cimas([...hallados, ...picos])];
    const verticales = dobles.filter((x) => esVertical(f, x, this.w));
    const bruscas = dobles.filter((x) => saltaLaSegunda(f, x, this.w));
    const marcas = [...criticos, ...dobles, ...picos, ...saltos].sort((p, q) => p - q);
    const limpias = marcas.filter((x, i) => i === 0 || x - marcas[i - 1]! > 1e-7 * this.w);
    const piezas = this.conSuSalto(this.conSignos(corta(dominio, limpias)));
    const rotos = new Set([...saltos, ...picos, ...verticales]);
    const { puntos, tramos } = raicesDe(f, a, b);
    const extremos = this.extremos(piezas, saltos);
    const punto = (x: number): Punto => ({ x, y: this.alto(x) });
    return {
      a,
      b,
      eventos: S.eventos,
      picos,
      dominio,
      piezas,
      verticales,
      continua: this.conSuSalto(une(piezas, (t) => !saltos.includes(t.q))),
      derivable: this.conSuSalto(une(piezas, (t) => !rotos.has(t.q))).map((t) => ({
        ...t,
        // at its own ends and at corners f has no slope; at the end of what is studied it mostly goes on
        cp: t.cp && t.p === a && this.sigueLisa(a),
        cq: t.cq && t.q === b && this.sigueLisa(b),
      })),
      // a triple root is 0 to all sides in numbers: its place is that of the inflection
      raices: [...new Set(puntos.filter((x) => this.existe(x)).map((x) => this.enMarca(x, limpias)))],
      nula: this.conSuSalto(
        tramos
          .filter((t) => !this.seApaga(t))
          .map(([p, q]) => ({ p: this.corto(p), q: this.corto(q), cp: true, cq: true })),
      ),
      extremos,
      inflexiones: dobles.map(punto),
      bruscas,
      llanos: [...criticos, ...dobles.filter((x) => this.esNuevo(x, criticos) && esLlano(f, x, this.w))]
        .filter((x) => !extremos.some((e) => e.x === x))
        .map(punto),
      asintotas: rectasDe(f, this.w),
      simetria: simetriaDe(f, this.w),
    };
  }

  private esNuevo(x: number, vistos: readonly number[]): boolean {
    return vistos.every((v) => Math.abs(v - x) > 1e-6 * this.w);
  }

  /** f has a slope at an end of what is studied, also seen from beyond it: √x has none at 0. */
  private sigueLisa(x: number): boolean {
    return !esPico(this.f, x, this.w) && !esVertical(this.f, x, this.w);
  }

  /** f has a value at x and beside it: what is no number may become one at a single place, as 0/√−4. */
  private existe(x: number): boolean {
    const cerca = 1e-7 * this.w;
    if (this.S.eventos.some((e) => e.tipo !== 'borde' && Math.abs(e.x - x) < cerca)) return false;
    return this.dominio.some((t) => x > t.p - cerca && x < t.q + cerca);
  }

  /** A stretch of zeros that are only too small for a number, as those of e^(−1/x²). */
  private seApaga([p, q]: readonly [number, number]): boolean {
    return [p - 1e-9 * this.w, q + 1e-9 * this.w].some((x) => {
      const y = Math.abs(this.f(x));
      return y > 0 && y < 1e-290;
    });
  }

  private enMarca(x: number, marcas: readonly number[]): number {
    return marcas.find((m) => Math.abs(m - x) < 1e-6 * this.w && Math.abs(this.f(m)) <= Math.abs(this.f(x))) ?? x;
  }

  private corto(x: number): number {
    return redondo(this.f, x, this.w);
  }

  /** f(x), and 0 for what the place's own rounding leaves of it. */
  private alto(x: number): number {
    const y = this.f(x);
    return Math.abs(y) <= 1e-9 * Math.min(this.S.escY, 1e3 * Math.abs(this.f(x + 0.01 * this.w) || 1)) ? 0 : y;
  }

  /** The zeros of a derivative inside a smooth piece, as round numbers where they are such. */
  private ceros(g: F, { p, q }: Tramo, aire: number): number[] {
    if (q - p < 4 * aire) return [];
    const { puntos } = raicesDe(g, p + aire, q - aire, Math.max(40, Math.ceil((PASOS * (q - p)) / this.w)));
    return puntos.map((x) => redondo(this.f, x, this.w, true));
  }

  /** Where the curvature changes its sign. */
  private curvos(t: Tramo): number[] {
    const ceros = this.ceros(this.segundas[0]!, t, 5e-4 * this.w);
    if (!this.exactas) return ceros.filter((x) => this.cambia(x));
    const [, g] = this.exactas;
    const xs = [...ceros, ...this.brincos(g, t, ceros)].sort((p, q) => p - q);
    const cortes = [t.p, ...xs, t.q];
    const lado = (i: number): number => g(cortes[i]! + 0.4627 * (cortes[i + 1]! - cortes[i]!));
    return xs.filter((_, i) => lado(i) * lado(i + 1) < 0);
  }

  /** Where g passes to the other side of 0 without being 0, as the second derivative of x·|x| does. */
  private brincos(g: F, { p, q }: Tramo, ceros: readonly number[]): number[] {
    const n = Math.max(40, Math.ceil((PASOS * (q - p)) / this.w));
    // at no round place: there g may have no value
    const en = (i: number): number => p + ((q - p) * (i + 0.4627)) / n;
    return Array.from({ length: n - 1 }, (_, i) => i).flatMap((i) => {
      let [a, b] = [en(i), en(i + 1)];
      const positivo = g(a) > 0;
      if (!(g(a) * g(b) < 0) || ceros.some((x) => x >= a && x <= b)) return [];
      for (let k = 0; k < 60; k++) {
        const m = (a + b) / 2;
        if (g(m) > 0 === positivo) a = m;
        else b = m;
      }
      return [redondo(this.f, (a + b) / 2, this.w, true)];
    });
  }

  /** A double zero of f′ is a band in which it is lost in rounding: its two ends are one place, that of f″ if there is one. */
  private sinBandas(criticos: readonly number[], dobles: readonly number[]): number[] {
    const cerca = this.w / LLANA;
    const unidos: [number, number][] = [];
    for (const x of [...criticos].sort((p, q) => p - q)) {
      const antes = unidos.at(-1);
      const banda =
        antes &&
        x - antes[1] < cerca &&
        [0.2, 0.5, 0.8].every((k) => this.primera(antes[1] + k * (x - antes[1])) === 0);
      if (banda) antes[1] = x;
      else unidos.push([x, x]);
    }
    return unidos.map(([p, q]) => {
      const aire = Math.max(q - p, 1e-6 * this.w);
      return dobles.find((x) => x > p - aire && x < q + aire) ?? (p === q ? p : this.corto((p + q) / 2));
    });
  }

  /** Where the slope is 0 at one place, not along a stretch. */
  private criticos(t: Tramo): number[] {
    const d = this.primera;
    // the step of the derivative must not reach over the end, where there may be a pole
    const paso = 3e-5 * Math.max(1, Math.abs(t.p), Math.abs(t.q));
    const aire = Math.max(1e-5 * this.w, Math.min(paso, (t.q - t.p) / 50));
    return this.ceros(d, t, aire).filter((x) => {
      const h = Math.min(1e-3 * this.w, (x - t.p) / 2, (t.q - x) / 2);
      return [x - h, x + h].every((z) => Number.isFinite(d(z)) && d(z) !== 0);
    });
  }

  /** Tops and bottoms that the grid shows and no zero of f′ told: narrow ones, and those where f′ has no value. */
  private cimas(vistas: readonly number[]): number[] {
    const { f, w, picos } = this;
    const { xs, ys, eventos, escY } = this.S;
    const cerca = (4 * w) / xs.length;
    return xs.flatMap((x, i) => {
      const [a, b] = [ys[i]! - ys[i - 1]!, ys[i]! - ys[i + 1]!];
      const alto = Math.min(Math.abs(a), Math.abs(b)) > 1e-12 * escY;
      if (!(a * b > 0 && alto)) return [];
      if ([...vistas, ...eventos.map((e) => e.x)].some((v) => Math.abs(v - x) < cerca)) return [];
      const donde = redondo(
        f,
        cima((z) => Math.sign(a) * f(z), xs[i - 1]!, xs[i + 1]!),
        w,
        true,
      );
      if (esPico(f, donde, w)) picos.push(donde);
      return [donde];
    });
  }

  /** The curvature really changes its sign at x, also when looked at closely. */
  private cambia(x: number): boolean {
    const [lejos, cerca] = this.segundas.map((g, k) => {
      const h = 4e-3 * this.w * 10 ** -k;
      return g(x - h) * g(x + h);
    });
    return lejos! < 0 && !(cerca! > 0);
  }

  /** A jump's own value belongs to one of its sides. */
  private conSuSalto<T extends Tramo>(tramos: readonly T[]): T[] {
    const saltos = this.S.eventos.filter((e) => e.tipo === 'salto');
    const es = (x: number, lado: 'izq' | 'der'): boolean => {
      const e = saltos.find((s) => s.x === x);
      return !e || Math.abs(this.f(x) - e[lado]) <= 1e-6 * Math.abs(e.der - e.izq);
    };
    return tramos.map((t) => ({ ...t, cp: t.cp && es(t.p, 'der'), cq: t.cq && es(t.q, 'izq') }));
  }

  /** The signs of f′ and f″ on each piece, as most of some places in it say. */
  private conSignos(piezas: readonly Tramo[]): Pieza[] {
    const { f } = this;
    return piezas.map((t) => {
      const xs = [0.11, 0.27, 0.43, 0.5, 0.61, 0.79, 0.93].map((k) => t.p + k * (t.q - t.p));
      const signo = (g: F): number => {
        const signos = xs.map((x) => Math.sign(g(x))).filter((s) => Number.isFinite(s));
        return Math.sign(signos.reduce((s, y) => s + y, 0));
      };
      const quieta = t.q - t.p > this.w / LLANA && this.quieta(xs);
      // a narrow piece needs a step of its own size
      const curva = this.exactas || t.q - t.p > 5e-3 * this.w ? this.segundas[0]! : curvaturaDe(f, (t.q - t.p) / 40);
      const pendiente = (): number => signo(this.primera) || Math.sign(f(xs.at(-1)!) - f(xs[0]!));
      return { ...t, pendiente: quieta ? 0 : pendiente(), curvatura: quieta ? 0 : signo(curva) };
    });
  }

  /** f is the same at all these places, but for rounding where its formula has no slope either. */
  private quieta(xs: readonly number[]): boolean {
    const ys = xs.map(this.f);
    if (!this.exactas) return ys.every((y) => y === ys[0]);
    const ruido = 8 * EPSILON * Math.max(...[...xs, ...ys].map(Math.abs));
    return xs.every((x, i) => this.primera(x) === 0 && Math.abs(ys[i]! - ys[0]!) <= ruido);
  }

  private extremos(piezas: readonly Pieza[], saltos: readonly number[]): Extremo[] {
    return piezas.slice(1).flatMap((der, i): Extremo[] => {
      const izq = piezas[i]!;
      const x = der.p;
      if (izq.q !== x || !izq.cq || !der.cp || saltos.includes(x) || izq.pendiente * der.pendiente >= 0) return [];
      return [{ x, y: this.alto(x), tipo: izq.pendiente > 0 ? 'max' : 'min', pico: this.picos.includes(x) }];
    });
  }
}

function simetriaDe(f: F, w: number): Analisis['simetria'] {
  const pares = Array.from({ length: 24 }, (_, i) => {
    const x = (w * (i + 0.3819660112501051)) / 24;
    return [f(x), f(-x)] as const;
  });
  if (pares.some(([p, q]) => Number.isFinite(p) !== Number.isFinite(q))) return null;
  const sanos = pares.filter(([p]) => Number.isFinite(p));
  const cerca = (a: number, b: number): boolean => Math.abs(a - b) <= 1e-11 * Math.max(Math.abs(a), Math.abs(b));
  if (sanos.length < 3) return null;
  if (sanos.every(([p, q]) => cerca(p, q))) return 'par';
  return sanos.every(([p, q]) => cerca(p, -q)) ? 'impar' : null;
}

/** Everything that a study of f on [a, b] tells, in numbers. `polos`: where its formula may have some. */
export const analiza = (
  f: F,
  a: number,
  b: number,
  derivadas: Derivadas | null = null,
  polos: readonly number[] = [],
): Analisis => new Analiza(f, a, b, derivadas, polos).todo();
