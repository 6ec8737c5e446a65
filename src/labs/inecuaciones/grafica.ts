import type { P2, Pts } from '../../kits/plano/tipos';
import { Inecuaciones, type Resultado } from '../../math/algebra/inecuaciones';
import type { ObjetoPlano } from '../../regions/lab';
import { type Colores, curva, linea, PLANO } from '../comun';
import { conSitio, rotulo, type Senal, type Vista } from './recta';

export const CON_EJES = { ...PLANO, leyenda: false };

const SUELTO = { leyenda: false, encuadrar: false } as const;
const MUESTRAS = 200;
/** How much of the curve shows whole, and the air above it: an asymptote must not flatten the rest. */
const [VISTO, AIRE] = [0.85, 1.35];

/** What is drawn of left side minus right side, between the borders of the number line. */
export interface Grafica extends Vista {
  f: (x: number) => number;
  ymax: number;
}

export function graficaDe({ expr, variable }: Resultado, vista: Vista): Grafica | null {
  if (!expr) return null;
  const f = (x: number): number => Inecuaciones.evalNodo(expr, variable, x);
  const { x0, x1 } = vista;
  const tallas = Array.from({ length: MUESTRAS + 1 }, (_, i) => Math.abs(f(x0 + ((x1 - x0) * i) / MUESTRAS)))
    .filter(Number.isFinite)
    .sort((a, b) => a - b);
  const alta = tallas[Math.min(tallas.length - 1, Math.floor(VISTO * tallas.length))] ?? 0;
  const ymax = AIRE * (alta || (tallas.at(-1) ?? 0)) || 1;
  return { ...vista, f, ymax };
}

const esPolo = ({ tipo }: Senal): boolean => tipo === 'polo' || tipo === 'hueco';

/** The curve, with a break at each critical point where it may have none of its values. */
export function pintaCurva({ f, x0, x1, ymax, marcas }: Grafica, T: Colores): ObjetoPlano {
  const dentro = marcas.map((m) => m.x).filter((x) => x > x0 && x < x1);
  const cortes = [x0, ...dentro, x1];
  const n = Math.max(24, Math.ceil(480 / cortes.length));
  const pts: Pts = cortes.slice(1).flatMap((b, i) => {
    const a = cortes[i]!;
    const eps = (b - a) * 1e-4;
    const polo = marcas.some((m) => m.x === b && esPolo(m));
    return [...curva(f, a + eps, b - eps, n, 1e3 * ymax), ...(polo ? [null] : [])];
  });
  return linea('c', pts, T.b, { ...SUELTO, grosor: 2.2, nombre: 'y = f(x)', grupo: 'c·curva' });
}

/** A dashed vertical at each critical point, and its number below the axis. */
export function pintaCriticos(g: Grafica, T: Colores, conTintas = true): ObjetoPlano[] {
  const alto = 1.15 * g.ymax;
  const suyo = {
    ...SUELTO,
    grosor: 1.2,
    estilo: 'dash',
    nombre: 'verticales de los críticos',
    grupo: 'verticales',
  } as const;
  const vertical = (x: number): P2[] => [
    [x, -alto],
    [x, alto],
  ];
  return [
    ...g.marcas.map((m, k) => linea(`v${k}`, vertical(m.x), conTintas && esPolo(m) ? T.d : T.s, suyo)),
    ...conSitio(g.marcas, g).map((m, k) =>
      rotulo(`ct${k}`, [m.x, 0], m.txt, m.tipo === 'polo' ? T.d : T.tinta, { dy: -30 }),
    ),
  ];
}
