import { fichaDe } from '../../../datos/piezas-circuito';
import { bonito } from '../../../math/circuito/comun/palabras';
import type { CircuitoResuelto, ModeloCircuito, NodoCircuito, P2, Pieza } from '../../../math/circuito/comun/tipos';
import { SimbolosCtikz } from '../../../math/circuito/simbolos-ctikz';
import type { Caja } from '../../../math/circuito/simbolos-ctikz/pieza';
import type { Trazo } from './pintor';

export type Direccion = 'arriba' | 'abajo' | 'izquierda' | 'derecha';

export interface NombreNodo {
  n: number;
  p: P2;
  dir: Direccion;
  nombre: string;
  /** The drawing shows it already. */
  conRotulo: boolean;
}

export interface NombreCorriente {
  id: string;
  nombre: string;
  /** The part, as people call it. */
  de: string;
  pieza: Pieza;
}

export interface Nombres {
  nodos: NombreNodo[];
  corrientes: NombreCorriente[];
}

const subindice = (n: number): string => String(n).replace(/\d/g, (d) => String.fromCharCode(0x2080 + Number(d)));

/** Drawings write subscripts with ordinary digits: not every font has the others. */
const conGuion = (nombre: string): string =>
  nombre.replace(/[₀-₉]+/g, (t) => `_${[...t].map((c) => c.charCodeAt(0) - 0x2080).join('')}`);

export const nombrePieza = (p: Pieza): string => bonito(p.rotulo) || fichaDe(p.tipo).nombre;

/** With more corners than any drawing by hand has, names take the first place that comes. */
const TRAZADO = 5000;

/** The box that a name takes on each side of its point, in grid units. */
const HUECO: Readonly<Record<Direccion, readonly [number, number, number, number]>> = {
  arriba: [-0.6, -1.1, 0.6, -0.2],
  abajo: [-0.6, 0.2, 0.6, 1.1],
  izquierda: [-1.6, -0.45, -0.2, 0.45],
  derecha: [0.2, -0.45, 1.6, 0.45],
};

const mete = <T>(mapa: Map<number, T[]>, k: number, x: T): void => {
  const lista = mapa.get(k);
  if (lista) lista.push(x);
  else mapa.set(k, [x]);
};

/** Tells the sides on which something leaves a point. */
function salidas(m: ModeloCircuito): (p: P2) => Set<Direccion> {
  const filas = new Map<number, [number, number][]>();
  const columnas = new Map<number, [number, number][]>();
  const tramo = (a: P2, b: P2): void => {
    if (a[1] === b[1]) mete(filas, a[1], [Math.min(a[0], b[0]), Math.max(a[0], b[0])]);
    else if (a[0] === b[0]) mete(columnas, a[0], [Math.min(a[1], b[1]), Math.max(a[1], b[1])]);
  };
  for (const { pts } of m.cables) for (let k = 1; k < pts.length; k++) tramo(pts[k - 1]!, pts[k]!);
  for (const { a, b } of m.piezas) tramo(a, b);
  // the symbol of a ground hangs down
  for (const { p } of m.tierras) tramo(p, [p[0], p[1] + 1]);
  return ([x, y]) => {
    const lados = new Set<Direccion>();
    for (const [a, b] of filas.get(y) ?? []) {
      if (x > a && x <= b) lados.add('izquierda');
      if (x >= a && x < b) lados.add('derecha');
    }
    for (const [a, b] of columnas.get(x) ?? []) {
      if (y > a && y <= b) lados.add('arriba');
      if (y >= a && y < b) lados.add('abajo');
    }
    return lados;
  };
}

/** Finds where the name of a node goes: on none of its wires, and clear of the labels when that can be. */
function sitioDeNombre(
  m: ModeloCircuito,
  cajas: Iterable<Caja>,
  paso: number,
): (puntos: readonly P2[]) => { p: P2; dir: Direccion } {
  if (m.cables.reduce((n, c) => n + c.pts.length, 0) > TRAZADO) return ([p]) => ({ p: p!, dir: 'arriba' });
  const ocupadas = salidas(m);
  const equis = m.piezas.flatMap((p) => [p.a[0], p.b[0]]);
  const cx = equis.reduce((s, x) => s + x, 0) / (equis.length || 1);
  const letreros = [...cajas].map((c) => [c.x, c.y, c.x + c.w, c.y + c.h].map((v) => v / paso));
  const libre = ([x, y]: P2, dir: Direccion): boolean => {
    const [x0, y0, x1, y1] = HUECO[dir];
    return letreros.every(([a, b, c, d]) => x + x1 <= a! || x + x0 >= c! || y + y1 <= b! || y + y0 >= d!);
  };
  const lados = ([x]: P2): Direccion[] =>
    x < cx ? ['arriba', 'izquierda', 'derecha', 'abajo'] : ['arriba', 'derecha', 'izquierda', 'abajo'];

  return (puntos) => {
    const orden = puntos
      .map((p) => ({ p, suyas: ocupadas(p) }))
      .sort((u, v) => Number(v.suyas.size > 2) - Number(u.suyas.size > 2) || u.p[1] - v.p[1] || u.p[0] - v.p[0]);
    const sitios = orden.flatMap(({ p, suyas }) =>
      lados(p)
        .filter((dir) => !suyas.has(dir))
        .map((dir) => ({ p, dir })),
    );
    return sitios.find(({ p, dir }) => libre(p, dir)) ?? sitios[0] ?? { p: orden[0]!.p, dir: 'arriba' };
  };
}

/** The names of nodes and currents: those that were given, and V₁, V₂… I₁, I₂… for the others. */
export function nombresDe(
  m: ModeloCircuito,
  nodos: readonly NodoCircuito[],
  res: Pick<CircuitoResuelto, 'I'>,
  cajas: Iterable<Caja>,
  paso: number,
): Nombres {
  const usados = new Set(nodos.map(({ rotulo }) => bonito(rotulo ?? '')));
  const donde = sitioDeNombre(m, cajas, paso);
  let k = 0;
  const nuevo = (): string => {
    do k++;
    while (usados.has(`V${subindice(k)}`));
    return `V${subindice(k)}`;
  };
  return {
    nodos: nodos
      .filter(({ n, puntos }) => n !== 0 && puntos.length > 0)
      .map(({ n, puntos, rotulo }) => ({
        n,
        ...donde(puntos),
        nombre: rotulo ? bonito(rotulo) : nuevo(),
        conRotulo: !!rotulo,
      })),
    corrientes: m.piezas
      .filter((p) => p.tipo !== 'Vm' && res.I[p.id])
      .map((pieza, i) => ({ id: pieza.id, nombre: `I${subindice(i + 1)}`, de: nombrePieza(pieza), pieza })),
  };
}

/** The same names while parts are dragged: the arrows go along. */
export function conPiezas({ nodos, corrientes }: Nombres, m: ModeloCircuito): Nombres {
  const piezas = new Map(m.piezas.map((p) => [p.id, p]));
  return { nodos, corrientes: corrientes.map((c) => ({ ...c, pieza: piezas.get(c.id) ?? c.pieza })) };
}

/** Symbols that are arrows already. */
const CON_FLECHA: ReadonlySet<string> = new Set(['I', 'VCCS', 'CCCS']);

/** The parts that get an arrow. The teacher's own arrows take the place of the automatic ones. */
const llevaFlecha = (m: ModeloCircuito, { tipo }: Pieza): boolean =>
  m.corrientes.length + m.lazos.length === 0 && tipo !== 'Vm' && !CON_FLECHA.has(tipo);

/** What the name of a current takes, in grid units. */
const [ANCHO, ALTO] = [1.1, 0.9];

/** Where it can stand: beside the arrow, beyond its tip or behind it. */
function sitiosDeCorriente(p: Pieza): { caja: Caja; en?: { p: P2; dir: Direccion } }[] {
  const geo = SimbolosCtikz.geoFlecha(p);
  if (!geo) return [];
  const { ini, fin, texto } = geo;
  const x = texto.x - { start: 0, middle: ANCHO / 2, end: ANCHO }[texto.ancla];
  const y = texto.y - { arriba: 0, medio: ALTO / 2, abajo: ALTO }[texto.vbase];
  const vertical = Math.abs(fin[1] - ini[1]) > Math.abs(fin[0] - ini[0]);
  const tras = ([px, py]: P2, [ox, oy]: P2) => {
    const dir: Direccion = vertical ? (py > oy ? 'abajo' : 'arriba') : px > ox ? 'derecha' : 'izquierda';
    const [x0, y0, x1, y1] = HUECO[dir];
    return { caja: { x: px + x0, y: py + y0, w: x1 - x0, h: y1 - y0 }, en: { p: [px, py] as P2, dir } };
  };
  return [{ caja: { x, y, w: ANCHO, h: ALTO } }, tras(fin, ini), tras(ini, fin)];
}

/** The room that the names of the currents take on the canvas. */
export const cajasDeCorrientes = (m: ModeloCircuito, paso: number): Caja[] =>
  m.vista.resultados
    ? m.piezas
        .filter((p) => llevaFlecha(m, p))
        .flatMap((p) => sitiosDeCorriente(p).slice(0, 1))
        .map(({ caja: { x, y, w, h } }) => ({ x: x * paso, y: y * paso, w: w * paso, h: h * paso }))
    : [];

const seTocan = (a: Caja, b: Caja): boolean => a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h;

/** Clear of the labels of other parts when that can be; nothing for the place beside the arrow. */
function otroSitio(p: Pieza, letreros: readonly Caja[]): { p: P2; dir: Direccion } | undefined {
  return sitiosDeCorriente(p).find(({ caja }) => !letreros.some((l) => seTocan(l, caja)))?.en;
}

function flechaSvg(pieza: Pieza, texto: string, en: ReturnType<typeof otroSitio>, paso: number): string {
  const flecha = SimbolosCtikz.flechaCorriente(pieza, { paso, sentido: 1, texto: en ? '' : texto });
  return en ? flecha + SimbolosCtikz.etiquetaNodo(en.p, texto, { paso, dir: en.dir }) : flecha;
}

/** The names on the drawing. */
export function trazosDeNombres(
  m: ModeloCircuito,
  { nodos, corrientes }: Nombres,
  cajas: readonly Caja[],
  paso: number,
): Trazo[] {
  const flechas = corrientes.filter((c) => llevaFlecha(m, c.pieza));
  const letreros = cajas.map(({ x, y, w, h }) => ({ x: x / paso, y: y / paso, w: w / paso, h: h / paso }));
  return [
    ...nodos
      .filter((n) => !n.conRotulo)
      .map(
        ({ n, p, dir, nombre }): Trazo => ({
          clave: `nodo ${n}`,
          de: m.vista,
          firma: [p, dir, nombre, paso].join(' '),
          hace: () => ({ svg: SimbolosCtikz.etiquetaNodo(p, conGuion(nombre), { paso, dir }) }),
        }),
      ),
    ...flechas.map(({ id, pieza, nombre }): Trazo => {
      const en = otroSitio(pieza, letreros);
      return {
        clave: id,
        de: pieza,
        firma: [nombre, paso, en?.p, en?.dir].join(' '),
        hace: () => ({ svg: flechaSvg(pieza, conGuion(nombre), en, paso) }),
      };
    }),
  ];
}
