import { escribe } from '../../kits/campo';
import { pideEje } from './estructura';
import { alterna } from './formato';
import { autosumaSel } from './orden';
import { borraRangos, teclaPortapapeles } from './portapapeles';
import { RH } from './puro/geometria';
import { saltoCtrl } from './puro/teclas';
import type { HojaCalcRegion } from './region';
import { rellenaAbajo } from './relleno';
import { columnas, eligeTodo, esquina, filas, irA, mueve, tabula } from './seleccion';

const FLECHAS: Readonly<Record<string, readonly [dr: number, dc: number]>> = {
  ArrowUp: [-1, 0],
  ArrowDown: [1, 0],
  ArrowLeft: [0, -1],
  ArrowRight: [0, 1],
};

const LETRAS: Readonly<Record<string, 'b' | 'i' | 'u'>> = { n: 'b', b: 'b', k: 'i', i: 'i', u: 'u' };

/** The application's own keys: undo and redo, saving, opening, printing, and the function keys that are not a cell's. */
function esAjena(ev: KeyboardEvent, ctrl: boolean): boolean {
  if (/^F\d+$/.test(ev.key)) return ev.key !== 'F2' && ev.key !== 'F4';
  return ctrl && !ev.altKey && /^[zyrsop]$/i.test(ev.key);
}

/** The keys with Ctrl or Cmd; true when one of them acted and the browser must not. */
function conCtrl(r: HojaCalcRegion, ev: KeyboardEvent): boolean {
  const { key, shiftKey: mayus, code } = ev;
  const letra = key.toLowerCase();
  const { sel } = r;
  if (LETRAS[letra] && !mayus) alterna(r, LETRAS[letra]);
  else if (FLECHAS[key]) {
    const [dr, dc] = FLECHAS[key];
    const desde = mayus ? esquina(sel) : { r: sel.ar, c: sel.ac };
    const hasta = saltoCtrl(r.hoja(), desde.r, desde.c, dr, dc);
    irA(r, hasta.r, hasta.c, mayus);
  } else if (key === 'Home') irA(r, 0, 0, mayus);
  else if (key === 'End') irA(r, Math.max(0, r.hoja().nfil - 1), Math.max(0, r.hoja().ncol - 1), mayus);
  else if (key === '+' || (key === '=' && mayus) || code === 'NumpadAdd') pideEje(r, true);
  else if (key === '-' || code === 'NumpadSubtract') pideEje(r, false);
  else if (key === ' ') r.elige({ ...columnas(r, sel.c0, sel.c1), ar: sel.ar, ac: sel.ac });
  else if (letra === 'a') eligeTodo(r);
  else if (letra === 'j' || letra === 'd') rellenaAbajo(r);
  else if (letra === 'c' || letra === 'x' || letra === 'v') {
    teclaPortapapeles(r, letra);
    // The browser's own event does the work.
    return false;
  }
  return true;
}

/** The keys without Ctrl; true when one of them acted. */
function sinCtrl(r: HojaCalcRegion, ev: KeyboardEvent): boolean {
  const { key, shiftKey: mayus } = ev;
  const { sel, ui } = r;
  const pagina = Math.max(1, Math.floor(ui!.rejilla.clientHeight / RH) - 1);
  if (FLECHAS[key]) mueve(r, ...FLECHAS[key], mayus);
  else if (key === ' ' && mayus) r.elige({ ...filas(r, sel.r0, sel.r1), ar: sel.ar, ac: sel.ac });
  else if (key === 'Tab') tabula(r, mayus ? -1 : 1);
  else if (key === 'Enter' && mayus) mueve(r, -1, 0);
  else if (key === 'Enter' || key === 'F2') r.editaCelda(null);
  else if (key === 'Delete' || key === 'Backspace') borraRangos(r, r.rangos());
  else if (key === 'Home') irA(r, mayus ? esquina(sel).r : sel.ar, 0, mayus);
  else if (key === 'PageDown') mueve(r, pagina, 0, mayus);
  else if (key === 'PageUp') mueve(r, -pagina, 0, mayus);
  else if ([...key].length === 1) r.editaCelda(key);
  else return false;
  return true;
}

/** Who pressed Escape last, and when: who presses it once more, soon, leaves the cells. */
const escapes = new WeakMap<HojaCalcRegion, number>();
const SEGUIDAS = 4000;

/** One Escape too many after a cell, and Supr would take the whole region: so it takes two, and the first one says so. */
function escapa(r: HojaCalcRegion, { timeStamp }: KeyboardEvent): boolean {
  const antes = escapes.get(r) ?? Number.NEGATIVE_INFINITY;
  if (timeStamp - antes < SEGUIDAS) return true;
  escapes.set(r, timeStamp);
  r.avisa('Otra vez Escape sale de las celdas a la hoja de trabajo; Intro vuelve a ellas.', 'info');
  return false;
}

/** The grid's keys. What it does not know goes no further either: on the sheet it would act on the whole region. */
export function tecla(r: HojaCalcRegion, ev: KeyboardEvent): void {
  if (r.editor || ev.target !== r.ui?.rejilla || ev.isComposing || !r.data.libro) return;
  const ctrl = ev.ctrlKey || ev.metaKey;
  // AltGr reports both, and types a sign.
  const altGr = ev.getModifierState('AltGraph');
  if (esAjena(ev, ctrl) || (ev.key === 'Escape' && escapa(r, ev))) return;
  if (ev.key !== 'Escape') escapes.delete(r);
  ev.stopPropagation();
  const hecho =
    ev.altKey && !ctrl && (ev.key === '=' || ev.code === 'Equal')
      ? autosumaSel(r)
      : ctrl && !ev.altKey
        ? conCtrl(r, ev)
        : (!ctrl && !ev.altKey) || escribe(ev) || altGr
          ? sinCtrl(r, ev)
          : false;
  if (hecho) ev.preventDefault();
}
