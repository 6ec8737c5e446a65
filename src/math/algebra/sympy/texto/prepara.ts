import { EvalError } from '../../../../core/comun/errores';
import type { GrafoHoja } from '../../../../core/documento/tipos';
import { Evaluator } from '../../../../core/evaluador';
import { esConstanteJunto } from '../../../../core/evaluador/constante-o-letra';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { type Fn, isFn, isNumber, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { loQueVale, soloAbajo } from '../../../../core/evaluador/variables';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { conOtrosNombres } from '../../../../core/lenguaje/renombra';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { simbolosDe } from '../../../../core/unidades/dimension';
import { fraccionDe } from '../../../../core/unidades/numero';
import type { Quantity } from '../../../../core/unidades/tipos';
import type { Preparada } from '../tipos';
import { aPy, type OpcionesTexto } from './imprime';
import { CONSTANTES_PY, nombrePy, RESERVADOS_PY } from './nombres';
import { conNumeroE } from './numero-e';
import { separaPegadas } from './pegadas';
import { numeroPy, valorAPy } from './valores';

export interface ConUnidad {
  nombre: string;
  valor: Quantity;
  /** No variable of the sheet but a constant of physics. */
  constante?: true;
}

/** Where a formula stands. Without it nothing comes from a sheet. */
export type Lugar =
  | {
      doc?: { graph: Pick<GrafoHoja, 'scopeFor'> & Partial<Pick<GrafoHoja, 'definitions' | 'nodes'>> } | null;
      id?: string;
      /** Receives the values that have units, which then stay letters; without it they lose them. */
      conUnidades?: ConUnidad[];
      /** Functions whose names are letters in this formula. */
      comoLetras?: readonly string[];
      /** Receives the letters of functions that the sheet gives a value only below the function. */
      debajo?: Map<string, string>;
      /** Values that have units are received, but enter as their number in SI. */
      enSI?: boolean;
      /** Receives the letters of the formula that entered as the number that they are above. */
      entran?: Set<string>;
    }
  | null
  | undefined;

export interface OpcionesPrepara {
  /** Names that stay letters whatever the sheet says. */
  excluir?: Iterable<string>;
  /** Names bound by what is being translated: neither looked up nor counted as free. */
  bound?: Iterable<string>;
  varEDO?: string;
  incognitas?: Readonly<Record<string, string>>;
}

function ambitoDe(region: Lugar): Ambito | null {
  const graph = region?.doc?.graph;
  return graph && region?.id ? graph.scopeFor(region.id) : null;
}

export type Busca = (nombre: string) => Valor | undefined;

/** What a place of the sheet sees; a name that cannot be read from there has no value. */
export const miraHoja = (region: Lugar): Busca => loQueVale(ambitoDe(region));

/** A magnitude as it is written in a formula, in SI. */
function comoNodo({ si, dim }: Quantity): Nodo {
  const num: Nodo = { type: 'num', value: Math.abs(si) };
  const numero: Nodo = si < 0 ? { type: 'group', arg: { type: 'neg', arg: num } } : num;
  return simbolosDe(dim).reduce<Nodo>((left, [name, exponente]) => {
    const unidad: Nodo = { type: 'id', name, unitHint: true };
    const right: Nodo =
      exponente === 1 ? unidad : { type: 'pow', base: unidad, exp: { type: 'num', value: exponente } };
    return { type: 'bin', op: '*', left, right, implicit: true };
  }, numero);
}

/** The formula of a function for its arguments, with what its letters were worth where it was written. */
export function enLlamada({ params, body, scope }: Fn, args: readonly Nodo[], aqui: Ambito): Nodo {
  const alli = loQueVale(scope);
  const va = (n: Nodo): Nodo => {
    if (n.type !== 'id' || n.unitHint) return conHijos(n, va);
    const cual = params.indexOf(n.name);
    if (cual >= 0) return { type: 'group', arg: args[cual]! };
    const suyo = alli(n.name);
    return suyo && isQuantity(suyo) && suyo !== aqui.get(n.name) ? { type: 'group', arg: comoNodo(suyo) } : n;
  };
  return { type: 'group', arg: va(body) };
}

/** A constant of physics enters only when it is a pure number: the c of ax² + bx + c is no speed of light. */
const sinDimension = (nombre: string): Quantity | undefined => {
  const valor = constanteFisica(nombre);
  return valor?.isDimensionless() ? valor : undefined;
};

/** Whole numbers, and what counts with them alone. */
const DE_ENTEROS = /^(?:[\d\s()*,+/-]|\b(?:factorial|binomial|gcd|lcm|Mod)\b)+$/;

/** Sums, products and fractions of whole numbers: 10^-5 is a decimal that is written shorter, and 5/100 a percentage. */
const DE_FRACCIONES = /^(?!.*\/\(*10{2,}\b)(?:[\d\s()+/-]|\*(?!\*))+$/;

/** A longer denominator is read by nobody: 1,05^20 is 2,6533. */
const MAX_DENOMINADOR = 1e6;

/**
 * b := 7^20 as it is written: its value has lost the last digits, and b mod 10 asks for them. a := 1/2 is no 0,5 either, or
 * a + 1/3 would be a decimal. Null for what says the same as its value, and for 6,022·10²³, which has no other digits.
 */
function comoSeEscribio(nombre: string, valor: Valor, region: Lugar): string | null {
  const graph = region?.doc?.graph;
  if (!isNumber(valor) || Number.isSafeInteger(valor.si)) return null;
  const id = graph?.definitions?.().find((d) => d.name === nombre && d.value === valor)?.id;
  const st = id === undefined ? undefined : graph!.nodes?.get(id)?.statement;
  if (st?.type !== 'define' || st.params || !st.expr) return null;
  try {
    const { python } = preparaExpresion(st.expr, { doc: region!.doc, id });
    return (Number.isInteger(valor.si) ? DE_ENTEROS : DE_FRACCIONES).test(python) ? python : null;
  } catch {
    // what the engine doesn't know is the number that it came to
    return null;
  }
}

/** Parts the name that a letter has in a function from the function's own. No formula can be written with it. */
const DE = '@';

/** Gathers, name by name, what the sheet puts in the place of the letters. */
class Preparacion {
  /** Letters of functions, which keep the values that they had where their function was written. */
  private readonly deFunciones = new Map<string, Valor>();
  readonly sustituidas: Record<string, string> = {};
  readonly fns: Record<string, Fn> = {};
  readonly libres = new Set<string>();
  readonly letras = new Set<string>();
  private readonly enDecimales = new Map<string, string>();
  private readonly deFisica = new Set<string>();

  private readonly deHoja: Busca;
  private readonly conUnidades: ConUnidad[] | undefined;
  private readonly debajo: Map<string, string>;

  constructor(
    private readonly region: Lugar,
    /** The names that stand in the formula itself. */
    private readonly escritas: ReadonlySet<string>,
    /** Names that stay letters. */
    private readonly fijas: Set<string>,
  ) {
    this.deHoja = miraHoja(region);
    this.conUnidades = region?.conUnidades;
    this.debajo = region?.debajo ?? new Map();
  }

  readonly valorDe: Busca = (nombre) =>
    this.debajo.has(nombre) ? undefined : (this.deFunciones.get(nombre) ?? this.deHoja(nombre));

  /** What the sheet calculates with, in the formula of a function too. */
  conFunciones(ambito: Ambito): Ambito {
    if (this.deFunciones.size + this.debajo.size === 0) return ambito;
    const get: Busca = (n) => (this.debajo.has(n) ? undefined : (this.deFunciones.get(n) ?? ambito.get(n)));
    return { get, hint: (n) => ambito.hint?.(n) };
  }

  /** To be called once everything is looked at: a letter of the formula may stand in a power of a function. */
  acorta(): void {
    for (const [n, texto] of this.enDecimales) if (Object.hasOwn(this.sustituidas, n)) this.sustituidas[n] = texto;
  }

  /** The values that went in, by the names that the sheet has for them. */
  conSuNombre(): Record<string, string> {
    return Object.fromEntries(Object.entries(this.sustituidas).map(([n, texto]) => [n.split(DE)[0], texto]));
  }

  /** (1 + r)^20 with r := 1/20 would be a fraction of fifty digits: there it enters as the decimal that it is. */
  private sinFraccionesLargas(nodo: Nodo): void {
    recorre(nodo, (n) => {
      if (n.type === 'pow')
        for (const [nombre, { si }] of this.fracciones(n.base)) {
          const veces = this.numero(n.exp) ?? Number.POSITIVE_INFINITY;
          const abajo = fraccionDe(this.numero(n.base) ?? si, undefined, MAX_DENOMINADOR)?.q ?? MAX_DENOMINADOR;
          if (abajo ** Math.abs(veces) >= MAX_DENOMINADOR) this.enDecimales.set(nombre, numeroPy(si));
        }
      return undefined;
    });
  }

  private fracciones(n: Nodo): [nombre: string, valor: Quantity][] {
    return [...nombresLibres(n).letras].flatMap((nombre) => {
      const valor = this.valorDe(nombre);
      return valor && isNumber(valor) && !Number.isInteger(valor.si) ? [[nombre, valor]] : [];
    });
  }

  /** What a part of the formula comes to, when all of its letters are numbers. */
  private numero(n: Nodo): number | null {
    try {
      const valor = Evaluator.evaluate(n, { get: (l) => (this.fijas.has(l) ? undefined : this.valorDe(l)) }, {});
      return isNumber(valor) ? valor.si : null;
    } catch {
      return null;
    }
  }

  mira(nodo: Nodo, ligados: ReadonlySet<string>): void {
    this.sinFraccionesLargas(nodo);
    const { letras, funciones } = nombresLibres(nodo, ligados);
    for (const nombre of letras) if (this.esConstante(nombre, letras)) this.deFisica.add(nombre);
    for (const nombre of letras) this.letra(nombre);
    for (const nombre of funciones) this.funcion(nombre);
  }

  /** A law's own constant, k_B or R: it is no unknown. */
  private esConstante(nombre: string, otras: ReadonlySet<string>): boolean {
    if (!this.conUnidades || this.fijas.has(nombre) || this.valorDe(nombre) !== undefined) return false;
    return esConstanteJunto(nombre, [...otras].map(this.valorDe));
  }

  private letra(nombre: string): void {
    if (Object.hasOwn(this.sustituidas, nombre) || this.letras.has(nombre)) return;
    if (!this.fijas.has(nombre) && this.funcion(nombre)) {
      // By its name alone it stands for its formula, in its own letters.
      for (const p of this.fns[nombre]!.params) this.letra(p);
      return;
    }
    const texto = this.fijas.has(nombre) ? null : this.textoDe(nombre);
    // e := 100 m is no base of logarithms
    if (texto === null && this.conUnidades?.some((c) => c.nombre === nombre)) this.fijas.add(nombre);
    if (texto !== null) this.sustituidas[nombre] = texto;
    else if (!this.fijas.has(nombre) && CONSTANTES_PY.has(nombre)) return;
    else {
      this.letras.add(nombre);
      this.libres.add(nombrePy(nombre));
    }
  }

  private textoDe(nombre: string): string | null {
    const constante = this.deFisica.has(nombre) && { constante: true as const };
    const valor = constante ? constanteFisica(nombre) : this.valorDe(nombre);
    if (valor && this.conUnidades && isQuantity(valor) && !valor.isDimensionless()) {
      if (!this.conUnidades.some((c) => c.nombre === nombre)) this.conUnidades.push({ nombre, valor, ...constante });
      return this.region?.enSI ? valorAPy(valor) : null;
    }
    const texto = valor && (comoSeEscribio(nombre.split(DE)[0]!, valor, this.region) ?? valorAPy(valor));
    if (texto) return texto;
    const fisica = valor || CONSTANTES_PY.has(nombre) ? undefined : sinDimension(nombre);
    return fisica ? valorAPy(fisica) : null;
  }

  /** With f(x) := ax², ax is a·x, as where the sheet calculates it. */
  private conLetras(fn: Fn): Fn {
    const definida: Sentencia = {
      type: 'define',
      name: fn.name,
      params: fn.params,
      expr: fn.body,
      unit: null,
      show: false,
    };
    const alli = loQueVale(fn.scope);
    const { st } = separaPegadas(definida, (n) => alli(n) ?? this.valorDe(n));
    return st.type === 'define' && st.expr && st.expr !== fn.body ? { ...fn, body: st.expr } : fn;
  }

  /**
   * The name that a letter or a function goes by in the formula of another function: below a := 2, f(x) := a·x, a := 5 the a
   * of f is 2, and below f(x) := a·x, a := 5 it is a letter. What is asked for is a letter there too, unless it stands
   * outside of f as well.
   */
  private nombreEn(fn: Fn, clave: string, nombre: string): string {
    const suyo = loQueVale(fn.scope)(nombre);
    const pedida = this.fijas.has(nombre);
    const deAqui = suyo === undefined && !pedida ? this.valorDe(nombre) : undefined;
    if (deAqui && !isFn(deAqui) && soloAbajo(nombre, fn.scope ?? null)) {
      // there would be two of them: outside of f it stays a letter too
      delete this.sustituidas[nombre];
      this.debajo.set(nombre, fn.name);
    }
    if (suyo === undefined || (pedida ? !this.escritas.has(nombre) : suyo === this.valorDe(nombre))) return nombre;
    if (this.conUnidades && !this.region?.enSI && isQuantity(suyo) && !suyo.isDimensionless()) {
      // it stays a letter, of which there can be one alone
      if (this.escritas.has(nombre) || this.letras.has(nombre) || Object.hasOwn(this.sustituidas, nombre)) {
        throw new EvalError(
          `«${fn.name}» se escribió con otro valor de «${nombre}» que el de ahora, y aquí harían falta los dos. Ponle otro nombre a uno de ellos.`,
        );
      }
      this.deFunciones.set(nombre, suyo);
      return nombre;
    }
    if (!isFn(suyo) && !valorAPy(suyo)) return nombre;
    const propio = `${nombre}${DE}${clave}`;
    this.deFunciones.set(propio, suyo);
    return propio;
  }

  /** A function of the sheet, with the names and functions that its own formula uses. False when it is none. */
  private funcion(nombre: string): boolean {
    if (Object.hasOwn(this.fns, nombre)) return true;
    const fn = this.valorDe(nombre);
    if (!fn || !isFn(fn)) return false;
    this.fns[nombre] = fn;
    if (fn.esPrograma) return true;
    const params = new Set(fn.params);
    const escrita = this.conLetras(fn);
    const conE = conNumeroE(escrita.body, params.has('e') ? undefined : loQueVale(fn.scope)('e'));
    const body = conOtrosNombres(conE, params, (n) => this.nombreEn(fn, nombre, n));
    this.fns[nombre] = { ...escrita, body };
    this.mira(body, params);
    return true;
  }
}

/** An expression in engine text, with the sheet's values in the place of its names. */
export function preparaExpresion(nodo: Nodo, region: Lugar, opciones: OpcionesPrepara = {}): Preparada & OpcionesTexto {
  const ligados = new Set(opciones.bound);
  const fijas = new Set([...(opciones.excluir ?? []), ...(region?.comoLetras ?? []), ...ligados]);
  const escritas = new Set<string>();
  recorre(nodo, (n) => void (n.type === 'id' && !n.unitHint && escritas.add(n.name)));
  const p = new Preparacion(region, escritas, fijas);
  p.mira(nodo, ligados);
  p.acorta();
  for (const n of escritas) {
    if (Object.hasOwn(p.sustituidas, n) && isQuantity(p.valorDe(n))) region?.entran?.add(n);
  }
  const { varEDO, incognitas } = opciones;
  const ambito = ambitoDe(region);
  const calcula = ambito ? (n: Nodo) => Evaluator.evaluate(n, p.conFunciones(ambito), {}) : undefined;
  const texto: OpcionesTexto = { sub: p.sustituidas, fns: p.fns, varEDO, incognitas, letras: fijas, calcula };
  return {
    ...texto,
    python: aPy(nodo, texto),
    libres: [...p.libres].filter((n) => !RESERVADOS_PY.has(n)),
    sustituidas: p.conSuNombre(),
    fns: p.fns,
  };
}
