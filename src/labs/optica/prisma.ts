/*
 * Traces light through a prism in air and reports how far it turns. `prisma` checks the input,
 * takes a glass from `vidrioDe` and builds the geometry once with `prismaDe`; `sigueColor` then
 * follows one refractive index at a time over that same geometry. The yellow ray feeds the chips
 * and the worked steps, while the seven colours are traced only with dispersion on and serve the
 * drawing and the spread from red to violet. Angles are in degrees, and go through `rad` just
 * before a sine or cosine.
 */
import type { P2 } from '../../kits/plano/tipos';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { area, linea, rgba, SIN_EJES, texto } from '../comun';
import type { OpticaLab } from '.';
import { arcoRot, grados } from './comun/arco';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { tamanoDe } from './comun/escena';
import { anguloEntre, corteSegmento, escalar, GRADOS, mas, opuesto, rad, refleja, refracta } from './comun/vectores';
import { colorDe, letraDe } from './luz/fuentes';
import { AMARILLO, indiceDe, VIDRIOS, type Vidrio } from './vidrios';

const { cif, cifTex } = LabRegion;
const enTex = (a: number): string => TexFmt.grados(a, 5);

/**
 * `nrm` is the unit normal that points out of the glass. `prismaDe` lists the left face, the right
 * face and the base in that order, and other functions pick faces by index.
 */
interface Cara {
  a: P2;
  b: P2;
  nrm: P2;
  nombre: string;
}

/** A face that the ray meets from inside. */
interface Toque {
  S: P2;
  cara: string;
  nrm: P2;
  /**
   * Degrees from the normal, 0 to 90 and without a sign; `sigueColor` adds the sign where one is
   * needed.
   */
  th: number;
  sale: boolean;
}

/**
 * Stretches and touches grow in step, one of each per face reached. A finished path carries
 * exactly one of `salida`, `perdido` (no face ahead) and `agotado` (still inside after the last
 * stretch allowed).
 */
interface Dentro {
  tramos: [P2, P2][];
  toques: Toque[];
  salida?: P2;
  perdido?: boolean;
  agotado?: boolean;
}

const MAX_TRAMOS = 6;

/** The way of light in the glass, from face to face until it leaves. */
function dentro(caras: readonly Cara[], P0: P2, d0: P2, n: number): Dentro {
  const via: Dentro = { tramos: [], toques: [] };
  let [P, d] = [P0, d0];
  while (via.tramos.length < MAX_TRAMOS) {
    // The line of the ray may cut more than one face, and the nearest cut is the real one. Nothing
    // here excludes the face that the ray starts from, so that is left to `corteSegmento`.
    let mejor: { t: number; cara: Cara } | null = null;
    for (const cara of caras) {
      const t = corteSegmento(P, d, cara.a, cara.b);
      if (t !== null && (!mejor || t < mejor.t)) mejor = { t, cara };
    }
    if (!mejor) return { ...via, perdido: true };
    const { nrm, nombre } = mejor.cara;
    const S = mas(P, d, mejor.t);
    via.tramos.push([P, S]);
    // The absolute value makes the sense of the normal irrelevant, and the cap at 1 keeps a
    // rounded product such as 1.0000000000000002 from turning `acos` into NaN.
    const th = Math.acos(Math.min(1, Math.abs(escalar(d, nrm)))) * GRADOS;
    // The normal is turned inwards so that it faces the oncoming ray, as the outward one does at
    // the entry. No result means total reflection: at 45° with n = 1.5 the sine outside would be
    // 1.06, so the ray stays in.
    const salida = refracta(d, opuesto(nrm), n, 1);
    via.toques.push({ S, cara: nombre, nrm, th, sale: salida !== null });
    if (salida) return { ...via, salida };
    // Direction and starting point change only after the stretch and the touch are stored, as both
    // need the old values.
    d = refleja(d, nrm);
    P = S;
  }
  return { ...via, agotado: true };
}

interface Prisma {
  caras: Cara[];
  E: P2;
  d0: P2;
  th1: number;
  A: number;
}

/** What became of a ray of one colour. */
export interface Color {
  th2: number;
  th3: number | null;
  th4: number | null;
  delta: number | null;
  /** One crossing, out by the right face: δ = θ₁ + θ₄ − A. */
  deLibro: boolean;
  caraSalida: string;
  rebotes: number;
  via: Dentro;
}

const DERECHA = 'la cara derecha';

/** The longest side of the prism. The drawing has no unit. */
const LADO = 10;

export function prismaDe(A: number, th1: number): Prisma {
  const medio = rad(A / 2);
  // The two sides at the apex are equal. Up to A = 60° they measure 10 and the base is shorter;
  // beyond that the base is held at 10 and they shrink, to about 5.77 at A = 120°.
  const lado = Math.min(LADO, LADO / (2 * Math.sin(medio)));
  const [x, y] = [lado * Math.sin(medio), lado * Math.cos(medio)];
  const [punta, izq, der]: [P2, P2, P2] = [
    [0, y / 2],
    [-x, -y / 2],
    [x, -y / 2],
  ];
  const normal = (signo: 1 | -1): P2 => [signo * Math.cos(medio), Math.sin(medio)];
  const caras: Cara[] = [
    { a: izq, b: punta, nrm: normal(-1), nombre: 'la cara izquierda' },
    { a: punta, b: der, nrm: normal(1), nombre: DERECHA },
    { a: der, b: izq, nrm: [0, -1], nombre: 'la base' },
  ];
  // The inward normal of the left face points at −A/2, and the incidence is added to that, so the
  // ray arrives from below the normal. With A = 60° and θ₁ = 50° it climbs at 20°; at θ₁ = 30° it
  // is level.
  const rumbo = rad(th1 - A / 2);
  return {
    caras,
    // a little above the middle: from there a ray along the normal would meet the corner opposite
    E: mas(punta, [izq[0] - punta[0], izq[1] - punta[1]], 0.45),
    d0: [Math.cos(rumbo), Math.sin(rumbo)],
    th1,
    A,
  };
}

/** On which side of a normal a direction lies, for angles that count with their sign. */
const lado = (nrm: P2, d: P2): number => Math.sign(nrm[1] * d[0] - nrm[0] * d[1]) || 1;

/** Follows light for which the glass has index n; null when it does not get in. */
export function sigueColor({ caras, E, d0, th1 }: Prisma, n: number): Color | null {
  // Light comes in by the left face, whatever the incidence, so only the first normal matters
  // here.
  const d1 = refracta(d0, caras[0]!.nrm, 1, n);
  if (!d1) return null;
  const via = dentro(caras, E, d1, n);
  const ultimo = via.toques.at(-1);
  if (!ultimo) return null;
  const { salida } = via;
  // The formula for δ needs all three conditions: a ray that leaves by the base, or after a
  // reflection, has a deviation that θ₁ + θ₄ − A does not give.
  const deLibro = via.toques.length === 1 && ultimo.cara === DERECHA && ultimo.sale;
  // in a thin prism the ray meets the second face from the other side of its normal
  const signo = deLibro ? lado(ultimo.nrm, d1) : 1;
  return {
    th2: Math.asin(Math.sin(rad(th1)) / n) * GRADOS,
    th3: signo * ultimo.th,
    th4: salida ? signo * Math.acos(Math.min(1, Math.abs(escalar(salida, ultimo.nrm)))) * GRADOS : null,
    delta: salida ? anguloEntre(d0, salida) : null,
    deLibro,
    caraSalida: ultimo.cara,
    rebotes: Math.max(0, via.toques.length - 1),
    via,
  };
}

interface Trazo {
  /**
   * Prefix of the object ids and name of their group, so it must differ between rays. The value
   * 'ray' also switches on `sentido` in `dibuja`.
   */
  id: string;
  color: string;
  nombre?: string;
  /** Its way out is short and dashed, so that the colours stand out. */
  discreto?: boolean;
}

const [ENTRA, SALE, SALE_DISCRETO] = [9, 26, 14];

/**
 * Needs a path with at least one touch, which `sigueColor` ensures by returning null otherwise. A
 * ray that never leaves gets its entry and inner stretches, and no way out.
 */
function dibuja({ E, d0 }: Prisma, c: Color, { id, color, nombre, discreto }: Trazo): ObjetoPlano[] {
  const { tramos, toques, salida } = c.via;
  const comunes = { grosor: 1.8, grupo: id, encuadrar: false };
  const S = toques.at(-1)!.S;
  return [
    linea(`${id}a`, [mas(E, d0, -ENTRA), E], color, { ...comunes, nombre, sentido: id === 'ray' }),
    ...tramos.map((t, k) => linea(`${id}b${k}`, t, color, { ...comunes, sentido: id === 'ray' && k > 0 })),
    ...(salida
      ? [
          linea(
            `${id}c`,
            [S, mas(S, salida, discreto ? SALE_DISCRETO : SALE)],
            color,
            discreto ? { ...comunes, grosor: 1.2, estilo: 'dash' } : { ...comunes, sentido: id === 'ray' },
          ),
        ]
      : []),
  ];
}

/**
 * Wavelengths in nm, from the longest to the shortest. `prisma` takes the first and the last as
 * red and violet for the spread, so the order matters.
 */
const COLORES = [
  ['rojo', 656],
  ['naranja', 610],
  ['amarillo', 580],
  ['verde', 530],
  ['azul', 486],
  ['añil', 445],
  ['violeta', 405],
] as const;

function vidrioDe(lab: OpticaLab): Vidrio {
  const elegido = lab.val('pvid');
  // `hasOwn` leaves out inherited keys; a choice not in the table falls through to the typed
  // index.
  if (Object.hasOwn(VIDRIOS, elegido)) return VIDRIOS[elegido as keyof typeof VIDRIOS];
  const n = lab.numero('pn');
  const B = lab.val('pdisp') === '1' ? lab.numero('pB') : 0;
  if (!(n > 1)) throw new Error('El índice del prisma tiene que ser mayor que 1, el del aire de alrededor.');
  // The typed n holds for yellow light, so A is what remains once the dispersion term is taken
  // off. With n = 1.5 and B = 0.005, A is about 1.4856, and `indiceDe` gives 1.5 back at 589.3 nm.
  const A = n - B / (AMARILLO / 1000) ** 2;
  // As B/λ² is not negative, A above 1 keeps the index above that of air at every wavelength.
  if (!(B >= 0 && A > 1))
    throw new Error('Con esa dispersión el índice del rojo bajaría de 1: usa una B menor, y no negativa.');
  return { nombre: 'vidrio', A, B };
}

/** The incidence for which the ray crosses evenly, and how much it then turns; null when no ray does. */
function minima(A: number, n: number): { th: number; delta: number } | null {
  // In the even crossing θ₂ = θ₃ = A/2. For A = 60° and n = 1.5 the sine is 0.75, so θ₁ is about
  // 48.59° and δ about 37.18°. For A = 100° it would be 1.149; `asin` then gives NaN, which the
  // test below keeps from getting out.
  const seno = n * Math.sin(rad(A / 2));
  const th = Math.asin(seno) * GRADOS;
  return seno < 1 ? { th, delta: 2 * th - A } : null;
}

function fichas(c: Color, n: number, A: number, abanico: number | null): ChipLab[] {
  const m = minima(A, n);
  const sale = c.via.salida;
  return [
    sale
      ? { rot: 'desviación δ', txt: grados(c.delta!), clase: 'ok' }
      : { rot: 'desviación δ', txt: '— (no sale del prisma)', clase: 'bad' },
    { rot: 'índice n (luz amarilla)', txt: cif(n, 5) },
    { rot: 'θ₂, dentro al entrar', txt: grados(c.th2) },
    { rot: 'θ₃, dentro al salir', txt: grados(c.th3!) },
    { rot: 'θ₄, fuera', txt: c.th4 === null ? '—' : grados(c.th4) },
    ...(c.deLibro
      ? []
      : [
          {
            rot: sale ? 'sale por' : 'llega a',
            txt: `${c.caraSalida}${c.rebotes ? `, tras ${c.rebotes === 1 ? 'una reflexión total' : `${c.rebotes} reflexiones totales`}` : ''}`,
            clase: 'warn',
          },
        ]),
    {
      rot: 'desviación mínima',
      txt: m ? `${grados(m.delta)}, con θ₁ = ${grados(m.th)}` : 'ningún rayo cruza las dos caras',
    },
    ...(abanico === null ? [] : [{ rot: 'del rojo al violeta', txt: grados(abanico) }]),
  ];
}

function pasos(c: Color, n: number, { A, th1 }: Prisma): PasoLab[] {
  const N = cifTex(n, 5);
  const entra: PasoLab = {
    tex: `\\operatorname{sen}\\theta_2 = \\frac{\\operatorname{sen}\\theta_1}{n} = \\frac{\\operatorname{sen} ${enTex(th1)}}{${N}} \\;\\Rightarrow\\; \\theta_2 = ${enTex(c.th2)}`,
    nota: th1 ? 'Al entrar en el vidrio el rayo se acerca a la normal.' : 'Entra por la normal, y no se desvía.',
  };
  // Past this point the angles are numbers and the formula holds. The tests for null also tell the
  // compiler so.
  if (!c.deLibro || c.th3 === null || c.th4 === null || c.delta === null) {
    return [
      entra,
      {
        txt: c.via.salida
          ? 'El rayo no cruza el prisma de una cara a la otra, así que δ = θ₁ + θ₄ − A no vale aquí: δ es el ángulo entre la dirección con la que llega y la dirección con la que sale.'
          : 'El rayo se refleja una y otra vez dentro del prisma y no encuentra por dónde salir.',
      },
    ];
  }
  // θ₃ and θ₄ may be negative here: θ₃ then goes in brackets after the sine, and the sign of θ₄
  // becomes the operator in the last sum.
  return [
    entra,
    {
      tex: `\\theta_3 = A - \\theta_2 = ${enTex(A)} - ${enTex(c.th2)} = ${enTex(c.th3)}`,
      nota: 'El ángulo entre las dos normales es el del prisma.',
    },
    {
      tex: `\\operatorname{sen}\\theta_4 = n\\,\\operatorname{sen}\\theta_3 = ${N} \\cdot \\operatorname{sen}${c.th3 < 0 ? `(${enTex(c.th3)})` : ` ${enTex(c.th3)}`} \\;\\Rightarrow\\; \\theta_4 = ${enTex(c.th4)}`,
      nota: 'Al salir al aire se aleja de la normal.',
    },
    {
      tex: `\\delta = \\theta_1 + \\theta_4 - A = ${enTex(th1)} ${c.th4 < 0 ? '-' : '+'} ${enTex(Math.abs(c.th4))} - ${enTex(A)} = ${enTex(c.delta)}`,
      nota: 'Lo que gira el rayo en las dos caras juntas.',
    },
  ];
}

/** A ray of light, or all its colours, through a prism. */
export function prisma(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const [A, th1] = [lab.numeroEn('A', '°'), lab.numeroEn('pth', '°')];
  if (!(A > 0 && A < 180)) throw new Error('El ángulo del prisma tiene que estar entre 0° y 180°.');
  if (!(th1 >= 0 && th1 < 90))
    throw new Error('El ángulo de incidencia se mide desde la normal: entre 0° y menos de 90°.');
  const vidrio = vidrioDe(lab);
  const P = prismaDe(A, th1);
  const n = indiceDe(vidrio, AMARILLO);
  const c = sigueColor(P, n);
  if (!c) throw new Error('El rayo no encuentra ninguna cara del prisma.');
  const blanca = lab.val('pdisp') === '1';
  const colores = (blanca ? COLORES : []).flatMap(([nombre, nm]) => {
    // Each colour has its own index and so its own path: with the crown glass, red at 656 nm gets
    // about 1.5144 and violet at 405 nm about 1.5302.
    const suyo = sigueColor(P, indiceDe(vidrio, nm));
    return suyo ? [{ nombre, nm, suyo }] : [];
  });
  const [rojo, violeta] = [colores[0]?.suyo, colores.at(-1)?.suyo];
  // The spread compares two deviations, which makes sense only if both ends cross from the left
  // face to the right one. If either is reflected inside or leaves by the base, there is none to
  // show.
  const abanico = rojo?.deLibro && violeta?.deLibro ? Math.abs(violeta.delta! - rojo.delta!) : null;
  const [punta, izq, der] = [P.caras[0]!.b, P.caras[0]!.a, P.caras[1]!.b];
  const { S, nrm } = c.via.toques.at(-1)!;
  const normal = (id: string, en: P2, d: P2): ObjetoPlano =>
    linea(id, [mas(en, d, 2.4), mas(en, d, -2.4)], T.eje, { ...MUDO, grosor: 1.1, estilo: 'dash' });
  // Direction of the outward normal at the entry. The incident ray comes from `deNormal + th1`,
  // for instance 200° with A = 60° and θ₁ = 50°, and the θ₁ arc spans the two. The arc of θ₄
  // likewise starts at A/2, the normal of the right face, and turns by −θ₄.
  const deNormal = 180 - A / 2;
  const chico = A < 8;
  const [ancho, alto] = tamanoDe(lab);
  // A drawing area taller than wide gets a tighter window, so the names of the colours have to
  // stand nearer to stay in it.
  const estrecha = ancho < alto;
  // how far out the names of the colours stand
  const lejos = estrecha ? 4.5 : 8.6;
  return {
    resultados: fichas(c, n, A, abanico),
    pasos: pasos(c, n, P),
    aviso: c.via.agotado ? 'El rayo se refleja dentro más de seis veces: se dibuja hasta ahí.' : undefined,
    objetos: [
      area('prisma', [punta, izq, der], T.sup, {
        fill: rgba(T.sup, 0.16),
        borde: true,
        nombre: `prisma de ${vidrio.nombre}`,
      }),
      normal('nor1', P.E, P.caras[0]!.nrm),
      normal('nor2', S, nrm),
      ...colores.flatMap(({ nombre, nm, suyo }) => dibuja(P, suyo, { id: `c${nm}`, color: colorDe(nm, T), nombre })),
      ...dibuja(P, c, {
        id: 'ray',
        color: blanca ? T.s : T.r1,
        nombre: blanca ? 'luz blanca' : 'rayo',
        discreto: blanca,
      }),
      ...arcoRot('aA', punta, 270 - A / 2, 270 + A / 2, chico ? 3 : 1.5, T.tinta, 'A', { size: 13 }),
      ...(th1 < 2 ? [] : arcoRot('a1', P.E, deNormal, deNormal + th1, 1.5, T.r2, 'θ₁', { size: 13 })),
      ...(c.deLibro && Math.abs(c.th4!) > 2
        ? arcoRot('a4', S, A / 2, A / 2 - c.th4!, 1.5, T.r4, 'θ₄', { size: 13 })
        : []),
      ...(blanca && abanico !== null && abanico > 1
        ? [
            texto('tr', mas(rojo!.via.toques[0]!.S, rojo!.via.salida!, lejos), 'rojo', letraDe(656, T), {
              ...MUDO,
              dx: 4,
              dy: 10,
            }),
            texto('tv', mas(violeta!.via.toques[0]!.S, violeta!.via.salida!, lejos), 'violeta', letraDe(405, T), {
              ...MUDO,
              dx: -6,
              dy: -12,
              align: 'right',
            }),
          ]
        : []),
    ],
    vista: estrecha ? { x0: -8, x1: 8.5, y0: -8, y1: 7.5 } : { x0: -11, x1: 13, y0: -9.5, y1: 7.5 },
    claveVista: estrecha ? 'estrecha' : 'ancha',
    opcionesPlano: SIN_EJES,
  };
}
