import { build } from 'esbuild';

interface Opciones {
  minify?: boolean;
  /** Names in the source that stand for these texts of code. */
  define?: Record<string, string>;
}

/** Compiles a source and all it imports into the text of one classic script, and names the files that went into it. */
export async function compilaCon(
  entrada: string,
  { minify = true, define = {} }: Opciones = {},
): Promise<{ texto: string; fuentes: string[] }> {
  const { outputFiles, metafile } = await build({
    entryPoints: [entrada],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    charset: 'utf8',
    legalComments: 'none',
    logLevel: 'error',
    metafile: true,
    minify,
    define,
  });
  return { texto: outputFiles[0]!.text, fuentes: Object.keys(metafile.inputs) };
}

/** Its text alone. */
export const compila = async (entrada: string, opciones?: Opciones): Promise<string> =>
  (await compilaCon(entrada, opciones)).texto;
