/*
 * Describes the vector lab as data: its tabs, their fields with default values and help, and the
 * kind of drawing each uses. The field builders and the two drawing presets are shared between
 * tabs. Literal types are kept throughout, because the field keys type the reading functions and
 * the tab ids select the calculation.
 */
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';

/**
 * Begins in lower case and has no final stop, because the tab of one vector sets it inside a
 * sentence. Its examples agree: 5 at 53.13° and (1; 2)→(4; 6) both give (3, 4).
 */
const AYUDA_2D =
  'componentes (3, 4) N · módulo y ángulo 5 N∠53,13° · rumbo 12 km N 30° E · dos puntos (1; 2)→(4; 6) · o un nombre de la hoja';
const AYUDA_3D = 'Tres componentes: (2; 1; 3) N, dos puntos (0; 0; 1)→(2; 3; 4) o un nombre de la hoja';

/**
 * K keeps the key as a literal. As a plain string it would widen the union of keys that `leeV`
 * accepts, and a misspelt key would compile.
 */
const vector = <K extends string>(k: K, rot: string, def: string, ayuda: string, ph = '') =>
  ({ k, rot, tipo: 'txt', def, ayuda, ph }) as const satisfies CampoLab;

/** The vectors of the plane's tabs are the same ones, and so are those of space. */
const A = vector('a', 'A', '(3, 4) N', AYUDA_2D);
/**
 * With A this starts the plane tabs at a sum of (8, 2) N and a dot product of 15 − 8 = 7.
 */
const B = vector('b', 'B', '(5, -2) N', AYUDA_2D);
/**
 * The label is the same as in the plane but the key is not, so the two kinds of tab hold separate
 * values.
 */
const A3 = vector('a3', 'A', '(1, 2, 4)', AYUDA_3D);
/**
 * Together with the default C of the mixed product, B×C is (3, 1, 3) and A·(B×C) = 3 + 2 + 12 =
 * 17, so the tab opens on a solid with volume.
 */
const B3 = vector('b3', 'B', '(-1, 3, 0)', AYUDA_3D);

/**
 * Ticked unless told otherwise; the value is the text '1' or '0', not a boolean.
 */
const marca = <K extends string>(k: K, rot: string, def: '0' | '1' = '1') =>
  ({ k, rot, tipo: 'chk', def }) as const satisfies CampoLab;

/**
 * Rows as the list field stores them: name, three components as typed, and a colour token without
 * its dashes. An empty component counts as 0, so the starting operation 2A + B gives (5, 5).
 */
const LISTA = [
  { n: 'A', c: ['3', '1', ''], k: 'accent' },
  { n: 'B', c: ['-1', '3', ''], k: 'copper' },
];

/**
 * Spread into the tabs that draw on the plane. The list is one of them, although its rows accept a
 * third component.
 */
const PLANO = { dibujo: 'plano', iguales: true, alto: true, leyenda: true } as const;
/**
 * Spread into the tabs of space, which work with the keys ending in 3.
 */
const ESPACIO = { dibujo: '3d', alto: true } as const;

/**
 * `satisfies` checks the shape without widening it: annotating the constant as `MetaLab` instead
 * would lose the literal ids and keys that other modules derive their types from.
 */
export const meta = {
  id: 'vectores',
  titulo: 'Vectores',
  desc: 'Vectores del plano y del espacio con unidades: módulo, dirección y rumbo, sumas, producto punto y cruz, proyecciones y producto mixto, con su dibujo',
  icono: 'fa-solid fa-location-arrow',
  grupo: 'Geometría',
  orden: 8,
  w: 660,
  pestanas: [
    {
      id: 'lista',
      nombre: 'Lista',
      ayuda:
        'Escribe los vectores que quieras y una operación con ellos: 2A + 3B − C/2, A·B, A×B, |A|. Valen unidades (3 N) y nombres de la hoja; la tercera componente puede quedar vacía.',
      busca: 'combinación lineal operación componentes tabla resultante',
      ...PLANO,
      campos: [
        { k: 'vs', rot: 'vectores', tipo: 'vectores', def: JSON.stringify(LISTA) },
        {
          k: 'op',
          rot: 'operación',
          tipo: 'txt',
          def: '2A + B',
          ph: '2A + 3B − C/2',
          ancho: 'ancho',
          ayuda: 'Con + − · × / y paréntesis; |A| es el módulo. × va antes que ·',
        },
      ],
    },
    {
      id: 'uno',
      nombre: 'Un vector',
      ayuda: `Un vector del plano en todas sus formas. Vale: ${AYUDA_2D}.`,
      busca: 'módulo magnitud dirección ángulo unitario polar rumbo azimut componentes rectangulares',
      ...PLANO,
      campos: [{ ...A, ancho: 'ancho' }, marca('uver', 'ver el vector unitario', '0')],
    },
    {
      id: 'suma',
      nombre: 'Suma',
      ayuda:
        'Suma o resta de vectores del plano, punta con cola o con el paralelogramo. Los módulos NO se suman: se suman las componentes.',
      busca: 'resultante polígono paralelogramo triángulo diferencia ley del coseno',
      ...PLANO,
      campos: [
        A,
        B,
        vector('c', 'C (opcional)', '', AYUDA_2D, 'otro sumando'),
        {
          k: 'sop',
          rot: 'operación',
          tipo: 'sel',
          def: 'suma',
          opciones: [
            ['suma', 'sumar'],
            ['resta', 'restar al primero los demás'],
          ],
        },
        {
          k: 'smet',
          rot: 'dibujo',
          deVista: true,
          tipo: 'sel',
          def: 'punta',
          opciones: [
            ['punta', 'punta con cola'],
            ['paralelo', 'paralelogramo'],
          ],
        },
      ],
    },
    {
      id: 'punto',
      nombre: 'Producto punto',
      ayuda: 'A·B, el ángulo entre los dos y la proyección de A sobre B: la sombra de A en la recta de B.',
      busca: 'producto escalar ángulo entre vectores proyección perpendicular ortogonal trabajo',
      ...PLANO,
      campos: [A, B, marca('pproy', 'ver la proyección')],
    },
    {
      id: 'uno3',
      nombre: 'En el espacio',
      ayuda:
        'Un vector del espacio: su caja de componentes, su módulo y sus ángulos con los tres ejes. Arrastra para girar.',
      busca: 'cosenos directores ángulos directores módulo tres dimensiones 3D unitario',
      ...ESPACIO,
      campos: [{ ...A3, ancho: 'ancho' }, marca('ucaja', 'caja de componentes'), marca('uang', 'ángulos con los ejes')],
    },
    {
      id: 'proy3',
      nombre: 'Proyección 3D',
      ayuda: 'A se parte en dos: una parte a lo largo de B (la proyección) y otra perpendicular a B.',
      busca: 'proyección componente perpendicular ortogonal espacio 3D descomposición',
      ...ESPACIO,
      campos: [A3, B3],
    },
    {
      id: 'mixto',
      nombre: 'Mixto',
      ayuda:
        'A·(B×C): el volumen, con signo, del paralelepípedo que forman los tres. Si da 0, están en un mismo plano.',
      busca: 'producto mixto triple producto volumen paralelepípedo tetraedro coplanares determinante',
      ...ESPACIO,
      campos: [A3, B3, vector('c3', 'C', '(0, -3, 1)', AYUDA_3D)],
    },
    {
      id: 'tres',
      nombre: 'Suma y cruz',
      ayuda:
        'Dos vectores del espacio: su suma es la diagonal del paralelogramo, y A×B es perpendicular a los dos (regla de la mano derecha) y mide su área.',
      busca: 'espacio 3D producto vectorial producto cruz área paralelogramo mano derecha momento torque',
      ...ESPACIO,
      campos: [A3, B3, marca('tsum', 'ver A + B'), marca('tcruz', 'ver A × B')],
    },
  ],
} as const satisfies MetaLab;
