/*
 * Describes three exported groups of operations as data: sets, propositional logic, and relations
 * between sets. The set entries share field objects and one sample, while the logic entries share
 * a hint. As in the other entries, a sample's keys equal the keys of its fields.
 */
import { eleccion, type Ficha, renglones, texto } from '../campos';

/**
 * The constant is uppercase but the field key is lowercase a, and samples must use the lowercase
 * form.
 */
const A = texto('a', 'Conjunto A', 'Elementos separados por comas.');
const B = texto('b', 'Conjunto B');
const U = texto('u', 'Conjunto universal (opcional)', 'Hace falta para el complemento.');
/**
 * Chosen so that no zone of the diagram is empty: A ∩ B is {3, 4}, A − B is {1, 2}, B − A is {5},
 * and 6 lies outside both. The complement of A is then {5, 6}.
 */
const DOS = { a: '1, 2, 3, 4', b: '3, 4, 5', u: '1, 2, 3, 4, 5, 6' };
const PARES = 'Pares separados por punto y coma: (1,2); (2,3).';

/**
 * The Venn entry uses DOS itself as its sample, while conjuntos_operacion spreads it into a new
 * object next to oper. DOS has no oper key, so the spread cannot overwrite the choice. The sample
 * for conjunto_partes has three elements and so 2^3 = 8 subsets.
 */
export const conjuntos: Ficha[] = [
  {
    id: 'conjuntos_venn',
    nombre: 'Diagrama de Venn de dos conjuntos',
    descripcion: 'Unión, intersección, diferencias y complementos, con sus cardinales y el dibujo.',
    alInstante: true,
    campos: [A, B, U],
    ejemplo: DOS,
  },
  {
    id: 'conjuntos_operacion',
    nombre: 'Una operación con conjuntos',
    descripcion: 'El resultado y la zona del diagrama que le corresponde.',
    alInstante: true,
    campos: [
      eleccion('oper', 'Operación', {
        interseccion: 'A ∩ B, intersección',
        union: 'A ∪ B, unión',
        diferencia: 'A − B, diferencia',
        simetrica: 'A △ B, diferencia simétrica',
        complementoA: 'A′, complemento de A',
      }),
      A,
      B,
      U,
    ],
    ejemplo: { oper: 'interseccion', ...DOS },
  },
  {
    id: 'conjunto_partes',
    nombre: 'Conjunto de partes',
    descripcion: 'Todos los subconjuntos, del vacío al total.',
    alInstante: true,
    campos: [A],
    ejemplo: { a: 'a, b, c' },
  },
  {
    id: 'producto_cartesiano',
    nombre: 'Producto cartesiano',
    descripcion: 'Todos los pares (a, b), en lista y en tabla de doble entrada.',
    alInstante: true,
    campos: [A, B],
    ejemplo: { a: '1, 2, 3', b: 'x, y' },
  },
];

const proposicion = 'Con ∧, ∨, ¬, →, ↔, o con palabras: p y (q o no r).';

/**
 * Premises are separated by a line break, so the sample 'p → q\np' holds two of them, from which q
 * follows. The truth-table sample is a contingency: it is true only for p true and q false.
 */
export const logica: Ficha[] = [
  {
    id: 'logica_tabla',
    nombre: 'Tabla de verdad',
    descripcion: 'Con columnas intermedias. Dice si es tautología, contradicción o contingencia.',
    alInstante: true,
    campos: [
      texto('expresion', 'Proposición', proposicion),
      eleccion('pasos', 'Columnas intermedias', { si: 'Sí', no: 'No' }),
    ],
    ejemplo: { expresion: 'p ∧ (q → ¬p)', pasos: 'si' },
  },
  {
    id: 'logica_equivalencia',
    nombre: '¿Dicen lo mismo dos proposiciones?',
    descripcion: 'Si son equivalentes, o un caso en que no coinciden.',
    alInstante: true,
    campos: [texto('e1', 'Primera', proposicion), texto('e2', 'Segunda')],
    ejemplo: { e1: '¬(p ∧ q)', e2: '¬p ∨ ¬q' },
  },
  {
    id: 'logica_argumento',
    nombre: '¿Es válido el razonamiento?',
    descripcion: 'Si la conclusión se sigue de las premisas, o un caso que lo desmiente.',
    alInstante: true,
    campos: [renglones('premisas', 'Premisas', 'Una en cada renglón.'), texto('conclusion', 'Conclusión')],
    ejemplo: { premisas: 'p → q\np', conclusion: 'q' },
  },
];

/**
 * The first sample is an equivalence relation with classes {1, 2} and {3}; dropping (2,1) would
 * break symmetry. The second is bijective, and it needs B because surjectivity depends on which
 * elements are there to be reached. Its field also has the key pares, but with a hint that shows
 * pairs of a number and a letter.
 */
export const relaciones: Ficha[] = [
  {
    id: 'relacion_propiedades',
    nombre: 'Propiedades de una relación',
    descripcion: 'Reflexiva, simétrica, transitiva, antisimétrica: si es de equivalencia o de orden, y por qué.',
    alInstante: true,
    campos: [renglones('pares', 'Relación', PARES), texto('a', 'Conjunto A')],
    ejemplo: { pares: '(1,1); (2,2); (3,3); (1,2); (2,1)', a: '1, 2, 3' },
  },
  {
    id: 'relacion_funcion',
    nombre: '¿Es función? Inyectiva, sobreyectiva, biyectiva',
    descripcion: 'Con el diagrama de flechas y el motivo de cada respuesta.',
    alInstante: true,
    campos: [
      renglones('pares', 'Pares', 'Separados por punto y coma: (1,a); (2,b).'),
      texto('a', 'Conjunto A'),
      texto('b', 'Conjunto B (opcional)', 'Hace falta para saber si es sobreyectiva.'),
    ],
    ejemplo: { pares: '(1,a); (2,b); (3,c)', a: '1, 2, 3', b: 'a, b, c' },
  },
];
