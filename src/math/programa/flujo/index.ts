import { registra } from '../../../torv';
import { esBloque, esFuncionProg, recorre } from '../bloques/arbol';
import { firmaTexto } from '../bloques/lee/firma';
import type { ArbolPrograma } from '../bloques/tipos';
import { cuerpo, type Elige } from './bloques';
import { eleccion, eleccionEnPila } from './estructuras';
import { type Figura, figura, flecha, HUECO, resumen } from './figura';
import type { Diagrama, Lienzo, Pieza } from './tipos';

export type { AristaFlujo, Diagrama, FiguraFlujo } from './tipos';

const MARGEN = 16;
const BORDE = 12;
const ARRIBA = 10;

interface Grafico {
  inicio: Figura;
  cuerpo: Pieza;
  fin: Figura | null;
}

function graficos(prog: ArbolPrograma, elige: Elige): Grafico[] {
  const titulo = esFuncionProg(prog) ? firmaTexto(prog) : prog.nombre || 'programa';
  const principal = cuerpo(prog.cuerpo, elige);
  const fin = principal.termina ? null : figura('_fin', 'ovalo', 'Fin', 'ink');
  const todos: Grafico[] = [{ inicio: figura('_inicio', 'ovalo', `Inicio: ${titulo}`, 'ink'), cuerpo: principal, fin }];
  recorre(prog.cuerpo, (n) => {
    if (!esBloque(n) || n.t !== 'funcion') return;
    const inicio = figura(n.id, 'ovalo', `función ${firmaTexto(n)}`, 'funcion');
    todos.push({ inicio, cuerpo: cuerpo(n.cuerpo, elige), fin: null });
  });
  return todos;
}

const lado = ({ inicio, cuerpo, fin }: Grafico, cual: 'izq' | 'der'): number =>
  Math.max(inicio.w / 2, cuerpo[cual], fin ? fin.w / 2 : 0);

/** Draws one chart from its top; the place of its bottom. */
function pinta(lienzo: Lienzo, { inicio, cuerpo, fin }: Grafico, cx: number, y: number): number {
  inicio.pinta(lienzo, cx, y);
  const bajo = y + inicio.h;
  const arriba = bajo + HUECO;
  if (!cuerpo.vacia || fin)
    flecha(lienzo, [
      [cx, bajo],
      [cx, arriba],
    ]);
  cuerpo.pinta(lienzo, cx, arriba);
  const abajo = arriba + cuerpo.alto;
  if (!fin) return abajo;
  const final = cuerpo.vacia ? arriba : abajo + HUECO;
  if (!cuerpo.vacia)
    flecha(lienzo, [
      [cx, abajo],
      [cx, final],
    ]);
  fin.pinta(lienzo, cx, final);
  return abajo + HUECO + fin.h;
}

/**
 * The flowchart of a program and of its functions: where each figure goes and the way of each arrow. `enPila`: high and
 * narrow, with its questions one below the other.
 */
export function diagrama(prog: ArbolPrograma, enPila = false): Diagrama {
  const todos = graficos(prog, enPila ? eleccionEnPila : eleccion);
  const cx = Math.max(...todos.map((g) => lado(g, 'izq'))) + MARGEN;
  const lienzo: Lienzo = { nodos: [], aristas: [] };
  let y = ARRIBA;
  for (const grafico of todos) y = pinta(lienzo, grafico, cx, y) + 3 * HUECO;
  const puntos = lienzo.aristas.flatMap((a) => a.puntos);
  const derechas = [...lienzo.nodos.map((n) => n.x + n.w), ...puntos.map(([x]) => x)].map((x) => x + BORDE);
  const bajos = [...lienzo.nodos.map((n) => n.y + n.h), ...puntos.map(([, abajo]) => abajo)].map((b) => b + BORDE);
  const ancho = cx + Math.max(...todos.map((g) => lado(g, 'der'))) + MARGEN;
  return { ancho: Math.ceil(Math.max(ancho, ...derechas)), alto: Math.ceil(Math.max(...bajos)), ...lienzo };
}

export const ProgramaFlujo = { diagrama, resumen };

declare module '../../../torv' {
  interface Modulos {
    ProgramaFlujo: typeof ProgramaFlujo;
  }
}
registra('ProgramaFlujo', ProgramaFlujo);
