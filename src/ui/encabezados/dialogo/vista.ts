/*
 * Previews the draft on two pages. The pages are built once in their real size and shrunk by CSS,
 * so the bands are drawn with the sheet's own measures. Each repaint, whatever its scope, refills
 * both pages and their captions.
 */
import type { Hf, Lugar, Margenes } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { banda, fechaHoy, type Luz } from '../banda';
import { reparteTodas } from '../reparto';
import type { Borrador, Seccion } from './estado';

/** The column of the preview, and how high a page may be for two of them to be seen. */
const ANCHO = 250;
const ALTO = 300;

export interface Papel {
  w: number;
  h: number;
  mg: Margenes;
  altos: Record<Lugar, number>;
  luz: Luz;
  titulo: string;
}

/** Grey bars that stand for what is written on the page. */
function renglones({ w, h, mg }: Papel): HTMLElement[] {
  // At most 14 bars, 44 px apart. On a page 600 px high with margins of 96, they start at 122 and
  // may not pass 484, which leaves 9.
  const tops = Array.from({ length: 14 }, (_, r) => mg.arriba + 26 + 44 * r).filter((y) => y <= h - mg.abajo - 20);
  const ancho = w - mg.izq - mg.der;
  // Every fourth bar is shorter, like the last line of a paragraph.
  return tops.map((top, r) =>
    el('div', {
      class: 'torv-hfm-renglon',
      style: { top: `${top}px`, left: `${mg.izq}px`, width: `${r % 4 === 3 ? 0.55 * ancho : ancho}px` },
    }),
  );
}

/** Two pages as they would be printed. */
export function vista(b: Borrador, papel: Papel): Seccion {
  const { w, h, mg, altos, luz } = papel;
  // The tighter limit decides: 816 by 1056 gives 0.306 and 0.284, so the page shows at about 232
  // by 300.
  const escala = Math.min(ANCHO / w, ALTO / h);
  const hojas = [0, 1].map((k) => {
    const hoja = el('div', {
      class: 'torv-hfm-hoja',
      style: { width: `${w}px`, height: `${h}px`, scale: escala },
    });
    // CSS scale does not change the room an element takes, so the frame gets the reduced size.
    const marco = { width: `${w * escala}px`, height: `${h * escala}px` };
    const pie = el('figcaption', null);
    return { k, hoja, pie, el: el('figure', null, el('div', { class: 'torv-hfm-marco', style: marco }, hoja), pie) };
  });
  const nota = el('p', { class: 'torv-hfm-nota' });

  const bandas = (hf: Hf, k: number): HTMLElement[] => {
    const plan = EncabezadoPie.planLimpio(hf, { k, total: 2, titulo: papel.titulo, fecha: fechaHoy() });
    const medidas = { W: w, izq: mg.izq, der: mg.der, luz };
    return (['enc', 'pie'] as const).flatMap((lugar) => {
      const llano = plan[lugar];
      // The footer hangs from the lower edge: 1056 less a band of 96 puts it at 960.
      const top = lugar === 'enc' ? 0 : h - altos.pie;
      // A band with no plan on this page is not drawn at all.
      return llano ? [banda(lugar, { llano, rico: plan.rico[lugar] }, hf, medidas, top, altos[lugar])] : [];
    });
  };

  return {
    el: el(
      'aside',
      { class: 'torv-hfm-vista', aria: { label: 'Vista previa' } },
      el('h3', null, 'VISTA PREVIA'),
      hojas.map((x) => x.el),
      nota,
    ),
    pinta() {
      // Drawn from what sanea returns, the step that a saved record also goes through when the
      // dialog opens.
      const hf = EncabezadoPie.sanea(b.hf);
      for (const { k, hoja, pie } of hojas) {
        const suyas = bandas(hf, k);
        hoja.replaceChildren(...renglones(papel), ...suyas);
        // Comes after the bands have been put into their page.
        reparteTodas(suyas);
        pie.textContent = `Página ${k + 1}${k === 0 && hf.primera ? ' (portada)' : ''}`;
      }
      // A different answer means that another design is drawn in place of the chosen one, and the
      // note says so.
      nota.textContent =
        EncabezadoPie.disenoQueSePinta(hf.diseno) === hf.diseno
          ? 'Doble clic sobre el encabezado o el pie de la hoja para escribir en ellos con formato.'
          : `El diseño «${hf.diseno}» es de una versión más nueva del programa: se conserva en el archivo y aquí se dibuja con la línea fina.`;
    },
  };
}
