import type { P2 } from '../../../kits/plano/tipos';
import { LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { linea, puntos } from '../../comun';
import type { Analisis } from '../calculo/analiza';
import { ladoDe, rincon, VERTICES, type Vertice, type Vertices } from '../calculo/tipos';
import { construcciones } from './cevianas';
import type { Tinta } from './colores';
import { arcoPts, bisectriz, centrado, cuadrito, fondo, hacia, letrero, mas, rayitas } from './piezas';

export { colores, type Tinta } from './colores';
export { leyendaDe } from './leyenda';
export { arcoPts, bisectriz, centrado, cuadrito, fondo, letrero, vistaDe } from './piezas';

/** Where coordinates say nothing. */
export const SIN_EJES = { ejes: false, rejilla: false, menor: false } as const;

/** What is drawn of a triangle beside itself; all off unless said. */
export interface OpcionesDibujo {
  alturas?: boolean;
  medianas?: boolean;
  bisectrices?: boolean;
  inscrita?: boolean;
  circunscrita?: boolean;
  /** The points where medians and bisectors meet are drawn with them. */
  notables?: boolean;
  /** The altitudes as far as where they meet. */
  ortocentro?: boolean;
  mediatrices?: boolean;
  euler?: boolean;
  nueve?: boolean;
  arrastrar?: boolean;
  alphaRelleno?: number;
  colorLados?: string;
  vertices?: Record<Vertice, string>;
  lados?: Record<'a' | 'b' | 'c', string>;
  /** What the angles are called. */
  nombres?: Record<Vertice, string>;
  /** On, unless false. */
  puntoRecto?: boolean;
  rotulos?: boolean;
}

const { cif } = LabRegion;

const LETRAS = { A: 'A', B: 'B', C: 'C' };
const RECTO = 1e-5;

/** Room that an angle's text takes, in radii of its arc. */
const [ANCHO, ALTO] = [2.4, 0.6];

/** Where the angles are written: inside, and in a low triangle one above the other. */
function sitiosDeAngulos(P: Vertices, ra: number): Record<Vertice, P2> {
  const donde = (V: Vertice): P2 => {
    const [p1, p2] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
    const [u, v] = [p1, p2].map(([x, y]) => [x - P[V][0], y - P[V][1]] as const) as [P2, P2];
    const ancho = u[0] * v[0] + u[1] * v[1] < 0;
    const alto = Math.abs(u[0] * v[1] - u[1] * v[0]) / Math.hypot(p1[0] - p2[0], p1[1] - p2[1]);
    // the text of a wide angle that has no room inside stands right below the opposite side
    const lejos = ancho ? Math.min(2.05 * ra, alto + 0.75 * ra) : 2.05 * ra;
    return mas(P[V], lejos, bisectriz(P[V], p1, p2));
  };
  const sitios = { A: donde('A'), B: donde('B'), C: donde('C') };
  for (const [V, W] of [
    ['A', 'B'],
    ['B', 'C'],
    ['C', 'A'],
  ] as const) {
    const [p, q] = [sitios[V], sitios[W]];
    const falta = ALTO * ra - Math.abs(p[1] - q[1]);
    if (falta <= 0 || Math.abs(p[0] - q[0]) >= ANCHO * ra) continue;
    // the one of the higher corner goes up
    const sube = P[V][1] >= P[W][1] ? 1 : -1;
    const mitad = (ALTO * ra - sube * (p[1] - q[1])) / 2;
    sitios[V] = [p[0], p[1] + sube * mitad];
    sitios[W] = [q[0], q[1] - sube * mitad];
  }
  return sitios;
}

function marcaAngulo(
  V: Vertice,
  P: Vertices,
  X: Analisis,
  T: Tinta,
  o: OpcionesDibujo,
  pref: string,
  ra: number,
  sitio: P2,
) {
  const aqui = P[V];
  const [p1, p2] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
  const u = bisectriz(aqui, p1, p2);
  const marca = { nombre: 'ángulos', grupo: `${pref}angulos` };
  const raya = { ...marca, encuadrar: false, leyenda: false, grosor: 1.5 };
  const objetos: ObjetoPlano[] = [];
  if (Math.abs(X[V] - 90) < RECTO) {
    const lado = 0.75 * ra;
    const [q1, q, q2] = cuadrito(aqui, p1, p2, lado);
    objetos.push(fondo(`${pref}sec${V}`, [aqui, q1, q, q2], T[V], 0.18, marca));
    objetos.push(linea(`${pref}arc${V}`, [q1, q, q2], T[V], raya));
    if (o.puntoRecto !== false) {
      const centro: P2 = [(aqui[0] + q[0]) / 2, (aqui[1] + q[1]) / 2];
      objetos.push(puntos(`${pref}pr${V}`, [centro], T[V], { ...raya, radio: 2 }));
    }
  } else {
    // a wide angle near its opposite side would reach out of the triangle
    const [x, y] = X.pies[V].pt;
    const radio = X[V] > 90 ? Math.min(ra, 0.8 * Math.hypot(x - aqui[0], y - aqui[1])) : ra;
    const arco = arcoPts(aqui, p1, p2, radio);
    objetos.push(
      fondo(`${pref}sec${V}`, [aqui, ...arco], T[V], 0.16, marca),
      linea(`${pref}arc${V}`, arco, T[V], raya),
    );
    if (X.arcos[V]) objetos.push(linea(`${pref}arc2${V}`, arcoPts(aqui, p1, p2, 1.16 * radio), T[V], raya));
  }
  if (o.rotulos !== false) {
    const texto = `${(o.nombres ?? LETRAS)[V]} = ${cif(X[V], 4)}°`;
    objetos.push(letrero(`${pref}ta${V}`, sitio, texto, T[V], { ...centrado, ancho: ANCHO * ra }));
  }
  const nombre = (o.vertices ?? LETRAS)[V];
  objetos.push(letrero(`${pref}tv${V}`, mas(aqui, -0.55 * ra, u), nombre, T[V], { ...centrado, size: 13.5 }));
  return objetos;
}

/** The side's name and length, outside the triangle. */
function letreroLado(V: Vertice, P: Vertices, X: Analisis, color: string, o: OpcionesDibujo, pref: string) {
  const l = ladoDe(V);
  const [Q, R] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
  const u = hacia(Q, R);
  const fuera = (P[V][0] - Q[0]) * -u[1] + (P[V][1] - Q[1]) * u[0] > 0 ? -1 : 1;
  const n: P2 = [-u[1] * fuera, u[0] * fuera];
  const align = n[0] > 0.35 ? 'left' : n[0] < -0.35 ? 'right' : 'center';
  return letrero(`${pref}l${l}`, X.medios[V], `${o.lados?.[l] ?? l} = ${cif(X[l], 4)}`, color, {
    ...{ align, dx: 8 * n[0], dy: 13 * n[1], size: 12 },
  });
}

/** A triangle with its angles, and the constructions that are on. `pref` begins the ids of its objects. */
export function dibuja(P: Vertices, X: Analisis, T: Tinta, o: OpcionesDibujo = {}, pref = ''): ObjetoPlano[] {
  const L = Math.max(X.a, X.b, X.c);
  const ra = Math.min(0.14 * L, 0.42 * Math.min(X.a, X.b, X.c));
  const color = o.colorLados ?? T.lado;
  const contorno = [P.A, P.B, P.C, P.A];
  const sitios = sitiosDeAngulos(P, ra);
  const mando = o.arrastrar ? { drag: true, radio: 7 } : { radio: 4 };
  return [
    fondo(`${pref}relleno`, contorno, color, o.alphaRelleno ?? 0.06, { nombre: 'triángulo', grupo: `${pref}relleno` }),
    ...construcciones({ P, X, T, pref, ra }, o),
    ...VERTICES.flatMap((V) => marcaAngulo(V, P, X, T, o, pref, ra, sitios[V])),
    linea(`${pref}lados`, contorno, color, { grosor: 2.6, nombre: 'lados', leyenda: false }),
    ...VERTICES.flatMap((V) => {
      const n = X.marcas[ladoDe(V)];
      const [Q, R] = rincon(V).otros.map((W) => P[W]) as [P2, P2];
      const grupo = `${pref}rayitas`;
      return n ? [rayitas(`${pref}ray${V}`, Q, R, n, color, 0.025 * L, { nombre: 'lados iguales', grupo })] : [];
    }),
    // between the lines of the notable points they would be lost
    ...(o.notables ? [] : VERTICES.map((V) => letreroLado(V, P, X, color, o, pref))),
    ...VERTICES.map((V) =>
      puntos(`${pref}V${V}`, [P[V]], T[V], {
        ...mando,
        nombre: `vértice ${(o.vertices ?? LETRAS)[V]}`,
        leyenda: false,
      }),
    ),
  ];
}

/**
 * The other triangle of the ambiguous case. Where it is the longer one, its corner is near the edge of the drawing; else it
 * is on the base, whose own text is right below, and the angles' are above.
 */
export function dibujaFantasma(P: Vertices, T: Tinta, largo: boolean): ObjetoPlano[] {
  const suyo = { grupo: 'fantasma', nombre: '2.ª solución' };
  return [
    linea('f_lados', [P.A, P.B, P.C, P.A], T.B, { ...suyo, grosor: 2, estilo: 'dash' }),
    ...VERTICES.map((V) => puntos(`f_V${V}`, [P[V]], T.B, { ...suyo, simbolo: 'circle-open', radio: 4 })),
    letrero('f_t', P.B, 'B′ (2.ª solución)', T.B, {
      ...(largo ? { ...centrado, dy: -16 } : { dx: -6, dy: -32 }),
      size: 11,
    }),
  ];
}
