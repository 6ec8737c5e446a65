import { EvalError } from '../../../core/comun/errores';
import { casiSingular, condicionNumerica, juzgaInversa } from '../../../core/numerico/condicion';
import { esEntera } from '../../../core/numerico/enteras';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { identidad, multiplica } from './basicas';
import { determinante } from './determinante';
import { rango } from './escalonada';
import { type ConAviso, conAviso, exigeCuadrada, type Filas, llano, type MatrizNumerica, sinMotas } from './revisa';

const abs = (A: Filas): MatrizNumerica => A.map((f) => f.map(Math.abs));

/** The rounding of each entry of an inverse X of A is a share of the same entry of |X|·|A|·|X|. */
function limpiaInversa(A: Filas, X: Filas): MatrizNumerica {
  const x = abs(X);
  const talla = multiplica(multiplica(x, abs(A)), x);
  return X.map((f, i) => f.map((v, j) => limpiaCon(v, RUIDO * talla[i]![j]!)));
}

function noTiene(A: Filas): EvalError {
  const n = A.length;
  const d = determinante(A);
  const ruido = d === 0 ? '' : ` (en coma flotante sale ${llano(Number(d.toPrecision(3)))}, que es ruido de redondeo)`;
  return new EvalError(
    `Esta matriz no tiene inversa: sus filas son linealmente dependientes (rango ${Math.min(rango(A), n - 1)} < ${n}), así que su determinante vale 0${ruido}. Cambia algún valor para que las filas dejen de ser proporcionales.`,
  );
}

/** A⁻¹, with a warning where few of its digits hold. `sinJuicio` gives it even then, for callers that check it. */
export function inversa(A: Filas, sinJuicio = false): ConAviso {
  exigeCuadrada(A, 'La inversa', (t) => `Solo se puede invertir una matriz CUADRADA; esta es ${t}.`);
  const limpia = sinMotas(A);
  const condicion = condicionNumerica(limpia);
  const X = condicion.X as MatrizNumerica | null;
  if (!X || condicion.singular) throw noTiene(A);
  const veredicto = sinJuicio ? null : juzgaInversa(limpia, condicion);
  if (veredicto?.nivel === 'error') throw casiSingular(veredicto);
  return conAviso(esEntera(limpia) ? X : limpiaInversa(A, X), veredicto?.texto);
}

/** Aⁿ for a whole n; a negative one inverts first and keeps the inverse's warning. */
export function potencia(A: Filas, n: number): ConAviso {
  exigeCuadrada(A, 'Elevar a una potencia', (t) => `Solo se puede elevar una matriz CUADRADA; esta es ${t}.`);
  if (!Number.isInteger(n)) throw new EvalError('El exponente debe ser un número entero.');
  const inicial: ConAviso = n < 0 ? inversa(A) : A.map((f) => [...f]);
  let base: MatrizNumerica = inicial;
  let r = identidad(A.length);
  for (let e = Math.abs(n); e > 0; e = Math.floor(e / 2)) {
    if (e % 2 === 1) r = multiplica(r, base);
    if (e > 1) base = multiplica(base, base);
  }
  return conAviso(r, inicial.aviso);
}
