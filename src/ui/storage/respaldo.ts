import type { Autoguardada, Hoja } from '../../core/documento';
import { prefs } from '../../kits/dom';
import { resumenDeHoja } from './resumen';

const RESPALDO = 'torv-respaldo';
/** Stays within the store's quota. */
export const TOPE_RESPALDO = 1e6;
const IMAGEN_LIGERA = 20_000;

/** The sheet without its heavy images. */
export function ligero(hoja: Hoja): { hoja: Hoja; quitadas: number } {
  let quitadas = 0;
  const regions = hoja.regions.map((r) => {
    if (r.type !== 'image' || typeof r.src !== 'string' || r.src.length <= IMAGEN_LIGERA) return r;
    quitadas++;
    return { ...r, src: '' };
  });
  return { hoja: { ...hoja, regions }, quitadas };
}

/** What the sheet's own texts weigh at least: a sheet full of photos is not written out only to find that it is too big. */
const peso = (hoja: Hoja): number =>
  hoja.regions.reduce((suma, r) => suma + (typeof r.src === 'string' ? r.src.length : 0), 0);

/** Writes the copy that survives the sudden end of the page: it is stored before anything asynchronous. */
export function guardaRespaldo(hoja: Hoja, sesion: string): void {
  const sello = { guardadoEn: Date.now(), sesion };
  let texto = peso(hoja) < TOPE_RESPALDO ? JSON.stringify({ ...hoja, ...sello }) : null;
  if (!texto || texto.length >= TOPE_RESPALDO) {
    const { hoja: menor, quitadas } = ligero(hoja);
    texto = JSON.stringify({ ...menor, ...sello, imagenesQuitadas: quitadas });
  }
  if (texto.length < TOPE_RESPALDO) prefs.guarda(RESPALDO, texto);
}

const numero = (v: unknown): number => (typeof v === 'number' && Number.isFinite(v) ? v : 0);

export function leeRespaldo(): Autoguardada | null {
  const texto = prefs.lee(RESPALDO);
  if (!texto) return null;
  try {
    const j = JSON.parse(texto) as Hoja & Record<string, unknown>;
    if (!Array.isArray(j.regions) || j.regions.length === 0) return null;
    return {
      id: 'respaldo',
      title: j.title || 'Hoja de trabajo',
      saved: numero(j.guardadoEn),
      regiones: j.regions.length,
      resumen: resumenDeHoja(j),
      donde: 'respaldo',
      sesion: typeof j.sesion === 'string' ? j.sesion : null,
      imagenesQuitadas: numero(j.imagenesQuitadas),
      _texto: texto,
    };
  } catch {
    return null;
  }
}
