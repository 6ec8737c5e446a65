import { circulo, vidrio } from '../kit/formas';
import { icono } from '../kit/iconos';
import { C } from '../kit/paletas';
import { parrafo, pill, titulo, txt } from '../kit/texto';
import { seg } from '../kit/tiempo';
import type { Dibuja } from '../tipos';

/** A chapter that nobody drew keeps its place. */
export const pendiente: Dibuja = function pendiente(c, u) {
  titulo(c, `Capítulo ${this.n}`, this.ch, u, { icono: this.icono });
  txt(c, '(escena pendiente)', 640, 360, { size: 22, w: 500, color: C.tenue, align: 'center' });
};

/** A chapter whose picture is not ready: its sentences. */
export const borrador: Dibuja = function borrador(c, u, k) {
  const a = seg(u, 0.02, 0.07);
  titulo(c, `Capítulo ${this.n}`, this.ch, u, { icono: this.icono });
  vidrio(c, 120, 170, 1040, 330, { a });
  icono(c, this.icono, 1080, 250, 92, C.acento, { a: 0.18 * a });
  const o = { size: 14, stroke: C.tenue, color: C.mut, fill: 'rgba(255,255,255,.04)', a };
  pill(c, `escena provisional · capítulo ${this.n}`, 150, 210, o);
  const n = this.beats.length;
  // Before the first sentence begins the search gives -1, raised to 0 so that the first one counts
  // as current. Without sentences texto is undefined and neither paragraph nor dots are drawn.
  const ahora = Math.max(
    0,
    this.beats.findLastIndex((_, j) => k.b(j) <= u),
  );
  const texto = this.beats[ahora]?.t;
  if (texto) {
    const entra = seg(u, k.b(ahora), k.b(ahora, 0.06));
    parrafo(c, texto, 150, 268, 900, { size: 30, lh: 42, w: 500, a: a * entra });
  }
  for (let j = 0; j < n; j++) {
    const color = j < ahora ? C.acento : j === ahora ? C.cobre : C.linea;
    // The row is centred on 640: three dots stand at 610, 640 and 670.
    circulo(c, 640 + 30 * (j - (n - 1) / 2), 540, j === ahora ? 7 : 5, { fill: color, a });
  }
};
