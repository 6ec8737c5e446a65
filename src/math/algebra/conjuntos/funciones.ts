/*
 * Decides whether a list of pairs is a function on A and, if it is, whether it is injective,
 * surjective and bijective. clasificaFuncion keeps the pairs that start in A, has esFuncion judge
 * them and overrules a favourable verdict when an image falls outside B. The finer verdicts are
 * given just for a function, and failures carry a text for the reader.
 */
import { diferencia } from './conjuntos';
import { indice, inversa, type Relacion, rango } from './relaciones';

export interface Funcion {
  esFuncion: boolean;
  sinImagen: string[];
  /** One text for each pair that gives an element a second image. */
  repetidos: string[];
  motivo: string | null;
}

/**
 * A null verdict means undecided: all three when the relation is not a function, and the last two
 * when B is missing or empty.
 */
export interface Clasificacion extends Funcion {
  inyectiva: boolean | null;
  sobreyectiva: boolean | null;
  biyectiva: boolean | null;
  /**
   * Holds at most four texts, though injectivity is decided from the whole list.
   */
  repes: string[];
  sinPreimagen: string[];
  motivoIny: string | null;
  motivoSob: string | null;
}

const Y_ADEMAS = ' Y además: ';

/** Whether every element of A has one image. Pairs that start outside A say nothing about it. */
export function esFuncion(R: Relacion, A: readonly string[]): Funcion {
  const imagen = new Map<string, string>();
  const repetidos: string[] = [];
  const enA = new Set(A);
  for (const [a, b] of R) {
    if (!enA.has(a)) continue;
    const primera = imagen.get(a);
    // The same pair written twice does no harm. Another image is compared with the first one, so
    // (1,a), (1,b), (1,c) give "1 → a y b" and "1 → a y c".
    if (primera === undefined) imagen.set(a, b);
    else if (primera !== b) repetidos.push(`${a} → ${primera} y ${b}`);
  }
  const sinImagen = A.filter((a) => !imagen.has(a));
  const motivos = [];
  if (repetidos.length) motivos.push(`«${repetidos[0]}»: un elemento no puede tener dos imágenes.`);
  if (sinImagen.length) {
    const tiene = sinImagen.length === 1 ? 'tiene' : 'tienen';
    motivos.push(
      `«${sinImagen.join(', ')}» no ${tiene} imagen: en una función TODO elemento del dominio debe tener una.`,
    );
  }
  // The reason is null exactly when the relation is a function.
  return { esFuncion: !motivos.length, sinImagen, repetidos, motivo: motivos.join(Y_ADEMAS) || null };
}

/** How the relation is as a function from A to B; without B nothing is said about reaching all of it. */
export function clasificaFuncion(R: Relacion, A: readonly string[], B?: readonly string[] | null): Clasificacion {
  const enA = new Set(A);
  const pares = R.filter(([a]) => enA.has(a));
  const f = esFuncion(pares, A);
  const imagenes = rango(pares);
  const fuera = B?.length ? diferencia(imagenes, B) : [];
  if (fuera.length) {
    const motivo = `«${fuera.join(', ')}» no está en el conjunto de llegada: las imágenes tienen que estar en B.`;
    f.esFuncion = false;
    // Drops a null reason before joining, so the connecting words appear just between two real
    // ones.
    f.motivo = [f.motivo, motivo].filter(Boolean).join(Y_ADEMAS);
  }
  const nada = { repes: [], sinPreimagen: [], motivoIny: null, motivoSob: null };
  if (!f.esFuncion) return { ...f, ...nada, inyectiva: null, sobreyectiva: null, biyectiva: null };
  // Indexing the inverted pairs collects the origins of each image: (1,a), (2,a) give a the
  // origins 1 and 2. Origins are counted once, so a repeated pair does not break injectivity.
  const repes = [...indice(inversa(pares))]
    .filter(([, origenes]) => origenes.size > 1)
    .map(([b, origenes]) => `${[...origenes].join(' y ')} van los dos a ${b}`);
  const inyectiva = repes.length === 0;
  // Images outside B have been ruled out by now, so B is reached whole when nothing remains: with
  // images a and b, a B of a, b, c leaves c.
  const sinPreimagen = B?.length ? diferencia(B, imagenes) : [];
  const sobreyectiva = B?.length ? sinPreimagen.length === 0 : null;
  return {
    ...f,
    inyectiva,
    sobreyectiva,
    biyectiva: sobreyectiva === null ? null : inyectiva && sobreyectiva,
    repes: repes.slice(0, 4),
    sinPreimagen,
    motivoIny: repes[0] ?? null,
    motivoSob: sinPreimagen.length ? `«${sinPreimagen.join(', ')}» no es imagen de nadie.` : null,
  };
}
