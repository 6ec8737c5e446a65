import type { Hoja } from '../../core/documento';
import { traeLimpieza } from '../../core/hoja';
import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { avisaPerdidas } from '../app/ciclo';
import { HOJA_EN_DIRECCION } from '../app/ciclo/direccion';
import { lee } from './enlace';

const TITULO = 80;

/** Reloading the page later must not bring somebody else's sheet back. */
function limpiaDireccion(): void {
  try {
    history.replaceState(history.state, '', location.href.split('#')[0]);
  } catch {
    location.hash = '';
  }
}

function pregunta(hoja: unknown, frag: string, hayHoja: boolean): string {
  const { title, regions } = Object(hoja) as Record<string, unknown>;
  const titulo = typeof title === 'string' && title.trim() ? ` («${title.trim().slice(0, TITULO)}»)` : '';
  const n = Array.isArray(regions) ? regions.length : 0;
  const kB = Math.max(1, Math.round((frag.length * 0.75) / 1024));
  const cambio = hayHoja ? ' Lo que hay ahora en pantalla se reemplaza (el autoguardado queda).' : '';
  return `Este enlace trae una hoja compartida${titulo} con ${n} ${n === 1 ? 'región' : 'regiones'} (${kB} kB). ¿Abrirla?${cambio}`;
}

/** Opens the sheet that came in the page's address, if there is one and the user agrees. */
export async function revisaDireccion(): Promise<void> {
  const app = TORV.App;
  const frag = HOJA_EN_DIRECCION.exec(location.hash)?.[1];
  if (!app?.doc || !frag) return;
  let hoja: unknown;
  try {
    hoja = await lee(frag);
  } catch (error) {
    app.toast(motivoDe(error) || 'El enlace no trae una hoja legible.', { tipo: 'warn' });
    limpiaDireccion();
    return;
  }
  const abrir = await app.confirm(pregunta(hoja, frag, app.doc.regions.size > 0), { ok: 'Abrir la hoja compartida' });
  limpiaDireccion();
  if (!abrir || (await app._confirmDiscard?.('¿Abrir la hoja compartida?', true)) === false) return;
  try {
    await traeLimpieza(hoja);
    const limpia = TORV.Storage?.validate(hoja);
    app.cambiaHoja(limpia ?? (hoja as Hoja), { sucia: true, sinArchivo: true });
    if (limpia) avisaPerdidas(app, limpia);
    app.toast('Hoja abierta desde el enlace. Cámbiale los datos: todo se recalcula.', { tipo: 'ok', ms: 4200 });
  } catch (error) {
    app.toast(`El enlace no se pudo abrir: ${motivoDe(error)}`, { tipo: 'warn' });
  }
}
