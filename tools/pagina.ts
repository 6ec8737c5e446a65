import { existsSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { HtmlTagDescriptor, Plugin } from 'vite';
import { compila } from './compila';
import { pythonArmado } from './python/armado.mjs';
import { versionDeFuentes } from './version';

const version = versionDeFuentes();

const INICIO = 'src/arranque/inicio.ts';
const SERVICIO = 'src/workers/sw.ts';

// Embedded pages, pictures and Python packages come from wherever the user says; scripts only from here.
const POLITICA = [
  "default-src 'self'",
  "script-src 'self' 'wasm-unsafe-eval'",
  "worker-src 'self' blob:",
  // a page of text that is printed brings the typesetter's rules along
  "style-src 'self' 'unsafe-inline' data:",
  "font-src 'self' data:",
  "img-src 'self' https: http: data: blob:",
  "media-src 'self' https: http: data: blob:",
  "connect-src 'self' https: data: blob:",
  "frame-src 'self' https: http: data: blob:",
  "object-src 'none'",
  "base-uri 'self'",
].join('; ');

function etiquetas(construye: boolean): HtmlTagDescriptor[] {
  const meta = (attrs: Record<string, string>) => ({ tag: 'meta', attrs });
  const python = pythonArmado();
  return [
    ...(construye ? [meta({ 'http-equiv': 'Content-Security-Policy', content: POLITICA })] : []),
    ...(python ? [meta({ name: 'torv-python', content: python.carpeta })] : []),
    meta({ name: 'torv-version', content: version }),
    { tag: 'script', attrs: { src: `./inicio.js?v=${version}` } },
  ];
}

function escribe({ tag, attrs }: HtmlTagDescriptor): string {
  const atributos = Object.entries(attrs ?? {}).map(([clave, valor]) => `${clave}="${valor}"`);
  return `<${tag} ${atributos.join(' ')}>${tag === 'script' ? '</script>' : ''}`;
}

/**
 * What the service worker keeps from the first visit on: the program without the runtime, the narration, the fonts that few
 * choose and the character maps of PDFs in Chinese, Japanese and Korean.
 */
function propios(dist: string): string[] {
  return readdirSync(dist, { recursive: true, withFileTypes: true })
    .filter((entrada) => entrada.isFile())
    .map(({ parentPath, name }) => join(parentPath, name).slice(join(dist, '/').length).replaceAll('\\', '/'))
    .filter((ruta) => !/^(python\/|letras\/|assets\/(?:video_voz\/|mapas-)|sw\.js$)/.test(ruta))
    .sort();
}

/**
 * The page's head (security policy, version, start-up script) and the scripts that stand apart from the modules.
 * The service worker's source reads the constants `SW_VERSION` (text), `SW_PROPIOS` (addresses relative to the page) and
 * `SW_AJENOS` (hosts of the optional Python packages).
 */
export function pagina(): Plugin {
  let construye = false;
  return {
    name: 'torv-pagina',
    configResolved(config) {
      construye = config.command === 'build';
    },
    configureServer(server) {
      server.middlewares.use(async (peticion, respuesta, sigue) => {
        if (!/^\/inicio\.js(\?|$)/.test(peticion.url ?? '')) return sigue();
        respuesta.setHeader('content-type', 'text/javascript; charset=utf-8');
        respuesta.end(await compila(INICIO, { minify: false, define: { SW_HAY: 'false' } }));
      });
    },
    async generateBundle() {
      const source = await compila(INICIO, { define: { SW_HAY: String(existsSync(SERVICIO)) } });
      this.emitFile({ type: 'asset', fileName: 'inicio.js', source });
    },
    async writeBundle({ dir }) {
      if (!dir || !existsSync(SERVICIO)) return;
      const paquetes = pythonArmado()?.paquetes;
      const define = {
        SW_VERSION: JSON.stringify(version),
        SW_PROPIOS: JSON.stringify(propios(dir)),
        SW_AJENOS: JSON.stringify(paquetes ? [new URL(paquetes).host] : []),
      };
      writeFileSync(join(dir, 'sw.js'), await compila(SERVICIO, { define }));
    },
    transformIndexHtml: {
      order: 'post',
      handler: (html) => html.replace('<!-- arranque -->', etiquetas(construye).map(escribe).join('\n    ')),
    },
  };
}
