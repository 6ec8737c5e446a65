import { estado } from './estado';
import { donde, elegidas, mapaDe, marcadasDe } from './lugar';
import { elegidas as rayas } from './rayas';

const cuantas = (n: number, una: string, varias: string): string => `${n} ${n === 1 ? una : varias}`;

/** To what the commands apply, in words. */
export function alcance(): string {
  if (estado.pincel === 'elegir') {
    const n = rayas().length;
    return n === 0 ? 'elige rayas' : cuantas(n, 'raya', 'rayas');
  }
  const lugar = donde();
  if (!lugar) return '';
  const n = marcadasDe(lugar).length;
  if (n > 0) return cuantas(n, 'celda', 'celdas');
  return elegidas(mapaDe(lugar.tabla), lugar).length > 0 ? 'la celda del cursor' : 'toda la tabla';
}
