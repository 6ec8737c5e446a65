import { GEOGEBRA } from '../../../datos/sitios';

export const RE_ID = /^[A-Za-z\d]{4,20}$/;
const RUTAS_MATERIAL = new Set('m classic calculator graphing geometry 3d cas probability notes material'.split(' '));
const CON_ESQUEMA = /^[a-z][a-z\d+.-]*:\/\//i;

function idEnRuta(partes: readonly string[]): string | undefined {
  const trasId = partes.indexOf('id') + 1;
  if (partes[0] === 'material' && trasId > 0) return partes[trasId];
  return RUTAS_MATERIAL.has(partes[0] ?? '') ? partes[1] : undefined;
}

/** The published construction that an address leads to, or null. */
export function materialDe(direccion: unknown): string | null {
  const texto = String(direccion ?? '').trim();
  const entera = CON_ESQUEMA.test(texto) ? texto : `https://${texto}`;
  if (!texto || !URL.canParse(entera)) return null;
  const u = new URL(entera);
  if (u.protocol !== 'https:' && u.protocol !== 'http:') return null;
  const casa = u.hostname.replace(/^www\./, '');
  const partes = u.pathname.split('/').filter(Boolean);
  const corto = casa === GEOGEBRA.corto;
  if (!corto && casa !== GEOGEBRA.nombre) return null;
  const id = corto ? partes[0] : (idEnRuta(partes) ?? u.searchParams.get('id'));
  return id && RE_ID.test(id) ? id : null;
}
