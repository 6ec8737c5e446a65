import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import { acota, aMedida, coeficientes, conCeldas, MAX, masLarga } from './datos';
import { enTextos, type Numeros } from './numeros';
import type { MatrixRegion } from './region';
import type { Celdas, Lugar } from './tipos';

export type Tono = 'ok' | 'warn' | 'bad';

export const avisa = (texto: string, tipo: Tono = 'warn'): void => void TORV.App?.toast(texto, { tipo });

/** What throws is told to the user, and nothing changes. */
export function intenta<T>(hace: () => T): T | null {
  try {
    return hace();
  } catch (error) {
    avisa(motivoDe(error));
    return null;
  }
}

/** Puts another grid in place of the one there is, as one step; what was being typed has its own. */
export function cambia(r: MatrixRegion, label: string, hace: (celdas: Celdas) => Celdas): void {
  r._commitNow();
  r.commit(conCeldas(r.data, hace(r.data.cells)), label);
}

export const ponNumeros = (r: MatrixRegion, M: Numeros, label: string): void => cambia(r, label, () => enTextos(M));

export function redimensiona(r: MatrixRegion, filas: number, columnas: number): void {
  const [rows, cols] = [acota(filas), acota(columnas)];
  if (rows === r.ahora.rows && cols === r.ahora.cols) return;
  cambia(r, 'Cambiar tamaño de la matriz', (c) => aMedida(c, rows, cols));
}

export const avisaRecorte = (): void => avisa(`El tope es ${MAX}×${MAX}: se ha recortado lo que sobraba.`);

/** Writes a block of texts from a cell on; the matrix grows with it. */
export function vuelca(r: MatrixRegion, bloque: Celdas, { i, j }: Lugar, label = 'Rellenar la matriz'): void {
  if (bloque.length === 0) return;
  const [abajo, derecha] = [i + bloque.length, j + masLarga(bloque)];
  cambia(r, label, (antes) => {
    const [rows, cols] = [Math.max(antes.length, acota(abajo)), Math.max(antes[0]!.length, acota(derecha))];
    return aMedida(antes, rows, cols).map((f, a) => f.map((t, b) => bloque[a - i]?.[b - j] ?? t));
  });
  if (Math.max(abajo, derecha) > MAX) avisaRecorte();
  r.enfocaCelda(i, j);
}

export function cambiaAmpliada(r: MatrixRegion): void {
  r._commitNow();
  const { aug, rows, cols } = r.data;
  if (cols < 2) {
    avisa('Para separar los términos independientes hacen falta al menos dos columnas.');
    return;
  }
  r.commit({ aug: aug ? 0 : 1 }, aug ? 'Quitar la raya de la ampliada' : 'Matriz ampliada [A|b]');
  const dice = aug
    ? `Vuelve a ser una matriz normal de ${rows}×${cols}.`
    : `La última columna pasa a ser la de los términos independientes: ya es la matriz ampliada [A|b] de un sistema de ${rows} ecuaciones con ${coeficientes(r.data)} incógnitas.`;
  avisa(dice, 'ok');
}

const transpuesta = (c: Celdas): Celdas => c[0]!.map((_, j) => c.map((f) => f[j]!));

/** The texts change places, so that expressions stay what they are. */
export const transponer = (r: MatrixRegion): void => cambia(r, 'Transponer la matriz', transpuesta);
