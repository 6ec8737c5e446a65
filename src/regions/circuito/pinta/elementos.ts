import type {
  Cable,
  Elegida,
  FlechaCorriente,
  Lazo,
  MarcaTension,
  P2,
  Pieza,
  RotuloNodo,
  TextoLibre,
  Tierra,
  ValorPieza,
} from '../../../math/circuito/comun/tipos';
import { SimbolosCtikz as S } from '../../../math/circuito/simbolos-ctikz';
import type { Caja } from '../../../math/circuito/simbolos-ctikz/pieza';
import { linea, marca } from '../../../math/circuito/simbolos-ctikz/svg';

/** What an element is drawn with, besides itself. */
export interface Tinta {
  /** Pixels of a grid unit. */
  s: number;
  ca: boolean;
  elegida: boolean;
  /** Its label has no room in one line. */
  apilado: boolean;
  /** What the sheet read for a part whose text is still the same. */
  leido(p: Pieza): ValorPieza | null;
  pieza(id: string): Pieza | undefined;
}

export interface Dibujado {
  svg: string;
  /** The box of a part's label, in pixels from grid point (0, 0). */
  caja?: Caja | null;
}

/** Invisible, and where a mouse or a finger finds the element. */
const toque = { class: 'torv-cir-hit', 'pointer-events': 'all', fill: 'none' };

const recuadro = (x: number, y: number, w: number, h: number, s: number): string =>
  marca('rect', { ...toque, x: x * s, y: y * s, width: w * s, height: h * s });

const raya = (pts: readonly P2[], s: number): string =>
  linea(pts, 'none', 0.7 * s, s, { class: 'torv-cir-hit', 'pointer-events': 'stroke' });

/** Letters are about as high as two thirds of a unit. */
const anchoDe = (texto: string): number => Math.max(1, 0.62 * S.anchoTexto(texto));

type Pinta<T> = (x: T, t: Tinta) => Dibujado;

const pieza: Pinta<Pieza> = (p, t) => {
  const { svg, rotulo } = S.pieza(p, {
    paso: t.s,
    ca: t.ca,
    leido: t.leido(p),
    seleccionada: t.elegida,
    apilado: t.apilado,
  });
  return { svg, caja: rotulo?.caja ?? null };
};

const cable: Pinta<Cable> = (c, { s }) => ({ svg: raya(c.pts, s) + S.cable(c, { paso: s }) });

const tierra: Pinta<Tierra> = (x, { s }) => ({
  svg: recuadro(x.p[0] - 0.7, x.p[1], 1.4, 1.2, s) + S.tierra(x, { paso: s }),
});

const rotulo: Pinta<RotuloNodo> = ({ p, texto }, { s }) => {
  const w = anchoDe(texto);
  return { svg: recuadro(p[0] - w / 2, p[1] - 1, w, 0.8, s) + S.etiquetaNodo(p, texto, { paso: s }) };
};

const corriente: Pinta<FlechaCorriente> = (c, { s }) => ({ svg: raya([c.a, c.b], s) + S.corriente(c, { paso: s }) });

const lazo: Pinta<Lazo> = (l, { s }) => {
  const [x, y] = [l.c[0] * s, l.c[1] * s];
  // its middle stays free for what stands inside
  const aro = marca('circle', {
    class: 'torv-cir-hit',
    'pointer-events': 'stroke',
    fill: 'none',
    stroke: 'none',
    'stroke-width': 0.7 * s,
    cx: x,
    cy: y,
    r: l.r * s,
  });
  return { svg: aro + recuadro(l.c[0] - 0.6, l.c[1] - 0.5, 1.2, 1, s) + S.lazo(l, { paso: s }) };
};

const texto: Pinta<TextoLibre> = (x, { s }) => {
  const w = anchoDe(x.texto);
  return { svg: recuadro(x.p[0] - w / 2, x.p[1] - 0.5, w, 1, s) + S.texto(x, { paso: s }) };
};

const tension: Pinta<MarcaTension> = (u, t) => {
  const p = t.pieza(u.pieza);
  const opc = { paso: t.s, ca: t.ca, leido: p ? t.leido(p) : null };
  const geo = p && S.geoTension(u, p, opc);
  if (!geo) return { svg: '' };
  return { svg: raya([geo.mas, geo.menos], t.s) + S.tension(u, p, opc) };
};

export const PINTA = { pieza, cable, tierra, rotulo, corriente, lazo, texto, tension } as unknown as Readonly<
  Record<Elegida['k'], Pinta<{ id: string }>>
>;
