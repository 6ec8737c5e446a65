import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { unitLatex } from '../../../core/unidades/formato';
import type { P2 } from '../../../kits/plano/tipos';
import type { Vector } from '../../vectores/base/modelo';
import type { Contexto } from '../../vectores/hoja/contexto';
import { type Nombre, plano, tex } from '../../vectores/hoja/nombre';
import { ahora, elemento, modulo, numTex, parrafo, vuelta } from '../../vectores/hoja/piezas';
import type { Fisica } from '../fuerzas/tipos';

/** A drawn force that formulas can name. */
export interface FuerzaHoja {
  v: Vector;
  n: Nombre;
  /** In SI units. */
  comps: P2;
}

/** What a writer gets: the forces, their common unit, and the names that are still free. */
export interface Encargo {
  fisica: Fisica;
  fuerzas: readonly FuerzaHoja[];
  unidad: string;
  /** From that unit to SI. */
  k: number;
  cx: Contexto;
}

export type Escrito = { ok: true; filas: FilasDeBloques; resultado: object } | { ok: false; error: string };

/** The box of each step. */
const PASOS = {
  datos: ['azul', '1 · Datos'],
  incognita: ['violeta', '2 · Incógnita'],
  formulas: ['cian', '3 · Fórmulas'],
  procedimiento: ['ambar', '4 · Procedimiento'],
  resultado: ['esmeralda', 'Resultado'],
  advertencia: ['rojo', 'Atención'],
  validacion: ['verde', '5 · Validación'],
} as const;

/** The text of a step. */
export function paso(clase: keyof typeof PASOS, ...parrafos: string[]): Bloque {
  const [color, titulo] = PASOS[clase];
  return {
    tipo: 'text',
    html: parrafos.map((p) => `<p>${parrafo(p)}</p>`).join(''),
    cuadro: { tipo: 'libre', aspecto: 'barra', color, titulo },
    ancho: 'todo',
  };
}

/** A name inside a text. */
export const enTexto = (n: Nombre): string => `$${tex(n)}$`;

/** «T = 5 N» inside a text, following the sheet. */
export const igualA = (n: Nombre): string => `${enTexto(n)} = ${ahora(plano(n))}`;
/** The same for how much it measures. */
export const midiendo = (n: Nombre): string => `$${modulo(n)}$ = ${ahora(`abs(${plano(n)})`)}`;

/** What a force gives while it measures something, and what stands there when it is 0. */
export function mientrasMide(v: Nombre, unidad: string, valor: string, nula: string): string {
  const cero = `0${unitLatex(unidad)}`;
  return `\\begin{cases}${valor} & ${modulo(v)}>${cero}\\\\ ${nula} & ${modulo(v)}=${cero}\\end{cases}`;
}

/** The direction of a force, from +x. One that becomes 0 shows none: it keeps that in which it was looked for. */
export function direccionDe(v: Nombre, unidad: string, grados: number): string {
  const hacia = vuelta(`\\operatorname{atan2}\\left(${elemento(v, 2)},${elemento(v, 1)}\\right)`);
  return mientrasMide(v, unidad, hacia, `${numTex(grados)}\\degree`);
}

export const seno = (x: string): string => `\\sin\\left(${x}\\right)`;
export const coseno = (x: string): string => `\\cos\\left(${x}\\right)`;
export const fraccion = (a: string, b: string): string => `\\frac{${a}}{${b}}`;
export const absoluto = (x: string): string => `\\left|${x}\\right|`;

/** One value up to a limit, and another beyond. */
export const hasta = (x: string, tope: string, dentro: string, fuera: string): string =>
  `\\begin{cases}${dentro} & ${x}\\le ${tope}\\\\ ${fuera} & ${x}>${tope}\\end{cases}`;
