/*
 * Registers five nature designs for the page bands; each call to D runs on import and adds one
 * entry to the gallery. The drawing functions take the measures and colour of a band from a
 * Contexto and return SVG text, empty where too little height is left. Leaves, flowers and pines
 * work in the free strip `fuera`, while mountains and waves are laid out from the row of text.
 * Shapes of one tone are mostly gathered into one path, and what is joined later is painted on
 * top.
 */
import { aclara, FIESTA, mezcla, NEGRO, OSCURO, oscurece, profundo, vecino } from '../color';
import type { Contexto } from '../contexto';
import { azar, hoja, jorobas } from '../curvas';
import { camino, circ, dP, grupo, Hh, L, linea, M, type Punto, poligono, quebrada, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'naturaleza';
const LADOS = [1, -1] as const;

/**
 * Draws one branch from a side edge inwards; `lado` is 1 from the left and -1 from the right. With
 * W = 800 and a free height of 20, c is 8.4 and the branch is min(240, 134.4) = 134.4 long.
 */
function rama({ W, fuera, col }: Contexto, lado: 1 | -1): string {
  const c = Math.max(3, Math.min(14, 0.42 * fuera.h));
  const largo = Math.min(0.3 * W, 16 * c);
  const x0 = lado > 0 ? 4 : W - 4;
  const tallo: Punto[] = [];
  // The stem is sampled every 6 units, and the leaves below rely on that step to find their point.
  for (let t = 0; t <= largo + 0.01; t += 6) {
    tallo.push([x0 + lado * t, fuera.a + 0.5 * fuera.h + 0.12 * fuera.h * Math.sin((2 * Math.PI * t) / largo)]);
  }
  const k = Math.floor(largo / (1.6 * c));
  const hojas = ['', ''];
  for (let j = 1; j <= k; j++) {
    // Leaf j sits 1.6 * c * j along the stem, turned into an index by the step of 6: for c = 8.4
    // the first is at 13.44 / 6, so point 2. The cap keeps leaves off the last point, where the
    // bud goes.
    const [x, y] = tallo[Math.min(tallo.length - 2, Math.round((1.6 * c * j) / 6))]!;
    const giro = j % 2 ? -0.96 : 0.96;
    // Leaves shrink towards the tip: with k = 10 the last has 1 - 4.5 / 11, about 0.59 of the full
    // size. Taking the angle from Math.PI mirrors it for the right-hand branch.
    hojas[j % 2] += hoja(x, y, c * (1 - (0.45 * j) / (k + 1)), lado > 0 ? giro : Math.PI - giro, 0.42);
  }
  return (
    quebrada(tallo, { stroke: oscurece(col, 0.15), 'stroke-width': 1 }) +
    camino(hojas[1]!, { fill: col }) +
    camino(hojas[0]!, { fill: aclara(col, 0.3) }) +
    circ(...tallo.at(-1)!, Math.max(1.2, 0.18 * c), { fill: oscurece(col, 0.2) })
  );
}

D('hojas', 'Ramas y hojas', 'Dos ramas con hojas que entran desde las esquinas', CAT, {
  f: 0.6,
  letra: 'var(--letra-alegreya)',
  dibuja: (c) => (c.fuera.h < 6 ? '' : LADOS.map((lado) => rama(c, lado)).join('')),
});

/**
 * Shared by `fondos` and `dibuja` of the mountains, so the ink is chosen against the same sky that
 * is painted.
 */
const cielo = (col: string): [string, string] => [aclara(col, 0.72), aclara(col, 0.9)];

/**
 * Builds one range as a closed polygon standing on s2. A higher r means a nearer range: its
 * ceiling `tope` is lower and its peaks lie further apart.
 */
function cordillera({ W, ty, th }: Contexto, r: number, s2: number, fill: string): string {
  const techo = ty + th + 3;
  const tope = techo + 0.28 * r * (s2 - techo);
  const paso = 120 + 46 * r + 30 * azar(r, 7);
  const puntos: Punto[] = [[2, s2]];
  // There is no loop condition: x is held at W - 2 and the break comes after that point is stored,
  // so the ridge ends exactly at the right edge.
  for (let i = 0, x = 2; ; i++, x = Math.min(W - 2, x + paso / 2)) {
    // The share is measured downwards from `tope`, so odd points with their small base of 0.05 are
    // the peaks and even ones the valleys.
    const alto = i % 2 ? 0.05 + 0.45 * azar(i, r + 1) : 0.55 + 0.35 * azar(i, r + 9);
    puntos.push([x, Math.max(tope, Math.min(s2, tope + (s2 - tope) * alto))]);
    if (x >= W - 2) break;
  }
  return poligono([...puntos, [W - 2, s2]], { fill });
}

D('montanas', 'Montañas', 'Un paisaje de cordilleras: el texto va en el cielo', CAT, {
  f: 0.38,
  espejo: false,
  fpie: 0.36,
  izq: 4,
  sobre: 'figura',
  letra: 'var(--letra-nunito)',
  peso: 700,
  tintas: (col) => [OSCURO, profundo(col), NEGRO],
  // The middle of the gradient is listed as well as its ends, because the ink has to pass against
  // each colour given here.
  fondos(col) {
    const [alto, bajo] = cielo(col);
    return [alto, mezcla(alto, bajo, 0.5), bajo];
  },
  dibuja(c) {
    const { W, H, enc, mr, ty, col } = c;
    const [s1, s2] = enc ? [0.08 * H, 0.95 * H] : [0.05 * H, 0.92 * H];
    const [alto, bajo] = cielo(col);
    const caja = (attrs: Record<string, string | number>): string => rect(2, s1, W - 4, s2 - s1, { rx: 6, ...attrs });
    const aire = c.lineal(0, s1, 0, s2, [
      [0, alto],
      [1, bajo],
    ]);
    // The ranges have square corners; clipping them to the same box keeps them inside its rounded
    // ones.
    const recorte = c.recorte(caja({}));
    // The sun must fit in the right margin with 8 to spare: a margin of 60 allows a radius of 22
    // at most, and one under 24 leaves less than 4, so no sun is drawn.
    const sol = Math.min(mr / 2 - 8, 0.22 * (s2 - s1));
    // Palest and farthest first, so each nearer range covers the foot of the one before.
    const montes = [aclara(col, 0.5), aclara(col, 0.25), col].map((fill, r) => cordillera(c, r, s2, fill));
    return (
      caja({ fill: aire }) +
      (sol >= 4 ? circ(W - mr / 2, ty, sol, { fill: '#FFF4D6', opacity: 0.95 }) : '') +
      grupo({ 'clip-path': recorte }, montes.join(''))
    );
  },
});

D('olas', 'Olas del mar', 'Mar de color con tres olas: el texto va sobre el agua', CAT, {
  f: 0.42,
  sobre: 'figura',
  letra: 'var(--letra-nunito)',
  peso: 700,
  dibuja({ W, H, ty, th, g, col }) {
    const yW = Math.min(H - 2, ty + th + 4);
    // The lowest layer lies 4.2 * a under the waterline and its waves take one more a, hence 5.2.
    // With H = 100 and yW = 73, a is 5 and that sum ends at 99.
    const a = Math.max(0.6, Math.min(6, (H - 1 - yW) / 5.2));
    const capas: [number, string, number, number][] = [
      [yW + 4.2 * a, aclara(col, 0.6), 150, 1],
      [yW + 2.6 * a, aclara(col, 0.3), 118, 0],
      [yW + a, col, 92, 1],
    ];
    // Each layer is filled from g down to its own level, so the shallowest must come last. That
    // one has the plain colour, which is also what the registry assumes behind the text.
    return capas
      .map(([nivel, fill, per, fase]) =>
        camino(`${M(0, g) + Hh(W) + L(W, nivel) + jorobas(W, 0, nivel, a, per, fase)}Z`, { fill }),
      )
      .join('');
  },
});

function flor(x: number, y: number, s: number, giro: number, fill: string): string {
  const petalos = Array.from({ length: 5 }, (_, k) => {
    const a = giro + (2 * Math.PI * k) / 5;
    // Petals reach 0.62 + 0.48 = 1.1 times s from the centre; the layout of the corner flowers
    // counts on that figure. They carry no fill and inherit it from the group.
    return circ(x + 0.62 * s * Math.cos(a), y + 0.62 * s * Math.sin(a), 0.48 * s);
  });
  return grupo({ fill }, petalos.join('')) + circ(x, y, 0.36 * s, { fill: FIESTA[0] });
}

D('flores', 'Flores', 'Florecitas de cinco pétalos en las esquinas', CAT, {
  f: 0.6,
  letra: 'var(--letra-patrick-hand)',
  tam: 15,
  dibuja({ W, fuera, col }) {
    if (fuera.h < 6) return '';
    const f = Math.max(2.5, Math.min(9, 0.3 * fuera.h));
    const tonos = [col, aclara(col, 0.45), vecino(col)];
    let todas = '';
    for (const lado of LADOS) {
      let x = 6;
      for (let i = 0; i < 7; i++) {
        // The shift by 20 gives the right corner other arguments for `azar`, so it is not tied to
        // the sizes and heights of the left one.
        const q = lado > 0 ? i : i + 20;
        const s = f * (0.6 + 0.4 * azar(q, 1));
        const y = fuera.a + 1.1 * f + azar(q, 2) * Math.max(0, fuera.h - 2.2 * f);
        todas += flor(lado > 0 ? x + s : W - x - s, y, s, 1.2 * azar(q, 3), tonos[q % 3]!);
        x += 3.2 * s * (1 + 0.3 * azar(q, 4));
      }
    }
    return todas;
  },
});

/** A tree that stands on its ground: the trunk, and three stacked crowns. */
function pino(x: number, suelo: number, h: number): { tronco: string; copa: string } {
  const w = 0.033 * h;
  const tronco: Punto[] = [
    [x - w, suelo - 0.14 * h],
    [x + w, suelo - 0.14 * h],
    [x + w, suelo],
    [x - w, suelo],
  ];
  const copas = [0, 1, 2].map((k) => {
    // For h = 100 the crowns start 38, 26 and 14 above the ground and peak at 100, 78 and 56, so
    // each overlaps the next. The widest is about 0.545 * h across, which the spacing in the
    // forest rounds to 0.55.
    const base = suelo - 0.14 * h - (2 - k) * 0.12 * h;
    const medio = (0.55 * h * (0.55 + 0.22 * k)) / 2;
    const forma: Punto[] = [
      [x, suelo - h + 0.22 * k * h],
      [x + medio, base],
      [x - medio, base],
    ];
    return dP(forma, true);
  });
  return { tronco: dP(tronco, true), copa: copas.join('') };
}

D('pinos', 'Bosque de pinos', 'Pinos en las esquinas, de pie sobre su suelo', CAT, {
  f: 0.64,
  espejo: false,
  fpie: 0.36,
  letra: 'var(--letra-alegreya)',
  dibuja({ W, fuera, col }) {
    const suelo = fuera.b - 0.5;
    const h0 = fuera.h - 1.5;
    if (h0 < 6) return '';
    const copas = ['', '', ''];
    let troncos = '';
    let suelos = '';
    for (const lado of LADOS) {
      const semilla = lado > 0 ? 1 : 2;
      const x0 = lado > 0 ? 6 : W - 6;
      const ancho = Math.min(0.24 * W, 6 * h0);
      suelos += linea(x0, suelo, x0 + lado * ancho, suelo, { stroke: col, 'stroke-width': 0.8, opacity: 0.45 });
      for (let i = 0, x = 0; x < ancho - 0.3 * h0; i++) {
        const h = h0 * (0.55 + 0.45 * azar(i, semilla));
        // Here x is the left edge of the next tree and 0.275 * h half its width: planting stops
        // once a trunk's middle would pass the end of the ground line.
        if (x + 0.275 * h > ancho) break;
        const { tronco, copa } = pino(x0 + lado * (x + 0.275 * h), suelo, h);
        troncos += tronco;
        copas[i % 3] += copa;
        // Moving on by only 78% of the width lets neighbouring crowns overlap.
        x += 0.78 * 0.55 * h;
      }
    }
    const tonos = [oscurece(col, 0.15), col, aclara(col, 0.3)];
    return (
      suelos +
      camino(troncos, { fill: oscurece(col, 0.4) }) +
      copas.map((d, k) => (d ? camino(d, { fill: tonos[k] }) : '')).join('')
    );
  },
});
