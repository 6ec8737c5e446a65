import { numEs } from '../../../core/comun/texto';
import { format } from '../../../core/unidades/formato';
import { parseUnit } from '../../../core/unidades/registro';
import type { Quantity } from '../../../core/unidades/tipos';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { CON_ORDEN } from '../../../math/curvas/plot-comando/puntos';
import { acumuladas, clases, marcas } from '../../../math/estadistica/distribuciones/clases';
import { avisoDeEscritura } from '../../../math/formulas/lectura-llana';
import { comasConNombre, comasDeLista, comasDePares } from './comas';
import { leeArgand, leeNumeros, leePares, leeVectoresTrazo, medidasDe } from './lectores';
import { numeroDe, sinAireDePotencia } from './numeros';
import type { Obra } from './obra';

/** More points than this, one after the other and without marks, are a curve. */
const NUBE = 60;

/** What one of a quantity's unit is in SI. */
function unidadDe(q: Quantity | undefined): { unidad: string; factor: number; offset: number } | null {
  const { unidad, unidadCruda } = q ? format(q) : { unidad: '', unidadCruda: '' };
  return unidadCruda ? { unidad, ...parseUnit(unidadCruda) } : null;
}

/** The points of a matrix with units: its abscissas count in theirs, as the axis does. */
function conMedidas(o: Obra, pts: P2[]): P2[] {
  const [x, y] = medidasDe(o.t.datos, o.lugar).map(unidadDe);
  if (y) Object.assign(o.serie, { unidad: y.unidad, medida: { factor: y.factor, offset: y.offset } });
  if (!x) return pts;
  o.serie.xunidad = x.unidad;
  return pts.map(([a, b]) => [(a - x.offset) / x.factor, b]);
}

export function puntos(o: Obra): null {
  const pts = conMedidas(o, leePares(o.t.datos, o.lugar));
  o.avisaDe(comasDePares(o.t.datos));
  const crece = pts.every(([x], i) => i === 0 || x > pts[i - 1]![0]);
  if (o.t.marcador === 'ninguno' && pts.length > NUBE && crece) o.pon({ f: 'linea', pts, rotula: true });
  else if (pts.length) o.marcas(pts, true);
  return null;
}

export function vectores(o: Obra): null {
  const lista = leeVectoresTrazo(o.t.datos, o.lugar, (dice) => {
    o.serie.aviso = dice;
  });
  for (const [x = 0, y = 0] of lista) {
    o.pon({ f: 'vector', de: [0, 0], a: [x, y], propio: true, grosor: o.t.grosor });
    const txt = o.t.label && lista.length === 1 ? o.t.label : `(${numEs(x, 4)}; ${numEs(y, 4)})`;
    o.pon({ f: 'texto', x, y, txt, colocar: 'punta', de: [0, 0], leyenda: false });
  }
  if (lista.some((v) => v.length > 2)) {
    o.serie.aviso = 'Un vector tiene tres componentes: aquí se dibujan las dos primeras.';
  }
  return null;
}

const GRADOS = 180 / Math.PI;

export function argand(o: Obra): null {
  const { z, malos } = leeArgand(o.t.datos, o.lugar);
  o.serie.aviso = z.map(({ txt }) => avisoDeEscritura(txt)).find(Boolean) ?? null;
  for (const { re, im, txt, modulo } of z) {
    const angulo = numEs(Math.atan2(im, re) * GRADOS, 4);
    o.pon({ f: 'vector', de: [0, 0], a: [re, im], propio: true, grosor: o.t.grosor });
    const medida = `${modulo ?? numEs(Math.hypot(re, im), 4)} ∠ ${angulo}°`;
    o.pon({ f: 'texto', x: re, y: im, txt: `${txt}: ${medida}`, colocar: 'punta', de: [0, 0], leyenda: false });
  }
  if (malos.length) {
    const cuales = `No se entiende como número complejo: ${malos.map((m) => `«${m}»`).join(', ')}.`;
    if (z.length) o.serie.aviso = cuales;
    else o.serie.error = cuales;
  }
  return null;
}

// --- frequencies ---------------------------------------------------------------------------------------------------

const clasesDe = (o: Obra) => {
  const { t, lugar } = o;
  const datos = leeNumeros(t.datos, lugar);
  o.avisaDe(comasDeLista(t.datos));
  const c = clases(datos, t.clases || t.n || undefined);
  if (!c && datos.length) throw new Error('Hacen falta al menos dos datos distintos para repartirlos en clases.');
  return c;
};

const barra = (x0: number, x1: number, y: number): P2[] => [
  [x0, 0],
  [x0, y],
  [x1, y],
  [x1, 0],
];

function ponBarras(o: Obra, barras: readonly P2[][]): void {
  for (const pts of barras) o.pon({ f: 'area', pts });
  const contorno = barras.flatMap((b): Pts => [...b, b[0]!, null]);
  if (contorno.length) o.pon({ f: 'linea', pts: contorno, rotula: false, grosor: 1.4 });
}

export function histograma(o: Obra): null {
  const c = clasesDe(o);
  if (c)
    ponBarras(
      o,
      c.frec.map((f, i) => barra(c.min + i * c.w, c.min + (i + 1) * c.w, f)),
    );
  return null;
}

export function poligono(o: Obra): null {
  const c = clasesDe(o);
  if (!c) return null;
  const medios = marcas(c).map((x, i): P2 => [x, c.frec[i]!]);
  const pts: P2[] = [[c.min - c.w / 2, 0], ...medios, [c.max + c.w / 2, 0]];
  o.pon({ f: 'linea', pts, rotula: true });
  o.marcas(medios, true);
  return null;
}

export function ojiva(o: Obra): null {
  const c = clasesDe(o);
  if (!c) return null;
  const pts: P2[] = [[c.min, 0], ...acumuladas(c).map((f, i): P2 => [c.min + (i + 1) * c.w, f])];
  o.pon({ f: 'linea', pts, rotula: true });
  o.marcas(pts, true);
  return null;
}

const ANCHO_BARRA = 0.7;

const CON_NOMBRE = new RegExp(String.raw`^\s*(.*\p{L}.*?)[\s,:]+([+\-−]?[\d.]+${CON_ORDEN})\s*$`, 'u');

/** "1,4; 2,7" or "lunes,4; martes,7": labels stand one unit apart. */
export function barras(o: Obra): null {
  const { datos } = o.t;
  const filas = sinAireDePotencia(datos).split(/[;\n]+/);
  const conNombre = filas.flatMap((t) => {
    const m = CON_NOMBRE.exec(t);
    return m ? [{ nombre: m[1]!.trim(), y: numeroDe(m[2]!) }] : [];
  });
  const pares = conNombre.length
    ? conNombre.map(({ y }, i): P2 => [i + 1, y])
    : [...leePares(datos, o.lugar)].sort((a, b) => a[0] - b[0]);
  o.avisaDe(conNombre.length ? comasConNombre(filas) : comasDePares(datos));
  const salto = pares.reduce(
    (s, [x], i) => (i && x > pares[i - 1]![0] ? Math.min(s, x - pares[i - 1]![0]) : s),
    Infinity,
  );
  const medio = (ANCHO_BARRA * (Number.isFinite(salto) ? salto : 1)) / 2;
  ponBarras(
    o,
    pares.map(([x, y]) => barra(x - medio, x + medio, y)),
  );
  for (const [i, { nombre, y }] of conNombre.entries()) {
    o.pon({
      f: 'texto',
      x: i + 1 - medio,
      y: y + Math.sign(y || 1) * 0.035 * o.alto,
      txt: nombre,
      apoyo: 'ink',
      leyenda: false,
    });
  }
  return null;
}
