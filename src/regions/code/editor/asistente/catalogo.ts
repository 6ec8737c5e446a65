import { TORV } from '../../../../torv';

/** A member of a module, or a function of Python's own. */
export interface Entrada {
  n: string;
  /** Its signature; without a parenthesis it is a constant. */
  f: string;
  d: string;
  ej?: string;
}

interface Catalogo {
  MODULOS: Readonly<Record<string, { nombre: string; importa: string; firma: string }>>;
  BUILTINS: readonly Entrada[];
  PALABRAS: readonly string[];
  PLANTILLAS: readonly { n: string; t: string; c: string }[];
  miembrosDe(alias: string): readonly Entrada[];
}

const VACIO: Catalogo = { MODULOS: {}, BUILTINS: [], PALABRAS: [], PLANTILLAS: [], miembrosDe: () => [] };

/** What the editor knows without Python. */
export const catalogo = (): Catalogo => (TORV as { CatalogoPython?: Catalogo }).CatalogoPython ?? VACIO;

export const modulo = (alias: string | undefined): Catalogo['MODULOS'][string] | undefined =>
  alias !== undefined && Object.hasOwn(catalogo().MODULOS, alias) ? catalogo().MODULOS[alias] : undefined;

/** A signature or an example, written with the module's name that the program uses. */
export function conAlias(texto: string, alias: string | undefined): string {
  const suya = modulo(alias)?.firma;
  return !suya || suya === alias ? texto : texto.replace(new RegExp(`\\b${suya}\\.`, 'g'), `${alias}.`);
}

/** What the catalogue says of a name, after «alias.» or alone. */
export function entradaDe(nombre: string, alias?: string): Entrada | undefined {
  const { miembrosDe, BUILTINS } = catalogo();
  const miembro = alias === undefined ? undefined : miembrosDe(alias).find((e) => e.n === nombre);
  return miembro ?? BUILTINS.find((e) => e.n === nombre);
}
