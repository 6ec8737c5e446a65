/** What runs first, in this order: the table, the reader and its fields, the writers and the numbers. */
const BASE = ['tabla', 'limite', 'lee', 'campos', 'escribe', 'radicales', 'numerico'].map(
  (nombre) => `./base/${nombre}.py`,
);

/** The whole catalogue as one Python text, from its files by path. Behind the base, each only adds to the table. */
export function une(textos: Readonly<Record<string, string>>): string {
  const operaciones = Object.keys(textos).filter((ruta) => !BASE.includes(ruta));
  return [...BASE, ...operaciones.sort()].map((ruta) => textos[ruta]).join('\n\n');
}
