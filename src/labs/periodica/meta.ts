/*
 * Declares the periodic-table lab as plain data: its heading and place in a group, then its tabs,
 * each with help text and the fields the reader fills in. The choices of property and family are
 * built from TablaPeriodica when the module loads, so they follow the maths module and are not
 * typed a second time. The field keys are a contract with the code that computes each tab:
 * propiedades.ts asks for 'prop', 'hasta', 'grupo' and 'unir', and tabla.ts for 'escribe', 'color'
 * and 'marca'. Renaming a key here means renaming it there too.
 */
import { TablaPeriodica } from '../../math/tabla-periodica';
import type { ClaveFamilia } from '../../math/tabla-periodica/tipos';
import type { MetaLab } from '../../regions/lab/tipos';

const { FAMILIAS, PROPIEDADES } = TablaPeriodica;

/**
 * Pairs of value and label, in the shape the hand-written options have. The inner "as const" keeps
 * each pair a tuple; without it the type would widen to an array of no fixed length. One list
 * serves three fields, 'color', 'prop' and 'bprop', so a property added to PROPIEDADES turns up in
 * all of them.
 */
const PROP_OPS = PROPIEDADES.map(({ k, rot }) => [k, rot] as const);
/**
 * Object.entries gives its keys the type string, so the cast restores the family key. Nothing
 * checks it at run time.
 */
const FAM_OPS = Object.entries(FAMILIAS).map(([k, { nombre }]) => [k as ClaveFamilia, nombre] as const);

export const meta = {
  id: 'periodica',
  titulo: 'Tabla periódica',
  desc: 'Los 118 elementos: haz clic en uno y sale su ficha completa. Configuración electrónica deducida con Madelung, ley periódica dibujada, comparación y búsqueda',
  icono: 'fa-solid fa-atom',
  grupo: 'Química',
  orden: 27,
  w: 720,
  pestanas: [
    {
      id: 'tabla',
      nombre: 'Tabla',
      ayuda:
        'HAZ CLIC EN UN ELEMENTO y sale su ficha completa. La tabla larga: 18 columnas (los grupos) y 7 filas (los periodos), con los lantánidos y los actínidos abajo, que es como se imprime para que quepa. Elige qué se escribe en cada casilla y de qué color se pinta. Escribe un elemento en «resaltar» y se marca en la tabla.',
      busca: 'elementos químicos grupos periodos familias metales no metales',
      campos: [
        {
          k: 'escribe',
          rot: 'en cada casilla',
          deVista: true,
          tipo: 'sel',
          def: 'simbolo',
          opciones: [
            ['simbolo', 'símbolo'],
            ['z', 'número atómico Z'],
            ['masa', 'masa atómica'],
            ['nombre', 'nombre'],
            ['valencia', 'electrones de valencia'],
          ],
        },
        {
          k: 'color',
          rot: 'colorear por',
          deVista: true,
          tipo: 'sel',
          def: 'familia',
          opciones: [['familia', 'familia'], ...PROP_OPS],
        },
        { k: 'marca', rot: 'resaltar', tipo: 'txt', ph: 'Fe, hierro o 26' },
      ],
    },
    {
      id: 'elemento',
      nombre: 'Elemento',
      ayuda:
        'La ficha de un elemento. La configuración electrónica NO está copiada de ninguna lista: se deduce con la regla de Madelung (primero el menor n + l y, a igualdad, el menor n) y, si el elemento es una de las veintitantas excepciones, se dice cuál es y por qué.',
      busca: 'configuración electrónica orbitales subniveles Bohr',
      campos: [{ k: 'el', rot: 'elemento', tipo: 'txt', def: 'Fe', ph: 'Fe, hierro o 26', ancho: 'medio' }],
    },
    {
      id: 'propiedades',
      nombre: 'Propiedades',
      ayuda:
        'La propiedad elegida frente al número atómico. Las rayas verticales separan los periodos: si la curva repite el mismo dibujo entre raya y raya, eso ES la ley periódica. Con «solo el grupo» se ve la tendencia bajando por una columna.',
      busca: 'ley periódica tendencias gráfica',
      dibujo: 'plano',
      iguales: false,
      leyenda: false,
      campos: [
        { k: 'prop', rot: 'propiedad', tipo: 'sel', def: 'electronegatividad', opciones: PROP_OPS },
        { k: 'hasta', rot: 'hasta Z', def: '86' },
        { k: 'grupo', rot: 'solo el grupo', tipo: 'txt', ph: '1 a 18, o en blanco' },
        { k: 'unir', rot: 'unir los puntos', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'comparar',
      nombre: 'Comparar',
      ayuda:
        'Hasta cuatro elementos en columnas, propiedad por propiedad. Separa los nombres o los símbolos con comas.',
      busca: 'enlace iónico covalente diferencia de electronegatividad',
      campos: [{ k: 'els', rot: 'elementos', tipo: 'txt', def: 'Na, K, Cl, F', ph: 'Na, K, Cl, F', ancho: 'largo' }],
    },
    {
      id: 'buscar',
      nombre: 'Buscar',
      ayuda:
        'Filtra los 118 por lo que quieras y sale la lista. Deja en blanco lo que no te importe. Ejemplos: familia «Gas noble»; estado «gas»; propiedad «Punto de fusión» de 3000 a 4000 K.',
      campos: [
        { k: 'fam', rot: 'familia', tipo: 'sel', def: '', opciones: [['', 'todas'], ...FAM_OPS] },
        {
          k: 'bloque',
          rot: 'bloque',
          tipo: 'sel',
          def: '',
          opciones: [
            ['', 'todos'],
            ['s', 's'],
            ['p', 'p'],
            ['d', 'd'],
            ['f', 'f'],
          ],
        },
        {
          k: 'estado',
          rot: 'estado a 25 °C',
          tipo: 'sel',
          def: '',
          opciones: [
            ['', 'todos'],
            ['sólido', 'sólido'],
            ['líquido', 'líquido'],
            ['gas', 'gas'],
            ['sintético', 'sintético'],
          ],
        },
        { k: 'bprop', rot: 'propiedad', tipo: 'sel', def: '', opciones: [['', 'ninguna'], ...PROP_OPS] },
        { k: 'bmin', rot: 'desde', ph: 'mínimo', ancho: 'corto' },
        { k: 'bmax', rot: 'hasta', ph: 'máximo', ancho: 'corto' },
      ],
    },
  ],
} as const satisfies MetaLab;
