import { sentidoHistoria } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { cierra } from './cierra';
import type { Edicion } from './estado';
import { ponCursor } from './foco';
import { formato, type Orden } from './formato';
import { zonaDe } from './historia';
import { historia } from './vuelve';

const { ZONAS } = EncabezadoPie;

const CON_CTRL: Record<string, Orden> = { n: 'b', b: 'b', k: 'i', i: 'i', s: 'u', u: 'u' };

/** Lower letters with Ctrl+=, raised ones with Ctrl+Shift++. On a Spanish keyboard «=» needs Shift, which makes «+» a «*». */
function alturaDe({ key, code, shiftKey }: KeyboardEvent): Orden | null {
  if (code === 'Equal') return shiftKey ? 'sup' : 'sub';
  if (key === '=') return 'sub';
  return shiftKey && (key === '+' || (key === '*' && code === 'BracketRight')) ? 'sup' : null;
}

/** The order of a key with Ctrl. */
function ordenDe(ev: KeyboardEvent): Orden | null {
  const tecla = ev.key.toLowerCase();
  if (ev.key === ' ' || ev.code === 'Space') return 'quitar';
  const altura = alturaDe(ev);
  if (altura) return altura;
  return !ev.shiftKey && Object.hasOwn(CON_CTRL, tecla) ? CON_CTRL[tecla]! : null;
}

function hace(ed: Edicion, t: HTMLElement, ev: KeyboardEvent): (() => void) | null {
  if (ev.key === 'Enter' || ev.key === 'Escape') return () => cierra();
  if (ev.key === 'Tab') {
    const i = ZONAS.indexOf(zonaDe(ed, t) ?? 'izq') + (ev.shiftKey ? 2 : 1);
    return () => ponCursor(ed.zonas[ZONAS[i % 3]!]);
  }
  if (!(ev.ctrlKey || ev.metaKey) || ev.altKey) return null;
  const sentido = sentidoHistoria(ev);
  if (sentido) return () => historia(sentido === 'undo' ? -1 : 1);
  const orden = ordenDe(ev);
  return orden && (() => formato(orden));
}

/** Undo and redo on a chosen logo, which has the keys. */
export function teclaDeLogo(ev: KeyboardEvent): void {
  const sentido = (ev.target as Element).matches('.torv-hf-logo') ? sentidoHistoria(ev) : null;
  if (!sentido) return;
  ev.preventDefault();
  ev.stopPropagation();
  historia(sentido === 'undo' ? -1 : 1);
}

/** A key pressed in a zone: those of the band are done here and nowhere else. */
export function tecla(ed: Edicion, t: HTMLElement, ev: KeyboardEvent): void {
  if (ev.isComposing) return;
  const accion = hace(ed, t, ev);
  if (!accion) return;
  ev.preventDefault();
  ev.stopPropagation();
  accion();
}
