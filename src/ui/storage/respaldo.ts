import type { Autoguardada, Hoja, RegionRecord } from '../../core/documento';
import { enBlanco } from '../../core/documento/en-blanco';
import { prefs } from '../../kits/dom';
import { pesadasDe, pesaMas, sinPesadas } from './pesadas';
import { resumenDeHoja } from './resumen';

const RESPALDO = 'torv-respaldo';
/** Stays within the store's quota. */
const TOPE_RESPALDO = 1e6;

type Quitadas = Pick<Autoguardada, 'imagenesQuitadas' | 'otrasQuitadas'>;

/** The sheet without its heavy pictures, drawings, workbooks… */
function ligera(hoja: Hoja): Hoja & Quitadas {
  let [imagenesQuitadas, otrasQuitadas] = [0, 0];
  const regions = hoja.regions.map((r) => {
    const menor = sinPesadas(r);
    if (menor && r.type === 'image') imagenesQuitadas++;
    else if (menor) otrasQuitadas++;
    return menor ?? r;
  });
  return { ...hoja, regions, imagenesQuitadas, otrasQuitadas };
}

/** Writes the copy that survives the sudden end of the page: it is stored before anything asynchronous. */
export function guardaRespaldo(hoja: Hoja, sesion: string): void {
  const sello = { guardadoEn: Date.now(), sesion };
  let texto = pesaMas(hoja, TOPE_RESPALDO) ? null : JSON.stringify({ ...hoja, ...sello });
  if (!texto || texto.length >= TOPE_RESPALDO) texto = JSON.stringify({ ...ligera(hoja), ...sello });
  if (texto.length < TOPE_RESPALDO) prefs.guarda(RESPALDO, texto);
}

const numero = (v: unknown): number => (typeof v === 'number' && Number.isFinite(v) ? v : 0);

export function leeRespaldo(): Autoguardada | null {
  const texto = prefs.lee(RESPALDO);
  if (!texto) return null;
  try {
    const j = JSON.parse(texto) as Hoja & Record<string, unknown>;
    if (!Array.isArray(j.regions) || enBlanco(j)) return null;
    return {
      id: 'respaldo',
      title: j.title || 'Hoja de trabajo',
      saved: numero(j.guardadoEn),
      regiones: j.regions.length,
      resumen: resumenDeHoja(j),
      donde: 'respaldo',
      sesion: typeof j.sesion === 'string' ? j.sesion : null,
      imagenesQuitadas: numero(j.imagenesQuitadas),
      otrasQuitadas: numero(j.otrasQuitadas),
      _texto: texto,
    };
  } catch {
    return null;
  }
}

/** The emergency copy with what was too heavy for it, from an earlier copy of the same sheet. `falta`: not all was there. */
export function repone(item: Autoguardada, antes: Hoja | undefined): Autoguardada & { hoja: Hoja; falta: boolean } {
  let { imagenesQuitadas = 0, otrasQuitadas = 0 } = item;
  const { guardadoEn: _, sesion: __, ...hoja } = JSON.parse(item._texto!) as Hoja & Record<string, unknown>;
  const suyas = new Map(antes?.regions.map((r) => [r.id, r]));
  hoja.regions = hoja.regions.map((r: RegionRecord) => {
    const pesadas = pesadasDe(suyas.get(r.id), r);
    if (!pesadas) return r;
    if (r.type === 'image') imagenesQuitadas--;
    else otrasQuitadas--;
    return { ...r, ...pesadas };
  });
  const falta = imagenesQuitadas + otrasQuitadas > 0;
  return { ...item, imagenesQuitadas, otrasQuitadas, hoja, falta, _texto: JSON.stringify(hoja) };
}
