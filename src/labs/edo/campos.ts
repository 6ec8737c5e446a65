import type { P2 } from '../../kits/plano/tipos';
import type { Funcion2 } from '../../math/calculo/edo-metodos';
import type { ObjetoPlano, Ventana } from '../../regions/lab';
import { linea } from '../comun';

const [COLUMNAS, FILAS] = [18, 12];
/** Half a segment beside its cell. */
const MEDIO = 0.36;

/**
 * Short segments all over a window. `rumbo` answers a direction in the units of the cells, whose sides it is told, so
 * that all look equally long.
 */
function campo(
  id: string,
  nombre: string,
  { x0, x1, y0, y1 }: Ventana,
  color: string,
  rumbo: (x: number, y: number, dx: number, dy: number) => P2,
): ObjetoPlano[] {
  const [dx, dy] = [(x1 - x0) / COLUMNAS, (y1 - y0) / FILAS];
  const objetos: ObjetoPlano[] = [];
  for (let i = 0; i <= COLUMNAS; i++) {
    for (let j = 0; j <= FILAS; j++) {
      const [x, y] = [x0 + i * dx, y0 + j * dy];
      const [a, b] = rumbo(x, y, dx, dy);
      const r = Math.hypot(a, b);
      if (!(r > 0 && r < Infinity)) continue;
      const [ex, ey] = [(MEDIO * dx * a) / r, (MEDIO * dy * b) / r];
      objetos.push(
        linea(
          `${id}${i}_${j}`,
          [
            [x - ex, y - ey],
            [x + ex, y + ey],
          ],
          color,
          { grosor: 1.1, alpha: 0.75, grupo: 'campo', nombre, leyenda: false, encuadrar: false },
        ),
      );
    }
  }
  return objetos;
}

/** The slopes of y′ = f(x, y). */
export const campoPendientes = (f: Funcion2, v: Ventana, color: string): ObjetoPlano[] =>
  campo('cp', 'campo de pendientes', v, color, (x, y, dx, dy) => [1, (f(x, y) * dx) / dy]);

/** The directions of M dx + N dy = 0, upright ones too. */
export const campoDirecciones = (M: Funcion2, N: Funcion2, v: Ventana, color: string): ObjetoPlano[] =>
  campo('cd', 'campo de direcciones', v, color, (x, y, dx, dy) => [N(x, y) / dx, -M(x, y) / dy]);
