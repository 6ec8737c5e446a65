import type { EntradaPy, ModuloPy } from '../../../../datos/catalogo-python';
import { TORV } from '../../../../torv';

type Catalogo = Pick<
  NonNullable<typeof TORV.CatalogoPython>,
  'MODULOS' | 'BUILTINS' | 'PALABRAS' | 'PLANTILLAS' | 'miembrosDe'
>;

const VACIO: Catalogo = { MODULOS: {}, BUILTINS: [], PALABRAS: [], PLANTILLAS: [], miembrosDe: () => [] };

/** What the editor knows without Python. */
export const catalogo = (): Catalogo => TORV.CatalogoPython ?? VACIO;

export const modulo = (alias: string | undefined): ModuloPy | undefined =>
  alias !== undefined && Object.hasOwn(catalogo().MODULOS, alias) ? catalogo().MODULOS[alias] : undefined;

/** A signature or an example, written with the module's name that the program uses. */
export function conAlias(texto: string, alias: string | undefined): string {
  const suya = modulo(alias)?.firma;
  return !suya || suya === alias ? texto : texto.replace(new RegExp(`\\b${suya}\\.`, 'g'), `${alias}.`);
}

/** What the catalogue says of a name, after «alias.» or alone. */
export function entradaDe(nombre: string, alias?: string): EntradaPy | undefined {
  const { miembrosDe, BUILTINS } = catalogo();
  const miembro = alias === undefined ? undefined : miembrosDe(alias).find((e) => e.n === nombre);
  return miembro ?? BUILTINS.find((e) => e.n === nombre);
}
