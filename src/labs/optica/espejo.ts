/*
 * Works out the image of a curved mirror and draws its rays, and also holds the intersection with
 * a spherical cap that the refracting surface shares. `espejo` gets the image from `imagenDe`,
 * packs it with radius and object in an `Espejo`, and sends each chosen ray through `dibujaRayo`.
 * That one reflects it by the book or by the law, following later bounces in the second case, and
 * leaves remarks in a `Dichos` that `sumaDe` joins at the end. Signs need care: R > 0 is concave
 * and q > 0 is in front, while the light comes from the left, so centre and image lie at x = -R
 * and x = -q.
 */
import type { P2, Ventana } from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { dardo, eje, enEje, enPunta, espejoEn, estorbosDe, objetoEn } from './comun/elementos';
import { alturaDe, escenaDe, masAlto, PLANO } from './comun/escena';
import { fichasImagen, type Imagen, imagenDe, type Lugar, lugarDe, pasoAumento, pasoEcuacion } from './comun/imagen';
import { frase, hacia, piezas, type Rayo, segunImagen, seriaVertical } from './comun/rayos';
import { anguloEntre, dist, escalar, mas, menos, opuesto, refleja, unidad } from './comun/vectores';

const { cif, cifTex } = LabRegion;

/**
 * These are the cases of a concave mirror, told apart by where the object stands between vertex V,
 * focus F and centre C.
 */
const CASOS: Readonly<Record<Lugar, string>> = {
  lejos: 'objeto más allá de C: imagen real, invertida y menor, entre F y C',
  doble: 'objeto en C: imagen real, invertida y del mismo tamaño, en C',
  entre: 'objeto entre C y F: imagen real, invertida y mayor, más allá de C',
  foco: 'objeto en F: los rayos salen paralelos, la imagen está en el infinito',
  cerca: 'objeto entre F y V: imagen virtual, derecha y mayor, detrás del espejo',
};

/**
 * A convex mirror has a single case wherever the object stands, so `lugarDe` is asked only with a
 * positive focal length.
 */
const casoEspejo = (p: number, f: number, esConcavo: boolean): string =>
  esConcavo
    ? CASOS[lugarDe(p, f)]
    : 'objeto delante de un espejo convexo: imagen virtual, derecha y menor, entre V y F′';

/** Why a ray does not meet a curved surface: it misses the sphere, meets it too high, or from behind. */
export type Falla = { motivo: 'no toca' | 'detras' } | { motivo: 'borde'; altura: number };

/** Where a ray meets the part of a sphere round its vertex (0, 0), as far as `lim` from the axis. */
export function corteCasquete(P: P2, d: P2, C: number, lim: number): { Q: P2 } | { falla: Falla } {
  // Solves |P + t·d - (C, 0)| = |C|; d must have length 1, since the quadratic leaves out its
  // square. With P = (-30, 5), d = (1, 0) and C = -13, b is -17 and the root 12, so t is 5 or 29.
  // The first gives (-25, 5), on the half away from the vertex; the second gives (-1, 5), which is
  // the answer.
  const m: P2 = [P[0] - C, P[1]];
  const b = escalar(m, d);
  const disc = b * b - (escalar(m, m) - C * C);
  if (disc < 0) return { falla: { motivo: 'no toca' } };
  const raiz = Math.sqrt(disc);
  // Stands if no crossing lies ahead on the vertex's half; one that does but is too high replaces
  // it, with its height.
  let falla: Falla = { motivo: 'detras' };
  // The nearer crossing comes first, so the first that passes the tests is where the light
  // arrives.
  for (const t of [-b - raiz, -b + raiz]) {
    const Q = mas(P, d, t);
    // Drops crossings behind or at the start, and those on the half of the sphere away from the
    // vertex. The margin grows with the radius, so it works at any scale.
    if (t <= 1e-9 * Math.abs(C) || (Q[0] - C) * Math.sign(C) > 0) continue;
    // The small slack keeps a ray that meets the very edge from being lost to rounding.
    if (Math.abs(Q[1]) <= lim * (1 + 1e-9)) return { Q };
    if (falla.motivo !== 'borde') falla = { motivo: 'borde', altura: Math.abs(Q[1]) };
  }
  return { falla };
}

/** What a calculation has to say of its rays. */
interface Dichos {
  notas: string[];
  lejos: string[];
  /**
   * Rays that touch the mirror more than once, which happens only with real reflection: a book ray
   * has a single touch.
   */
  rebotes: string[];
}

interface Espejo {
  /**
   * Positive for a concave mirror, negative for a convex one, never 0; the focus is at x = -R/2.
   */
  R: number;
  O: P2;
  /**
   * Its q is positive in front of the mirror, the opposite sign of the image's x.
   */
  I: Imagen;
  /** The image point, unless it is infinitely far. */
  Ip: P2 | null;
  real: boolean;
  /** Too far to be drawn. */
  perdida: boolean;
  /**
   * 0.98 |R|, a little short of the half sphere, where the mirror would lie parallel to the axis.
   */
  tope: number;
  vista: Ventana;
}

/**
 * Counts the reflections after the first, so a ray can have up to six touching points.
 */
const MAX_REBOTES = 5;
/** A degree more and what the books draw is not what light does. */
const LIBRO = 1;
/** An object so many radii away leaves no digits for the mirror. */
const LEJOS = 1e9;

function faltaDe(nombre: string, falla: Falla, tope: number): string {
  const porque =
    falla.motivo === 'borde'
      ? `tocaría la esfera a una altura de ${cif(falla.altura, 4)}, más allá de donde llega el espejo (como mucho ${cif(tope, 4)}, casi el radio)`
      : falla.motivo === 'detras'
        ? 'llega a la esfera por la cara de atrás, que no refleja'
        : 'pasa de largo sin tocar la esfera del espejo';
  return `el rayo «${nombre}» ${porque}`;
}

/** How the books reflect a ray: through the image. */
function segunLibro({ O, Ip, I, R }: Espejo, Q: P2): P2 {
  // With the image at infinity the object stands at the focus and the rays leave parallel. The one
  // along the line through the centre comes back on itself, so that line gives the direction for
  // the others.
  const r = Ip ? segunImagen(Q, Ip, I) : unidad([-R - O[0], -O[1]]);
  // Light returns to the left, so a direction that points right, as to an image behind the mirror,
  // is reversed.
  return r[0] > 0 ? opuesto(r) : r;
}

/** The rest of the way of a ray inside the bowl, by the law of reflection. */
function rebota(E: Espejo, Q: P2, r: P2): { toques: P2[]; r: P2 } {
  const toques = [Q];
  let sale = r;
  while (toques.length <= MAX_REBOTES) {
    const ultimo = toques.at(-1)!;
    // The start is moved a little along the ray; otherwise the point just touched could be found
    // again as the next one.
    const otro = corteCasquete(mas(ultimo, sale, 1e-7 * Math.abs(E.R)), sale, -E.R, E.tope);
    // No further touch: the ray leaves the bowl, or would meet the sphere beyond the mirror's
    // edge.
    if (!('Q' in otro)) break;
    toques.push(otro.Q);
    sale = refleja(sale, unidad([-E.R - otro.Q[0], -otro.Q[1]]));
  }
  return { toques, r: sale };
}

function dibujaRayo(rayo: Rayo, E: Espejo, L: number, dichos: Dichos): { objs: ObjetoPlano[]; toques: P2[] } {
  const { O, R, I, Ip, perdida } = E;
  const { nombre, d } = rayo;
  const nada = { objs: [], toques: [] };
  if (!d) {
    dichos.notas.push(seriaVertical(nombre));
    return nada;
  }
  const corte = corteCasquete(O, d, -R, E.tope);
  if ('falla' in corte) {
    dichos.notas.push(faltaDe(nombre, corte.falla, E.tope));
    return nada;
  }
  const { Q } = corte;
  const ley = refleja(d, unidad([-R - Q[0], -Q[1]]));
  // The law is worked out in both modes, since in book mode the angle between the two is what the
  // notice reports; with real reflection they are the same vector.
  const libro = E.real ? ley : segunLibro(E, Q);
  const desvio = anguloEntre(libro, ley);
  // from too far away nobody can tell where a ray meets the mirror
  if (desvio > LIBRO && dist(O, Q) < LEJOS * Math.abs(R))
    dichos.lejos.push(`«${nombre}» ${cif(Number(desvio.toPrecision(2)), 2)}°`);
  const { toques, r } = E.real ? rebota(E, Q, ley) : { toques: [Q], r: libro };
  if (toques.length > 1) dichos.rebotes.push(`«${nombre}» (${toques.length} reflexiones)`);
  const fin = mas(toques.at(-1)!, r, L);
  const enImagen = !E.real && Ip && I.q > 0 && !perdida && dist(Ip, Q) < L;
  // After a second bounce the backward line of the ray no longer has to do with the image, so it
  // is left out.
  const virtual = I.q < 0 && toques.length === 1;
  const atras = virtual ? (!E.real && Ip && !perdida ? mas(Ip, menos(Ip, Q), 0.25) : mas(Q, r, -L)) : null;
  return { objs: piezas(rayo, { O, toques, fin, imagen: enImagen ? Ip : null, atras, vista: E.vista }), toques };
}

/**
 * With nothing to say the joined text is empty and becomes undefined, so there is no notice.
 */
const sumaDe = ({ notas, lejos, rebotes }: Dichos): string | undefined =>
  [
    lejos.length
      ? `Lejos del eje la regla del libro y la ley de la reflexión se separan: ${lejos.join(', ')}. Con un objeto más bajo coinciden; «reflexión de verdad» enseña lo que hace la luz.`
      : '',
    rebotes.length ? `Rebotan más de una vez dentro del espejo: ${rebotes.join(', ')}.` : '',
    ...notas.map(frase),
  ]
    .filter(Boolean)
    .join(' ') || undefined;

function pasos(p: number, h: number, R: number, I: Imagen): PasoLab[] {
  // Infinity is tested first, because it would also pass q > 0 and be told as a real image.
  const donde = !Number.isFinite(I.q)
    ? 'El objeto está en el foco: los rayos salen paralelos y no se cortan.'
    : I.q > 0
      ? 'q > 0: la imagen se forma delante del espejo, donde se cortan los rayos; se recoge en una pantalla.'
      : 'q < 0: la imagen está detrás del espejo, donde se cortan las prolongaciones de los rayos.';
  return [
    {
      tex: `f = \\frac{R}{2} = \\frac{${cifTex(R, 5)}}{2} = ${cifTex(R / 2, 5)}\\ \\text{cm}`,
      nota: R > 0 ? 'Cóncavo: el foco está delante.' : 'Convexo: R y f son negativos, el foco está detrás.',
    },
    pasoEcuacion(p, R / 2, I, donde),
    ...pasoAumento(p, h, I),
  ];
}

/** A curved mirror with its vertex at the origin; the object stands on the left. */
export function espejo(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const [R, p, h] = [lab.numeroEn('R', 'cm'), lab.numeroEn('p', 'cm'), lab.numeroEn('h', 'cm')];
  if (R === 0) throw new Error('El radio no puede ser 0: positivo para un espejo cóncavo, negativo para uno convexo.');
  if (!(p > 0)) throw new Error('La distancia del objeto tiene que ser positiva: está delante del espejo.');
  const f = R / 2;
  // With p = 30, R = 20 and h = 4, f is 10, q = 15 and m = -0.5: the image stands at x = -15 with
  // height -2.
  const I = imagenDe(p, h, f);
  const Ip: P2 | null = Number.isFinite(I.q) ? [-I.q, I.h] : null;
  const O: P2 = [-p, h];
  const talla = Math.max(p, Math.abs(R), Math.abs(h));
  const perdida = !Ip || Math.abs(I.q) > 5 * talla || Math.abs(I.h) > 3 * talla;
  const real = lab.val('emodo') === 'real';
  const aVer: P2[] = [O, [-p, -Math.abs(h)], [-R, 0], [0.12 * talla, 0], ...(Ip && !perdida ? [Ip] : [])];
  const altura = Math.max(Math.abs(h), Ip && !perdida ? Math.abs(I.h) : 0);
  const { vista, iguales, span, s, sy } = escenaDe(
    lab,
    [...aVer, [0, 0.5 * Math.min(Math.abs(R), talla)], [0, -0.5 * Math.min(Math.abs(R), talla)]],
    real ? 0 : altura,
  );
  const E: Espejo = { R, O, I, Ip, perdida, real, tope: 0.98 * Math.abs(R), vista };
  // Focus and centre of a convex mirror lie behind it: the rays aim at them but do not pass
  // through.
  const via = R > 0 ? 'por' : 'hacia';
  const todos: Rayo[] = [
    { id: 'ra', d: [1, 0], color: T.r1, nombre: 'paralelo al eje', n: 1 },
    { id: 'rb', d: hacia(O, -f), color: T.r2, nombre: `${via} el foco`, n: 2 },
    { id: 'rc', d: hacia(O, -R), color: T.r3, nombre: `${via} el centro`, n: 3 },
    { id: 'rd', d: hacia(O, 0), color: T.r4, nombre: 'al vértice', n: 4 },
  ];
  const dichos: Dichos = { notas: [], lejos: [], rebotes: [] };
  const rayos = todos
    .filter(({ n }) => lab.val(`ev${n}` as 'ev1') === '1')
    .map((rayo) => dibujaRayo(rayo, E, 3 * span, dichos));
  // Later bounces count too, so the arc is drawn high enough for them; hence the rays are worked
  // out before the mirror's height.
  const toque = masAlto(rayos.flatMap((r) => r.toques));
  const H = alturaDe(0.32 * (vista.y1 - vista.y0), R, toque);
  const objs = rayos.flatMap((r) => r.objs);
  const estorbos = estorbosDe(vista, objs, [O, perdida ? null : Ip], s);
  return {
    resultados: [
      { rot: 'distancia focal f = R/2', txt: `${cif(f, 5)} cm` },
      ...fichasImagen(I, casoEspejo(p, f, R > 0)),
    ],
    pasos: pasos(p, h, R, I),
    aviso: sumaDe(dichos),
    objetos: [
      eje(vista.x0 - span, vista.x1 + span, T),
      ...espejoEn('esp', 0, R, H, 1, [s, sy], R > 0 ? 'espejo cóncavo' : 'espejo convexo', T),
      ...objs,
      ...(Ip && !perdida
        ? [dardo('img', Ip[0], Ip[1], T.img, I.q > 0, { nombre: `imagen ${I.q > 0 ? 'real' : 'virtual'}` })]
        : []),
      ...enEje('F', -f, R > 0 ? 'F' : 'F′', T.tinta, estorbos, s),
      ...enEje('C', -R, 'C', T.tinta, estorbos, s),
      enPunta('objt', -p, h, 'objeto', T.obj, estorbos, s),
      ...(Ip && !perdida ? [enPunta('imgt', Ip[0], Ip[1], 'imagen', T.img, estorbos, s)] : []),
      ...objetoEn(-p, h, 'obj', 'objp', T),
    ],
    vista,
    iguales,
    opcionesPlano: PLANO,
  };
}
