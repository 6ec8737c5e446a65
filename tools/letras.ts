import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Plugin, Rollup } from 'vite';
import { archivoDe, type Cara } from '../src/datos/letras-disco';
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

const valor = (regla: string, propiedad: string): string =>
  new RegExp(`${propiedad}:\\s*([^;}]+)`).exec(regla)?.[1]?.replace(/["']/g, '') ?? '';

/** The fonts of a style sheet with their files inside, by family: exports read them there when the page is on disk. */
function porFamilia(hoja: string, archivos: ReadonlyMap<string, Rollup.OutputAsset>): Map<string, Cara[]> {
  const caras = new Map<string, Cara[]>();
  for (const [regla] of hoja.matchAll(/@font-face\s*\{[^}]*\}/g)) {
    const archivo = archivos.get(/([^/(]+\.woff2)/.exec(regla)?.[1] ?? '');
    if (!archivo) throw new Error(`A font without its file: ${regla}`);
    const familia = valor(regla, 'font-family');
    const cara: Cara = {
      familia,
      peso: valor(regla, 'font-weight') || '400',
      postura: valor(regla, 'font-style') || 'normal',
      rango: valor(regla, 'unicode-range'),
      src: `data:font/woff2;base64,${Buffer.from(archivo.source).toString('base64')}`,
    };
    caras.set(familia, [...(caras.get(familia) ?? []), cara]);
  }
  return caras;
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
      const archivos = new Map<string, Rollup.OutputAsset>();
      for (const [nombre, salida] of Object.entries(paquete)) {
        if (salida.type === 'asset' && nombre.endsWith('.woff2')) archivos.set(basename(nombre), salida);
        if (/\.(woff|ttf)$/.test(nombre)) delete paquete[nombre];
        else if (salida.type === 'asset' && nombre.endsWith('.css')) {
          salida.source = String(salida.source).replace(ANTIGUA, '');
        }
      }
      for (const [nombre, salida] of Object.entries(paquete)) {
        if (salida.type !== 'asset' || !nombre.endsWith('.css')) continue;
        for (const [familia, caras] of porFamilia(String(salida.source), archivos)) {
          const archivo = archivoDe(familia);
          const texto = JSON.stringify(JSON.stringify(caras));
          const source = `(self.TORV_GEMELOS??={})[${JSON.stringify(basename(archivo))}]=${texto};\n`;
          this.emitFile({ type: 'asset', fileName: `${archivo}.js`, source });
        }
      }
    },
  };
}
