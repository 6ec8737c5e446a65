import { deEstricta } from '../../math/sin-red/direccion';

/** What a request is answered with. */
export type Trato =
  | { clase: 'navegador' }
  | { clase: 'estricta'; destino: string }
  | { clase: 'red' }
  | { clase: 'biblioteca' }
  | { clase: 'voz' }
  | { clase: 'propia'; documento: boolean };

export interface Peticion {
  method: string;
  url: string;
  mode: string;
  cache: string;
}

/** The first rule that fits. `ajenos`: hosts that serve the runtime's optional packages. */
export function decide(p: Peticion, pagina: URL, ajenos: readonly string[]): Trato {
  const url = new URL(p.url);
  const propia = url.origin === pagina.origin;
  const ruta = url.pathname;
  // Videos are asked for by pieces and are large.
  if (p.method !== 'GET' || /\.mp4$/i.test(ruta)) return { clase: 'navegador' };
  const destino = propia ? deEstricta(ruta, ajenos, pagina) : null;
  if (destino) return { clase: 'estricta', destino };
  // They never change: their addresses carry their version.
  const biblioteca = propia
    ? /\/(?:python|letras)\/[0-9a-f]+\//.test(ruta)
    : url.protocol === 'https:' && ajenos.includes(url.host);
  if (biblioteca) return { clase: p.cache === 'no-store' ? 'red' : 'biblioteca' };
  if (!propia) return { clase: 'navegador' };
  if (/\/assets\/video_voz\/[^/]+\.mp3$/i.test(ruta)) return { clase: 'voz' };
  return { clase: 'propia', documento: p.mode === 'navigate' || /(\/|\.html?)$/i.test(ruta) };
}
