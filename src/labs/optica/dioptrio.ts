/*
 * Works out the image that one refracting surface, curved or plane, gives of an object, and builds
 * the chips, steps, notice and drawing for it. `dioptrio` reads the fields, solves the equation
 * for rays near the axis and packs the outcome in a `Superficie`, which the helpers read without
 * changing it. Each chosen ray goes through `dibujaRayo`, which finds where it meets the surface,
 * asks `sigue` for its way on, and leaves remarks in a shared `Dichos`. The rays must be done
 * before the notice, the arc and the labels, since these depend on what the rays said and touched.
 */
import type { P2, Ventana } from '../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { area, linea, rgba } from '../comun';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { arcoDe, dardo, eje, enEje, enPunta, estorbosDe, MUDO, objetoEn } from './comun/elementos';
import { alturaDe, escenaDe, masAlto, PLANO } from './comun/escena';
import { entre, type Imagen, naturaleza } from './comun/imagen';
import { frase, hacia, piezas, type Rayo, segunImagen, seriaVertical } from './comun/rayos';
import { anguloEntre, dist, escalar, mas, menos, opuesto, refracta, unidad } from './comun/vectores';
import { corteCasquete, type Falla } from './espejo';

const { cif, cifTex } = LabRegion;
/** A degree more and what the books draw is not what light does. */
const LIBRO = 1;
/** Light that leaves nearly parallel: the image is infinitely far. */
const PARALELO = 1e-12;

/**
 * Lengths are in cm, the vertex is at (0, 0) and light travels towards positive x, so R > 0 puts
 * the centre to the right, at (R, 0).
 */
interface Superficie {
  /** Infinite for a plane one. */
  R: number;
  /**
   * Index on the object's side; `n2` belongs to the far side. Both have been checked to be
   * positive.
   */
  n1: number;
  n2: number;
  O: P2;
  I: Imagen;
  /**
   * Null when q is infinite. Otherwise its x is q itself: positive inside the second medium,
   * negative on the object's side.
   */
  Ip: P2 | null;
  /**
   * True when there is no image point or it lies too far off for the view; no ray is then led to
   * it and no arrow is drawn.
   */
  perdida: boolean;
  /**
   * Chooses between Snell's law at the surface and the books' construction through the image
   * point.
   */
  real: boolean;
  /**
   * Greatest height at which a ray may meet the surface: 0.98 |R|, or infinite for a plane one.
   */
  tope: number;
  vista: Ventana;
}

/**
 * `notas` holds clauses that end up as separate sentences, `lejos` short entries that are joined
 * by commas into one.
 */
interface Dichos {
  notas: string[];
  lejos: string[];
}

/**
 * An infinite radius cannot go into the sphere's equation, so the plane x = 0 is solved apart:
 * from (-30, 5) along (1, 0) the step is 30 and Q is (0, 5).
 */
function corteSup(P: P2, d: P2, R: number, lim: number): { Q: P2 } | { falla: Falla } {
  if (Number.isFinite(R)) return corteCasquete(P, d, R, lim);
  // A ray that does not advance to the right cannot reach the plane from the object's side, and
  // the division below would blow up.
  if (d[0] <= 1e-12) return { falla: { motivo: 'no toca' } };
  const Q = mas(P, d, -P[0] / d[0]);
  return Math.abs(Q[1]) <= lim ? { Q } : { falla: { motivo: 'borde', altura: Math.abs(Q[1]) } };
}

function faltaDe(nombre: string, falla: Falla, tope: number): string {
  const porque =
    falla.motivo === 'borde'
      ? `tocaría la superficie a una altura de ${cif(falla.altura, 4)}, más allá de donde llega su esfera (como mucho ${cif(tope, 4)}, casi el radio)`
      : falla.motivo === 'detras'
        ? 'llega a la esfera por el otro lado, no por la cara que mira a la luz'
        : 'pasa de largo sin tocar la superficie';
  return `el rayo «${nombre}» ${porque}`;
}

/** Which way a ray goes on after the surface; null when it is not drawn. */
function sigue(nombre: string, d: P2, Q: P2, S: Superficie, dichos: Dichos): P2 | null {
  const { R, n1, n2, I, Ip } = S;
  // The normal at Q has to face the incoming ray before Snell's law is applied. Near the vertex
  // the one that leads away from the centre does so when R > 0; when R < 0 it points along the
  // light and is turned round.
  const fuera: P2 = Number.isFinite(R) ? unidad([Q[0] - R, Q[1]]) : [-1, 0];
  const ley = refracta(d, escalar(fuera, d) > 0 ? opuesto(fuera) : fuera, n1, n2);
  // Here the law decides alone. Total reflection gives null, and the caller then draws nothing of
  // the ray, not even its part before the surface.
  if (S.real) {
    if (!ley) dichos.notas.push(`el rayo «${nombre}» sufre reflexión total en la superficie`);
    return ley;
  }
  const suya: P2 = Ip ? segunImagen(Q, Ip, I) : [1, 0];
  // Light goes on to the right after the surface, so a direction that points left, as towards a
  // virtual image, is reversed.
  const libro = suya[0] < 0 ? opuesto(suya) : suya;
  // In book mode the law is worked out just to be compared: the ray is still drawn by the book,
  // and the notice tells by how many degrees the two differ.
  if (!ley) dichos.lejos.push(`«${nombre}» (en la superficie de verdad sufriría reflexión total)`);
  else if (anguloEntre(libro, ley) > LIBRO) {
    dichos.lejos.push(`«${nombre}» ${cif(Number(anguloEntre(libro, ley).toPrecision(2)), 2)}°`);
  }
  return libro;
}

/**
 * Gives no objects and a null Q when the ray has no direction, misses the surface or is wholly
 * reflected; the reason is then in `dichos`.
 */
function dibujaRayo(rayo: Rayo, S: Superficie, L: number, dichos: Dichos): { objs: ObjetoPlano[]; Q: P2 | null } {
  const { O, I, Ip, perdida } = S;
  const { nombre, d } = rayo;
  if (!d) {
    dichos.notas.push(seriaVertical(nombre));
    return { objs: [], Q: null };
  }
  const corte = corteSup(O, d, S.R, S.tope);
  if ('falla' in corte) {
    dichos.notas.push(faltaDe(nombre, corte.falla, S.tope));
    return { objs: [], Q: null };
  }
  const { Q } = corte;
  const r = sigue(nombre, d, Q, S, dichos);
  if (!r) return { objs: [], Q: null };
  // The image point is handed on only for book rays with a real image within the length L, as a
  // ray by Snell's law need not pass through it.
  const enImagen = !S.real && Ip && I.q > 0 && !perdida && dist(Ip, Q) < L;
  // For a virtual image the ray is prolonged backwards. A book ray goes a quarter beyond the
  // image: from Q = (0, 4) with Ip = (-20, 8) it ends at (-25, 9). Otherwise it runs straight back
  // for a length L.
  const atras = I.q < 0 ? (!S.real && Ip && !perdida ? mas(Ip, menos(Ip, Q), 0.25) : mas(Q, r, -L)) : null;
  return {
    objs: piezas(rayo, { O, toques: [Q], fin: mas(Q, r, L), imagen: enImagen ? Ip : null, atras, vista: S.vista }),
    Q,
  };
}

function pasos(p: number, h: number, { R, n1, n2, I }: Superficie): PasoLab[] {
  const N = (x: number): string => cifTex(x, 5);
  const plana = !Number.isFinite(R);
  // An infinite radius has no digits to print, so the plane surface writes its term as 0 and keeps
  // the rest of the equation.
  const potencia = plana ? '0' : `\\frac{${N(n2)} - ${N(n1)}}{${entre(R)}}`;
  return [
    {
      tex: `\\frac{n_1}{p} + \\frac{n_2}{q} = \\frac{n_2 - n_1}{R} \\;\\Rightarrow\\; \\frac{${N(n2)}}{q} = ${potencia} - \\frac{${N(n1)}}{${N(p)}} \\;\\Rightarrow\\; q = ${Number.isFinite(I.q) ? `${N(I.q)}\\ \\text{cm}` : '\\infty'}`,
      nota: plana
        ? 'Una superficie plana es la de radio infinito: el término de la curvatura vale 0.'
        : `R ${R > 0 ? '> 0: la superficie abomba hacia el objeto' : '< 0: la superficie se hunde, vista desde el objeto'}.`,
    },
    ...(Number.isFinite(I.q)
      ? [
          {
            tex: `m = -\\frac{n_1\\,q}{n_2\\,p} = -\\frac{${N(n1)} \\cdot ${entre(I.q)}}{${N(n2)} \\cdot ${N(p)}} = ${N(I.m)},\\quad h' = m\\,h = ${entre(I.m)} \\cdot ${entre(h)} = ${N(I.h)}\\ \\text{cm}`,
            nota:
              I.q > 0 ? 'q > 0: imagen real, dentro del segundo medio.' : 'q < 0: imagen virtual, del lado del objeto.',
          },
        ]
      : []),
  ];
}

/** The second medium, from the surface to the end of what can be seen. */
function medio(arco: readonly P2[], hasta: number, S: Superficie, T: ColoresOptica): ObjetoPlano[] {
  const { n1, n2 } = S;
  // The tint grows with the step in index: from 1 to 1.5 it is 0.08 + 0.15 = 0.23, and from a step
  // of 2/3 on it stays at 0.28.
  const [denso, alfa] = [Math.max(n1, n2), Math.min(0.28, 0.08 + 0.3 * Math.abs(n2 - n1))];
  // True only for equal indices, where neither side is denser and nothing is shaded.
  if (denso === Math.min(n1, n2)) return [];
  const alto = Math.abs(hasta);
  // The denser side gets the colour: the right one when n2 > n1, else the left one.
  const lado = n2 > n1 ? hasta : -hasta;
  // The arc has to run from top to bottom, because its first point is joined to +alto and its last
  // to -alto; the other way round the outline would cross itself.
  const borde: P2[] = [[arco[0]![0], alto], ...arco, [arco.at(-1)![0], -alto], [lado, -alto], [lado, alto]];
  return [area('medio', borde, T.sup, { ...MUDO, fill: rgba(T.sup, alfa), borde: false })];
}

/** A surface between two media with its vertex at the origin; the object stands on the left. */
export function dioptrio(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const [n1, n2] = [lab.numero('dn1'), lab.numero('dn2')];
  const [p, h] = [lab.numeroEn('dp', 'cm'), lab.numeroEn('dh', 'cm')];
  // A null radius stands for a plane surface. As Infinity it makes the power 0 below and is what
  // the `Number.isFinite` tests look for.
  const R = lab.numeroEn('dR', 'cm', true) ?? Infinity;
  // Written as a negated test, so that NaN is refused too.
  if (!(n1 > 0 && n2 > 0)) throw new Error('Los índices de refracción tienen que ser positivos.');
  if (R === 0) throw new Error('El radio no puede ser 0; para una superficie plana, deja su campo vacío.');
  if (!(p > 0))
    throw new Error('La distancia del objeto tiene que ser positiva: está a la izquierda de la superficie.');
  // With n1 = 1, n2 = 1.5, p = 30 and R = 10 the power is 0.05, 1/q = (0.05 - 0.0333) / 1.5 =
  // 0.0111, so q = 90 and m = -90 / 45 = -2.
  const potencia = (n2 - n1) / R;
  const inversa = (potencia - n1 / p) / n2;
  // Measured against p: when |p/q| is below 1e-9 the rays count as parallel, rather than giving a
  // huge q made of rounding. Then m and the height are NaN and their chips show a dash.
  const q = Math.abs(inversa) * p < PARALELO * 1e3 ? Infinity : 1 / inversa;
  const m = Number.isFinite(q) ? (-n1 * q) / (n2 * p) : Number.NaN;
  const I: Imagen = { q, m, h: m * h };
  const Ip: P2 | null = Number.isFinite(q) ? [q, I.h] : null;
  // For the numbers above these are 20 and 30. The object focus is drawn at x = -fObj, the image
  // focus at x = fImg. No power makes both infinite, and then ray, marks and chips of the foci are
  // left out.
  const [fObj, fImg] = [n1 / potencia, n2 / potencia];
  const conFoco = Number.isFinite(fObj) && Math.abs(fObj) < 1e6 * Math.max(p, Math.abs(R));
  const O: P2 = [-p, h];
  const curva = Number.isFinite(R) ? Math.abs(R) : 0;
  const talla = Math.max(p, curva, Math.abs(h));
  // In the example, with a low object, `talla` is 30 and q = 90 stays under the limit of 150, so
  // the image is drawn.
  const perdida = !Ip || Math.abs(q) > 5 * talla || Math.abs(I.h) > 3 * talla;
  const real = lab.val('dmodo') === 'real';
  const alto = 0.45 * (curva || talla);
  const focos = conFoco ? [-fObj, fImg].filter((x) => Math.abs(x) < 5 * talla) : [];
  const altura = Math.max(Math.abs(h), Ip && !perdida ? Math.abs(I.h) : 0);
  const { vista, iguales, span, s } = escenaDe(
    lab,
    [
      O,
      [-p, -h],
      [0, alto],
      [0, -alto],
      [0.5 * talla, 0],
      ...(curva ? [[R, 0] satisfies P2] : []),
      ...focos.map((x): P2 => [x, 0]),
      ...(Ip && !perdida ? [Ip] : []),
    ],
    real ? 0 : altura,
  );
  const S: Superficie = { R, n1, n2, O, I, Ip, perdida, real, tope: curva ? 0.98 * curva : Infinity, vista };
  // The ray through the focus needs a surface with power, the one through the centre a curved one;
  // where that is lacking the entry is null and is filtered out below.
  const todos: (Rayo | null)[] = [
    { id: 'ra', d: [1, 0], color: T.r1, nombre: 'paralelo al eje', n: 1 },
    conFoco ? { id: 'rb', d: hacia(O, -fObj), color: T.r2, nombre: 'por el foco', n: 2 } : null,
    curva ? { id: 'rc', d: hacia(O, R), color: T.r3, nombre: 'por el centro', n: 3 } : null,
    { id: 'rd', d: hacia(O, 0), color: T.r4, nombre: 'al vértice', n: 4 },
  ];
  const dichos: Dichos = { notas: [], lejos: [] };
  const rayos = todos
    .filter((r) => r !== null)
    .filter(({ n }) => lab.val(`dv${n}` as 'dv1') === '1')
    .map((rayo) => dibujaRayo(rayo, S, 3 * span, dichos));
  // The arc must reach the highest point that a ray touched, which is known only now.
  const H = alturaDe(0.42 * (vista.y1 - vista.y0), R, masAlto(rayos.map((r) => r.Q)));
  const arco = arcoDe(0, R, H, 1);
  const objs = rayos.flatMap((r) => r.objs);
  const estorbos = estorbosDe(vista, objs, [O, perdida ? null : Ip], s);
  const aviso = [
    dichos.lejos.length
      ? `Lejos del eje la fórmula y la ley de Snell se separan: ${dichos.lejos.join(', ')}. Con un objeto más bajo coinciden; «refracción de verdad» enseña lo que hace la luz.`
      : '',
    ...dichos.notas.map(frase),
  ];
  return {
    resultados: [
      { rot: 'imagen', txt: naturaleza(I), clase: 'ok' },
      { rot: 'distancia q', txt: Number.isFinite(q) ? `${cif(q, 5)} cm` : '∞' },
      { rot: 'aumento m', txt: Number.isFinite(m) ? cif(m, 5) : '—' },
      { rot: 'altura h′', txt: Number.isFinite(m) ? `${cif(I.h, 5)} cm` : '—' },
      ...(conFoco
        ? [
            { rot: 'foco objeto f', txt: `${cif(fObj, 5)} cm` },
            { rot: 'foco imagen f′', txt: `${cif(fImg, 5)} cm` },
          ]
        : []),
    ],
    pasos: pasos(p, h, S),
    aviso: aviso.filter(Boolean).join(' ') || undefined,
    objetos: [
      ...medio(arco, 2 * span, S, T),
      eje(vista.x0 - span, vista.x1 + span, T),
      linea('sup', arco, T.sup, { grosor: 2.4, nombre: `n₁ = ${cif(n1, 4)} → n₂ = ${cif(n2, 4)}` }),
      ...objs,
      ...(Ip && !perdida
        ? [dardo('img', q, I.h, T.img, q > 0, { nombre: `imagen ${q > 0 ? 'real' : 'virtual'}` })]
        : []),
      ...(conFoco
        ? [...enEje('F', -fObj, 'F', T.tinta, estorbos, s), ...enEje('Fi', fImg, 'F′', T.tinta, estorbos, s)]
        : []),
      ...(curva ? enEje('C', R, 'C', T.tinta, estorbos, s) : []),
      enPunta('objt', -p, h, 'objeto', T.obj, estorbos, s),
      ...(Ip && !perdida ? [enPunta('imgt', q, I.h, 'imagen', T.img, estorbos, s)] : []),
      ...objetoEn(-p, h, 'dobj', 'dobjp', T),
    ],
    vista,
    iguales,
    opcionesPlano: PLANO,
  };
}
