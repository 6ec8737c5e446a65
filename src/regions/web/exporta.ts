import { el, escapaXml } from '../../kits/dom';
import { aSVG, matriz } from '../../kits/qr';

/** What paper and exports show of an embedded page: its name, its address and a code that a phone can read. */
export interface Cartel {
  nombre: string;
  url: string;
}

const LADO = 96;

/** Empty when the address is too long for a code. */
function qr(url: string): string {
  if (!url) return '';
  try {
    return aSVG(matriz(url, 'M'), { escala: 3, margen: 2 });
  } catch {
    return '';
  }
}

const comoImagen = (svg: string): string => `data:image/svg+xml,${encodeURIComponent(svg)}`;

export function cartelPapel({ nombre, url }: Cartel): (HTMLElement | null)[] {
  const codigo = qr(url);
  return [
    codigo ? el('img', { src: comoImagen(codigo), width: LADO, height: LADO, alt: '' }) : null,
    el('div', null, el('b', null, nombre), el('code', null, url)),
  ];
}

export function cartelHTML({ nombre, url }: Cartel): string {
  const codigo = qr(url);
  const imagen = codigo && `<img src="${comoImagen(codigo)}" width="${LADO}" height="${LADO}" alt="">`;
  const caja =
    'display:flex;gap:14px;align-items:center;padding:10px 14px;border:1px solid #ccd3db;border-radius:6px;background:#f7f9fb;font:14px/1.4 sans-serif;break-inside:avoid;overflow-wrap:anywhere';
  const [titulo, direccion] = [escapaXml(nombre), escapaXml(url)];
  return `<div class="reg web" style="${caja}">${imagen}<div><b>${titulo}</b><br><a href="${direccion}">${direccion}</a></div></div>`;
}

/** What would end the place of an address, and begin something else, is written by its number. */
const sinSignos = (url: string, signos: RegExp): string =>
  url.replace(signos, (c) => [...new TextEncoder().encode(c)].map((b) => `%${b.toString(16).toUpperCase()}`).join(''));

export function cartelLatex({ nombre, url }: Cartel): string {
  const titulo = nombre.replace(/[&%$#_{}~^\\]/g, '');
  const direccion = sinSignos(url, /[{}\\^\s]/g).replace(/[%#]/g, '\\$&');
  return `\\noindent\\textbf{${titulo}}: \\url{${direccion}}\n`;
}

export function cartelMarkdown({ nombre, url }: Cartel): string {
  const titulo = nombre.replace(/\s+/g, ' ').replace(/[\\[\]<>`*_]/g, '\\$&');
  return `[${titulo}](${sinSignos(url, /[()<>\\\s]/g)})`;
}
