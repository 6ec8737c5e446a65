import { principio } from '../../../core/comun/texto';
import { comoTexto, esObjeto } from '../../../core/hoja';
import { esApp, type IdApp } from './apps';
import { esNombre } from './enlaces';
import { materialDe, RE_ID } from './material';

export interface DatosGeoGebra {
  /** Where the content comes from; empty while nothing is chosen. */
  fuente: '' | 'app' | 'archivo' | 'enlace';
  app: IdApp;
  /** The construction as it was left, a whole file in base64. */
  ggb: string;
  archivo: string;
  enlace: string;
  material: string;
  /** Its last picture, for paper and for when there is no network. */
  foto: string;
  /** Objects that the sheet reads, and names of the sheet that move objects. */
  publica: { ggb: string; hoja: string }[];
  recibe: { hoja: string; ggb: string }[];
  titulo: string;
}

/** In characters. */
export const MAX_GGB = 12 * 1024 * 1024;
const MAX_FOTO = 4 * 1024 * 1024;
const MAX_ENLACES = 40;
export const PNG = 'data:image/png;base64,';

/** A ZIP file in base64, which is what a construction is. */
export function esGgb(v: unknown): boolean {
  const t = String(v ?? '');
  return t.length > 20 && t.length <= MAX_GGB && t.startsWith('UEsDB') && /^[A-Za-z\d+/=\r\n]+$/.test(t);
}

export function esFoto(v: unknown): v is string {
  if (typeof v !== 'string' || v.length > MAX_FOTO || !v.startsWith(PNG)) return false;
  return /^[A-Za-z\d+/=]+$/.test(v.slice(PNG.length));
}

const FUENTES: readonly unknown[] = ['app', 'archivo', 'enlace'];
// biome-ignore lint/suspicious/noControlCharactersInRegex: no file name may hold them
const NO_EN_ARCHIVO = /[\\/:*?"<>|\u0000-\u001f]/g;

function pares(v: unknown): { ggb: string; hoja: string }[] {
  const lista: unknown[] = Array.isArray(v) ? v : [];
  return lista
    .slice(0, MAX_ENLACES)
    .filter(esObjeto)
    .flatMap(({ ggb, hoja }) => (esNombre(ggb) && esNombre(hoja) ? [{ ggb, hoja }] : []));
}

/** The keys of a construction, complete and clean, whatever a file holds. */
export function valida(r: Readonly<Record<string, unknown>>): DatosGeoGebra {
  const enlace = principio(comoTexto(r.enlace).trim(), 600);
  const propio = comoTexto(r.material);
  const material = RE_ID.test(propio) ? propio : (materialDe(enlace) ?? '');
  return {
    fuente: FUENTES.includes(r.fuente) ? (r.fuente as DatosGeoGebra['fuente']) : '',
    app: esApp(r.app) ? r.app : 'classic',
    ggb: esGgb(r.ggb) ? String(r.ggb).replace(/[\r\n]/g, '') : '',
    archivo: principio(comoTexto(r.archivo).replace(NO_EN_ARCHIVO, ''), 120),
    enlace: material ? enlace : '',
    material,
    foto: esFoto(r.foto) ? r.foto : '',
    publica: pares(r.publica).map(({ ggb, hoja }) => ({ ggb, hoja })),
    recibe: pares(r.recibe).map(({ ggb, hoja }) => ({ hoja, ggb })),
    titulo: principio(comoTexto(r.titulo), 200),
  };
}
