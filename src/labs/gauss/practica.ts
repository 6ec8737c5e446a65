/*
 * Lets the user reduce the matrix by hand, one row operation at a time. No matrix is stored:
 * `ghist` keeps the operations as text joined by semicolons, and each drawing or press replays
 * them from the starting system. `pulsa` answers the buttons by writing fields only, and
 * `practica` then draws whatever those fields say. The last verdict or hint travels the same way,
 * through `gveredicto`.
 */
import { motivoDe } from '../../kits/comun';
import { GaussJordan, type MatrizQ, type OperacionFila } from '../../math/algebra/gauss-jordan';
import type { ChipLab, ResultadoLab } from '../../regions/lab';
import type { GaussLab } from '.';
import { matrizTex, nombreLlano, solucionTex } from './escribe';
import { enCampo, escribeOperacion, leeHistoria, type Recorrido, recorre, tope } from './historia';
import { filasDe, formato, sistemaDe, type Tinta } from './lee';
import { Tablero } from './tablero';

const { aplica, esIdentidad, igual, leeNumero, nombreOp, nombreOpTex, resuelve, siguiente, texto } = GaussJordan;

/**
 * Steps that carry no operation, such as one that only shows a matrix, are not counted.
 */
const cuenta = (M: MatrizQ): number => resuelve(M).pasos.filter((p) => p.op).length;

const veces = (n: number): string => `${n} ${n === 1 ? 'operación' : 'operaciones'}`;

function fichas(lab: GaussLab, M0: MatrizQ, { M, ops }: Recorrido, variables: readonly string[]): ChipLab[] {
  const veredicto = lab.val('gveredicto');
  const final = resuelve(M);
  const lista: ChipLab[] = [];
  // The first sign of the text sets the colour, so a hint, which begins with 💡, is shown as a
  // warning like a miss.
  if (veredicto) {
    lista.push({ rot: 'tu predicción', pide: false, txt: veredicto, clase: veredicto.startsWith('✓') ? 'ok' : 'warn' });
  }
  lista.push(
    { rot: 'operaciones hechas', pide: false, txt: ops.length },
    { rot: 'el método usa', pide: false, txt: veces(cuenta(M0)) },
  );
  // Returning here keeps the solution from appearing beside the chips about what is still to be
  // done.
  if (esIdentidad(M, variables.length)) {
    lista.push({ rot: 'solución', tex: solucionTex(final, variables, formato(lab)), clase: 'ok' });
    return lista;
  }
  if (siguiente(M)) lista.push({ rot: 'falta aún', pide: 'solución', txt: `${veces(cuenta(M))} (según el método)` });
  if (final.clase === 'incompatible') {
    lista.push({
      rot: 'ojo',
      pide: 'solución',
      txt: 'hay una fila 0 = c ≠ 0: el sistema no tiene solución',
      clase: 'warn',
    });
  }
  return lista;
}

/** What the user has done so far, as the fields tell it. */
const hechoEn = (lab: GaussLab, M0 = sistemaDe(lab).M): Recorrido => recorre(M0, leeHistoria(lab.val('ghist')));

/** How the changed row came about, number by number: where a wrong prediction finds its slip. */
function cuentas(M: MatrizQ, op: OperacionFila, nueva: MatrizQ[number]): string {
  // A swap calculates nothing, so there is no arithmetic to show.
  if (op.tipo === 'intercambio') return '';
  // Negative numbers get brackets after a sign or a dot, as in 2 + 3/2·(-1) = 1/2. The sign of a
  // fraction is that of its numerator `n`.
  const entre = (q: MatrizQ[number][number]): string => (q.n < 0n ? `(${texto(q)})` : texto(q));
  // `M` must be the matrix before the operation and `nueva` the row after it; with the matrix
  // after it, the sums would not add up.
  const lineas = M[op.i]!.map((x, c) => {
    const cuenta =
      op.tipo === 'escala' ? `${entre(op.k)}·${entre(x)}` : `${texto(x)} + ${entre(op.k)}·${entre(M[op.j]![c]!)}`;
    return `${cuenta} = ${texto(nueva[c]!)}`;
  });
  return ` La fila nueva, número a número: ${lineas.join('; ')}.`;
}

/** The board on which the user reduces the matrix himself. */
export function practica(lab: GaussLab, T: Tinta): ResultadoLab {
  const { M: M0, variables } = sistemaDe(lab);
  const f = formato(lab);
  const na = variables.length;
  const hecho = hechoEn(lab, M0);
  const { M, matrices, ops, corte } = hecho;
  const lista = esIdentidad(M, na);

  const t = new Tablero(Tablero.ancho(na + 1), Tablero.alto(M.length), f, T);
  // Rows are typed from 1 and drawn from 0. Text that is no number gives NaN, which equals no row,
  // so nothing is highlighted and the drawing goes on.
  t.matriz('m', M, 0, na, { encabezado: [...variables.map(nombreLlano), 'b'], fila: Number(lab.val('gi')) - 1 });
  // Four buttons with gaps of 0.15 share the board's width, but none is narrower than 2.2. With
  // three unknowns the share is 7.4 / 4 - 0.15 = 1.7, so 2.2 is used and the buttons reach beyond
  // the matrix; the board's view widens to hold them.
  const ancho = Math.max(2.2, (t.W + 0.4) / 4 - 0.15);
  const botones = [
    ['aplicar', '▶ Aplicar', T.a],
    ['deshacer', '↶ Deshacer', T.s],
    ['pista', '💡 Pista', T.b],
    ['reiniciar', '⟲ Reiniciar', T.d],
  ] as const;
  for (const [q, [id, txt, color]] of botones.entries()) t.boton(id, q * (ancho + 0.15), ancho, txt, color);
  const van = ops.length ? `${veces(ops.length)} · ` : '';
  if (lista) t.titulo('🎉 ¡Llegaste a la identidad!', T.c, 1);
  else t.titulo(`${van}meta: la identidad a la izquierda`, T.tinta, 1);
  lab.muestraTablero(t, 0, 0);

  // Only the last operation is spelled out number by number. It needs the matrix before it, which
  // for the first operation is `M0`, as `matrices` holds only results.
  return {
    ...t.resultado(`h|${M.length}x${na + 1}`),
    ...(corte && { aviso: corte }),
    resultados: fichas(lab, M0, hecho, variables),
    primerPaso: 0,
    pasos: [
      { tex: matrizTex(M0, na, f), nota: 'La matriz aumentada de partida.' },
      ...matrices.map((m, i) => ({
        tex: `${nombreOpTex(ops[i]!, f.tex)}\\qquad ${matrizTex(m, na, f, filasDe(ops[i]!))}`,
        nota: `Tu operación ${i + 1}.${i === ops.length - 1 ? cuentas(matrices[i - 1] ?? M0, ops[i]!, m[ops[i]!.i]!) : ''}`,
      })),
    ],
    nota: 'Las tres operaciones elementales no cambian las soluciones del sistema: por eso se puede ir de [A | b] a [I | x] sin perder nada.',
  };
}

/** The operation that the fields describe. */
function laEscrita(lab: GaussLab): OperacionFila {
  const i = lab.entero('gi') - 1;
  const tipo = lab.val('gop');
  // Scaling returns before row j is read, and a swap never reads k, so text left in a hidden field
  // cannot spoil the operation.
  if (tipo === 'escala') return { tipo, i, k: leeNumero(lab.val('gf')) };
  const j = lab.entero('gj') - 1;
  return tipo === 'suma' ? { tipo, i, j, k: leeNumero(lab.val('gf')) } : { tipo, i, j };
}

/** What is said of a row that was foretold. */
function juzga(prediccion: string, fila: MatrizQ[number]): string {
  // One bar may part the two sides, so "0, 1/2, 1/2 | 1" becomes four cells. With a semicolon
  // anywhere, "0,5; 1" is read as two numbers and not three.
  const lados = prediccion.split('|');
  const celdas = (lados.length === 2 ? lados : [prediccion])
    // with a semicolon between them, commas are those of decimals
    .flatMap((lado) => lado.split(prediccion.includes(';') ? /[;\s]+/ : /\s*,\s*|\s+/))
    .filter(Boolean);
  // An unreadable prediction becomes a verdict here instead of an exception, so the caller still
  // applies the operation.
  try {
    const dichas = celdas.map((c) => leeNumero(c));
    // The longer length makes missing and surplus cells count as wrong: three numbers for a row of
    // four report column 4.
    const largo = Math.max(dichas.length, fila.length);
    const malas = Array.from({ length: largo }, (_, c) => c).filter(
      (c) => !(dichas[c] && fila[c] && igual(dichas[c], fila[c])),
    );
    if (malas.length === 0) return '✓ ¡acertaste la fila nueva!';
    return `✗ la fila nueva es ${fila.map(texto).join(', ')} (revisa ${malas.map((c) => `la columna ${c + 1}`).join(', ')})`;
  } catch (error) {
    return `✗ la predicción: ${motivoDe(error)}`;
  }
}

function aplicaLaEscrita(lab: GaussLab): string {
  try {
    const { M, ops } = hechoEn(lab);
    const lleno = tope(M, ops.length);
    if (lleno) throw new Error(lleno);
    const op = laEscrita(lab);
    // This comes before any field is written, so an operation that throws leaves the history as it
    // was.
    const nueva = aplica(M, op);
    const prediccion = lab.val('gpred').trim();
    // Without a prediction this writes an empty text, which clears the previous verdict.
    lab.pon('gveredicto', prediccion && juzga(prediccion, nueva[op.i]!));
    lab.pon('gpred', '');
    lab.pon('ghist', [...ops, op].map(escribeOperacion).join(';'));
    return `Aplicar ${nombreOp(op)}`;
  } catch (error) {
    lab.pon('gveredicto', `✗ ${motivoDe(error)}`);
    return 'Aplicar';
  }
}

function daPista(lab: GaussLab, M: MatrizQ): void {
  // A hint fills in the fields but applies nothing; the user still has to press the button. Fields
  // that the operation lacks, such as k in a swap, keep their text.
  const sigue = siguiente(M);
  if (!sigue) {
    lab.pon('gveredicto', '✓ ya no hace falta nada más');
    return;
  }
  const { op, titulo } = sigue;
  lab.pon('gop', op.tipo);
  lab.pon('gi', op.i + 1);
  if ('j' in op) lab.pon('gj', op.j + 1);
  if ('k' in op) lab.pon('gf', enCampo(op.k));
  lab.pon('gveredicto', `💡 ${titulo}: ${nombreOp(op)}`);
}

/** What the buttons of the board do; answers the name of the undo step. */
export function pulsa(lab: GaussLab, boton: string): string {
  switch (boton) {
    case 'aplicar':
      return aplicaLaEscrita(lab);
    case 'pista':
      daPista(lab, hechoEn(lab).M);
      return 'Pista';
    case 'deshacer':
      // With nothing done, the slice of an empty list is empty, so undoing is harmless.
      lab.pon('ghist', hechoEn(lab).ops.slice(0, -1).map(escribeOperacion).join(';'));
      lab.pon('gveredicto', '');
      return 'Deshacer la operación';
    default:
      lab.pon('ghist', '');
      lab.pon('gveredicto', '');
      return 'Reiniciar';
  }
}
