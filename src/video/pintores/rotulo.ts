import { ESCENARIO } from '../kit/escenario';
import { C } from '../kit/paletas';
import { ancho, pill, teclas, txt } from '../kit/texto';
import type { Lienzo } from '../tipos';

/** The caption of what is being said, at the top right unless told. */
export function rotulo(
  c: Lienzo,
  s: string,
  a: number,
  o: { x?: number; y?: number; center?: boolean; size?: number; icono?: string; color?: string } = {},
): void {
  const color = o.color ?? C.cobre;
  pill(c, s, o.x ?? ESCENARIO.tema.x, o.y ?? ESCENARIO.tema.medio, {
    a,
    size: o.size ?? 18,
    center: o.center,
    right: !o.center,
    icono: o.icono,
    fill: 'rgba(11,17,24,.92)',
    stroke: color,
    colorIcono: color,
  });
}

/** Keys to press, with what they do, at the top right. */
export function atajo(
  c: Lienzo,
  lista: readonly string[],
  a: number,
  o: { press?: boolean; rotulo?: string; y?: number } = {},
): void {
  const { x, medio } = ESCENARIO.tema;
  const y = o.y ?? medio - 2;
  const w = teclas(c, lista, 0, 0, 0);
  teclas(c, lista, x - w, y, a, { press: o.press });
  if (o.rotulo) txt(c, o.rotulo, x - w - 16 - ancho(c, o.rotulo, 18, 500), y - 2, { size: 18, color: C.mut, a });
}
