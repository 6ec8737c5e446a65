import type { ServiciosApp } from '../../core/servicios';
import { antesDelCursor, type Campo } from '../../kits/campo';
import { TORV } from '../../torv';
import { campoConFoco } from '../campo-con-foco';
import { type Candidato, candidatos, empiezaUnidad, yaEsUnidad } from './candidatos';
import { escribe } from './escribe';
import { type Escrito, loQueEscribe } from './escrito';
import { Lista } from './lista';

const CADA = 160;
/** How long the list stays away after it was dismissed, after an Enter that was not its own, after a choice. */
const TRAS = { cerrar: 1500, enter: 600, poner: 400 } as const;
const PAGINA = 8;

let app: ServiciosApp | null = null;
let lista: Lista | null = null;
let campo: Campo | null = null;
let escrito: Escrito | null = null;
let ultimo = '';
/** The field in which something was written since it got the focus. */
let tecleado: EventTarget | null = null;
/** The user has moved the mark: only then is Enter the list's. */
let movida = false;
let apagadaHasta = 0;

export const abierta = (): boolean => lista?.abierta ?? false;

export function cierra(): void {
  lista?.cierra();
}

function descansa(ms: number): void {
  cierra();
  apagadaHasta = Date.now() + ms;
}

/** Where no unit begins with the letters, an open list of names has them. */
function cede(txt: string): boolean {
  return !!TORV.AutoFormula?.abierta() && !empiezaUnidad(txt);
}

/** Who only comes by with Tab or a press is suggested nothing. */
function campoEscrito(): Campo | null {
  const actual = app && campoConFoco(app);
  return actual === tecleado ? actual : null;
}

/** Looks at what is being typed; the same text is worked out only once. */
function revisa(): void {
  if (!app || !lista || Date.now() < apagadaHasta) return;
  const actual = campoEscrito();
  if (!actual) {
    cierra();
    campo = null;
    ultimo = '';
    return;
  }
  const antes = antesDelCursor(actual);
  if (antes === ultimo && actual === campo) {
    if (abierta() && escrito && cede(escrito.txt)) cierra();
    return;
  }
  ultimo = antes;
  campo = actual;
  escrito = loQueEscribe(antes);
  const sobra = !escrito || cede(escrito.txt) || (yaEsUnidad(escrito.txt) && !app.doc.graph.esVariable(escrito.txt));
  const items = sobra ? [] : candidatos(escrito!.txt);
  if (!escrito || !items.length) {
    cierra();
    return;
  }
  movida = false;
  lista.muestra(escrito, items, actual);
}

/** Writes a candidate in place of the typed letters. */
export function acepta(k: number): void {
  const elegido = lista?.items[k];
  if (elegido) pon(elegido);
}

function pon(elegido: Candidato): void {
  if (!campo || !escrito) return;
  try {
    escribe(campo, escrito, elegido);
  } catch (error) {
    console.warn('autounidades', error);
  }
  descansa(TRAS.poner);
  const id = campo.closest<HTMLElement>('.torv-region')?.dataset.id;
  if (id) app?.doc.regions.get(id)?._onInput?.();
}

/** Where the mark goes with each key: round at the ends with the arrows, not with the page keys. */
const MUEVE: Record<string, (i: number, n: number) => number> = {
  ArrowDown: (i, n) => (i + 1) % n,
  ArrowUp: (i, n) => (i + n - 1) % n,
  PageDown: (i, n) => Math.min(n - 1, i + PAGINA),
  PageUp: (i) => Math.max(0, i - PAGINA),
};

/** «3 s», Tab: the unit is written out, so that the list has nothing to say; what follows has to stand outside it all the same. */
function aparta(ev: KeyboardEvent): void {
  if (ev.key !== 'Tab' || ev.shiftKey || !app) return;
  const actual = campoEscrito();
  const suyo = actual && loQueEscribe(antesDelCursor(actual));
  if (!suyo || suyo.num === null || !yaEsUnidad(suyo.txt) || actual.value.includes('\\placeholder')) return;
  if (app.doc.graph.esVariable(suyo.txt)) return;
  const unidad = candidatos(suyo.txt).find((c) => c.clase === 'unidad' && c.sym === suyo.txt);
  if (!unidad) return;
  [campo, escrito] = [actual, suyo];
  pon(unidad);
  ev.preventDefault();
  ev.stopImmediatePropagation();
}

/** Tab also goes from formula to formula: where it has taken a letter of the sheet for a unit, that is said. */
function avisa({ clase, nombre }: Candidato): void {
  if (movida || clase !== 'unidad' || !app?.doc.graph.esVariable(escrito!.txt)) return;
  app.toast(`Tab puso la unidad (${nombre}) en lugar de la «${escrito!.txt}» de la hoja. Ctrl+Z la devuelve.`);
}

function tecla(ev: KeyboardEvent): void {
  if (ev.isComposing) return;
  // the list may still be that of «3 k» when «3 km» is finished
  if (ev.key === 'Tab' && abierta()) revisa();
  if (!lista?.abierta || !lista.items.length) {
    aparta(ev);
    return;
  }
  const mueve = Object.hasOwn(MUEVE, ev.key) ? MUEVE[ev.key] : undefined;
  if (mueve) {
    movida = true;
    lista.marca(mueve(lista.i, lista.items.length));
  } else if (ev.key === 'Tab' || (ev.key === 'Enter' && movida && !ev.shiftKey)) {
    avisa(lista.items[lista.i]!);
    acepta(lista.i);
  } else if (ev.key === 'Escape') descansa(TRAS.cerrar);
  else {
    // This Enter ends the formula with the text as it was typed.
    if (ev.key === 'Enter') descansa(TRAS.enter);
    return;
  }
  ev.preventDefault();
  ev.stopImmediatePropagation();
}

/** Starts the suggestions, once for the life of the page. */
export function sigue(servicios: unknown): void {
  if (app) return;
  app = servicios as ServiciosApp;
  lista = new Lista({ elige: acepta, cierra: () => descansa(TRAS.cerrar) });
  document.body.append(lista.el);
  setInterval(revisa, CADA);
  document.addEventListener('input', ({ target }) => (tecleado = target), { capture: true });
  document.addEventListener('focusout', () => (tecleado = null), { capture: true });
  // Before the field, and before any other list attached to it.
  window.addEventListener('keydown', tecla, { capture: true });
  document.addEventListener(
    'pointerdown',
    (ev) => {
      if (abierta() && !lista?.el.contains(ev.target as Node)) cierra();
    },
    { capture: true },
  );
}
