import type { Documento, Region } from '../../core/documento/tipos';
import { ALIAS, BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';
import { nombreDeHoja } from '../../math/formulas/lectura-llana/nombres';
import type { MatrixRegion } from './region';

const CANDIDATOS = [...'ABCDMNPQRSTHKLUVWXYZ'];
const ULTIMO = 400;

type EsFuncion = (nombre: string) => boolean;

/** Why no matrix can have this name; null when it can. */
export function motivoNombreMalo(nombre: string, esFuncion: EsFuncion): string | null {
  if (!nombre) return 'Ponle un nombre a la matriz (A, B, M…) para usarla en otras fórmulas.';
  if (!nombreDeHoja(nombre)) {
    return `El nombre «${nombre}» no vale: usa letras, dígitos y guion bajo, empezando por letra (A, B, M, A_1).`;
  }
  if (!BUILTIN_FUNCTIONS.has(nombre) && !ALIAS.has(nombre) && !esFuncion(nombre)) return null;
  return `«${nombre}» es una función: si la matriz se llamara así, «${nombre}(…)» daría otra cosa. Ponle otro nombre.`;
}

/** The sheet defines a function of that name somewhere else than in a matrix. */
export const esFuncionDeLaHoja = (doc: Documento, nombre: string): boolean =>
  doc.graph.isFunction(nombreDeHoja(nombre) ?? nombre);

const nombreActual = (r: Region): unknown => ((r as Partial<MatrixRegion>).ahora ?? r.data).name;

const matrices = (doc: Documento | null): Region[] =>
  [...(doc?.regions.values() ?? [])].filter((r) => r.type === 'matrix');

/** The names of the sheet's matrices, as they are being typed. */
const nombresDeMatrices = (doc: Documento | null): string[] =>
  matrices(doc).flatMap((r) => {
    const name = nombreActual(r);
    return typeof name === 'string' && name ? name : [];
  });

/** The other matrices of that name. */
export const tocayas = (doc: Documento, { id }: { readonly id: string }, nombre: string): Region[] =>
  matrices(doc).filter((r) => r.id !== id && nombreActual(r) === nombre);

/** The first name of the usual ones that is still free. */
function nombreLibre(usados: readonly string[], esFuncion: EsFuncion): string {
  const libre = CANDIDATOS.find((n) => !usados.includes(n) && !motivoNombreMalo(n, esFuncion));
  if (libre) return libre;
  let k = 1;
  while (k <= ULTIMO && usados.includes(`A_${k}`)) k++;
  return `A_${k}`;
}

/** A name for a new matrix: the one asked for, when the sheet has no use for it yet. */
export function nombreNuevo(doc: Documento, pedido = ''): string {
  const usados = [...nombresDeMatrices(doc), ...doc.graph.definitions().map((d) => d.name)];
  const esFuncion = (n: string): boolean => esFuncionDeLaHoja(doc, n);
  const vale = !usados.includes(pedido) && !motivoNombreMalo(pedido, esFuncion);
  return vale ? pedido : nombreLibre(usados, esFuncion);
}
