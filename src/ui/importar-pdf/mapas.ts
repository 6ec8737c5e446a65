/**
 * Loads the character maps of pdfjs-dist at once, as data addresses, and keys them by bare file
 * name.
 */
const mapas = import.meta.glob('/node_modules/pdfjs-dist/cmaps/*.bcmap', {
  query: '?url&inline',
  import: 'default',
  eager: true,
}) as Record<string, string>;

/** Character maps by their file names. */
export const MAPAS: ReadonlyMap<string, string> = new Map(
  Object.entries(mapas).map(([ruta, datos]) => [ruta.replace(/^.*\//, ''), datos]),
);
