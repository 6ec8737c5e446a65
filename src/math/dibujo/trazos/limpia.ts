import type { AlgunTrazo, Fig, Linea, Relleno, Trazo, XF } from '../../../core/ajenos';
import { esObjeto, type Objeto } from '../../../core/hoja/copia';
import { MAX_COORD } from '../../../core/hoja/limites';
import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { solido } from '../solidos/tabla';
import { esEmoji, limpiaTxt } from './etiqueta';
import { MAX_DESCONOCIDO, MAX_HIJOS, MAX_NODOS, PROF_MAX } from './limites';
import { MAPA, RAYAS, TEXTURAS } from './paleta';

const KINDS = new Set(['trazo', 'seg', 'poli', 'solido', 'elipse', 'arco', 'circ', 'emoji', 'texto', 'grupo']);
const RE_CLASE = /^[a-z][\w-]{0,31}$/i;

/** A stroke that this version can show. */
export const conocido = (t: unknown): t is Trazo => esObjeto(t) && KINDS.has(t.t as string);

// `Number(null)` is 0: only what is a number counts as one.
const num = (v: unknown, def: number): number => (typeof v === 'number' && Number.isFinite(v) ? v : def);
const coord = (v: unknown): number => acota(num(v, 0), -MAX_COORD, MAX_COORD);
const radio = (v: unknown): number => Math.min(MAX_COORD, num(v, 0));
const lista = (v: unknown): unknown[] => (Array.isArray(v) ? v : []);
const par = (v: unknown): P2 => {
  const [x, y] = lista(v);
  return [coord(x), coord(y)];
};
const puntos = (v: unknown): P2[] => lista(v).map(par);

const linea = (t: Objeto): Linea => ({
  c: MAPA.has(t.c as string) ? (t.c as string) : 'tinta',
  g: acota(num(t.g, 2), 0.5, 24),
  a: acota(num(t.a, 1), 0.05, 1),
  d: Object.hasOwn(RAYAS, String(t.d)) ? String(t.d) : 'solida',
});

const relleno = (t: Objeto): Pick<Relleno, 'relleno'> => ({
  relleno: MAPA.has(t.relleno as string) ? (t.relleno as string) : null,
});

const trama = (t: Objeto): Pick<Relleno, 'tex' | 'ra'> => ({
  tex: TEXTURAS.find((tex) => tex === t.tex) ?? 'ninguna',
  ra: acota(num(t.ra, 0.28), 0.05, 1),
});

const CUENTAS: Record<Fig['k'], [min: number, max: number, def: number]> = {
  poligono: [3, 60, 5],
  estrella: [3, 30, 5],
  engranaje: [6, 40, 12],
};

function limpiaFig(f: unknown): { fig?: Fig } {
  if (!esObjeto(f) || !Object.hasOwn(CUENTAS, String(f.k)) || !Array.isArray(f.c) || !Array.isArray(f.r)) return {};
  const k = f.k as Fig['k'];
  const [min, max, def] = CUENTAS[k];
  const medio = (v: unknown): number => acota(num(v, 10), 1, MAX_COORD);
  const fig: Fig = {
    k,
    n: acota(Math.trunc(num(f.n, def)), min, max),
    c: par(f.c),
    r: [medio(f.r[0]), medio(f.r[1])],
    giro: num(f.giro, 0),
  };
  if (k === 'estrella') fig.hundido = acota(num(f.hundido, 0.42), 0.05, 0.95);
  return { fig };
}

type Lector = (t: Objeto) => Trazo | null;

/** What each kind keeps, in the order in which it is written; null for what cannot be read. */
const LECTORES: Record<Exclude<Trazo['t'], 'grupo'>, Lector> = {
  trazo(t) {
    const pts = puntos(t.pts);
    return pts.length < 2 ? null : { t: 'trazo', pts, ...linea(t), ...(t.suave ? { suave: true } : {}) };
  },
  seg(t) {
    const p = lista(t.p).slice(0, 4).map(coord);
    return p.length < 4 ? null : { t: 'seg', p: p as [number, number, number, number], ...linea(t) };
  },
  poli(t) {
    const pts = puntos(t.pts);
    if (pts.length < 2) return null;
    return {
      t: 'poli',
      pts,
      cerrado: t.cerrado !== false,
      ...relleno(t),
      ...linea(t),
      ...trama(t),
      ...limpiaFig(t.fig),
    };
  },
  solido(t) {
    const r = radio(t.r);
    if (!solido(t.s) || r <= 0) return null;
    const [x, y, z] = lista(t.rot);
    const rot: [number, number, number] = [num(x, 0), num(y, 0), num(z, 0)];
    const forma = { s: t.s as string, o: par(t.o), r, rot, ocultas: t.ocultas !== false };
    return { t: 'solido', ...forma, ...relleno(t), ...linea(t), ...trama(t) };
  },
  elipse(t) {
    const [rx, ry] = [radio(t.rx), radio(t.ry)];
    return rx > 0 && ry > 0 ? { t: 'elipse', o: par(t.o), rx, ry, ...relleno(t), ...linea(t), ...trama(t) } : null;
  },
  circ(t) {
    const r = radio(t.r);
    return r > 0 ? { t: 'circ', o: par(t.o), r, ...linea(t), ...trama(t), ...relleno(t) } : null;
  },
  arco(t) {
    const r = radio(t.r);
    if (r <= 0) return null;
    const giro = { a0: num(t.a0, 0), a1: num(t.a1, 0), anti: Boolean(t.anti) };
    return { t: 'arco', o: par(t.o), r, ...linea(t), ...trama(t), ...relleno(t), ...giro };
  },
  emoji(t) {
    const s = num(t.s, 0);
    if (!esEmoji(t.ch) || s <= 0) return null;
    return { t: 'emoji', ch: t.ch, o: par(t.o), s: acota(s, 4, 4000), a: linea(t).a };
  },
  texto(t) {
    const txt = limpiaTxt(t.txt);
    if (!txt) return null;
    const { c, a } = linea(t);
    const tam = acota(num(t.tam, 20), 6, 400);
    return { t: 'texto', txt, o: par(t.o), tam, c, a, ...(t.negrita ? { negrita: true } : {}) };
  },
};

/** A turn in degrees above −180 and up to 180. */
const anguloNormal = (grados: number): number => 180 - ((((180 - grados) % 360) + 360) % 360);

const redondo = (v: number, cifras: number): number => Math.round(v * 10 ** cifras) / 10 ** cifras || 0;

function escala(v: unknown): number {
  const n = num(v, 1) || 1;
  return redondo(Math.sign(n) * acota(Math.abs(n), 0.02, 50), 5);
}

/** Null: no turn, no scale and no mirror. */
export function limpiaXF(xf: unknown): XF | null {
  if (!esObjeto(xf)) return null;
  const [sx, sy] = [escala(xf.sx), escala(xf.sy)];
  const rot = redondo(anguloNormal(num(xf.rot, 0)), 3);
  return rot === 0 && sx === 1 && sy === 1 ? null : { rot, sx, sy };
}

const conXF = <T extends Trazo>(limpio: T, xf: unknown): T => {
  const suya = limpiaXF(xf);
  return suya ? { ...limpio, xf: suya } : limpio;
};

const limpiaNombre = (nom: unknown): string => [...limpiaTxt(nom)].slice(0, 80).join('').trim();

/** Children seen in the tree of one stroke. */
interface Cuenta {
  n: number;
}

function limpiaGrupo(t: Objeto, nivel: number, cuenta: Cuenta): Trazo | null {
  if (nivel >= PROF_MAX) return null;
  const hijos: AlgunTrazo[] = [];
  for (const crudo of lista(t.hijos).slice(0, MAX_HIJOS)) {
    if (cuenta.n >= MAX_NODOS) break;
    cuenta.n++;
    const hijo = limpia(crudo, nivel + 1, cuenta);
    if (hijo) hijos.push(hijo);
  }
  if (hijos.length === 0) return null;
  const nom = limpiaNombre(t.nom);
  return conXF({ t: 'grupo', hijos, ...(nom ? { nom } : {}) }, t.xf);
}

/** A kind of a later version, as it came. */
function copiaAjeno(t: Objeto): AlgunTrazo | null {
  if (typeof t.t !== 'string' || !RE_CLASE.test(t.t)) return null;
  try {
    const texto = JSON.stringify(t);
    return texto.length > MAX_DESCONOCIDO ? null : JSON.parse(texto);
  } catch {
    return null;
  }
}

function limpia(t: unknown, nivel: number, cuenta: Cuenta): AlgunTrazo | null {
  if (!esObjeto(t)) return null;
  if (!conocido(t)) return copiaAjeno(t);
  if (t.t === 'grupo') return limpiaGrupo(t as unknown as Objeto, nivel, cuenta);
  const limpio = LECTORES[t.t](t as unknown as Objeto);
  return limpio && conXF(limpio, t.xf);
}

/** What has gone through here. Strokes are never changed in place, so that once is enough. */
const limpios = new WeakSet<object>();

/** The one reader of strokes, wherever they come from; null for what cannot be read. */
export function limpiaTrazo(t: unknown): AlgunTrazo | null {
  if (typeof t === 'object' && t !== null && limpios.has(t)) return t as AlgunTrazo;
  const limpio = limpia(t, 0, { n: 0 });
  if (limpio) limpios.add(limpio);
  return limpio;
}

export const limpiaLista = (v: unknown): AlgunTrazo[] => lista(v).flatMap((t) => limpiaTrazo(t) ?? []);
