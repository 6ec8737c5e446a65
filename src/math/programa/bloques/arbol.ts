import { azar36 } from '../../../core/documento/identidad';
import { NOMBRE } from './nombre';
import { TIPOS } from './tarjetas';
import type { ArbolPrograma, Bloque, Ciclo, NodoPrograma, RamaPrograma, TextoCampo, TipoBloque } from './tipos';

/** What the walk of a tree meets: blocks, and the branches and cases inside them, which have no kind. */
export type Registro = NodoPrograma | RamaPrograma;

export const esBloque = (r: Registro): r is NodoPrograma => 't' in r;

const CICLOS: ReadonlySet<string> = new Set(['para', 'paracada', 'mientras', 'repetir', 'veces']);
export const esCiclo = (r: Registro): r is Ciclo => esBloque(r) && CICLOS.has(r.t);

/** A fresh id of a block, branch or case. */
export const nuevoId = (): string => `b${azar36(10)}`;

const campo = (txt = ''): TextoCampo => ({ txt, tex: txt });

/** An empty branch or case. */
export const nuevaRama = (): RamaPrograma => ({ id: nuevoId(), ...campo(), cuerpo: [] });

const NUEVOS: { readonly [T in TipoBloque]: () => Omit<Bloque<T>, 'id' | 't'> } = {
  linea: campo,
  si: () => ({ ramas: [nuevaRama()], sino: null }),
  segun: () => ({ ...campo(), casos: [nuevaRama()], otro: null }),
  para: () => ({ var: 'k', desde: campo('1'), hasta: campo('10'), paso: null, cuerpo: [] }),
  paracada: () => ({ var: 'x', en: campo(), cuerpo: [] }),
  mientras: () => ({ ...campo(), cuerpo: [] }),
  repetir: () => ({ ...campo(), cuerpo: [] }),
  veces: () => ({ ...campo('3'), cuerpo: [] }),
  devolver: campo,
  mostrar: campo,
  romper: () => ({}),
  continuar: () => ({}),
  nota: () => ({ texto: '' }),
  funcion: () => ({ nombre: 'g', params: ['x'], doc: '', cuerpo: [] }),
};

/** A new, empty block. */
export function plantilla<T extends TipoBloque>(t: T): Bloque<T> {
  if (!Object.hasOwn(TIPOS, t)) throw new Error(`No hay bloques de tipo «${t}».`);
  return { id: nuevoId(), t, ...NUEVOS[t]() } as Bloque<T>;
}

/** The bodies of a block, in the order in which they are read; those of its branches and cases too. */
export function cuerposDe(nodo: NodoPrograma): NodoPrograma[][] {
  switch (nodo.t) {
    case 'si':
      return [...nodo.ramas.map((r) => r.cuerpo), ...(nodo.sino ? [nodo.sino] : [])];
    case 'segun':
      return [...nodo.casos.map((c) => c.cuerpo), ...(nodo.otro ? [nodo.otro] : [])];
    default:
      return 'cuerpo' in nodo ? [nodo.cuerpo] : [];
  }
}

export type Visita = (nodo: Registro, padre: Registro | undefined, lista: readonly Registro[], i: number) => void;

function recorreRamas(ramas: RamaPrograma[], fn: Visita, padre: NodoPrograma): void {
  for (const rama of ramas) {
    fn(rama, padre, ramas, -1);
    recorre(rama.cuerpo, fn, rama);
  }
}

/** Visits every block, branch and case, each before what it contains. Branches and cases come with index −1. */
export function recorre(lista: NodoPrograma[] | null | undefined, fn: Visita, padre?: Registro): void {
  lista?.forEach((nodo, i) => {
    fn(nodo, padre, lista, i);
    if ('cuerpo' in nodo) recorre(nodo.cuerpo, fn, nodo);
    if (nodo.t === 'si') {
      recorreRamas(nodo.ramas, fn, nodo);
      recorre(nodo.sino, fn, nodo);
    } else if (nodo.t === 'segun') {
      recorreRamas(nodo.casos, fn, nodo);
      recorre(nodo.otro, fn, nodo);
    }
  });
}

/** Gives every block, branch and case of a copied tree an id of its own. */
export function renueva<P extends { cuerpo: NodoPrograma[] }>(prog: P): P {
  recorre(prog.cuerpo, (r) => {
    r.id = nuevoId();
  });
  return prog;
}

/** Whether the sheet calls the program: f(3). Function cards are asked in the same shape. */
export const esFuncionProg = ({
  nombre,
  params,
  funcion,
}: Pick<ArbolPrograma, 'nombre' | 'params' | 'funcion'>): boolean => Boolean(nombre && (params.length > 0 || funcion));

const CON_PARAMETROS = new RegExp(`^\\s*(${NOMBRE})\\s*\\([^()]*\\)\\s*(?::=|←)`);

/** The name that a line of the form g(x) := … defines. */
export const defineFuncion = (txt: string): string | undefined => CON_PARAMETROS.exec(txt)?.[1];

/** The program's own functions: its cards, and the lines of the form g(x) := … */
export function funcionesLocales(prog: { cuerpo: NodoPrograma[] }): Set<string> {
  const nombres = new Set<string>();
  recorre(prog.cuerpo, (r) => {
    if (!esBloque(r)) return;
    const nombre = r.t === 'funcion' ? r.nombre : r.t === 'linea' ? defineFuncion(r.txt) : '';
    if (nombre) nombres.add(nombre);
  });
  return nombres;
}

/** What stands inside function cards, at any depth. */
export function dentroDeFunciones(prog: { cuerpo: NodoPrograma[] }): Set<Registro> {
  const dentro = new Set<Registro>();
  recorre(prog.cuerpo, (r) => {
    if (esBloque(r) && r.t === 'funcion') recorre(r.cuerpo, (interior) => dentro.add(interior));
  });
  return dentro;
}

/** The «romper» and «continuar» that stand in no loop, and so have nothing to leave. */
export function salidasSueltas(cuerpo: NodoPrograma[]): Bloque<'romper' | 'continuar'>[] {
  return cuerpo.flatMap((n): Bloque<'romper' | 'continuar'>[] => {
    if (n.t === 'romper' || n.t === 'continuar') return [n];
    return esCiclo(n)
      ? funcionesEn(n.cuerpo).flatMap((f) => salidasSueltas(f.cuerpo))
      : cuerposDe(n).flatMap(salidasSueltas);
  });
}

function funcionesEn(cuerpo: NodoPrograma[]): Bloque<'funcion'>[] {
  return cuerpo.flatMap((n) => (n.t === 'funcion' ? [n] : cuerposDe(n).flatMap(funcionesEn)));
}
