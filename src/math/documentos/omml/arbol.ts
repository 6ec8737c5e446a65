import { atributos, decodifica, recorreMarcas } from '../marcas';

/** One math element, by its name without prefix; `#t` is a text and `#raiz` the top. */
export interface NodoMat {
  n: string;
  h: NodoMat[];
  t: string;
  /** `m:val`, when it carries one. */
  val?: string;
}

/** Levels of elements. Deeper ones are no formula that a person wrote, and would exhaust the stack. */
const MAX_HONDO = 300;

const nodo = (n: string, t = '', val?: string): NodoMat => ({ n, h: [], t, val });

/** The math elements of some markup. Other tags are passed over, and the text in them reaches the element around them. */
export function arbol(fuente: string): NodoMat {
  const raiz = nodo('#raiz');
  const abiertos = [raiz];
  recorreMarcas(fuente, {
    abre(nombre, desde, hasta, vacia) {
      if (!nombre.startsWith('m:')) return;
      const marca = fuente.slice(desde, hasta);
      const val = marca.includes('val') ? atributos(marca).get('m:val') : undefined;
      const nuevo = nodo(nombre.slice(2), '', val);
      abiertos.at(-1)!.h.push(nuevo);
      if (!vacia) abiertos.push(nuevo);
      if (abiertos.length > MAX_HONDO) throw new RangeError('ecuación anidada demasiado hondo');
    },
    cierra(nombre) {
      if (!nombre.startsWith('m:')) return;
      const i = abiertos.findLastIndex((a) => a.n === nombre.slice(2));
      if (i > 0) abiertos.length = i;
    },
    texto(desde, hasta, crudo) {
      if (!crudo) abiertos.at(-1)!.h.push(nodo('#t', decodifica(fuente.slice(desde, hasta))));
    },
  });
  return raiz;
}

export const hijo = (n: NodoMat | undefined, nombre: string): NodoMat | undefined => n?.h.find((h) => h.n === nombre);
export const hijos = (n: NodoMat, nombre: string): NodoMat[] => n.h.filter((h) => h.n === nombre);

/** A character that a property names; one that is there without a value names none. */
export function propiedad(n: NodoMat, grupo: string, nombre: string, siFalta: string): string {
  const p = hijo(hijo(n, grupo), nombre);
  return p ? (p.val ?? '') : siFalta;
}

/** A property that is on or off: on when it stands there without a value. */
export function activa(n: NodoMat, grupo: string, nombre: string): boolean {
  const p = hijo(hijo(n, grupo), nombre);
  return p !== undefined && ['on', '1', 'true'].includes(p.val ?? 'on');
}
