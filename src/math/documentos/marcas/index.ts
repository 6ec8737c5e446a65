import { decodifica } from './entidades';

export { decodifica } from './entidades';

/** Takes what a text with tags holds, in its order. Places are offsets in that text. */
export interface Oyente {
  /** A start tag; `vacia` when it is its own end. Its attributes are read with `atributos` by whoever needs them. */
  abre(nombre: string, desde: number, hasta: number, vacia: boolean): void;
  cierra(nombre: string, hasta: number): void;
  /** A run of text; `crudo` when its entities stand for themselves. */
  texto(desde: number, hasta: number, crudo: boolean): void;
}

const MENOR = 60;

const esLetra = (c: number): boolean => (c >= 97 && c <= 122) || (c >= 65 && c <= 90) || c === 95;
/** Letters, digits, underscore, colon, point and hyphen. */
const esDeNombre = (c: number): boolean => esLetra(c) || (c >= 48 && c <= 58) || c === 45 || c === 46;

/** Looks for ends. One that is missing is missing for every later beginning too, so no text is searched twice. */
class Finales {
  private readonly faltan = new Set<string>();
  private comillas = true;

  constructor(private readonly fuente: string) {}

  tras(fin: string, desde: number): number {
    if (this.faltan.has(fin)) return -1;
    const i = this.fuente.indexOf(fin, desde);
    if (i < 0) this.faltan.add(fin);
    return i < 0 ? -1 : i + fin.length;
  }

  /** Behind the «>» of a tag: one between quotes belongs to an attribute, as long as quotes come in pairs. */
  deMarca(desde: number): number {
    for (let i = desde; this.comillas && i < this.fuente.length; i++) {
      const c = this.fuente.charCodeAt(i);
      if (c === 62) return i + 1;
      if (c === 34 || c === 39) i = this.fuente.indexOf(c === 34 ? '"' : "'", i + 1);
      if (i < 0) break;
    }
    this.comillas = false;
    return this.tras('>', desde);
  }
}

const SALTADOS: readonly (readonly [abre: string, cierra: string])[] = [
  ['<!--', '-->'],
  ['<![', ']>'],
  ['<?', '>'],
];

/**
 * Reads XML or the HTML of an office program from end to end, once, whatever its state. Comments, declarations between
 * brackets and instructions are passed over; a «<» that begins nothing is passed over too, and text follows it.
 */
export function recorreMarcas(fuente: string, oyente: Oyente): void {
  const finales = new Finales(fuente);
  const n = fuente.length;

  const cdata = (i: number): number => {
    const fin = fuente.startsWith('<![CDATA[', i) ? finales.tras(']]>', i + 9) : -1;
    if (fin > 0) oyente.texto(i + 9, fin - 3, true);
    return fin;
  };
  const saltado = (i: number): number => {
    const par = SALTADOS.find(([abre]) => fuente.startsWith(abre, i));
    return par ? finales.tras(par[1], i + par[0].length) : -1;
  };
  const marca = (i: number): number => {
    const cierra = fuente.charCodeAt(i + 1) === 47;
    const desde = cierra ? i + 2 : i + 1;
    if (!esLetra(fuente.charCodeAt(desde))) return -1;
    let j = desde + 1;
    while (esDeNombre(fuente.charCodeAt(j))) j++;
    const fin = finales.deMarca(j);
    if (fin < 0) return -1;
    const nombre = fuente.slice(desde, j);
    if (cierra) oyente.cierra(nombre, fin);
    else oyente.abre(nombre, i, fin, fuente.charCodeAt(fin - 2) === 47);
    return fin;
  };

  for (let i = 0; i < n; ) {
    if (fuente.charCodeAt(i) === MENOR) {
      const segunda = fuente.charCodeAt(i + 1);
      const especial = segunda === 33 || segunda === 63;
      let fin = especial ? cdata(i) : marca(i);
      if (fin < 0 && especial) fin = saltado(i);
      i = fin < 0 ? i + 1 : fin;
      if (fin >= 0) continue;
    }
    const siguiente = fuente.indexOf('<', i);
    const hasta = siguiente < 0 ? n : siguiente;
    if (hasta > i) oyente.texto(i, hasta, false);
    i = hasta;
  }
}

/** The attributes in the text of a start tag, from its «<» to its «>», by their names as written. */
export function atributos(marca: string): Map<string, string> {
  const leidos = new Map<string, string>();
  const dentro = marca
    .slice(1)
    .replace(/^\S*?(?=[\s/>])/, '')
    .replace(/\/?>$/, '');
  for (const [, nombre, doble, simple, suelto] of dentro.matchAll(
    /([^\s=/"']+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"']*)))?/g,
  )) {
    const valor = doble ?? simple ?? suelto;
    if (valor !== undefined && !leidos.has(nombre!)) leidos.set(nombre!, decodifica(valor));
  }
  return leidos;
}
