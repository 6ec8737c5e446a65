/*
 * Passes school-themed heading designs to D as the module loads: ruled and squared paper, a
 * pencil, a ruler, boards and sticky notes. Each design pairs a few settings with a dibuja
 * function that reads sizes and colour from the context and returns markup as one string. The
 * pieces are joined in painting order, so what comes first lies underneath. Where a design lists
 * fondos, those colours repeat the ones dibuja paints, so the two have to change together.
 */
import { aclara, gira, oscurece } from '../color';
import type { Contexto } from '../contexto';
import { muestras, reparte } from '../curvas';
import { camino, circ, dP, elip, grupo, linea, poligono, quebrada, rect, texto } from '../elementos';
import { MM } from '../medidas';
import { D } from '../registro';

const CAT = 'escuela';
const A_MANO = 'var(--letra-patrick-hand)';

const RENGLON = '#9DBFDD';
const ROJO_MARGEN = '#E07A7A';

D('cuaderno', 'Cuaderno', 'Los renglones de un cuaderno con su margen rojo', CAT, {
  f: 0.5,
  espejo: false,
  letra: A_MANO,
  tam: 15,
  dibuja({ W, H, ml, ty }) {
    // Rows sit 22 apart, or half of H when H is under 44.
    const e = Math.min(22, H / 2);
    const primero = ty + 6.55;
    let renglones = '';
    // Starts from the highest row that is still at least 1 below the top, while keeping one row
    // exactly on primero. With ty = 30 and H = 60, primero is 36.55 and the rows fall at 14.55,
    // 36.55 and 58.55.
    for (let y = primero - e * Math.floor((primero - 1) / e); y <= H - 1; y += e) {
      renglones += dP([
        [0, y],
        [W, y],
      ]);
    }
    // The double margin stands 10 to the left of the text margin. With a small ml it stops at 2,
    // so the lines are then at 2 and 5.
    const x = Math.max(2, ml - 10);
    const margenes = [x, x + 3].map((mx) =>
      dP([
        [mx, 0],
        [mx, H],
      ]),
    );
    return (
      camino(renglones, { stroke: RENGLON, 'stroke-width': 0.8 }) +
      camino(margenes.join(''), { stroke: ROJO_MARGEN, 'stroke-width': 0.8, opacity: 0.9 })
    );
  },
});

const CUADRO = '#3F7CB0';

D('cuadriculado', 'Cuadriculado', 'Papel de cuadros de medio centímetro, muy suave', CAT, {
  f: 0.5,
  dibuja(c) {
    const { W, H, ml, g } = c;
    const lado = 5 * MM;
    const raya = { stroke: CUADRO, 'stroke-width': 0.6 };
    // Both lines are set 0.3 into the tile, half their 0.6 width, so the whole stroke stays inside
    // it and is not cut at the tile's edge.
    const papel = c.trama(ml, g, lado, lado, linea(0, 0.3, lado, 0.3, raya) + linea(0.3, 0, 0.3, lado, raya));
    const { k, paso } = reparte(6, W - 6, 7);
    const puntos = Array.from({ length: k + 1 }, (_, i) => circ(6 + i * paso, H - 2, 0.9));
    return (
      grupo({ opacity: 0.17 }, rect(2, g, W - 4, H - 4 - g, { fill: papel })) +
      grupo({ fill: CUADRO, opacity: 0.3 }, puntos.join(''))
    );
  },
});

D('espiral', 'Espiral', 'El anillado de un cuaderno a lo largo del borde', CAT, {
  f: 0.62,
  letra: A_MANO,
  tam: 15,
  dibuja({ W, ml, mr, fuera, col }) {
    const rh = Math.max(5, Math.min(22, fuera.h));
    const y0 = fuera.a;
    // Ring spacing follows ring height but stays between 12 and 18: rh = 22 gives 19.8, cut to 18,
    // and rh = 10 gives 9, raised to 12.
    const { k, paso } = reparte(10, W - 10, Math.max(12, Math.min(18, 0.9 * rh)));
    const xs = Array.from({ length: k + 1 }, (_, i) => 10 + i * paso);
    const brillos = xs.map((x) =>
      dP([
        [x - 0.8, y0 + 1.5],
        [x - 0.8, y0 + rh - 4.5],
      ]),
    );
    const anillos = xs.map((x) => rect(x - 2.2, y0, 4.4, rh - 2, { rx: 2.2 })).join('');
    // The rule under the rings is drawn only if it ends above fuera.b; in a tight space the rings
    // stand alone.
    const raya = y0 + rh + 2.5;
    // The holes are painted before the rings so that the wire passes over them.
    return (
      grupo({ fill: '#3B3F45', opacity: 0.85 }, xs.map((x) => circ(x, y0 + rh - 2.5, 1.8)).join('')) +
      grupo({ fill: 'none', stroke: '#6B7280', 'stroke-width': 1.6 }, anillos) +
      camino(brillos.join(''), { stroke: '#D1D5DB', 'stroke-width': 0.6 }) +
      (raya + 0.5 < fuera.b ? linea(ml, raya, W - mr, raya, { stroke: col, 'stroke-width': 0.8, opacity: 0.6 }) : '')
    );
  },
});

D('lapiz', 'Lápiz', 'Un lápiz con su borrador, tendido bajo el texto', CAT, {
  f: 0.42,
  letra: A_MANO,
  tam: 15,
  dibuja({ W, ml, mr, dentro, col }) {
    const p = Math.max(4, Math.min(11, dentro.h - 2));
    const y0 = dentro.a + 0.5;
    const [y1, ym] = [y0 + p, y0 + p / 2];
    // The painted body lies between a and b. On the left 2.7 p is taken by the eraser (1.6 p) and
    // the metal band (1.1 p), on the right 2.2 p by the sharpened cone.
    const [a, b] = [ml + 2.7 * p, W - mr - 2.2 * p];
    const punta = W - mr;
    // Half the height of the lead where it meets the wood, by similar triangles: the cone narrows
    // from p / 2 to 0 over 2.2 p, and the lead takes the last 0.7 p. With p = 11 this is 1.75, so
    // the lead's edges lie on the cone's sides.
    const media = (p / 2) * (0.7 / 2.2);
    const ranuras = [1, 2].map((k) => ml + 1.6 * p + (k * 1.1 * p) / 3);
    // The eraser is 2 wider than its share and the metal band is painted over the excess, which
    // leaves no gap between them.
    return (
      rect(ml, y0, 1.6 * p + 2, p, { rx: 0.35 * p, fill: '#E9A0A8' }) +
      rect(ml + 1.6 * p, y0 - 0.4, 1.1 * p, p + 0.8, { fill: '#B9BEC5' }) +
      ranuras.map((x) => linea(x, y0, x, y1, { stroke: '#8C939C', 'stroke-width': 0.6 })).join('') +
      rect(a, y0, b - a, p, { fill: col }) +
      rect(a, y0 + 0.36 * p, b - a, 0.28 * p, { fill: aclara(col, 0.25) }) +
      rect(a, y0 + 0.7 * p, b - a, 0.3 * p, { fill: oscurece(col, 0.15) }) +
      poligono(
        [
          [b, y0],
          [punta, ym],
          [b, y1],
        ],
        { fill: '#EDC9A0' },
      ) +
      poligono(
        [
          [punta - 0.7 * p, ym - media],
          [punta, ym],
          [punta - 0.7 * p, ym + media],
        ],
        { fill: '#3B3B3B' },
      )
    );
  },
});

/** The scale of a ruler: from its edge towards the text, downwards (1) or upwards (-1). */
function escala({ col }: Contexto, xa: number, xb: number, borde: number, z: number, s: 1 | -1): string {
  // Length of the longest mark, three quarters of the free depth z, held between 1.5 and 9.
  const c = Math.max(1.5, Math.min(9, 0.75 * z));
  let marcas = '';
  let numeros = '';
  // x is worked out afresh from k instead of adding MM each time, so rounding errors do not build
  // up along the scale.
  for (let k = 0, x = xa + 6; x <= xb - 6; k++, x = xa + 6 + k * MM) {
    const largo = c * (k % 10 === 0 ? 1 : k % 5 === 0 ? 0.7 : 0.42);
    marcas += dP([
      [x, borde],
      [x, borde + s * largo],
    ]);
    // From z = 17 on, c has reached its limit of 9, so a number's baseline lies 15.3 below an
    // upper edge and clears the text. Above a lower edge 10.8 is enough, because the digits rise
    // from their baseline.
    if (k % 10 === 0 && z >= 17) numeros += texto(x, borde + (s > 0 ? c + 6.3 : -(c + 1.8)), String(k / 10), {});
  }
  const letra = { 'font-size': 6, 'font-family': 'sans-serif', 'text-anchor': 'middle' };
  return (
    camino(marcas, { stroke: oscurece(col, 0.35), 'stroke-width': 0.6 }) +
    grupo({ fill: oscurece(col, 0.4), ...letra }, numeros)
  );
}

D('regla', 'Regla', 'Una regla a escala, con el texto escrito sobre ella', CAT, {
  f: 0.6,
  espejo: false,
  fpie: 0.4,
  sobre: 'figura',
  fondos: (col) => [aclara(col, 0.84)],
  dibuja(c) {
    const { H, enc, g, ty, th, col } = c;
    const { xa, xb } = c.bx(22);
    // With enc the scale hangs from the upper edge; otherwise the layout is mirrored and the marks
    // rise from the lower edge.
    const borde = enc ? Math.max(2, 0.6 * g) : Math.min(H - 2, H - 0.6 * g);
    const lejos = enc ? Math.min(H - 1, ty + th + 4) : Math.max(1, ty - th - 4);
    // Depth left for the scale between its edge and the text, less a gap of 2. With enc, ty = 40,
    // th = 10 and borde = 6 it is 22, enough for full marks and numbers.
    const z = enc ? ty - th - 2 - borde : borde - (ty + th + 2);
    // Without enc, lejos lies above borde, hence the minimum for the top and the absolute value
    // for the height.
    const cuerpo = rect(xa, Math.min(borde, lejos), xb - xa, Math.abs(lejos - borde), {
      rx: 2.5,
      fill: aclara(col, 0.84),
      stroke: col,
      'stroke-width': 0.8,
      'stroke-opacity': 0.5,
    });
    return cuerpo + escala(c, xa, xb, borde, z, enc ? 1 : -1);
  },
});

const MADERA = '#8A5A2C';
const PIZARRA = '#2A2F33';
const TIZA = ['#F7F4EA', '#F3E9C6'];

D('pizarra-negra', 'Pizarra negra', 'Una pizarra con marco de madera, tizas y borrador', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: A_MANO,
  tam: 16,
  peso: 400,
  tintas: () => TIZA,
  fondos: () => [PIZARRA],
  dibuja(c) {
    const { th, col } = c;
    const { y, h, y1 } = c.banda(0.62, 2 * th + 14, 60);
    const { xa, xb } = c.bx(24, 4);
    const w = xb - xa;
    const polvo = c.radial([
      [0, '#FFFFFF', 0.09],
      [1, '#FFFFFF', 0],
    ]);
    // Each smudge is given as fractions: centre across the width, centre down the height, and
    // horizontal radius over the width.
    const manchas = [
      [0.18, 0.4, 0.16],
      [0.47, 0.62, 0.22],
      [0.8, 0.45, 0.14],
    ].map(([fx, fy, fr]) => {
      // Capping r at w / 2 - 2 keeps the limits for cx in order, so each smudge stays at least 1
      // inside both sides. With w = 40 the first has r = 6.4 and its centre moves from 7.2 to 7.4.
      const r = Math.min(w * fr!, w / 2 - 2);
      const cx = Math.max(xa + r + 1, Math.min(xb - r - 1, xa + w * fx!));
      return elip(cx, y + fy! * h, r, 0.3 * h, { fill: polvo });
    });
    // Placed from both ends of the board, so they are left out unless the board is wider than 120.
    const tizas =
      rect(xb - 44, y1 + 0.4, 13, 2.2, { rx: 1, fill: '#F7F4EA' }) +
      rect(xb - 26, y1 + 0.4, 9, 2.2, { rx: 1, fill: aclara(col, 0.35) }) +
      rect(xa + 14, y1 - 0.6, 18, 3.2, { rx: 1, fill: '#C9B48A' });
    return (
      rect(xa - 3, y - 3, w + 6, h + 6, { rx: 4, fill: MADERA }) +
      rect(xa - 1.6, y - 1.6, w + 3.2, h + 3.2, { rx: 3, fill: 'none', stroke: '#B07A45', 'stroke-width': 0.6 }) +
      rect(xa, y, w, h, { rx: 2, fill: PIZARRA }) +
      manchas.join('') +
      (w > 120 ? tizas : '')
    );
  },
});

const VERDE_PIZARRA = '#24493A';

D('pizarra-marco', 'Tablero verde', 'Un tablero verde con marco de madera y un subrayado de tiza', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: A_MANO,
  tam: 16,
  peso: 400,
  tintas: () => TIZA,
  fondos: () => [VERDE_PIZARRA],
  dibuja(c) {
    const { W, ml, mr, ty, th, col } = c;
    const { y, h, y1 } = c.banda(0.64, 2 * th + 14, 62);
    const { xa, xb } = c.bx(24, 6);
    const veta = { stroke: '#5C3415', 'stroke-width': 0.5, opacity: 0.6, 'stroke-dasharray': '22 6 9 4' };
    // The underline starts 1.5 below the text and is dropped unless more than 3 remain between the
    // text and y1.
    const yb = ty + th + 1.5;
    // A slight sine wave, 0.9 high with a period of about 30, makes the stroke look hand drawn.
    // Its length is 30% of the text width, up to 180.
    const raya = quebrada(
      muestras(ml, ml + Math.min(180, 0.3 * (W - ml - mr)), 5).map((x) => [x, yb + 0.9 * Math.sin(0.21 * x)]),
      { stroke: aclara(col, 0.45), 'stroke-width': 1.4, 'stroke-linecap': 'round', opacity: 0.9 },
    );
    return (
      rect(xa - 5, y - 4, xb - xa + 10, h + 8, { rx: 3, fill: '#7A4A22' }) +
      [y - 2.6, y1 + 2.6].map((vy) => linea(xa - 3, vy, xb + 3, vy, veta)).join('') +
      rect(xa, y, xb - xa, h, { fill: VERDE_PIZARRA }) +
      (yb + 1.5 < y1 ? raya : '')
    );
  },
});

const TABLERO = '#F1F4F7';

D('pizarra-blanca', 'Pizarra blanca', 'Un tablero acrílico con sus marcadores', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: A_MANO,
  tam: 16,
  peso: 400,
  // The second colour stands for the board under the shine, which is white at opacity 0.55; keep
  // both figures equal.
  fondos: () => [TABLERO, aclara(TABLERO, 0.55)],
  dibuja(c) {
    const { th, col } = c;
    const { y, h, y1 } = c.banda(0.62, 2 * th + 14, 60);
    const { xa, xb } = c.bx(24, 5);
    const w = xb - xa;
    // The cap overlaps the last 4 of the barrel and ends 17 from x. As the markers start 22 apart,
    // 5 stays free between them.
    const marcador = (x: number, tapa: string): string =>
      rect(x, y1 - 0.2, 16, 2.6, { rx: 1.3, fill: '#E6E6E6' }) +
      rect(x + 12, y1 - 0.2, 5, 2.6, { rx: 1.3, fill: tapa });
    const marcadores = marcador(xb - 70, col) + marcador(xb - 48, gira(col, 140)) + marcador(xb - 26, '#2B2B2B');
    const brillo = poligono(
      [
        [xa + 0.3 * w, y],
        [xa + 0.38 * w, y],
        [xa + 0.38 * w - h / 2, y1],
        [xa + 0.3 * w - h / 2, y1],
      ],
      { fill: '#FFFFFF', opacity: 0.55 },
    );
    return (
      rect(xa - 2.5, y - 2.5, w + 5, h + 5, { rx: 3, fill: '#A9B2BC' }) +
      rect(xa, y, w, h, { fill: TABLERO }) +
      brillo +
      rect(xa, y, w, h, { fill: 'none', stroke: '#E3E8ED', 'stroke-width': 0.8 }) +
      (w > 120 ? marcadores : '')
    );
  },
});

/**
 * Builds one square note of side s, turned giro degrees about its own centre. The shadow is inside
 * the rotated group, so it turns with the paper; below s = 16 the two written lines are left out.
 */
function nota(x: number, y: number, s: number, papel: string, giro: number): string {
  const escrito = oscurece(papel, 0.35);
  const letras =
    s >= 16
      ? linea(x + 3, y + 0.38 * s, x + s - 4, y + 0.38 * s, { stroke: escrito, 'stroke-width': 0.7 }) +
        linea(x + 3, y + 0.58 * s, x + 0.6 * s, y + 0.58 * s, { stroke: escrito, 'stroke-width': 0.7 })
      : '';
  const esquina = poligono(
    [
      [x + s, y + s - 0.22 * s],
      [x + s, y + s],
      [x + s - 0.22 * s, y + s],
    ],
    { fill: oscurece(papel, 0.15) },
  );
  const centro = [x + s / 2, y + s / 2].map((v) => Math.round(v * 10) / 10).join(' ');
  return grupo(
    { transform: `rotate(${giro} ${centro})` },
    rect(x + 1, y + 1.4, s, s, { fill: '#000000', opacity: 0.1 }) +
      rect(x, y, s, s, { fill: papel }) +
      esquina +
      letras,
  );
}

D('notas', 'Notas adhesivas', 'Dos notas de colores en cada extremo', CAT, {
  f: 0.64,
  espejo: false,
  fpie: 0.36,
  letra: A_MANO,
  tam: 15,
  dibuja({ W, ml, mr, fuera, col }) {
    if (fuera.h < 9) return '';
    // The side leaves 2 free above and below, within 6 and 30. At the smallest height drawn, 9,
    // the limit of 6 applies and 1.5 remains on each side.
    const s = Math.max(6, Math.min(30, fuera.h - 4));
    const y = fuera.a + (fuera.h - s) / 2;
    // The outer notes keep at least 4 from the edge even with no margin. The inner ones are
    // shifted by 0.85 s and painted later, so they cover part of their neighbours.
    const [xl, xr] = [Math.max(4, ml), W - Math.max(4, mr) - s];
    return (
      nota(xl, y, s, '#FFE680', -4) +
      nota(xl + 0.85 * s, y, s, aclara(col, 0.62), 3) +
      nota(xr, y, s, '#FFC2D1', 4) +
      nota(xr - 0.85 * s, y, s, '#BDEBD6', -3)
    );
  },
});
