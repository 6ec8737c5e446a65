/*
 * Shows the start card over a blank sheet, with saved work to continue and example sheets to load.
 * Its buttons go through one helper that closes the card first and acts afterwards, while
 * «Continuar» is handled from the dialog's answer. Two window listeners live as long as the card:
 * one lets a typed letter or F1 close it and take effect at once, the other remembers the last
 * click. That click is used after closing, to put the crosshair where the user pressed on the
 * paper.
 */
import type { Autoguardada } from '../../../core/documento';
import { escribe, tecleaEnFoco } from '../../../kits/campo';
import { conDedo, el, oyentes } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { Aplicacion } from '../app';
import { cuandoFue } from './fecha';
import { abreAutoguardado, cuantasRegiones, recuperar } from './recuperar';

/** The card is gone at least so long before what was chosen begins, in ms. */
const TRAS_CERRAR = 120;
/**
 * With four autosaves, three get a row and the button for the whole list appears.
 */
const OFRECIDAS = 3;

/** The colour of each subject. */
const TINTAS = {
  mates: '--accent',
  fisica: '--copper',
  quimica: '--ok',
  datos: '--opt-rayo-3',
  hoja: '--opt-rayo-2',
} as const;

/**
 * Wraps an action into a click handler that closes the card before running it.
 */
type Tras = (fn: () => unknown) => () => void;

function seguir(app: Aplicacion, item: Autoguardada, tras: Tras): HTMLElement {
  const cuando = `${cuantasRegiones(item.regiones)} · ${cuandoFue(item.saved)}`;
  return el(
    'button',
    { type: 'button', class: 'torv-fila', title: item.resumen, onclick: tras(() => abreAutoguardado(app, item)) },
    el('i', { class: 'fa-solid fa-clock-rotate-left', 'aria-hidden': 'true' }),
    el(
      'span',
      null,
      el('b', null, `Seguir con «${item.title || 'la hoja anterior'}»`),
      el('small', null, item.resumen ? `${item.resumen} — ${cuando}` : cuando),
    ),
  );
}

function anteriores(app: Aplicacion, tras: Tras): HTMLElement | null {
  const autos = app._guardadas.filter((g) => g.donde !== 'recuperada');
  // Rescued sheets get no row of their own here; they are counted in the button's text, and a
  // single one is enough to show that button.
  const n = app._guardadas.length - autos.length;
  if (app._guardadas.length === 0) return null;
  const rescatadas = n === 1 ? '1 recuperada' : `${n} recuperadas`;
  const todas =
    n > 0
      ? `Ver todas las hojas autoguardadas y ${rescatadas} de versiones anteriores…`
      : 'Ver todas las hojas autoguardadas…';
  return el(
    'div',
    { class: 'torv-lista torv-bienvenida-antes' },
    autos.slice(0, OFRECIDAS).map((item) => seguir(app, item, tras)),
    (autos.length > OFRECIDAS || n > 0) &&
      el('button', { type: 'button', class: 'torv-btn is-tenue', onclick: tras(() => recuperar(app)) }, todas),
  );
}

/**
 * Without the manual's examples this is an empty array, which adds nothing to the card's body.
 */
function ejemplos(app: Aplicacion, tras: Tras): (HTMLElement | null)[] {
  const manual = TORV.Manual;
  if (!manual?.EJEMPLOS) return [];
  const tarjeta = (e: NonNullable<typeof manual.EJEMPLOS>[number]): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: ['torv-tarjeta', e.nuevo && 'es-nuevo'],
        onclick: tras(() => {
          app.closeMenus();
          // the card lay over a blank sheet: who typed since it closed goes on typing
          manual.carga?.(e.id, 0);
        }),
      },
      el('i', { class: e.icono, 'aria-hidden': 'true', style: { color: `var(${TINTAS[e.materia]})` } }),
      el('b', null, e.nombre, e.nuevo && el('span', { class: 'torv-chip' }, 'Nuevo')),
      el('small', null, e.resumen),
    );
  return [
    el('div', { class: 'torv-bienvenida-ejemplos' }, manual.EJEMPLOS.map(tarjeta)),
    el(
      'p',
      { class: 'torv-nota' },
      'Vuelven a estar en ',
      el('b', null, 'Ayuda → Ejemplos'),
      '. El manual completo, con ',
      el('kbd', { class: 'torv-tecla' }, 'F1'),
      '.',
    ),
  ];
}

/** The card says «haz clic donde quieras»: a press beside it, on the paper that shines through, is where one writes. */
function ponAhi({ sheet }: Aplicacion, ev: MouseEvent | null): void {
  // Clicks on the card itself have another target, so they leave the crosshair alone.
  if (!ev || !(ev.target as Element).matches('#torv-modal-root')) return;
  // This works because the dialog is gone by now: the point is looked up in what lay beneath it,
  // and a toolbar there does not count as paper.
  if (!sheet.els.paper.contains(document.elementFromPoint(ev.clientX, ev.clientY))) return;
  const p = sheet.paperPoint(ev);
  sheet.setCrosshair(sheet.snapTo(p.x), sheet.snapTo(p.y));
}

/** The card of the start. Without the manual there are no templates, but saved work is offered all the same. */
export async function bienvenida(app: Aplicacion): Promise<void> {
  const hayEjemplos = Boolean(TORV.Manual?.EJEMPLOS);
  if (!hayEjemplos && app._guardadas.length === 0) return;
  // Nothing is sorted here: the first entry that was not rescued is taken as the latest.
  const [ultima] = app._guardadas.filter((g) => g.donde !== 'recuperada');
  // The card is closed with null, so the check for 'ultima' at the end does not open a second
  // sheet besides what fn does.
  const tras: Tras = (fn) => () => void app._cierraModal(null, TRAS_CERRAR).then(fn);
  // Starts hidden and goes into the body as it is; the Archivo part, where there is one, receives
  // it along with a way to close the card.
  const recientes = el('div', { class: 'torv-bienvenida-recientes', hidden: true });
  TORV.Archivo?.bienvenida(recientes, (alMenos) => app._cierraModal(null, alMenos));
  const cuerpo = [
    el(
      'p',
      null,
      'La hoja está en blanco: ',
      el('b', null, `${conDedo() ? 'toca' : 'haz clic'} donde quieras y escribe`),
      hayEjemplos ? '. O empieza por una de estas plantillas, que puedes toquetear sin miedo.' : '.',
    ),
    anteriores(app, tras),
    recientes,
    ...ejemplos(app, tras),
  ].filter((n) => n !== null);
  // Holds both window listeners, so that one call removes them together.
  const vida = oyentes();
  // the card says that one may write, and names F1; a dialog keeps all keys
  const sigue = (ev: KeyboardEvent): void => {
    // Space is left out because it presses the focused button.
    const letra = escribe(ev) && ev.key !== ' ';
    if (ev.key !== 'F1' && !letra) return;
    ev.preventDefault();
    // In the capture phase window comes before document, so a key stopped here does not reach the
    // dialog's own keydown listener.
    ev.stopPropagation();
    // Removed before closing, so that the next key is no longer taken for the card.
    vida.termina();
    app._cierraModal(null);
    // Typed after the close, so the letter that dismissed the card is not lost.
    if (letra) tecleaEnFoco(ev.key);
    else if (ev.shiftKey) app.command('video-tutorial');
    else app.ayuda();
  };
  vida.en(window, 'keydown', sigue, { capture: true });
  let pulsado: MouseEvent | null = null;
  // Captured on window, the click is noted before the dialog's own handler can close the card
  // because of it.
  vida.en(window, 'click', (ev) => (pulsado = ev), { capture: true });
  // Exactly one button is primary: «Continuar» when there is an autosave to go on with, «Empezar
  // en blanco» otherwise.
  const respuesta = await app.modal({
    title: 'Torvaly',
    wide: true,
    body: cuerpo,
    buttons: [
      { label: 'Empezar en blanco', value: null, primary: !ultima },
      ...(ultima ? [{ label: 'Continuar', value: 'ultima', primary: true }] : []),
    ],
  });
  vida.termina();
  // After a button or a key there is no click on the backdrop to use, and this does nothing.
  ponAhi(app, pulsado);
  if (respuesta === 'ultima' && ultima) await abreAutoguardado(app, ultima);
}
