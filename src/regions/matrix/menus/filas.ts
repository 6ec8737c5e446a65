import type { OpcionMenu } from '../../../core/documento/tipos';
import { sub } from '../../../math/algebra/gauss-jordan/fraccion';
import { multiplicaFila, sumaFilaMultiplo } from '../../../math/algebra/matrices/basicas';
import { MAX } from '../datos';
import { avisa, cambia, cambiaAmpliada, intenta, ponNumeros } from '../edita';
import { type Numeros, numeros } from '../numeros';
import type { MatrixRegion } from '../region';
import type { Celdas, Lugar } from '../tipos';
import { type Ancla, abre, pideEntero, pideNumero } from './comun';

const F = (i: number): string => `F${sub(i + 1)}`;

const vacia = (n: number): string[] => Array<string>(n).fill('');

const intercambia = <T>(lista: readonly T[], a: number, b: number): T[] => lista.with(a, lista[b]!).with(b, lista[a]!);

/** An elementary operation on the numbers, which the notebook of the matrix keeps. */
function operaFila(r: MatrixRegion, hace: (M: Numeros) => Numeros, label: string): void {
  const M = intenta(() => hace(numeros(r, 'Esta operación de fila')));
  if (!M) return;
  r.bitacora.push(label);
  ponNumeros(r, M, label);
  r.pintaResultado();
  avisa(`${label} · hecho. Va la número ${r.bitacora.length} del registro.`, 'ok');
}

async function intercambiaFila(r: MatrixRegion, i: number): Promise<void> {
  const R = r.ahora.rows;
  const label = `¿Con qué fila se intercambia la ${i + 1}? (1 a ${R})`;
  const k = await pideEntero('Intercambiar filas', label, i === 0 ? 2 : 1, [1, R]);
  if (k === null || k === i + 1) return;
  r.bitacora.push(`${F(i)} ↔ ${F(k - 1)}`);
  cambia(r, `Intercambiar F${i + 1} y F${k}`, (c) => intercambia(c, i, k - 1));
  r.pintaResultado();
}

async function multiplica(r: MatrixRegion, i: number): Promise<void> {
  const k = await pideNumero('Operación elemental', `Multiplicar la fila ${i + 1} por: (no vale 0)`, 2);
  if (k !== null) operaFila(r, (M) => multiplicaFila(M, i, k), `(${k})·${F(i)}`);
}

async function sumaMultiplo(r: MatrixRegion, i: number): Promise<void> {
  const R = r.ahora.rows;
  const titulo = 'Operación elemental';
  const j = await pideEntero(titulo, `¿Qué fila se le suma a la ${i + 1}? (1 a ${R})`, i === 0 ? 2 : 1, [1, R]);
  if (j === null) return;
  if (j === i + 1) {
    avisa('Tiene que ser otra fila distinta.');
    return;
  }
  const k = await pideNumero(titulo, 'Multiplicada por:', -1);
  if (k === null) return;
  const veces = Math.abs(k) === 1 ? '' : `${Math.abs(k)}·`;
  operaFila(r, (M) => sumaFilaMultiplo(M, i, j - 1, k), `${F(i)} ${k < 0 ? '−' : '+'} ${veces}${F(j - 1)}`);
}

export function menuFila(r: MatrixRegion, i: number, ancla: Ancla): void {
  const { rows, cols } = r.ahora;
  r.activa = { ...r.activa, i };
  const edita = (label: string, icon: string, paso: string, hace: (c: Celdas) => Celdas, disabled = false) => ({
    label,
    icon: `fa-solid ${icon}`,
    disabled,
    run: () => cambia(r, paso, hace),
  });
  const mete = (donde: number) => (c: Celdas) => c.toSpliced(donde, 0, vacia(cols));
  const opciones: OpcionMenu[] = [
    edita('Insertar una fila encima', 'fa-arrow-up', 'Insertar una fila', mete(i), rows >= MAX),
    edita('Insertar una fila debajo', 'fa-arrow-down', 'Insertar una fila', mete(i + 1), rows >= MAX),
    {
      ...edita(`Eliminar la fila ${i + 1}`, 'fa-trash', 'Eliminar una fila', (c) => c.toSpliced(i, 1), rows <= 1),
      danger: true,
    },
    { sep: true },
    edita('Subirla', 'fa-chevron-up', 'Subir la fila', (c) => intercambia(c, i, i - 1), i === 0),
    edita('Bajarla', 'fa-chevron-down', 'Bajar la fila', (c) => intercambia(c, i, i + 1), i === rows - 1),
    { sep: true },
    {
      label: 'Intercambiarla con otra fila…',
      icon: 'fa-solid fa-right-left',
      hint: `${F(i)} ↔ Fⱼ`,
      disabled: rows <= 1,
      run: () => void intercambiaFila(r, i),
    },
    {
      label: 'Multiplicarla por un número…',
      icon: 'fa-solid fa-xmark',
      hint: `k·${F(i)}`,
      run: () => void multiplica(r, i),
    },
    {
      label: 'Sumarle un múltiplo de otra fila…',
      icon: 'fa-solid fa-plus',
      hint: `${F(i)} + k·Fⱼ`,
      disabled: rows <= 1,
      run: () => void sumaMultiplo(r, i),
    },
    { sep: true },
    edita('Vaciar la fila', 'fa-eraser', `Vaciar la fila ${i + 1}`, (c) => c.with(i, vacia(cols))),
  ];
  abre(r, ancla, opciones);
}

async function intercambiaColumna(r: MatrixRegion, j: number): Promise<void> {
  const C = r.ahora.cols;
  const label = `¿Con qué columna se intercambia la ${j + 1}? (1 a ${C})`;
  const k = await pideEntero('Intercambiar columnas', label, j === 0 ? 2 : 1, [1, C]);
  if (k === null || k === j + 1) return;
  cambia(r, `Intercambiar C${j + 1} y C${k}`, (c) => c.map((f) => intercambia(f, j, k - 1)));
}

export function menuColumna(r: MatrixRegion, j: number, ancla: Ancla): void {
  const { cols, aug } = r.ahora;
  r.activa = { ...r.activa, j };
  const edita = (label: string, icon: string, paso: string, hace: (fila: string[]) => string[], disabled = false) => ({
    label,
    icon: `fa-solid ${icon}`,
    disabled,
    run: () => cambia(r, paso, (c) => c.map(hace)),
  });
  const mete = (donde: number) => (f: string[]) => f.toSpliced(donde, 0, '');
  const mueve = (a: number) => (f: string[]) => intercambia(f, j, a);
  abre(r, ancla, [
    edita('Insertar una columna a la izquierda', 'fa-arrow-left', 'Insertar una columna', mete(j), cols >= MAX),
    edita('Insertar una columna a la derecha', 'fa-arrow-right', 'Insertar una columna', mete(j + 1), cols >= MAX),
    {
      ...edita(`Eliminar la columna ${j + 1}`, 'fa-trash', 'Eliminar una columna', (f) => f.toSpliced(j, 1), cols <= 1),
      danger: true,
    },
    { sep: true },
    edita('Moverla a la izquierda', 'fa-chevron-left', 'Mover la columna', mueve(j - 1), j === 0),
    edita('Moverla a la derecha', 'fa-chevron-right', 'Mover la columna', mueve(j + 1), j === cols - 1),
    {
      label: 'Intercambiarla con otra columna…',
      icon: 'fa-solid fa-right-left',
      disabled: cols <= 1,
      run: () => void intercambiaColumna(r, j),
    },
    { sep: true },
    {
      label: aug ? 'Quitar la raya de la ampliada' : 'Marcar la última columna como b',
      icon: 'fa-solid fa-table-columns',
      disabled: cols < 2,
      run: () => cambiaAmpliada(r),
    },
    edita('Vaciar la columna', 'fa-eraser', `Vaciar la columna ${j + 1}`, (f) => f.with(j, '')),
  ]);
}

export function menuCelda(r: MatrixRegion, { i, j }: Lugar, ancla: Ancla): void {
  r.activa = { i, j };
  abre(r, ancla, [
    { label: `Fila ${i + 1}…`, icon: 'fa-solid fa-grip-lines', run: () => menuFila(r, i, ancla) },
    {
      label: `Columna ${j + 1}…`,
      icon: 'fa-solid fa-grip-lines-vertical',
      run: () => menuColumna(r, j, ancla),
    },
  ]);
}
