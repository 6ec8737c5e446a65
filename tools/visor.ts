import { readFile } from 'node:fs/promises';
import type { Plugin } from 'vite';
import { GEOGEBRA } from '../src/datos/sitios';
import { compila } from './compila';

const CARPETA = 'src/ui/visor-geogebra';
const LETRAS = { hojas: 'https://fonts.googleapis.com', ficheros: 'https://fonts.gstatic.com' };

const { sitio, sinWww, ficheros, apps, api, cuentas } = GEOGEBRA;

/** GeoGebra needs code that the program itself forbids: its page has rules of its own, and the sheet stays out of reach. */
const POLITICA = [
  "default-src 'none'",
  `script-src 'self' 'unsafe-inline' 'unsafe-eval' ${sitio} ${sinWww} ${ficheros} ${apps}`,
  `style-src 'self' 'unsafe-inline' ${sitio} ${ficheros} ${LETRAS.hojas}`,
  `font-src data: ${sitio} ${ficheros} ${LETRAS.ficheros}`,
  "img-src 'self' data: blob: https:",
  'media-src data: blob: https:',
  `connect-src data: blob: ${sitio} ${sinWww} ${ficheros} ${api} ${apps} ${cuentas}`,
  `worker-src blob: ${sitio} ${ficheros}`,
  `frame-src ${sitio} ${ficheros}`,
  "object-src 'none'",
  "base-uri 'self'",
  "form-action 'none'",
].join('; ');

/** What the viewer's page is made of, by file name. */
const FICHEROS: Record<string, { tipo: string; da(): Promise<string> }> = {
  'visor-geogebra.html': {
    tipo: 'text/html',
    async da() {
      const meta = `<meta http-equiv="Content-Security-Policy" content="${POLITICA}">`;
      return (await readFile(`${CARPETA}/pagina.html`, 'utf8')).replace('<!-- politica -->', meta);
    },
  },
  'visor-geogebra.css': { tipo: 'text/css', da: () => readFile(`${CARPETA}/estilo.css`, 'utf8') },
  'visor-geogebra.js': { tipo: 'text/javascript', da: () => compila(`${CARPETA}/index.ts`) },
};

/** The page in which GeoGebra runs, beside the program's own. */
export function visor(): Plugin {
  return {
    name: 'torv-visor',
    configureServer(server) {
      server.middlewares.use(async (peticion, respuesta, sigue) => {
        const fichero = FICHEROS[/^\/([^/?]+)/.exec(peticion.url ?? '')?.[1] ?? ''];
        if (!fichero) return sigue();
        respuesta.setHeader('content-type', `${fichero.tipo}; charset=utf-8`);
        respuesta.end(await fichero.da());
      });
    },
    async generateBundle() {
      for (const [fileName, { da }] of Object.entries(FICHEROS)) {
        this.emitFile({ type: 'asset', fileName, source: await da() });
      }
    },
  };
}
