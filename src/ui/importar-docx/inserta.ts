import { escapaXml } from '../../core/comun/texto';
import type { Region, RegionRecord } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import type { BloqueImagen, LecturaDocx } from '../../math/documentos/docx';
import { porTurnos } from '../../regions/base/por-turnos';
import { enPartes, sanitizeHTML } from '../../regions/text/limpia';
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
 * makes room. A long document comes in turns: `espera` runs when it does. Null when the user took it back meanwhile.
 */
export async function inserta(
  lectura: LecturaDocx,
  nombre: string,
  app: ServiciosApp,
  recorta?: (nota: string) => void,
  espera?: () => void,
): Promise<Traido | null> {
  const { doc } = app;
  const punto = comienzo(app);
  const traido: Traido = { textos: 0, imagenes: 0 };
  const nuevas: Region[] = [];
  let { x, y } = punto;

  const pon = (datos: RegionRecord): Region => {
    const region = doc.add(datos, { select: false });
    nuevas.push(region);
    if (nuevas.length > 1) return region;
    app.sheet.clearCrosshair();
    app.sheet.scrollToRegion(region);
    return region;
  };
  const texto = (sucio: string): void => {
    const html = sanitizeHTML(sucio, { externo: true, recorta });
    const region = pon({ type: 'text', x: punto.x, y, html, caja: 'pagina' });
    if (Number.isFinite(region.x)) x = region.x;
    y += Math.max(40, region.el?.offsetHeight || 120) + ESPACIO;
    traido.textos++;
  };
  const imagen = ({ img, ancho, numero }: BloqueImagen): void => {
    if (!img) return;
    const w = Math.min(ANCHO_TEXTO_MAX, ancho || ANCHO, img.w || ANCHO);
    const h = Math.round((w * img.h) / Math.max(1, img.w));
    const alt = numero === undefined ? '' : `Ecuación de MathType ${numero}`;
    const caja = { w: w + RELLENO, h: h + RELLENO };
    pon({ type: 'image', x, y, ...caja, src: img.src, nw: img.w, nh: img.h, alt });
    y += caja.h + ESPACIO;
    traido.imagenes++;
  };
  function* piezas(): Generator<() => void> {
    for (const bloque of lectura.bloques) {
      if (bloque.tipo === 'imagen' && bloque.img) yield () => imagen(bloque);
      else if (bloque.tipo === 'html' || !bloque.mathtype) {
        const html = bloque.tipo === 'html' ? bloque.html : hueco(bloque);
        for (const parte of enPartes(html.replaceAll('<table>', TABLA))) yield () => texto(parte);
      }
      yield () => apartaResto(doc, nuevas, punto.y, y);
    }
  }
  return (await porTurnos(doc, `Abrir «${nombre}»`, piezas(), espera)) ? traido : null;
}
