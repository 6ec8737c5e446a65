import type { InfoSitio } from '../../../core/ajenos';
import { SIN_MARCO } from '../../../datos/sitios';
import { SITIOS } from './sitios';

export { srcDeIframe, urlSuelta } from './suelta';
export { segundos } from './youtube';

const AUDIO = /\.(?:mp3|wav|ogg|oga|m4a|aac|flac|opus)$/i;
const VIDEO = /\.(?:mp4|m4v|webm|ogv|mov)$/i;

const rechaza = (casa: string): boolean => SIN_MARCO.some((s) => casa === s || casa.endsWith(`.${s}`));

function ordinaria(u: URL, url: string): InfoSitio {
  if (/\.pdf$/i.test(u.pathname)) return { url, tipo: 'pdf' };
  if (AUDIO.test(u.pathname)) return { url, tipo: 'media', medio: 'audio' };
  if (VIDEO.test(u.pathname)) return { url, tipo: 'media', medio: 'video' };
  // A frame stays empty for an address with a password in it.
  const enMarco = !rechaza(u.hostname) && !u.username && !u.password;
  return { url, tipo: enMarco ? 'pagina' : 'enlace' };
}

/** What a web address is and how it is put into a page; null when it is none. */
export function analiza(direccion: string): InfoSitio | null {
  const texto = direccion.trim().replace(/^www\./i, 'https://www.');
  if (!URL.canParse(texto)) return null;
  const u = new URL(texto);
  if (u.protocol !== 'https:' && u.protocol !== 'http:') return null;
  const sitio = SITIOS.find((s) => s.casa.test(u.hostname));
  if (!sitio || u.username) return ordinaria(u, texto);
  return { sitio: sitio.clave, ...sitio.lee(u, u.pathname.split('/').filter(Boolean), texto) };
}

/** What an embedded address is called where it cannot be seen. */
export function etiquetaDe(info: InfoSitio | null, titulo = ''): string {
  if (titulo) return titulo;
  if (!info) return 'Página incrustada';
  if (info.tipo === 'pdf') return 'Documento PDF';
  if (info.tipo === 'media') return info.medio === 'audio' ? 'Audio' : 'Vídeo';
  return SITIOS.find((s) => s.clave === info.sitio)?.nombre ?? info.sitio ?? 'Página web';
}
