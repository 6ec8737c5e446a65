/*
 * Builds example sheets that each show one laboratory under a heading. Every catalogue entry is a
 * function, so a sheet is made only when its entry is called, and each call makes a new one. In
 * the plain case con hands hoja the heading and a single region, whose type is the laboratory's
 * name behind the prefix lab-. That prefix also counts inside hoja: its pattern for tall regions
 * matches it, so these sheets never get the encajar flag. As hoja also moves what lies below the
 * heading up by 36, a laboratory written at y 160 ends at 124.
 */
import type { HojaEjemplo, Hojas } from '../tipos';
import { cabeza, hoja, resuelve, texto } from './piezas';

/** A sheet with one laboratory, open on one of its tabs. */
const con =
  (title: string, titulo: string, parrafo: string, lab: string, pestana: string): (() => HojaEjemplo) =>
  () =>
    hoja(title, cabeza(titulo, parrafo), { type: `lab-${lab}`, x: 48, y: 160, pestana });

/**
 * The arguments of con are all strings, so the compiler can't catch two of them swapped: sheet
 * title, heading, paragraph, laboratory, tab. The region type comes from the fourth argument and
 * not from the key, so changing the key alone still opens the same laboratory. The entry lab-gauss
 * is written out because it puts two more regions below its laboratory; hoja turns their y of 1440
 * and 1500 into 1404 and 1464, which keeps the 60 between them. Its equations are separated by
 * line breaks and have the solution x = 1, y = 2, z = 3.
 */
export const LABORATORIOS: Hojas = {
  'lab-triangulos': con(
    'Triángulos',
    '¿Cuántos datos hacen falta para un triángulo?',
    'Con tres basta, si uno es un lado. Escribe los que tengas y salen los demás con sus pasos. Con dos lados y un ángulo que no está entre ellos puede haber dos triángulos: pruébalo.',
    'triangulos',
    'datos',
  ),
  'lab-conicas': con(
    'Cónicas',
    'Una sola ecuación, cuatro curvas',
    'Circunferencia, elipse, parábola e hipérbola salen de cortar un cono. Mueve los coeficientes y mira cuándo cambia de una a otra; en «Cono» se ve el corte.',
    'conicas',
    'general',
  ),
  'lab-optica': con(
    'Lentes',
    '¿Por qué una lupa aumenta?',
    'Arrastra el objeto hacia la lente. Más allá del foco la imagen sale del revés; dentro, derecha y mayor. Los tres rayos notables dicen dónde está.',
    'optica',
    'lente',
  ),
  'lab-ondas': con(
    'Interferencia',
    'Dos piedras en un estanque',
    'Donde una cresta encuentra un valle, el agua se queda quieta. Arrastra las fuentes o cambia la longitud de onda y cuenta las líneas de calma.',
    'ondas',
    'cubeta',
  ),
  'lab-termo': con(
    'Gases',
    '¿Qué empuja el émbolo?',
    'Millones de golpes de moléculas. Calienta el gas, aprieta el émbolo y sigue la presión en la gráfica: es la ley de los gases, vista por dentro.',
    'termo',
    'gases',
  ),
  'lab-periodica': con(
    'Tabla periódica',
    'Los 118 elementos',
    'Toca uno y sale su ficha. En «Propiedades» se ve cómo el tamaño de los átomos baja a lo largo de cada fila y da un salto al empezar la siguiente.',
    'periodica',
    'tabla',
  ),
  'lab-regresion': con(
    'Regresión',
    'La recta que mejor pasa',
    'Arrastra un punto de la nube y la recta lo sigue. Llévalo muy lejos: un solo dato malo la tuerce, y los residuos lo delatan.',
    'regresion',
    'ajuste',
  ),
  'lab-incertidumbre': con(
    'Incertidumbre',
    '¿Cuántas cifras puedo escribir?',
    'Cada medida tiene una duda, y al calcular con ella la duda pasa al resultado. Aquí se ve cuánto pone cada dato, y cómo se redondea.',
    'incertidumbre',
    'propaga',
  ),
  'lab-calculo': con(
    'Estudio de una función',
    'Una función, de arriba abajo',
    'Dominio, cortes, asíntotas, máximos, mínimos y puntos de inflexión, con sus pasos y marcados en la curva. Cambia la función por la de tu tarea.',
    'calculo',
    'analisis',
  ),
  'lab-electro': con(
    'Campo eléctrico',
    'Lo que siente una carga',
    'Arrastra las cargas y mira cómo se doblan las líneas de campo. Entre dos cargas iguales hay un punto donde no se siente nada: búscalo.',
    'electro',
    'cargas',
  ),
  'lab-solar': con(
    'Sistema solar',
    '¿Por qué un año de Marte dura casi dos?',
    'Las órbitas están a escala, con el Sol en un foco. En «Kepler» se comprueba, con datos reales, que T² crece como a³.',
    'solar',
    'orbitas',
  ),
  'lab-combinatoria': con(
    'Contar sin contar',
    '¿Importa el orden?',
    'Es la pregunta que decide entre variaciones, permutaciones y combinaciones. «Problemas» trae enunciados con su dibujo.',
    'combinatoria',
    'calcular',
  ),
  'lab-algebra': con(
    'Álgebra lineal',
    'La matriz como transformación',
    'Arrastra las puntas de A·e₁ y A·e₂ y mira cómo se deforma la casita. En «Sistema Ax = b» está Gauss-Jordan con cada operación de filas.',
    'algebra',
    'transformacion',
  ),
  'lab-fisica': con(
    'Tiro parabólico con y sin aire',
    'El tiro parabólico, con y sin aire',
    'Pulsa ▶ para ver el vuelo; la barra lleva a cualquier instante. Con «aire» en «con aire», la línea a trazos es el camino que seguiría sin él.',
    'fisica',
    'parabolico',
  ),
  'lab-aritmetica': con(
    'Aritmética y álgebra',
    'Teoría de números para la clase',
    'Los divisores por parejas, la factorización por divisiones sucesivas y los criterios de divisibilidad. En las otras pestañas: mcd y mcm, ecuaciones, el binomio, progresiones y factorización.',
    'aritmetica',
    'divisores',
  ),
  'lab-gauss': () =>
    hoja(
      'Gauss-Jordan',
      cabeza(
        'Gauss-Jordan: de [A | b] a [I | x]',
        'Toca el tablero para avanzar un paso: el pivote va en amarillo y la fila que cambia, en azul. En «Hazlo tú» las operaciones las eliges tú, y «Pista» dice cuál toca. En «Geometría» las rectas se mueven, pero su punto de corte no.',
      ),
      { type: 'lab-gauss', x: 48, y: 160, pestana: 'pasos' },
      texto(
        48,
        1440,
        'En la hoja, «Sistema por Gauss-Jordan paso a paso» del bloque Resolver escribe de una vez todas las matrices, con su operación y fracciones exactas.',
      ),
      resuelve(48, 1500, 'sistema_gj_js', {
        ecuaciones: 'x + y + z = 6\n2x - y + z = 3\nx + 2y - z = 2',
        numeros: 'fracciones',
      }),
    ),
};
