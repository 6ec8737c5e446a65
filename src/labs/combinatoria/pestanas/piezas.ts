import type { P2, Pts } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import * as comun from '../../comun';

/** Neither framed, nor in the legend. */
export const CALLADO = { encuadrar: false, leyenda: false } as const;
/** Nor in reach of the pointer. */
export const SUELTO = { ...CALLADO, seleccionable: false } as const;

/** A label centred on its point. `dy` counts upwards. */
export const letrero = (
  id: string,
  p: P2,
  txt: string,
  color: string,
  size = 11,
  o: Partial<Extract<ObjetoPlano, { tipo: 'texto' }>> = {},
): ObjetoPlano => comun.texto(id, p, txt, color, { align: 'center', dx: 0, dy: 0, size, ...SUELTO, ...o });

/** A filled shape with its outline. */
export const figura = (
  id: string,
  pts: P2[],
  color: string,
  alfa: number,
  nombre: string,
  o: Partial<Extract<ObjetoPlano, { tipo: 'area' }>> = {},
): ObjetoPlano =>
  comun.area(id, pts, color, {
    fill: comun.rgba(color, alfa, '#1f4fb5'),
    borde: true,
    nombre,
    grupo: nombre,
    leyenda: false,
    ...o,
  });

/** What ten times more looks like: a line for each power of ten, from x0 to x1. */
export function escalaDeDieces(top: number, x0: number, x1: number, color: string): ObjetoPlano[] {
  const paso = [1, 2, 5, 10, 20, 50, 100, 200].find((p) => top / p <= 8) ?? 500;
  const potencias = Array.from({ length: Math.floor(top / paso) + 1 }, (_, i) => i * paso);
  const rayas = potencias.flatMap((k): Pts => [[x0, k], [x1, k], null]);
  const escrita = (k: number): string => (k < 4 ? String(10 ** k) : `10^{${k}}`);
  return [
    comun.linea('dieces', rayas, color, { grosor: 0.7, alpha: 0.5, ...SUELTO }),
    ...potencias.map((k) => letrero(`d${k}`, [x0, k], escrita(k), color, 10, { align: 'right', dx: -5 })),
  ];
}

export const disco = ([x, y]: P2, r: number, n = 48): P2[] => comun.ptsCirculo([x, y], r, n).slice(0, -1);

export const barra = (x: number, ancho: number, alto: number): P2[] => comun.ptsCaja(x, 0, x + ancho, alto);

export const rama = (id: string, de: P2, a: P2, color: string, grosor = 1): ObjetoPlano =>
  comun.linea(id, [de, a] as Pts, color, { grosor, nombre: 'ramas', grupo: 'ramas', ...CALLADO });
