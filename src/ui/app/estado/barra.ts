import { enBlanco } from '../../../core/documento/en-blanco';
import { escritorio } from '../../../core/puentes';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';

const pon = (id: string, texto: string): void => {
  const nodo = document.getElementById(id);
  // An unchanged text is not announced again.
  if (nodo && nodo.textContent !== texto) nodo.textContent = texto;
};

function posicion(app: Aplicacion): string {
  const cruz = app.sheet.crosshair;
  if (cruz) return `X ${cruz.x} · Y ${cruz.y}`;
  const n = app.doc.selection.size;
  if (n > 0) return `${n} ${n === 1 ? 'seleccionada' : 'seleccionadas'}`;
  const inst = app._instrumentos?.seleccionados().length ?? 0;
  return inst > 0 ? `${inst} ${inst === 1 ? 'instrumento seleccionado' : 'instrumentos seleccionados'}` : '—';
}

export function updateStatus(app: Aplicacion): void {
  const { sheet, doc } = app;
  const y = sheet.crosshair?.y ?? doc.selected()[0]?.y;
  const pagina = y === undefined ? 1 : sheet.pageOf(y);
  const n = doc.regions.size;
  pon('st-page', `Pág. ${pagina}${sheet.pages > 1 ? ` / ${sheet.pages}` : ''}`);
  pon('st-pos', posicion(app));
  pon('st-count', `${n} ${n === 1 ? 'región' : 'regiones'}`);
  pon('st-zoom', `${Math.round(sheet.zoom * 100)} %`);
  updateSaved(app);
}

function haceCuanto(ms: number): string {
  const s = Math.max(0, Math.round(ms / 1000));
  if (s < 5) return 'hace un momento';
  if (s < 60) return `hace ${s} s`;
  const min = Math.round(s / 60);
  return min < 60 ? `hace ${min} min` : `hace ${Math.round(min / 60)} h`;
}

export const dondeAutoguardadas = (): string =>
  escritorio()?.autoguardar ? 'la carpeta de copias del programa' : 'este navegador';

interface Guardado {
  /** Nothing to lose in it. */
  vacia: boolean;
  archivo: string;
  sinArchivo: boolean;
  sucia: boolean;
  /** The autosaves are failing, and not just once. */
  falla?: boolean;
  /** Milliseconds since the last save, or null. */
  hace: number | null;
}

function textoGuardado({ vacia, archivo, sinArchivo, sucia, falla, hace }: Guardado): string {
  if (vacia && !archivo) return 'Hoja en blanco';
  if (archivo && !sinArchivo) return `Guardado en ${archivo}`;
  const guardada = hace === null ? '' : `autoguardado ${haceCuanto(hace)}`;
  const auto = sucia ? (falla ? 'SIN autoguardar' : 'autoguardando…') : guardada;
  return [archivo ? `${archivo} · SIN guardar en el archivo` : 'Sin archivo', auto].filter(Boolean).join(' · ');
}

export function updateSaved(app: Aplicacion): void {
  const enlazado = TORV.Archivo?.actual ?? null;
  pon(
    'st-saved',
    textoGuardado({
      vacia: enBlanco(app.doc),
      archivo: enlazado?.nombre ?? '',
      sinArchivo: app._sinArchivo,
      sucia: app._dirty,
      falla: app._fallosAuto > 1,
      hace: app._lastSaved === null ? null : Date.now() - app._lastSaved,
    }),
  );
  const nodo = document.getElementById('st-saved');
  if (!nodo) return;
  const ruta = enlazado && 'ruta' in enlazado ? enlazado.ruta : enlazado?.nombre;
  const titulo = enlazado
    ? `Archivo: ${ruta}. El autoguardado (cada 5 s) va aparte: está en ${dondeAutoguardadas()}.`
    : `El autoguardado es cada 5 segundos y está en ${dondeAutoguardadas()}; Ctrl+S guarda en un archivo.`;
  if (nodo.title !== titulo) nodo.title = titulo;
}

export function enlazaBarra(app: Aplicacion): void {
  const zoom = document.getElementById('st-zoom');
  if (zoom) zoom.title = 'Nivel de zoom (pulsa para elegir)';
  setInterval(() => updateSaved(app), 1000);
}
