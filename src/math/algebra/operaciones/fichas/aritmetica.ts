/*
 * Describes the arithmetic operations as data: proportions, percentages and decimal approximation,
 * each with its fields and a sample whose keys match the field keys. The keys of a choice's
 * options are the values a sample uses, as in tipo: 'directa'.
 */
import { eleccion, type Ficha, formula, numero } from '../campos';

/**
 * With 4 to 10 and c = 8, the direct rule gives 8 · 10 / 4 = 20, while the inverse one would give
 * 4 · 10 / 8 = 5. In porcentajes the roles of a and b depend on tipo: the sample takes 15 % of
 * 200, which is 30.
 */
export const aritmetica: Ficha[] = [
  {
    id: 'regla_de_tres',
    nombre: 'Regla de tres',
    descripcion: 'Si a corresponde a b, a c le corresponde x. Directa o inversa, con la proporción escrita.',
    alInstante: true,
    campos: [
      numero('a', 'Si a'),
      numero('b', 'le corresponde b'),
      numero('c', 'a c le corresponde x'),
      eleccion('tipo', 'Proporción', {
        directa: 'Directa: a más, más',
        inversa: 'Inversa: a más, menos',
      }),
    ],
    ejemplo: { a: '4', b: '10', c: '8', tipo: 'directa' },
  },
  {
    id: 'porcentajes',
    nombre: 'Porcentajes',
    descripcion: 'Tanto por ciento de una cantidad, aumentos, descuentos y cuánto ha cambiado un valor.',
    alInstante: true,
    campos: [
      eleccion('tipo', 'Qué se busca', {
        porcentaje_de: 'El b % de a',
        que_porcentaje: 'Qué porcentaje de b es a',
        aumentar: 'a aumentado un b %',
        descontar: 'a con un b % de descuento',
        variacion: 'Cuánto cambia de a a b, en %',
      }),
      numero('a', 'a'),
      numero('b', 'b'),
    ],
    ejemplo: { tipo: 'porcentaje_de', a: '200', b: '15' },
  },
  {
    id: 'aproximar',
    nombre: 'Valor aproximado',
    descripcion: 'El valor decimal de una expresión exacta, con las cifras que se pidan.',
    campos: [formula('expresion', 'Expresión'), numero('cifras', 'Cifras', 'Hasta 1000.', '10')],
    ejemplo: { expresion: 'sqrt(2) + pi', cifras: '20' },
  },
];
