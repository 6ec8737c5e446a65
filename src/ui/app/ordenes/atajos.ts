import { type Orden, ordenDeTecla } from '../../../core/ordenes';
import { campoFormulaDe, focoHondo } from '../../../kits/dom';
import type { Aplicacion } from '../app';
import { enlazaZonas, otraZona } from './zonas';

/** What a key press finds: the focus and the keys held. */
interface Tecla {
  ev: KeyboardEvent;
  t: string;
  mayus: boolean;
  alt: boolean;
  ctrl: boolean;
  foco: Element | null;
}

/** What to do, or "nada" to leave the key to whoever is next. */
type Regla = [
  cuando: (k: Tecla, app: Aplicacion) => boolean,
  hace: ((app: Aplicacion, k: Tecla) => unknown) | 'cancela' | 'nada',
];

const dentro = (k: Tecla, selector: string): boolean => k.foco?.closest(selector) != null;
const enTira = (k: Tecla): boolean => dentro(k, '.torv-hf.is-editando');
const enFormula = (k: Tecla): boolean => campoFormulaDe(k.foco) !== null;
// a formula field holds an editable element of its own
const enTexto = (k: Tecla): boolean => !enFormula(k) && dentro(k, '[contenteditable]:not([contenteditable="false"])');
const enCampo = (k: Tecla): boolean => dentro(k, 'input, textarea, select') && !enFormula(k) && !enTexto(k);
const deOrden = (k: Tecla, app: Aplicacion): Orden | undefined => ordenDeTecla(k.ev, app, k.foco);
const sola = (k: Tecla): boolean => !k.mayus && !k.alt;

/** Tried in order; the first that matches acts. */
const REGLAS: Regla[] = [
  // A dialog waits for its answer. Left to the browser, these would print, save or leave the page.
  [(k, app) => app.modalOpen() && (/^f[15]$/.test(k.t) || (k.ctrl && 'nopsr'.includes(k.t))), 'cancela'],
  [(_, app) => app.modalOpen(), 'nada'],
  [(k) => k.t === 'f1' && k.mayus && !k.ctrl && !k.alt, (app) => app.command('video-tutorial')],
  [(k) => k.t === 'f1' && !k.ctrl, (app) => app.ayuda()],
  // held down, it is asked for once
  [(k, app) => deOrden(k, app) !== undefined && k.ev.repeat, 'cancela'],
  [(k, app) => deOrden(k, app) !== undefined, (app, k) => deOrden(k, app)?.hace(app)],
  // with Ctrl where the browser keeps the bare key for its own bars
  [(k) => k.t === 'f6' && !k.alt, (app, k) => otraZona(app, k.mayus ? -1 : 1)],
  [(k) => !k.ctrl, 'nada'],
  // Reloading the page by accident is never what was meant; in a field it redoes, elsewhere the sheet answers it.
  [(k) => k.t === 'r' && sola(k) && enCampo(k), (app) => app.doc.history.redo()],
  [(k) => k.t === 'r' && sola(k) && (dentro(k, '.torv-kbd') || enFormula(k) || enTexto(k)), 'cancela'],
  [(k) => k.t === 'r' && k.mayus && !enTexto(k), 'cancela'],
  [(k) => k.t === 'r', 'nada'],
  [(k) => 'nks'.includes(k.t) && sola(k) && enTira(k), 'cancela'],
  [(k) => k.t === 's' && k.mayus, (app) => app.guardarComo()],
  [(k) => k.t === 's', (app) => app.guardar()],
  [(k) => k.t === 'o', (app) => app.abrir()],
  [(k) => k.t === 'n' && !k.mayus && dentro(k, '.torv-hc-rejilla'), 'cancela'],
  [(k) => k.t === 'n' && !k.mayus, (app) => app.nuevo()],
  [(k) => k.t === 'p', (app) => app.imprimir()],
  [(k) => (k.t === 'e' || k.t === 'l') && k.mayus && enTexto(k), 'nada'],
  [(k) => k.t === 'e' && k.mayus, (app) => app.exportar()],
];

/** Keys of the whole program, before the sheet and the regions see them. */
export function enlazaAtajos(app: Aplicacion): void {
  enlazaZonas(app);
  document.addEventListener(
    'keydown',
    (ev) => {
      if (ev.isComposing) return;
      const ctrl = ev.ctrlKey || ev.metaKey;
      // AltGr types characters: it is no shortcut.
      if (ctrl && ev.altKey) return;
      const k = { ev, t: ev.key.toLowerCase(), mayus: ev.shiftKey, alt: ev.altKey, ctrl, foco: focoHondo() };
      const regla = REGLAS.find(([cuando]) => cuando(k, app));
      if (!regla || regla[1] === 'nada') return;
      ev.preventDefault();
      if (regla[1] === 'cancela') return;
      ev.stopPropagation();
      regla[1](app, k);
    },
    { capture: true },
  );
}
