/*
 * Solves three measuring problems and draws the scene of each. The selector 'pr' picks an entry of
 * PROBLEMAS, which reads its fields in metres and degrees, has aplicacion compute the numbers and
 * the steps, and passes the same result to its drawing function. The drawings work in metres with
 * the ground at y = 0, and size their decoration from the distances themselves, so that it keeps
 * its proportions at any scale. The view is fitted last, since it needs the finished objects.
 */
import type { P2, Pts } from '../../../kits/plano/tipos';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { area, linea, ptsCaja, puntos, rgba } from '../../comun';
import type { TriangulosLab } from '..';
import { type Altura, aplicacion, type Depresion, type Inaccesible } from '../calculo/problemas';
import { grados } from '../calculo/tipos';
import { arcoPts, bisectriz, centrado, cuadrito, fondo, letrero, SIN_EJES, type Tinta, vistaDe } from '../dibuja';

const { cif, cifTex } = LabRegion;

/**
 * Plain text for labels inside the drawing; ficha writes the TeX counterpart for the result chips.
 */
const metros = (x: number): string => `${cif(x, 4)} m`;
const ficha = (rot: string, x: number, clase?: string): ChipLab => ({
  rot,
  tex: `${cifTex(x)}\\ \\text{m}`,
  ...(clase && { clase }),
});

/** An angle at V between P and Q, with its name. */
function arco(id: string, V: P2, P: P2, Q: P2, r: number, color: string, txt: string, nombre: string): ObjetoPlano[] {
  // The wedge needs V in front of the arc points to be filled as a sector, while the line takes
  // the arc alone. The three objects derive their ids from id, so two angles in one drawing must
  // get different ones.
  const pts = arcoPts(V, P, Q, r);
  const [ux, uy] = bisectriz(V, P, Q);
  const marca = { nombre, grupo: id };
  return [
    fondo(`${id}s`, [V, ...pts], color, 0.16, marca),
    linea(id, pts, color, { ...marca, grosor: 1.4, encuadrar: false }),
    letrero(`${id}t`, [V[0] + 1.7 * r * ux, V[1] + 1.7 * r * uy], txt, color, centrado),
  ];
}

function ventanas(x: number, ancho: number, h: number): Pts {
  // Aims at floors 0.45 times as high as the building is wide, and keeps their number between 1
  // and 12. A building 26.6 m high and 6.4 m wide gives 26.6 / 2.88 ≈ 9.2, so 9 floors and 27
  // windows.
  const pisos = Math.min(12, Math.max(1, Math.round(h / (0.45 * ancho))));
  return Array.from({ length: 3 * pisos }, (_, i): Pts => {
    const [col, piso] = [i % 3, Math.floor(i / 3)];
    // The three columns are centred at 1/6, 3/6 and 5/6 of the width, and each row at the middle
    // of its floor.
    const [cx, cy] = [x + (ancho * (2 * col + 1)) / 6, (h * (piso + 0.5)) / pisos];
    // Half sizes. The second bound keeps a window to at most 56 % of its floor's height, so rows
    // cannot touch in a low, wide building.
    const [dx, dy] = [0.09 * ancho, Math.min(0.12 * ancho, (0.28 * h) / pisos)];
    // Repeating the first corner closes the outline, and the null breaks the line before the next
    // window. That way a single line object holds them all.
    const r = ptsCaja(cx - dx, cy - dy, cx + dx, cy + dy);
    return [...r, r[0]!, null];
  }).flat();
}

/**
 * Where a drawing needs another name for such a line, it spreads the style first and puts nombre
 * after it; in the reverse order the shared name would win.
 */
const VISUAL = { grosor: 2.4, nombre: 'línea visual' } as const;
const HORIZONTAL = { grosor: 1.4, estilo: 'dash', nombre: 'horizontal' } as const;

function dibujaAltura({ h, D: d, e, ojo }: Altura, T: Tinta): ObjetoPlano[] {
  // Margins, building width and the right-angle mark scale with the larger distance. The angle's
  // arc uses 0.2 · d instead, so it ends well before the wall even when the building is much
  // higher than d.
  const talla = Math.max(d, h);
  const ancho = 0.16 * talla;
  const [ojos, cima, pie]: P2[] = [
    [0, ojo],
    [d, h],
    [d, ojo],
  ];
  // O is the eye, C the top of the building and Q the point of the wall at eye level, where the
  // right angle lies. With ojo = 0 the person would have no height and is left out.
  const [O, C, Q] = [ojos!, cima!, pie!];
  return [
    area('edificio', ptsCaja(d, 0, d + ancho, h), T.gris, { fill: rgba(T.gris, 0.16, T.gris), nombre: 'edificio' }),
    linea('ventanas', ventanas(d, ancho, h), T.gris, { grosor: 1, encuadrar: false, leyenda: false }),
    linea(
      'suelo',
      [
        [-0.12 * talla, 0],
        [d + ancho + 0.08 * talla, 0],
      ],
      T.tinta,
      { grosor: 1.6, nombre: 'suelo' },
    ),
    ...(ojo > 0 ? [linea('persona', [[0, 0], O], T.tinta, { grosor: 3, nombre: 'quien mira' })] : []),
    linea('hor', [O, Q], T.gris, HORIZONTAL),
    linea('alto', [Q, C], T.C, { grosor: 3, nombre: 'cateto opuesto' }),
    linea('vis', [O, C], T.A, VISUAL),
    linea('recto', cuadrito(Q, O, C, 0.05 * talla), T.gris, { grosor: 1.2, encuadrar: false, leyenda: false }),
    ...arco('elev', O, Q, C, 0.2 * d, T.B, `${cif(e, 4)}°`, 'elevación'),
    puntos('ojos', [O], T.A, { radio: 5, nombre: 'ojos' }),
    letrero('td', [d / 2, 0], `d = ${metros(d)}`, T.tinta, { ...centrado, dy: -12 }),
    letrero('th', [d + ancho / 2, h], `h = ${metros(h)}`, T.C, { ...centrado, dy: 13, size: 13 }),
  ];
}

function dibujaInaccesible({ AP, BP, h, x, P: gP, base, a1, a2 }: Inaccesible, T: Tinta): ObjetoPlano[] {
  // A is the origin and AB lies on the x axis. Base 100 with angles 48° and 62° puts P at about
  // (62.9, 69.8), and H is the foot of its perpendicular.
  const [A, B, P, H]: [P2, P2, P2, P2] = [
    [0, 0],
    [base, 0],
    [x, h],
    [x, 0],
  ];
  // Taking the shortest side keeps the arcs small in a thin triangle: min(100, 93.96, 79.08) gives
  // r ≈ 11.1.
  const r = 0.14 * Math.min(base, AP, BP);
  // With an obtuse angle at A or B, H falls outside the base and the line has to reach it: x = −20
  // on a base of 100 draws it from −28 to 108. The right-angle mark points to the farther
  // observer, because H may coincide with the nearer one.
  const [izq, der] = [Math.min(0, x), Math.max(base, x)];
  return [
    linea(
      'recta',
      [
        [izq - 0.08 * base, 0],
        [der + 0.08 * base, 0],
      ],
      T.gris,
      { ...HORIZONTAL, nombre: 'recta AB' },
    ),
    fondo('tri', [A, B, P], T.A, 0.07, { nombre: 'triángulo', grupo: 'tri' }),
    linea('h', [P, H], T.alt, { grosor: 1.6, estilo: 'dash', nombre: 'distancia a la recta' }),
    linea('esc', cuadrito(H, x > base / 2 ? A : B, P, 0.6 * r), T.alt, { grosor: 1, encuadrar: false, leyenda: false }),
    linea('AP', [A, P], T.A, { ...VISUAL, nombre: 'visual desde A' }),
    linea('BP', [B, P], T.B, { ...VISUAL, nombre: 'visual desde B' }),
    linea('base', [A, B], T.tinta, { grosor: 3, nombre: 'base' }),
    ...arco('gA', A, B, P, r, T.A, `${cif(a1, 4)}°`, 'ángulo en A'),
    ...arco('gB', B, A, P, r, T.B, `${cif(a2, 4)}°`, 'ángulo en B'),
    ...arco('gP', P, A, B, r, T.C, `${cif(gP, 4)}°`, 'ángulo en P'),
    puntos('pA', [A], T.A, { radio: 5, nombre: 'observador A' }),
    puntos('pB', [B], T.B, { radio: 5, nombre: 'observador B' }),
    puntos('pP', [P], T.C, { radio: 6, nombre: 'punto P' }),
    letrero('tA', A, 'A', T.A, { ...centrado, dx: -10, dy: -12, size: 13.5 }),
    letrero('tB', B, 'B', T.B, { ...centrado, dx: 10, dy: -12, size: 13.5 }),
    letrero('tP', P, 'P', T.C, { ...centrado, dy: 14, size: 13.5 }),
    letrero('tb', [base / 2, 0], metros(base), T.tinta, { ...centrado, dy: -12 }),
    letrero('tAP', [x / 2, h / 2], metros(AP), T.A, { align: 'right', dx: -8, dy: 4 }),
    letrero('tBP', [(x + base) / 2, h / 2], metros(BP), T.B, { dx: 8, dy: 4 }),
    letrero('tH', [x, h / 3], `h = ${metros(h)}`, T.alt, { dx: 6, dy: 0 }),
  ];
}

function dibujaDepresion({ D, rec, hf, dep }: Depresion, T: Tinta): ObjetoPlano[] {
  const talla = Math.max(D, hf);
  const [cima, barco, pie]: [P2, P2, P2] = [
    [0, hf],
    [D, 0],
    [0, 0],
  ];
  // The cap by hf matters when the boat is far away: for hf = 45 and D ≈ 212, 0.05 · 212 = 10.6 is
  // cut to 9. The tower's base, 2.4 · w, thus never exceeds 0.48 of its height.
  const w = Math.min(0.05 * talla, 0.2 * hf);
  const s = 0.035 * talla;
  const torre: P2[] = [
    [-1.4 * w, 0],
    [w, 0],
    [0.6 * w, hf],
    [-1 * w, hf],
  ];
  const casco: P2[] = [
    [D - s, 0.5 * s],
    [D + 1.6 * s, 0.5 * s],
    [D + 1.1 * s, -0.25 * s],
    [D - 0.5 * s, -0.25 * s],
  ];
  // One radius serves both arcs, and both show dep: the horizontal at the top is parallel to the
  // sea, so the angles at the lamp and at the boat are equal alternate angles.
  const r = 0.22 * D;
  return [
    area('faro', torre, T.gris, { fill: rgba(T.gris, 0.2, T.gris), nombre: 'faro' }),
    linea(
      'mar',
      [
        [-0.1 * talla, 0],
        [D + 0.12 * talla, 0],
      ],
      T.A,
      { grosor: 1.8, nombre: 'mar' },
    ),
    linea('hor', [cima, [D, hf]], T.gris, HORIZONTAL),
    linea('alto', [pie, cima], T.C, { grosor: 3, nombre: 'altura del faro' }),
    linea('vis', [cima, barco], T.A, VISUAL),
    ...arco('dep', cima, [D, hf], barco, r, T.B, `${cif(dep, 4)}°`, 'depresión'),
    ...arco('elev', barco, pie, cima, r, T.B, `${cif(dep, 4)}°`, 'elevación'),
    area('barco', casco, T.tinta, { fill: rgba(T.tinta, 0.7, T.tinta), nombre: 'barco', encuadrar: false }),
    letrero('th', [0, hf / 2], metros(hf), T.C, { align: 'right', dx: -14, dy: 0, size: 13 }),
    letrero('td', [D / 2, 0], `d = ${metros(D)}`, T.tinta, { ...centrado, dy: -13, size: 13 }),
    letrero('tr', [D / 2, hf / 2], metros(rec), T.A, { dx: 8, dy: 10 }),
  ];
}

/**
 * The keys are the option values of the selector 'pr'. Each entry leaves the view and the plane
 * options to aplicaciones.
 */
const PROBLEMAS = {
  altura(lab: TriangulosLab, T: Tinta) {
    // Only the eye height may be left empty, and then counts as 0, measuring from the ground.
    const r = aplicacion.altura({
      dist: lab.numeroEn('pd', 'm'),
      elev: lab.numeroEn('pe', '°'),
      ojo: lab.numeroEn('po', 'm', true) ?? 0,
    });
    return {
      pasos: r.pasos,
      objetos: dibujaAltura(r, T),
      resultados: [
        ficha('altura del edificio', r.h, 'ok'),
        ficha('por encima de los ojos', r.dh),
        ficha('línea visual', r.vis),
      ],
      nota: 'Así se mide un árbol o un edificio sin subir a él: basta con la distancia al pie y un transportador con una plomada.',
    };
  },
  inaccesible(lab: TriangulosLab, T: Tinta) {
    const r = aplicacion.inaccesible({
      base: lab.numeroEn('pb', 'm'),
      a1: lab.numeroEn('p1', '°'),
      a2: lab.numeroEn('p2', '°'),
    });
    return {
      pasos: r.pasos,
      objetos: dibujaInaccesible(r, T),
      resultados: [
        ficha('distancia AP', r.AP, 'ok'),
        ficha('distancia BP', r.BP, 'ok'),
        ficha('de P a la recta AB', r.h),
        { rot: 'ángulo en P', tex: grados(r.P) },
      ],
      nota: 'Es la triangulación de los topógrafos: una sola distancia medida en el suelo, y todo lo demás con ángulos.',
    };
  },
  depresion(lab: TriangulosLab, T: Tinta) {
    const r = aplicacion.depresion({ hf: lab.numeroEn('pf', 'm'), dep: lab.numeroEn('pdep', '°') });
    return {
      pasos: r.pasos,
      objetos: dibujaDepresion(r, T),
      resultados: [ficha('distancia al barco', r.D, 'ok'), ficha('en línea recta', r.rec)],
      nota: 'La depresión se mide desde la horizontal hacia abajo, no desde la pared del faro.',
    };
  },
};

export function aplicaciones(lab: TriangulosLab, T: Tinta): ResultadoLab {
  // An empty selector falls back to the first problem.
  const res = PROBLEMAS[lab.val('pr') || 'altura'](lab, T);
  return { ...res, opcionesPlano: SIN_EJES, vista: vistaDe(res.objetos, 0.12) };
}
