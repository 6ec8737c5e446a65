import { pela } from '../dom';

/**
 * A font of a list: the value, the caption, its group, the first family of the stack, a note, the font of the sample,
 * whether it is an action and no font, and a tooltip.
 */
export type OpcionLetra = readonly [
  valor: string,
  rotulo: string,
  grupo?: string,
  primera?: string,
  nota?: string,
  muestra?: string,
  accion?: boolean,
  globo?: string,
];

export interface Fila {
  valor: string;
  rotulo: string;
  nota: string;
  letra: string;
  accion: boolean;
  globo: string;
}

export interface Grupo {
  nombre: string;
  filas: Fila[];
}

/** The options by their groups, both in the order in which they come. */
export function grupos(opciones: readonly OpcionLetra[]): Grupo[] {
  const porNombre = new Map<string, Fila[]>();
  for (const [valor, rotulo, grupo = '', , nota = '', letra = valor, accion = false, globo = nota] of opciones) {
    const filas = porNombre.get(grupo) ?? [];
    porNombre.set(grupo, [...filas, { valor, rotulo, nota, letra, accion, globo }]);
  }
  return Array.from(porNombre, ([nombre, filas]) => ({ nombre, filas }));
}

/** The options that hold every word of a query, in any order. */
export function filtra(opciones: readonly OpcionLetra[], consulta: string): OpcionLetra[] {
  const palabras = pela(consulta).split(' ').filter(Boolean);
  const texto = ([, rotulo, grupo, , nota]: OpcionLetra): string => pela([rotulo, grupo, nota].join(' '));
  return opciones.filter((o) => palabras.every((p) => texto(o).includes(p)));
}
