/*
 * Holds the form data for the operators of vector calculus. Entries differ mainly in whether they
 * take one function or a field of several components, so two shared fields cover both cases and a
 * third names the variables.
 */
import { type Ficha, formula, letra, vector } from '../campos';

/**
 * Uses the same key as the vector field below, so an entry takes one of the two, never both.
 */
const escalar = formula('expresion', 'Función');
const campo = vector('expresion', 'Campo', 'Sus componentes separadas por comas.');
/**
 * The order counts for the divergence and the curl, where component i is paired with variable i.
 */
const variables = letra('variables', 'Variables', 'Separadas por espacios.', 'x y z');
const XYZ = { variables: 'x y z' };

/**
 * Worked answers: the divergence of x^2, x*y, z is 2x + x + 1 = 3x + 1, the curl of -y, x, 0 is
 * (0, 0, 2), and the Laplacian example gives 6. The last two examples name only x and y, so their
 * matrices are 2 by 2.
 */
export const vectorial: Ficha[] = [
  {
    id: 'gradiente',
    nombre: 'Gradiente',
    descripcion: 'El vector de las derivadas parciales: hacia dónde crece más la función.',
    campos: [escalar, variables],
    ejemplo: { expresion: 'x^2*y + z^3', ...XYZ },
  },
  {
    id: 'divergencia',
    nombre: 'Divergencia',
    descripcion: 'Cuánto sale de cada punto de un campo.',
    campos: [campo, variables],
    ejemplo: { expresion: 'x^2, x*y, z', ...XYZ },
  },
  {
    id: 'rotacional',
    nombre: 'Rotacional',
    descripcion: 'Cuánto gira un campo alrededor de cada punto.',
    campos: [campo, variables],
    ejemplo: { expresion: '-y, x, 0', ...XYZ },
  },
  {
    id: 'laplaciano',
    nombre: 'Laplaciano',
    descripcion: 'La suma de las segundas derivadas.',
    campos: [escalar, variables],
    ejemplo: { expresion: 'x^2 + y^2 + z^2', ...XYZ },
  },
  {
    id: 'hessiana',
    nombre: 'Matriz hessiana',
    descripcion: 'Todas las segundas derivadas de una función.',
    campos: [escalar, variables],
    ejemplo: { expresion: 'x^3 + x*y^2', variables: 'x y' },
  },
  {
    id: 'jacobiana',
    nombre: 'Matriz jacobiana',
    descripcion: 'Las derivadas de cada componente: una fila por función, una columna por variable.',
    campos: [campo, variables],
    ejemplo: { expresion: 'x*y, x + y^2', variables: 'x y' },
  },
];
