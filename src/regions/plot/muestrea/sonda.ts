import { ErrorDimensional } from '../../../core/comun/errores';
import { conSusVueltas } from '../../../core/evaluador/como-formula';
import type { Ambito, Contexto } from '../../../core/evaluador/contexto';
import { evaluate, MAX_GASTO } from '../../../core/evaluador/despacho';
import { compilaReal, type FuncionReal } from '../../../core/evaluador/real';
import { isComplex, isFn, isMatrix, isQuantity, type Valor } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { format } from '../../../core/unidades/formato';
import { quantity, scalar } from '../../../core/unidades/magnitud';
import { parseUnit } from '../../../core/unidades/registro';
import type { Quantity, Unit } from '../../../core/unidades/tipos';
import { avisoDeDatos, datosLlanos } from '../../../math/formulas/dato-llano';
import {
  enSuMedida,
  gradosJuntoA,
  seMide,
  type UnidadDicha,
  unidadPorSuLetra,
  unidadQueFalta,
} from '../../../math/formulas/unidad-de-variable';
import type { Lugar } from '../tipos';

/** Node evaluations that the curves of one plot may spend without the compiler: it is computed again at every step. */
const PRESUPUESTO = 6e5;
const MAX_MS = 250;
/** One point that costs more than this part of it leaves room for few. */
const MINIMO = 24;
/** Failing places that the evaluator is asked about, for their reason. */
const PREGUNTAS = 3;

/** One number for each local name. */
export type Lugares = [a?: number, b?: number, c?: number];

export const nuevoGasto = (): { n: number } => ({ n: MAX_GASTO - PRESUPUESTO });

/** An expression asked at many places. It remembers what went wrong first and in which unit it answers. */
export class Sonda {
  err: string | null = null;
  /** The kind of a value that is no number. */
  tipoMal: string | null = null;
  /** There it has no real value: √(x − 50) before its 50. */
  imaginaria = false;
  /** What went wrong first is a clash of units. */
  chocan = false;
  /** Its values have half a power of a unit. */
  conRaiz = false;
  unidad = '';
  medida: { factor: number; offset: number } | undefined;
  private readonly rapida: FuncionReal | null;
  private readonly valores: Valor[] = [];
  private readonly conLocales: Ambito;
  private readonly ctx: Contexto;
  private preguntas = PREGUNTAS;
  private conUnidad = false;
  /** What one evaluation cost. */
  private coste = 0;

  constructor(
    readonly nodo: Nodo,
    { ambito, ctx }: Pick<Lugar, 'ambito' | 'ctx'>,
    private readonly gasto: { n: number },
    private readonly locales: readonly string[] = [],
    private readonly unidades: Readonly<Record<string, Unit>> = {},
  ) {
    this.rapida = locales.length ? compilaReal(nodo, locales, ambito, ctx, unidades) : null;
    this.ctx = { ...ctx, depth: 1, textoEn: 2, gasto, avisos: undefined };
    this.conLocales = {
      get: (n) => this.valores[locales.indexOf(n)] ?? ambito.get(n),
      isLocal: (n) => locales.includes(n) || (ambito.isLocal?.(n) ?? false),
      hint: (n) => ambito.hint?.(n),
    };
  }

  /** The SI value at a place, given in the units of the local names; NaN where there is none. */
  readonly en = (a = Number.NaN, b = Number.NaN, c = Number.NaN): number => {
    if (!this.rapida) return this.pregunta([a, b, c]);
    const y = this.rapida(a, b, c) * this.vueltas;
    const falta = Number.isFinite(y) ? !this.conUnidad : this.preguntas > 0 && this.err === null;
    if (falta) this.pregunta([a, b, c]);
    return y;
  };

  /** How many places can be asked; fewer than wanted when each of them is dear. */
  caben(n: number, ...en: Lugares): number {
    if (this.rapida) return n;
    this.en(...en);
    // Some functions do a great deal of work in one node. A page that was busy for a moment is asked again.
    let ms = Number.POSITIVE_INFINITY;
    for (let veces = 0; veces < 3 && ms * n > MAX_MS; veces++) {
      const inicio = performance.now();
      this.en(...en);
      ms = Math.min(ms, performance.now() - inicio);
    }
    const parte = Math.min((MAX_GASTO - this.gasto.n) / this.coste, MAX_MS / ms);
    return parte >= n ? n : Math.min(n, Math.max(MINIMO, Math.floor(parte)));
  }

  /** The unit with which a variable that came as a plain number would give a value. */
  unidadQueFalta(): UnidadDicha | null {
    const [variable] = this.locales;
    const falta = variable ? unidadQueFalta(this.nodo, variable, 1.5, this.conLocales, this.ctx) : null;
    return falta && enSuMedida(falta, this.nodo, this.conLocales, this.ctx, variable!);
  }

  /** The same where every value is right and measures something else: an energy over a plain V is no pressure. */
  unidadPorSuLetra(): UnidadDicha | null {
    const [variable] = this.locales;
    const falta = variable ? unidadPorSuLetra(this.nodo, variable, this.conLocales, this.ctx) : null;
    return falta && enSuMedida(falta, this.nodo, this.conLocales, this.ctx, variable!);
  }

  /** The degrees that the variable lacks beside an angle in degrees. */
  gradosQueFaltan(): UnidadDicha | null {
    const [variable] = this.locales;
    return variable ? gradosJuntoA(this.nodo, variable, this.conLocales, this.ctx) : null;
  }

  /** What is said of numbers of the law that lack their unit, where no press writes it. */
  avisoDeDatos(): string | null {
    const [variable] = this.locales;
    const llanos = variable ? datosLlanos(this.nodo, variable, this.conLocales, this.ctx) : null;
    return llanos && avisoDeDatos(llanos);
  }

  private contadas = 0;

  /** By how much a curve counts too many turns: π·d·n below n := 800 rpm. */
  private get vueltas(): number {
    if (this.contadas) return this.contadas;
    this.contadas = 1;
    const uno = conLocales(
      this.conLocales,
      Object.fromEntries(this.locales.map((n) => [n, quantity(1.5, this.unidades[n] ?? '')])),
    );
    try {
      const valor = evaluate(this.nodo, uno, { ...this.ctx, gasto: undefined });
      const contado = conSusVueltas(valor, this.nodo, uno, this.ctx);
      if (isQuantity(valor) && isQuantity(contado) && contado.si / valor.si) this.contadas = contado.si / valor.si;
    } catch {
      // whoever asks for a value hears why there is none
    }
    return this.contadas;
  }

  private pregunta(v: readonly number[]): number {
    this.preguntas--;
    const antes = this.gasto.n;
    for (const [i, n] of this.locales.entries()) {
      const u = Object.hasOwn(this.unidades, n) ? this.unidades[n] : undefined;
      this.valores[i] = u ? quantity(v[i]!, u) : scalar(v[i]!);
    }
    try {
      const valor = conSusVueltas(evaluate(this.nodo, this.conLocales, this.ctx), this.nodo, this.conLocales, this.ctx);
      this.coste = Math.max(this.coste, this.gasto.n - antes);
      if (isQuantity(valor)) return this.mide(valor);
      if (isComplex(valor)) this.imaginaria = true;
      else this.tipoMal ??= isMatrix(valor) ? 'una matriz' : isFn(valor) ? 'una función' : 'otro tipo de valor';
    } catch (error) {
      this.chocan ||= this.err === null && error instanceof ErrorDimensional;
      this.err ??= motivo(error);
    }
    return Number.NaN;
  }

  private mide(q: Quantity): number {
    if (!this.conUnidad && Number.isFinite(q.si)) {
      this.conUnidad = true;
      this.conRaiz = !seMide(q);
      const { unidad, unidadCruda } = format(q);
      this.unidad = unidad;
      if (unidadCruda) {
        const { factor, offset } = parseUnit(unidadCruda);
        this.medida = { factor, offset };
      }
    }
    return q.si;
  }
}

const motivo = (error: unknown): string => {
  if (!(error instanceof Error)) return String(error);
  if (error.name !== 'NecesitaSimbolico') return error.message;
  return 'Esto lo responde el motor simbólico, y la gráfica solo dibuja números.';
};
