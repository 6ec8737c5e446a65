/*
 * Works out the potential of a set of charges and turns it into a picture, result chips and
 * written steps, with the work done on a charge carried from A to B. Positions stay in the unit on
 * show and are multiplied by `f` into metres where the physics is asked. One list of levels feeds
 * both the colour map and the curves, so the colours are scaled to the curves drawn over them. The
 * names of the curves share one list of taken places, which grows as each is set down, so the
 * order of the curves decides who gets a place.
 */
import { type Rgba, rgbaDe } from '../../kits/color';
import type { P2, Pts, Ventana } from '../../kits/plano/tipos';
import { Electrostatica } from '../../math/fisica/electrostatica';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { flecha, linea, puntos, texto } from '../comun';
import type { ElectroLab } from '.';
import { anchoDe, enMetros, lineasDeCampo, miradaDe, objetosCargas, type Tinta, vistaCon } from './dibujo';
import type { CargaLab } from './lista';
import { sci, sciTex } from './numeros';

const { cifTex } = LabRegion;
/**
 * From µC to C, for the charge that is carried.
 */
const MICRO = 1e-6;
/** The colour map is as fine as a screen shows; the curves are finer than it. */
const [MAPA_X, MAPA_Y, CURVAS_X, CURVAS_Y] = [240, 160, 180, 120];
/** Under a hand that drags a charge both are coarser. */
const [LIGERO_X, LIGERO_Y] = [105, 70];
/**
 * The map at its strongest: an alpha of 255 · 0.62, about 158, so that what lies behind it still
 * shows.
 */
const OPACO = 0.62;

/** The sign of the nearest charge, where the potential runs off to infinity. */
function signoCerca(cs: readonly CargaLab[], x: number, y: number): number {
  // Measured in the unit on show, as x and y are. At equal distances the earlier charge wins; the
  // list must hold at least one, since the reduce has no starting value.
  const d = (c: CargaLab): number => Math.hypot(c.xu - x, c.yu - y);
  return Math.sign(cs.reduce((a, b) => (d(b) < d(a) ? b : a)).q);
}

/** The potential as colour: red above 0, blue below, the stronger the further from it. */
function mapa(
  cs: readonly CargaLab[],
  v: Ventana,
  f: number,
  topes: readonly number[],
  ligero: boolean,
  T: Tinta,
): ObjetoPlano {
  const [ancho, alto] = ligero ? [LIGERO_X, LIGERO_Y] : [MAPA_X, MAPA_Y];
  // One cell fewer than pixels each way, so that the nodes of the grid, ends included, are as many
  // as the pixels.
  const V = Electrostatica.mallaV(cs, enMetros(v, f), ancho - 1, alto - 1);
  const [mas, menos]: Rgba[] = [rgbaDe(T.mas) ?? [200, 40, 40, 1], rgbaDe(T.menos) ?? [30, 80, 200, 1]];
  // Level 0 is left out, because the lowest height is a divisor below. With no other level a 1
  // stands in, or the minimum of nothing would be Infinity.
  const alturas = topes.map(Math.abs).filter((x) => x > 0);
  if (!alturas.length) alturas.push(1);
  const [bajo, tope] = [Math.min(...alturas), Math.max(...alturas)];
  // A logarithmic scale that is full at twice the highest level. With levels from 100 to 1000 V,
  // 100 V gets ln 2 / ln 21 = 0.23 of the strength, 1000 V 0.79, and 2000 V or more 1.
  const escala = 1 / Math.log1p((2 * tope) / bajo);
  const rgba = new Uint8ClampedArray(4 * ancho * alto);
  for (let j = 0; j < alto; j++) {
    for (let i = 0; i < ancho; i++) {
      const suyo = V[j * ancho + i]!;
      // NaN in the grid is taken for a point where the potential has no value; it is painted at
      // full strength in the colour of the nearest charge.
      const infinito = Number.isNaN(suyo);
      const [x, y] = [v.x0 + (i * (v.x1 - v.x0)) / (ancho - 1), v.y0 + (j * (v.y1 - v.y0)) / (alto - 1)];
      const positivo = infinito ? signoCerca(cs, x, y) > 0 : suyo > 0;
      const color = (positivo ? mas : menos)!;
      const fuerza = infinito ? 1 : Math.min(1, Math.log1p(Math.abs(suyo) / bajo) * escala);
      // pictures begin above
      const k = 4 * ((alto - 1 - j) * ancho + i);
      rgba[k] = color[0];
      rgba[k + 1] = color[1];
      rgba[k + 2] = color[2];
      rgba[k + 3] = 255 * OPACO * fuerza;
    }
  }
  return {
    id: 'mapa',
    tipo: 'imagen',
    ...v,
    rgba,
    ancho,
    alto,
    encuadrar: false,
    seleccionable: false,
  };
}

/** What the name of a curve takes of the plane's width, on one so many pixels wide. */
const NOMBRE = 63;

/** Where the name of a curve stands: at the highest of its points in sight, away from the others' names. */
function sitioDe(pts: readonly (P2 | null)[], v: Ventana, puestos: P2[], parte: number): P2 | null {
  const [ancho, alto] = [v.x1 - v.x0, v.y1 - v.y0];
  // `parte` is the share of the width that a name takes. Names are centred, so a bit over half of
  // one is kept free at each side. Another name may be near across or near in height, but not
  // both: with parte = 0.1, either 0.1 of the width or 0.055 of the height must part them.
  const libre = ([x, y]: P2): boolean =>
    x > v.x0 + 0.55 * parte * ancho &&
    x < v.x1 - 0.55 * parte * ancho &&
    y > v.y0 + 0.06 * alto &&
    y < v.y1 - 0.05 * alto &&
    puestos.every(([a, b]) => Math.abs(a - x) > parte * ancho || Math.abs(b - y) > 0.055 * alto);
  let mejor: P2 | null = null;
  for (const p of pts) if (p && libre(p) && (!mejor || p[1] > mejor[1])) mejor = p;
  // The place is taken at once in the caller's list, so the curves that follow keep away from it.
  // When no point is free the answer is null and the curve goes without a name.
  if (mejor) puestos.push(mejor);
  return mejor;
}

/** Where a charge is, and where its name. */
const conSuNombre = ({ xu, yu }: CargaLab, v: Ventana): P2[] => [
  [xu, yu],
  [xu + 0.1 * (v.x1 - v.x0), yu - 0.03 * (v.y1 - v.y0)],
];

/** Rings round a charge that would lie this close to each other, beside the height of the window, are drawn once. */
const JUNTOS = 0.022;

/**
 * Drops curves that crowd one already kept. The filter depends on the sort before it: it remembers
 * the kept ones, so of two close rings the one of the stronger level stays.
 */
function sinApretar(todas: readonly { nivel: number; pts: Pts }[], v: Ventana): { nivel: number; pts: Pts }[] {
  const alto = v.y1 - v.y0;
  const vistas: number[] = [];
  // from the charges outwards, whose levels are the highest
  return todas
    .toSorted((a, b) => Math.abs(b.nivel) - Math.abs(a.nivel))
    .filter(({ nivel, pts }) => {
      if (!pts.length) return false;
      const ys = pts.flatMap((p) => (p ? [p[1]] : []));
      // How tall the curve is in the window, which for a ring is its diameter.
      const suyo = ys.reduce((a, b) => Math.max(a, b)) - ys.reduce((a, b) => Math.min(a, b));
      // The sign goes into the key so that rings round positive charges are weighed apart from
      // those round negative ones.
      const clave = Math.sign(nivel) * suyo;
      // Diameters are compared, hence twice the gap: in a window 4 high the limit is 2 · 0.022 · 4
      // = 0.176, so a ring 1.10 high goes if one of 1.00 was kept. Level 0 and curves at least
      // half the window tall stay.
      if (nivel && suyo < 0.5 * alto && vistas.some((w) => Math.abs(w - clave) < 2 * JUNTOS * alto)) return false;
      vistas.push(clave);
      return true;
    });
}

function curvas(
  cs: readonly CargaLab[],
  niveles: readonly number[],
  vista: Ventana,
  f: number,
  ligero: boolean,
  ocupado: P2[],
  pixeles: number,
  T: Tinta,
): ObjetoPlano[] {
  const [gx, gy] = ligero ? [LIGERO_X, LIGERO_Y] : [CURVAS_X, CURVAS_Y];
  const mudo = { leyenda: false, encuadrar: false };
  // The curves are traced in metres and brought back to the unit on show; the nulls that break a
  // curve into pieces are kept.
  const todas = Electrostatica.equipotenciales(cs, enMetros(vista, f), niveles, gx, gy).map(({ nivel, pts }) => ({
    nivel,
    pts: pts.map((p): P2 | null => p && [p[0] / f, p[1] / f]),
  }));
  return sinApretar(todas, vista).flatMap(({ nivel, pts: enSuUnidad }, i) => {
    const color = nivel > 0 ? T.mas : nivel < 0 ? T.menos : T.tinta;
    const curva = linea(`eq${i}`, enSuUnidad, color, {
      ...mudo,
      grosor: nivel === 0 ? 1.8 : 1.4,
      nombre: `V = ${sci(nivel)} V`,
      grupo: nivel > 0 ? 'eqmas' : nivel < 0 ? 'eqmenos' : 'eq0',
    });
    // Adds to `ocupado`, so this has to run in the order in which the curves are to choose their
    // places.
    const en = sitioDe(enSuUnidad, vista, ocupado, NOMBRE / pixeles);
    const nombre =
      en &&
      texto(`eqt${i}`, en, `${sci(nivel)} V`, color, {
        ...mudo,
        align: 'center',
        dx: 0,
        dy: 0,
        size: 10.5,
        seleccionable: false,
      });
    return nombre ? [curva, nombre] : [curva];
  });
}

interface Viaje {
  A: P2;
  B: P2;
  /**
   * In µC; the potentials beside it are in volts.
   */
  qm: number;
  VA: number;
  VB: number;
}

function fichas({ VA, VB, qm }: Viaje): ChipLab[] {
  // 2 µC from 3000 V to 1000 V gives 2e-6 · 2000 = 4e-3 J. If A or B has no finite potential, W is
  // not finite either, even for a charge of 0, and the chips say so.
  const W = qm * MICRO * (VA - VB);
  const siHay = (x: number, unidad: string): string =>
    Number.isFinite(x) ? `${sci(x)} ${unidad}` : 'sin valor: sobre una carga no hay potencial';
  return [
    { rot: 'V_A', txt: Number.isFinite(VA) ? `${sci(VA)} V` : '— (A está sobre una carga)' },
    { rot: 'V_B', txt: Number.isFinite(VB) ? `${sci(VB)} V` : '— (B está sobre una carga)' },
    { rot: 'V_A − V_B', txt: siHay(VA - VB, 'V') },
    { rot: 'W del campo, de A a B', txt: siHay(W, 'J'), clase: Number.isFinite(W) ? 'ok' : 'bad' },
  ];
}

function potencialDe(letra: string, [x, y]: P2, V: number, cs: readonly CargaLab[], f: number): PasoLab {
  const terminos = cs.map((c, i) => {
    const r = Math.hypot(c.xu - x, c.yu - y) * f;
    // Four significant figures take off the noise of floating point; the sign is written apart,
    // before the fraction.
    const q = cifTex(Math.abs(Number(c.qu.toPrecision(4))), 4);
    // A plus goes only before a later term: charges of 2 and -2 read as one fraction minus the
    // other, with no sign in front of the first.
    return `${c.qu < 0 ? '-' : i ? '+' : ''}\\frac{${q}\\cdot 10^{\\text{−}6}}{${sciTex(r)}}`;
  });
  return {
    tex: `V_${letra} = k \\sum \\frac{q_i}{r_i} = ${sciTex(Electrostatica.K)} \\left(${terminos.join(' ')}\\right) = ${sciTex(V)}\\ \\text{V}`,
    nota: `Cada carga entre su distancia a ${letra}, con su signo: el potencial es un número, y se suma sin componentes.`,
  };
}

function pasos({ A, B, qm, VA, VB }: Viaje, cs: readonly CargaLab[], f: number): PasoLab[] {
  const W = qm * MICRO * (VA - VB);
  // A W that is NaN also falls through to the last text, but then the step that would carry it is
  // left out below.
  const hace =
    W > 0
      ? 'W > 0: ese trabajo lo hace el campo, y no hay que ponerlo desde fuera.'
      : W < 0
        ? 'W < 0: el campo se opone, y hay que hacer ese trabajo desde fuera.'
        : 'W = 0: A y B están al mismo potencial (o no hay carga que llevar).';
  // Each step needs its own finite values: with A on a charge, only the potential at B is written,
  // and no work.
  return [
    ...(Number.isFinite(VA) ? [potencialDe('A', A, VA, cs, f)] : []),
    ...(Number.isFinite(VB) ? [potencialDe('B', B, VB, cs, f)] : []),
    ...(Number.isFinite(W)
      ? [
          {
            tex: `W_{A\\to B} = q\\,(V_A - V_B) = ${sciTex(qm * MICRO)} \\cdot \\left(${sciTex(VA)} - ${VB < 0 ? `(${sciTex(VB)})` : sciTex(VB)}\\right) = ${sciTex(W)}\\ \\text{J}`,
            nota: hace,
          },
        ]
      : []),
  ];
}

/** The potential, its curves, and what it takes to carry a charge from A to B. */
export function potencial(lab: ElectroLab, T: Tinta): ResultadoLab {
  const { cs, f, unidad } = lab._cargas();
  const A: P2 = [lab.numeroEn('ax', unidad), lab.numeroEn('ay', unidad)];
  const B: P2 = [lab.numeroEn('bx', unidad), lab.numeroEn('by', unidad)];
  // The positions are scaled to metres here only; A and B themselves stay in the unit on show for
  // the drawing.
  const [VA, VB] = [A, B].map(([x, y]) => Electrostatica.potencial(cs, x * f, y * f)) as [number, number];
  const viaje: Viaje = { A, B, qm: lab.numeroEn('qm', 'uC'), VA, VB };
  const vista = vistaCon(cs, A, B);
  // The map, the curves and their names are computed for `mirada`, while `vista` is what is handed
  // back with the result.
  const mirada = miradaDe(lab, vista);
  const niveles = Electrostatica.niveles(cs, enMetros(mirada, f));
  const lineas = lab.val('vlin2') === '1' ? lineasDeCampo(cs, mirada, f, T) : null;
  // The ends of the trip, the charges and the names of the charges are taken before any curve
  // looks for a place.
  const ocupado: P2[] = [A, B, ...cs.flatMap((c) => conSuNombre(c, mirada))];
  const nombre = { size: 13, dx: 11, dy: 11, seleccionable: false, leyenda: false, encuadrar: false };
  const extremo = { radio: 7, drag: true, leyenda: false };
  // Later objects are painted over earlier ones: the map lies at the bottom, then the field lines
  // and curves, and the charges come last.
  return {
    resultados: fichas(viaje),
    pasos: pasos(viaje, cs, f),
    nota: lineas?.nota ?? undefined,
    objetos: [
      ...(lab.val('vmapa') === '1' ? [mapa(cs, mirada, f, niveles, lab.mano.mueve, T)] : []),
      ...(lineas?.objetos ?? []),
      ...curvas(cs, niveles, mirada, f, lab.mano.mueve, ocupado, anchoDe(lab), T),
      flecha('viaje', A, B, T.tinta, { grosor: 1.6, estilo: 'dash', nombre: 'de A a B', leyenda: false }),
      puntos('a', [A], T.c, { ...extremo, nombre: 'punto A' }),
      puntos('b', [B], T.b, { ...extremo, nombre: 'punto B' }),
      texto('at', A, 'A', T.tinta, nombre),
      texto('bt', B, 'B', T.tinta, nombre),
      ...objetosCargas(cs, T, mirada),
    ],
    vista,
    opcionesPlano: {
      ejes: true,
      rejilla: false,
      menor: false,
      reglas: false,
      xlab: `x (${unidad})`,
      ylab: `y (${unidad})`,
    },
  };
}
