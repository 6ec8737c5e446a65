import type { TrazoNuevo } from '../../core/ajenos';
import { acota, coma } from '../../kits/comun';
import type { P2 } from '../../kits/plano/tipos';
import {
  enTri,
  GRADO,
  iLocal,
  iMundo,
  lecturaDe,
  longitud,
  pasoAngular,
  REGLA_ALTO,
  SNAP,
  type Sobre,
  type Transportador,
  type Unidad,
  vertsEsc,
} from './medidas';
import { tocaCompas } from './toca';

export interface Canto {
  a: P2;
  b: P2;
  unidad: Unidad;
}

/** What guides a line that begins at a point. */
export type Guia =
  | { tipo: 'canto'; bd: Canto; q: P2 }
  | { tipo: 'arco'; c: P2; R: number }
  | { tipo: 'transp'; o: Transportador; ancla: P2 };

/** A line on its way, in the words of a drawing, with what there is to say of it and where. */
export interface Provisional {
  trazo: TrazoNuevo | null;
  etiqueta: string;
  medida: { en: P2; t: string };
}

/** The edges that take a pencil along. */
function cantos({ regla, escuadra, cartabon, transportador }: Sobre): Canto[] {
  const lista: Canto[] = [];
  if (regla) {
    const L = regla.len / 2;
    for (const y of [-REGLA_ALTO / 2, REGLA_ALTO / 2]) {
      lista.push({ a: iMundo(regla, [-L, y]), b: iMundo(regla, [L, y]), unidad: regla.unidad });
    }
  }
  for (const e of [escuadra, cartabon]) {
    if (!e) continue;
    const [v0, v1, v2] = vertsEsc(e).map((v) => iMundo(e, v)) as [P2, P2, P2];
    for (const [a, b] of [
      [v0, v1],
      [v0, v2],
      [v1, v2],
    ] as const)
      lista.push({ a, b, unidad: 'cm' });
  }
  if (transportador?.modo === 180) {
    const { r } = transportador;
    const [a, b] = [iMundo(transportador, [-r, 0]), iMundo(transportador, [r, 0])];
    lista.push({ a, b, unidad: regla?.unidad ?? 'cm' });
  }
  return lista;
}

/** A point inside an instrument that is no protractor. */
function dentroDeCuerpo(s: Sobre, p: P2): boolean {
  if (s.compas && tocaCompas(s.compas, p, Infinity, Infinity)) return true;
  if (s.regla) {
    const [x, y] = iLocal(s.regla, p);
    if (Math.abs(x) <= s.regla.len / 2 && Math.abs(y) <= REGLA_ALTO / 2) return true;
  }
  return [s.escuadra, s.cartabon].some((e) => e !== null && enTri(iLocal(e, p), vertsEsc(e)));
}

function enSegmento([x, y]: P2, { a, b }: Canto): P2 {
  const [dx, dy] = [b[0] - a[0], b[1] - a[1]];
  const k = acota(((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy || 1), 0, 1);
  return [a[0] + k * dx, a[1] + k * dy];
}

const lejos = (a: P2, b: P2): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

/** The nearest edge or circle; the vertex of the protractor before them, the band outside its rim after them. */
export function guia(s: Sobre, p: P2, radio = SNAP): Guia | null {
  const { transportador: t, compas } = s;
  const alCentro = t ? lejos(p, [t.cx, t.cy]) : Infinity;
  if (t && alCentro < Math.min(34, radio + 10)) return { tipo: 'transp', o: t, ancla: [t.cx, t.cy] };
  let mejor = radio;
  let hallada: Guia | null = null;
  for (const bd of dentroDeCuerpo(s, p) ? [] : cantos(s)) {
    const q = enSegmento(p, bd);
    const d = lejos(p, q);
    if (d < mejor) [mejor, hallada] = [d, { tipo: 'canto', bd, q }];
  }
  if (compas && Math.abs(lejos(p, [compas.cx, compas.cy]) - compas.r) < mejor) {
    return { tipo: 'arco', c: [compas.cx, compas.cy], R: compas.r };
  }
  const fuera = t && alCentro > t.r && alCentro < t.r + 30 && (t.modo === 360 || iLocal(t, p)[1] <= 4);
  return hallada ?? (t && fuera ? { tipo: 'transp', o: t, ancla: p } : null);
}

/** With the pointer only what lies right under it guides: presses beside an instrument belong to the sheet. */
export function guiaPuntero(s: Sobre, p: P2): Guia | null {
  const g = guia(s, p, 7);
  return g?.tipo === 'transp' && g.ancla === p ? null : g;
}

const sobre = ([x, y]: P2): P2 => [x, y - 18];
const conDecimal = (g: number): string => coma(String(Math.round(g * 10) / 10));

/** The arc or circle between two angles; null for one that is hardly there. */
export function arcoDe(c: P2, r: number, a0: number, acum: number): { trazo: TrazoNuevo; etiqueta: string } | null {
  const giro = Math.abs(acum);
  if (giro < 0.03) return null;
  if (giro >= 2 * Math.PI - 0.03) return { trazo: { t: 'circ', o: c, r }, etiqueta: 'Circunferencia' };
  const trazo = { t: 'arco' as const, o: c, r, a0, a1: a0 + acum, anti: acum < 0 };
  return { trazo, etiqueta: `Arco de ${Math.round(giro / GRADO)}°` };
}

export const medidaArco = (acum: number, r: number, u: Unidad): string =>
  `${Math.round(Math.abs(acum) / GRADO)}° · r = ${longitud(r, u)}`;

const recta = (a: P2, b: P2): Pick<Provisional, 'trazo' | 'etiqueta'> => ({
  trazo: lejos(a, b) < 3 ? null : { t: 'seg', p: [...a, ...b] },
  etiqueta: 'Recta',
});

function porArco({ c, R }: Guia & { tipo: 'arco' }, p0: P2): (p: P2) => Provisional {
  const angulo = (p: P2): number => Math.atan2(p[1] - c[1], p[0] - c[0]);
  const a0 = angulo(p0);
  let [previo, acum] = [a0, 0];
  return (p) => {
    const a = angulo(p);
    acum = acota(acum + pasoAngular(previo, a), -2 * Math.PI, 2 * Math.PI);
    previo = a;
    const q: P2 = [c[0] + R * Math.cos(a), c[1] + R * Math.sin(a)];
    const arco = arcoDe(c, R, a0, acum);
    return { ...(arco ?? { trazo: null, etiqueta: '' }), medida: { en: sobre(q), t: medidaArco(acum, R, 'cm') } };
  };
}

function porTransportador({ o, ancla }: Guia & { tipo: 'transp' }, unidad: Unidad): (p: P2) => Provisional {
  let ultima: Provisional = { trazo: null, etiqueta: 'Recta', medida: { en: sobre(ancla), t: '' } };
  return (p) => {
    const largo = lejos(p, ancla);
    if (largo < 3) return ultima;
    const leido = lecturaDe({ cx: ancla[0], cy: ancla[1], ang: o.ang }, p);
    const entero = Math.round(leido) % 360;
    // an angle that is marked is met exactly
    const deg = o.brazoOn && Math.abs(entero - o.brazoDeg) <= 3 ? o.brazoDeg : entero;
    const a = o.ang - deg * GRADO;
    const fin: P2 = [ancla[0] + largo * Math.cos(a), ancla[1] + largo * Math.sin(a)];
    const t = `${conDecimal(deg)}° · ${longitud(largo, unidad)}`;
    ultima = { ...recta(ancla, fin), medida: { en: sobre(fin), t } };
    return ultima;
  };
}

/** Holds a line to its guide, from where it begins; called with every new place of the pointer. */
export function sigueGuia(g: Guia, p0: P2, unidad: Unidad): (p: P2) => Provisional {
  if (g.tipo === 'arco') return porArco(g, p0);
  if (g.tipo === 'transp') return porTransportador(g, unidad);
  return (p) => {
    const q = enSegmento(p, g.bd);
    return { ...recta(g.q, q), medida: { en: sobre(q), t: longitud(lejos(q, g.q), g.bd.unidad) } };
  };
}
