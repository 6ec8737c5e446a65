import type { TrazoGrafica } from '../../../core/ajenos';
import { numEs } from '../../../core/comun/texto';
import { isUnit, parseUnit } from '../../../core/unidades/registro';
import type { ObjetoPlano, P2, Ventana } from '../../../kits/plano/tipos';
import { colorDe } from '../colores';
import { localesDe, nodoDe } from '../muestrea/lee';
import { nuevoGasto, Sonda } from '../muestrea/sonda';
import type { Lugar, Marcador } from '../tipos';
import { type Escala, punto } from './escala';

/** An explicit curve asked at one place. */
export function sondaDe(t: TrazoGrafica, lugar: Lugar): Sonda | null {
  if (t.tipo !== 'fx') return null;
  const locales = localesDe(t);
  const nodo = nodoDe(t.expr, locales, lugar);
  const unidades = t.xunit && isUnit(t.xunit) ? { [locales[0]!]: parseUnit(t.xunit) } : {};
  return nodo && new Sonda(nodo, lugar, nuevoGasto(), locales, unidades);
}

/** The slope at a place, from both sides; NaN where they do not agree. */
export function pendiente(f: (x: number) => number, x: number, ancho: number): number {
  const h = 1e-4 * Math.min(Math.abs(ancho) || 1, Math.max(1, Math.abs(x)));
  const [a, y, b] = [f(x - h), f(x), f(x + h)];
  const [izquierda, derecha] = [(y - a) / h, (b - y) / h];
  const m = (b - a) / (2 * h);
  const tolerancia = 0.05 * (Math.abs(izquierda) + Math.abs(derecha)) + 1e-6 * (Math.abs(y) / h || 1);
  return Math.abs(izquierda - derecha) <= tolerancia
    ? // nothing beside the bend at a top, or beside the rounding of the height
      Math.abs(m) <= 1e-4 * Math.abs(izquierda - derecha) + (8 * Number.EPSILON * Math.abs(y)) / h
      ? 0
      : m
    : Number.NaN;
}

const TRAMOS = 64;

interface Donde {
  traces: readonly TrazoGrafica[];
  escala: Escala;
  /** The window in the numbers of the data. */
  D: Ventana;
  lugar: Lugar;
  xunidad: string;
}

/** The point on a curve with its coordinates, slope, tangent and normal. */
export function objetosDeMarcador(m: Marcador | null, { traces, escala, D, lugar, xunidad }: Donde): ObjetoPlano[] {
  const i = m && traces[m.trace] ? m.trace : 0;
  const t = traces[i];
  if (!m || !t?.visible) return [];
  let sonda: Sonda | null = null;
  try {
    sonda = sondaDe(t, lugar);
  } catch {
    // its row tells what is wrong with the curve
  }
  const y = sonda?.en(m.x) ?? Number.NaN;
  const p = punto(escala, [m.x, y]);
  if (!sonda || !p) return [];

  const { factor, offset } = sonda.medida ?? { factor: 1, offset: 0 };
  const pide = m.tangente || m.normal || m.derivada !== false;
  const k = pide ? pendiente(sonda.en, m.x, D.x1 - D.x0) : Number.NaN;
  const comun = { seleccionable: false, encuadrar: false, leyenda: false, respuesta: true };
  const recta = (id: string, s: number, color: string, estilo: string): ObjetoPlano[] => {
    if (!Number.isFinite(s)) return [];
    const pts = Array.from({ length: TRAMOS + 1 }, (_, j): P2 | null => {
      const x = D.x0 + ((D.x1 - D.x0) * j) / TRAMOS;
      return punto(escala, [x, y + s * (x - m.x)]);
    });
    return [{ ...comun, id, tipo: 'linea', pts, color, estilo, grosor: 1.4 }];
  };
  const color = colorDe(t, i);
  const cifras = lugar.ctx.sig ?? 6;
  const con = (texto: string, unidad: string): string => (unidad ? `${texto} ${unidad}` : texto);
  const donde = `(${con(numEs(m.x, cifras), xunidad)}; ${con(numEs((y - offset) / factor, cifras), sonda.unidad)})`;
  const sube = m.derivada !== false && Number.isFinite(k) ? `   m = ${numEs(k / factor, Math.min(4, cifras))}` : '';
  // the label goes up from the point, or to where there is room
  const de = punto(escala, [m.x, y - 0.02 * (D.y1 - D.y0)]) ?? p;
  return [
    ...(m.tangente ? recta('mkTg', k, 'var(--copper)', 'dash') : []),
    ...(m.normal && k !== 0 ? recta('mkNr', -1 / k, 'var(--ok)', 'dot') : []),
    { ...comun, id: 'mk', tipo: 'puntos', pts: [p], color, radio: 6, drag: true, sobreCurva: true },
    {
      ...comun,
      id: 'mkt',
      tipo: 'texto',
      x: p[0],
      y: p[1],
      txt: donde + sube,
      color,
      size: 11.5,
      colocar: 'punta',
      de,
    },
  ];
}
