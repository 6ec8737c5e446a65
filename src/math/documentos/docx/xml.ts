import { atributos, decodifica, recorreMarcas } from '../marcas';

/** An element of a document, by its name with the usual prefix; `#t` is a text and `#raiz` the top. */
export interface Nodo {
  n: string;
  h: Nodo[];
  t: string;
  /** Where it begins and ends in the text that was read. */
  i0: number;
  i1: number;
  /** Its start tag, which holds its attributes. */
  marca: string;
}

const OFICIAL = 'http://schemas.openxmlformats.org/';
const ESTRICTO = 'http://purl.oclc.org/ooxml/';

/** The prefix under which each vocabulary is read here. Documents may choose others. */
const PREFIJOS: ReadonlyMap<string, string> = new Map([
  [`${OFICIAL}wordprocessingml/2006/main`, 'w'],
  [`${ESTRICTO}wordprocessingml/main`, 'w'],
  [`${OFICIAL}officeDocument/2006/math`, 'm'],
  [`${ESTRICTO}officeDocument/math`, 'm'],
  [`${OFICIAL}officeDocument/2006/relationships`, 'r'],
  [`${ESTRICTO}officeDocument/relationships`, 'r'],
  [`${OFICIAL}drawingml/2006/main`, 'a'],
  [`${ESTRICTO}drawingml/main`, 'a'],
  [`${OFICIAL}drawingml/2006/wordprocessingDrawing`, 'wp'],
  [`${ESTRICTO}drawingml/wordprocessingDrawing`, 'wp'],
  [`${OFICIAL}markup-compatibility/2006`, 'mc'],
  [`${OFICIAL}package/2006/relationships`, ''],
  ['urn:schemas-microsoft-com:vml', 'v'],
  ['urn:schemas-microsoft-com:office:office', 'o'],
]);

/** The same text with the usual prefixes. */
function conPrefijos(fuente: string): string {
  const cambios = new Map<string, string>();
  for (const [, suyo = '', espacio] of fuente.matchAll(/\sxmlns(?::([\w.-]+))?=["']([^"']*)/g)) {
    const usual = PREFIJOS.get(espacio!);
    if (usual !== undefined && usual !== suyo) cambios.set(suyo, usual);
  }
  if (cambios.size === 0) return fuente;
  const nombre = (prefijo: string, resto: string): string => {
    const usual = cambios.get(prefijo) ?? prefijo;
    return usual ? `${usual}:${resto}` : resto;
  };
  return fuente.replace(/<(\/?)([\w.:-]+)([^<>]*)/g, (_, barra: string, entero: string, resto: string) => {
    const [local, prefijo = ''] = entero.split(':').reverse() as [string, string?];
    const suyos = resto.replace(/(\s)([\w.-]+):(?=[\w.-]+\s*=)/g, (todo, hueco: string, p: string) =>
      cambios.get(p) ? `${hueco}${cambios.get(p)}:` : todo,
    );
    return `<${barra}${nombre(prefijo, local)}${suyos}`;
  });
}

/** Levels of elements, far more than documents have. */
const MAX_HONDO = 400;

const nodo = (n: string, i0: number, i1: number, marca = '', t = ''): Nodo => ({ n, h: [], t, i0, i1, marca });

/** A part of a document as a tree, and the text to which its places belong. */
export function lee(parte: string): { raiz: Nodo; fuente: string } {
  if (/<!doctype/i.test(parte.slice(0, 2000))) {
    throw new Error('El documento trae una declaración DOCTYPE: no se abre (es la puerta de varios ataques).');
  }
  const fuente = conPrefijos(parte);
  const raiz = nodo('#raiz', 0, fuente.length);
  const abiertos = [raiz];
  recorreMarcas(fuente, {
    abre(nombre, desde, hasta, vacia) {
      const nuevo = nodo(nombre, desde, vacia ? hasta : fuente.length, fuente.slice(desde, hasta));
      abiertos.at(-1)!.h.push(nuevo);
      if (vacia) return;
      abiertos.push(nuevo);
      if (abiertos.length > MAX_HONDO) {
        throw new Error('El documento trae elementos anidados demasiado hondo: está dañado y no se abre.');
      }
    },
    cierra(nombre, hasta) {
      const i = abiertos.findLastIndex((a) => a.n === nombre);
      if (i < 1) return;
      for (const cerrado of abiertos.splice(i)) cerrado.i1 = hasta;
    },
    texto(desde, hasta, crudo) {
      const texto = fuente.slice(desde, hasta);
      abiertos.at(-1)!.h.push(nodo('#t', desde, hasta, '', crudo ? texto : decodifica(texto)));
    },
  });
  return { raiz, fuente };
}

export const hijo = (n: Nodo | undefined, nombre: string): Nodo | undefined => n?.h.find((h) => h.n === nombre);
export const hijos = (n: Nodo | undefined, nombre: string): Nodo[] => n?.h.filter((h) => h.n === nombre) ?? [];

/** Every element of a name inside another, at any depth, in their order. */
export function dentro(n: Nodo | undefined, nombre: string, hallados: Nodo[] = []): Nodo[] {
  for (const h of n?.h ?? []) {
    if (h.n === nombre) hallados.push(h);
    if (h.h.length > 0) dentro(h, nombre, hallados);
  }
  return hallados;
}

export const atributo = (n: Nodo | undefined, nombre: string): string | undefined =>
  n && atributos(n.marca).get(nombre);

/** The value of a property, which stands in an element of its own. */
export const valor = (n: Nodo | undefined, nombre: string): string | undefined => atributo(hijo(n, nombre), 'w:val');

/** A property that is on or off: on when it stands there without a value. */
export function activa(n: Nodo | undefined, nombre: string): boolean {
  const p = hijo(n, nombre);
  return p !== undefined && !['false', '0', 'off'].includes(atributo(p, 'w:val') ?? '');
}

export const textoDe = (n: Nodo): string => n.t + n.h.map(textoDe).join('');
