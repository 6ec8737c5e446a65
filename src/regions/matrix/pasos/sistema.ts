import { sub } from '../../../math/algebra/gauss-jordan/fraccion';
import { Matrices } from '../../../math/algebra/matrices';
import { TORV } from '../../../torv';
import { avisa, intenta } from '../edita';
import { listaDeNumeros } from '../menus/comun';
import { numeros, type SistemaNumerico, sistemaNumerico } from '../numeros';
import type { MatrixRegion } from '../region';
import { latexSolucion, textoSolucion } from './escribe';
import { columnaTex, matrizTex } from './numeros';
import { Vista } from './vista';

const QUIEN = 'Resolver el sistema';

const SIN_SOLUCION =
  'En la escalonada hay una fila con todo ceros a la izquierda y un número distinto de cero a la derecha: eso dice «0 = algo que no es cero», que es imposible. NO hay solución, y no se va a inventar ninguna.';

type Clasificado = ReturnType<typeof Matrices.clasifica>;

function verSoluciones(v: Vista, c: Clasificado, { A, b }: SistemaNumerico): void {
  if (c.tipo === 'ninguna') {
    v.parrafo(SIN_SOLUCION);
    return;
  }
  v.bloque('Conjunto solución', latexSolucion(c), textoSolucion(c));
  if (c.tipo === 'unica') {
    const Ax = Matrices.producto(
      A,
      c.x.map((x) => [x]),
    );
    v.bloque('Comprobación A·x', `${matrizTex(Ax)} = ${columnaTex(b)}`).parrafo(c.aviso ?? '');
    return;
  }
  const s = c.gradosLibertad > 1 ? 's' : '';
  v.parrafo(
    `Hay ${c.gradosLibertad} parámetro${s} libre${s}. Dando cualquier valor a t sale una solución distinta, y todas cumplen las ecuaciones.`,
  );
  v.bloque('Una solución concreta (todos los t a 0)', columnaTex(c.particular));
  for (const [k, dir] of c.base.entries()) v.bloque(`Dirección libre v${sub(k + 1)} (A·v = 0)`, columnaTex(dir));
}

/** The system classified by its ranks, with its solutions. */
export function resuelveCon(r: MatrixRegion, sistema: SistemaNumerico): void {
  const c = intenta(() => Matrices.clasifica(sistema.A, sistema.b));
  if (!c) return;
  const n = c.incognitas;
  const v = new Vista(r, 'Sistema de ecuaciones')
    .parrafo(c.texto)
    .bloque('Matriz ampliada [A|b]', matrizTex(Matrices.ampliada(sistema.A, sistema.b), n))
    .bloque('Escalonada reducida', matrizTex(c.R, n))
    .bloque(
      'Rangos',
      `\\operatorname{rango}(A) = ${c.rangoA} \\qquad \\operatorname{rango}(A|b) = ${c.rangoAb} \\qquad \\text{incógnitas} = ${n}`,
    );
  verSoluciones(v, c, sistema);
  v.abre();
  const aviso = c.tipo === 'unica' ? c.aviso : undefined;
  const nombre = `${c.nombre.charAt(0).toUpperCase()}${c.nombre.slice(1)}.`;
  avisa([nombre, aviso].filter(Boolean).join(' '), aviso || c.tipo === 'ninguna' ? 'warn' : 'ok');
}

/** Solves A·x = b; the terms of a matrix that has none of its own are asked for. */
export async function resolverSistema(r: MatrixRegion): Promise<void> {
  if (r.ahora.aug) {
    const sistema = intenta(() => sistemaNumerico(r, QUIEN));
    if (sistema) resuelveCon(r, sistema);
    return;
  }
  const A = intenta(() => numeros(r, QUIEN));
  if (!A) return;
  const escrito = await TORV.App?.prompt({
    title: 'Resolver A·x = b',
    label: `Términos independientes (b), separados por comas — uno por cada una de las ${A.length} filas. Consejo: con el botón de la raya la última columna hace de b y no hay que escribir nada.`,
    value: Array(A.length).fill('0').join(', '),
    mono: true,
  });
  if (escrito === null || escrito === undefined) return;
  const b = listaDeNumeros(escrito);
  if (b.length === A.length && b.every(Number.isFinite)) resuelveCon(r, { A, b });
  else avisa(`Hacen falta ${A.length} números, uno por fila. Llegaron ${b.length}.`);
}
