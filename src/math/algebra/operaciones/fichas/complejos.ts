/*
 * Describes the complex-number operations as data, along with two uses of them in alternating
 * current: adding phasors and finding the impedance of an RLC circuit. Every entry sets
 * alInstante, and its sample is keyed like its fields.
 */
import { eleccion, type Ficha, numero, renglones, texto } from '../campos';

/**
 * Hint text shared by the fields that take a complex number, except z2, which follows z1 in the
 * same entry and carries no hint.
 */
const COMO = '3+4i, 5∠30° (en grados) o (3,4).';

/**
 * Samples that can be checked by hand: (3+4i)(1-2i) = 11 - 2i, and the cube roots of 8i are -2i
 * and ±√3 + i. The capacity field has the key Cc although its label says C, so the sample must use
 * Cc too. Numeric fields there accept a unit, which is why the sample holds strings such as 50 mH.
 */
export const complejos: Ficha[] = [
  {
    id: 'complejo_formas',
    nombre: 'Formas de un número complejo',
    descripcion: 'Binómica, polar, trigonométrica y exponencial, con su conjugado y su dibujo.',
    alInstante: true,
    campos: [texto('z', 'Número complejo', COMO)],
    ejemplo: { z: '3+4i' },
  },
  {
    id: 'complejo_operar',
    nombre: 'Operar con dos complejos',
    descripcion: 'Suma, resta, producto y cociente, como se hacen a mano.',
    alInstante: true,
    campos: [
      texto('z1', 'z₁', COMO),
      texto('z2', 'z₂'),
      eleccion('op', 'Operación', { producto: 'Producto', suma: 'Suma', resta: 'Resta', cociente: 'Cociente' }),
    ],
    ejemplo: { z1: '3+4i', z2: '1-2i', op: 'producto' },
  },
  {
    id: 'complejo_potencia',
    nombre: 'Potencias y raíces de un complejo',
    descripcion: 'Por la fórmula de De Moivre, con todas las raíces en su circunferencia.',
    alInstante: true,
    campos: [
      texto('z', 'Número complejo', COMO),
      eleccion('que', 'Qué se calcula', { potencia: 'La potencia n', raices: 'Las raíces de índice n' }),
      numero('n', 'n', '', '2'),
    ],
    ejemplo: { z: '8i', que: 'raices', n: '3' },
  },
  {
    id: 'fasores_suma',
    nombre: 'Suma de fasores',
    descripcion: 'Junta en una sola onda varias de la misma frecuencia.',
    alInstante: true,
    campos: [renglones('fasores', 'Fasores', 'Uno en cada renglón: 10 ∠ 30 o 10 cos(wt + 30), en grados.')],
    ejemplo: { fasores: '10 ∠ 30\n8 cos(wt - 45)' },
  },
  {
    id: 'impedancia_rlc',
    nombre: 'Impedancia de un circuito RLC',
    descripcion: 'En serie o en paralelo: reactancias, módulo, fase, factor de potencia y resonancia.',
    alInstante: true,
    campos: [
      numero('R', 'Resistencia R', 'En Ω, o con su unidad: 2 kΩ.', '0'),
      numero('L', 'Inductancia L', 'En H, o con su unidad: 50 mH.', '0'),
      numero('Cc', 'Capacidad C', 'En F, o con su unidad: 100 µF.', '0'),
      numero('f', 'Frecuencia f', 'En Hz.', '60'),
      eleccion('conexion', 'Conexión', { serie: 'En serie', paralelo: 'En paralelo' }),
    ],
    ejemplo: { R: '10', L: '50 mH', Cc: '100 µF', f: '60', conexion: 'serie' },
  },
];
