import type { CellObject, WorkBook } from '@e965/xlsx';
import { corta } from '../../../core/hoja/copia';
import { formatoDeCodigo, type Libreria } from './libreria';
import { LIM } from './limites';
import type { CeldaCal } from './tipos';

/** What an .xlsx file holds, unpacked, by name. */
export type Partes = ReadonlyMap<string, Uint8Array>;

/** A plain cell is ours already; one with a number format still has to give it up. */
export type CeldaLeida = CellObject | CeldaCal;

type Filas = CeldaLeida[][];

const esUtf8 = (bytes: Uint8Array): boolean => bytes[0] !== 0 && bytes[1] !== 0 && bytes[0] !== 0xff;

function textoDe(partes: Partes, nombre: string): string | null {
  const bytes = partes.get(nombre);
  return bytes && esUtf8(bytes) ? new TextDecoder().decode(bytes) : null;
}

const atributo = (etiqueta: string, nombre: string): string | undefined =>
  new RegExp(`\\s${nombre}="([^"]*)"`).exec(etiqueta)?.[1];

/** The part of each sheet, in their order; null when the workbook does not tell it in the usual way. */
function hojasDe(partes: Partes): string[] | null {
  const libro = textoDe(partes, 'xl/workbook.xml');
  const lazos = textoDe(partes, 'xl/_rels/workbook.xml.rels');
  if (!libro || !lazos) return null;
  const destinos = new Map(
    [...lazos.matchAll(/<Relationship\s[^>]*>/g)].map(([r]) => [atributo(r, 'Id'), atributo(r, 'Target') ?? '']),
  );
  return [...libro.matchAll(/<sheet\s[^>]*>/g)].map(([hoja]) => {
    const destino = destinos.get(atributo(hoja, 'r:id')) ?? '';
    return destino.startsWith('/') ? destino.slice(1) : `xl/${destino}`;
  });
}

/** Number formats that files know by their number alone. */
const DE_SIEMPRE: Readonly<Record<string, string>> = {
  0: 'General',
  1: '0',
  2: '0.00',
  3: '#,##0',
  4: '#,##0.00',
  9: '0%',
  10: '0.00%',
  11: '0.00E+00',
};

/** For each style, its number format if that is one of ours. */
function estilosDe(partes: Partes): (string | undefined)[] {
  const xml = textoDe(partes, 'xl/styles.xml');
  const celdas = xml && /<cellXfs\b[^>]*>(.*?)<\/cellXfs>/s.exec(xml)?.[1];
  if (!celdas) return [];
  const codigos = new Map(Object.entries(DE_SIEMPRE));
  const propios = /<numFmts\b[^>]*>(.*?)<\/numFmts>/s.exec(xml)?.[1] ?? '';
  for (const [fmt] of propios.matchAll(/<numFmt\s[^>]*>/g)) {
    const n = atributo(fmt, 'numFmtId') ?? '0';
    if (n !== '0') codigos.set(n, atributo(fmt, 'formatCode') ?? '');
  }
  return [...celdas.matchAll(/<xf\b[^>]*>/g)].map(([xf]) => {
    const codigo = codigos.get(atributo(xf, 'numFmtId') ?? '0');
    return codigo === 'General' || formatoDeCodigo(codigo) ? codigo : undefined;
  });
}

/** Whether a text stands for itself, without signs that are written another way. */
const esLlano = (texto: string): boolean => !/[<&\r]|_x/.test(texto);

/** The texts that the cells share. Those with a look or signs of their own are left out. */
function comunesDe(partes: Partes): (string | undefined)[] {
  const xml = textoDe(partes, 'xl/sharedStrings.xml');
  const comunes: (string | undefined)[] = [];
  if (!xml) return comunes;
  for (let i = xml.indexOf('<si>'), fin = 0; i >= 0; i = xml.indexOf('<si', fin)) {
    fin = xml.indexOf('</si>', i);
    // an empty one, or one with attributes, is counted in another way
    if (fin < 0 || xml.charCodeAt(i + 3) !== 62) return [];
    const desde = xml.indexOf('>', i + 4) + 1;
    const llano = xml.startsWith('<t', i + 4) && xml.charCodeAt(desde - 2) !== 47 && xml.startsWith('</t>', fin - 4);
    const texto = llano ? xml.slice(desde, fin - 4) : '<';
    comunes.push(esLlano(texto) ? texto : undefined);
    fin += 5;
  }
  return comunes;
}

interface Sacadas {
  filas: Filas;
  /** The sheet without them. */
  resto: string;
}

const [A, Z, CERO, NUEVE, COMILLA] = [65, 90, 48, 57, 34];
/** Further away no file has cells. */
const [MAX_FILA, MAX_COLUMNA] = [1_048_576, 16_384];

function celdaDe(
  t: string,
  valor: string,
  z: string | undefined,
  comunes: readonly (string | undefined)[],
): CeldaLeida | null {
  if (t === 'n') {
    const v = Number(valor);
    if (z === undefined || !Number.isFinite(v)) return null;
    return z === 'General' ? ['n', v] : { t, v, z };
  }
  const v = t === 's' ? comunes[Number(valor)] : t === 'str' && esLlano(valor) ? valor : undefined;
  return v === undefined ? null : ['s', v.length > LIM.texto ? corta(v, LIM.texto) : v];
}

/** Takes the cells out of a sheet that hold a plain number or text and nothing else. */
function saca(
  xml: string,
  estilos: readonly (string | undefined)[],
  comunes: readonly (string | undefined)[],
): Sacadas {
  const filas: Filas = [];
  const resto: string[] = [];
  let desde = 0;
  for (let i = xml.indexOf('<c r="'); i >= 0; i = xml.indexOf('<c r="', i)) {
    const inicio = i;
    i += 6;
    let [c, r, x] = [0, 0, 0];
    for (; (x = xml.charCodeAt(i)) >= A && x <= Z; i++) c = c * 26 + x - A + 1;
    for (; (x = xml.charCodeAt(i)) >= CERO && x <= NUEVE; i++) r = r * 10 + x - CERO;
    if (x !== COMILLA || r < 1 || r > MAX_FILA || c < 1 || c > MAX_COLUMNA) continue;
    let k = i + 1;
    let z: string | undefined = 'General';
    if (xml.startsWith(' s="', k)) {
      let s = 0;
      for (k += 4; (x = xml.charCodeAt(k)) >= CERO && x <= NUEVE; k++) s = s * 10 + x - CERO;
      z = estilos[s];
      k++;
    }
    let t = 'n';
    if (xml.startsWith(' t="', k)) {
      const fin = xml.indexOf('"', k + 4);
      t = xml.slice(k + 4, fin);
      k = fin + 1;
    }
    if (!xml.startsWith('><v>', k)) continue;
    const valor = k + 4;
    const fin = xml.indexOf('<', valor);
    if (fin === valor || !xml.startsWith('</v></c>', fin)) continue;
    const celda = celdaDe(t, xml.slice(valor, fin), z, comunes);
    if (!celda) continue;
    (filas[r - 1] ??= [])[c - 1] = celda;
    resto.push(xml.slice(desde, inicio));
    i = desde = fin + 8;
  }
  resto.push(xml.slice(desde));
  return { filas, resto: resto.join('') };
}

/** Puts the cells that were taken out beside those that the library read. */
function junta(de: Filas, a: (CeldaLeida[] | undefined)[]): void {
  de.forEach((fila, r) => {
    const suya = a[r];
    suya?.forEach((celda, c) => {
      fila[c] ??= celda;
    });
    a[r] = fila;
  });
}

/**
 * Reads an unpacked .xlsx file. Most cells of a big one are plain numbers and texts, which are read here in a tenth of the
 * time; the library gets the file with what is left. Null when the file is none of those that allow it.
 */
export function leeLlanas(lib: Libreria, partes: Partes, lee: (bytes: Uint8Array) => WorkBook): WorkBook | null {
  const hojas = hojasDe(partes);
  // the library writes and reads other letters in names of parts in two ways
  if (!hojas || [...partes.keys()].some((nombre) => /[^ -~]/.test(nombre))) return null;
  const [estilos, comunes] = [estilosDe(partes), comunesDe(partes)];
  const sacadas = new Map<string, Filas>();
  const zip = lib.CFB.utils.cfb_new();
  let faltanComunes = false;
  for (const nombre of new Set(hojas)) {
    const xml = textoDe(partes, nombre);
    if (!xml) continue;
    const { filas, resto } = saca(xml, estilos, comunes);
    sacadas.set(nombre, filas);
    faltanComunes ||= /\st=["']?s\b/.test(resto);
    lib.CFB.utils.cfb_add(zip, nombre, new TextEncoder().encode(resto), { unsafe: true });
  }
  for (const [nombre, bytes] of partes) {
    if (sacadas.has(nombre) || (nombre === 'xl/sharedStrings.xml' && !faltanComunes)) continue;
    lib.CFB.utils.cfb_add(zip, nombre, bytes, { unsafe: true });
  }
  const libro = lee(lib.CFB.write(zip, { fileType: 'zip', type: 'array' }));
  if (libro.SheetNames.length !== hojas.length) return null;
  libro.SheetNames.forEach((nombre, i) => {
    const filas = libro.Sheets[nombre]?.['!data'];
    if (filas) junta(sacadas.get(hojas[i]!) ?? [], filas);
  });
  return libro;
}
