import { motivoDe } from '../../../kits/comun';
import { ZipLector } from '../../documentos/zip';
import type { Partes } from './llanas';

const danado = (nombre: string): Error =>
  new Error(`«${nombre}» está dañado: ábrelo con el programa en que se hizo y guárdalo otra vez.`);
const cerrado = (nombre: string): Error =>
  new Error(`«${nombre}» tiene contraseña: guárdalo sin ella y vuelve a abrirlo.`);

const es = (bytes: Uint8Array, ...firma: number[]): boolean => firma.every((b, i) => bytes[i] === b);

/** A protected workbook is an older kind of file that holds the encrypted one under this name, in UTF-16. */
const CIFRADO = 'EncryptedPackage';

function contiene(bytes: Uint8Array, texto: string): boolean {
  const letras = [...texto].flatMap((c) => [c.charCodeAt(0), 0]);
  for (let i = bytes.indexOf(letras[0]!); i >= 0; i = bytes.indexOf(letras[0]!, i + 1)) {
    if (letras.every((b, k) => bytes[i + k] === b)) return true;
  }
  return false;
}

/** Whether a text, of which both ends are given, ends where its first element does. */
function acaba(principio: string, final: string): boolean {
  const raiz = /<([\w:.-]+)/.exec(principio.replace(/<[?!][^>]*>/g, ''))?.[1];
  if (!raiz) return false;
  const fin = final.replace(/(?:\s|<!--(?:(?!-->)[\s\S])*-->)+$/, '');
  return fin.endsWith(`</${raiz}>`) || (fin.endsWith('/>') && fin.lastIndexOf('<') === fin.lastIndexOf(`<${raiz}`));
}

const EXTREMO = 8192;

function estaEntera(parte: Uint8Array): boolean {
  const letras = new TextDecoder(parte[1] === 0 ? 'utf-16le' : 'utf-8');
  // from an even place, where a letter of two bytes begins
  const desde = Math.max(0, parte.length - EXTREMO) & ~1;
  return acaba(letras.decode(parte.subarray(0, EXTREMO)), letras.decode(parte.subarray(desde)));
}

/** The sheets that the workbook names, as parts of its archive. */
const hojasDe = (rels: string): string[] =>
  [...rels.matchAll(/<Relationship\b[^>]*>/g)]
    .filter(([r]) => /Type="[^"]*\/worksheet"/.test(r) && !/TargetMode="External"/.test(r))
    .flatMap(([r]) => /\bTarget="([^"]*)"/.exec(r)?.[1] ?? [])
    .map((t) => (t.startsWith('/') ? t.slice(1) : `xl/${t.replace(/^\.\//, '')}`));

/**
 * Refuses in words what the library would read for minutes, or as an empty workbook: files without anything in them, with
 * a password, or with parts that are missing, cut, or cannot be unpacked. Gives back what it has unpacked of an archive.
 */
export async function revisaEntero(bytes: Uint8Array, nombre: string): Promise<Partes | null> {
  if (bytes.length === 0) throw new Error(`«${nombre}» está vacío: pesa 0 bytes.`);
  if (es(bytes, 0xd0, 0xcf, 0x11, 0xe0) && contiene(bytes, CIFRADO)) throw cerrado(nombre);
  if (!es(bytes, 0x50, 0x4b)) return null;
  let zip: ReturnType<typeof ZipLector.abre>;
  try {
    zip = ZipLector.abre(bytes);
  } catch (error) {
    const motivo = motivoDe(error);
    if (motivo.includes('contraseña')) throw cerrado(nombre);
    // the library looks for minutes for an index that is not there
    if (motivo.includes('dañado')) throw danado(nombre);
    // one that is only too large for this reader it can still read
    return null;
  }
  const manifiesto = await zip.texto('META-INF/manifest.xml').catch(() => undefined);
  if (manifiesto?.includes('encryption-data')) throw cerrado(nombre);
  const partes = new Map<string, Uint8Array>();
  for (const parte of zip.nombres.filter((n) => /\.(?:xml|rels|bin)$/i.test(n))) {
    const datos = await zip.lee(parte).catch(() => {
      throw danado(nombre);
    });
    if (datos) partes.set(parte, datos);
    const principal = /^(?:content\.xml|xl\/(?:workbook|sharedStrings|worksheets\/[^/]+)\.xml)$/i.test(parte);
    if (principal && datos && !estaEntera(datos)) {
      throw danado(nombre);
    }
  }
  const rels = await zip.texto('xl/_rels/workbook.xml.rels');
  const hay = new Set(zip.nombres.map((n) => n.toLowerCase()));
  if (rels && hojasDe(rels).some((hoja) => !hay.has(hoja.toLowerCase()))) throw danado(nombre);
  return partes;
}

/**
 * What the library says of a file that it cannot read, in words for the user. It takes a damaged archive for one with
 * «ZIP encryption».
 */
export const motivoDeLibreria = (error: unknown, nombre: string): Error =>
  /password|(?<!ZIP )encrypt/i.test(String(error)) ? cerrado(nombre) : danado(nombre);
