import { colocaRotulos } from '../rotulos';
import type { Cuadro } from './cuadro';
import { pintaEjes, pintaReglas, pintaRejilla } from './ejes';
import { escalas } from './escalas';
import { pintaNombresDeEjes, pintaNumeros } from './letras';
import { pintaLeyenda } from './leyenda';
import { conAlfa, pintaObjeto } from './objetos';
import { pintaHalos, pintaMarcas } from './pasadas';

/** A rectangle that is being drawn to zoom into it. */
function pintaRectangulo({ p, plano, tema, enPantalla }: Cuadro): void {
  const g = plano.gesto;
  if (!enPantalla || g?.tipo !== 'rect' || !g.hasta) return;
  const [x, y] = [Math.min(g.en[0], g.hasta[0]), Math.min(g.en[1], g.hasta[1])];
  const [w, h] = [Math.abs(g.en[0] - g.hasta[0]), Math.abs(g.en[1] - g.hasta[1])];
  p.rect(x, y, w, h, { fill: conAlfa(tema.acento, 0.1), stroke: tema.acento, width: 1.2 });
}

/** One object that cannot be drawn costs only itself. */
function aparte(hazlo: () => void): void {
  try {
    hazlo();
  } catch (fallo) {
    console.warn('Un objeto del plano no se pudo dibujar.', fallo);
  }
}

/** Paints the whole picture: the screen's, or that of an export. */
export function pinta(c: Cuadro): void {
  const { p, caja, tema } = c;
  const marcas = escalas(c);
  p.rect(0, 0, c.W, c.H, { fill: tema.papel });
  pintaRejilla(c, marcas);
  pintaEjes(c, marcas);
  p.clip(caja.x0, caja.y0, caja.x1 - caja.x0, caja.y1 - caja.y0);
  aparte(() => pintaHalos(c));
  for (const { o, e } of c.objs) aparte(() => pintaObjeto(c, o, e));
  p.unclip();
  // Numbers over the lines that cross them, on a halo: both can be read.
  pintaNombresDeEjes(c);
  pintaLeyenda(c);
  pintaNumeros(c, marcas);
  p.clip(caja.x0, caja.y0, caja.x1 - caja.x0, caja.y1 - caja.y0);
  aparte(() => pintaMarcas(c));
  aparte(() => colocaRotulos(c));
  pintaRectangulo(c);
  p.unclip();
  pintaReglas(c, marcas);
}
