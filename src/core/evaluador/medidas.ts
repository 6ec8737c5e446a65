import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { contiene, esNumero } from '../lenguaje/arbol';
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
import type { Nodo, NodoId, Sentencia } from '../lenguaje/tipos';
import { lecturaDudosa, PEGADAS, TRAS_NUMERO } from '../unidades/alias';
import { mideComo } from '../unidades/de-ley';
import { D, dimEq, dimIsZero, dimMul, dimPow, SIN_DIMENSION } from '../unidades/dimension';
import { magnitudDe } from '../unidades/familias';
import { isUnit } from '../unidades/lee';
import type { Dim } from '../unidades/tipos';
import { CONSTANTES } from './constantes';
import { Consultas } from './consultas';
import type { Ambito } from './contexto';
import { COMPUESTAS_CORRIENTES, DE_LEY, esCompuestaCorriente, esCorriente, SIN_PREFIJO_CORRIENTES } from './corrientes';
import { Lugar } from './lugar';
import {
  dimDeUnidad,
  dimDeUnidades,
  esCompuesta,
  esCuadrado,
  esProductoDeLibro,
  seMide,
  textoDe,
  tieneNombre,
} from './unidad-de-libro';

/** What a whole product measures, with some of its factors as units; null when that is not known. */
function dimDeProducto(producto: readonly Factor[], unidades: ReadonlySet<Nodo>, lugar: Lugar): Dim | null {
  let dim: Dim | null = SIN_DIMENSION;
  for (const factor of producto) {
    const simbolo = unidades.has(factor.nodo) ? simboloDe(factor) : null;
    const delaHoja = simbolo ? null : lugar.dim(factor.nodo);
    const suya = simbolo ? dimDeUnidad(simbolo) : delaHoja && dimPow(delaHoja, factor.lado);
    if (!suya) return null;
    dim = dimMul(dim, suya);
  }
  return dim;
}

/** The number of «2 h/g», «½ m v²» and «0,3 m g»: laws multiply by it. */
export function esFactor({ producto, numero }: Medida): boolean {
  const esCorto = (n: Nodo): boolean => {
    if (n.type === 'group') return esCorto(n.arg);
    if (n.type === 'bin') return n.op === '/' && esCorto(n.left) && esCorto(n.right);
    return n.type === 'num' && (n.value < 1 || (n.value < 10 && Number.isInteger(n.value)));
  };
  return esCorto(producto[numero]!.nodo);
}

/**
 * «9,8 m/s²·h»: behind the stroke nobody goes on with units, so what has another meaning is a height. A constant has it
 * everywhere but in «W·h» and «mA·h», which are written in one piece too: Wh.
 */
function esFactorAparte(
  { simbolos, producto, numero }: Medida,
  i: number,
  lugar: Lugar,
  tapa: (nombre: string) => boolean,
): boolean {
  const { nodo, nombre, exponente } = simbolos[i]!;
  const { lado } = producto[numero]!;
  if (i === 0 || exponente * lado < 0 || esMarcado(nodo)) return false;
  if (lugar.esConstante(nombre)) return !isUnit(simbolos[i - 1]!.nombre + nombre);
  return tapa(nombre) && simbolos.slice(0, i).some((s) => s.exponente * lado < 0);
}

/** What a gravity divides: a weight, a height, the squares of speeds. Nobody measures those per gram. */
const SOBRE_G = [D.fuerza, D.longitud, D.vel, D.dosis];

/** «600 N/g», «2·20 m/g» below a gravity g. */
function esGravedad({ simbolos }: Medida, i: number, lugar: Lugar): boolean {
  if (i === 0 || simbolos[i]!.nombre !== 'g' || esMarcado(simbolos[i]!.nodo)) return false;
  const antes = dimDeUnidades(simbolos.slice(0, i));
  const g = SOBRE_G.some((d) => dimEq(d, antes)) ? lugar.dim({ type: 'id', name: 'g' }) : null;
  return g !== null && dimEq(g, D.acel);
}

/** «49 g/Mm» below a molar mass Mm: who names something so means no megametres behind another unit. */
const esNombreSuyo = (nombre: string, i: number, lugar: Lugar): boolean =>
  i > 0 && nombre.length > 1 && !esCorriente(nombre) && !DE_LEY.has(nombre) && lugar.vale(nombre);

/** How many of the names may be units at all: none is written twice, and few mean the tonne by a t that has a value. */
function hastaDonde(medida: Medida, lugar: Lugar, tapa = lugar.tapa): number {
  const { simbolos } = medida;
  const fin = simbolos.findIndex(
    ({ nombre, escrito, nodo }, i) =>
      esFactorAparte(medida, i, lugar, tapa) ||
      (!esMarcado(nodo) && esNombreSuyo(nombre, i, lugar)) ||
      lugar.liga(nombre) ||
      esGravedad(medida, i, lugar) ||
      (lugar.esNumero(nombre) && !(medida.aparte && lugar.correLey())) ||
      (TRAS_NUMERO.has(nombre) && lugar.vale(nombre)) ||
      (escrito && tapa(escrito)) ||
      (tapa(nombre) &&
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
    const [ultimo, siguiente] = [simbolos[k - 1]!, producto[numero + 1 + k]];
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

/** How many names behind a number make an everyday compound unit, which they are whatever the sheet defines: 72 km/h. */
function corrientes(medida: Medida): number {
  const { simbolos, producto, numero } = medida;
  const { lado } = producto[numero]!;
  const escritos = simbolos.map(({ nombre, exponente }) => ({ nombre, exponente: exponente * lado }));
  const esUna = (k: number): boolean => k > 1 && esCompuestaCorriente(textoDe(escritos.slice(0, k)));
  return cortes(medida, simbolos.length).find(esUna) ?? 0;
}

/** What a statement gives its value to, or asks for it by: «m := 600 N/g», «m = 600 N/g =». */
const nombreDe = (s: Sentencia): string | undefined =>
  s.type === 'define' && !s.params ? s.name : s.type === 'eval' ? s.nombre : undefined;

/** By what people measure: per hour, per gram. */
const DIVIDEN = new Set(['s', 'min', 'h', 'm', 'g', 'kg', 'L', 'mol', 'K']);

/** Reads the measures of one statement. */
class Lector {
  readonly lugar: Lugar;
  constructor(
    private readonly s: Sentencia,
    ambito: Ambito | null,
    private readonly medidas: readonly Medida[],
  ) {
    this.lugar = new Lugar(s, ambito, conMedidas);
  }

  /** Whether the sheet has another meaning for any of its names. */
  seDuda = (medida: Medida): boolean =>
    this.sonFactores(medida) ||
    medida.simbolos.some(
      (x, i) => x.escrito || this.lugar.tapa(x.nombre) || (i > 0 && this.lugar.esConstante(x.nombre)),
    );

  /** A letter without value may still be what is looked for: 2 kg·a = 10 N. */
  seOculta = ({ nombre, escrito }: Simbolo, i: number): boolean =>
    escrito !== undefined || nombre.length > 1 || this.lugar.tapa(nombre) || (i > 0 && this.lugar.esConstante(nombre));

  private compuesta = (simbolos: readonly Simbolo[], finales: readonly number[]): number | undefined =>
    finales.find((k) => k > 1 && esCompuesta(simbolos.slice(0, k), this.lugar.tapa));

  private readonly leidas = new Map<Medida, number>();

  /** How many of the names behind a number are its unit. The measures before it in the formula are read already. */
  unidades(medida: Medida): number {
    const cuantas = this.leidas.get(medida) ?? Math.max(this.cuantas(medida), corrientes(medida));
    this.leidas.set(medida, cuantas);
    return cuantas;
  }

  /** The name behind a number that is a product of letters, whatever stands between them. */
  producto = (medida: Medida): Simbolo[] => (this.sonFactores(medida) ? [medida.simbolos[0]!] : []);

  private sonFactores = (medida: Medida): boolean =>
    this.lugar.esProducto(medida.simbolos[0]!) || this.sonDeFormula(medida);

  /** «½ha», «½Pa», «⅓Ah»: glued behind the factor of a law, both letters are the sheet's. S := 3ha is a datum. */
  private sonDeFormula(medida: Medida): boolean {
    const { simbolos, producto, numero, aparte, entera } = medida;
    const [{ nodo, nombre }, siguiente] = simbolos as [Simbolo, ...Simbolo[]];
    const { nodo: veces, lado } = producto[numero]!;
    if (aparte || !esCorriente(nombre) || nombre.length !== 2 || esMarcado(nodo)) return false;
    if (
      !esFactor(medida) ||
      ![...nombre].every((l) => this.lugar.liga(l) || this.lugar.vale(l)) ||
      (siguiente && siguiente.exponente * lado < 0)
    )
      return false;
    const esDato =
      this.s.type === 'define' &&
      !this.s.params &&
      entera &&
      producto.length === 2 &&
      veces.type === 'num' &&
      veces.value > 1;
    // 500 kg/2ha, 5ft + 3in
    if (esDato || this.medidas.length > 1 || corrientes(medida) > 0) return false;
    const nombreado = entera ? nombreDe(this.s) : undefined;
    const [letras, unidad] = [0, 1].map((k) => {
      const dim = this.dim(medida, k);
      return nombreado !== undefined && dim !== null && mideComo(nombreado, dim) === true;
    });
    // nobody means c·m by ½cm, but the heat Q = 2mL is no volume; and Q = 3Ah is a charge
    const sonNumeros = dimIsZero(this.dim(medida, 0) ?? SIN_DIMENSION, true);
    if (letras !== unidad && !sonNumeros) return letras!;
    return SIN_PREFIJO_CORRIENTES.has(nombre) && (lado < 0 || this.mide(medida, 0) !== false);
  }

  private cuantas(medida: Medida): number {
    const { simbolos, producto, numero } = medida;
    if (this.seConvierte(medida)) return 1;
    if (!medida.aparte) return esUnidadDeLey(medida) ? 1 : this.pegadas(medida);
    // «[1 2; 3 4] A» is the product of two matrices, and «[3; 4] N» a force
    const { nodo } = producto[numero]!;
    const esTabla = nodo.type === 'matrix' && nodo.rows.length > 1 && nodo.rows[0]!.length > 1;
    if (esTabla && this.lugar.esMatriz(simbolos[0]!.nombre)) return 0;
    if (this.sonFactores(medida) || preguntaPorLetra(this.s, medida)) return 0;
    const finales = cortes(medida, this.hasta(medida));
    if (finales.length === 0) return 0;
    const esSegura = (s: Simbolo): boolean => esMarcado(s.nodo) || !this.lugar.tapa(s.escrito ?? s.nombre);
    const seguras = simbolos.findLastIndex((s, i) => i < finales[0]! && esSegura(s)) + 1;
    const caben = finales.filter((k) => k >= seguras);
    const mide = (k: number): boolean | null => this.mide(medida, k);
    // what follows a chosen unit is the sheet's, unless nothing is measured so
    const elegida = esMarcado(simbolos[0]!.nodo) ? caben.findLast(mide) : undefined;
    if (!elegida && esFactor(medida) && (this.sigueBuscada(medida) || this.estaPedida(medida))) return 0;
    const dicha = elegida ?? this.compuesta(simbolos, caben);
    if (dicha) return this.comoSeLlama(medida, dicha, seguras > 0 ? caben : [...caben, 0]) ?? dicha;
    const entera = caben[0]!;
    const { bajo, lado } = producto[numero]!;
    // nobody squares what he divides by as «¾ s^-2»
    if (simbolos.slice(0, entera).some((s) => s.bajo === bajo && s.exponente * lado < 0)) return entera;
    if (seguras > 0 || simbolos.slice(0, entera).some((s) => s.exponente < 0)) {
      const conNombre = caben.find((k) => seMide(simbolos.slice(0, k)) && mide(k)) ?? caben.find(mide);
      if (conNombre) return conNombre;
      if (seguras > 0) return mide(entera) === null ? caben.at(-1)! : entera;
      return esFactor(medida) && (mide(0) !== false || esCuadrado(this.dim(medida, 0))) ? 0 : entera;
    }
    const primera = finales.at(-1)!;
    // Q(t) := 3 A·t, but f(t) := 2 m t is written in letters
    const sigueLetra = producto[numero + primera + 1]?.sigue;
    return this.lugar.esNumero(simbolos[0]!.nombre) && !sigueLetra ? primera : this.letras(medida, primera);
  }

  /** «2 t = kg» below a plain t, «20g + 30g = g» below a gravity: only the tonne and the gram come to a mass. */
  private seConvierte(medida: Medida): boolean {
    const pedida = this.s.type === 'eval' && this.s.unit?.type === 'id' ? this.s.unit.name : '';
    if (!isUnit(pedida) || !(medida.entera || this.sonSumandos()) || this.rara(medida) === 0) return false;
    const [{ nodo }] = medida.simbolos as [Simbolo];
    const [suya, otra] = [medida.simbolos[0]!.nombre, pedida].map((nombre) => dimDeUnidad({ nombre, exponente: 1 }));
    const deLetra = this.lugar.dim(nodo);
    return nodo.type === 'id' && dimEq(suya!, otra!) && deLetra !== null && !dimEq(deLetra, otra!);
  }

  /** Numbers of one name are all that is calculated. */
  private sonSumandos(): boolean {
    const expr = this.s.type === 'eval' ? this.s.expr : null;
    return (
      !!expr && freeNames(expr).vars.size === 1 && !contiene(expr, (n) => !/^(?:num|id|group|neg|bin)$/.test(n.type))
    );
  }

  /** «2 A·P = 600 N» below an area A: the letter without value behind the sign is looked for, and is no poise. */
  private sigueBuscada({ simbolos, producto, numero }: Medida): boolean {
    const esEcuacion =
      this.s.type === 'equation' || this.s.type === 'symbolic' || (this.s.type === 'eval' && this.s.alt);
    if (!esEcuacion) return false;
    const i = simbolos.findIndex((s) => esMarcado(s.nodo) || !this.lugar.tapa(s.escrito ?? s.nombre));
    const { nodo, nombre = '', exponente = 0 } = simbolos[i] ?? {};
    const conSigno = producto[numero + 1 + i]?.sigue === null;
    return (
      i > 0 &&
      conSigno &&
      !esMarcado(nodo!) &&
      nombre.length === 1 &&
      exponente * producto[numero]!.lado > 0 &&
      !esProductoDeLibro(simbolos.slice(0, i + 1))
    );
  }

  /** «h = ½ g t² → t» below a gravity g: what the arrow asks for is no tonne, and the g beside it no gram. */
  private estaPedida({ simbolos, producto, numero }: Medida): boolean {
    const pedida = this.s.type === 'equation' && this.s.tail?.trim();
    const esPedida = ({ nodo, nombre, exponente }: Simbolo): boolean =>
      nombre === pedida && !esMarcado(nodo) && exponente * producto[numero]!.lado > 0;
    const sonLetras = simbolos.every((s) => esPedida(s) || this.lugar.tapa(s.escrito ?? s.nombre));
    return simbolos.length > 1 && sonLetras && simbolos.some(esPedida);
  }

  /** «5m³/h», «5J/g»: glued to the number, letters are the sheet's unless they measure nothing so, and units do. */
  private pegadas(medida: Medida): number {
    const { simbolos, producto, numero } = medida;
    const dato = this.datoPegado(medida);
    if (dato > 0 || this.entreDatos(medida)) return dato || simbolos.length;
    const divide = simbolos.filter((s) => s.exponente * producto[numero]!.lado < 0);
    if (!divide.every((s) => DIVIDEN.has(s.nombre))) return 0;
    const suyas = simbolos.findIndex((s) => this.lugar.tapa(s.escrito ?? s.nombre));
    // «5Ω·m»: only behind what is a unit for sure
    if (suyas < 0 || (divide.length === 0 && suyas === 0)) return 0;
    const dicha = this.compuesta(simbolos, cortes(medida, this.hasta(medida)));
    if (!dicha) return 0;
    const mide = this.mide(medida, suyas) !== false || esCuadrado(this.dim(medida, suyas));
    return mide && !this.esDato(medida, dicha, suyas) ? 0 : dicha;
  }

  /** «η := 5Pa·s» below a length s is a datum; «P := 12V·A» below a current A may well be calculated. */
  private esDato(medida: Medida, cuantas: number, otras: number): boolean {
    const nombre = medida.entera ? nombreDe(this.s) : undefined;
    if (nombre === undefined) return false;
    const [dicha, suya] = [cuantas, otras].map((k) => {
      const dim = this.dim(medida, k);
      return dim && mideComo(nombre, dim);
    });
    return dicha !== false && suya !== true;
  }

  /**
   * «12V/4Ω» below a voltage V: where all the others are data, so is this one. The sheet may have letters for all of them, but
   * volts by square metres measure nothing.
   */
  private entreDatos({ producto, simbolos }: Medida): boolean {
    const { nodo, nombre } = simbolos[0]!;
    const juntas = this.medidas.filter((m) => m.producto === producto);
    const unidades = juntas.flatMap((m) => m.simbolos.slice(0, this.hasta(m)));
    const nodos = new Set(unidades.map((s) => s.nodo));
    const sonDatos = juntas.length > 1 && producto.every((f) => esNumero(f.nodo) || nodos.has(f.nodo));
    if (!sonDatos || !this.lugar.tapa(nombre)) return false;
    const otras = unidades.filter((s) => s.nodo !== nodo && this.lugar.tapa(s.nombre));
    const suya = this.lugar.dim(nodo);
    if (otras.length === 0 && suya && dimEq(suya, dimDeUnidad({ nombre, exponente: 1 }))) return true;
    const seguras = new Set(unidades.flatMap((s) => (this.lugar.tapa(s.nombre) ? [] : s.nodo)));
    const [letras, todas] = [seguras, nodos].map((u) => tieneNombre(dimDeProducto(producto, u, this.lugar)));
    return todas === true && letras === false;
  }

  /** «V := 12V» below a voltage is a new datum, and in «6N/(A·m)» below a force N the other letters tell the unit. */
  private datoPegado(medida: Medida): number {
    const { simbolos, producto, numero, entera } = medida;
    const [{ nombre }, ...otros] = simbolos as [Simbolo, ...Simbolo[]];
    const solo = entera && producto.length === numero + 1 + simbolos.length;
    if (this.s.type !== 'define' || this.s.params || !solo || !this.lugar.vale(nombre)) return 0;
    const unidad = dimDeUnidad({ nombre, exponente: 1 });
    const suya = this.lugar.dim({ type: 'id', name: nombre });
    if (!suya || dimIsZero(suya, true)) return 0;
    const enSuUnidad = dimEq(suya, unidad);
    if (otros.length === 0) return this.s.name === nombre && (enSuUnidad || mideComo(nombre, unidad)) ? 1 : 0;
    const sigueUnidad = enSuUnidad && !otros.some((s) => this.lugar.tapa(s.nombre));
    return (sigueUnidad && this.compuesta(simbolos, [simbolos.length])) || 0;
  }

  /** «k := 2·5 J/A²» below an amplitude: so many henries are no constant of a spring. Everyday units are what they are. */
  private comoSeLlama(medida: Medida, dicha: number, otras: readonly number[]): number | undefined {
    const nombre = medida.entera ? nombreDe(this.s) : undefined;
    const suyos = medida.simbolos.slice(0, dicha);
    if (nombre === undefined || COMPUESTAS_CORRIENTES.has(textoDe(suyos)) || esProductoDeLibro(suyos)) return undefined;
    const loMide = (k: number): boolean => {
      const dim = this.dim(medida, k);
      return dim !== null && mideComo(nombre, dim) === true;
    };
    return loMide(dicha) ? undefined : otras.find(loMide);
  }

  /** All its names have a value, and together they are no unit: the first may still be one. */
  private letras(medida: Medida, primera: number): number {
    const { simbolos, producto, numero } = medida;
    const orden = siguenNombres(medida, primera) && esFactor(medida) ? [0, primera] : [primera, 0];
    const conSentido = orden.find((k) => this.mide(medida, k)) ?? orden.find((k) => esCuadrado(this.dim(medida, k)));
    if (conSentido !== undefined) return conSentido;
    // v²/(2 g) has a factor below, and x²/(40 m) a length
    const { nodo, lado } = producto[numero]!;
    if (orden.some((k) => this.mide(medida, k) === null))
      return lado < 0 && nodo.type === 'num' && nodo.value < 10 ? 0 : orden[0]!;
    return magnitudDe(dimDeUnidades(simbolos.slice(0, primera))) !== '' ? orden[0]! : 0;
  }

  private readonly fines = new Map<Medida, number>();

  private hasta(medida: Medida): number {
    const fin = this.fines.get(medida) ?? hastaDonde(medida, this.lugar);
    this.fines.set(medida, fin);
    return fin;
  }

  private dim(medida: Medida, cuantas: number): Dim | null {
    const ajenas = this.medidas.flatMap((otra) =>
      otra === medida ? [] : otra.simbolos.slice(0, this.leidas.get(otra) ?? this.hasta(otra)),
    );
    const unidades = new Set([...ajenas, ...medida.simbolos.slice(0, cuantas)].map((x) => x.nodo));
    return dimDeProducto(medida.producto, unidades, this.lugar);
  }

  /**
   * How many of the names are units whatever stands further down: in «5 Ω·m» a mass that comes later is not meant, while
   * «5 N·d» above a distance is a law that has to move.
   */
  firmes(medida: Medida): number {
    const { simbolos, aparte } = medida;
    const { tapa, abajo } = this.lugar;
    if (!simbolos.some((s) => abajo(s.nombre))) return 0;
    const otra = (nombre: string): boolean => tapa(nombre) || abajo(nombre);
    const finales = cortes(medida, hastaDonde(medida, this.lugar, otra));
    const factor = esFactor(medida) && (aparte || otra(simbolos[0]!.nombre));
    return (
      finales.find((k) => {
        const suyos = simbolos.slice(0, k);
        if (k === 1) return PEGADAS.has(suyos[0]!.nombre) || (aparte && !factor && !DE_LEY.has(suyos[0]!.nombre));
        if (aparte && magnitudDe(dimDeUnidades(suyos)) !== '') return true;
        return (aparte || !factor) && esCompuesta(suyos, otra);
      }) ?? 0
    );
  }

  /** A letter that few mean as its unit, alone behind the number. */
  private rara = ({ simbolos: [primero, ...mas], producto, numero }: Medida): number =>
    primero && mas.length === 0 && producto.length === numero + 2 && !this.lugar.liga(primero.nombre) ? 1 : 0;

  private mide = (medida: Medida, cuantas: number): boolean | null => tieneNombre(this.dim(medida, cuantas));

  /** How many would be its unit if it were read the other way: more of them where that measures something, or none. */
  otra(medida: Medida, leidas: number): number {
    const finales = cortes(medida, this.hasta(medida));
    // «1,2 t» below a time t may be meant as tonnes
    if (leidas === 0)
      return this.compuesta(medida.simbolos, finales) ?? finales.at(-1) ?? (this.rara(medida) || this.juntas(medida));
    if (this.compuesta(medida.simbolos, [leidas])) return 0;
    const otra = finales.find((k) => k > leidas && this.mide(medida, k) !== false);
    return otra ?? (this.mide(medida, leidas) === false ? this.juntas(medida) : 0);
  }

  /** «2,4 t/m³» below a time t, «120 L/d» below a distance: all that follows the number, where it measures something. */
  private juntas({ simbolos, aparte, producto, numero }: Medida): number {
    const solas = aparte && producto.length === numero + 1 + simbolos.length;
    return solas && !simbolos.some((s) => this.lugar.liga(s.nombre)) && magnitudDe(dimDeUnidades(simbolos)) !== ''
      ? simbolos.length
      : 0;
  }
}

/** «13,6eV», «500mg»: what laws write as a product, alone behind such a number. */
const esUnidadDeLey = (medida: Medida): boolean => {
  const { simbolos, producto } = medida;
  return (
    producto.length === 2 && simbolos[0]!.nodo.type === 'id' && DE_LEY.has(simbolos[0]!.nombre) && !esFactor(medida)
  );
};

/** «2 N =» asks for twice the variable, and «P := 4 l =» for four sides: nobody asks what a measure is worth. */
function preguntaPorLetra(s: Sentencia, { simbolos }: Medida): boolean {
  if ((s.type !== 'eval' && s.type !== 'define') || s.unit || s.expr?.type !== 'bin') return false;
  const { nodo, nombre } = simbolos[0]!;
  const { left, right } = s.expr;
  // nobody takes 13,6 or 1,6·10^-19 times a variable to see what it is worth
  const veces = left.type === 'num' && left.text !== undefined && (Number.isInteger(left.value) || left.value < 1);
  if (right !== nodo || nodo.type !== 'id' || !veces) return false;
  return s.type === 'eval' ? !s.bare : s.show && nombre === 'l';
}

/** A unit that nobody takes for anything else there, so that nothing is said of it: 2 mm. */
const esEvidente = ({ nodo, nombre, escrito }: Simbolo, lugar: Lugar): boolean =>
  TRAS_NUMERO.has(nombre) ||
  (nodo.type === 'id' &&
    !nodo.unitHint &&
    escrito === undefined &&
    nombre.length > 1 &&
    esCorriente(nombre) &&
    !CONSTANTES[nombre] &&
    !PEGADAS.has(nombre) &&
    !lecturaDudosa(nombre) &&
    !lugar.algunaLetra(nombre));

function leida(s: Sentencia, ambito: Ambito | null, medidas: readonly Medida[]): Sentencia {
  const lector = new Lector(s, ambito, medidas);
  const firmes = medidas.flatMap((m) => m.simbolos.slice(0, lector.firmes(m)));
  if (medidas.some(lector.seDuda)) {
    const unidades = medidas.flatMap((m) => {
      const deSiempre = m.simbolos.slice(0, corrientes(m)).filter((x) => !lector.lugar.algunaLetra(x.nombre));
      const seMarca = (x: Simbolo, i: number): boolean =>
        lector.seOculta(x, i) || firmes.includes(x) || deSiempre.includes(x);
      return m.simbolos.slice(0, lector.unidades(m)).filter(seMarca);
    });
    const productos = medidas.flatMap(lector.producto);
    return unidades.length + productos.length > 0 ? conUnidades(s, unidades, productos) : s;
  }
  const evidentes = medidas.flatMap((m) => {
    const compuesta = m.simbolos.slice(0, corrientes(m));
    return compuesta.length > 0
      ? compuesta.filter((x) => !lector.lugar.algunaLetra(x.nombre))
      : m.simbolos.slice(0, 1).filter((x) => esEvidente(x, lector.lugar));
  });
  return evidentes.length + firmes.length > 0 ? conUnidades(s, [...evidentes, ...firmes]) : s;
}

/** The statement with nothing but its everyday compound units, which hang on no sheet. */
export function conCorrientes(s: Sentencia): Sentencia {
  const unidades = medidasDe(s).flatMap((m) => m.simbolos.slice(0, corrientes(m)));
  return unidades.length > 0 ? conUnidades(s, unidades) : s;
}

/** The 3·10⁻³ m·K of λ·T = 3·10⁻³ m·K, where nothing else stands on that side. */
const sonDeLibro = ({ aparte, entera, producto, simbolos }: Medida): boolean =>
  aparte && entera && producto.length === simbolos.length + 1 && esProductoDeLibro(simbolos);

/** The names of those units in an expression, each with the number that it stands behind. */
export function unidadesCorrientes(expr: Nodo): ReadonlyMap<NodoId, Nodo> {
  const unidades = new Map<NodoId, Nodo>();
  const lados = expr.type === 'cmp' ? [expr.left, expr.right] : [expr];
  for (const m of lados.flatMap((lado) => medidasDe({ type: 'eval', expr: lado, unit: null }))) {
    for (const { nodo, escrito } of m.simbolos.slice(0, sonDeLibro(m) ? undefined : corrientes(m))) {
      const base = nodo.type === 'pow' ? nodo.base : nodo;
      if (base.type === 'id' && !escrito) unidades.set(base, m.producto[m.numero]!.nodo);
    }
  }
  return unidades;
}

const lecturas = new WeakMap<Sentencia, { consultas: Consultas; sentencia: Sentencia }>();

/** The statement with the names of its measures as the units that they are; the same one where nothing is to be told. */
export function conMedidas(s: Sentencia, ambito: Ambito | null): Sentencia {
  const antes = lecturas.get(s);
  if (antes?.consultas.siguen(ambito)) return antes.sentencia;
  const medidas = medidasDe(s);
  if (medidas.length === 0) return s;
  const consultas = new Consultas(ambito);
  const sentencia = leida(s, consultas, medidas);
  consultas.acaba();
  lecturas.set(s, { consultas, sentencia });
  return sentencia;
}

/** A measure whose names the sheet knows too. */
export interface Dudosa {
  medida: Medida;
  /** How many of its names were read as units: none where they are the sheet's. */
  unidades: number;
  /** How many are in the other reading. */
  otras: number;
  /** They are an everyday compound unit. */
  corriente: boolean;
  /** Its number is one that laws multiply by. */
  factor: boolean;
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
    const corriente = unidades > 0 && unidades === corrientes(medida);
    return [{ medida, unidades, otras, corriente, factor: esFactor(medida) }];
  });
}
