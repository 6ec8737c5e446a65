import type { OpcionMenu } from '../../../core/documento/tipos';
import { Matrices } from '../../../math/algebra/matrices';
import { TORV } from '../../../torv';
import { avisa, cambia, ponNumeros } from '../edita';
import type { Numeros } from '../numeros';
import { pegaDesdeTexto } from '../pega';
import type { MatrixRegion } from '../region';
import { type Ancla, abre, esCuadrada, listaDeNumeros } from './comun';

const INTENTOS = 80;

async function diagonal(r: MatrixRegion): Promise<void> {
  const { rows } = r.ahora;
  const escrito = await TORV.App?.prompt({
    title: 'Matriz diagonal',
    label: `Los ${rows} valores de la diagonal, separados por comas:`,
    value: Array(rows).fill('1').join(', '),
    mono: true,
  });
  if (escrito === null || escrito === undefined) return;
  const numeros = listaDeNumeros(escrito);
  if (numeros.length !== rows || !numeros.every(Number.isFinite)) {
    avisa(`Hacen falta ${rows} números. Llegaron ${numeros.length}.`);
    return;
  }
  ponNumeros(r, Matrices.diagonal(numeros), 'Matriz diagonal');
}

function invertible(r: MatrixRegion): void {
  for (let n = 0; n < INTENTOS; n++) {
    const M = Matrices.aleatoria(r.ahora.rows, r.ahora.cols, -6, 6);
    if (Math.abs(Matrices.determinante(M)) <= 0.5) continue;
    ponNumeros(r, M, 'Matriz al azar invertible');
    return;
  }
  avisa(`No salió ninguna invertible en ${INTENTOS} intentos; prueba otra vez.`);
}

function simetrica(n: number): Numeros {
  const T = Matrices.aleatoria(n, n, -5, 5);
  return Matrices.suma(T, Matrices.transpuesta(T));
}

/** Ways of filling the matrix at one stroke. */
export function menuRellenar(r: MatrixRegion, ancla: Ancla): void {
  const { rows, cols } = r.ahora;
  const cuadrada = esCuadrada(r.ahora);
  const llena = (label: string, icon: string, hace: () => Numeros, paso: string): OpcionMenu => ({
    label,
    icon: `fa-solid ${icon}`,
    run: () => ponNumeros(r, hace(), paso),
  });
  const soloCuadrada = (opcion: OpcionMenu, hint: string): OpcionMenu => ({
    ...(opcion as OpcionMenu & { sep?: undefined }),
    hint: cuadrada ? hint : 'hace falta que sea cuadrada',
    disabled: !cuadrada,
  });
  abre(r, ancla, [
    soloCuadrada(
      llena('Identidad', 'fa-1', () => Matrices.identidad(rows), 'Matriz identidad'),
      'unos en la diagonal',
    ),
    llena('Todo ceros', 'fa-0', () => Matrices.ceros(rows, cols), 'Matriz de ceros'),
    llena('Todo unos', 'fa-border-all', () => Matrices.unos(rows, cols), 'Matriz de unos'),
    llena('Numerar 1, 2, 3…', 'fa-arrow-down-1-9', () => Matrices.secuencia(rows, cols), 'Numerar la matriz'),
    soloCuadrada(
      { label: 'Diagonal con unos números…', icon: 'fa-solid fa-slash', run: () => void diagonal(r) },
      'escríbelos separados por comas',
    ),
    { sep: true },
    llena('Números al azar (−9 a 9)', 'fa-dice', () => Matrices.aleatoria(rows, cols, -9, 9), 'Matriz al azar'),
    soloCuadrada(
      { label: 'Al azar, invertible', icon: 'fa-solid fa-dice', run: () => invertible(r) },
      'determinante ≠ 0',
    ),
    soloCuadrada(
      llena('Al azar, simétrica', 'fa-dice', () => simetrica(rows), 'Matriz simétrica al azar'),
      'A = Aᵀ, valores propios reales',
    ),
    { sep: true },
    {
      label: 'Pegar desde un texto o una tabla…',
      icon: 'fa-solid fa-paste',
      hint: '«1 2 3 ⏎ 4 5 6»',
      run: () => void pegaDesdeTexto(r),
    },
    {
      label: 'Vaciar todas las celdas',
      icon: 'fa-solid fa-eraser',
      run: () => cambia(r, 'Vaciar la matriz', (c) => c.map((f) => f.map(() => ''))),
    },
  ]);
}
