import type { Plugin } from 'vite';

const ANTIGUA = /,\s*url\([^)]+\.(?:woff|ttf)\)\s*format\(["']?\w+["']?\)/g;

/** Ships each typeface as woff2 alone: every browser that runs the program reads it. */
export function soloWoff2(): Plugin {
  return {
    name: 'torv-letras',
    apply: 'build',
    enforce: 'post',
    generateBundle(_, paquete) {
      for (const [nombre, salida] of Object.entries(paquete)) {
        if (/\.(woff|ttf)$/.test(nombre)) delete paquete[nombre];
        else if (salida.type === 'asset' && nombre.endsWith('.css')) {
          salida.source = String(salida.source).replace(ANTIGUA, '');
        }
      }
    },
  };
}
