import type { SerieTrazo, TrazoGrafica } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { motivoDe } from '../../kits/comun';
import { descarga } from '../../kits/dom';
import { type Dato, soloPreguntas } from '../../kits/plano/preguntas';
import type { ObjetoPlano, Plano } from '../../kits/plano/tipos';
import { TORV } from '../../torv';
import { lecturas } from './muestrea';
import { nombreCorto } from './pinta/nombres';
import type { PlotRegion } from './region';

/** A picture of a plot that was never laid out is as large as its region without its margins. */
const [MARGEN_X, MARGEN_Y, MIN_W, MIN_H] = [16, 64, 200, 140];

/** What was typed of each curve: the numbers that a handout may show. */
const datosDe = ({ ahora: { traces } }: PlotRegion): Dato[] =>
  traces.map((t) => ['', [t.expr, t.expr2, t.datos, t.label, t.variable].filter(Boolean).join(' ')]);

/** What they draw is a value, and no law. */
const DE_VALORES = new Set(['vector', 'argand', 'puntos', 'vline', 'hline']);

/** Whether a handout asks for the value of a name. */
const sePide = ({ doc }: PlotRegion, nombre: string): boolean =>
  doc.graph.quienesDefinen(nombre).some((id) =>
    doc.regions
      .get(id)
      ?.contenido?.()
      .some((b) => b.es === 'formula' && Boolean(b.da)),
  );

/** The drawings of values that are to be worked out, by what their objects' ids begin with. */
const respuestas = (r: PlotRegion): Set<string> =>
  new Set(
    r.ahora.traces.flatMap((t, i) =>
      DE_VALORES.has(t.tipo) && [...(lecturas([t], r.doc.graph).reads ?? [])].some((n) => sePide(r, n))
        ? [`t${i}`]
        : [],
    ),
  );

/**
 * The plot as the text of an SVG picture, on white paper, with its legend above the drawing, where it covers nothing.
 * `taller`: without what was worked out of its curves.
 */
export function aSVG(r: PlotRegion, taller = false): string {
  const { plot, w, h } = r;
  if (!plot) return '';
  const { clientWidth, clientHeight } = plot.el;
  const elige = (objetos: readonly ObjetoPlano[]): ObjetoPlano[] => {
    const suyas = respuestas(r);
    return soloPreguntas(objetos, datosDe(r), (o) => suyas.has(o.id?.split('_')[0] ?? '') || o.respuesta);
  };
  const o = { leyenda: true, claro: true, ...(taller && { elige }) };
  if (clientWidth > 0 && clientHeight > 0) return plot.toSVG(o);
  const de = (total: number, margen: number, minimo: number): number => Math.max(minimo, Math.round(total - margen));
  return plot.toSVG({ ...o, w: de(w ?? 520, MARGEN_X, MIN_W), h: de(h ?? 380, MARGEN_Y, MIN_H) });
}

const nombreDe = ({ ahora, id }: PlotRegion, extension: string): string => {
  const primero = ahora.traces[0];
  const base = (primero?.expr || primero?.datos || id).replace(/\W+/g, '_').slice(0, 40);
  return `grafica_${base}.${extension}`;
};

export function descargaSVG(r: PlotRegion): void {
  try {
    descarga(nombreDe(r, 'svg'), new Blob([aSVG(r)], { type: 'image/svg+xml;charset=utf-8' }));
  } catch (error) {
    const motivo = motivoDe(error);
    TORV.App?.toast(`No se pudo guardar el SVG: ${motivo}`, { tipo: 'bad' });
  }
}

function foto(plot: Plano): Blob {
  const [, datos = ''] = plot.toPNG({ escala: 2, leyenda: true, claro: true }).split(',');
  return new Blob([Uint8Array.from(atob(datos), (c) => c.charCodeAt(0))], { type: 'image/png' });
}

export function descargaPNG(r: PlotRegion): void {
  if (!r.plot) return;
  try {
    descarga(nombreDe(r, 'png'), foto(r.plot));
  } catch (error) {
    const motivo = motivoDe(error);
    TORV.App?.toast(`No se pudo guardar la imagen: ${motivo}`, { tipo: 'bad' });
  }
}

/** Puts the picture on the clipboard, as documents and chats take it. */
export async function copiaImagen({ plot }: PlotRegion): Promise<void> {
  try {
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': foto(plot!) })]);
    TORV.App?.toast('Gráfica copiada como imagen: pégala en tu documento', { tipo: 'ok' });
  } catch {
    TORV.App?.toast('El navegador no dejó copiar la imagen: descárgala como PNG', { tipo: 'warn' });
  }
}

const numero = (x: number): string => (Number.isFinite(x) ? coma(String(Number(x.toPrecision(8)))) : '');

/** What was drawn, as a spreadsheet takes it. */
export function aCSV(traces: readonly TrazoGrafica[], series: readonly SerieTrazo[]): string {
  return traces
    .flatMap((t, i) =>
      (series[i]?.formas ?? []).flatMap((f) => {
        if (f.f !== 'linea' && f.f !== 'puntos') return [];
        const puntos = f.pts.flatMap((p) => (p ? [`${numero(p[0])}\t${numero(p[1])}`] : []));
        return [`# ${t.label || nombreCorto(t)}`, ...puntos];
      }),
    )
    .join('\n');
}
