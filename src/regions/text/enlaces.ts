import { TORV } from '../../torv';
import { guardaRango, ordena, restauraGuardado } from './alcance';
import { elementoDe } from './kit/atomos';
import { rangoActual } from './kit/seleccion';
import { desenvuelve, RE_ENLACE } from './limpia';
import type { TextRegion } from './region';

const dice = (texto: string, tipo: 'ok' | 'warn'): void => void TORV.App?.toast(texto, { tipo });

/** «es.wikipedia.org/wiki/Onda», as people copy it or type it over the beginning that the dialog offers. */
const SIN_ESQUEMA = /^[\w-]+(?:\.[\w-]+)+(?:[/?#]|$)/;

/** An address as the text keeps it: blanks and apostrophes written out. Null, and told, when it cannot be kept. */
function direccion(escrita: string): string | null {
  const completa = escrita.trim().replace(SIN_ESQUEMA, 'https://$&');
  const url = completa.replaceAll("'", '%27').replaceAll('"', '%22').replace(/\s/g, '%20');
  if (RE_ENLACE.test(url)) return url;
  const https = /^https:\/\//i.test(url);
  dice(
    https && url.length > 500
      ? 'Esa dirección es demasiado larga: caben 500 caracteres.'
      : 'Solo se admiten enlaces https://',
    'warn',
  );
  return null;
}

export function abreEnlace(a: HTMLAnchorElement): void {
  if (!/^https:\/\//i.test(a.href)) {
    dice('Ese enlace no empieza por https://: no se abre.', 'warn');
    return;
  }
  try {
    // it answers null also when it worked, since the new window may know nothing of this one
    window.open(a.href, '_blank', 'noopener,noreferrer');
  } catch {
    dice('No se pudo abrir el enlace.', 'warn');
  }
}

/** The link at the caret. */
export function enlaceEnCursor(r: TextRegion): HTMLAnchorElement | null {
  const a = elementoDe(rangoActual(r.cuerpo)?.startContainer ?? null)?.closest<HTMLAnchorElement>('a[href]') ?? null;
  return a && r.cuerpo.contains(a) ? a : null;
}

function corrige(r: TextRegion, a: HTMLAnchorElement, respuesta: string): void {
  if (!respuesta.trim()) {
    desenvuelve(a);
    r.onInput();
    dice('Enlace quitado: el texto se queda.', 'ok');
    return;
  }
  const url = direccion(respuesta);
  if (!url) return;
  a.href = url;
  a.removeAttribute('title');
  r.onInput();
}

function enlaza(r: TextRegion, respuesta: string): void {
  const url = direccion(respuesta);
  if (!url) return;
  restauraGuardado(r);
  const rango = rangoActual(r.cuerpo);
  if (rango?.collapsed) {
    const a = document.createElement('a');
    a.href = url;
    a.textContent = url.replace(/^https:\/\/(?:www\.)?|\/$/gi, '');
    r.insertaHTML(a.outerHTML);
  } else ordena('createLink', url);
  guardaRango(r);
  r.onInput();
}

/** Makes a link of what is chosen, or changes the one at the caret. */
export async function pideEnlace(r: TextRegion): Promise<void> {
  const app = TORV.App;
  if (!app) return;
  guardaRango(r);
  const a = enlaceEnCursor(r);
  const respuesta = await app.prompt(
    a
      ? {
          title: 'Editar el enlace',
          label: 'Dirección del enlace (déjala VACÍA para quitar el enlace):',
          value: a.getAttribute('href') ?? '',
        }
      : { title: 'Enlace', label: 'Dirección (debe empezar por https://):', value: 'https://' },
  );
  if (respuesta === null) return;
  if (a && r.cuerpo.contains(a)) corrige(r, a, respuesta);
  else if (respuesta.trim()) enlaza(r, respuesta);
}
