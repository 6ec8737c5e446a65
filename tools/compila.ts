import { build } from 'esbuild';

interface Opciones {
  minify?: boolean;
  /** Names in the source that stand for these texts of code. */
  define?: Record<string, string>;
}

/** Compiles a source and all it imports into the text of one classic script. */
export async function compila(entrada: string, { minify = true, define = {} }: Opciones = {}): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [entrada],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    charset: 'utf8',
    legalComments: 'none',
    logLevel: 'error',
    minify,
    define,
  });
  return outputFiles[0]!.text;
}
