import { colorEn, tokenDe } from '../../kits/color';
import { trozosSub } from '../../kits/indices';
import { colorDe } from '../plot/colores';
import { INICIAL } from './camara';
import { escalaDe } from './plantillas';
import type { Caja } from './sostiene';
import type { Camara, Datos3D, DatosPlot3D, Eje, Opciones3D, Serie3D, Trazo3D } from './tipos';

type Pieza = Record<string, unknown>;

export interface Tema3D {
  ink: string;
  ink2: string;
  ink3: string;
  linea: string;
  lineaFuerte: string;
  superficie: string;
  /** Of the walls behind the axes: the package adds up what lets light through. */
  pared: string;
  /** What a colour of the record is on the sheet: "var(--accent)" too. */
  color(c: string): string;
}

/** The theme's colours where an element stands. */
export function temaDe(el: Element): Tema3D {
  const t = (token: string): string => tokenDe(el, token);
  return {
    ink: t('--ink'),
    ink2: t('--ink-2'),
    ink3: t('--ink-3'),
    linea: t('--line'),
    lineaFuerte: t('--line-strong'),
    superficie: t('--paper'),
    pared: t('--sunk'),
    color: (c) => colorEn(el, c) || c,
  };
}

/** v_0 and m/s^2 with the marks by which the package lowers and raises letters. */
const conIndices = (texto: string, escapa: (t: string) => string): string =>
  trozosSub(texto)
    .map(({ t, sub, sup }) => (sub ? `<sub>${escapa(t)}</sub>` : sup ? `<sup>${escapa(t)}</sup>` : escapa(t)))
    .join('');

/** The package reads marks and links in names: whoever wrote «x<a» meant it. */
export const llano = (texto: string): string =>
  conIndices(texto, (t) =>
    t.replace(/[&<>]/g, (c) => ({ '&': '&amp;', '<': '&lt;', '>': '&gt;' })[c]!).replaceAll('%{', '% {'),
  );

/** On the axes it reads the marks and yet no entities: a blank without width keeps a sign from being one. */
const deEje = (texto: string): string => conIndices(texto, (t) => t.replaceAll('<', '<\u200b'));

/** What a trace without a name of its own is called. */
function nombreCorto(t: Trazo3D): string {
  switch (t.tipo) {
    case 'revolucion':
      return `${t.expr || `f(${t.u})`} girada en ${t.eje.toUpperCase()}`;
    case 'sup':
      return t.expr || 'superficie';
    case 'param':
      return `superficie (${t.u}, ${t.v})`;
    case 'curva':
      return `curva (${t.u})`;
    case 'campo':
      return 'campo';
    case 'corte':
      return `plano ${t.eje} = ${t.expr || 'c'}`;
    default:
      return 'datos';
  }
}

const LUZ = { ambient: 0.55, diffuse: 0.9, specular: 0.35, roughness: 0.35, fresnel: 0.15 };
const CUBO = 0.8;
const GRIS = 'rgba(120,120,120,.55)';

/** One trace on its way to the package. */
interface De {
  t: Trazo3D;
  color: string;
  opts: Opciones3D;
  tema: Tema3D;
  /** It shows the colour bar. */
  conBarra: boolean;
  /** The heights that all surfaces share the colours of. */
  rango: [number, number] | null;
}

function barraDeColor({ conBarra, tema }: De): Pieza {
  if (!conBarra) return { showscale: false };
  const tickfont = { size: 10, color: tema.ink2 };
  return { showscale: true, colorbar: { thickness: 12, len: 0.65, outlinewidth: 0, tickfont } };
}

function curvasDeNivel({ contornos, proyecta, nivel0, nivel1, nivelPaso }: Trazo3D): Pieza {
  if (!contornos) return { show: false };
  const niveles =
    nivel0 !== null && nivel1 !== null && nivelPaso !== null && nivelPaso > 0
      ? { start: nivel0, end: nivel1, size: nivelPaso }
      : {};
  return { show: true, usecolormap: true, width: 2, highlightwidth: 2, project: { z: proyecta }, ...niveles };
}

const hover = (o: Opciones3D, cifras: number): string =>
  [o.xlab, o.ylab, o.zlab].map((n, k) => `${llano(n)} = %{${'xyz'[k]}:.${cifras}~g}`).join('<br>');

function superficie(d: De, { x, y, z }: Datos3D & { clase: 'superficie' }): Pieza {
  const { t, opts, rango } = d;
  const raya = { show: t.malla || t.soloMalla, color: GRIS, width: 1, highlightwidth: 2 };
  return {
    type: 'surface',
    x,
    y,
    z,
    colorscale: escalaDe(t),
    reversescale: t.invertida,
    hidesurface: t.soloMalla,
    lighting: LUZ,
    lightposition: { x: 1000, y: 800, z: 2000 },
    hovertemplate: hover(opts, 4),
    contours: { x: raya, y: raya, z: curvasDeNivel(t) },
    showlegend: false,
    ...barraDeColor(d),
    ...(rango && { cmin: rango[0], cmax: rango[1] }),
  };
}

function plano({ t, color, opts }: De, datos: Datos3D & { clase: 'plano' }, name: string): Pieza[] {
  const { x, y, z, curva } = datos;
  const hoja: Pieza = {
    type: 'surface',
    x,
    y,
    z,
    name,
    colorscale: [
      [0, color],
      [1, color],
    ],
    opacity: 0.28,
    showscale: false,
    showlegend: false,
    hoverinfo: 'skip',
  };
  if (!curva) return [hoja];
  const linea = {
    ...curva,
    type: 'scatter3d',
    mode: 'lines',
    line: { color, width: 5 },
    hovertemplate: hover(opts, 4),
  };
  return [hoja, { ...linea, name: `${name} ∩ superficie`, showlegend: opts.leyenda, visible: t.visible }];
}

function piezas(d: De, datos: Datos3D): Pieza[] {
  const { t, color, opts } = d;
  const name = llano(t.label || nombreCorto(t));
  const comun = { name, opacity: t.opacidad };
  switch (datos.clase) {
    case 'superficie':
      return [{ ...comun, ...superficie(d, datos) }];
    case 'plano':
      return plano(d, datos, name);
    case 'curva': {
      const { x, y, z } = datos;
      const line = { color, width: Math.max(1, t.grosor) };
      const suyo = { type: 'scatter3d', mode: 'lines', x, y, z, line, hovertemplate: hover(opts, 4) };
      return [{ ...comun, ...suyo, showlegend: opts.leyenda }];
    }
    case 'puntos': {
      const { x, y, z } = datos;
      const marker = { color, size: Math.max(1, t.tamPunto), opacity: t.opacidad };
      const suyo = { type: 'scatter3d', mode: 'markers', x, y, z, marker, hovertemplate: hover(opts, 4) };
      return [{ name, ...suyo, showlegend: opts.leyenda }];
    }
    case 'campo': {
      const { x, y, z, u, v, w } = datos;
      const cono = { sizemode: 'scaled', sizeref: t.escalaCono, anchor: 'tail', colorscale: escalaDe(t) };
      const suyo = { type: 'cone', x, y, z, u, v, w, ...cono, hovertemplate: hover(opts, 3) };
      return [{ ...comun, ...suyo, showlegend: false, ...barraDeColor(d) }];
    }
  }
}

/** The least and the greatest height of all surfaces. */
function rangoComun(series: readonly Serie3D[], trazos: readonly Trazo3D[]): [number, number] | null {
  let [a, b] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const [i, { datos }] of series.entries()) {
    if (datos?.clase !== 'superficie' || !trazos[i]?.visible) continue;
    for (const fila of datos.z) {
      for (const z of fila) {
        if (!Number.isFinite(z)) continue;
        a = Math.min(a, z);
        b = Math.max(b, z);
      }
    }
  }
  return b > a ? [a, b] : null;
}

/** What the package draws. */
export function trazasMotor3D(
  { traces, opts }: DatosPlot3D,
  series: readonly Serie3D[],
  tema: Tema3D,
  caja: Caja | null = null,
): Pieza[] {
  const vistas = traces.flatMap((t, i) => {
    const datos = t.visible && series[i]?.datos;
    return datos ? [{ t, i, datos }] : [];
  });
  const duena = vistas.find(({ datos }) => datos.clase === 'superficie' || datos.clase === 'campo');
  const unica = vistas.filter(({ datos }) => datos.clase === 'superficie').length === 1;
  // while the axes stay, a colour stays at its height too
  const rango = caja && unica ? caja.z : opts.mismaEscala ? rangoComun(series, traces) : null;
  return vistas.flatMap((v) => {
    const { t, i, datos } = v;
    return piezas(
      { t, color: tema.color(colorDe(t, i)), opts, tema, rango, conBarra: opts.barra && v === duena },
      datos,
    );
  });
}

/** Title, axes, proportions and camera. */
export function construyeDisposicion(
  opts: Opciones3D,
  camara: Camara | null,
  t: Tema3D,
  caja: Caja | null = null,
): Pieza {
  const { titulo, proyeccion } = opts;
  const eje = (nombre: string, cual: Eje): Pieza => ({
    ...(caja && { range: [...caja[cual]], autorange: false }),
    title: { text: deEje(nombre), font: { size: 12, color: t.ink3 } },
    visible: opts.ejes,
    showbackground: true,
    backgroundcolor: t.pared,
    gridcolor: t.linea,
    zerolinecolor: t.lineaFuerte,
    zerolinewidth: 2,
    linecolor: t.lineaFuerte,
    ticks: 'outside',
    ticklen: 5,
    tickwidth: 1,
    tickcolor: t.lineaFuerte,
    nticks: 6,
    tickfont: { size: 10, color: t.ink2 },
    spikecolor: t.lineaFuerte,
    spikethickness: 1,
    spikesides: false,
  });
  return {
    // with nothing in space to draw, the package shows a flat cross
    ...{ xaxis: { visible: false }, yaxis: { visible: false } },
    ...(titulo && { title: { text: llano(titulo), font: { size: 14, color: t.ink }, x: 0.03, xanchor: 'left' } }),
    margin: { l: 0, r: 0, b: 0, t: titulo ? 28 : 6 },
    paper_bgcolor: 'rgba(0,0,0,0)',
    plot_bgcolor: 'rgba(0,0,0,0)',
    font: { family: 'IBM Plex Sans, system-ui, sans-serif', color: t.ink, size: 12 },
    separators: ', ',
    showlegend: opts.leyenda,
    legend: { x: 0.01, y: 0.99, bgcolor: 'rgba(0,0,0,0)', font: { size: 11 } },
    scene: {
      xaxis: eje(opts.xlab, 'x'),
      yaxis: eje(opts.ylab, 'y'),
      zaxis: eje(opts.zlab, 'z'),
      // a cube of its full size would have its lowest corner below the picture
      ...(opts.aspecto === 'cube'
        ? { aspectmode: 'manual', aspectratio: { x: CUBO, y: CUBO, z: CUBO } }
        : { aspectmode: opts.aspecto }),
      camera: { ...(camara ?? INICIAL), projection: { type: proyeccion } },
    },
  };
}
