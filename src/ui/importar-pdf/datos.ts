/** Files that the PDF reader asks for now and then, as data addresses: opened from disk the page can fetch none. */
type Ficheros = Record<string, () => Promise<string>>;

const FICHEROS: Ficheros = {
  ...(import.meta.glob('/node_modules/pdfjs-dist/standard_fonts/*.{pfb,ttf}', {
    query: '?url&inline',
    import: 'default',
  }) as Ficheros),
  ...(import.meta.glob('/node_modules/pdfjs-dist/wasm/*.wasm', {
    query: '?url&inline',
    import: 'default',
  }) as Ficheros),
};

const porNombre = new Map(Object.entries(FICHEROS).map(([ruta, carga]) => [ruta.replace(/^.*\//, ''), carga]));

async function direccion(nombre: string): Promise<string | undefined> {
  const carga = porNombre.get(nombre);
  if (carga) return carga();
  // those of Chinese, Japanese and Korean come together
  const { MAPAS } = await import('./mapas');
  return MAPAS.get(nombre);
}

/** Hands the PDF reader its own files. */
export class Datos {
  async fetch({ filename }: { filename: string }): Promise<Uint8Array> {
    const datos = await direccion(filename);
    if (!datos) throw new Error(`El lector de PDF pide «${filename}», que no está.`);
    return Uint8Array.from(atob(datos.slice(datos.indexOf(',') + 1)), (c) => c.charCodeAt(0));
  }
}
