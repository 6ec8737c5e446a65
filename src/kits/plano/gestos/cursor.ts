import { TORV } from '../../../torv';
import type { P2 } from '../tipos';
import type { Vivo } from '../vivo';
import { puntoBajo, zona } from './toca';

/** The program's own pointers, and the system's where they are missing. */
const CURSORES = {
  estirarX: 'ew-resize',
  estirarY: 'ns-resize',
  mano: 'grab',
  manoCerrada: 'grabbing',
  acercar: 'crosshair',
};

export function ponCursor(p: Vivo, nombre: keyof typeof CURSORES | 'pointer' | ''): void {
  const valor = nombre === 'pointer' || nombre === '' ? nombre : TORV.Cursores?.css(nombre) || CURSORES[nombre];
  if (p.canvas.style.cursor !== valor) p.canvas.style.cursor = valor;
}

/** Shows what a press here would do. */
export function cursorAl(p: Vivo, en: P2): void {
  const donde = zona(p, en);
  if (donde === 'reglaX' || p.modo === 'escx') ponCursor(p, 'estirarX');
  else if (donde === 'reglaY' || p.modo === 'escy') ponCursor(p, 'estirarY');
  else if (puntoBajo(p, en)) ponCursor(p, 'mano');
  else if (p.modo === 'select') ponCursor(p, 'pointer');
  else ponCursor(p, p.modo === 'zoom' ? 'acercar' : 'mano');
}
