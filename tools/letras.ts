import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Plugin } from 'vite';
import type { LetrasSueltas } from '../src/datos/letras-sin-red';

const ANTIGUA = /,\s*url\([^)]+\.(?:woff|ttf)\)\s*format\(["']?\w+["']?\)/g;

/** The fonts that come with the first letter that needs them. Their folder carries their version: they are kept for good. */
function sueltas(): LetrasSueltas {
  const hoja = readFileSync('src/css/letras.css', 'utf8');
  const todas = createHash('sha256');
  const archivos = Array.from(hoja.matchAll(/url\("(@[^"]+\/([\w-]+\.woff2))"\)/g), ([, ruta, nombre]) => {
    const datos = readFileSync(`node_modules/${ruta}`);
    todas.update(datos);
    const sri = `sha384-${createHash('sha384').update(datos).digest('base64')}`;
    return { nombre: nombre!, bytes: datos.length, sri };
  });
  return { carpeta: `letras/${todas.digest('hex').slice(0, 12)}/`, archivos };
}

/**
 * Ships each typeface as woff2 alone, which every browser that runs the program reads, and those of the font list in a
 * folder of their own.
 */
export function letras(): Plugin {
  return {
    name: 'torv-letras',
    apply: 'build',
    enforce: 'post',
    config() {
      const suyas = sueltas();
      const nombres = new Set(suyas.archivos.map(({ nombre }) => nombre));
      const assetFileNames = ({ names: [nombre = ''] }: { names: string[] }): string =>
        nombres.has(nombre) ? `${suyas.carpeta}[name][extname]` : 'assets/[name]-[hash][extname]';
      return {
        define: { TORV_LETRAS: JSON.stringify(suyas) },
        build: { rollupOptions: { output: { assetFileNames } } },
      };
    },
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
