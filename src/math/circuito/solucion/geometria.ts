import { esTipoPieza } from '../../../datos/piezas-circuito';
import { describe, mayuscula, nombreDe } from '../comun/palabras';
import { buscaEnTramos, esPunto, mismo, orden, pega, sinRepetidos } from '../comun/puntos';
import type { Falta, ModeloCircuito, P2 } from '../comun/tipos';
import { UFmapa } from '../comun/uniones';

/** What joins or names of a drawing; it may come from anywhere. */
export type Dibujo = Partial<Pick<ModeloCircuito, 'piezas' | 'cables' | 'tierras' | 'rotulos'>>;

/** Something that lies on one point: a point of a wire, a terminal, a ground or a node label. */
export interface Elemento {
  tipo: 'cable' | 'borne' | 'tierra' | 'rotulo';
  id: string;
  p: P2;
  /** Joins all that lies there. */
  pega: boolean;
  /** How many ways it brings to its point. */
  brazos: number;
  borne?: 'a' | 'b';
  /** The number of its wire's first element. */
  cable?: number;
  texto?: string;
  /** A label on a crossing, which names nothing. */
  perdido?: true;
}

export interface GeometriaCircuito {
  elementos: Elemento[];
  /** What stands for all that is joined with the element of that number. */
  busca(k: number): number;
  errores: Falta[];
  avisos: string[];
  /** Where the drawing needs a dot. */
  puntosUnion: P2[];
}

interface Tramo {
  A: P2;
  B: P2;
  /** The first element of its wire. */
  cable: number;
}

interface Sitio {
  p: P2;
  elementos: number[];
  /** The wires of the legs that pass. */
  pasan: number[];
}

/** What the drawing holds, sorted by what is of use and what is not. */
class Lectura {
  readonly elementos: Elemento[] = [];
  readonly tramos: Tramo[] = [];
  readonly errores: Falta[] = [];
  readonly avisos: string[] = [];
  private readonly vistas = new Set<string>();

  falla(error: string, ...donde: string[]): void {
    this.errores.push({ error, donde });
  }

  cable({ id, pts: crudos }: { id: string; pts: P2[] }): void {
    if (!Array.isArray(crudos) || !crudos.every(esPunto)) {
      this.falla(`El cable ${id} tiene un punto que no es de la rejilla. Bórrelo y dibújelo otra vez.`, id);
      return;
    }
    const pts = sinRepetidos(crudos);
    if (pts.length < 2) {
      this.avisos.push(`El cable ${id} no tiene ningún tramo (sus puntos coinciden): no une nada.`);
      return;
    }
    const cable = this.elementos.length;
    for (const [k, p] of pts.entries()) {
      const brazos = k === 0 || k === pts.length - 1 ? 1 : 2;
      this.elementos.push({ tipo: 'cable', id, p, pega: pega(pts, k), brazos, cable });
      if (k) this.tramos.push({ A: pts[k - 1]!, B: p, cable });
    }
  }

  pieza(p: ModeloCircuito['piezas'][number]): void {
    const { id, tipo, a, b } = p ?? {};
    const quien = (): string => mayuscula(describe(p));
    if (typeof id !== 'string' || !id) {
      this.falla('Hay una pieza sin identificador: el modelo del circuito está dañado.');
    } else if (this.vistas.has(id)) {
      this.falla(
        `Dos piezas se llaman igual por dentro (${id}): el modelo del circuito está dañado. Borre una y vuelva a ponerla.`,
        id,
      );
    } else if (!esTipoPieza(tipo)) {
      this.falla(`La pieza ${nombreDe(p)} es de un tipo que este programa no conoce («${String(tipo)}»).`, id);
    } else if (!esPunto(a) || !esPunto(b)) {
      this.falla(`${quien()} tiene un borne fuera de la rejilla. Bórrela y póngala otra vez.`, id);
    } else if (mismo(a, b)) {
      this.falla(`${quien()} tiene sus dos bornes en el mismo punto: no tiene largo. Estírela entre dos puntos.`, id);
    } else {
      // written out: a drawing is read at every step of a drag
      this.elementos.push({ tipo: 'borne', id, p: a, pega: true, brazos: 1, borne: 'a' });
      this.elementos.push({ tipo: 'borne', id, p: b, pega: true, brazos: 1, borne: 'b' });
    }
    if (typeof id === 'string') this.vistas.add(id);
  }

  tierra(t: ModeloCircuito['tierras'][number]): void {
    if (esPunto(t?.p)) this.elementos.push({ tipo: 'tierra', id: t.id, p: t.p, pega: true, brazos: 1 });
    else this.falla('Una tierra está fuera de la rejilla. Bórrela y póngala otra vez.', ...(t?.id ? [t.id] : []));
  }

  rotulo(r: ModeloCircuito['rotulos'][number]): void {
    if (esPunto(r?.p)) {
      this.elementos.push({ tipo: 'rotulo', id: r.id, p: r.p, pega: false, brazos: 0, texto: String(r.texto) });
    } else this.avisos.push('Un rótulo de nodo está fuera de la rejilla y no nombra nada.');
  }
}

const lista = <T>(v: T[] | undefined): T[] => (Array.isArray(v) ? v : []);

function lee(m: Dibujo): Lectura {
  const l = new Lectura();
  for (const c of lista(m.cables)) l.cable(c);
  for (const p of lista(m.piezas)) l.pieza(p);
  for (const t of lista(m.tierras)) l.tierra(t);
  for (const r of lista(m.rotulos)) l.rotulo(r);
  return l;
}

const celda = ([x, y]: P2): number => x * 4096 + y;

/** The points of the elements in their order, with the legs that pass through each. */
function sitios({ elementos, tramos }: Lectura): Sitio[] {
  const porPunto = new Map<number, Sitio>();
  for (const [k, { p }] of elementos.entries()) {
    const sitio = porPunto.get(celda(p));
    if (sitio) sitio.elementos.push(k);
    else porPunto.set(celda(p), { p, elementos: [k], pasan: [] });
  }
  const todos = [...porPunto.values()];
  const enTramo = buscaEnTramos(todos);
  for (const { A, B, cable } of tramos) for (const { pasan } of enTramo(A, B)) pasan.push(cable);
  return todos;
}

/** On a point where nothing joins, a label names the one wire that is there. */
function rotula(
  elementos: Elemento[],
  { elementos: aqui, pasan }: Sitio,
  une: (a: number, b: number) => void,
): string[] {
  const cables = new Set([...aqui.flatMap((k) => elementos[k]!.cable ?? []), ...pasan]);
  const rotulos = aqui.filter((k) => elementos[k]!.tipo === 'rotulo');
  if (cables.size === 1) for (const k of rotulos) une([...cables][0]!, k);
  if (cables.size < 2) return [];
  return rotulos.map((k) => {
    elementos[k]!.perdido = true;
    return `El rótulo «${elementos[k]!.texto}» está sobre un cruce de cables que no se unen: no se sabe a cuál nombra. Muévalo a un solo cable.`;
  });
}

/**
 * A finding of a drawing, kept as long as its lists are the same: the solver, the painter and the names of one step all
 * ask for it. Lists of circuits are replaced and never changed in place.
 */
export function porDibujo<T>(halla: (m: Dibujo) => T): (m: Dibujo) => T {
  const halladas = new WeakMap<object, { m: Dibujo; esto: T }>();
  return ({ piezas, cables, tierras, rotulos }) => {
    const m = { piezas, cables, tierras, rotulos };
    const antes = piezas && halladas.get(piezas);
    if (antes && antes.m.cables === cables && antes.m.tierras === tierras && antes.m.rotulos === rotulos)
      return antes.esto;
    const esto = halla(m);
    if (Array.isArray(piezas)) halladas.set(piezas, { m, esto });
    return esto;
  };
}

/**
 * Which points of a drawing are one conductor, and where it needs a dot. What cannot be used is told and left out, and
 * the rest goes on.
 */
export const geometria = porDibujo((m): GeometriaCircuito => {
  const l = lee(m);
  const { elementos, avisos, errores } = l;
  const { busca, une } = UFmapa(elementos.keys());
  let tierra = -1;
  for (const [k, e] of elementos.entries()) {
    if (e.cable !== undefined) une(e.cable, k);
    if (e.tipo !== 'tierra') continue;
    if (tierra < 0) tierra = k;
    une(tierra, k);
  }
  const puntosUnion: P2[] = [];
  for (const sitio of sitios(l)) {
    const firme = sitio.elementos.find((k) => elementos[k]!.pega);
    if (firme === undefined) {
      avisos.push(...rotula(elementos, sitio, une));
      continue;
    }
    for (const k of [...sitio.elementos, ...sitio.pasan]) une(firme, k);
    const brazos = sitio.elementos.reduce((n, k) => n + elementos[k]!.brazos, 2 * sitio.pasan.length);
    if (brazos >= 3) puntosUnion.push(sitio.p);
  }
  return { elementos, busca, errores, avisos, puntosUnion: puntosUnion.sort(orden) };
});
