import type { TrazoNuevo } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { PX_CM } from '../../core/medidas';
import type { P2 } from '../../kits/plano/tipos';
import { Figuras } from '../../math/dibujo/figuras';

/** The pencil and the counts with which a figure is drawn. */
export interface Util {
  figuraId: string;
  figuraRelleno: string | null;
  figuraLados: number;
  figuraPuntas: number;
  figuraDientes: number;
  lapiz: { color: string; grosor: number };
}

export interface Hecho {
  trazos: TrazoNuevo[];
  etiqueta: string;
}

const K = { lados: 'poligono', puntas: 'estrella', dientes: 'engranaje' } as const;

/** The figure of a dragged box; null when the drag makes none. */
export function trazosFigura(u: Util, [x0, y0]: P2, [x1, y1]: P2, regular = false): Hecho | null {
  const f = Figuras.figura(u.figuraId || 'rect');
  if (!f || Math.hypot(x1 - x0, y1 - y0) < 4) return null;
  const linea = { c: u.lapiz.color, g: u.lapiz.grosor };
  const hecho = (...trazos: TrazoNuevo[]): Hecho => ({ trazos, etiqueta: f.nombre });
  const ancho = Math.max(10, 5 * u.lapiz.grosor);
  if (f.tipo === 'flecha' || f.tipo === 'flecha2') {
    const una = Figuras.flecha(x0, y0, x1, y1, ancho, regular);
    const doble = Figuras.flechaDoble(x0, y0, x1, y1, ancho, regular);
    const [astil, puntas] = f.tipo === 'flecha' ? [una.astil, [una.punta]] : [doble.astil, doble.puntas];
    const cabezas = puntas
      .filter((p) => p.length === 3)
      .map((pts): TrazoNuevo => ({ t: 'poli', pts, cerrado: true, relleno: linea.c, ra: 1, ...linea }));
    return hecho({ t: 'poli', pts: astil, cerrado: false, relleno: null, ...linea }, ...cabezas);
  }
  if (f.tipo === 'elipse' || f.tipo === 'circulo') {
    const { cx, cy, rx, ry } = Figuras.elipse(x0, y0, x1, y1, regular || f.tipo === 'circulo');
    return Math.min(rx, ry) > 0.5
      ? hecho({ t: 'elipse', o: [cx, cy], rx, ry, relleno: u.figuraRelleno, ...linea })
      : null;
  }
  if (f.tipo === 'solido') {
    const { cx, cy, w } = Figuras.caja(x0, y0, x1, y1, true);
    const relleno = { relleno: u.figuraRelleno ?? linea.c, ra: u.figuraRelleno ? 0.35 : 0.22 };
    const forma = { s: f.id, o: [cx, cy], r: w / 2, rot: [0.38, 0.62, 0], ocultas: true };
    return w / 2 > 4 ? hecho({ t: 'solido', ...forma, ...relleno, ...linea }) : null;
  }
  const cuentas = { lados: u.figuraLados, puntas: u.figuraPuntas, dientes: u.figuraDientes };
  const pts = f.pts?.(x0, y0, x1, y1, regular, { ...cuentas, giro: 0 }) ?? [];
  if (pts.length < 2) return null;
  const cerrado = f.tipo === 'cerrada';
  const trazo: TrazoNuevo = { t: 'poli', pts, cerrado, relleno: cerrado ? u.figuraRelleno : null, ...linea };
  if (!f.param) return hecho(trazo);
  const { cx, cy, w, h } = Figuras.caja(x0, y0, x1, y1, regular);
  const n = cuentas[f.param];
  const fig = { k: K[f.param], n, c: [cx, cy], r: [w / 2, h / 2], giro: 0, hundido: 0.42 };
  const nombre = {
    lados: Figuras.nombrePoligono(n),
    puntas: `Estrella de ${n} puntas`,
    dientes: `Engranaje de ${n} dientes`,
  };
  return { trazos: [{ ...trazo, fig }], etiqueta: nombre[f.param] };
}

const cm = (px: number): string => coma((Math.abs(px) / PX_CM).toFixed(2));

/** What is being drawn, and how large the box is. */
export function medidaFigura(u: Util, [x0, y0]: P2, [x1, y1]: P2): string {
  const f = Figuras.figura(u.figuraId || 'rect');
  const antes: Record<string, string> = {
    lados: `${Figuras.nombrePoligono(u.figuraLados)} (${u.figuraLados}) ↑↓ · `,
    puntas: `${u.figuraPuntas} puntas ↑↓ · `,
    dientes: `${u.figuraDientes} dientes ↑↓ · `,
  };
  const que = f?.tipo === 'solido' ? `${f.nombre} · ` : (antes[f?.param ?? ''] ?? '');
  return `${que}${cm(x1 - x0)} × ${cm(y1 - y0)} cm`;
}

/** The stamp at the size of the drag; a tap makes a medium one. */
export function trazoSello(ch: string, [x0, y0]: P2, [x1, y1]: P2): TrazoNuevo {
  const [dx, dy] = [x1 - x0, y1 - y0];
  const s = Math.max(Math.abs(dx), Math.abs(dy));
  const decimo = (v: number): number => Math.round(v * 10) / 10;
  if (s < 8) return { t: 'emoji', ch, o: [x0, y0], s: 64 };
  const medio = (d: number): number => (d < 0 ? -s : s) / 2;
  return { t: 'emoji', ch, o: [decimo(x0 + medio(dx)), decimo(y0 + medio(dy))], s: decimo(s) };
}
