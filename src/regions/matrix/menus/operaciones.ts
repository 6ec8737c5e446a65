import type { OpcionMenu } from '../../../core/documento/tipos';
import { Matrices } from '../../../math/algebra/matrices';
import type { ConAviso } from '../../../math/algebra/matrices/revisa';
import { coeficientes } from '../datos';
import { avisa, intenta, ponNumeros, transponer } from '../edita';
import { type Numeros, numeros } from '../numeros';
import { resolverSistema } from '../pasos/sistema';
import { verBitacora, verSistema } from '../pasos/textos';
import { muestraPasos, verDiagonaliza, verFicha, verLaplace, verPolinomio, verPropios } from '../pasos/vistas';
import type { MatrixRegion } from '../region';
import { type Ancla, abre, CUADRADAS, esCuadrada, pideEntero, pideNumero } from './comun';
import { menuColumna, menuFila } from './filas';
import { menuUsar } from './usar';

type Opcion = Exclude<OpcionMenu, { sep: true }>;

/** Runs an operation on the numbers and puts what it gives in their place. */
function aplica(r: MatrixRegion, quien: string, hace: (M: Numeros) => ConAviso, label: string): void {
  const M = intenta(() => hace(numeros(r, quien)));
  if (!M) return;
  ponNumeros(r, M, label);
  avisa([`${label}: hecho.`, M.aviso].filter(Boolean).join(' '), M.aviso ? 'warn' : 'ok');
}

async function aUnaPotencia(r: MatrixRegion): Promise<void> {
  const n = await pideEntero('Potencia de la matriz', '¿A qué potencia? (entero; el −1 es la inversa)', 2);
  if (n !== null) aplica(r, 'La potencia', (M) => Matrices.potencia(M, n), `Elevar a ${n}`);
}

async function porUnNumero(r: MatrixRegion): Promise<void> {
  const k = await pideNumero('Multiplicar por un número', '¿Por qué número se multiplica toda la matriz?', 2);
  if (k !== null) aplica(r, 'Multiplicar', (M) => Matrices.escalar(M, k), `Multiplicar por ${k}`);
}

/** What is only shown: it works on the coefficients of an augmented matrix. */
function verSinTocar(r: MatrixRegion): Opcion[] {
  const { rows, aug } = r.ahora;
  const k = coeficientes(r.ahora);
  const pista = aug ? `la parte A es ${rows}×${k} y no es cuadrada` : CUADRADAS;
  const deA = aug ? '(de la parte A)' : '';
  const ver = (label: string, icon: string, hint: string, run: (r: MatrixRegion) => void, cuadrada = true): Opcion => {
    const disabled = cuadrada && rows !== k;
    return { label, icon: `fa-solid ${icon}`, hint: disabled ? pista : hint.trim(), disabled, run: () => run(r) };
  };
  return [
    ver('Determinante paso a paso', 'fa-list-ol', `desarrollo por cofactores ${deA}`, verLaplace),
    ver('Gauss-Jordan paso a paso', 'fa-stairs', '', muestraPasos, false),
    ver('Valores y vectores propios', 'fa-arrows-left-right', 'λ y v con A·v = λ·v', verPropios),
    ver('Polinomio característico', 'fa-superscript', 'det(λI − A) = 0', verPolinomio),
    ver('Diagonalizar A = P·D·P⁻¹', 'fa-slash', deA, verDiagonaliza),
    ver('Ficha de la matriz', 'fa-id-card', 'qué clase de matriz es', verFicha, false),
  ];
}

function cambiarPor(r: MatrixRegion): Opcion[] {
  const cuadrada = esCuadrada(r.ahora);
  const soloCuadrada = (label: string, icon: string, hint: string, run: () => void): Opcion => ({
    label,
    icon: `fa-solid ${icon}`,
    hint: cuadrada ? hint : CUADRADAS,
    disabled: !cuadrada,
    run,
  });
  const escalonada = (M: Numeros): Numeros =>
    Matrices.rref(M, { pasos: false, maxCol: r.ahora.aug ? coeficientes(r.ahora) : 0 }).R;
  return [
    { label: 'Su transpuesta', icon: 'fa-solid fa-rotate', hint: 'Aᵀ', run: () => transponer(r) },
    soloCuadrada('Su inversa', 'fa-arrow-rotate-left', 'A⁻¹', () =>
      aplica(r, 'La inversa', Matrices.inversa, 'Inversa'),
    ),
    soloCuadrada('Su adjunta', 'fa-table-cells', 'adj(A) = det(A)·A⁻¹', () =>
      aplica(r, 'La adjunta', Matrices.adjunta, 'Adjunta'),
    ),
    soloCuadrada('Su matriz de cofactores', 'fa-chess-board', '', () =>
      aplica(r, 'Los cofactores', Matrices.cofactores, 'Matriz de cofactores'),
    ),
    soloCuadrada('Su matriz de menores', 'fa-table-cells-large', '', () =>
      aplica(r, 'Los menores', Matrices.menores, 'Matriz de menores'),
    ),
    {
      label: 'Su escalonada reducida',
      icon: 'fa-solid fa-stairs',
      hint: 'Gauss-Jordan',
      run: () => aplica(r, 'La escalonada', escalonada, 'Escalonada reducida'),
    },
    soloCuadrada('Ella elevada a una potencia…', 'fa-superscript', '', () => void aUnaPotencia(r)),
    { label: 'Ella por un número…', icon: 'fa-solid fa-xmark', run: () => void porUnNumero(r) },
  ];
}

function filasYColumnas(r: MatrixRegion, ancla: Ancla): Opcion[] {
  const { i, j } = r.activa;
  const n = r.bitacora.length;
  return [
    {
      label: `Operaciones con la fila ${i + 1}…`,
      icon: 'fa-solid fa-grip-lines',
      run: () => menuFila(r, i, ancla),
    },
    {
      label: `Operaciones con la columna ${j + 1}…`,
      icon: 'fa-solid fa-grip-lines-vertical',
      run: () => menuColumna(r, j, ancla),
    },
    {
      label: 'Ver el registro de operaciones',
      icon: 'fa-solid fa-list-ol',
      hint: n > 0 ? `${n} apuntadas` : 'todavía no hay ninguna',
      disabled: n === 0,
      run: () => verBitacora(r),
    },
  ];
}

/** All that can be worked out from the matrix. */
export function menuOperaciones(r: MatrixRegion, ancla: Ancla): void {
  const { rows, aug, name } = r.ahora;
  abre(r, ancla, [
    { label: 'Ver el resultado sin tocar la matriz', icon: 'fa-solid fa-eye', sub: verSinTocar(r) },
    { label: 'Cambiar la matriz por…', icon: 'fa-solid fa-right-left', sub: cambiarPor(r) },
    { label: 'Filas y columnas', icon: 'fa-solid fa-table-cells', sub: filasYColumnas(r, ancla) },
    { sep: true },
    {
      label: aug ? 'Resolver el sistema A·x = b' : 'Resolver un sistema A·x = b…',
      icon: 'fa-solid fa-equals',
      hint: aug
        ? `${rows} ecuaciones, ${coeficientes(r.ahora)} incógnitas`
        : 'los términos independientes se piden aparte',
      run: () => void resolverSistema(r),
    },
    {
      label: 'Ver como sistema de ecuaciones',
      icon: 'fa-solid fa-align-left',
      hint: aug ? '' : 'marca antes la matriz como ampliada',
      disabled: !aug,
      run: () => verSistema(r),
    },
    { sep: true },
    {
      label: `Usar «${name}» en una fórmula nueva…`,
      icon: 'fa-solid fa-square-root-variable',
      run: () => menuUsar(r, ancla),
    },
  ]);
}
