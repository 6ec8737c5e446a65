import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { letrasDe } from '../lenguaje/letras';
import {
  conUnidades,
  esMarcado,
  type Factor,
  type Medida,
  medidasDe,
  type Simbolo,
  simboloDe,
} from '../lenguaje/medidas';
import { freeNames } from '../lenguaje/nombres';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { cocienteDe } from '../unidades/de-libro';
import { dimIsZero, dimMul, dimPow, SIN_DIMENSION } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { resolveSym } from '../unidades/lee';
import type { Dim } from '../unidades/tipos';
import type { Ambito } from './contexto';
import { esCorriente } from './corrientes';
import { evaluate } from './despacho';
import { isQuantity } from './valores';
import { variableOFallo } from './variables';

/** Products of units as books write them. Two other letters that have values are a product: C·V², m·g. */
const PRODUCTOS = new Set('N·m N·s J·s W·h A·h A·s W·s V·A V·s C·m m·K K·m A·m^2 T·m^2 N·m^2'.split(' '));

/** What a statement stands in: the sheet above it, and the names that it binds itself. */
class Lugar {
  private readonly ligados: readonly string[] | null;
  constructor(
    s: Sentencia,
    private readonly ambito: Ambito | null,
  ) {
    this.ligados = s.type === 'define' ? s.params : null;
  }

  liga = (nombre: string): boolean =>
    this.ligados?.includes(nombre) === true || this.ambito?.isLocal?.(nombre) === true;

  private vale = (nombre: string): boolean => variableOFallo(nombre, this.ambito, null) !== undefined;

  /** Whether the sheet has another meaning for a unit's name: its own value, or those of its letters. */
  tapa = (nombre: string): boolean =>
    this.vale(nombre) || (!esCorriente(nombre) && letrasDe(nombre)?.every(this.vale) === true);

  /** In a function a letter that is a plain number is no unit: its body is worked out elsewhere. */
  esNumero(nombre: string): boolean {
    const valor = this.ligados && variableOFallo(nombre, this.ambito, null);
    return isQuantity(valor) && valor.isDimensionless();
  }

  /** What a factor measures as the sheet reads it; null when that is not known here. */
  dim(nodo: Nodo): Dim | null {
    if ([...freeNames(nodo).vars].some(this.liga)) return null;
    try {
      // (3 m)²: what is inside has measures of its own
      const s = conMedidas({ type: 'eval', expr: nodo, unit: null, bare: true }, this.ambito);
      const valor = s.type === 'eval' && evaluate(s.expr, this.ambito, {});
      return valor && isQuantity(valor) ? valor.dim : null;
    } catch {
      return null;
    }
  }
}

const dimDeUnidad = ({ nombre, exponente }: Simbolo): Dim => dimPow(resolveSym(nombre)!.dim, exponente);
const dimDeUnidades = (simbolos: readonly Simbolo[]): Dim => simbolos.map(dimDeUnidad).reduce(dimMul, SIN_DIMENSION);

/** Whether a class has a name for what measures so; null when that is not known. */
const tieneNombre = (dim: Dim | null): boolean | null => dim && (dimIsZero(dim, true) || magnitudDe(dim) !== '');

/** Whether a whole product measures something, with some of its factors as units. */
function mideAlgo(producto: readonly Factor[], unidades: ReadonlySet<Nodo>, lugar: Lugar): boolean | null {
  let dim: Dim | null = SIN_DIMENSION;
  for (const factor of producto) {
    const simbolo = unidades.has(factor.nodo) ? simboloDe(factor) : null;
    const delaHoja = simbolo ? null : lugar.dim(factor.nodo);
    const suya = simbolo ? dimDeUnidad(simbolo) : delaHoja && dimPow(delaHoja, factor.lado);
    if (!suya) return null;
    dim = dimMul(dim, suya);
  }
  return tieneNombre(dim);
}

const esDeLibro = (simbolos: readonly Simbolo[]): boolean => {
  const [arriba, abajo] = [1, -1].map((lado) =>
    simbolos.filter((s) => s.exponente * lado > 0).map((s) => `${s.nombre}^${s.exponente * lado}`),
  );
  return cocienteDe(arriba!, abajo!, []) === 'de-libro';
};

/** Whether those symbols together are a unit that books write. */
function esCompuesta(simbolos: readonly Simbolo[], lugar: Lugar): boolean {
  const sueltos = simbolos.every((s) => s.bajo === 0 && s.exponente > 0 && lugar.tapa(s.nombre));
  if (!sueltos) return magnitudDe(dimDeUnidades(simbolos)) !== '' || esDeLibro(simbolos);
  return PRODUCTOS.has(simbolos.map((s) => (s.exponente === 1 ? s.nombre : `${s.nombre}^${s.exponente}`)).join('·'));
}

/** How many of the names may be units at all: none is written twice, and few mean the tonne by a t that has a value. */
function hastaDonde({ simbolos }: Medida, lugar: Lugar): number {
  const fin = simbolos.findIndex(
    ({ nombre, escrito }, i) =>
      lugar.liga(nombre) ||
      lugar.esNumero(nombre) ||
      (escrito && lugar.tapa(escrito)) ||
      (lugar.tapa(nombre) &&
        ((nombre.length === 1 && !UNIDADES_DE_LETRA.has(nombre)) ||
          simbolos.slice(0, i).some((s) => s.nombre === nombre))),
  );
  return fin < 0 ? simbolos.length : fin;
}

/** The places at which the unit may end, the longest first: what stands under one stroke goes together. */
function cortes({ simbolos, producto, numero }: Medida, fin: number): number[] {
  const fuera = producto[numero]!.bajo;
  const salida: number[] = [];
  for (let k = fin; k > 0; k--) {
    const [ultimo, siguiente] = [simbolos[k - 1]!, simbolos[k]];
    if (ultimo.bajo === fuera || ultimo.bajo !== siguiente?.bajo) salida.push(k);
  }
  return salida;
}

/** «½ m v²», «2 g (h + d)»: the product goes on with names. */
function siguenNombres({ producto, numero }: Medida, cuantos: number): boolean {
  const siguiente = producto[numero + cuantos + 1];
  if (!siguiente || siguiente.lado !== producto[numero]!.lado) return false;
  const { nodo } = siguiente;
  return nodo.type !== 'call' && freeNames(nodo).vars.size > 0;
}

/** Reads the measures of one statement. */
class Lector {
  private readonly lugar: Lugar;
  constructor(
    private readonly s: Sentencia,
    ambito: Ambito | null,
    private readonly medidas: readonly Medida[],
  ) {
    this.lugar = new Lugar(s, ambito);
  }

  /** Whether the sheet has another meaning for any of its names. */
  seDuda = ({ simbolos }: Medida): boolean => simbolos.some((x) => x.escrito || this.lugar.tapa(x.nombre));

  /** A letter without value may still be what is looked for: 2 kg·a = 10 N. */
  seOculta = ({ nombre, escrito }: Simbolo): boolean =>
    escrito !== undefined || nombre.length > 1 || this.lugar.tapa(nombre);

  private compuesta = (simbolos: readonly Simbolo[], finales: readonly number[]): number | undefined =>
    finales.find((k) => k > 1 && esCompuesta(simbolos.slice(0, k), this.lugar));

  /** How many of the names behind a number are its unit. */
  unidades(medida: Medida): number {
    const { simbolos } = medida;
    if (!medida.aparte || preguntaPorLetra(this.s, medida)) return 0;
    const finales = cortes(medida, hastaDonde(medida, this.lugar));
    if (finales.length === 0) return 0;
    const esSegura = (s: Simbolo): boolean => esMarcado(s.nodo) || !this.lugar.tapa(s.escrito ?? s.nombre);
    const seguras = simbolos.findLastIndex((s, i) => i < finales[0]! && esSegura(s)) + 1;
    const caben = finales.filter((k) => k >= seguras);
    const mide = (k: number): boolean | null => this.mide(medida, k);
    // what follows a chosen unit is the sheet's, unless nothing is measured so
    const elegida = esMarcado(simbolos[0]!.nodo) ? caben.findLast(mide) : undefined;
    const dicha = elegida ?? this.compuesta(simbolos, caben);
    if (dicha) return dicha;
    if (seguras > 0) return caben.find(mide) ?? (mide(caben[0]!) === null ? caben.at(-1)! : caben[0]!);
    return this.letras(medida, finales.at(-1)!);
  }

  /** All its names have a value, and together they are no unit: the first may still be one. */
  private letras(medida: Medida, primera: number): number {
    const { simbolos, producto, numero } = medida;
    const orden = siguenNombres(medida, primera) ? [0, primera] : [primera, 0];
    const conSentido = orden.find((k) => this.mide(medida, k));
    if (conSentido !== undefined) return conSentido;
    // v²/(2 g) has a factor below, and x²/(40 m) a length
    const { nodo, lado } = producto[numero]!;
    if (orden.some((k) => this.mide(medida, k) === null))
      return lado < 0 && nodo.type === 'num' && nodo.value < 10 ? 0 : orden[0]!;
    const sola = producto.length === primera + 1;
    return sola && magnitudDe(dimDeUnidades(simbolos.slice(0, primera))) !== '' ? primera : 0;
  }

  private mide(medida: Medida, cuantas: number): boolean | null {
    const ajenas = this.medidas.flatMap((otra) => (otra === medida ? [] : otra.simbolos));
    const unidades = new Set([...ajenas, ...medida.simbolos.slice(0, cuantas)].map((x) => x.nodo));
    return mideAlgo(medida.producto, unidades, this.lugar);
  }

  /** How many would be its unit if it were read the other way. */
  otra(medida: Medida, leidas: number): number {
    if (leidas > 0) return 0;
    const finales = cortes(medida, hastaDonde(medida, this.lugar));
    return this.compuesta(medida.simbolos, finales) ?? finales.at(-1) ?? 0;
  }
}

/** «2 N =» asks for twice the variable, and «P := 4 l =» for four sides: nobody asks what a measure is worth. */
function preguntaPorLetra(s: Sentencia, { simbolos }: Medida): boolean {
  if ((s.type !== 'eval' && s.type !== 'define') || s.unit || s.expr?.type !== 'bin') return false;
  if (s.expr.right !== simbolos[0]!.nodo || s.expr.left.type !== 'num') return false;
  return s.type === 'eval' ? !s.bare : s.show && simbolos[0]!.nombre === 'l';
}

const hechas = new WeakMap<Sentencia, Map<string, Sentencia>>();

/** The statement with so many of the names behind each number as units. The same answer for the same question. */
function conTantas(s: Sentencia, lector: Lector, medidas: readonly Medida[], cuantas: readonly number[]): Sentencia {
  const clave = cuantas.join();
  const suyas = hechas.get(s) ?? new Map<string, Sentencia>();
  hechas.set(s, suyas);
  let otra = suyas.get(clave);
  if (!otra) {
    const unidades = medidas.flatMap((m, i) => m.simbolos.slice(0, cuantas[i]).filter(lector.seOculta));
    suyas.set(clave, (otra = unidades.length > 0 ? conUnidades(s, unidades) : s));
  }
  return otra;
}

/** The statement with the letters of its measures as the units that they are; the same one where the sheet hides none. */
export function conMedidas(s: Sentencia, ambito: Ambito | null): Sentencia {
  const medidas = medidasDe(s);
  if (!medidas.some((m) => m.aparte)) return s;
  const lector = new Lector(s, ambito, medidas);
  return medidas.some(lector.seDuda)
    ? conTantas(
        s,
        lector,
        medidas,
        medidas.map((m) => lector.unidades(m)),
      )
    : s;
}

/** A measure whose names the sheet knows too. */
export interface Dudosa {
  medida: Medida;
  /** How many of its names were read as units: none where they are the sheet's. */
  unidades: number;
  /** How many are, and the whole statement, in the other reading. */
  otras: number;
  sentencia: Sentencia;
}

/** What stands behind the numbers of a statement and may have been meant otherwise. */
export function medidasDudosas(s: Sentencia, ambito: Ambito | null): Dudosa[] {
  const medidas = medidasDe(s);
  if (medidas.length === 0) return [];
  const lector = new Lector(s, ambito, medidas);
  if (!medidas.some(lector.seDuda)) return [];
  const leidas = medidas.map((m) => lector.unidades(m));
  return medidas.flatMap((medida, i) => {
    const unidades = leidas[i]!;
    const otras = lector.otra(medida, unidades);
    if (!lector.seDuda(medida) || otras === unidades) return [];
    return [{ medida, unidades, otras, sentencia: conTantas(s, lector, medidas, leidas.with(i, otras)) }];
  });
}
