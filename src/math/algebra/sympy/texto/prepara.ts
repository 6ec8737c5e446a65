import type { GrafoHoja } from '../../../../core/documento/tipos';
import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { type Fn, isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import type { Dim, Quantity } from '../../../../core/unidades/tipos';
import type { Preparada } from '../tipos';
import { type Busca, buscaEn, comoSeDefinio } from './como-se-definio';
import { aPy, type OpcionesTexto } from './imprime';
import { CONSTANTES_PY, nombrePy, RESERVADOS_PY } from './nombres';
import { separaPegadas } from './pegadas';
import { valorAPy } from './valores';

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
      /** Values that have units are received, but enter as their number in SI. */
      enSI?: boolean;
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

/** What a place of the sheet sees; a name that cannot be read from there has no value. */
export function miraHoja(region: Lugar): Busca {
  const busca = buscaEn(ambitoDe(region));
  return (nombre) => {
    const valor = busca(nombre);
    return valor && isFn(valor) ? comoSeDefinio(valor, busca) : valor;
  };
}

/** A constant of physics enters only when it is a pure number: the c of ax² + bx + c is no speed of light. */
const sinDimension = (nombre: string): Quantity | undefined => {
  const valor = constanteFisica(nombre);
  return valor?.isDimensionless() ? valor : undefined;
};

/** Letters that are a constant beside a quantity of some kind, and anything else without it: PV = nRT, V = R·I. */
const JUNTO_A: Readonly<Record<string, readonly Dim[]>> = {
  R: [D.temperatura, parseUnit('mol').dim],
  G: [D.masa],
};

/** Gathers, name by name, what the sheet puts in the place of the letters. */
class Preparacion {
  readonly sustituidas: Record<string, string> = {};
  readonly fns: Record<string, Fn> = {};
  readonly libres = new Set<string>();
  readonly letras = new Set<string>();
  private readonly deFisica = new Set<string>();

  constructor(
    private readonly valorDe: (nombre: string) => Valor | undefined,
    /** Names that stay letters. */
    private readonly fijas: Set<string>,
    private readonly conUnidades: ConUnidad[] | undefined,
    private readonly enSI = false,
  ) {}

  mira(nodo: Nodo, ligados: ReadonlySet<string>): void {
    const { letras, funciones } = nombresLibres(nodo, ligados);
    for (const nombre of letras) if (this.esConstante(nombre, letras)) this.deFisica.add(nombre);
    for (const nombre of letras) this.letra(nombre);
    for (const nombre of funciones) this.funcion(nombre);
  }

  /** A law's own constant, k_B or R: it is no unknown. */
  private esConstante(nombre: string, otras: ReadonlySet<string>): boolean {
    const junto = Object.hasOwn(JUNTO_A, nombre) ? JUNTO_A[nombre] : undefined;
    if (!this.conUnidades || this.fijas.has(nombre) || !(junto || nombre.includes('_'))) return false;
    if (!constanteFisica(nombre) || this.valorDe(nombre) !== undefined) return false;
    return (
      !junto ||
      [...otras].some((n) => {
        const v = this.valorDe(n);
        return v !== undefined && isQuantity(v) && junto.some((dim) => dimEq(v.dim, dim, true));
      })
    );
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
      return this.enSI ? valorAPy(valor) : null;
    }
    const texto = valor && valorAPy(valor);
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
    const { st } = separaPegadas(definida, this.valorDe);
    return st.type === 'define' && st.expr && st.expr !== fn.body ? { ...fn, body: st.expr } : fn;
  }

  /** A function of the sheet, with the names and functions that its own formula uses. False when it is none. */
  private funcion(nombre: string): boolean {
    if (Object.hasOwn(this.fns, nombre)) return true;
    const fn = this.valorDe(nombre);
    if (!fn || !isFn(fn)) return false;
    this.fns[nombre] = fn.esPrograma ? fn : this.conLetras(fn);
    if (!fn.esPrograma) this.mira(this.fns[nombre]!.body, new Set(fn.params));
    return true;
  }
}

/** An expression in engine text, with the sheet's values in the place of its names. */
export function preparaExpresion(nodo: Nodo, region: Lugar, opciones: OpcionesPrepara = {}): Preparada & OpcionesTexto {
  const ligados = new Set(opciones.bound);
  const fijas = new Set([...(opciones.excluir ?? []), ...(region?.comoLetras ?? []), ...ligados]);
  const p = new Preparacion(miraHoja(region), fijas, region?.conUnidades, region?.enSI);
  p.mira(nodo, ligados);
  const { varEDO, incognitas } = opciones;
  const ambito = ambitoDe(region);
  const calcula = ambito ? (n: Nodo) => Evaluator.evaluate(n, ambito, {}) : undefined;
  const texto: OpcionesTexto = { sub: p.sustituidas, fns: p.fns, varEDO, incognitas, letras: fijas, calcula };
  return {
    ...texto,
    python: aPy(nodo, texto),
    libres: [...p.libres].filter((n) => !RESERVADOS_PY.has(n)),
    sustituidas: p.sustituidas,
    fns: p.fns,
  };
}
