import { build } from 'esbuild';

/** Compiles a source and all it imports into the text of one classic script. */
export async function compila(entrada: string, minify = true): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [entrada],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2022',
    charset: 'utf8',
    legalComments: 'none',
    minify,
    logLevel: 'error',
  });
  return outputFiles[0]!.text;
}
