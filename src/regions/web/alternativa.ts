import type { InfoSitio } from '../../core/ajenos';
import { el } from '../../kits/dom';
import { icono } from '../base/piezas';
import type { Tarjeta } from './datos';

const DE_SITIO: Record<string, string> = {
  youtube: 'Es un canal o una búsqueda de YouTube, no un vídeo. Ábrelo aparte o pega la dirección de un vídeo:',
  onedrive:
    'Un enlace de compartir de OneDrive no se deja ver dentro de otra página. En Word para la web: Archivo › Compartir › Insertar (en OneDrive: el archivo › Insertar), copia el código y pégalo aquí. O descarga el .docx y suéltalo en la hoja: entra entero. Mientras, ábrelo aparte:',
};
const PROHIBE = 'Este sitio no se deja ver dentro de la hoja (pide iniciar sesión o lo prohíbe). Ábrelo aparte:';
const PDF = 'Los PDF no se ven dentro de la hoja. Ábrelo aparte:';
const SIN_RED = 'Sin conexión a internet: se verá aquí al volver la conexión.';
const VIDEO = 'Ver el vídeo en YouTube (se abre aparte)';

/** What a card needs besides the address. */
interface Contenido {
  info: InfoSitio;
  nombre: string;
  url: string;
  abre(): void;
}

function explica(clase: Tarjeta, { sitio, tipo }: InfoSitio): string {
  if (clase === 'sin-red') return SIN_RED;
  if (clase === 'pdf') return PDF;
  return (tipo === 'enlace' && DE_SITIO[sitio ?? '']) || PROHIBE;
}

const ICONOS = { pdf: 'fa-regular fa-file-pdf', enlace: 'fa-solid fa-link', 'sin-red': 'fa-solid fa-wifi' };

function deEnlace(clase: Exclude<Tarjeta, 'archivo'>, { info, nombre, url, abre }: Contenido): HTMLElement {
  return el(
    'div',
    { class: 'torv-web-tarjeta' },
    icono(ICONOS[clase]),
    el('b', null, nombre),
    el('p', null, explica(clase, info)),
    el('code', { title: url }, url),
    el('button', { type: 'button', class: 'torv-btn', onclick: abre }, 'Abrir aparte'),
  );
}

function deVideo({ info, abre }: Contenido): HTMLElement {
  return el(
    'div',
    { class: 'torv-web-video' },
    info.miniatura &&
      el('img', { src: info.miniatura, alt: 'Miniatura del vídeo', referrerpolicy: 'no-referrer', loading: 'lazy' }),
    el('button', { type: 'button', title: VIDEO, 'aria-label': VIDEO, onclick: abre }, icono('fa-solid fa-play')),
    el(
      'p',
      null,
      'YouTube no reproduce dentro de una hoja abierta como archivo (exige saber desde qué sitio se incrusta). Pulsa para verlo aparte, o abre Torvaly instalado o desde su dirección web, y el vídeo se verá aquí.',
    ),
  );
}

export const alternativa = (clase: Tarjeta, contenido: Contenido): HTMLElement =>
  clase === 'archivo' ? deVideo(contenido) : deEnlace(clase, contenido);
