import type { P2 } from '../../../kits/plano/tipos';
import { contornos } from '../../../math/calculo/riemann/contornos';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import { area, type Colores, curva, linea, PLANO, rangoY, rgba } from '../../comun';
import type { Pedido } from '.';

const { cif } = LabRegion;

/** More pieces are too narrow to be seen one by one. */
const SE_VEN = 120;

/** Where an integrand over an infinite interval still counts. */
function hastaDonde(f: Pedido['f'], desde: number, signo: 1 | -1): number {
  const xs = Array.from({ length: 241 }, (_, i) => desde + signo * 10 ** (-3 + i / 40));
  const ys = xs.map((x) => Math.abs(f(x)));
  const alto = Math.max(...ys.filter(Number.isFinite));
  const ultimo = ys.findLastIndex((y) => y > 0.01 * alto);
  return desde + 1.15 * (Math.min(Math.abs(xs[Math.max(ultimo, 0)]! - desde), 50 + Math.abs(desde)) || 1) * signo;
}

function extremos({ f, a: { x: a }, b: { x: b } }: Pedido): [number, number] {
  const [lo, hi] = [Math.min(a, b), Math.max(a, b)];
  if (Number.isFinite(lo) && Number.isFinite(hi)) return lo === hi ? [lo - 1, hi + 1] : [lo, hi];
  if (Number.isFinite(lo)) return [lo, hastaDonde(f, lo, 1)];
  if (Number.isFinite(hi)) return [hastaDonde(f, hi, -1), hi];
  return [hastaDonde(f, 0, -1), hastaDonde(f, 0, 1)];
}

/** What lies between the curve and the axis, above it and below. Backwards, what is above takes away. */
function sombra({ f, a, b }: Pedido, x0: number, x1: number, tope: number, T: Colores): ObjetoPlano[] {
  const [suma, resta] = b.x < a.x ? ([-1, 1] as const) : ([1, -1] as const);
  const xs = Array.from({ length: 601 }, (_, i) => x0 + ((x1 - x0) * i) / 600);
  const lado = (id: string, s: 1 | -1, color: string, nombre: string): ObjetoPlano[] => {
    const pts = xs.map((x): P2 => {
      const y = f(x);
      return [x, Number.isFinite(y) && y * s > 0 ? Math.sign(y) * Math.min(Math.abs(y), tope) : 0];
    });
    if (pts.every(([, y]) => y === 0)) return [];
    const aspecto = { fill: rgba(color, 0.16), borde: false, nombre, encuadrar: false };
    return [area(id, [[x0, 0], ...pts, [x1, 0]], color, aspecto)];
  };
  return [...lado('mas', suma, T.a, 'área que suma'), ...lado('menos', resta, T.d, 'área que resta')];
}

export function dibuja(p: Pedido, T: Colores): Partial<ResultadoLab> {
  const { f, suma, a, b } = p;
  const [x0, x1] = extremos(p);
  const w = x1 - x0;
  const ys = Array.from({ length: 401 }, (_, i) => f(x0 + (w * i) / 400))
    .filter(Number.isFinite)
    .sort((y, z) => y - z);
  // beside an end without bound the curve is as high as one likes
  const sinCota = p.I.impropias.some((i) => Number.isFinite(i.x));
  const vistos = sinCota ? ys.slice(Math.floor(0.06 * ys.length), Math.ceil(0.94 * ys.length)) : ys;
  const [y0, y1] = rangoY([], 0, ...vistos);
  const tope = 4 * Math.max(Math.abs(y0), Math.abs(y1));
  const barras = suma && suma.n <= SE_VEN ? contornos(suma, f) : [];
  const bordes = barras.flatMap((pts) => [...pts, pts[0]!, null]);
  const fuera = { leyenda: false, encuadrar: false } as const;
  const raya = (id: string, x: number): ObjetoPlano[] =>
    Number.isFinite(x)
      ? [
          linea(
            id,
            [
              [x, 0],
              [x, Math.min(Math.max(f(x) || 0, -tope), tope)],
            ],
            T.s,
            { grosor: 1.2, ...fuera },
          ),
        ]
      : [];
  return {
    objetos: [
      ...sombra(p, x0, x1, tope, T),
      ...barras.map((pts, i) =>
        area(`r${i}`, pts, T.b, {
          fill: rgba(T.b, 0.14),
          borde: false,
          grupo: 'r',
          encuadrar: false,
          leyenda: i === 0,
          nombre: i === 0 ? `suma: ${cif(suma!.suma, 6)}` : 'partes de la suma',
        }),
      ),
      ...(bordes.length ? [linea('br', bordes, T.b, { grosor: 1, nombre: 'bordes de las partes', ...fuera })] : []),
      ...raya('ra', a.x),
      ...raya('rb', b.x),
      linea('f', curva(f, x0 - 0.12 * w, x1 + 0.12 * w, 600, 2 * tope), T.a, { grosor: 2.4, nombre: 'f(x)' }),
    ],
    vista: { x0: x0 - 0.1 * w, x1: x1 + 0.1 * w, y0, y1 },
    opcionesPlano: PLANO,
  };
}
