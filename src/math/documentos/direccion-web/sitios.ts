import type { InfoSitio } from '../../../core/ajenos';
import { GEOGEBRA } from '../../../datos/sitios';
import { materialDe } from '../geogebra/material';
import { deYoutube } from './youtube';

/** The path of an address in its parts, and the address as it was written. */
type Lee = (u: URL, partes: string[], texto: string) => Omit<InfoSitio, 'sitio'>;

const pagina = (url: string): Omit<InfoSitio, 'sitio'> => ({ url, tipo: 'pagina' });
const enlace = (url: string): Omit<InfoSitio, 'sitio'> => ({ url, tipo: 'enlace' });

const geogebra: Lee = (_u, _p, texto) => {
  const id = materialDe(texto);
  return pagina(id ? `${GEOGEBRA.sitio}/material/iframe/id/${id}` : texto);
};

/** «es/simulations/projectile-motion» is the sheet about a simulation; the simulation stands elsewhere. */
const phet: Lee = (u, partes, texto) => {
  const i = partes.findIndex((p) => p === 'simulations' || p === 'simulation');
  const nombre = partes[i + 1];
  if (i < 0 || !nombre || nombre === 'legacy' || nombre === 'filter') return pagina(texto);
  const idioma = /^[a-z]{2}(?:_[A-Z]{2})?$/.test(partes[0] ?? '') ? partes[0] : 'es';
  return pagina(`${u.origin}/sims/html/${nombre}/latest/${nombre}_${idioma}.html`);
};

const desmos: Lee = (u, [clase = '', id], texto) => {
  if (!id || !['calculator', 'geometry', '3d'].includes(clase) || u.searchParams.has('embed')) return pagina(texto);
  return pagina(`${u.origin}/${clase}/${id}?embed`);
};

const drive: Lee = (u, partes, texto) => {
  const deArchivo = partes.indexOf('d') + 1;
  const id = deArchivo > 0 ? partes[deArchivo] : u.searchParams.get('id');
  const carpeta = partes[partes.indexOf('folders') + 1];
  if (u.pathname.endsWith('/preview') || u.pathname.startsWith('/embeddedfolderview')) return pagina(texto);
  if (partes.includes('folders') && carpeta) return pagina(`${u.origin}/embeddedfolderview?id=${carpeta}#grid`);
  return id ? pagina(`${u.origin}/file/d/${id}/preview`) : enlace(texto);
};

/** What is published, or a form, is made to be seen by everybody; the rest has a quiet view without its tools. */
const docs: Lee = (u, partes, texto) => {
  const [clase = '', d, id] = partes;
  if (clase === 'forms') {
    if (!partes.includes('viewform') || u.searchParams.has('embedded')) return pagina(texto);
    return pagina(`${u.origin}${u.pathname}?embedded=true`);
  }
  if (d !== 'd' || !id) return enlace(texto);
  return id === 'e' || partes[3] === 'preview' ? pagina(texto) : pagina(`${u.origin}/${clase}/d/${id}/preview`);
};

/** A notebook that stands in a public place can be read where it is; one in somebody's folder asks for a login. */
const cuaderno: Lee = (u, [donde], texto) =>
  donde === 'github' || donde === 'gist' ? pagina(`https://nbviewer.org${u.pathname}`) : enlace(texto);

const vimeo: Lee = (u, partes, texto) => {
  if (u.hostname.startsWith('player.')) return { url: texto, tipo: 'video' };
  const i = partes.findIndex((p) => /^\d+$/.test(p));
  if (i < 0) return enlace(texto);
  const clave = /^[\da-f]+$/.test(partes[i + 1] ?? '') ? `?h=${partes[i + 1]}` : '';
  return { url: `https://player.vimeo.com/video/${partes[i]}${clave}`, tipo: 'video' };
};

const onedrive: Lee = (u, _p, texto) =>
  u.pathname.startsWith('/embed') || /[?&]action=embedview/i.test(u.search) ? pagina(texto) : enlace(texto);

/** The narrow form fits a box on a sheet. */
const wikipedia: Lee = (u, _p, texto) => {
  const [idioma, segundo] = u.hostname.split('.');
  const estrecha = segundo === 'm' || idioma === 'www';
  return pagina(estrecha ? texto : `https://${idioma}.m.wikipedia.org${u.pathname}${u.search}${u.hash}`);
};

interface Sitio {
  clave: string;
  /** As labels call it. */
  nombre: string;
  casa: RegExp;
  lee: Lee;
}

export const SITIOS: readonly Sitio[] = [
  { clave: 'youtube', nombre: 'YouTube', casa: /^youtu\.be$|(?:^|\.)youtube(?:-nocookie)?\.com$/, lee: deYoutube },
  { clave: 'vimeo', nombre: 'Vimeo', casa: /(?:^|\.)vimeo\.com$/, lee: vimeo },
  { clave: 'geogebra', nombre: 'GeoGebra', casa: /^(?:www\.)?geogebra\.org$|^ggbm\.at$/, lee: geogebra },
  { clave: 'phet', nombre: 'PhET', casa: /^phet\.colorado\.edu$/, lee: phet },
  { clave: 'desmos', nombre: 'Desmos', casa: /^(?:www\.)?desmos\.com$/, lee: desmos },
  { clave: 'drive', nombre: 'Google Drive', casa: /^drive\.google\.com$/, lee: drive },
  { clave: 'docs', nombre: 'Documento de Google', casa: /^docs\.google\.com$/, lee: docs },
  { clave: 'colab', nombre: 'Cuaderno de Colab', casa: /^colab\.research\.google\.com$/, lee: cuaderno },
  { clave: 'onedrive', nombre: 'OneDrive', casa: /^1drv\.ms$|^onedrive\.live\.com$|\.sharepoint\.com$/, lee: onedrive },
  { clave: 'wikipedia', nombre: 'Wikipedia', casa: /(?:^|\.)wikipedia\.org$/, lee: wikipedia },
];
