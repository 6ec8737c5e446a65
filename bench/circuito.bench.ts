/*
 * Measures reading, solving and drawing one large ladder circuit. The model is built once and
 * shared by all the measures, and its values are read once at load for the measure that only
 * solves. Both steps are tried before anything is exported, so a circuit that cannot be read or
 * solved throws instead of being timed.
 */
import '../src/core/evaluador';
import { elimina } from '../src/core/numerico/eliminacion';
import type { ModeloCircuito, Valores } from '../src/math/circuito/comun/tipos';
import { sanea } from '../src/math/circuito/modelo';
import { SimbolosCtikz } from '../src/math/circuito/simbolos-ctikz';
import { EsquemaCircuito } from '../src/math/circuito/solucion';
import { evalua } from '../src/regions/circuito/grafo';
import type { Medida } from './medida';

const COLUMNAS = 67;

/** A ladder of 200 parts: a source, and in each mesh two resistors and a capacitor. */
const escalera: ModeloCircuito = sanea({
  piezas: Array.from({ length: COLUMNAS }, (_, k) => [
    { tipo: 'R', a: [6 * k, 0], b: [6 * k + 4, 0], valor: '1 kΩ', rotulo: `R_${k}` },
    { tipo: 'C', a: [6 * k + 5, 2], b: [6 * k + 5, 6], valor: '1 µF', rotulo: `C_${k}` },
    { tipo: 'R', a: [6 * k + 4, 9], b: [6 * k, 9], valor: '4k7', rotulo: `R_${k}` },
  ])
    .flat()
    .slice(1),
  cables: Array.from({ length: COLUMNAS }, (_, k) => [
    {
      pts: [
        [6 * k + 4, 0],
        [6 * k + 6, 0],
      ],
    },
    {
      pts: [
        [6 * k + 5, 0],
        [6 * k + 5, 2],
      ],
    },
    {
      pts: [
        [6 * k + 5, 6],
        [6 * k + 5, 9],
      ],
    },
    {
      pts: [
        [6 * k + 4, 9],
        [6 * k + 6, 9],
      ],
    },
  ]).flat(),
  tierras: [{ p: [0, 9] }],
  analisis: { modo: 'ca', w: '1000 rad/s' },
});
// The source stands where slice(1) left out the first top resistor: from the ground at [0, 9] to
// [6, 0], the end of the first mesh's top wire. It is added after sanea has run, so it brings its
// own id and has to be complete as written.
escalera.piezas.unshift({ id: 'e', tipo: 'sV', a: [0, 9], b: [6, 0], valor: '10 V', rotulo: 'E', lado: 1 });

/**
 * Stand for a sheet without names or definitions: the values can come only from the texts of the
 * parts.
 */
const vacia = { get: () => undefined };
const hoja = { definitions: () => [], nodes: new Map(), isFunction: () => false, esVariable: () => false };
const evaluado = () => evalua(escalera, vacia, undefined, hoja as never);

const primero = evaluado();
if (primero.errores[0]) throw new Error(primero.errores[0].texto);
const { valores }: { valores: Valores } = primero;
const resuelto = EsquemaCircuito.resuelve(escalera, valores, { modo: 'ca', w: 1000, convenio: 'pico' });
if (!resuelto.ok) throw new Error(resuelto.error);

/** A real matrix as large as that of the circuit, and as empty. */
const N = 334;
/**
 * A band five wide: 4 on the diagonal, 1 up to two places away, 0 beyond. Row 0 starts 4, 1, 1, 0.
 */
const banda = Array.from({ length: N }, (_, i) =>
  Array.from({ length: N }, (_, j) => (i === j ? 4 : Math.abs(i - j) < 3 ? 1 : 0)),
);

export default [
  {
    nombre: 'circuito de 200 piezas: resolverlo en alterna',
    // The values were read beforehand, so this is the solving alone; the next measure goes through
    // evalua instead.
    corre: () => EsquemaCircuito.resuelve(escalera, valores, { modo: 'ca', w: 1000, convenio: 'pico' }),
    contra: { 'eliminación de la hoja, real': () => elimina(banda, banda[0]) },
    limite: 11,
  },
  { nombre: 'circuito de 200 piezas: leerlo y resolverlo', corre: evaluado, limite: 16 },
  {
    nombre: 'circuito de 200 piezas: escribir el dibujo entero',
    corre: () => SimbolosCtikz.esquema(escalera),
    limite: 16,
  },
] satisfies Medida[];
