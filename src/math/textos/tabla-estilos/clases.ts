/*
 * Translates between the colour design of a table and the CSS classes that store it. `clases`
 * writes a design, a theme and options as class names, and `leeClases` rebuilds them from any list
 * of classes. Reading checks each id against the lists, so foreign classes and unknown ids are
 * ignored.
 */
import { DISENNOS, OPCIONES, type Opciones, TEMA_DE_SALIDA, TEMAS } from './listas';

export interface EstiloLeido {
  diseno: string | null;
  tema: string | null;
  ops: Opciones;
}

/**
 * Ids can hold only the letters a to z; one with a digit or a hyphen would not be read back.
 */
const RE_CLASE = /^torv-tt-([dto])([a-z]+)$/;

const IDS: Record<string, ReadonlySet<string>> = {
  d: new Set(DISENNOS.map(({ id }) => id)),
  t: new Set(TEMAS.map(({ id }) => id)),
  o: new Set(OPCIONES.map(({ id }) => id)),
};

/** What a class says of the colour design: its letter and its id. */
function parteDe(clase: string): [letra: string, id: string] | null {
  // Without a match `letra` is empty, has no set in `IDS`, and the result is null.
  const [, letra = '', id = ''] = RE_CLASE.exec(clase) ?? [];
  return IDS[letra]?.has(id) ? [letra, id] : null;
}

export const esClaseDeEstilo = (clase: string): boolean => parteDe(clase) !== null;

export function leeClases(lista?: Iterable<string> | null): EstiloLeido {
  const leido: EstiloLeido = { diseno: null, tema: null, ops: {} };
  for (const clase of lista ?? []) {
    const [letra, id = ''] = parteDe(clase) ?? [];
    if (letra === 'd') leido.diseno = id;
    else if (letra === 't') leido.tema = id;
    else if (letra === 'o') leido.ops[id] = true;
  }
  // The theme is filled in only when there is a design; a theme alone leaves `diseno` null.
  if (leido.diseno) leido.tema ??= TEMA_DE_SALIDA;
  return leido;
}

/** The classes of a table with that design; `leeClases` reads them back. */
export function clases(diseno: string, tema?: string | null, ops: Readonly<Opciones> = {}): string[] {
  // Follows the order of `OPCIONES`, not that of `ops`, and drops unknown keys.
  const puestas = OPCIONES.filter(({ id }) => ops[id]).map(({ id }) => `torv-tt-o${id}`);
  return [`torv-tt-d${diseno}`, `torv-tt-t${tema || TEMA_DE_SALIDA}`, ...puestas];
}
