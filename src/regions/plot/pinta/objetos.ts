/*
 * Turns the sampled shapes of each visible curve into objects of the plane, and builds the polar
 * grid. Data points pass through the scale first, and a shape left without enough drawable points
 * is dropped. Traces and series are matched by index, and the ids made from that index tie the
 * parts of a curve together. The grid takes its window directly, without a scale.
 */
import type { FormaTrazo, SerieTrazo, TrazoGrafica } from '../../../core/ajenos';
import type { ObjetoPlano, P2 } from '../../../kits/plano/tipos';
import { pasoBonito } from '../../../kits/proyeccion3d/marcas';
import { APOYOS, colorDe } from '../colores';
import type { OpcionesPlot } from '../tipos';
import { conHuecos, type Escala, punto, sinHuecos } from './escala';
import { nombreCorto } from './nombres';

/**
 * What the shapes of one curve share; objetosDe builds it once for each curve.
 */
interface De {
  t: TrazoGrafica;
  nombre: string;
  color: string;
  opts: OpcionesPlot;
  escala: Escala;
  /** The only curve: the line below the plane names it. */
  sola: boolean;
}

/** Areas let the grid through; the plane itself fills them faintly. */
const opacidad = (alpha: number): number => Math.min(1, Math.max(0.35, alpha));

/** One shape of a curve as an object of the plane; null when nothing of it can be drawn. */
function objeto(f: FormaTrazo, id: string, { t, nombre, color: propio, opts, escala, sola }: De): ObjetoPlano | null {
  const color = f.apoyo ? APOYOS[f.apoyo]! : propio;
  // what stands in a colour of its own was worked out of the curve; a bar's name there has no value
  const respuesta = f.apoyo && (f.f !== 'texto' || /[=(:∫]/.test(f.txt)) ? true : undefined;
  // A shape that sets leyenda to false is left out of the framing; the legend flag itself starts
  // false, and lines and own vectors turn it on below.
  const comun = { id, color, respuesta, leyenda: false, encuadrar: f.leyenda !== false };
  switch (f.f) {
    case 'linea': {
      // Gaps stay as null so that the line breaks there. On a plain scale this is the very array
      // of the series, so it must not be changed here.
      const pts = conHuecos(escala, f.pts);
      if (!pts.some((p) => p)) return null;
      return {
        ...comun,
        tipo: 'linea',
        pts,
        nombre,
        grosor: f.grosor ?? t.grosor,
        estilo: f.estilo ?? t.style,
        alpha: t.alpha,
        rotular: opts.rotulos && f.rotula && (!sola || t.label !== ''),
        nombreSub: opts.subindices,
        seleccionable: !f.apoyo,
        leyenda: !f.apoyo,
        grupo: id.split('_')[0],
      };
    }
    case 'puntos': {
      const pts = sinHuecos(escala, f.pts);
      if (!pts.length) return null;
      const { arrastre } = f;
      // Spread last, so a draggable point gives up its t0_1 kind of id for the one named in
      // arrastre.
      const asa = arrastre ? { id: arrastre, drag: true, sobreCurva: true } : {};
      return {
        ...comun,
        tipo: 'puntos',
        pts,
        nombre,
        radio: f.radio,
        simbolo: f.simbolo,
        seleccionable: false,
        ...asa,
      };
    }
    case 'area': {
      const pts = sinHuecos(escala, f.pts);
      // Fewer than three points enclose nothing.
      if (pts.length < 3) return null;
      return { ...comun, tipo: 'area', pts, alpha: opacidad(t.alpha), borde: false, seleccionable: false };
    }
    case 'vector': {
      const [de, a] = [punto(escala, f.de), punto(escala, f.a)];
      if (!de || !a) return null;
      const suyo = f.propio === true;
      // An own vector is grouped under its curve, t3 out of t3_12; others stay out of the legend
      // and the framing.
      const mas = suyo ? { nombre, leyenda: true, grupo: id.split('_')[0] } : { encuadrar: false };
      const estilo = f.estilo ?? t.style;
      return {
        ...comun,
        tipo: 'vector',
        de,
        a,
        grosor: f.grosor ?? 1.4,
        punta: 'tri',
        estilo,
        seleccionable: suyo,
        ...mas,
      };
    }
    case 'texto': {
      const p = punto(escala, [f.x, f.y]);
      const de = f.colocar && f.de ? punto(escala, f.de) : null;
      if (!p) return null;
      const [x, y] = p;
      const busca = de ? { colocar: 'punta' as const, de } : {};
      const base = { ...comun, encuadrar: false, seleccionable: false, size: f.size ?? 10.5, sub: opts.subindices };
      return { ...base, tipo: 'texto', x, y, txt: f.txt, align: f.align, ...busca };
    }
  }
}

/** Everything that the curves draw, in their order. */
export function objetosDe(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  opts: OpcionesPlot,
  escala: Escala,
): ObjetoPlano[] {
  // Hidden curves do not count, so hiding one of two makes the other the only one.
  const sola = traces.filter((t) => t.visible).length < 2;
  return traces.flatMap((t, i) => {
    const serie = series[i];
    if (!serie || !t.visible) return [];
    const de: De = { t, nombre: t.label || nombreCorto(t), color: colorDe(t, i), opts, escala, sola };
    // k counts dropped shapes too, so the ids of the rest do not shift when one cannot be drawn.
    return serie.formas.flatMap((f, k) => objeto(f, `t${i}_${k}`, de) ?? []);
  });
}

/**
 * The multiples of 90° are absent, so neither the cosine nor the sine used as a divisor below is
 * zero.
 */
const RAYOS = [30, 60, 120, 150, 210, 240, 300, 330];
const VUELTA = 96;

/** Circles of equal distance and rays of equal angle. */
export function rejillaPolar(v: { x0: number; x1: number; y0: number; y1: number }, ancho: number): ObjetoPlano[] {
  // Distance from the pole to the farthest corner: a window of ±3 by ±4 gives 5.
  const r = Math.max(...[v.x0, v.x1].flatMap((x) => [Math.hypot(x, v.y0), Math.hypot(x, v.y1)]));
  const paso = pasoBonito(r, ancho || 400, 70).paso;
  if (!(paso > 0) || !Number.isFinite(r)) return [];
  const en = (radio: number, grados: number): P2 => {
    const a = (grados * Math.PI) / 180;
    return [radio * Math.cos(a), radio * Math.sin(a)];
  };
  // The 2 % extra admits a ring just past the corner: with r = 5.9 and step 1, 6.018 gives six
  // rings. The null after each ring keeps it from being joined to the next.
  const anillos = Array.from({ length: Math.min(59, Math.floor((1.02 * r) / paso)) }, (_, k) => [
    ...Array.from({ length: VUELTA + 1 }, (__, i) => en((k + 1) * paso, (360 * i) / VUELTA)),
    null,
  ]).flat();
  const rayos = Array.from({ length: 12 }, (_, a): (P2 | null)[] => [[0, 0], en(r, 30 * a), null]).flat();
  const comun = { seleccionable: false, encuadrar: false, leyenda: false };
  const linea = { ...comun, tipo: 'linea', color: 'var(--line)', grosor: 1 } as const;
  return [
    { ...linea, id: 'polR', pts: anillos, estilo: 'solid' },
    { ...linea, id: 'polA', pts: rayos, estilo: 'dot' },
    ...RAYOS.map((g, i): ObjetoPlano => {
      // where its ray leaves the window; with the pole out of sight there is no such place
      const [c, s] = en(1, g);
      // In a window of ±10 by ±5, the 30° ray meets the side at about 11.5 and the top at 10, so
      // the label stands at 8.8.
      const sale = Math.min((c > 0 ? v.x1 : v.x0) / c, (s > 0 ? v.y1 : v.y0) / s);
      const [x, y] = en(sale > 0 ? 0.88 * sale : 0.94 * r, g);
      return {
        ...comun,
        id: `polT${i}`,
        tipo: 'texto',
        x,
        y,
        txt: `${g}°`,
        align: 'center',
        color: 'var(--ink-4)',
        size: 10,
      };
    }),
  ];
}
