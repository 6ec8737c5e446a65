import { ErrorDimensional, EvalError, NecesitaSimbolico } from '../../comun/errores';
import { coma, menos } from '../../comun/texto';
import { aEscalones, dobleExp, gaussLegendre, porGauss } from '../../numerico/cuadratura';
import { describe } from '../../unidades/describe';
import { dimEq, dimIsZero, dimMul } from '../../unidades/dimension';
import { cifras } from '../../unidades/formato';
import { Quantity } from '../../unidades/tipos';
import { avisa, type Contexto } from '../contexto';
import { isQuantity } from '../valores';
import { type FuncionReal, lugar, magnitud } from './punto';

const PIEZAS = 64;
const HONDO = 32;
/** Evaluations that one integral may spend. */
const TOPE = 1_000_000;
const AUREO = 0.6180339887498949;
const AL_MOTOR = 'pásala al motor simbólico con «→»';
const { abs, max } = Math;

/** A piece with the values at its ends and middle, and Simpson's estimate. */
interface Pieza {
  a: number;
  b: number;
  fa: number;
  fm: number;
  fb: number;
  s: number;
}
const simpson = (p: Omit<Pieza, 's'>, de = (y: number): number => y): number =>
  ((p.b - p.a) / 6) * (de(p.fa) + 4 * de(p.fm) + de(p.fb));
const pieza = (a: number, b: number, fa: number, fm: number, fb: number): Pieza => ({
  a,
  b,
  fa,
  fm,
  fb,
  s: simpson({ a, b, fa, fm, fb }),
});

/** Integrals being calculated: those inside others are asked for hundreds of times. */
let abiertas = 0;

export interface Integrando {
  /** It is an integral itself. */
  multiple?: boolean;
  /** False: where it is 0 in many places it is 0 between them. */
  seApaga?: boolean;
}

/** The definite integral between two limits of the same class, with the units of f times the variable. */
export function integralNum(
  f: FuncionReal,
  a: Quantity,
  b: Quantity,
  ctx: Contexto,
  { multiple = false, seApaga = true }: Integrando = {},
): Quantity {
  const [desde, hasta] = limites(a, b);
  if (!Number.isFinite(desde.si) || !Number.isFinite(hasta.si)) throw new NecesitaSimbolico();
  const dentro = abiertas > 0;
  const integral = new Integral(f, desde, hasta.si, ctx, seApaga, dentro || multiple);
  abiertas++;
  try {
    return (dentro || multiple ? integral.deUnaVez() : null) ?? integral.calcula();
  } finally {
    abiertas--;
  }
}

/** A plain zero takes the class of the other limit, but beside °C it could be 0 K or 0 °C. */
function limites(a: Quantity, b: Quantity): [Quantity, Quantity] {
  if (dimEq(a.dim, b.dim, true)) return [a, b];
  const ceroDe = (z: Quantity, otro: Quantity): boolean => z.si === 0 && dimIsZero(z.dim) && !otro.unit?.offset;
  if (ceroDe(a, b)) return [lugar(b, 0), b];
  if (ceroDe(b, a)) return [a, lugar(a, 0)];
  throw new ErrorDimensional(
    `Los límites de integración deben ser de la misma clase (llegaron ${describe(a)} y ${describe(b)}).`,
  );
}

/** Adaptive Simpson on fixed, slightly uneven pieces, with tolerances measured against the integral of |f|. */
class Integral {
  private readonly a: number;
  private readonly largo: number;
  private clase: Quantity | null = null;
  private gastadas = 0;
  /** The largest |f| at the first places. */
  private escala = Number.POSITIVE_INFINITY;
  /** An end has no finite value. */
  private sinValor = false;
  /** Error of the pieces that could not be halved any further. */
  private sinGarantia = 0;
  private absoluta = 0;
  /** What the first look took the integral of |f| for. */
  private talla = 0;
  /** The largest |f| of those pieces, and where. */
  private cima = { alto: 0, x: 0 };

  constructor(
    private readonly f: FuncionReal,
    private readonly desde: Quantity,
    private readonly b: number,
    private readonly ctx: Contexto,
    private readonly seApaga: boolean,
    /** One of several, each asked for at every place of the next. */
    private readonly varias: boolean,
  ) {
    this.a = desde.si;
    this.largo = b - this.a;
  }

  /**
   * The integral of a function that is infinite at an end and still converges, as 1/√x: by a rule whose places crowd
   * there. Null where two numbers of places do not agree.
   */
  private conExtremos(): Quantity | null {
    const f = (x: number): number => {
      try {
        return this.valor(x);
      } catch (error) {
        if (error instanceof EvalError) return Number.NaN;
        throw error;
      }
    };
    const [una, otra] = [96, 192].map((n) => dobleExp(f, this.a, this.b, n)) as [number, number];
    return abs(una - otra) <= 1e-6 * abs(otra) ? this.resultado(otra) : null;
  }

  /** Where a peak that the fixed places missed is looked for: around zero and the middle, at every distance. */
  private otrosLugares(): number[] {
    const [desde, hasta] = [Math.min(this.a, this.b), max(this.a, this.b)];
    const distancias = Array.from({ length: 60 }, (_, k) => abs(this.largo) / 2 ** (k / 2));
    const lugares = [0, (desde + hasta) / 2].flatMap((c) => [c, ...distancias.flatMap((d) => [c - d, c + d])]);
    const finos = Array.from({ length: this.varias ? 0 : 2000 }, (_, k) => desde + (hasta - desde) * ((k * AUREO) % 1));
    return [...lugares.filter((x) => x > desde && x < hasta), ...finos];
  }

  /** The integral in parts, cut around a peak that is far narrower than the first pieces; null when there is none. */
  private porElPico(escala: number): Quantity | null {
    let pico = { alto: 0, x: 0 };
    for (const x of this.otrosLugares()) {
      const alto = abs(this.valor(x));
      if (alto > pico.alto) pico = { alto, x };
    }
    if (pico.alto === 0) {
      if (this.seApaga && abiertas === 1)
        avisa(
          this.ctx,
          'integral-nula',
          'En todos los puntos que se miraron la función vale 0. Si en alguno muy estrecho no lo es, parte ahí el intervalo.',
        );
      return null;
    }
    if (pico.alto <= 1e6 * escala) return null;
    // as far from the peak as the function is still worth something
    let ancho = abs(this.largo) * 1e-12;
    const vale = (x: number): boolean => abs(this.valor(x)) > 1e-18 * pico.alto;
    const dentro = (x: number): number => Math.min(max(x, Math.min(this.a, this.b)), max(this.a, this.b));
    while (ancho < abs(this.largo) && (vale(dentro(pico.x + ancho)) || vale(dentro(pico.x - ancho)))) ancho *= 2;
    const signo = this.largo < 0 ? -1 : 1;
    const [desde, hasta] = [pico.x - signo * ancho, pico.x + signo * ancho].map(dentro) as [number, number];
    const alPico = new Integral(this.f, lugar(this.desde, desde), hasta, this.ctx, this.seApaga, this.varias);
    return this.resultado(((this.varias && alPico.deUnaVez()) || alPico.calcula()).si);
  }

  /** The integral of a smooth function, as soon as two rules of Gauss agree on it; null elsewhere. */
  deUnaVez(): Quantity | null {
    if (this.largo === 0) return null;
    const suma = (n: number): [valor: number, talla: number] => {
      const { x, w } = gaussLegendre(n);
      const y = x.map((xk, k) => w[k]! * this.valor(this.a + (this.largo * (1 + xk)) / 2));
      return [y.reduce((s, v) => s + v, 0), y.reduce((s, v) => s + abs(v), 0)];
    };
    // Each integral is closer than the one around it, which would else refine what is only its error.
    const tol = 1e-9 / 10 ** abiertas;
    let antes = suma(12)[0];
    for (const n of [20, 32, 48, 64]) {
      const [valor, talla] = suma(n);
      const dif = abs(valor - antes);
      if (dif > 0.1 * talla || (talla === 0 && this.seApaga)) return this.porPartes(tol);
      if ((talla > 0 || !this.seApaga) && dif <= tol * talla) {
        return this.resultado(abs(valor) <= 8 * Number.EPSILON * talla ? 0 : (valor * this.largo) / 2);
      }
      antes = valor;
    }
    return null;
  }

  /** e^(−x²) from −100 to 100: smooth, but nearly all of it in one place. */
  private porPartes(tol: number): Quantity | null {
    const r = porGauss((x) => this.valor(x), this.a, this.b, tol);
    return r?.talla ? this.resultado(abs(r.valor) <= 8 * Number.EPSILON * r.talla ? 0 : r.valor) : null;
  }

  calcula(): Quantity {
    const fa = this.enExtremo(this.a, this.b);
    if (this.largo === 0) return this.resultado(0);
    const piezas = this.piezas(fa);
    const enExtremos = this.sinValor ? this.conExtremos() : null;
    if (enExtremos) return enExtremos;
    const escala = max(...piezas.flatMap((p) => [abs(p.fa), abs(p.fm), abs(p.fb)]));
    if (!Number.isFinite(escala)) {
      throw new EvalError(
        `La función no tiene un valor finito en algún punto entre los límites: la integral numérica no se puede hacer así. Si es impropia, ${AL_MOTOR}.`,
      );
    }
    this.escala = escala;
    const talla = piezas.reduce((s, p) => s + abs(simpson(p, abs)), 0);
    const delPico = escala < 1e-100 ? this.porElPico(escala) : null;
    if (delPico) return delPico;
    let valor = this.pasada(piezas, talla);
    // A narrow peak in wide pieces: the first look took it for much more than it is.
    if (this.absoluta < talla / 8) valor = this.pasada(piezas, this.absoluta);
    this.revisa(valor);
    // What the rounding of |f| alone would leave is nothing: the sine over a whole turn.
    return this.resultado(abs(valor) <= 8 * Number.EPSILON * this.absoluta ? 0 : valor);
  }

  private resultado(valor: number): Quantity {
    return new Quantity(valor, dimMul(this.clase!.dim, this.desde.dim));
  }

  private valor(x: number): number {
    const v = magnitud(this.f(lugar(this.desde, x)));
    this.clase ??= v;
    return v.si;
  }

  /** A place of the variable as the user counts it. */
  private mostrado(x: number): number {
    return lugar(this.desde, x).value();
  }

  /** An evaluation that counts. */
  private gasta(x: number): number {
    if (++this.gastadas > TOPE) {
      throw new EvalError(
        `La integral numérica necesita demasiados puntos (más de un millón): la función oscila o salta muy deprisa entre esos límites. Parte el intervalo en trozos, o ${AL_MOTOR}.`,
      );
    }
    return this.valor(x);
  }

  private infinita(x: number): EvalError {
    const cerca = abs(x) < 1e-6 * abs(this.largo) ? 0 : x;
    return new EvalError(
      `La función se hace infinita cerca de x ≈ ${menos(coma(cifras(this.mostrado(cerca), 4)))}: la integral es impropia y la numérica no sirve. Pásala al motor simbólico con «→», que dice si converge o diverge.`,
    );
  }

  /** The value at an end. Where there is none, the growth just inside tells whether the integral converges. */
  private enExtremo(x: number, otro: number): number {
    try {
      const v = this.f(lugar(this.desde, x));
      if (isQuantity(v) && Number.isFinite(v.si)) {
        this.clase ??= v;
        return v.si;
      }
    } catch (error) {
      if (!(error instanceof EvalError)) throw error;
    }
    this.sinValor = true;
    const largo = otro - x;
    const [f1, f2] = [1e-6, 1e-8].map((h) => abs(this.valor(x + h * largo)));
    const p = Math.log(f2! / f1!) / Math.log(100);
    if (Number.isFinite(p) && p >= 0.95) {
      const exponente = p > 1.05 ? `^${Number(p.toFixed(1))}` : '';
      throw new EvalError(
        `La función se hace infinita en x = ${coma(String(Number(this.mostrado(x).toPrecision(10))))}, un extremo de la integral, como 1/x${exponente}: así la integral impropia DIVERGE y no hay número que dar. Con «→» el motor simbólico lo confirma.`,
      );
    }
    return this.valor(x + 1e-10 * largo);
  }

  private piezas(fa: number): Pieza[] {
    // Always the same uneven places, so that no period hides and every recalculation gives the same number.
    const x = Array.from({ length: PIEZAS + 1 }, (_, k) => {
      if (k === 0) return this.a;
      if (k === PIEZAS) return this.b;
      return this.a + (this.largo * (k + 0.5 * (((k * AUREO) % 1) - 0.5))) / PIEZAS;
    });
    const y = x.map((xk, k) => {
      if (k === 0) return fa;
      return k === PIEZAS ? this.enExtremo(this.b, this.a) : this.gasta(xk);
    });
    return x.slice(1).map((b, k) => pieza(x[k]!, b, y[k]!, this.gasta((x[k]! + b) / 2), y[k + 1]!));
  }

  private pasada(piezas: readonly Pieza[], talla: number): number {
    const tolerancia = 1e-10 * max(talla, 1e-290);
    this.talla = talla;
    this.sinGarantia = 0;
    this.absoluta = 0;
    return piezas.reduce((s, p) => s + this.refina(p, (tolerancia * abs(p.b - p.a)) / abs(this.largo), HONDO), 0);
  }

  private refina(p: Pieza, tolerancia: number, hondo: number): number {
    const m = (p.a + p.b) / 2;
    const izq = pieza(p.a, m, p.fa, this.gasta((p.a + m) / 2), p.fm);
    const der = pieza(m, p.b, p.fm, this.gasta((m + p.b) / 2), p.fb);
    const dif = izq.s + der.s - p.s;
    // Not a number: there is nothing to refine, and the result is refused as a whole.
    const bien = !(abs(dif) > 15 * tolerancia);
    const y = [p.fa, izq.fm, p.fm, der.fm, p.fb];
    const escalones = bien && hondo > 0 && aEscalones((x) => this.gasta(x), p.a, p.b, y, 1000 * tolerancia);
    if ((!bien || escalones) && hondo > 0) {
      // the higher half first: over a pole the other one would take the whole allowance before anybody has seen it
      const mitades = simpson(izq, abs) < simpson(der, abs) ? [der, izq] : [izq, der];
      return mitades.reduce((s, mitad) => s + this.refina(mitad, tolerancia / 2, hondo - 1), 0);
    }
    this.absoluta += abs(izq.s) + abs(der.s);
    if (!bien) {
      this.sinGarantia += abs(dif) / 15;
      const alto = max(abs(p.fa), abs(izq.fm), abs(p.fm), abs(der.fm), abs(p.fb));
      if (alto > this.cima.alto) this.cima = { alto, x: m };
      this.revisaCima(max(this.talla, this.absoluta));
    }
    return izq.s + der.s + dif / 15;
  }

  /** Refuses a function that goes on growing where no piece can be halved any further, unless that hardly counts. */
  private revisaCima(valor: number): void {
    const seDispara = this.cima.alto > 1e4 * max(this.escala, 1e-300);
    if (seDispara && this.sinGarantia > 1e-3 * max(valor, 1e-300)) throw this.infinita(this.cima.x);
  }

  /** Refuses a number that looks right but is not. */
  private revisa(valor: number): void {
    if (!Number.isFinite(valor)) {
      throw new EvalError(
        `La integral numérica no dio un número finito entre esos límites. Si la función se dispara ahí, ${AL_MOTOR}.`,
      );
    }
    const error = this.sinGarantia;
    const estimado = `el error estimado es de ±${coma(cifras(error, 2))}`;
    const referencia = max(abs(valor), this.absoluta, 1e-300);
    this.revisaCima(abs(valor));
    if (error > 1e-2 * referencia) {
      throw new EvalError(
        `La integral numérica no converge entre esos límites (la función oscila o salta demasiado): ${estimado}. Parte el intervalo en trozos, o ${AL_MOTOR}.`,
      );
    }
    if (error > 1e-7 * referencia) {
      avisa(
        this.ctx,
        'integral',
        `La integral numérica no llegó a la precisión de siempre en algún tramo: ${estimado}.`,
      );
    }
  }
}
