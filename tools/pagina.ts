import { readFileSync } from 'node:fs';
import type { HtmlTagDescriptor, Plugin } from 'vite';
import { compila } from './compila';
import { pythonArmado } from './python/armado.mjs';

const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };

/** Scripts that stand apart from the modules: each source becomes one classic file of its own. */
const SUELTOS: Record<string, string> = { 'inicio.js': 'src/arranque/inicio.ts' };

// Embedded pages, pictures and Python packages come from wherever the user says; scripts only from here.
const POLITICA = [
  "default-src 'self'",
  "script-src 'self' 'wasm-unsafe-eval'",
  "worker-src 'self' blob:",
  "style-src 'self' 'unsafe-inline'",
  "font-src 'self' data:",
  "img-src 'self' https: http: data: blob:",
  "media-src 'self' https: http: data: blob:",
  "connect-src 'self' https: data: blob:",
  "frame-src 'self' https: http: data: blob:",
  "object-src 'none'",
  "base-uri 'self'",
].join('; ');

/** The page's head (security policy, version, start-up script) and the scripts that stand apart. */
export function pagina(): Plugin {
  let construye = false;
  return {
    name: 'torv-pagina',
    configResolved(config) {
      construye = config.command === 'build';
    },
    configureServer(server) {
      server.middlewares.use(async (peticion, respuesta, sigue) => {
        const entrada = SUELTOS[(peticion.url ?? '').replace(/^\/|\?.*$/g, '')];
        if (!entrada) return sigue();
        respuesta.setHeader('content-type', 'text/javascript; charset=utf-8');
        respuesta.end(await compila(entrada, false));
      });
    },
    async generateBundle() {
      for (const [fileName, entrada] of Object.entries(SUELTOS)) {
        this.emitFile({ type: 'asset', fileName, source: await compila(entrada) });
      }
    },
    transformIndexHtml: {
      order: 'post',
      handler(html) {
        const etiquetas: HtmlTagDescriptor[] = [
          { tag: 'meta', attrs: { name: 'torv-version', content: version } },
          { tag: 'script', attrs: { src: `./inicio.js?v=${version}` } },
        ];
        const python = pythonArmado();
        if (python) etiquetas.unshift({ tag: 'meta', attrs: { name: 'torv-python', content: python.carpeta } });
        if (construye) {
          etiquetas.unshift({ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: POLITICA } });
        }
        const texto = etiquetas.map(({ tag, attrs }) => {
          const atributos = Object.entries(attrs ?? {}).map(([clave, valor]) => `${clave}="${valor}"`);
          return `<${tag} ${atributos.join(' ')}>${tag === 'script' ? '</script>' : ''}`;
        });
        return html.replace('<!-- arranque -->', texto.join('\n    '));
      },
    },
  };
}
