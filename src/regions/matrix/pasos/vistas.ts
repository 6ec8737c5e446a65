import { coma } from '../../../core/comun/texto';
import { nameToLatex } from '../../../core/escritura';
import { sub } from '../../../math/algebra/gauss-jordan/fraccion';
import { Matrices } from '../../../math/algebra/matrices';
import type { ValorPropio } from '../../../math/algebra/matrices/diagonaliza';
import { coeficientes } from '../datos';
import { intenta } from '../edita';
import { type Numeros, numeros, parte } from '../numeros';
import type { MatrixRegion } from '../region';
import { cifra, cifraTex, columnaTex, matrizTex } from './numeros';
import { Vista } from './vista';

/** Opens a view that the numbers of the matrix fill; what goes wrong is told, and none is opened. */
function ver(r: MatrixRegion, titulo: string, quien: string, llena: (v: Vista, M: Numeros) => void): void {
  intenta(() => {
    const vista = new Vista(r, titulo);
    llena(vista, numeros(r, quien));
    vista.abre();
  });
}

export function muestraPasos(r: MatrixRegion): void {
  ver(r, 'Gauss-Jordan paso a paso', 'La escalonada', (v, M) => {
    const raya = r.ahora.aug ? coeficientes(r.ahora) : 0;
    const e = Matrices.rref(M, { maxCol: raya, pivoteo: 'escolar' });
    const deB = raya
      ? ' La columna de los términos independientes NO puede ser de pivote, así que no se busca ninguno en ella.'
      : '';
    v.parrafo(
      `Se parte de la matriz y se aplican operaciones de fila hasta dejar los unos de los pivotes con ceros encima y debajo.${deB}`,
    );
    v.bloque('De partida', matrizTex(M, raya));
    for (const [k, paso] of e.pasos.entries()) v.bloque(`${k + 1}) ${coma(paso.texto)}`, matrizTex(paso.matriz, raya));
    const det = e.det === undefined ? '' : ` · determinante ${cifra(e.det)}`;
    v.bloque(`Escalonada reducida · rango ${e.rango}${det}`, matrizTex(e.R, raya));
  });
}

export function verLaplace(r: MatrixRegion): void {
  ver(r, 'Determinante paso a paso', 'El determinante', (v, M) => {
    const A = parte(r, M);
    const [n, m] = [A.length, A[0]!.length];
    if (n !== m) throw new Error(`El determinante solo existe en matrices cuadradas; esta parte es ${n}×${m}.`);
    const { terminos, determinante } = Matrices.laplace(A, 0);
    v.parrafo(
      'Desarrollo por la primera fila: se multiplica cada número por su cofactor, que es el determinante de lo que queda al tachar su fila y su columna, con el signo del tablero de ajedrez.',
    );
    v.bloque('Matriz', matrizTex(A));
    for (const { i, j, valor, cofactor, producto } of terminos) {
      const lugar = sub(i + 1) + sub(j + 1);
      const tachada = n > 1 ? matrizTex(Matrices.menor(A, i, j)).replaceAll('bmatrix', 'vmatrix') : '1';
      const signo = (i + j) % 2 ? '-' : '+';
      v.bloque(
        `a${lugar} · C${lugar}`,
        `${cifraTex(valor)} \\cdot \\left(${signo}${tachada}\\right) = ${cifraTex(valor)} \\cdot (${cifraTex(cofactor)}) = ${cifraTex(producto)}`,
      );
    }
    const suma = terminos
      .map((t) => cifraTex(t.producto))
      .join(' + ')
      .replaceAll('+ -', '- ');
    v.bloque('Suma de todos', `\\det(${nameToLatex(r.ahora.name)}) = ${suma} = ${cifraTex(determinante)}`);
    if (n <= 3) {
      const directa = cifra(Matrices.determinante(A));
      v.parrafo(`Comprobación con ${n === 3 ? 'la regla de Sarrus' : 'la fórmula directa'}: ${directa}.`);
    }
  });
}

function verValor(v: Vista, A: Numeros, valor: ValorPropio, k: number): void {
  const { re, im, real, vectores, multiplicidad, aviso } = valor;
  const titulo = `λ${sub(k + 1)}${multiplicidad > 1 ? ` (multiplicidad ${multiplicidad})` : ''}`;
  if (!real) {
    v.bloque(titulo, `\\lambda = ${cifraTex(re)} ${im > 0 ? '+' : '-'} ${cifraTex(Math.abs(im))}i`).parrafo(aviso);
    return;
  }
  const columnas = vectores.length > 0 ? ` \\quad v = ${vectores.map(columnaTex).join(',\\; ')}` : '';
  v.bloque(titulo, `\\lambda = ${cifraTex(re)}${columnas}`).parrafo(aviso);
  if (aviso) return;
  for (const x of vectores) {
    const Ax = Matrices.producto(
      A,
      x.map((c) => [c]),
    );
    v.bloque(
      'Comprobación A·v = λ·v',
      `${matrizTex(A)}${columnaTex(x)} = ${matrizTex(Ax)} = ${cifraTex(re)}${columnaTex(x)}`,
    );
  }
}

export function verPropios(r: MatrixRegion): void {
  ver(r, 'Valores y vectores propios', 'Los valores propios', (v, M) => {
    const A = parte(r, M);
    const e = Matrices.eigen(A);
    const simetrica = e.simetrica
      ? ' Como la matriz es simétrica, todos los λ son reales y los vectores salen perpendiculares entre sí.'
      : '';
    v.parrafo(
      `Un vector propio es el que la matriz NO gira: solo lo estira o lo encoge. Ese factor es su valor propio λ, y se cumple A·v = λ·v.${simetrica}`,
    );
    v.bloque('Ecuación característica', Matrices.polinomioCaracteristico(A).latex);
    for (const [k, valor] of e.valores.entries()) verValor(v, A, valor, k);
    const { traza, determinante } = e.comprobacion;
    const final = e.diagonalizable
      ? `Hay ${e.vectoresIndependientes} vectores propios independientes, así que SÍ se puede diagonalizar.`
      : e.aviso;
    v.parrafo(
      `Suma de los valores propios = traza = ${cifra(traza)}. Producto = determinante = ${cifra(determinante)}. ${final}`,
    );
  });
}

export function verPolinomio(r: MatrixRegion): void {
  ver(r, 'Polinomio característico', 'El polinomio característico', (v, M) => {
    const p = Matrices.polinomioCaracteristico(parte(r, M));
    v.parrafo(
      'El polinomio característico sale de det(λI − A) = 0. Sus raíces son los valores propios, y por el teorema de Cayley-Hamilton la propia matriz lo cumple: p(A) = 0.',
    );
    v.bloque('p(λ) = 0', p.latex);
    v.bloque(
      'Coeficientes, de mayor a menor grado',
      `[\\,${p.coeficientes.toReversed().map(cifraTex).join(';\\; ')}\\,]`,
    );
  });
}

export function verDiagonaliza(r: MatrixRegion): void {
  ver(r, 'Diagonalización', 'La diagonalización', (v, M) => {
    const { P, D, Pinv, desvio } = Matrices.diagonaliza(parte(r, M));
    v.parrafo(
      'Diagonalizar es escribir la matriz como A = P·D·P⁻¹: en D van los valores propios y en las columnas de P, sus vectores propios en el mismo orden.',
    );
    v.bloque('P (vectores propios)', matrizTex(P));
    v.bloque('D (valores propios)', matrizTex(D));
    v.bloque('P⁻¹', matrizTex(Pinv));
    v.bloque('Comprobación P·D·P⁻¹', matrizTex(Matrices.producto(Matrices.producto(P, D), Pinv)));
    v.parrafo(`La reconstrucción se aparta de A como mucho en ${cifra(desvio)}.`);
  });
}

export function verFicha(r: MatrixRegion): void {
  ver(r, 'Ficha de la matriz', 'La ficha', (v, M) => {
    const A = parte(r, M);
    const [filas, columnas] = [A.length, A[0]!.length];
    v.bloque(`Matriz ${filas}×${columnas}`, matrizTex(M, r.ahora.aug ? columnas : 0));
    v.bloque('Qué clase de matriz es', '', Matrices.propiedades(A).join(' · '));
    const rango = Matrices.rango(A);
    v.bloque('Rango', `\\operatorname{rango} = ${rango} \\;/\\; ${Math.min(filas, columnas)}`);
    if (filas === columnas) {
      v.bloque('Determinante', `\\det = ${cifraTex(Matrices.determinante(A))}`);
      v.bloque('Traza', `\\operatorname{tr} = ${cifraTex(Matrices.traza(A))}`);
    }
    const base = Matrices.nucleo(A);
    v.bloque('Núcleo (A·v = 0)', base.length > 0 ? base.map(columnaTex).join(',\\; ') : '\\{\\vec 0\\}');
    const k = base.length;
    v.parrafo(
      `Dimensión del núcleo: ${k}. Rango + dimensión del núcleo = ${rango + k} = número de columnas (${columnas}). Es el teorema del rango.`,
    );
  });
}
