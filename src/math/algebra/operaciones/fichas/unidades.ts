/*
 * Holds the form data for converting units, checking formulas by their units and looking up
 * magnitudes and constants. Units are typed as free text rather than picked from a list, so
 * compound ones such as m/s^2 can be entered.
 */
import { type Ficha, formula, numero, renglones, texto } from '../campos';

/**
 * In the conversion example 72 km/h divided by 3.6 is 20 m/s. In the formula example a*t measures
 * m/s^2 · s = m/s, the same as v and v_0, so both sides agree; v_0 is declared apart from v
 * because it is a different letter.
 */
export const unidades: Ficha[] = [
  {
    id: 'unidades_convertir',
    nombre: 'Convertir unidades',
    descripcion: 'Un valor de una unidad a otra de su clase, con el factor.',
    alInstante: true,
    campos: [numero('valor', 'Valor', '', '1'), texto('desde', 'Está en', 'km/h, atm, °C…'), texto('hasta', 'Pasar a')],
    ejemplo: { valor: '72', desde: 'km/h', hasta: 'm/s' },
  },
  {
    id: 'unidades_comprobar',
    nombre: 'Comprobar una fórmula',
    descripcion: 'Si los dos lados miden lo mismo, con la unidad de cada letra.',
    alInstante: true,
    campos: [
      formula('expresion', 'Fórmula'),
      renglones(
        'letras',
        'Unidades de las letras',
        'Así: v [m/s], a [m/s^2], t [s]; con 1 si no tiene. Las que estén definidas en la hoja no hacen falta.',
      ),
    ],
    ejemplo: { expresion: 'v = v_0 + a*t', letras: 'v [m/s], v_0 [m/s], a [m/s^2], t [s]' },
  },
  {
    id: 'unidades_magnitud',
    nombre: 'Unidades de una magnitud',
    descripcion: 'Las unidades de una clase (presión, energía…) con su factor al SI.',
    alInstante: true,
    campos: [texto('magnitud', 'Magnitud o unidad', 'presión, velocidad, m/s…')],
    ejemplo: { magnitud: 'presión' },
  },
  {
    id: 'constantes_fisicas',
    nombre: 'Constantes físicas',
    descripcion: 'Busca una constante por su nombre o su símbolo.',
    alInstante: true,
    campos: [texto('buscar', 'Buscar', 'Vacío: todas.')],
    ejemplo: { buscar: 'planck' },
  },
];
