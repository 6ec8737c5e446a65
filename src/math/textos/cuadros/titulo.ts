import type { Cuadro } from '../../../core/ajenos';
import { principio } from '../../../core/comun/texto';
import { enOrdenDeLectura } from '../../../core/grafo/filas';
import { TIPOS, type Tipo, TOPE_TITULO } from './tablas';

/** One line of plain text within the limit. */
export const limpiaTitulo = (t: unknown): string =>
  typeof t === 'string' || typeof t === 'number'
    ? principio(
        String(t)
          .replace(/[\s\p{Cc}\u200B]+/gu, ' ')
          .trim(),
        TOPE_TITULO,
      )
    : '';

export const tipoDe = (id: string): Tipo => TIPOS.find((t) => t.id === id) ?? TIPOS[0]!;

/** A part of a title: words, or a formula. */
export type Trozo = { t: string } | { tex: string };

/** A title parted into words and the formulas between dollar signs; `\$` is a dollar. */
export function trozos(titulo: string): Trozo[] {
  const lista: Trozo[] = [];
  let t = '';
  const texto = (): void => {
    if (t) lista.push({ t });
    t = '';
  };
  for (let i = 0; i < titulo.length; i++) {
    const fin = titulo[i] === '$' ? titulo.indexOf('$', i + 1) : -1;
    if (titulo.startsWith('\\$', i)) {
      t += '$';
      i++;
    } else if (fin > i + 1) {
      texto();
      lista.push({ tex: titulo.slice(i + 1, fin) });
      i = fin;
    } else t += titulo[i];
  }
  texto();
  return lista;
}

/** The type's name with the number of the box: "Teorema 3". */
export function rotulo(c: Pick<Cuadro, 'tipo'>, n = 0): string {
  const { nombre = '' } = tipoDe(c.tipo);
  return nombre && n > 0 ? `${nombre} ${n}` : nombre;
}

interface ConCuadro {
  id: string;
  type: string;
  x?: number;
  y?: number;
  cuadro?: Cuadro | null;
  data?: { cuadro?: unknown };
}

const cuadroDe = (r: ConCuadro): Cuadro | null | undefined => r.cuadro ?? (r.data?.cuadro as Cuadro | undefined);

/** The numbers of boxes, by the id of their text: each type counts for itself, in reading order. */
export function numeros(regiones: Iterable<ConCuadro>): Record<string, number> {
  const cuentan = [...regiones].filter((r) => {
    const c = r.type === 'text' ? cuadroDe(r) : null;
    return c?.numerar === true && tipoDe(c.tipo).nombre !== undefined;
  });
  const cuentas = new Map<string, number>();
  const pares = enOrdenDeLectura(cuentan, (r) => [Number(r.y) || 0, Number(r.x) || 0]).map((r) => {
    const { tipo } = cuadroDe(r)!;
    const n = (cuentas.get(tipo) ?? 0) + 1;
    cuentas.set(tipo, n);
    return [r.id, n] as const;
  });
  return Object.fromEntries(pares);
}
