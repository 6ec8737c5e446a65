/*
 * Lists the autosaved sheets in a dialog and opens the one that is chosen. Choosing a row stores
 * the item and closes the dialog; the opening begins only after the dialog has answered. The
 * stored sheet is then read, the user is asked about the current one, and the sheet is swapped. A
 * last notice tells where the sheet is kept and what its backup had to leave out. The start card
 * uses the same opening path and the same region count.
 */
import type { Autoguardada } from '../../../core/documento';
import { escritorio } from '../../../core/puentes';
import { el, segunManos } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { avisaPerdidas } from '../ciclo';
import { cuandoFue } from './fecha';
import { prontoOLuego } from './pronto';

const DONDE: Record<Autoguardada['donde'], string> = {
  navegador: 'autoguardado',
  disco: 'autoguardado en disco',
  recuperada: 'recuperada de una versión anterior',
  respaldo: 'respaldo de emergencia',
};

export const cuantasRegiones = (n: number): string => `${n} ${n === 1 ? 'región' : 'regiones'}`;

const plural = (n: number, una: string, varias: string): string => `${n} ${n === 1 ? una : varias}`;

/**
 * Three answers: no file is known, the file holds the whole sheet, or the file lacks some changes.
 * The last two name the file.
 */
function dondeEsta(archivo: Awaited<ReturnType<NonNullable<typeof TORV.Archivo>['archivoDe']>> | undefined): string {
  if (!archivo) return segunManos('No está en ningún archivo: guárdala con Ctrl+S.');
  const { origen, entera } = archivo;
  return entera
    ? `Está guardada en «${origen.nombre}».`
    : `Tiene cambios que no están en «${origen.nombre}»: ${segunManos('guárdalos con Ctrl+S.')}`;
}

/** Opens a listed autosave. Where its copy can be written again, later autosaves continue it. */
export async function abreAutoguardado(app: Aplicacion, item: Autoguardada): Promise<boolean> {
  // Read before the question, which needs its title; a sheet that cannot be read never gets to
  // replace the current one.
  const hoja = await TORV.Storage?.cargaAutoguardado(item);
  if (!hoja) {
    app.toast('No se pudo leer esa hoja autoguardada.', { tipo: 'bad', ms: 5000 });
    return false;
  }
  if (!(await app._confirmDiscard(`¿Abrir «${hoja.title}»?`))) return false;
  // What could not be read is still in the stored copy: it is not written over.
  const sigue = hoja.omitidas === 0 && (item.donde === 'navegador' || item.donde === 'disco');
  // A copy with omitted regions, or one that is neither in the browser nor on disk, is not matched
  // with a file and passes no session id below.
  const archivo = sigue ? await TORV.Archivo?.archivoDe(item, hoja) : null;
  // sinArchivo is true both when no file is known and when the file lacks changes. Spreading false
  // adds no sesion key at all.
  app.cambiaHoja(hoja, { sinArchivo: !archivo?.entera, origen: archivo?.origen, ...(sigue && { sesion: item.id }) });
  // Both counts may be absent and then stand for 0, which the filter drops. With one image left
  // out, the notice adds «Sus 1 imagen no cabía en el respaldo» and turns into a warning.
  const { imagenesQuitadas: sin = 0, otrasQuitadas: vacias = 0 } = item;
  const falta = [
    sin && ` Sus ${plural(sin, 'imagen no cabía', 'imágenes no cabían')} en el respaldo: vuelve a pegarlas.`,
    vacias &&
      ` El contenido de ${plural(vacias, 'región muy grande', 'regiones muy grandes')} no cabía en el respaldo.`,
  ]
    .filter(Boolean)
    .join('');
  app.toast(`Recuperada la hoja «${hoja.title}». ${dondeEsta(archivo)}${falta}`, {
    tipo: falta ? 'warn' : 'ok',
    ms: 6000,
  });
  avisaPerdidas(app, hoja);
  return true;
}

/** One autosaved sheet as a row that opens it. */
function fila(item: Autoguardada, elige: () => void): HTMLElement {
  const icono = item.donde === 'recuperada' ? 'fa-life-ring' : 'fa-clock-rotate-left';
  return el(
    'button',
    { type: 'button', class: 'torv-fila torv-recuperable', title: item.resumen, onclick: elige },
    el('i', { class: `fa-solid ${icono}`, 'aria-hidden': 'true' }),
    el(
      'span',
      null,
      el('b', null, item.title || 'Hoja sin título'),
      item.resumen && el('span', { class: 'torv-recuperable-r' }, item.resumen),
      el('small', null, `${cuantasRegiones(item.regiones)} · ${DONDE[item.donde]} · ${cuandoFue(item.saved)}`),
    ),
  );
}

/** The dialog of every autosaved and rescued sheet. */
export async function recuperar(app: Aplicacion): Promise<void> {
  const shell = escritorio();
  let elegido: Autoguardada | null = null;
  const rescate = shell ? ', y las hojas que se rescataron de versiones anteriores del programa' : '';
  const intro = el('p', { role: 'status' }, 'Buscando hojas autoguardadas…');
  const filas = el('div', { class: 'torv-lista' });
  // When the list is quick, the rows are there before the dialog opens and its focus selector has
  // a row to find. When it is slow, the same callback fills intro and filas inside the open
  // dialog.
  await prontoOLuego(TORV.Storage?.autoguardados() ?? Promise.resolve([]), (lista) => {
    intro.textContent =
      lista.length > 0
        ? `Lo que se autoguardó en las últimas sesiones${rescate}. Abrir una no borra ninguna.`
        : 'No hay hojas autoguardadas.';
    // The dialog answers just 'abrir'; which sheet was meant travels in elegido, so that is set
    // before closing.
    const abre = (item: Autoguardada) => () => {
      elegido = item;
      app._cierraModal('abrir');
    };
    filas.replaceChildren(...lista.map((item) => fila(item, abre(item))));
  });
  const respuesta = await app.modal({
    title: 'Hojas autoguardadas y recuperadas',
    wide: true,
    body: [intro, filas],
    buttons: [
      ...(shell?.carpetaDatos ? [{ label: 'Abrir la carpeta de datos', value: 'carpeta' }] : []),
      { label: 'Cerrar', value: null, primary: true },
    ],
    focus: '.torv-fila',
  });
  // Closing without a choice answers null and passes both lines.
  if (respuesta === 'abrir' && elegido) await abreAutoguardado(app, elegido);
  if (respuesta === 'carpeta') await shell?.carpetaDatos?.('');
}
