import type { Escritor } from '../../../core/documento/contenido';
import type { Documento, Region } from '../../../core/documento/tipos';
import { escapaXml } from '../../../kits/dom';
import { recorre } from '../pasada';
import { CuadrosDeHoja } from '../texto';
import { bloqueHTML } from './bloques';
import { callaDibujo } from './calla';
import { estiloDe } from './estilo';
import { trozoHTML } from './formula';
import { hojaDeFormulas } from './letras';
import { esSolucion, sumasDeSoluciones } from './solucion';
import { textoHTML } from './texto';

export interface OpcionesHTML {
  /** With questions and without answers. */
  taller?: boolean;
  /** Prints itself once it is there. */
  autoprint?: boolean;
}

const hueco = (cm: number): string => `<span class="raya" style="min-width:${cm}cm"></span>`;

const NOMBRE = `<p class="nombre">Nombre: ${hueco(9)}&nbsp;&nbsp;&nbsp;Fecha: ${hueco(3)}</p>`;

/** How long pictures and fonts get before the page is printed. */
export const PAUSA_IMPRIME = 400;

/** Its mark tells who opened the page that the script was let run. */
const IMPRIME = `<script>window.torvImprime=true;addEventListener('load',function(){setTimeout(function(){print()},${PAUSA_IMPRIME})})</script>`;

/** Regions whose parts belong together. */
const juntas = ({ type }: Region): string => (type.startsWith('lab-') ? 'lab' : type === 'controles' ? type : '');

function bloqueDe(r: Region, partes: readonly string[]): string {
  const clase = juntas(r);
  return clase ? `<div class="reg ${clase}">${partes.join('')}</div>` : partes.join('\n');
}

/** A line or two, for a text that nobody has seen yet. */
const SITIO_MINIMO = 60;

const altoDe = ({ el }: Region): number => (el?.querySelector<HTMLElement>('.torv-tx-body') ?? el)?.offsetHeight ?? 0;

/** Room to write what stood there, as high as that was. */
function sitioPara(regiones: readonly Region[]): string {
  const alto = regiones.reduce((total, r) => total + altoDe(r), 0);
  return `<div class="sitio" style="height:${Math.max(SITIO_MINIMO, alto)}px"></div>`;
}

/** The sheet as a page by itself, which opens in any browser. */
export function toHTML(doc: Documento, { taller = false, autoprint = false }: OpcionesHTML = {}): string {
  const cuadros = new CuadrosDeHoja(doc);
  const soluciones = taller ? sumasDeSoluciones(doc) : new Map<Region, Region[]>();
  const calladas = new Set([...soluciones.values()].flat());
  const escritor: Escritor = {
    formato: taller ? 'taller' : 'html',
    texto: (r) => {
      const sumas = soluciones.get(r);
      const callada = taller && esSolucion(r);
      const hueco = sumas && (callada || sumas.length) ? sitioPara([r, ...sumas]) : '';
      const dentro = callada ? hueco : textoHTML(r, taller) + hueco;
      return dentro && cuadros.pon(r, 'html', `<div class="reg text">${dentro}</div>`, trozoHTML);
    },
    bloque: (b, r) => (calladas.has(r) ? '' : bloqueHTML(b, taller)),
    suyo: (html) => (taller ? callaDibujo(html) : html),
    rotulo: (dice) => `<p class="reg omitida">${escapaXml(dice)}</p>`,
  };
  const titulo = escapaXml(doc.title);
  const cuerpo = recorre(doc, escritor)
    .map(({ r, partes }) => bloqueDe(r, partes))
    .join('\n');
  return [
    '<!DOCTYPE html>',
    '<html lang="es">',
    '<head>',
    '<meta charset="utf-8">',
    '<meta name="viewport" content="width=device-width">',
    `<title>${titulo}</title>`,
    `<link rel="stylesheet" href="${hojaDeFormulas(cuerpo)}">`,
    `<style>${estiloDe(cuerpo)}</style>`,
    '</head>',
    '<body>',
    `<h1>${titulo}${taller ? ' <span class="taller">· taller</span>' : ''}</h1>`,
    ...(taller ? [NOMBRE] : []),
    cuerpo,
    ...(autoprint ? [IMPRIME] : []),
    '</body>',
    '</html>',
    '',
  ].join('\n');
}
