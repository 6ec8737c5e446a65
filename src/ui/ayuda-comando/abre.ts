import type { ServiciosApp } from '../../core/servicios';
import { antesDelCursor, type Campo, enfocaCampo, ponValor } from '../../kits/campo';
import { junto } from '../../kits/dom';
import { CatalogoComandos, type FichaComando } from '../../math/formulas/catalogo-comandos';
import { TORV } from '../../torv';
import { AutoFormula } from '../auto-formula';
import { desenvuelve } from '../auto-formula/casilla';
import { campoConFoco } from '../campo-con-foco';
import { dibujaLinea, escribeFormula } from '../escribe-formula';
import { nombreEn } from './nombre';
import { tarjeta } from './tarjeta';

let abierta: HTMLElement | null = null;
/** The formula field that was being written when the card opened. */
let campo: Campo | null = null;

export function cierra(): void {
  const enfocada = abierta?.contains(document.activeElement);
  abierta?.remove();
  abierta = null;
  if (enfocada && campo?.isConnected) enfocaCampo(campo);
}

/** A formula that holds only the name asked about, with or without its empty parentheses. */
const soloElNombre = (mf: Campo, n: string): boolean =>
  desenvuelve(mf.value).replace(/\\placeholder\{\}|[(),\s]/g, '') === n;

/** Where the example goes: in place of the bare name that was asked about, else on the line below the formula. */
function escribeTexto(app: ServiciosApp, { n, ej }: FichaComando, mf: Campo | null): void {
  const region = app.doc.regions.get(mf?.closest<HTMLElement>('.torv-region')?.dataset.id ?? '');
  if (mf && region?.type === 'math' && soloElNombre(mf, n)) {
    ponValor(mf, '');
    enfocaCampo(mf, ej);
    return;
  }
  if (region) app.sheet.nextLine(region);
  escribeFormula(app, ej);
}

/** Puts the example of a card on the sheet, as its kind asks. */
function escribeEjemplo(ficha: FichaComando, mf: Campo | null): void {
  const { App } = TORV;
  if (!App) return;
  if (ficha.tipo === 'grafica') void dibujaLinea(App, ficha.tex);
  else if (ficha.tipo === 'panel') App.palettes?.abreOperacion(ficha.n);
  else escribeTexto(App, ficha, mf);
}

function coloca(caja: HTMLElement, ancla: Element | null): void {
  const tam = { w: caja.offsetWidth || 340, h: caja.offsetHeight || 260 };
  const ventana = { w: innerWidth, h: innerHeight };
  const centro = { left: (ventana.w - tam.w) / 2, top: Math.max(8, (ventana.h - tam.h) / 2) };
  const { left, top } = ancla ? junto(ancla.getBoundingClientRect(), tam, ventana) : centro;
  caja.style.left = `${left}px`;
  caja.style.top = `${top}px`;
}

/** Opens the card of a command beside an element. False when the name has no card. */
export function abre(nombre: string, ancla: Element | null = null): boolean {
  cierra();
  const ficha = CatalogoComandos.porNombre(nombre);
  if (!ficha) return false;
  const caja = tarjeta(ficha, {
    cierra,
    escribe() {
      cierra();
      escribeEjemplo(ficha, campo?.isConnected ? campo : null);
    },
  });
  campo = TORV.App ? campoConFoco(TORV.App) : null;
  document.body.append(caja);
  coloca(caja, ancla);
  abierta = caja;
  return true;
}

/** F1 inside a formula: the card of the command at the caret. A second press goes into the card. */
function ayuda(ev: KeyboardEvent): boolean {
  const mf = TORV.App && campoConFoco(TORV.App);
  if (!mf || ev.ctrlKey || ev.metaKey || ev.shiftKey || ev.altKey) return false;
  if (abierta) {
    (abierta.querySelector<HTMLElement>('.torv-btn') ?? abierta.querySelector('button'))?.focus();
    return true;
  }
  const nombre = AutoFormula.marcado() ?? nombreEn(antesDelCursor(mf));
  if (!nombre || !abre(nombre, mf)) return false;
  AutoFormula.cierra();
  return true;
}

function tecla(ev: KeyboardEvent): void {
  if (ev.isComposing) return;
  const escape = ev.key === 'Escape' && abierta !== null;
  if (escape) cierra();
  if (!escape && !(ev.key === 'F1' && ayuda(ev))) return;
  ev.preventDefault();
  // one Escape closes one thing, and the manual does not open behind the card
  ev.stopImmediatePropagation();
}

let conectado = false;

/** Listens for F1, Escape and presses outside, before anybody else. */
export function conecta(): void {
  if (conectado) return;
  conectado = true;
  window.addEventListener('keydown', tecla, { capture: true });
  window.addEventListener(
    'pointerdown',
    (ev) => {
      if (!abierta?.contains(ev.target as Node)) cierra();
    },
    { capture: true },
  );
}
