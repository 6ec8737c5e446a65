/*
 * Registers the science designs by calling D as the module loads; each dibuja turns a Contexto
 * into SVG text. Curves are sampled with muestras and joined by curva, while repeated small
 * strokes are gathered into one path string to keep the drawing light. Sizes are derived from the
 * free strips fuera and dentro or from the band round the text, and helpers return an empty string
 * when their part would be too small. What looks random comes from azar, so a design is the same
 * on each drawing.
 */
import { aclara, colorLambda, mezcla, oscurece } from '../color';
import type { Banda, Contexto } from '../contexto';
import { azar, muestras, reparte } from '../curvas';
import {
  type Atributos,
  camino,
  circ,
  dP,
  elip,
  grupo,
  Hh,
  linea,
  M,
  type Punto,
  poligono,
  quebrada,
  rect,
  texto,
} from '../elementos';
import { MM } from '../medidas';
import { D } from '../registro';

const CAT = 'ciencia';
const JUNTAS = { 'stroke-linejoin': 'round' };
const PUNTAS = { 'stroke-linecap': 'round' };
const DOS_PI = 2 * Math.PI;

/**
 * The samples are joined by straight pieces, so the step between the xs decides how smooth the
 * curve looks.
 */
const curva = (xs: readonly number[], y: (x: number) => number, attrs: Atributos): string =>
  quebrada(
    xs.map((x): Punto => [x, y(x)]),
    attrs,
  );

D('pulsacion', 'Pulsación', 'Dos ondas de frecuencias vecinas que se suman y laten', CAT, {
  f: 0.42,
  dibuja({ W, ml, mr, dentro, col }) {
    const A = Math.max(1, Math.min(9, (dentro.h - 1) / 2));
    const ym = dentro.a + A + 0.5;
    const b = W - mr;
    // A whole number of beats, at least two, fits between the margins, so the envelope is zero at
    // both ends. A row of 624 px gives three beats of 208.
    const P = (b - ml) / Math.max(2, Math.round((b - ml) / 200));
    // The sign is kept here and changes from one beat to the next. The fast wave uses it as it is,
    // which flips its phase at each node as in a true sum of two waves; the dashed outlines take
    // the absolute value.
    const envolvente = (x: number): number => A * Math.sin((Math.PI * (x - ml)) / P);
    const lambda = Math.max(7, Math.min(14, 2.2 * A));
    const tenue = { stroke: col, 'stroke-width': 0.7, 'stroke-dasharray': '2 2.5', opacity: 0.55 };
    const xs = muestras(ml, b, 5);
    return (
      curva(xs, (x) => ym - Math.abs(envolvente(x)), tenue) +
      curva(xs, (x) => ym + Math.abs(envolvente(x)), tenue) +
      curva(
        muestras(ml, b, Math.max(2, lambda / 6)),
        (x) => ym - envolvente(x) * Math.sin((DOS_PI * (x - ml)) / lambda),
        { stroke: col, 'stroke-width': 1.1, ...JUNTAS },
      )
    );
  },
});

const FOSFORO = '#7CF2A0';
/**
 * Both the drawn screen and the background declared in fondos come from this function, so the ink
 * is judged against the colour really painted.
 */
const pantalla = (col: string): string => mezcla('#0F211B', col, 0.12);

function traza({ ty, th }: Contexto, { y1 }: Banda, xa: number, xb: number, periodo: number): string {
  // The trace has only the room between the letters and the foot of the screen. With ty = 48, th =
  // 7.8 and y1 = 79.68 it runs from 58.3 to 77.18, an amplitude of 9.44; a small or negative one
  // draws nothing.
  const [a, b] = [ty + th + 2.5, y1 - 2.5];
  const amplitud = (b - a) / 2;
  if (amplitud < 0.8) return '';
  const onda = (attrs: Atributos): string =>
    curva(muestras(xa + 4, xb - 4, 4), (x) => (a + b) / 2 - amplitud * Math.sin((DOS_PI * (x - xa)) / periodo), {
      stroke: FOSFORO,
      ...JUNTAS,
      ...attrs,
    });
  // The same wave is drawn twice, first wide and faint as a glow and then thin on top.
  return onda({ 'stroke-width': 3.2, opacity: 0.18 }) + onda({ 'stroke-width': 1.2 });
}

D('osciloscopio', 'Osciloscopio', 'La pantalla de un osciloscopio con su retícula y su traza', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: 'var(--mono)',
  peso: 500,
  fondos: (col) => [pantalla(col)],
  dibuja(c) {
    const { th, col } = c;
    const banda = c.banda(0.66, 2 * th + 14, 64);
    const { y, h } = banda;
    const { xa, xb } = c.bx(16, 3);
    const w = xb - xa;
    const s = h / 4;
    const raya = { stroke: FOSFORO, 'stroke-width': 0.6 };
    const reticula = c.trama(xa, y, s, s, linea(0, 0.35, s, 0.35, raya) + linea(0.35, 0, 0.35, s, raya));
    return (
      rect(xa - 2, y - 2, w + 4, h + 4, { rx: 6, fill: '#2E3936' }) +
      rect(xa, y, w, h, { rx: 4, fill: pantalla(col) }) +
      grupo({ opacity: 0.16 }, rect(xa, y, w, h, { fill: reticula })) +
      traza(c, banda, xa, xb, 2.5 * s)
    );
  },
});

/** The traces of a printed circuit, from lane to lane, with a pad at each turn. */
function pistas({ a, h }: Contexto['fuera'], carriles: number, fin: number): { d: string; puntos: Punto[] } {
  // The middle of a lane: three lanes in a height of 18 lie at 3, 9 and 15 below a.
  const alto = (j: number): number => a + (h * (j + 0.5)) / carriles;
  const entre = h / carriles;
  const puntos: Punto[] = [];
  let d = '';
  let carril = 0;
  let x = 6;
  // Each turn draws one straight run and, if there is room, a slant to another lane. The loop ends
  // near fin, and the cap on i bounds the length of the output on very wide bands.
  for (let i = 0; x < fin - 10 && i < 200; i++) {
    const hasta = Math.min(fin, x + 30 + 90 * azar(i, 1));
    puntos.push([x, alto(carril)]);
    const tramo: Punto[] = [
      [x, alto(carril)],
      [hasta, alto(carril)],
    ];
    x = hasta;
    if (carriles > 1 && hasta < fin - 10) {
      // Adds from 1 to carriles - 1, so the new lane is never the present one. From lane 2 of 3
      // with a draw of 0.6 the sum is 4, which gives lane 1.
      const otro = (carril + 1 + Math.floor(azar(i, 2) * (carriles - 1))) % carriles;
      // Going as far across as down makes the slant 45 degrees, unless fin cuts it short.
      x = Math.min(fin, hasta + Math.abs(otro - carril) * entre);
      tramo.push([x, alto(otro)]);
      carril = otro;
    }
    d += dP(tramo);
  }
  // The loop puts a pad at the start of each run, so the end of the last one is still missing.
  puntos.push([x, alto(carril)]);
  return { d, puntos };
}

function chip({ W, fuera, col }: Contexto): string {
  const w = Math.min(46, 2.2 * fuera.h);
  const h = Math.max(3, 0.55 * fuera.h);
  const x = W - 6 - w;
  const y = fuera.a + (fuera.h - h) / 2;
  let patas = '';
  // Six legs above and six below, spread evenly between points 4 px inside the chip's sides.
  for (let k = 0; k < 6; k++) {
    const px = x + 4 + (k * (w - 8)) / 5;
    patas += dP([
      [px, fuera.a + 0.5],
      [px, y],
    ]);
    patas += dP([
      [px, y + h],
      [px, fuera.b - 0.5],
    ]);
  }
  return (
    camino(patas, { stroke: col, 'stroke-width': 1, opacity: 0.7 }) +
    rect(x, y, w, h, { rx: 1.5, fill: col }) +
    circ(x + 3.5, y + h / 2, 1, { fill: '#FFFFFF', opacity: 0.6 })
  );
}

D('circuito', 'Circuito impreso', 'Pistas de cobre que llegan a un chip', CAT, {
  f: 0.62,
  dibuja(c) {
    const { W, ml, mr, fuera, col } = c;
    if (fuera.h < 4) return linea(ml, fuera.a + 1, W - mr, fuera.a + 1, { stroke: col, 'stroke-width': 0.8 });
    const carriles = fuera.h >= 18 ? 3 : fuera.h >= 9 ? 2 : 1;
    const conChip = fuera.h >= 10;
    // With a chip the tracks stop 4 px before its left side. The width 2.2 * fuera.h, at most 46,
    // is worked out again in chip, and the two must stay equal.
    const { d, puntos } = pistas(fuera, carriles, conChip ? W - 10 - Math.min(46, 2.2 * fuera.h) : W - 6);
    return (
      camino(d, { fill: 'none', stroke: col, 'stroke-width': 1.2, opacity: 0.7, ...JUNTAS }) +
      grupo({ fill: '#FFFFFF', stroke: col, 'stroke-width': 1.1 }, puntos.map(([x, y]) => circ(x, y, 1.9)).join('')) +
      (conChip ? chip(c) : '')
    );
  },
});

function unAtomo(cx: number, cy: number, R: number, col: string): string {
  if (R < 6) return '';
  let todo = '';
  for (let k = 0; k < 3; k++) {
    const giro = (k * Math.PI) / 3;
    // Gives the electrons different places on their orbits, at 0.6, 2.5 and 4.4 radians, so that
    // they do not line up.
    const t = 0.6 + 1.9 * k;
    // The place on the orbit before it is tilted. The circle is then turned by giro in plain
    // arithmetic, while the ellipse is turned by its transform; both angles must agree or the
    // electron leaves its orbit.
    const [u, v] = [R * Math.cos(t), 0.36 * R * Math.sin(t)];
    todo +=
      elip(cx, cy, R, 0.36 * R, {
        fill: 'none',
        stroke: col,
        'stroke-width': 0.9,
        transform: `rotate(${60 * k} ${Math.round(cx * 10) / 10} ${Math.round(cy * 10) / 10})`,
      }) +
      circ(
        cx + u * Math.cos(giro) - v * Math.sin(giro),
        cy + u * Math.sin(giro) + v * Math.cos(giro),
        Math.max(1.2, 0.07 * R),
        { fill: col },
      );
  }
  return todo + circ(cx, cy, 0.17 * R, { fill: col });
}

D('atomo', 'Átomo', 'Dos átomos en los márgenes y una línea bajo el texto', CAT, {
  f: 0.5,
  dibuja({ W, H, ml, mr, ty, th, col }) {
    const y = Math.min(ty + th + 5, H - 3);
    // The 8 taken off keeps the atom clear of the margin's ends. A margin of 96 allows the full 20
    // if the height does, while a margin of 0 gives -4 and unAtomo draws nothing.
    const radio = (margen: number): number => Math.min(20, (margen - 8) / 2, ty - 2, H - ty - 2);
    return (
      linea(ml, y, W - mr, y, { stroke: col, 'stroke-width': 0.8, opacity: 0.6 }) +
      unAtomo(ml / 2, ty, radio(ml), col) +
      unAtomo(W - mr / 2, ty, radio(mr), col)
    );
  },
});

D('adn', 'Doble hélice', 'La doble hélice del ADN, de lado a lado', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const A = Math.max(1.5, Math.min(9, fuera.h / 2 - 1));
    const ym = (fuera.a + fuera.b) / 2;
    const lambda = Math.max(24, Math.min(64, 7 * A));
    const seno = (x: number): number => Math.sin((DOS_PI * (x - 4)) / lambda);
    const peldanos = ['', ''];
    // Eight rungs to a turn, begun half a step in. The sine there is 0.38 or 0.92 in size, so no
    // rung falls on a crossing of the strands, and k % 2 deals them out to the two tones.
    for (let k = 0, x = 4 + lambda / 16; x < W - 4; k++, x += lambda / 8) {
      const s = seno(x);
      if (Math.abs(s) < 0.3) continue;
      peldanos[k % 2] += dP([
        [x, ym + 0.85 * A * s],
        [x, ym - 0.85 * A * s],
      ]);
    }
    const xs = muestras(4, W - 4, 4);
    // The rungs go first so that the strands cover their ends.
    return (
      camino(peldanos[1]!, { stroke: col, 'stroke-width': 1.1, opacity: 0.55 }) +
      camino(peldanos[0]!, { stroke: aclara(col, 0.45), 'stroke-width': 1.1 }) +
      curva(xs, (x) => ym - A * seno(x), { stroke: aclara(col, 0.3), 'stroke-width': 1.4 }) +
      curva(xs, (x) => ym + A * seno(x), { stroke: col, 'stroke-width': 1.6 })
    );
  },
});

const FORMULAS = [
  'E = mc²',
  'a² + b² = c²',
  'F = m·a',
  'PV = nRT',
  'sen²θ + cos²θ = 1',
  'λ = h/p',
  'V = I·R',
  '2H₂ + O₂ → 2H₂O',
  'x = (−b ± √Δ) / 2a',
  'v = v₀ + a·t',
  'pH = −log[H⁺]',
  '∫ eˣ dx = eˣ + C',
  'n₁ sen θ₁ = n₂ sen θ₂',
  'A = π·r²',
  'ΔU = Q − W',
];

D('formulas', 'Fórmulas tenues', 'Fórmulas famosas escritas muy suaves detrás del texto', CAT, {
  f: 0.5,
  espejo: false,
  dibuja({ W, H, enc, col }) {
    const fs = Math.max(9, Math.min(15, 0.2 * H));
    // Two rows need a height of three letter sizes. A band of 96 has letters of 15 and baselines
    // near 39.8 and 76.4; a lower band gets one centred row.
    const bases = H >= 3 * fs ? [0.36 * H + 0.35 * fs, 0.78 * H + 0.1 * fs] : [H / 2 + 0.35 * fs];
    // The footer begins at the eighth formula, so it does not repeat the header's opening on the
    // same page.
    let cual = enc ? 0 : 7;
    let todas = '';
    for (const [m, base] of bases.entries()) {
      const y = Math.max(0.8 * fs, Math.min(H - 0.25 * fs, base));
      let x = 6 + 38 * m + (enc ? 0 : 60);
      for (let i = 0; i < 60; i++) {
        const formula = FORMULAS[cual % FORMULAS.length]!;
        // The width is only estimated, at 0.55 of the letter size per character, since nothing can
        // be measured while text is being put together.
        const ancho = 0.55 * fs * formula.length;
        // Leaving before cual grows means that the formula that did not fit opens the next row.
        if (x + ancho >= W - 4) break;
        todas += texto(x, y, formula, {});
        cual++;
        x += ancho + 2.2 * fs;
      }
    }
    const letra = { 'font-family': 'Georgia, serif', 'font-style': 'italic', 'font-size': fs };
    return grupo({ fill: col, opacity: 0.13, ...letra }, todas);
  },
});

D('milimetrado', 'Papel milimetrado', 'Papel milimetrado a escala, detrás del texto', CAT, {
  f: 0.5,
  dibuja(c) {
    const { W, H, ml, g, col } = c;
    const lado = 5 * MM;
    const fina = { stroke: aclara(col, 0.55), 'stroke-width': 0.35 };
    const gruesa = { stroke: col, 'stroke-width': 0.7 };
    const milimetros = [1, 2, 3, 4].map(
      (k) => linea(k * MM, 0, k * MM, lado, fina) + linea(0, k * MM, lado, k * MM, fina),
    );
    // The heavy lines lie on the tile's top and left sides, moved in by half their thickness of
    // 0.7 so that the tile does not clip them.
    const cuadro = linea(0, 0.35, lado, 0.35, gruesa) + linea(0.35, 0, 0.35, lado, gruesa);
    // The pattern is anchored at the left margin, so a heavy line falls where the text begins. Its
    // unit is MM, which keeps the squares to scale whatever the band's size.
    const papel = c.trama(ml, g, lado, lado, milimetros.join('') + cuadro);
    // The paper and the line under it both end at H - 3.
    return (
      grupo({ opacity: 0.18 }, rect(2, g, W - 4, H - 3 - g, { fill: papel })) +
      rect(2, H - 4.2, W - 4, 1.2, { fill: col, opacity: 0.5 })
    );
  },
});

/** Axes with their arrows, centred on the row, and what is drawn in them. */
function grafica(
  { ty, col }: Contexto,
  ox: number,
  s: number,
  us: readonly number[],
  y: (u: number) => number,
  punto: number,
): string {
  if (s < 16) return '';
  const oy = ty + s / 2;
  // Turns shares from 0 to 1 into paper coordinates: u runs to the right and y(u) upwards, hence
  // the minus sign.
  const en = (u: number): Punto => [ox + u * s, oy - y(u) * s];
  const eje = { stroke: col, 'stroke-width': 1 };
  const flechas: Punto[][] = [
    [
      [ox + s - 4, oy - 2],
      [ox + s + 1, oy],
      [ox + s - 4, oy + 2],
    ],
    [
      [ox - 2, oy - s + 4],
      [ox, oy - s - 1],
      [ox + 2, oy - s + 4],
    ],
  ];
  return (
    linea(ox, oy, ox + s, oy, eje) +
    linea(ox, oy, ox, oy - s, eje) +
    camino(flechas.map((f) => dP(f, true)).join(''), { fill: col }) +
    quebrada(us.map(en), { stroke: col, 'stroke-width': 1.3, ...JUNTAS }) +
    circ(...en(punto), 1.6, { fill: col })
  );
}

const pasos = (a: number, cuantos: number): number[] => Array.from({ length: cuantos }, (_, k) => a + 0.04 * k);

D('ejes', 'Ejes y curvas', 'Una recta con sus marcas y una gráfica en cada margen', CAT, {
  f: 0.48,
  espejo: false,
  fpie: 0.52,
  dibuja(c) {
    const { W, H, enc, ml, mr, ty, th, col } = c;
    const y = enc ? Math.min(ty + th + 7, H - 5) : Math.max(ty - th - 7, 5);
    const b = W - mr;
    let marcas = '';
    // A tick each 20 px, the fifth of each group longer, ending at least 14 px before the tip so
    // that none touches the arrow.
    for (let k = 1, x = ml + 20; x < b - 14; k++, x += 20) {
      const alto = k % 5 ? 2.5 : 4;
      marcas += dP([
        [x, y - alto],
        [x, y + alto],
      ]);
    }
    const punta: Punto[] = [
      [b - 7, y - 3],
      [b, y],
      [b - 7, y + 3],
    ];
    const lado = Math.min(46, 2 * Math.min(ty, H - ty) - 6);
    // Each graph must fit in its margin with 12 px to spare. A margin of 20 leaves 8, which is
    // under the 16 that grafica needs, so that side stays empty.
    const [si, sd] = [Math.min(lado, ml - 12), Math.min(lado, mr - 12)];
    // The dots mark the sine's crest at u = 0.25, height 0.77, and the parabola's lowest point at
    // u = 0.5, height 0.12. The parabola is sampled from 0.08 to 0.92, where it reaches 0.9 and so
    // stays below the axis tip.
    return (
      linea(ml, y, b - 6, y, { stroke: col, 'stroke-width': 1 }) +
      poligono(punta, { fill: col }) +
      camino(marcas, { stroke: col, 'stroke-width': 0.8 }) +
      grafica(c, (ml - si) / 2, si, pasos(0.06, 22), (u) => 0.45 + 0.32 * Math.sin(DOS_PI * u), 0.25) +
      grafica(c, b + (mr - sd) / 2, sd, pasos(0.08, 22), (u) => 0.12 + 0.78 * ((u - 0.5) / 0.42) ** 2, 0.5)
    );
  },
});

/** A segment with a bump on its middle third, without its end. */
function bulto(a: Punto, b: Punto, veces: number): Punto[] {
  // Only the start is returned, because the next piece begins with this piece's end; the caller
  // adds the very last point.
  if (veces === 0) return [a];
  const [dx, dy] = [(b[0] - a[0]) / 3, (b[1] - a[1]) / 3];
  const p: Punto = [a[0] + dx, a[1] + dy];
  const q: Punto = [a[0] + 2 * dx, a[1] + 2 * dy];
  const [coseno, seno] = [0.5, Math.sqrt(3) / 2];
  // The middle third turned by 60 degrees about p. As y grows downwards, a segment from left to
  // right gets its bump below the line.
  const cima: Punto = [p[0] + dx * coseno - dy * seno, p[1] + dx * seno + dy * coseno];
  const lados: [Punto, Punto][] = [
    [a, p],
    [p, cima],
    [cima, q],
    [q, b],
  ];
  return lados.flatMap(([desde, hasta]) => bulto(desde, hasta, veces - 1));
}

D('koch', 'Curva de Koch', 'El comienzo de un copo de nieve fractal', CAT, {
  f: 0.42,
  dibuja({ W, ml, mr, dentro, col }) {
    const y = dentro.a + 0.5;
    const b = W - mr;
    const trazo = { stroke: col, 'stroke-width': 0.9 };
    // The tip stands a third of the length times 0.87 from the line, about 0.29 of the whole, so
    // the division finds the longest segment whose bump fits in the strip.
    const largo = Math.min(54, (dentro.h - 1.5) / 0.29);
    if (largo < 10) return linea(ml, y, b, y, trazo);
    const { k, paso } = reparte(ml, b, largo);
    // Two rounds give 16 points per segment and one gives 4. Below 24 px the finer bumps would be
    // too small to see.
    const tramos = Array.from({ length: k }, (_, i) =>
      bulto([ml + i * paso, y], [ml + (i + 1) * paso, y], largo >= 24 ? 2 : 1),
    );
    // The closing point that bulto leaves out is added once, for the whole chain.
    return quebrada([...tramos.flat(), [b, y]], { ...trazo, ...JUNTAS });
  },
});

/** Dark lines in the light of the sun, in nm. */
const FRAUNHOFER = [393.4, 396.8, 430.8, 486.1, 517.3, 527, 589.3, 656.3, 686.7, 718.5];

D('espectro', 'Espectro visible', 'Los colores de la luz con las líneas oscuras del Sol', CAT, {
  f: 0.62,
  espejo: false,
  fpie: 0.38,
  dibuja(c) {
    const { W, ml, mr, fuera, col } = c;
    const ancho = W - ml - mr;
    const h = Math.max(3, Math.min(9, 0.38 * fuera.h));
    // The figures need height above the coloured strip and width between them; without both, the
    // strip is centred and stands alone.
    const rotulado = fuera.h >= 18 && ancho >= 240;
    const y = rotulado ? fuera.b - h - 1.5 : fuera.a + (fuera.h - h) / 2;
    const en = (nm: number): number => ml + ((nm - 380) / 370) * ancho;
    // Stops from 380 to 750 nm, 10 apart. The share k / 37 equals 10k / 370, the same scale as en,
    // so the dark lines fall on their own colours; changing one range means changing both.
    const paradas = Array.from({ length: 38 }, (_, k): [number, string] => [k / 37, colorLambda(380 + 10 * k)]);
    const luz = c.lineal(ml, 0, W - mr, 0, paradas);
    const oscuras = FRAUNHOFER.map((nm) =>
      dP([
        [en(nm), y],
        [en(nm), y + h],
      ]),
    );
    const franja =
      rect(ml, y, ancho, h, { rx: 1.5, fill: luz }) +
      camino(oscuras.join(''), { stroke: '#1A1A1A', 'stroke-width': 0.8, opacity: 0.7 });
    if (!rotulado) return franja;
    const nms = [400, 500, 600, 700];
    const marcas = nms.map((nm) => linea(en(nm), y - 2, en(nm), y, { stroke: col, 'stroke-width': 0.6 }));
    const rotulos = nms.map((nm) => texto(en(nm), y - 3.5, nm === 700 ? '700 nm' : String(nm), {}));
    const letra = { 'font-size': 6.5, 'font-family': 'sans-serif', 'text-anchor': 'middle' };
    return franja + marcas.join('') + grupo({ fill: col, opacity: 0.85, ...letra }, rotulos.join(''));
  },
});

const GRUPOS = Array.from({ length: 18 }, (_, k) => k + 1);
/** The columns of each period. */
const gruposDe = (periodo: number): number[] =>
  periodo === 1 ? [1, 18] : periodo <= 3 ? GRUPOS.filter((g) => g <= 2 || g >= 13) : GRUPOS;

function hidrogeno({ ml, fuera, col }: Contexto): string {
  // The tile is square, and the letters and their places are shares of its side, so it scales as a
  // whole; only the small 3 px inset of the '1' is fixed.
  const t = Math.min(fuera.h - 2, 40);
  const y = fuera.a + (fuera.h - t) / 2;
  const medio = { 'text-anchor': 'middle' };
  const llana = { 'font-family': 'sans-serif' };
  return (
    rect(ml, y, t, t, { rx: 2, fill: '#FFFFFF', stroke: col, 'stroke-width': 1 }) +
    grupo(
      { fill: col },
      texto(ml + t / 2, y + 0.68 * t, 'H', {
        ...medio,
        'font-family': 'Georgia, serif',
        'font-weight': '700',
        'font-size': 0.46 * t,
      }) +
        texto(ml + 3, y + 0.24 * t, '1', { ...llana, 'font-size': 0.2 * t }) +
        texto(ml + t / 2, y + 0.92 * t, '1,008', { ...medio, ...llana, 'font-size': 0.16 * t }),
    )
  );
}

D('tabla-periodica', 'Tabla periódica', 'La silueta de la tabla periódica y la casilla del hidrógeno', CAT, {
  f: 0.64,
  espejo: false,
  fpie: 0.36,
  dibuja(c) {
    const { W, mr, fuera, col } = c;
    const cs = Math.max(1.6, Math.min(5, (fuera.h - 1) / 8.2));
    const paso = 1.2 * cs;
    // Cells are 1.2 apart, so 18 columns take 17 × 1.2 + 1 = 21.4 cells and 7 rows take 6 × 1.2 +
    // 1 = 8.2.
    const [ancho, alto] = [21.4 * cs, 8.2 * cs];
    // The cell's least size of 1.6 makes the table 13.12 high, which may be more than the strip
    // holds; then nothing is drawn.
    if (alto > fuera.h + 0.5) return '';
    const x0 = Math.max(4, W - Math.max(4, mr) - ancho);
    const y0 = fuera.a + (fuera.h - alto) / 2;
    // Cells of one colour share a single path, so the table costs a few elements instead of one
    // for each cell.
    const bloques = new Map<string, string>();
    for (let periodo = 1; periodo <= 7; periodo++) {
      for (const g of gruposDe(periodo)) {
        const fill = g <= 2 ? col : g <= 12 ? aclara(col, 0.45) : g <= 17 ? oscurece(col, 0.2) : aclara(col, 0.7);
        const [x, y] = [x0 + (g - 1) * paso, y0 + (periodo - 1) * paso];
        const casilla = `${M(x, y) + Hh(x + cs)}v${Math.round(cs * 10) / 10}${Hh(x)}Z`;
        bloques.set(fill, (bloques.get(fill) ?? '') + casilla);
      }
    }
    const tabla = Array.from(bloques, ([fill, d]) => camino(d, { fill })).join('');
    return tabla + (fuera.h >= 22 ? hidrogeno(c) : '');
  },
});

const GIRO = (32 * Math.PI) / 180;

interface Pendulo {
  x: number;
  y: number;
  largo: number;
  angulo: number;
  r: number;
}

/**
 * The angle is measured from the vertical, positive to the right, so 0 hangs straight down.
 */
const bola = ({ x, y, largo, angulo }: Pendulo): Punto => [x + largo * Math.sin(angulo), y + largo * Math.cos(angulo)];

function cuna({ W, mr, col }: Contexto, y: number, r: number, largo: number): { dibujo: string; desde: number } {
  const ultimo = W - Math.max(4, mr) - r;
  // The row is laid out backwards from the right margin, where the last ball ends. The gap of 0.3
  // keeps neighbours apart to the eye.
  const primero = ultimo - 4 * (2 * r + 0.3);
  let bolas = '';
  for (let k = 0; k < 5; k++) {
    const x = primero + k * (2 * r + 0.3);
    const [bx, by] = bola({ x, y, largo, angulo: k ? 0 : -GIRO, r });
    bolas +=
      linea(x, y, bx, by, { stroke: col, 'stroke-width': 0.6, opacity: 0.7 }) +
      circ(bx, by, r, { fill: col }) +
      circ(bx - 0.35 * r, by - 0.35 * r, 0.3 * r, { fill: '#FFFFFF', opacity: 0.5 });
  }
  const barra = { stroke: oscurece(col, 0.2), 'stroke-width': 1.6, ...PUNTAS };
  // The left end of the bar is handed back so that the other pendulum knows where it must stop.
  const desde = primero - 3 * r;
  return { dibujo: linea(desde, y, ultimo + r, y, barra) + bolas, desde };
}

function estroboscopio({ ml, col }: Contexto, y: number, r: number, largo: number, tope: number): string {
  // Half the room the swing takes, with the ball's own radius. A length of 30 and a radius of 6
  // need about 21.9 px to each side.
  const abierto = largo * Math.sin(GIRO) + r;
  const x = Math.max(4, ml) + abierto;
  if (x + abierto >= tope - 10) return '';
  const en = (angulo: number): Punto => bola({ x, y, largo, angulo, r });
  // Seventeen points from -32 to 32 degrees, 4 degrees apart, trace the path of the ball's centre.
  const arco = Array.from({ length: 17 }, (_, k) => en(-GIRO + (k * GIRO) / 8));
  // The five instants lie at -32, -16, 0, 16 and 32 degrees, strongest at the bottom and fading to
  // both sides.
  const instantes = [0.25, 0.45, 1, 0.45, 0.25].map((opacity, k) => {
    const [bx, by] = en(((k - 2) * GIRO) / 2);
    const hilo = linea(x, y, bx, by, { stroke: col, 'stroke-width': 0.6, opacity: 0.7 * opacity });
    return hilo + circ(bx, by, 0.85 * r, { fill: col, opacity });
  });
  return (
    linea(x - 6, y, x + 6, y, { stroke: oscurece(col, 0.2), 'stroke-width': 1.6, ...PUNTAS }) +
    quebrada(arco, { stroke: col, 'stroke-width': 0.6, 'stroke-dasharray': '1.5 2', opacity: 0.6 }) +
    instantes.join('')
  );
}

D('newton', 'Péndulo de Newton', 'Cinco bolas que chocan y un péndulo en cinco instantes', CAT, {
  f: 0.64,
  espejo: false,
  fpie: 0.36,
  dibuja(c) {
    const { h, a } = c.fuera;
    if (h < 8) return '';
    const r = Math.max(1.8, Math.min(6, 0.15 * h));
    // Leaves room for the bar and the ball below the thread. A strip of 30 gives r = 4.5 and a
    // thread of 18.5, so the lowest ball ends 24 px down.
    const largo = h - 2 * r - 2.5;
    // The cradle comes first because its left end limits the strobe pendulum, which is left out if
    // it would come too near.
    const { dibujo, desde } = cuna(c, a + 1, r, largo);
    return dibujo + estroboscopio(c, a + 1, r, largo, desde);
  },
});

const noche = (col: string): string => mezcla('#0D1530', col, 0.14);

/**
 * Stars are given as shares of a box, y downwards, and lines as pairs of indices into estrellas.
 * Reordering the stars therefore breaks the lines.
 */
interface Figura {
  estrellas: Punto[];
  lineas: [number, number][];
}

const CARRO: Figura = {
  estrellas: [
    [0, 0.3],
    [0.17, 0.22],
    [0.32, 0.3],
    [0.47, 0.42],
    [0.52, 0.8],
    [0.84, 0.86],
    [0.88, 0.5],
  ],
  lineas: [
    [0, 1],
    [1, 2],
    [2, 3],
    [3, 4],
    [4, 5],
    [5, 6],
    [6, 3],
  ],
};

const ORION: Figura = {
  estrellas: [
    [0.2, 0.05],
    [0.8, 0.12],
    [0.42, 0.5],
    [0.52, 0.46],
    [0.62, 0.42],
    [0.25, 0.95],
    [0.85, 0.9],
  ],
  lineas: [
    [0, 2],
    [1, 4],
    [2, 3],
    [3, 4],
    [2, 5],
    [4, 6],
  ],
};

function constelacion({ estrellas, lineas }: Figura, xa: number, xb: number, y: number, h: number): string {
  // A narrow margin leaves too little width, or even a negative one, and then the figure is not
  // drawn.
  if (xb - xa < 40 || h < 10) return '';
  const en = (k: number): Punto => [xa + estrellas[k]![0] * (xb - xa), y + estrellas[k]![1] * h];
  const trazos = lineas.map(([a, b]) => dP([en(a), en(b)])).join('');
  return (
    camino(trazos, { stroke: '#BFD3FF', 'stroke-width': 0.6, opacity: 0.55 }) +
    grupo({ fill: '#FFFFFF' }, estrellas.map((_, k) => circ(...en(k), 1.2)).join(''))
  );
}

function cielo({ W, ml, mr, ty, th }: Contexto, { y, h }: Banda): string {
  // Keeps the stars away from the whole row of texts with a small border, so that no bright dot
  // lies behind a letter.
  const enTexto = (x: number, cy: number): boolean =>
    x > ml - 4 && x < W - mr + 4 && cy > ty - th - 2 && cy < ty + th + 2;
  let estrellas = '';
  // One attempt for each 900 square px: 816 by 66 gives 60. Those that fall on the text are
  // skipped and not replaced.
  for (let i = 0; i < Math.round((W * h) / 900); i++) {
    // Each property draws with its own second argument to azar, so place, size and brightness do
    // not follow one another.
    const [x, cy] = [5 + azar(i, 1) * (W - 10), y + 2 + azar(i, 2) * (h - 4)];
    if (enTexto(x, cy)) continue;
    const opacity = Math.round((0.45 + 0.55 * azar(i, 4)) * 100) / 100;
    // Squaring the draw makes small stars commoner than large ones, with radii from 0.4 up to 1.5.
    estrellas += circ(x, cy, 0.4 + 1.1 * azar(i, 3) ** 2, { opacity });
  }
  return grupo({ fill: '#FFFFFF' }, estrellas);
}

D('constelacion', 'Constelaciones', 'El cielo de noche con la Osa Mayor y Orión', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  fondos: (col) => [noche(col)],
  dibuja(c) {
    const { W, ml, mr, th, col } = c;
    const banda = c.banda(0.72, 2 * th + 12, 66);
    const { y, h } = banda;
    // The sky is painted first and the figures last. With W = 816 and margins of 96 the first
    // figure spans 6 to 88 and the second 728 to 810, both outside the row of texts.
    return (
      rect(2, y, W - 4, h, { rx: 5, fill: noche(col) }) +
      cielo(c, banda) +
      constelacion(CARRO, 6, Math.min(ml - 8, 90), y + 4, h - 8) +
      constelacion(ORION, Math.max(W - 96, W - mr + 8), W - 6, y + 4, h - 8)
    );
  },
});
