import { CONOCIDOS } from '../../../datos/sitios';

/** In characters: more than any address has. */
const LARGO = 4096;
const UN_MARCO = /^<iframe(?=[\s/>])[\s\S]*<\/iframe\s*>$/i;
const CON_WWW = /^www\.[a-z\d-]+(?:\.[a-z\d-]+)+(?:[/?#]\S*)?$/i;
const CONOCIDA = new RegExp(`^(?:${CONOCIDOS.join('|')})/`, 'i');
const SRC = /<iframe(?=[\s/>])[^>]*?\ssrc\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>"']+))/i;

const ENTIDADES: Record<string, string> = { amp: '&', quot: '"', apos: "'", lt: '<', gt: '>' };

const sinEntidades = (texto: string): string =>
  texto.replace(/&(?:#(\d{1,6})|#x([\da-f]{1,6})|([a-z]+));/gi, (todo, diez?: string, hex?: string, nombre = '') => {
    const codigo = diez ? Number(diez) : hex ? Number.parseInt(hex, 16) : 0;
    if (codigo > 0 && codigo <= 0x10ffff) return String.fromCodePoint(codigo);
    return ENTIDADES[nombre.toLowerCase()] ?? todo;
  });

/** The address inside the code that a site gives for embedding; empty when there is none. */
export function srcDeIframe(texto: string): string {
  if (texto.length > LARGO) return '';
  const [, doble, simple, suelta] = SRC.exec(texto) ?? [];
  const src = sinEntidades(doble ?? simple ?? suelta ?? '').trim();
  return src.startsWith('//') ? `https:${src}` : src;
}

/** The ready address when a text is one web address, or the code to embed one, and nothing more. */
export function urlSuelta(texto: string): string | null {
  const t = texto.trim();
  if (t.length > LARGO) return null;
  if (UN_MARCO.test(t) && t.match(/<iframe(?=[\s/>])/gi)?.length === 1) {
    const src = srcDeIframe(t);
    return /^https?:\/\//i.test(src) ? src : null;
  }
  if (t === '' || /\s/.test(t)) return null;
  if (/^https?:\/\/[^/$.?#]/i.test(t)) return t;
  return CON_WWW.test(t) || CONOCIDA.test(t) ? `https://${t}` : null;
}
