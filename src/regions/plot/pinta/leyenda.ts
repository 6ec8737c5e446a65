import type { SerieTrazo, TrazoGrafica } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { tex } from '../../../kits/tipografia';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import type { Hoja } from '../../../math/formulas/lectura-llana';
import { colorDe } from '../colores';
import type { OpcionesPlot } from '../tipos';
import { nombreCorto, nombreLatex } from './nombres';

const SIN_FORMULA: ReadonlySet<string> = new Set([...DE_DATOS, 'campo', 'trozos']);

/** More names than this are written smaller. */
const LARGA = 4;

/** The names of the curves in a line of their own, so that they cover nothing. Made anew only when a name changes. */
export function hazLeyenda(): {
  el: HTMLElement;
  pinta(t: readonly TrazoGrafica[], s: readonly SerieTrazo[], o: OpcionesPlot, h: Hoja): void;
} {
  const caja = el('div', { class: 'torv-plot-leyenda', hidden: true });
  let clave = '';
  return {
    el: caja,
    pinta(traces, series, opts, hoja) {
      const vistas = traces.flatMap((t, i) => {
        const { formas, error } = series[i] ?? {};
        // a curve that is missing among others is missed by nobody unless it is said
        return t.visible && (formas?.length || error) ? [{ t, i, error }] : [];
      });
      // one cloud of points says nothing more by being called "datos"
      const muda = vistas.length === 1 && !vistas[0]!.t.label && SIN_FORMULA.has(vistas[0]!.t.tipo);
      caja.hidden = !opts.leyenda || !vistas.some((v) => !v.error) || muda;
      if (caja.hidden) return;
      // the data of a table name nothing, and are long
      const nueva = JSON.stringify([vistas, opts.subindices, opts.ylab], (k, v: unknown) =>
        k === 'datos' ? undefined : v,
      );
      if (nueva === clave) return;
      clave = nueva;
      caja.classList.toggle('es-larga', vistas.length > LARGA);
      caja.replaceChildren(
        ...vistas.map(({ t, i, error }) => {
          const nombre = el('span');
          if (error) {
            nombre.textContent = t.label || nombreCorto(t);
            const aviso = el('i', { class: 'fa-solid fa-triangle-exclamation', 'aria-hidden': 'true' });
            return el('span', { class: 'es-falta', title: error }, aviso, nombre);
          }
          const latex = nombreLatex(t, hoja, opts.subindices === true, opts.ylab);
          if (!latex || !tex(nombre, latex)) nombre.textContent = t.label || nombreCorto(t);
          const raya = el('i', {
            class: `es-${t.style.replace(/\W/g, '')}`,
            style: { color: colorDe(t, i) },
            'aria-hidden': 'true',
          });
          return el('span', null, raya, nombre);
        }),
      );
    },
  };
}
