/*
 * Inverts A by row operations on [A | I] and shows one step on the board, with the whole list of
 * steps below it. `leeA` turns the field into fractions, `GaussJordan.inversa` gives the steps,
 * and the chosen one is drawn and reported to the lab, so that presses can move on from it. A
 * singular matrix is no error: its steps are shown too, and the result says that there is no
 * inverse.
 */
import { GaussJordan, type MatrizQ } from '../../math/algebra/gauss-jordan';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { celdasDe, filasDeMatriz } from '../comun';
import type { GaussLab } from '.';
import { matrizTex } from './escribe';
import { avisoDe, evaluaEn, exigeClara, filasDe, formato, pasoDe, type Tinta } from './lee';
import { Tablero } from './tablero';

const { det, esCero, leeNumero, nombreOp, nombreOpTex } = GaussJordan;

const MAX = 5;

function leeA(lab: GaussLab): MatrizQ {
  const filas = filasDeMatriz(lab.val('gA'));
  if (filas.length === 0) throw new Error('Escribe la matriz A, una fila por renglón: 2, 1 / 5, 3.');
  if (filas.length > MAX) {
    throw new Error('Hasta 5×5 (con la identidad al lado la matriz ya tiene 10 columnas).');
  }
  const evalua = evaluaEn(lab);
  // `evalua` is for cells that the engine cannot read by itself, such as sqrt(2).
  return filas.map((fila) => celdasDe(fila).map((celda) => leeNumero(celda, evalua)));
}

/** [A | I] carried to [I | A⁻¹]. */
export function inversa(lab: GaussLab, T: Tinta): ResultadoLab {
  const A = leeA(lab);
  const f = formato(lab);
  const n = A.length;
  // Comes before the inversion: with rounded roots a singular matrix could pass for an invertible
  // one, so a doubtful rank throws here.
  exigeClara(lab, A, n);
  const r = GaussJordan.inversa(A);
  const N = r.pasos.length - 1;
  const k = pasoDe(lab, 'gki', N);
  const { op, matriz, pivote, titulo, fin } = r.pasos[k]!;

  const t = new Tablero(Tablero.ancho(2 * n), Tablero.alto(n), f, T);
  t.matriz('m', matriz, 0, n, { pivote, ...filasDe(op) });
  // The halves are renamed only at the last step and only if an inverse exists; a singular A keeps
  // its labels to the end.
  const hecha = fin && r.inversa;
  t.rot('izq', [t.W / 4, 0.4], hecha ? 'I' : 'A', T.s);
  t.rot('der', [(3 * t.W) / 4, 0.4], hecha ? 'A⁻¹' : 'I', T.s);
  t.pasos();
  const partes = [`Paso ${k} de ${N}`, ...(op ? [nombreOp(op, f.txt)] : []), titulo];
  const color = fin ? (r.inversa ? T.c : T.d) : T.tinta;
  t.titulo(k === 0 ? 'Ponemos la identidad a la derecha: [A | I]' : partes.join(' · '), color, 0.9);
  lab.muestraTablero(t, k, N);

  const D = det(A);
  const comprueba: PasoLab = {
    tex: 'A\\,A^{-1} = I',
    nota: 'Comprobación: multiplicar A por la inversa da la identidad.',
  };
  // The steps pass n to `matrizTex` to part A from the identity; the inverse stands alone, so n +
  // 1 points past its last column.
  return {
    ...t.resultado(`i|${n}`),
    resultados: [
      { rot: 'paso', pide: false, txt: `${k} de ${N}` },
      { rot: 'det(A)', tex: f.tex(D), ...(esCero(D) && { clase: 'warn' }) },
      r.inversa
        ? { rot: 'A⁻¹', tex: matrizTex(r.inversa, n + 1, f), clase: 'ancho ok' }
        : { rot: 'A⁻¹', txt: 'no existe: A es singular (det = 0)', clase: 'warn' },
    ],
    aviso: avisoDe(lab),
    primerPaso: 0,
    pasos: [
      ...r.pasos.map((p, i) => ({
        tex: `${p.op ? `${nombreOpTex(p.op, f.tex)}\\qquad ` : ''}${matrizTex(p.matriz, n, f, { pivote: p.pivote, ...filasDe(p.op) })}`,
        nota: `${i === k ? '◀ AQUÍ VAS · ' : ''}${p.titulo}`,
      })),
      ...(r.inversa ? [comprueba] : []),
    ],
  };
}
