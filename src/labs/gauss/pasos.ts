/*
 * Draws one step of the reduction of the system, and lists all the steps below it. The whole
 * reduction is computed on each call, and the step number picks which entry goes on the board, so
 * no progress is kept here beyond the field `gk`. The board must have its matrices and buttons
 * before its title and result are asked for, since both depend on how far the buttons reach.
 */
import { GaussJordan } from '../../math/algebra/gauss-jordan';
import type { ResultadoLab } from '../../regions/lab';
import type { GaussLab } from '.';
import { matrizTex, nombreLlano, solucionTex } from './escribe';
import { avisoDe, CLASE, exigeClara, filasDe, formato, pasoDe, sistemaDe, type Tinta } from './lee';
import { FLECHA, Tablero } from './tablero';

const { nombreOp, nombreOpTex, resuelve } = GaussJordan;

/** The reduction of the system, a step at a time: the matrix before and after. */
export function pasos(lab: GaussLab, T: Tinta): ResultadoLab {
  const { M, variables } = sistemaDe(lab);
  const f = formato(lab);
  const na = variables.length;
  exigeClara(lab, M, na);
  const r = resuelve(M, { pivoteo: lab.val('gpiv') === '1', variables });
  // Entry 0 is the starting matrix, so four entries make three steps and k runs from 0 to N.
  const N = r.pasos.length - 1;
  const k = pasoDe(lab, 'gk', N);
  const { op, matriz, pivote, titulo, fin } = r.pasos[k]!;
  const encabezado = [...variables.map(nombreLlano), 'b'];

  const W1 = Tablero.ancho(na + 1);
  // Step 0 has no matrix before it and is drawn alone at x = 0. Later, with three unknowns, W1 is
  // 4 · 1.75 = 7 and the second matrix begins at 7 + 3.7 = 10.7.
  const otra = k > 0 ? W1 + FLECHA : 0;
  const t = new Tablero(otra + W1, Tablero.alto(M.length), f, T);
  if (k > 0) {
    t.matriz('a', r.pasos[k - 1]!.matriz, 0, na, { encabezado, ...filasDe(op) });
    t.flecha(W1, op ? nombreOp(op, f.txt) : '');
  }
  // Drawn last on purpose of `filas`: the board keeps the rows of the last matrix written, here
  // the current one.
  t.matriz('m', matriz, otra, na, { encabezado, pivote, ...filasDe(op) });
  t.pasos();
  const color = fin ? (r.clase === 'unica' ? T.c : T.d) : T.tinta;
  t.titulo(k === 0 ? titulo : `Paso ${k} de ${N} · ${titulo}`, color);
  lab.muestraTablero(t, k, N);

  const operacion = op ? nombreOp(op, f.txt) : k === 0 ? 'la matriz aumentada' : '—';
  return {
    ...t.resultado(`p|${k > 0 ? 2 : 1}|${M.length}x${na + 1}`),
    resultados: [
      { rot: 'paso', pide: false, txt: `${k} de ${N}` },
      { rot: 'operación', pide: false, txt: operacion },
      { rot: 'el sistema es', txt: CLASE[r.clase], clase: r.clase === 'unica' ? 'ok' : 'warn' },
      { rot: 'solución', tex: solucionTex(r, variables, f), clase: 'ancho' },
      { rot: 'rango(A) · rango(A|b)', txt: `${r.rangoA} · ${r.rangoAb}` },
    ],
    aviso: avisoDe(lab),
    primerPaso: 0,
    pasos: r.pasos.map((p, i) => ({
      tex: `${p.op ? `${nombreOpTex(p.op, f.tex)}\\qquad ` : ''}${matrizTex(p.matriz, na, f, { pivote: p.pivote, ...filasDe(p.op) })}`,
      nota: `${i === k ? '◀ AQUÍ VAS · ' : ''}${i === 0 ? 'Formamos la matriz aumentada [A | b]' : `Paso ${i}: ${p.titulo}`}`,
    })),
    nota: 'Rouché-Frobenius: si rango(A) = rango(A|b) = n.º de incógnitas, solución única; si son iguales pero menores, infinitas; si rango(A|b) > rango(A), ninguna.',
  };
}
