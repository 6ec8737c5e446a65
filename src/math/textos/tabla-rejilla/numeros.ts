import type { Mapa } from './mapa';

export type Direccion = 'arriba' | 'abajo' | 'izquierda' | 'derecha';

/** A number that could be meant in two ways, or its value, its unit, and whether a comma marks the decimals. */
export type Lectura = { ambiguo: true; texto: string } | { ambiguo?: false; v: number; unidad: string; coma: boolean };

/** A cell of a line: `corta` ends the line, `mal` shows an error, `donde` names its place to the user. */
export interface CeldaDeLinea {
  texto: string;
  mal?: boolean;
  corta?: boolean;
  donde: string;
}

export interface NumerosDeLinea {
  /** Nearest first. */
  xs: number[];
  unidad: string;
  coma: boolean;
  usadas: string[];
  /** Where a text ended the line. */
  hasta: string | null;
}

/** What is longer is a text, and is not searched for a number. */
const LARGO = 60;

const RE_POTENCIA = /\s*[·x×*]\s*10\s*(?:\^[\s{(]*([+-]?\d+)[\s)}]*|([⁻⁺]?[⁰¹²³⁴-⁹]+))/;
/** «10⁸» is 1·10⁸. */
const DIEZ_SOLO = /^(?=10\s*(?:\^|[⁻⁺]?[⁰¹²³⁴-⁹]))/;
const RE_NUMERO = /^([+-]?)\s*(\d(?:[\d .,]*\d)?)(?:[eE]([+-]?\d+))?\s*(.*)$/;

/** «,5» */
const SIN_CERO = /(?<=^[+-]?\s*)(?=[.,]\d)/;

const SIGNO_UNIDAD = String.raw`[\p{L}°%€$][\p{L}\d°%]*(?:\^[{(]?[+-]?\d+[)}]?|[⁻⁺]?[⁰¹²³⁴-⁹]+)?`;
/** One word, or several with signs between them: "kg", "m/s²", "J/(kg·K)". */
const RE_UNIDAD = new RegExp(String.raw`^${SIGNO_UNIDAD}(?:\s*[·⋅*/]\s*\(?${SIGNO_UNIDAD}\)?)*$`, 'u');

const ALTOS = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const bajados = (alto: string): string =>
  alto.replace(/./g, (c) => (c === '⁻' ? '-' : c === '⁺' ? '+' : String(ALTOS.indexOf(c))));

const MILES = { '.': /^\d{1,3}(?:\.\d{3})+$/, ',': /^\d{1,3}(?:,\d{3})+$/ } as const;

interface Cuerpo {
  entera: string;
  decimal: string;
  coma: boolean;
  /** One point or comma before three digits: it may part thousands as well. */
  dudoso: boolean;
}

/** The digits of a number on both sides of its decimal mark. */
function cuerpoDe(escrito: string): Cuerpo | null {
  const digitos = escrito.replace(/ (?=\d{3}(?!\d))/g, '');
  if (digitos.includes(' ')) return null;
  const marca = digitos.lastIndexOf('.') > digitos.lastIndexOf(',') ? '.' : ',';
  const otra = marca === '.' ? ',' : '.';
  const partes = digitos.split(marca);
  if (partes.length === 1) return { entera: digitos, decimal: '', coma: false, dudoso: false };
  const sinMiles = (texto: string): string => texto.replace(/[.,]/g, '');
  if (digitos.includes(otra)) {
    const [entera = '', decimal = '', ...mas] = partes;
    if (mas.length > 0 || !MILES[otra].test(entera)) return null;
    return { entera: sinMiles(entera), decimal, coma: marca === ',', dudoso: false };
  }
  if (partes.length > 2) {
    return MILES[marca].test(digitos) ? { entera: sinMiles(digitos), decimal: '', coma: false, dudoso: false } : null;
  }
  const [entera = '', decimal = ''] = partes;
  const dudoso = decimal.length === 3 && entera.length <= 3 && /[1-9]/.test(entera);
  return { entera, decimal, coma: marca === ',', dudoso };
}

/** A text that is a number as a whole, with or without a unit; null for any other. */
export function lee(txt: string | null | undefined): Lectura | null {
  const texto = (txt ?? '').replace(/[\u00A0\u2009\u202F]/g, ' ').trim();
  if (!texto || texto.length > LARGO) return null;
  const conMenos = texto.replace(/[−–]/g, '-').replace(DIEZ_SOLO, '1·');
  const potencia = RE_POTENCIA.exec(conMenos);
  const resto = potencia ? conMenos.replace(potencia[0], '') : conMenos;
  const [, signo = '', escrito = '', exponente, unidad = ''] = RE_NUMERO.exec(resto.replace(SIN_CERO, '0')) ?? [];
  if (!escrito || (unidad && !RE_UNIDAD.test(unidad))) return null;
  const cuerpo = cuerpoDe(escrito);
  if (!cuerpo || !/^\d+$/.test(cuerpo.entera) || /\D/.test(cuerpo.decimal)) return null;
  if (cuerpo.dudoso && !potencia && exponente === undefined) return { ambiguo: true, texto: (txt ?? '').trim() };
  const diez = Number(potencia ? (potencia[1] ?? bajados(potencia[2] ?? '')) : 0) + Number(exponente ?? 0);
  const v = Number(`${signo}${cuerpo.entera}.${cuerpo.decimal || 0}e${diez}`);
  return Number.isFinite(v) ? { v, unidad: unidad.replace(/\s+/g, ' '), coma: cuerpo.coma } : null;
}

/** The number that a text is; null when it is none or could be two. */
export function numero(txt: string | null | undefined): number | null {
  const lectura = lee(txt);
  return lectura && !lectura.ambiguo ? lectura.v : null;
}

const PASO: Record<Direccion, readonly [df: number, dc: number]> = {
  arriba: [-1, 0],
  abajo: [1, 0],
  izquierda: [0, -1],
  derecha: [0, 1],
};

/** The cells that one sees from another in a direction, nearest first. One that is wider or narrower ends the line. */
export function linea(m: Mapa, k: number, dir: Direccion): { k: number; corta?: true }[] {
  const origen = m.celdas[k];
  const [df, dc] = PASO[dir];
  const lista: { k: number; corta?: true }[] = [];
  let celda = origen;
  while (origen && celda) {
    const f = df > 0 ? celda.f + celda.rs : celda.f + df;
    const c = dc > 0 ? celda.c + celda.cs : celda.c + dc;
    const otra = m.ocupa[f]?.[c] ?? -1;
    celda = m.celdas[otra];
    if (!celda) break;
    const igual = df ? celda.c === origen.c && celda.cs === origen.cs : celda.f === origen.f && celda.rs === origen.rs;
    lista.push(igual ? { k: otra } : { k: otra, corta: true });
    if (!igual) break;
  }
  return lista;
}

/** «m2» and «m²» are the same. */
const unidadLlana = ({ unidad }: { unidad: string }): string => unidad.normalize('NFKC');
const nombreUnidad = (unidad: string): string => (unidad ? `«${unidad}»` : 'números sin unidad');

/** The numbers of a line up to its first text. What is not clear is refused, with the place where it stands. */
export function numerosDeLinea(items: readonly CeldaDeLinea[]): NumerosDeLinea | { error: string; donde: string } {
  const linea: NumerosDeLinea = { xs: [], unidad: '', coma: false, usadas: [], hasta: null };
  for (const { texto, mal, corta, donde } of items) {
    if (corta) return { ...linea, hasta: donde };
    if (mal) return { error: `La celda de ${donde} tiene un error: arréglala antes.`, donde };
    if (!texto.trim()) continue;
    const lectura = lee(texto);
    if (!lectura) return { ...linea, hasta: donde };
    if (lectura.ambiguo) {
      return {
        error: `«${lectura.texto}» (${donde}) puede ser mil quinientos o uno coma cinco: escríbelo sin separador de miles (1500) o con la coma decimal (1,5).`,
        donde,
      };
    }
    if (linea.xs.length === 0) linea.unidad = lectura.unidad;
    if (unidadLlana(lectura) !== unidadLlana(linea)) {
      return {
        error: `Se mezclan ${nombreUnidad(linea.unidad)} y ${nombreUnidad(lectura.unidad)} (${donde}): no se suman cosas distintas. Ponlas en la misma unidad, o usa una fórmula de la hoja, que sí convierte unidades.`,
        donde,
      };
    }
    linea.coma ||= lectura.coma;
    linea.xs.push(lectura.v);
    linea.usadas.push(donde);
  }
  return linea;
}

const alfabeto = new Intl.Collator('es', { sensitivity: 'base' });

/** The numbers of a column: what could be two is read with the decimal mark of the others, else with the comma. */
function numerosDeColumna(textos: readonly string[]): (number | null)[] {
  const lecturas = textos.map(lee);
  const conPunto = lecturas.some(
    (l, i) => l && !l.ambiguo && !l.coma && !Number.isInteger(l.v) && textos[i]!.includes('.'),
  );
  const conComa = lecturas.some((l) => l && !l.ambiguo && l.coma);
  const miles = conPunto && !conComa ? ',' : '.';
  // one digit more after the mark leaves no doubt, and the same value
  const sinDuda = (texto: string): string =>
    texto.replace(
      /(\d)([.,])(\d{3})/,
      (_, a: string, marca: string, b: string) => a + (marca === miles ? b : `${marca}${b}0`),
    );
  return lecturas.map((l, i) => (l?.ambiguo ? numero(sinDuda(textos[i]!)) : l ? l.v : null));
}

/** The order of the rows by one column: numbers before texts, blanks last in either direction. */
export function ordena(textos: readonly (readonly string[])[], col: number, asc?: boolean): number[] {
  const columna = textos.map((fila) => (fila[col] ?? '').trim());
  const numeros = numerosDeColumna(columna);
  const claves = columna.map((texto, i) => ({ i, texto, n: numeros[i]! }));
  const sentido = asc === false ? -1 : 1;
  return claves
    .toSorted((a, b) => {
      if (!a.texto || !b.texto) return Number(!a.texto) - Number(!b.texto);
      if (a.n !== null && b.n !== null) return (a.n - b.n) * sentido;
      if (a.n !== null || b.n !== null) return (a.n !== null ? -1 : 1) * sentido;
      return alfabeto.compare(a.texto, b.texto) * sentido;
    })
    .map(({ i }) => i);
}
