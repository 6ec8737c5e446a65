import { toText } from '../../core/lenguaje/imprime';
import type { NodoCmp } from '../../core/lenguaje/tipos';
import { funcionesDerivadas } from '../../math/algebra/sympy/tareas/derivadas';
import { tareaEDO } from '../../math/algebra/sympy/tareas/edo';
import { primaDe, sinPrima } from '../math/lecturas/letras/prima';
import type { SolveRegion } from './region';
import type { Accion } from './tipos';

/** An equation holds s′. The engine takes it for a derivative, and an equation solved for a letter knows none. */
export class ConPrima extends Error {
  constructor(
    message: string,
    readonly ofertas: Accion[],
  ) {
    super(message);
  }
}

/** The textbook's s and s′ as s and s₂. */
function comoOtraLetra(r: SolveRegion, letra: string): Accion[] {
  const todas = r.ahora.given.join(' ; ');
  const otra = sinPrima(letra, (n) => new RegExp(n.replace('_', '_\\{?')).test(todas));
  if (!otra || !primaDe(letra).test(todas)) return [];
  // what stands there when it is pressed
  const hace = (): void => {
    const { given, find } = r.ahora;
    const nuevas = given.map((g) => g.replace(primaDe(letra), otra));
    const queda = nuevas.some((g) => new RegExp(`(?<![a-zA-Z\\\\])${letra}(?![a-zA-Z_])`).test(g));
    const pedida = find.trim() === letra && !queda ? otra : find.replace(primaDe(letra), otra);
    r.commit({ given: nuevas, find: pedida }, 'Cambiar el nombre');
  };
  return [
    {
      icono: 'fa-pen',
      texto: `«${letra}′» es otra letra: ${otra}`,
      titulo: `Escribir ${otra} donde dice ${letra}′`,
      hace,
    },
  ];
}

/** y(0) = 2,5 as the operation reads it; null for what is no such condition. */
function condicion(latex: string): string | null {
  const llana = latex
    .replaceAll('\\doubleprime', "''")
    .replaceAll('\\prime', "'")
    .replace(/\^(?:\{('+)\}|(?='))/g, '$1')
    .replace(/\\(?:left|right)(?![a-z])|\\[,;: ]/g, '')
    .replaceAll('{,}', ',');
  return /^\s*[a-z]'*\([^()\\]*\)\s*=[^\\=]+$/i.test(llana) ? llana.trim() : null;
}

function comoDiferencial(r: SolveRegion, ecuacion: NodoCmp, funcion: string): Accion[] {
  const hecha = tareaEDO(ecuacion, r);
  const condiciones = () => r.ahora.given.filter((g) => g.trim()).map(condicion);
  if (!hecha || 'error' in hecha || condiciones().filter((c) => c === null).length !== 1) return [];
  const datos = () => ({
    expresion: toText(ecuacion),
    condiciones: condiciones().filter(Boolean).join('\n'),
    dependiente: funcion,
    independiente: String(hecha.tarea.independiente),
  });
  return [
    {
      icono: 'fa-timeline',
      texto: 'Resolver la ecuación diferencial',
      titulo: `Hallar la función ${funcion}, en «Operaciones»`,
      hace: () => r.commit({ modo: 'operacion', op: 'edo', datos: datos() }, 'Resolver la ecuación diferencial'),
    },
  ];
}

/** Throws, with what to press, when the equations hold the derivative of a letter that is no function of the sheet. */
export function sinPrimas(r: SolveRegion, ecuaciones: readonly NodoCmp[], incognitas: readonly string[]): void {
  for (const ecuacion of ecuaciones) {
    const [funcion] = funcionesDerivadas(ecuacion, r);
    if (!funcion) continue;
    // who looks for s′ means a letter
    const pedida = incognitas.includes(funcion) && !primaDe(funcion).test(r.ahora.find);
    throw new ConPrima(
      `«${funcion}′» se lee aquí como la derivada de «${funcion}»${pedida ? ', y esta es una ecuación diferencial' : ''}.`,
      [...(pedida ? comoDiferencial(r, ecuacion, funcion) : []), ...comoOtraLetra(r, funcion)],
    );
  }
}
