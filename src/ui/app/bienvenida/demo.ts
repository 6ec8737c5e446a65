/*
 * Builds an example sheet from a fixed list of regions and puts it in place of the current one.
 * The list is first cut down to the region types that Document reports. Where text is not among
 * them, the remaining regions are moved up to fill the space. The sheet handed to the app is a
 * deep copy, so editing it leaves the module's list as it was for the next load.
 */
import type { Hoja, RegionRecord } from '../../../core/documento';
import { Document } from '../../../core/documento';
import type { Aplicacion } from '../app';

/**
 * junta needs y to rise along this list. The text at 486 stands before the plot at 440, but junta
 * runs only when the text regions are out.
 */
const REGIONES: RegionRecord[] = [
  {
    type: 'text',
    x: 48,
    y: 40,
    caja: 'pagina',
    html: '<h3>Segunda ley de Newton</h3><p>Haz clic en cualquier sitio vacío y escribe: «:=» define, «=» enseña el resultado y «= unidad» lo convierte. Todo se recalcula solo.</p>',
  },
  { type: 'slider', x: 48, y: 190, name: 'm', value: 5, min: 1, max: 20, step: 0.5, unit: 'kg' },
  { type: 'math', x: 470, y: 190, latex: 'a\\coloneq 9{,}8\\,\\mathrm{m}/\\mathrm{s}^{2}' },
  { type: 'math', x: 48, y: 258, latex: 'F\\coloneq m\\cdot a=' },
  { type: 'math', x: 48, y: 312, latex: '72\\,\\mathrm{km}/\\mathrm{h}=\\mathrm{m}/\\mathrm{s}' },
  { type: 'math', x: 48, y: 372, latex: 'h\\left(t\\right)\\coloneq 20t-4{,}9t^{2}' },
  { type: 'math', x: 48, y: 426, latex: 'h\\left(2\\right)=' },
  {
    type: 'text',
    x: 48,
    y: 486,
    w: 330,
    caja: 'libre',
    html: '<p>Mueve el deslizador de m y mira cómo cambia F. Cambia h(t) y mira la tabla y la gráfica. Prueba a sumar metros y segundos: la hoja avisa.</p>',
  },
  {
    type: 'plot',
    x: 424,
    y: 440,
    w: 344,
    h: 268,
    traces: [{ tipo: 'fx', expr: 'h(t)', variable: 't' }],
    view: { x0: 0, x1: 4.5, y0: -2, y1: 24, auto: true },
  },
  {
    type: 'table',
    x: 48,
    y: 740,
    variable: 't',
    from: 0,
    to: 4,
    step: 1,
    columns: [
      { head: 't', expr: 't' },
      { head: 'h', expr: 'h(t)' },
    ],
  },
];

/** A mass for F when there is no slider to give it. */
const MASA: RegionRecord = { type: 'math', x: 48, y: 190, latex: 'm\\coloneq 5\\,\\mathrm{kg}' };

const MARGEN = 48;
const RENGLON = 72;

/** Closes the gaps that missing regions leave. */
function junta(regions: RegionRecord[]): RegionRecord[] {
  let y = MARGEN;
  return regions.map((r, i) => {
    const antes = regions[i - 1];
    // The old distance is kept, up to the height of the region before plus 72. With text and plot
    // both missing, the table was 314 below h(2), which has no h, so it lands 72 below it.
    if (antes) y += Math.min((r.y ?? 0) - (antes.y ?? 0), (antes.h ?? 0) + RENGLON);
    return { ...r, y };
  });
}

/** The demo sheet, with the kinds of region that this program has. */
function hojaDemo(): Hoja {
  const tipos = new Set(Document.types());
  const regions = REGIONES.filter((r) => tipos.has(r.type));
  // F needs an m. Put first, MASA is also where junta starts counting, so it goes to y 48 when
  // text is missing too.
  if (!tipos.has('slider')) regions.unshift(MASA);
  return {
    formato: 'torv-1',
    title: 'Hoja de ejemplo',
    meta: { grid: 'cuadricula', page: 'carta', zoom: 1 },
    regions: structuredClone(tipos.has('text') ? regions : junta(regions)),
  };
}

/** `silencioso`: it was asked for on the blank paper, and what was written there since stays. */
export async function loadDemo(app: Aplicacion, silencioso = false): Promise<void> {
  // The silent way asks nothing and does nothing once a single region exists.
  const puede = silencioso ? app.doc.regions.size === 0 : await app._confirmDiscard('¿Cargar la hoja de ejemplo?');
  if (puede) app.cambiaHoja(hojaDemo());
}
