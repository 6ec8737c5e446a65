import { aBase64 } from '../../../kits/comun';
import { esGgb, MAX_GGB } from './registro';

const MIB = 1_048_576;
/** In bytes: a file of this size still fits once it is text. */
const MAX_BYTES = MAX_GGB * 0.74;

/** A construction that somebody chose or dropped, as the sheet keeps it. */
export async function leeArchivo(file: File | null | undefined): Promise<string> {
  if (!file) throw new Error('No llegó ningún archivo.');
  const { name, size } = file;
  if (!/\.ggb$/i.test(name)) throw new Error(`«${name}» no es un archivo de GeoGebra (.ggb).`);
  if (size > MAX_BYTES) {
    throw new Error(`El archivo pesa demasiado (${Math.round(size / MIB)} MB): el máximo es 8 MB.`);
  }
  const bytes = await file.arrayBuffer().catch((cause: unknown) => {
    throw new Error(`No se pudo leer «${name}».`, { cause });
  });
  const ggb = aBase64(new Uint8Array(bytes));
  if (!esGgb(ggb)) throw new Error(`«${name}» no parece un archivo de GeoGebra válido (un .ggb es un ZIP).`);
  return ggb;
}
