import { TORV } from '../../../torv';
import { claveDe } from '../../paleta/entradas';
import { esPunto, recorta } from '../geometria';
import type { LineaPlano, P2, Pts } from '../tipos';
import { crece, enUna } from './camino';
import type { Cuadro } from './cuadro';
import { conAlfa } from './objetos';

interface Circulo {
  x: number;
  y: number;
  r: number;
}

const positivo = (v: unknown): number | null => (typeof v === 'number' && v > 0 && Number.isFinite(v) ? v : null);

/** The soft bands, all of them before any line, so that none lies over a line. */
export function pintaHalos(c: Cuadro): void {
  const { oscuro } = c.tema;
  for (const { o, e } of c.objs) {
    if (o.tipo !== 'linea' || !o.halo) continue;
    const { ancho, alfa } = typeof o.halo === 'object' ? o.halo : { ancho: o.halo };
    const width = positivo(ancho) ?? e.grosor + (oscuro ? 6 : 5);
    // On dark paper a fainter band disappears.
    const alpha = Math.min(1, positivo(alfa) ?? (oscuro ? 0.22 : 0.14)) * e.alpha;
    const piezas = c.camino(o);
    if (piezas.length) c.p.line(enUna(piezas), { color: e.color, width, alpha });
  }
}

/** Points and tips, which marks leave alone. */
function reservados(c: Cuadro): Circulo[] {
  return c.objs.flatMap(({ o, e }): Circulo[] => {
    if (o.tipo === 'vector') {
      return e.punta !== 'ninguna' && esPunto(o.a) ? [{ x: c.X(o.a[0]), y: c.Y(o.a[1]), r: 16 }] : [];
    }
    if (o.tipo !== 'puntos') return [];
    const r = e.simbolo === 'aro' ? e.radio + 9 : Math.max(16, e.radio + 10);
    return o.pts.filter(esPunto).map(([x, y]) => ({ x: c.X(x), y: c.Y(y), r }));
  });
}

const enPixeles = (c: Cuadro, pts: Pts): Pts => pts.map((p) => (esPunto(p) ? [c.X(p[0]), c.Y(p[1])] : null));

/** Arrows along what says its direction, in the middle of what is seen of it. */
function pintaSentidos(c: Cuadro, reserva: Circulo[]): Circulo[] {
  const geo = TORV.TrazosPlano;
  if (!geo) return [];
  const marco = crece(c.caja, -geo.MED.margenVista);
  const tramos = c.objs.flatMap(({ o, e }) => {
    if ((o.tipo !== 'linea' && o.tipo !== 'vector') || !o.sentido) return [];
    const tam = geo.tamanoSentido(e.grosor);
    const color = conAlfa(e.color, e.alpha);
    const camino = enPixeles(c, o.tipo === 'vector' ? [o.de, o.a] : o.pts);
    return geo.tramosVisibles(camino, marco).map((t) => ({ ...t, f: o.sentidoEn, minimo: o.sentidoMin, tam, color }));
  });
  const puestas = geo.colocaSentidos(tramos, reserva);
  for (const { x, y, ux, uy, i } of puestas) {
    const { tam, color } = tramos[i]!;
    const flecha = geo.flechita(x, y, ux, uy, tam);
    // A thin edge of paper detaches it from what it crosses.
    c.p.poly(flecha, { stroke: c.tema.papel, width: 1.6 });
    c.p.poly(flecha, { fill: color });
  }
  return puestas.map(({ x, y }) => ({ x, y, r: 15 }));
}

/** The number of a ray, near where it leaves the view, where it runs alone. */
function pintaDistintivos(c: Cuadro, puntos: Circulo[], flechitas: Circulo[]): void {
  const geo = TORV.TrazosPlano;
  if (!geo) return;
  const distintivos: { x: number; y: number }[] = [];
  const r = geo.MED.distintivo;
  for (const { o, e } of c.objs) {
    if (o.tipo !== 'linea' || !o.distintivo) continue;
    const clave = claveDe(o);
    const ajenos = c.principales().filter((t) => t.clave === null || t.clave !== clave);
    const segmentos = ajenos.map(({ a, b }): [P2, P2] => [a, b]);
    const estorbos = { distintivos, flechitas, puntos, cajas: c.ocupado, segmentos };
    const sitio = geo.sitioDistintivo(enPixeles(c, o.pts), c.caja, estorbos);
    if (!sitio) continue;
    const { x, y } = sitio;
    c.p.circle(x, y, r + 1.5, { fill: c.tema.papel });
    c.p.circle(x, y, r, { fill: e.color });
    const color = c.tema.oscuro ? '#0B1016' : '#FFFFFF';
    c.p.text(x, y + 0.5, String(o.distintivo), { size: 10, bold: true, align: 'center', color });
    distintivos.push(sitio);
  }
}

/** Directions and numbers of rays, after everything that they have to avoid. */
export function pintaMarcas(c: Cuadro): void {
  const conMarca = c.objs.some(({ o }) => ('sentido' in o && o.sentido) || ('distintivo' in o && o.distintivo));
  if (!conMarca) return;
  const reserva = reservados(c);
  pintaDistintivos(c, reserva, pintaSentidos(c, reserva));
}

/** The curves whose names are written beside them. */
export const rotuladas = (c: Cuadro): { o: LineaPlano; color: string }[] =>
  c.objs.flatMap(({ o, e }) => (o.tipo === 'linea' && e.rotular && o.nombre ? [{ o, color: e.color }] : []));

/** The last piece of a curve inside the view, in pixels. */
export function ultimaTirada(c: Cuadro, o: LineaPlano): P2[] {
  const { x0, y0, x1, y1 } = c.caja;
  const estaDentro = ([x, y]: P2): boolean => x >= x0 && x <= x1 && y >= y0 && y <= y1;
  const desdeElFin: P2[] = [];
  for (const { pts } of c.camino(o).slice().reverse()) {
    for (let i = pts.length - 1; i > 0; i--) {
      const [a, b] = [pts[i - 1]!, pts[i]!];
      const entera = desdeElFin.length > 0 && estaDentro(a);
      const visto = entera ? null : recorta(a[0], a[1], b[0], b[1], x0, y0, x1, y1);
      if (visto && !desdeElFin.length) desdeElFin.push([visto[2], visto[3]]);
      if (entera) desdeElFin.push(a);
      else if (visto) desdeElFin.push([visto[0], visto[1]]);
      // here the curve came in
      if (desdeElFin.length && !estaDentro(a)) return desdeElFin.reverse();
    }
    if (desdeElFin.length) break;
  }
  return desdeElFin.reverse();
}
