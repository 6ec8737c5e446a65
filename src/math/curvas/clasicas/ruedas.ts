/*
 * Curves traced by a point fixed to a wheel that rolls around or inside a fixed circle. One
 * position formula serves both the curve and the drawing of its wheel, so the pen stays on the
 * line. In the curves with free radii, the ratio R/r, written as a fraction, decides how many
 * turns are drawn, whether the curve closes and where its arcs are cut; range, closure, length and
 * the reason for having no area all come from that one result. The named special cases fix the
 * ratio and state those values directly.
 */
import { elipticaE } from '../../../core/numerico/elipticas';
import type { P2 } from '../../../kits/plano/tipos';
import { partes, polar, real, SE_CORTA, VUELTA, vueltas } from './piezas';
import type { Curva, RuedaCurva, Valores } from './tipos';

const familia = 'Epicicloides e hipocicloides';
/** A point of these may take many turns to come back. */
const PASOS = 6000;

/** A point at distance d from the centre of a wheel that rolls on (s = 1) or in (s = −1) a fixed one. */
const sobre =
  (s: 1 | -1) =>
  (t: number, R: number, r: number, d: number): P2 => {
    // Distance between the two centres, R + r outside and R − r inside.
    const D = R + s * r;
    // Angle of the wheel when it rolls without slipping. With R = 3 and r = 1 on the outside, u =
    // 4t.
    const u = (D / r) * t;
    // At t = 0 the point is at (D − s·d, 0). For a point on the rim, d = r, that is (R, 0) in both
    // cases: it touches the fixed circle, so the curve starts at a cusp.
    return [D * Math.cos(t) - s * d * Math.cos(u), D * Math.sin(t) - d * Math.sin(u)];
  };
const fuera = sobre(1);
const dentro = sobre(-1);

/**
 * State of the mechanism at t: the moving wheel, its pen and the fixed circle. Callers have to
 * pass the same R, r and d as in f, or the pen would leave the curve.
 */
const rueda = (s: 1 | -1, t: number, R: number, r: number, d: number): RuedaCurva => ({
  c: polar(R + s * r, t),
  r,
  punto: (s === 1 ? fuera : dentro)(t, R, r, d),
  fija: { c: [0, 0], r: R },
});

/**
 * With R = 5 and r = 3 the fraction is 5/3: three turns and five arcs. Without a small fraction,
 * arcos is 20·R/r rounded and v is arcos·r/R, so the drawing still ends after a whole number of
 * arcs.
 */
const giros = ({ R, r }: Valores) => vueltas(R! / r!);
/**
 * v need not be whole when the curve does not close, so the range may end in the middle of a turn.
 */
const rango = (p: Valores): [number, number] => [0, VUELTA * giros(p).v];
const cerrada = (p: Valores): boolean => giros(p).cierra;
/** From one cusp to the next. */
const tramos = (p: Valores): [number, number][] => partes(giros(p).arcos, ...rango(p));

/** The length of a trochoid over its v turns, D from centre to centre. */
const largo = (v: number, D: number, r: number, d: number): number =>
  4 * v * D * (1 + d / r) * elipticaE((4 * d * r) / (r + d) ** 2);

const EN_VUELTAS = '\\ (v\\text{ vueltas})';
/**
 * The lower bound depends on the curve. Those that roll inside pass 3.1 while their r stops at 3,
 * which keeps R − r positive.
 */
const radioFijo = (def: number, min: number) => real('R', 'R (rueda fija)', def, min, 6);
/**
 * The minimum of 0.5 keeps R/r finite and, with R at most 6, no greater than 12.
 */
const radio = (def: number, max: number) => real('r', 'r (rueda que gira)', def, 0.5, max);
const distancia = (def: number) => real('d', 'd (del centro al punto)', def, 0.1, 6);

export const RUEDAS: Curva[] = [
  {
    id: 'epicicloide',
    nombre: 'Epicicloide',
    familia,
    tipo: 'param',
    params: [radioFijo(3, 1), radio(1, 3)],
    pasos: PASOS,
    // The point is on the rim, so d is r itself.
    f: (t, { R, r }) => fuera(t, R!, r!, r!),
    rango,
    cerrada,
    tramos,
    // More than one turn means that arcs cross. An unclosed curve also ends here, as its v is near
    // 20.
    sinArea: (p) => (giros(p).v > 1 ? SE_CORTA : null),
    tex: {
      param:
        'x = (R + r)\\cos t - r\\cos\\left(\\tfrac{R + r}{r}t\\right),\\quad y = (R + r)\\sin t - r\\sin\\left(\\tfrac{R + r}{r}t\\right)',
    },
    exacto: {
      // An arch measures 8(R + r)·r/R and there are v·R/r of them. With R = 3 and r = 1 the total
      // is 32.
      L: (p) => 8 * giros(p).v * (p.R! + p.r!),
      // Holds for a single turn: R = 3 and r = 1 give 20π.
      A: ({ R, r }) => Math.PI * (R! + r!) * (R! + 2 * r!),
      texL: `L = 8v\\,(R + r)${EN_VUELTAS}`,
      texA: 'A = \\pi\\,(R + r)(R + 2r)',
    },
    rueda: (t, { R, r }) => rueda(1, t, R!, r!, r!),
    historia:
      'Un punto del borde de una rueda que rueda por fuera de otra. Círculos que giran sobre círculos describían los planetas desde Apolonio y Tolomeo. Rømer la estudió hacia 1674, cuando buscaba la mejor forma para los dientes de un engranaje. Tiene R/r picos si ese número es entero.',
  },
  {
    id: 'nefroide',
    nombre: 'Nefroide',
    familia,
    tipo: 'param',
    params: [real('a', 'a (rueda que gira)', 1, 0.2, 5)],
    // A fixed wheel of twice the radius: the centres are 3a apart and the wheel angle is 3t.
    f: (t, { a }) => fuera(t, 2 * a!, a!, a!),
    rango: () => [0, VUELTA],
    cerrada: () => true,
    // The cusps are at t = 0 and t = π, where the speed drops to zero with a corner, so the
    // integral is split there.
    tramos: () => partes(2, 0, VUELTA),
    tex: {
      param: 'x = 3a\\cos t - a\\cos 3t,\\quad y = 3a\\sin t - a\\sin 3t',
      cart: '(x^2 + y^2 - 4a^2)^3 = 108a^4y^2',
    },
    exacto: { L: ({ a }) => 24 * a!, A: ({ a }) => 12 * Math.PI * a! * a!, texL: 'L = 24a', texA: 'A = 12\\pi a^2' },
    rueda: (t, { a }) => rueda(1, t, 2 * a!, a!, a!),
    historia:
      'La epicicloide de dos picos; su nombre significa «con forma de riñón». Huygens vio en 1678 que es la cáustica de una circunferencia iluminada por rayos paralelos: la línea brillante que dibuja el sol en el fondo de una taza.',
  },
  {
    id: 'epitrocoide',
    nombre: 'Epitrocoide',
    familia,
    tipo: 'param',
    params: [radioFijo(3, 1), radio(1, 3), distancia(0.5)],
    pasos: PASOS,
    f: (t, { R, r, d }) => fuera(t, R!, r!, d!),
    rango,
    cerrada,
    tramos,
    // Beyond the rim the point moves backwards near the fixed circle and draws loops. With d no
    // greater than r and a single turn, the polar angle never goes back and the curve does not
    // cross itself.
    sinArea: (p) => (giros(p).v > 1 || p.d! > p.r! ? SE_CORTA : null),
    tex: {
      param:
        'x = (R + r)\\cos t - d\\cos\\left(\\tfrac{R + r}{r}t\\right),\\quad y = (R + r)\\sin t - d\\sin\\left(\\tfrac{R + r}{r}t\\right)',
    },
    exacto: {
      // With d = r the elliptic parameter is 1 and E is 1, which leaves 8v(R + r), the length of
      // the epicycloid.
      L: (p) => largo(giros(p).v, p.R! + p.r!, p.r!, p.d!),
      // With R = 3, r = 1 and d = 0.5 it is π·4·4.25 = 17π. Setting d = r gives back the area of
      // the epicycloid.
      A: ({ R, r, d }) => Math.PI * (R! + r!) * (R! + r! + (d! * d!) / r!),
      texL: `L = 4v\\,(R + r)\\left(1 + \\tfrac{d}{r}\\right)E(k),\\ k^2 = \\tfrac{4dr}{(d + r)^2}${EN_VUELTAS}`,
      texA: 'A = \\pi\\,(R + r)\\left(R + r + \\tfrac{d^2}{r}\\right)',
    },
    rueda: (t, { R, r, d }) => rueda(1, t, R!, r!, d!),
    historia:
      'Como la epicicloide, pero el punto que dibuja está dentro o fuera del borde de la rueda. Durero ya trazó curvas así en su tratado de geometría de 1525. El hueco en el que gira el pistón de un motor rotativo tiene esta forma, con dos lóbulos.',
  },
  {
    id: 'hipocicloide',
    nombre: 'Hipocicloide',
    familia,
    tipo: 'param',
    params: [radioFijo(5, 3.1), radio(1, 3)],
    pasos: PASOS,
    f: (t, { R, r }) => dentro(t, R!, r!, r!),
    rango,
    cerrada,
    tramos,
    // The number of turns is checked first, so two arcs at the second test can only mean R = 2r.
    // There the formula collapses to x = 2r·cos t, y = 0: closed, but without an inside.
    sinArea: (p) => {
      const { v, arcos } = giros(p);
      if (v > 1) return SE_CORTA;
      return arcos === 2 ? 'Con R = 2r el punto va y viene por un diámetro: no encierra un área.' : null;
    },
    tex: {
      param:
        'x = (R - r)\\cos t + r\\cos\\left(\\tfrac{R - r}{r}t\\right),\\quad y = (R - r)\\sin t - r\\sin\\left(\\tfrac{R - r}{r}t\\right)',
    },
    exacto: {
      // The same count of arches as outside, with R − r between the centres: R = 5 and r = 1 give
      // 32.
      L: (p) => 8 * giros(p).v * (p.R! - p.r!),
      // It becomes zero at R = 2r, in line with the straight segment.
      A: ({ R, r }) => Math.PI * (R! - r!) * (R! - 2 * r!),
      texL: `L = 8v\\,(R - r)${EN_VUELTAS}`,
      texA: 'A = \\pi\\,(R - r)(R - 2r)',
    },
    rueda: (t, { R, r }) => rueda(-1, t, R!, r!, r!),
    historia:
      'Un punto del borde de una rueda que rueda por dentro de otra. Cuando R/r es entero, ese es el número de picos: con 3 sale la deltoide y con 4 la astroide. Con R = 2r ocurre algo que sorprende: el punto se mueve en línea recta.',
  },
  {
    id: 'deltoide',
    nombre: 'Deltoide',
    familia,
    tipo: 'param',
    params: [real('a', 'a (rueda que gira)', 1, 0.2, 5)],
    // The centres are 2a apart and the wheel angle is 2t in the opposite sense, so the first cusp
    // is at (3a, 0).
    f: (t, { a }) => dentro(t, 3 * a!, a!, a!),
    rango: () => [0, VUELTA],
    cerrada: () => true,
    // Cusps come every 2π/3, and the pieces end on them.
    tramos: () => partes(3, 0, VUELTA),
    tex: {
      param: 'x = 2a\\cos t + a\\cos 2t,\\quad y = 2a\\sin t - a\\sin 2t',
      cart: '(x^2 + y^2)^2 + 18a^2(x^2 + y^2) - 27a^4 = 8a\\,(x^3 - 3xy^2)',
    },
    exacto: { L: ({ a }) => 16 * a!, A: ({ a }) => 2 * Math.PI * a! * a!, texL: 'L = 16a', texA: 'A = 2\\pi a^2' },
    rueda: (t, { a }) => rueda(-1, t, 3 * a!, a!, a!),
    historia:
      'La hipocicloide de tres picos. Euler la estudió en 1745 por un problema de óptica. En 1856 Steiner la encontró donde nadie la esperaba: es la curva a la que tocan todas las rectas de Simson de un triángulo.',
  },
  {
    id: 'astroide',
    nombre: 'Astroide',
    familia,
    tipo: 'param',
    params: [real('a', 'a (rueda fija)', 4, 0.5, 10)],
    // Closed form of a hypocycloid with r = a/4: (3/4)cos t + (1/4)cos 3t is cos³ t, and the sine
    // works alike. Here a is the radius of the fixed wheel, not of the rolling one.
    f: (t, { a }) => [a! * Math.cos(t) ** 3, a! * Math.sin(t) ** 3],
    rango: () => [0, VUELTA],
    cerrada: () => true,
    // The cusps lie on the axes, at multiples of π/2.
    tramos: () => partes(4, 0, VUELTA),
    tex: { param: 'x = a\\cos^3 t,\\quad y = a\\sin^3 t', cart: 'x^{2/3} + y^{2/3} = a^{2/3}' },
    exacto: {
      L: ({ a }) => 6 * a!,
      A: ({ a }) => (3 / 8) * Math.PI * a! * a!,
      texL: 'L = 6a',
      texA: 'A = \\tfrac{3}{8}\\pi a^2',
    },
    // These radii have to keep the ratio 4 : 1 for the pen to fall on the cubes of f.
    rueda: (t, { a }) => rueda(-1, t, a!, a! / 4, a! / 4),
    historia:
      'La hipocicloide de cuatro picos. Una escalera de largo a que resbala por la pared hasta el suelo barre justo el espacio que queda debajo de esta curva. Johann Bernoulli la describió hacia 1691; el nombre, «como una estrella», es de 1838.',
  },
  {
    id: 'hipotrocoide',
    nombre: 'Hipotrocoide (espirógrafo)',
    familia,
    tipo: 'param',
    params: [radioFijo(5, 3.1), radio(3, 3), distancia(2)],
    pasos: PASOS,
    f: (t, { R, r, d }) => dentro(t, R!, r!, d!),
    rango,
    cerrada,
    tramos,
    // A point beyond the rim draws loops, except when R = 2r: then x = (r + d)cos t and y = (r −
    // d)sin t, which does not cross itself. The defaults R = 5 and r = 3 take three turns and so
    // have no single region.
    sinArea: (p) => {
      const { v, arcos } = giros(p);
      // With R = 2r it is an ellipse wherever the point is.
      return v > 1 || (p.d! > p.r! && arcos !== 2) ? SE_CORTA : null;
    },
    tex: {
      param:
        'x = (R - r)\\cos t + d\\cos\\left(\\tfrac{R - r}{r}t\\right),\\quad y = (R - r)\\sin t - d\\sin\\left(\\tfrac{R - r}{r}t\\right)',
    },
    exacto: {
      // The outer formula with R − r between the centres. The defaults give 40·E(0.96).
      L: (p) => largo(giros(p).v, p.R! - p.r!, p.r!, p.d!),
      // When d²/r exceeds R − r the curve goes round the other way and the signed area turns
      // negative, hence the absolute value. With R = 4, r = 2 and d = 3 it is 5π, the ellipse with
      // semi-axes 5 and 1.
      A: ({ R, r, d }) => Math.PI * (R! - r!) * Math.abs(R! - r! - (d! * d!) / r!),
      texL: `L = 4v\\,(R - r)\\left(1 + \\tfrac{d}{r}\\right)E(k),\\ k^2 = \\tfrac{4dr}{(d + r)^2}${EN_VUELTAS}`,
      texA: 'A = \\pi\\,(R - r)\\left|R - r - \\tfrac{d^2}{r}\\right|',
    },
    rueda: (t, { R, r, d }) => rueda(-1, t, R!, r!, d!),
    historia:
      'Es la curva del espirógrafo: un lápiz en un agujero de una rueda dentada que gira dentro de un aro. Se cierra cuando R/r es una fracción; el numerador dice cuántas puntas salen y el denominador, cuántas vueltas hacen falta.',
  },
  {
    id: 'elipse',
    nombre: 'Elipse (con dos ruedas)',
    familia,
    tipo: 'param',
    params: [real('a', 'a (semieje en x)', 3, 0.2, 8), real('b', 'b (semieje en y)', 2, 0.2, 8)],
    f: (t, { a, b }) => [a! * Math.cos(t), b! * Math.sin(t)],
    rango: () => [0, VUELTA],
    cerrada: () => true,
    tex: { param: 'x = a\\cos t,\\quad y = b\\sin t', cart: '\\dfrac{x^2}{a^2} + \\dfrac{y^2}{b^2} = 1' },
    exacto: {
      // The parameter is negative when b is greater than a, and the formula still holds, so the
      // axes need no sorting.
      L: ({ a, b }) => 4 * a! * elipticaE(1 - (b! / a!) ** 2),
      A: ({ a, b }) => Math.PI * a! * b!,
      texL: 'L = 4a\\,E(k),\\ k^2 = 1 - \\tfrac{b^2}{a^2}',
      texA: 'A = \\pi ab',
    },
    // The wheel has half the radius of the fixed one, so its centre is at distance r from the
    // origin. The pen stays |a − b|/2 from that centre: with a = 3 and b = 2, r is 2.5, the fixed
    // circle 5 and the distance 0.5.
    rueda: (t, { a, b }) => {
      const r = (a! + b!) / 2;
      return { c: polar(r, t), r, punto: [a! * Math.cos(t), b! * Math.sin(t)], fija: { c: [0, 0], r: 2 * r } };
    },
    historia:
      'En el siglo XIII Nasir al-Din al-Tusi vio que, si una rueda gira dentro de otra el doble de grande, cada punto de su borde va y viene en línea recta. Los demás puntos trazan elipses, y así funciona el elipsógrafo. Su longitud no tiene una fórmula sencilla: de ella vienen las integrales elípticas.',
  },
];
