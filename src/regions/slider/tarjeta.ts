import type { SerieTrazo } from '../../core/ajenos';
import type { Documento, Tarjeta } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { nombreLibre } from '../../math/controles/libre';

/** What begins so far below a new region makes room for it. */
const ENCIMA = 5;

/** The letter for which the chosen plot waits, in a place above it: no plot sees a value that stands below. */
function pedido(doc: Documento): Partial<RegionRecord> | null {
  const [r, otra] = doc.selected();
  if (r?.type !== 'plot' || otra || r.y < ENCIMA) return null;
  const { series = [] } = (r.lastResult?.extra ?? {}) as { series?: readonly SerieTrazo[] };
  const [name] = series.flatMap((s) => /^«([^»]+)» todavía no tiene/.exec(s.error ?? '')?.[1] ?? []);
  return name ? { name, x: r.x, y: r.y - ENCIMA } : null;
}

/** A second slider hides neither the first nor a constant. */
const nuevo = (doc: Documento): Partial<RegionRecord> =>
  pedido(doc) ?? { name: nombreLibre(new Set(doc.graph.definitions().map((d) => d.name))) };

export const tarjeta: Tarjeta = {
  nombre: 'deslizador',
  icono: 'fa-solid fa-sliders',
  cinta: [
    {
      grupo: 'Insertar',
      orden: 60,
      svg: 'deslizador',
      label: 'Deslizador',
      title: 'Mueve un valor y mira qué cambia en la hoja',
      alias: 'slider parámetro',
      pequeno: true,
      nace: nuevo,
    },
  ],
  dice: ({ name, value, unit }) => `${name || 'x'} := ${value ?? 0} ${unit ?? ''}`.trim(),
};
