import { conHijos } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { CONSTANTES_LIBRES, INDEPENDIENTES } from '../letras';
import { escribeNodo } from '../texto/aPython';
import { funcionPy, nombrePy } from '../texto/nombres';
import { type Lugar, preparaExpresion } from '../texto/prepara';
import type { Construida } from '../tipos';
import { derivadasIncognitas, escalonYDerivadas, type Incognitas, normalizaDerivadas, pela } from './derivadas';

type Papeles = { dependiente: string; independiente: string };

/** The variable of an unknown function that nobody wrote: x′ = … is dx/dt. */
function independienteDe(ecuacion: Nodo, dependientes: readonly string[]): string {
  const { letras } = nombresLibres(ecuacion);
  const libre = INDEPENDIENTES.find((n) => letras.has(n) && !dependientes.includes(n) && !CONSTANTES_LIBRES.has(n));
  return libre ?? (dependientes.includes('x') ? 't' : 'x');
}

/** The unknown function of a differential equation and its variable. */
function decideEDO(ecuacion: Nodo, { nombres, variables }: Incognitas): Papeles | { error: string } {
  const [dependiente = ''] = nombres;
  if (nombres.length > 1) {
    return {
      error: `Aquí hay ${nombres.length} funciones incógnita (${nombres.join(', ')}) y una sola ecuación: eso es un SISTEMA. Usa el botón «sistema» del panel y escribe una ecuación por renglón.`,
    };
  }
  if (variables.length > 1) {
    return {
      error: `La misma función aparece derivada respecto de dos letras distintas (${variables.join(', ')}): eso es una ecuación en derivadas parciales y esta hoja resuelve las ordinarias.`,
    };
  }
  const [escrita] = variables;
  if (escrita === dependiente) return { error: `«${dependiente}» no puede ser a la vez la función y la variable.` };
  return { dependiente, independiente: escrita ?? independienteDe(ecuacion, [dependiente]) };
}

/** y(x) is the unknown function y, not y times x. */
function sinArgumento(nodo: Nodo, funciones: readonly string[], variable: string): Nodo {
  const esFuncion = (n: Nodo): boolean => n.type === 'id' && funciones.includes(n.name);
  const esVariable = (n: Nodo): boolean => n.type === 'group' && n.arg.type === 'id' && n.arg.name === variable;
  const va = (n: Nodo): Nodo => {
    if (n.type === 'bin' && n.implicit && esVariable(n.right)) {
      if (esFuncion(n.left)) return n.left;
      if (n.left.type === 'bin' && n.left.implicit && esFuncion(n.left.right)) return conHijos(n.left, va);
    }
    return conHijos(n, va);
  };
  return va(nodo);
}

/** Differential equations in engine text, one a line, and the letters that stay in them. */
function escribe(
  ecuaciones: readonly Nodo[],
  funciones: readonly string[],
  x: string,
  region: Lugar,
  bound: readonly string[],
): { expresion: string; nombres: string[] } {
  const incognitas = Object.fromEntries(funciones.map((f) => [f, x]));
  const propios = [...funciones, x];
  const libres = new Set<string>();
  const lineas = ecuaciones.map((ecuacion) => {
    const conPasos = funciones.includes('u') ? ecuacion : escalonYDerivadas(ecuacion, x, region);
    const nodo = sinArgumento(conPasos, funciones, x);
    const p = preparaExpresion(nodo, region, {
      excluir: propios,
      bound: [...bound, ...propios],
      varEDO: x,
      incognitas,
    });
    for (const n of p.libres) libres.add(n);
    return escribeNodo(nodo, p);
  });
  // As symbols, y(x) would be read as the product x·y.
  for (const n of propios) libres.delete(nombrePy(n));
  return { expresion: lineas.join('\n'), nombres: [...libres] };
}

/** The task of a differential equation; null when no unknown function is derived in it. */
export function tareaEDO(
  ecuacion: NodoCmp,
  region: Lugar,
  bound: readonly string[] = [],
  condiciones: readonly Nodo[] = [],
): Construida {
  const normal = normalizaDerivadas(ecuacion, region);
  const incognitas = derivadasIncognitas(normal, region);
  if (!incognitas.hay) return null;
  const papeles = decideEDO(normal, incognitas);
  if ('error' in papeles) return papeles;
  const { dependiente, independiente } = papeles;
  const { expresion, nombres } = escribe([normal], [dependiente], independiente, region, bound);
  return {
    tarea: {
      operacion: 'edo',
      expresion,
      dependiente: funcionPy(dependiente),
      independiente: nombrePy(independiente),
      condiciones: condiciones.map((c) => condicionTexto(c, [dependiente], region)).join('\n'),
      nombres,
    },
  };
}

/** Several differential equations with as many unknown functions; null when one of them has no derivative. */
export function tareaSistemaEDO(
  ecuaciones: readonly Nodo[],
  region: Lugar,
  condiciones: readonly Nodo[] = [],
): Construida {
  const normales = ecuaciones.map((e) => normalizaDerivadas(e, region));
  const halladas = normales.map((e) => derivadasIncognitas(e, region));
  if (halladas.length < 2 || !halladas.every((h) => h.hay)) return null;
  const funciones = [...new Set(halladas.flatMap((h) => h.nombres))];
  const [escrita, otra] = new Set(halladas.flatMap((h) => h.variables));
  if (otra)
    return { error: `Las funciones del sistema tienen que depender de una sola letra (hay ${escrita} y ${otra}).` };
  const x = escrita ?? independienteDe({ type: 'matrix', rows: [normales] }, funciones);
  const { expresion, nombres } = escribe(normales, funciones, x, region, []);
  return {
    tarea: {
      operacion: 'edo_sistema',
      expresion: [expresion, ...condiciones.map((c) => condicionTexto(c, funciones, region))].join('\n'),
      funciones: funciones.map(funcionPy).join(' '),
      independiente: nombrePy(x),
      nombres,
    },
  };
}

/** An initial condition as the engine reads it: y(0) = 1, y'(0) = 2. The sheet's values stand for their names. */
function condicionTexto(nodo: Nodo, funciones: readonly string[], region: Lugar = null): string {
  const n = pela(nodo);
  if (n.type === 'cmp') {
    return `${condicionTexto(n.left, funciones, region)} ${n.op} ${preparaExpresion(n.right, region).python}`;
  }
  if (n.type === 'prime' && n.arg.type === 'id' && n.args) {
    const donde = n.args.map((a) => preparaExpresion(a, region).python).join(', ');
    return `${funcionPy(n.arg.name)}${"'".repeat(n.orden)}(${donde})`;
  }
  // No function of the sheet: the formula reads y(0) as y times 0.
  const f = n.type === 'bin' && n.implicit && n.left.type === 'id' && funciones.includes(n.left.name) && n.left.name;
  if (f && n.right.type === 'group') return `${funcionPy(f)}(${preparaExpresion(n.right.arg, region).python})`;
  return toText(n);
}
