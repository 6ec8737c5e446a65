/*
 * Passes festive heading designs to D: bunting, confetti, stars and a three-striped flag. Each
 * dibuja fits its figures into the band described by fuera, and the first three return an empty
 * string when the band is too low. Scattered figures get position, shape and size from azar,
 * called with the item's index and a second number that keeps the separate draws apart. Its result
 * is used as a fraction between 0 and 1.
 */
import { aclara, FIESTA, oscurece } from '../color';
import type { Contexto } from '../contexto';
import { azar, estrella } from '../curvas';
import { C, camino, circ, dP, M, type Punto, poligono, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'festivos';

D('banderines', 'Banderines de fiesta', 'Guirnaldas de banderines de colores', CAT, {
  f: 0.64,
  espejo: false,
  fpie: 0.36,
  letra: 'var(--letra-nunito)',
  peso: 700,
  dibuja({ W, fuera, col }) {
    const ya = fuera.a + 1.5;
    const hondo = Math.min(0.3 * fuera.h, 10);
    // Flag height left if the cord sags. Below 3 the cord is drawn straight and the flags take the
    // freed space: a band from 0 to 6 leaves 2.2 with the sag but 4 without it.
    const conCurva = fuera.b - 0.5 - (ya + hondo);
    const s = conCurva < 3 ? 0 : hondo;
    const fh = conCurva < 3 ? fuera.b - 0.5 - ya : conCurva;
    if (fh < 3) return '';
    const fw = 0.85 * fh;
    // One swag for about every 320 of width, and at least one.
    const m = Math.max(1, Math.round(W / 320));
    const w = (W - 8) / m;
    const k = Math.floor(w / (1.25 * fw));
    const tonos = [col, ...FIESTA, aclara(col, 0.45)];
    const telas = tonos.map(() => '');
    let cuerdas = '';
    for (let j = 0; j < m; j++) {
      const x0 = 4 + j * w;
      // A cubic curve whose two control points share a height reaches three quarters of that
      // depth, so 4/3 of s makes the cord sag exactly s.
      const hundida = ya + (4 / 3) * s;
      cuerdas += M(x0, ya) + C(x0 + w / 3, hundida, x0 + (2 * w) / 3, hundida, x0 + w, ya);
      for (let i = 0; i < k; i++) {
        const t = (i + 0.5) / k;
        // The point of that same curve at t. With control points at thirds, x advances evenly and
        // the depth is 4 s t (1 - t), which is s at the middle; each flag therefore hangs from the
        // cord.
        const [x, y] = [x0 + t * w, ya + 4 * s * t * (1 - t)];
        const tela: Punto[] = [
          [x - fw / 2, y],
          [x + fw / 2, y],
          [x, y + fh],
        ];
        // Flags of one colour share a path. The index runs on across swags, so the colours do not
        // restart, and the 5 must not exceed the length of tonos.
        telas[(j * k + i) % 5] += dP(tela, true);
      }
    }
    return (
      camino(cuerdas, { fill: 'none', stroke: oscurece(col, 0.3), 'stroke-width': 0.7 }) +
      telas.map((d, q) => (d ? camino(d, { fill: tonos[q] }) : '')).join('')
    );
  },
});

/**
 * Draws one piece of confetti around x, y. The index picks a dot, a short streamer or a tilted
 * strip, and a strip also takes its angle from it.
 */
function papelito(x: number, y: number, i: number, color: string): string {
  const clase = Math.floor(3 * azar(i, 3));
  if (clase === 1) return circ(x, y, 1.1, { fill: color });
  if (clase === 2) {
    const serpentina: Punto[] = [
      [x - 2, y + 0.8],
      [x - 0.7, y - 0.8],
      [x + 0.7, y + 0.8],
      [x + 2, y - 0.8],
    ];
    return camino(dP(serpentina), { fill: 'none', stroke: color, 'stroke-width': 0.9, 'stroke-linecap': 'round' });
  }
  const a = (Math.round(180 * azar(i, 4)) * Math.PI) / 180;
  // Half axes of a strip 4 long and 1.8 wide; the corners below are the centre plus or minus each.
  const [cx, cy, sx, sy] = [2 * Math.cos(a), 2 * Math.sin(a), 0.9 * Math.sin(a), 0.9 * Math.cos(a)];
  const tira: Punto[] = [
    [x - cx + sx, y - cy - sy],
    [x + cx + sx, y + cy - sy],
    [x + cx - sx, y + cy + sy],
    [x - cx - sx, y - cy + sy],
  ];
  return poligono(tira, { fill: color });
}

D('confeti', 'Confeti', 'Papelitos de colores que caen hacia las esquinas', CAT, {
  f: 0.6,
  letra: 'var(--letra-nunito)',
  peso: 700,
  dibuja({ W, fuera, col }) {
    if (fuera.h < 5) return '';
    const tonos = [col, ...FIESTA, aclara(col, 0.4)];
    let todos = '';
    for (let i = 0; i < Math.round(W / 12); i++) {
      const x = 5 + azar(i, 1) * (W - 10);
      // Thins out the middle. At 40% of the way from centre to edge a piece is dropped when its
      // draw exceeds 0.5; from 80% outwards it stays.
      if (Math.abs(x - W / 2) / (W / 2) < 0.8 * azar(i, 9)) continue;
      // The margin of 2.2 covers half the diagonal of a strip, about 2.19, so no turned piece
      // crosses the band's edges.
      todos += papelito(x, fuera.a + 2.2 + azar(i, 2) * (fuera.h - 4.4), i, tonos[i % 5]!);
    }
    return todos;
  },
});

/**
 * Lays a row of five stars from one edge inwards, from the left with lado 1 and from the right
 * with -1. Each side has its own semilla, so the two rows are not given the same draws.
 */
function premio({ W, fuera, col }: Contexto, R0: number, lado: 1 | -1): string {
  const semilla = lado > 0 ? 4 : 2;
  const medio = fuera.a + fuera.h / 2;
  const tamanos = [1, 0.55, 0.75, 0.4, 0.6];
  const tonos = [col, FIESTA[0], aclara(col, 0.4), FIESTA[0], col];
  let todas = '';
  let x = 4;
  for (const [i, tamano] of tamanos.entries()) {
    const R = R0 * tamano;
    const cx = lado > 0 ? x + R : W - x - R;
    // Smaller stars may shift further from the middle, yet none passes R0 above or below it. The
    // first is full size and does not move.
    const cy = medio + (azar(i, semilla) - 0.5) * (R0 - R);
    todas += poligono(estrella(cx, cy, R, 0.42 * R, 5, -Math.PI / 2), { fill: tonos[i] });
    if (i % 2 === 0) {
      const r = 0.28 * R0;
      const y = fuera.a + (i ? 0.25 : 0.75) * fuera.h;
      // The sparkle falls near the middle of the 0.75 R0 gap that follows the star.
      const destello = estrella(cx + lado * (R + 0.35 * R0), y, r, 0.25 * r, 4, 0);
      todas += poligono(destello, { fill: FIESTA[0], opacity: 0.85 });
    }
    x += 2 * R + 0.75 * R0;
  }
  return todas;
}

D('estrellas', 'Estrellas', 'Estrellas y destellos en las esquinas, para un reconocimiento', CAT, {
  f: 0.6,
  letra: 'var(--letra-playfair)',
  dibuja(c) {
    // Bands lower than 5 get no stars.
    const R0 = c.fuera.h / 2 - 0.5;
    return R0 < 2 ? '' : premio(c, R0, 1) + premio(c, R0, -1);
  },
});

D('tricolor', 'Tricolor de Colombia', 'Las tres franjas de la bandera, para las fechas patrias', CAT, {
  f: 0.62,
  espejo: false,
  fpie: 0.38,
  peso: 600,
  dibuja({ W, enc, ml, mr, fuera }) {
    const h = Math.max(3, Math.min(12, 0.55 * fuera.h));
    // The stripes keep 30% of the spare height on the side from which they are placed: the top
    // with enc, the bottom otherwise. A band 20 high gives h = 11 and 2.7 of space.
    const libre = 0.3 * (fuera.h - h);
    const y = enc ? fuera.a + libre : fuera.b - libre - h;
    // Start and height are fractions of the flag, so the three calls have to add up to 1: a half
    // and two quarters.
    const franja = (desde: number, alto: number, fill: string): string =>
      rect(ml, y + desde * h, W - ml - mr, alto * h, { fill });
    return franja(0, 0.5, '#FCD116') + franja(0.5, 0.25, '#003893') + franja(0.75, 0.25, '#CE1126');
  },
});
