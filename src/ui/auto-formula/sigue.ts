import { antesDelCursor, type Campo, inserta } from '../../kits/campo';
import { repinta } from '../../kits/dom';
import { TORV } from '../../torv';
import { AutoUnidades } from '../auto-unidades';
import { candidatos, MINIMO } from './candidatos';
import { casillaActual } from './casilla';
import { firmaDe, PistaFirma } from './firma';
import { trozoEscrito } from './fragmento';
import { Lista } from './lista';

/** After the focus has left: time for a press on the list to arrive. */
const TRAS_SALIR = 160;

let campo: Campo | null = null;
/** The letters that the list was made for. */
let deLetras = '';
/** The user has moved the mark: only then is Enter the list's. */
let movida = false;
/** What stands before the word whose list was sent away: it stays away for as long as that word is written. */
let callada: string | null = null;
/** Calls whose hint was sent away while this formula is written. */
const sabidas = new Set<string>();

const lista = new Lista((k) => acepta(k));
const firma = new PistaFirma();

/** The field's own answer also asks whether the window is in front. */
const enfocado = (mf: Campo | null): boolean => mf !== null && document.activeElement === mf;

export const abierta = (): boolean => lista.abierta;

/** The catalogue's name of the marked candidate while the list is open. */
export function marcado(): string | null {
  const elegido = lista.abierta ? lista.items[lista.i] : undefined;
  return elegido?.tipo === 'funcion' || elegido?.tipo === 'comando' ? elegido.n : null;
}

export function cierra(): void {
  lista.cierra();
  firma.cierra();
}

/** Where a unit may stand and one begins with the letters, its list goes first. */
function esperaUnidad(antes: string): boolean {
  const unidad = AutoUnidades.loQueEscribe(antes);
  return unidad !== null && AutoUnidades.empiezaUnidad(unidad.txt);
}

const delanteDe = (antes: string): string => antes.slice(0, antes.length - trozoEscrito(antes).length);

function letrasDe(mf: Campo): string {
  const antes = antesDelCursor(mf);
  const letras = trozoEscrito(antes);
  if (letras.length < MINIMO || delanteDe(antes) !== callada) callada = null;
  return letras.length < MINIMO || callada !== null || esperaUnidad(antes) ? '' : letras;
}

/** Sends the list of the word at the caret away. */
function calla(mf: Campo | null): void {
  callada = mf && delanteDe(antesDelCursor(mf));
  cierra();
}

const regionDe = (mf: Campo): string | null => mf.closest<HTMLElement>('.torv-region')?.dataset.id ?? null;

/** What was sent away in one formula is there again in the next. */
function atiende(mf: Campo | null): void {
  if (campo === mf) return;
  campo = mf;
  callada = null;
  sabidas.clear();
}

function revisaLista(mf: Campo): void {
  atiende(mf);
  // some fields have a use of their own for the word that stands in them
  const completa = enfocado(mf) && mf.mode === 'math' && !mf.hasAttribute('data-sin-lista');
  const letras = completa ? letrasDe(mf) : '';
  const items = letras ? candidatos(letras, TORV.App?.doc ?? null, regionDe(mf)) : [];
  movida = false;
  deLetras = letras;
  if (items.length === 0) {
    lista.cierra();
    return;
  }
  firma.cierra();
  lista.muestra(mf, letras, items);
}

function revisaFirma(mf: Campo): void {
  const donde = enfocado(mf) && !lista.abierta && !AutoUnidades.abierta() ? casillaActual(antesDelCursor(mf)) : null;
  const forma = donde && !sabidas.has(donde.nombre) ? firmaDe(donde.nombre, TORV.App?.doc ?? null) : null;
  if (donde && forma) firma.muestra(mf, forma, donde);
  else firma.cierra();
}

const firmaPronto = repinta(() => {
  if (campo?.isConnected) revisaFirma(campo);
  else firma.cierra();
});

/** Writes a candidate in place of the typed letters. */
export function acepta(k = lista.i): void {
  const elegido = lista.items[k];
  const mf = campo;
  cierra();
  if (!elegido || !mf) return;
  mf.selection = { ranges: [[mf.position - elegido.borra, mf.position]] };
  inserta(mf, elegido.tex);
  // what was written is no longer the beginning of something
  calla(mf);
  mf.dispatchEvent(new Event('input', { bubbles: true }));
}

const MUEVE: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };

/** What a key does while the list is open; false when it is not the list's. */
function teclaDeLista(ev: KeyboardEvent): boolean {
  const salto = MUEVE[ev.key];
  if (salto) {
    movida = true;
    lista.marca((lista.i + salto + lista.items.length) % lista.items.length);
  } else if ((ev.key === 'Tab' && !ev.shiftKey) || (ev.key === 'Enter' && movida && !ev.shiftKey)) {
    acepta();
  } else if (ev.key === 'Escape') {
    calla(campo);
  } else {
    // the caret leaves the letters, or the formula ends with the text as it was typed
    if (/^(Arrow|Home|End|Enter|Tab)/.test(ev.key)) calla(campo);
    return false;
  }
  return true;
}

function teclaDeFirma(ev: KeyboardEvent): boolean {
  if (ev.key !== 'Escape' || !campo) return false;
  const donde = casillaActual(antesDelCursor(campo));
  if (donde) sabidas.add(donde.nombre);
  firma.cierra();
  return true;
}

function tecla(ev: KeyboardEvent): void {
  if (ev.isComposing || !campo || !enfocado(campo)) return;
  // the field tells of its changes later than the next key may come
  if (ev.key === 'Tab' && lista.abierta && letrasDe(campo) !== deLetras) revisaLista(campo);
  const suya = lista.abierta ? teclaDeLista : firma.abierta && !AutoUnidades.abierta() ? teclaDeFirma : null;
  if (!suya?.(ev)) return;
  ev.preventDefault();
  ev.stopImmediatePropagation();
}

/** The boxes stay beside the formula that they help. */
function acompana(): void {
  if (!campo) return;
  if (lista.abierta) lista.coloca(campo);
  else if (firma.abierta) firma.coloca(campo);
}

let puesto = false;

function pon(): void {
  if (puesto) return;
  puesto = true;
  document.body.append(lista.el, firma.el);
  // before the field, and before the region that ends the formula with Enter
  window.addEventListener('keydown', tecla, { capture: true });
  const opciones = { capture: true, passive: true };
  window.addEventListener(
    'pointerdown',
    (ev) => {
      if (!lista.el.contains(ev.target as Node)) cierra();
    },
    opciones,
  );
  // typing near an edge scrolls the sheet
  window.addEventListener('scroll', (ev) => ev.target !== lista.el && acompana(), opciones);
}

const conectados = new WeakSet<Campo>();

/** Gives a formula field its completions and the hint of how a call is written. */
export function conecta(mf: Campo): void {
  if (conectados.has(mf)) return;
  conectados.add(mf);
  pon();
  mf.addEventListener('input', () => {
    revisaLista(mf);
    firmaPronto();
  });
  mf.addEventListener('selection-change', () => {
    if (campo === mf) firmaPronto();
  });
  mf.addEventListener('focusout', () =>
    setTimeout(() => {
      if (campo !== mf || enfocado(mf)) return;
      cierra();
      atiende(null);
    }, TRAS_SALIR),
  );
}
