import { escapaXml } from '../../core/comun/texto';
import type { Region } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import type { BloqueImagen, LecturaDocx } from '../../math/docx';
import { sanitizeHTML } from '../../regions/text/limpia';
import { apartaResto, comienzo } from '../importar';

export interface Traido {
  textos: number;
  imagenes: number;
}

const ANCHO_TEXTO_MAX = 700;
/** Margin and border of a picture's box, both sides together. */
const RELLENO = 8;
const ESPACIO = 16;
/** Of a picture, when nobody tells. */
const ANCHO = 360;
const TABLA = '<table class="torv-tt torv-tt-cientifica">';
const SIN_NAVEGADOR = /^image\/(wmf|emf|tiff)$/;

/** A picture never disappears without a trace. */
function hueco({ mime }: BloqueImagen): string {
  const formato = SIN_NAVEGADOR.exec(mime)?.[1]?.toUpperCase();
  const motivo = formato ? `en formato ${formato}, que el navegador no dibuja` : 'que no se pudo leer';
  return `<p><b>[aquí hay una imagen ${escapaXml(motivo)}]</b></p>`;
}

/**
 * Puts what was read on the sheet, one region below the other from the insertion point, as one step. What stood there
 * makes room.
 */
export function inserta(
  lectura: LecturaDocx,
  nombre: string,
  app: ServiciosApp,
  recorta?: (nota: string) => void,
): Traido {
  const { doc } = app;
  const punto = comienzo(app);
  const traido: Traido = { textos: 0, imagenes: 0 };
  const nuevas: Region[] = [];
  let { x, y } = punto;

  const texto = (html: string): void => {
    const limpio = sanitizeHTML(html.replaceAll('<table>', TABLA), { externo: true, recorta });
    const region = doc.add({ type: 'text', x: punto.x, y, html: limpio, caja: 'pagina' }, { select: false });
    if (Number.isFinite(region.x)) x = region.x;
    y += Math.max(40, region.el?.offsetHeight || 120) + ESPACIO;
    traido.textos++;
    nuevas.push(region);
  };
  const imagen = ({ img, ancho, numero }: BloqueImagen): void => {
    if (!img) return;
    const w = Math.min(ANCHO_TEXTO_MAX, ancho || ANCHO, img.w || ANCHO);
    const h = Math.round((w * img.h) / Math.max(1, img.w));
    const alt = numero === undefined ? '' : `Ecuación de MathType ${numero}`;
    const caja = { w: w + RELLENO, h: h + RELLENO };
    const datos = { type: 'image', x, y, ...caja, src: img.src, nw: img.w, nh: img.h, alt };
    nuevas.push(doc.add(datos, { select: false }));
    y += caja.h + ESPACIO;
    traido.imagenes++;
  };

  doc.history.batch(`Abrir «${nombre}»`, () => {
    for (const bloque of lectura.bloques) {
      if (bloque.tipo === 'html') texto(bloque.html);
      else if (bloque.img) imagen(bloque);
      else if (!bloque.mathtype) texto(hueco(bloque));
    }
    apartaResto(doc, nuevas, punto.y, y);
  });
  app.sheet.clearCrosshair();
  if (nuevas[0]) app.sheet.scrollToRegion(nuevas[0]);
  return traido;
}
