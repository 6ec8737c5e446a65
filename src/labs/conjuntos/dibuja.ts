import type { P2, Ventana } from '../../kits/plano/tipos';
import type { Relacion } from '../../math/algebra/conjuntos';
import type { ObjetoPlano } from '../../regions/lab';
import { area, type Colores, flecha, linea, parametrica, ptsArco, ptsCirculo, puntos, texto, vistaDe } from '../comun';
import { elTxt } from './escribe';

interface Dibujo {
  objetos: ObjetoPlano[];
  vista: Ventana;
}

const SUELTO = { seleccionable: false, leyenda: false, encuadrar: false } as const;
const GROSOR = { grosor: 1.5, leyenda: false } as const;

const en = ([x, y]: P2, angulo: number, r: number): P2 => [x + r * Math.cos(angulo), y + r * Math.sin(angulo)];

/** A node and a loop, how far neighbours are apart, and how far a pair of arrows lies to each side of its line. */
const [NODO, LAZO, VECINOS, APARTE] = [0.34, 0.34, 1.5, 0.11];
/** From a node to the middle of its loop, whose ends lie on the rim, and how much of the loop its arrow takes. */
const [FUERA, FLECHA] = [NODO + 0.75 * LAZO, 0.6];

interface Nodo {
  p: P2;
  /** The direction in which its loop stands. */
  angulo: number;
}

function nodosDe(n: number): Nodo[] {
  const radio = n > 1 ? Math.max(1.2, VECINOS / 2 / Math.sin(Math.PI / n)) : 0;
  return Array.from({ length: n }, (_, i) => {
    const angulo = Math.PI / 2 - (2 * Math.PI * i) / n;
    return { p: en([0, 0], angulo, radio), angulo };
  });
}

function lazo(k: number, { p, angulo }: Nodo, color: string): ObjetoPlano[] {
  const c = en(p, angulo, FUERA);
  const suyo = { ...GROSOR, grupo: 'bucle', nombre: 'bucles (a R a)' };
  // where the loop meets the rim, seen from its own middle
  const abre = Math.acos((FUERA ** 2 + LAZO ** 2 - NODO ** 2) / (2 * FUERA * LAZO));
  const [sale, llega] = [angulo + Math.PI + abre, angulo + 3 * Math.PI - abre];
  return [
    linea(`b${k}`, ptsArco(c, LAZO, sale, llega - FLECHA, 40), color, suyo),
    flecha(`bp${k}`, en(c, llega - FLECHA, LAZO), en(c, llega, LAZO), color, { ...suyo, punta: 'tri' }),
  ];
}

/** From rim to rim. Where there is an arrow back too, each keeps to its side. */
function arista(k: number, de: P2, a: P2, doble: boolean, color: string): ObjetoPlano {
  const d = Math.hypot(a[0] - de[0], a[1] - de[1]) || 1;
  const [ux, uy] = [(a[0] - de[0]) / d, (a[1] - de[1]) / d];
  const [sx, sy] = doble ? [-uy * APARTE, ux * APARTE] : [0, 0];
  const suyo = { ...GROSOR, grupo: 'rel', nombre: 'flechas de la relación', punta: 'tri' } as const;
  return flecha(
    `r${k}`,
    [de[0] + NODO * ux + sx, de[1] + NODO * uy + sy],
    [a[0] - NODO * ux + sx, a[1] - NODO * uy + sy],
    color,
    suyo,
  );
}

/** A relation on one set: its elements on a circle, with an arrow for each pair. */
export function digrafo(R: Relacion, A: readonly string[], T: Colores): Dibujo {
  const lugar = new Map(A.map((x, i) => [x, i]));
  const nodos = nodosDe(A.length);
  const pares = new Set(R.map((p) => JSON.stringify(p)));
  const aristas = R.flatMap(([x, y], k) => {
    const [i, j] = [nodos[lugar.get(x)!]!, nodos[lugar.get(y)!]!];
    return i === j ? lazo(k, i, T.c) : arista(k, i.p, j.p, pares.has(JSON.stringify([y, x])), T.c);
  });
  const circulos = nodos.flatMap(({ p }, i) => {
    const suyo = { leyenda: false, grupo: 'nodos', nombre: 'elementos' };
    const rotulo = { ...SUELTO, dx: 0, dy: 0, align: 'center', halo: null, alto: 0.32, ancho: 1.7 * NODO } as const;
    return [
      area(`nf${i}`, ptsCirculo(p, NODO, 40), T.a, suyo),
      linea(`n${i}`, ptsCirculo(p, NODO, 40), T.a, { ...suyo, grosor: 1.8 }),
      texto(`nt${i}`, p, elTxt(A[i]!), T.tinta, rotulo),
    ];
  });
  const conLazo = new Set(R.flatMap(([x, y]) => (x === y ? [lugar.get(x)] : [])));
  const borde = nodos.flatMap(({ p, angulo }, i) => [
    ...ptsCirculo(p, NODO, 4),
    ...(conLazo.has(i) ? ptsCirculo(en(p, angulo, FUERA), LAZO, 4) : []),
  ]);
  return { objetos: [...aristas, ...circulos], vista: vistaDe(borde, 0.04, 0.35) };
}

/** Where the two sets stand, how wide their ovals are, and how far inside them the points lie. */
const [LADO, SEMI, DENTRO] = [2.3, 1.2, 0.4];

/** Half the height of an oval around a column of elements: long ones need more air where it narrows. */
const semiDe = (alto: number): number => 0.54 * alto + 0.7;

/** The oval of one set, with its name on top. */
function ovalo(id: string, cx: number, semi: number, color: string, nombre: string): ObjetoPlano[] {
  const pts = parametrica((t) => [cx + SEMI * Math.cos(t), semi * Math.sin(t)], 0, 2 * Math.PI, 72);
  const encima = { ...SUELTO, dx: 0, dy: 13, align: 'center', size: 14 } as const;
  return [
    linea(id, pts, color, { grosor: 1.6, leyenda: false, nombre: `óvalo de ${nombre}` }),
    texto(`${id}t`, [cx, semi], nombre, color, encima),
  ];
}

/** Letters that leave each other room, in a card so many pixels high. */
const [ALTO_TARJETA, LETRA_MIN, LETRA_MAX] = [340, 8, 13];
const letraPara = (semi: number): number =>
  Math.max(LETRA_MIN, Math.min(LETRA_MAX, (0.8 * ALTO_TARJETA) / (2.3 * semi)));

/** A relation from A to B: both sets side by side, with an arrow for each pair. */
export function sagital(R: Relacion, A: readonly string[], B: readonly string[], T: Colores): Dibujo {
  const semi = semiDe(Math.max(A.length, B.length, 1) - 1);
  const columna = (X: readonly string[], x: number) =>
    new Map(X.map((e, i): [string, P2] => [e, [x, (X.length - 1) / 2 - i]]));
  const [de, a] = [columna(A, -LADO + DENTRO), columna(B, LADO - DENTRO)];
  const nombres = (m: Map<string, P2>, id: string, lado: -1 | 1): ObjetoPlano[] =>
    [...m].map(([e, p], i) =>
      texto(`${id}${i}`, p, elTxt(e), T.tinta, {
        ...SUELTO,
        dx: 10 * lado,
        dy: 0,
        align: lado < 0 ? 'right' : 'left',
        size: letraPara(semi),
      }),
    );
  const flechas = R.flatMap(([x, y], k) => {
    const [p, q] = [de.get(x), a.get(y)];
    if (!p || !q) return [];
    const hueco = 0.1;
    const punta: P2 = [q[0] - hueco, q[1] + (hueco * (p[1] - q[1])) / (q[0] - p[0])];
    return flecha(`r${k}`, p, punta, T.c, { ...GROSOR, grupo: 'rel', nombre: 'flechas de la relación', punta: 'tri' });
  });
  const suyo = { leyenda: false, radio: letraPara(semi) / 3.25 };
  return {
    objetos: [
      ...ovalo('oA', -LADO, semi, T.a, 'A'),
      ...ovalo('oB', LADO, semi, T.b, 'B'),
      ...flechas,
      puntos('pA', [...de.values()], T.a, { ...suyo, nombre: 'elementos de A' }),
      puntos('pB', [...a.values()], T.b, { ...suyo, nombre: 'elementos de B' }),
      ...nombres(de, 'ta', -1),
      ...nombres(a, 'tb', 1),
    ],
    vista: { x0: -LADO - SEMI - 0.3, x1: LADO + SEMI + 0.3, y0: -1.06 * semi, y1: 1.24 * semi },
  };
}
