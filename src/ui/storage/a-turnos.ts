import { tamano } from './pesadas';

/** Parts of this size, in characters, are written in one go. */
const TROZO = 20_000;
/** For so long, in ms, the page may wait: within a frame. */
const TURNO = 8;

function* trozos(v: unknown): Generator<string> {
  if (typeof v !== 'object' || v === null || tamano(v, TROZO) < TROZO) {
    yield JSON.stringify(v) ?? 'null';
    return;
  }
  const lista = Array.isArray(v);
  let antes = lista ? '[' : '{';
  for (const clave of Object.keys(v)) {
    const hijo = (v as Record<string, unknown>)[clave];
    if (hijo === undefined && !lista) continue;
    yield lista ? antes : `${antes}${JSON.stringify(clave)}:`;
    yield* trozos(hijo);
    antes = ',';
  }
  yield `${antes === ',' ? '' : antes}${lista ? ']' : '}'}`;
}

/**
 * The JSON text of something big that nobody changes, written in turns with the rest of the page. As a blob a store takes
 * it without holding up anybody.
 */
export async function textoATurnos(v: unknown): Promise<Blob> {
  const blobs: Blob[] = [];
  let partes: string[] = [];
  let desde = performance.now();
  for (const trozo of trozos(v)) {
    partes.push(trozo);
    if (performance.now() - desde < TURNO) continue;
    blobs.push(new Blob(partes));
    partes = [];
    await new Promise((sigue) => setTimeout(sigue));
    desde = performance.now();
  }
  return new Blob([...blobs, ...partes]);
}
