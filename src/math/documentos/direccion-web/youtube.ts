import type { InfoSitio } from '../../../core/ajenos';
import { YOUTUBE } from '../../../datos/sitios';

const ID_YT = /^[\w-]{11}$/;
const ANTES_DEL_ID = new Set(['embed', 'shorts', 'live', 'v', 'e']);

/** A moment of a video in seconds, as people and addresses write it: 90, 1:30, 1m30s. */
export function segundos(texto: string | null | undefined): number {
  const t = texto?.trim() ?? '';
  if (/^\d+$/.test(t)) return Number(t);
  if (/^\d+(?::\d{1,2}){1,2}$/.test(t)) return t.split(':').reduce((suma, parte) => suma * 60 + Number(parte), 0);
  const [, h = 0, m = 0, s = 0] = /^(?:(\d+)h)?(?:(\d+)m)?(?:(\d+)s)?$/.exec(t) ?? [];
  return Number(h) * 3600 + Number(m) * 60 + Number(s);
}

function idDe({ hostname, searchParams }: URL, [primero = '', segundo = '']: string[]): string {
  if (hostname === 'youtu.be') return primero;
  return ANTES_DEL_ID.has(primero) ? segundo : (searchParams.get('v') ?? '');
}

/** A video, or a list of them, in the service's player; null for its other pages. */
function reproductor(u: URL, id: string): InfoSitio | null {
  const lista = u.searchParams.get('list');
  const sinVideo = !ID_YT.test(id);
  if (sinVideo && !lista) return null;
  const marca = new URLSearchParams(u.hash.slice(1)).get('t');
  const desde = segundos(u.searchParams.get('t') ?? u.searchParams.get('start') ?? marca);
  const hasta = segundos(u.searchParams.get('end'));
  const datos = [
    desde > 0 && `start=${desde}`,
    hasta > desde && `end=${hasta}`,
    lista && `list=${encodeURIComponent(lista)}`,
  ].filter(Boolean);
  const casa = u.hostname.endsWith('youtube-nocookie.com') ? YOUTUBE.sinCookies : YOUTUBE.sitio;
  const url = `${casa}/embed/${sinVideo ? 'videoseries' : id}${datos.length > 0 ? `?${datos.join('&')}` : ''}`;
  const info: InfoSitio = { url, sitio: 'youtube', tipo: 'video' };
  return sinVideo ? info : { ...info, id, miniatura: `${YOUTUBE.miniaturas}/vi/${id}/hqdefault.jpg` };
}

export function deYoutube(u: URL, partes: string[], texto: string): InfoSitio {
  return reproductor(u, idDe(u, partes)) ?? { url: texto, sitio: 'youtube', tipo: 'enlace' };
}
