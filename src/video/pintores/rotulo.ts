import { ESCENARIO } from '../kit/escenario';
import { C } from '../kit/paletas';
import { ancho, pill, teclas, txt } from '../kit/texto';
import type { Lienzo } from '../tipos';
import type { Momento } from '../toma';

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

/** What each sentence comes down to, with the name of its icon: it stands at the top right while the sentence lasts. */
export function lemas(c: Lienzo, m: Momento, lista: readonly (readonly [dice: string, icono: string])[]): void {
  for (const [i, [dice, icono]] of lista.entries()) {
    rotulo(c, dice, m.ve([i, 0.1], lista[i + 1] ? [i + 1] : undefined), { icono: `fa-solid fa-${icono}` });
  }
}
