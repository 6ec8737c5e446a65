/*
 * Describes the combinatorics lab as data: its title and search words, and for each tab the texts,
 * the kind of drawing and the input fields with their defaults. Small helpers build the repeated
 * shapes, and two option lists are derived from the object categories and the problem bank, so a
 * new category or problem appears in its selector without a change here. The lab class takes this
 * object as its META and reads the fields back by their `k`, which ties the keys and option values
 * here to the code that compares them.
 */
import type { LabRegion } from '../../regions/lab';
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';
import { CATEGORIAS } from './objetos/categorias';
import { PROBLEMAS } from './problemas/banco';
import { TEC } from './problemas/tipos';

/**
 * Conditions need nothing from a lab but the reading of a field, so they accept any object with a
 * fitting `val`. The import is type-only and leaves nothing at run time, so this module doesn't
 * load the region code just to describe the fields.
 */
type Lab = Pick<LabRegion, 'val'>;

/**
 * Builds a field that has no `tipo`, with its default as text, as `val` gives values back as text
 * too. The help key is added only when there is help: spreading the empty string adds nothing, so
 * numero('cm', 'cuadras →', '4') yields just k, rot and def. The type parameter keeps the key as a
 * literal type instead of widening it to string. Callers spread the result to add `ancho` or `si`.
 */
const numero = <K extends string>(k: K, rot: string, def: string, ayuda = '') =>
  ({ k, rot, def, ...(ayuda && { ayuda }) }) as const satisfies CampoLab;
/**
 * Makes a condition for `si`: the key and the accepted values are fixed when the tabs are built,
 * and the field is read each time the returned function is called. Values are compared as exact
 * text and one match is enough. With 'etipo', 'V', 'VR', 'C', 'CR', 'collar' it is true while
 * etipo is 'VR' and false for 'P', where all the elements are used and r has no part.
 */
const es =
  (k: string, ...valores: string[]) =>
  (lab: Lab): boolean =>
    valores.includes(lab.val(k));

/**
 * Groups the problem selector by technique, in the order in which TEC lists them and, within a
 * group, in the order of the bank. Each option is a pair of the problem's id, which becomes the
 * field value, and its `g`, which is the text to show. A problem is reachable only through its
 * `tec`: it has to be a key of TEC, or the problem would fall in no group and could not be chosen.
 */
const PROBLEMAS_OPS = Object.entries(TEC).map(([tec, rot]) => ({
  rot,
  opciones: PROBLEMAS.filter((p) => p.tec === tec).map((p) => [p.id, p.g] as const),
}));

/**
 * Spread into the tabs that want a tall plane. Tabs that set `dibujo` by themselves leave `alto`
 * out, and `anagramas` has a null `dibujo` instead of a plane.
 */
const ALTO = { dibujo: 'plano', alto: true } as const;

export const meta = {
  id: 'combinatoria',
  titulo: 'Combinatoria',
  desc: 'Técnicas de conteo: variaciones, permutaciones y combinaciones con su árbol, caminos, triángulo de Pascal, repartos, loterías, anagramas, cumpleaños y problemas con ejemplos dibujados',
  icono: 'fa-solid fa-dice',
  grupo: 'Datos',
  orden: 16,
  w: 700,
  pestanas: [
    {
      id: 'calcular',
      nombre: 'Calcular',
      ayuda:
        'n elementos tomados de r en r, contados de seis maneras. Pregúntate dos cosas: ¿importa el orden? ¿se pueden repetir?',
      busca:
        'factorial variación permutación combinación con repetición nCr nPr número combinatorio árbol de decisiones',
      ...ALTO,
      campos: [
        { ...numero('n', 'n', '5', 'Cuántos elementos hay'), ancho: 'corto' },
        { ...numero('r', 'r', '2', 'Cuántos se toman'), ancho: 'corto' },
        {
          k: 'que',
          rot: 'contar',
          tipo: 'sel',
          def: 'todo',
          opciones: [
            ['todo', 'las seis maneras'],
            ['V', 'variaciones'],
            ['VR', 'variaciones con repetición'],
            ['P', 'permutaciones'],
            ['PC', 'permutaciones circulares'],
            ['C', 'combinaciones'],
            ['CR', 'combinaciones con repetición'],
          ],
        },
        {
          k: 'cdib',
          rot: 'dibujo',
          deVista: true,
          tipo: 'sel',
          def: 'arbol',
          opciones: [
            ['arbol', 'árbol de decisiones'],
            ['barras', 'barras: cuál es mayor'],
            ['curvas', 'cómo crecen con r'],
          ],
        },
      ],
    },
    {
      id: 'grupos',
      nombre: 'Grupos',
      ayuda:
        'Elige unos objetos, o escribe los tuyos, y mira todos los grupos: en fila si importa el orden, en una bolsa si no, y alrededor de una mesa si solo importa quién está al lado de quién.',
      busca:
        'listar enumerar grupos objetos cartas dados billar emoji mesa redonda collares permutaciones con repetición',
      dibujo: 'plano',
      campos: [
        {
          k: 'ecat',
          rot: 'objetos',
          tipo: 'sel',
          def: 'billar',
          opciones: CATEGORIAS.map((c) => [c.id, c.rot] as const),
        },
        { ...numero('ecuantos', 'cuántos', '4'), ancho: 'corto' },
        {
          k: 'etipo',
          rot: 'qué se forma',
          tipo: 'sel',
          def: 'V',
          ancho: 'medio',
          opciones: [
            ['V', 'filas de r, sin repetir (variaciones)'],
            ['VR', 'filas de r, se repite (variaciones con repetición)'],
            ['C', 'bolsas de r, sin repetir (combinaciones)'],
            ['CR', 'bolsas de r, se repite (combinaciones con repetición)'],
            ['P', 'filas con todos (permutaciones)'],
            ['PR', 'filas con todos, con iguales (permutaciones con repetición)'],
            ['PC', 'mesas redondas con todos (permutaciones circulares)'],
            ['PCR', 'mesas redondas, con iguales'],
            ['collar', 'collares de r cuentas, se repite'],
          ],
        },
        {
          ...numero('er', 'r', '2', 'De cuántos en cuántos se toman'),
          ancho: 'corto',
          si: es('etipo', 'V', 'VR', 'C', 'CR', 'collar'),
        },
        {
          k: 'els',
          rot: 'elementos',
          tipo: 'txt',
          def: '1 2 3 4',
          ancho: 'ancho',
          ayuda: 'Separados por blancos o comas; o todos juntos, y cada letra o dibujo es uno',
        },
      ],
    },
    {
      id: 'arbol',
      nombre: 'Etapas',
      ayuda:
        'Una etapa por renglón, con sus opciones: «Camisa: blanca, azul». Se elige una de CADA etapa: el número de maneras es el producto.',
      busca: 'principio multiplicativo aditivo diagrama de árbol etapas opciones menú',
      ...ALTO,
      campos: [
        {
          k: 'etapas',
          rot: 'etapas',
          tipo: 'area',
          def: 'Camisa: blanca, azul\nPantalón: negro, gris, café\nZapatos: tenis, botas',
          ancho: 'largo',
          ph: 'Camisa: blanca, azul\nPantalón: negro, gris',
        },
      ],
    },
    {
      id: 'caminos',
      nombre: 'Caminos',
      ayuda:
        'Cuántos caminos hay de abajo a la izquierda hasta arriba a la derecha, andando solo → y ↑. Arrastra el final; con un clic en una esquina se prohíbe pasar por ella.',
      busca: 'cuadrícula taxi manzanas rutas más cortas esquina prohibida',
      ...ALTO,
      campos: [
        { ...numero('cm', 'cuadras →', '4'), ancho: 'corto' },
        { ...numero('cn', 'cuadras ↑', '3'), ancho: 'corto' },
        {
          k: 'cver',
          rot: 'ver',
          tipo: 'sel',
          def: 'uno',
          opciones: [
            ['uno', 'un camino'],
            ['todos', 'todos a la vez'],
            ['numeros', 'cuántos llegan a cada esquina'],
          ],
        },
        { ...numero('ck', 'camino n.º', '1'), ancho: 'corto', si: es('cver', 'uno') },
        {
          k: 'cobs',
          rot: 'prohibida',
          tipo: 'txt',
          ancho: 'corto',
          def: '',
          ph: 'ninguna',
          ayuda: 'Una esquina por la que no se pasa, desde abajo a la izquierda: 2, 1',
        },
      ],
    },
    {
      id: 'pascal',
      nombre: 'Pascal',
      ayuda: 'Cada número es la suma de los dos de encima, y es C(n, k). Pulsa una casilla.',
      busca: 'triángulo de Pascal Tartaglia binomio de Newton palo de hockey Sierpinski coeficientes',
      ...ALTO,
      campos: [
        {
          k: 'pver',
          rot: 'ver',
          tipo: 'sel',
          def: 'num',
          ancho: 'medio',
          opciones: [
            ['num', 'una casilla y sus dos de encima'],
            ['palo', 'el palo de hockey'],
            ['impar', 'pares e impares'],
          ],
        },
        { ...numero('pn', 'fila n', '5'), ancho: 'corto', si: es('pver', 'num', 'palo') },
        { ...numero('pk', 'posición k', '2'), ancho: 'corto', si: es('pver', 'num', 'palo') },
      ],
    },
    {
      id: 'repartos',
      nombre: 'Repartos',
      ayuda:
        'r objetos IGUALES en n cajas distintas. Cada reparto es una fila de estrellas y barras: las barras separan las cajas.',
      busca: 'estrellas y barras bolas en cajas soluciones enteras ecuación combinaciones con repetición',
      dibujo: 'plano',
      campos: [
        { ...numero('rr', 'objetos r', '5'), ancho: 'corto' },
        { ...numero('rn', 'cajas n', '3'), ancho: 'corto' },
        { ...numero('rk', 'reparto n.º', '1'), ancho: 'corto' },
        { k: 'rmin', deVista: false, rot: 'ninguna caja vacía', tipo: 'chk', def: '0', ancho: 'medio' },
      ],
    },
    {
      id: 'loteria',
      nombre: 'Lotería',
      ayuda:
        'Se sacan r números de N, sin orden; si hay superbalota, sale aparte. Mira qué tan difícil es acertar cada cuántos.',
      busca: 'baloto probabilidad hipergeométrica premio mayor aciertos boletos',
      ...ALTO,
      campos: [
        numero('lN', 'números en la urna N', '43'),
        numero('lr', 'se escogen r', '5'),
        numero('lS', 'superbalota de 1 a (0: no hay)', '16'),
        numero('lb', 'boletos por sorteo', '1'),
        numero('lf', 'sorteos por semana', '2'),
      ],
    },
    {
      id: 'anagramas',
      nombre: 'Anagramas',
      ayuda: 'Todas las palabras, con sentido o sin él, que se forman con las mismas letras.',
      busca: 'permutaciones con repetición letras repetidas palabra',
      dibujo: null,
      campos: [{ k: 'palabra', rot: 'palabra', tipo: 'txt', def: 'CASA', ancho: 'ancho' }],
    },
    {
      id: 'cumple',
      nombre: 'Cumpleaños',
      ayuda:
        '¿Qué tan probable es que, entre n personas, al menos dos cumplan años el mismo día? Mucho más de lo que parece.',
      busca: 'paradoja del cumpleaños coincidencia probabilidad complemento',
      ...ALTO,
      campos: [numero('np', 'personas n', '23'), numero('dias', 'días del año', '365')],
    },
    {
      id: 'problemas',
      nombre: 'Problemas',
      ayuda:
        'Problemas de libro con su respuesta y su porqué. Antes de mirar los pasos: ¿importa el orden?, ¿se puede repetir?',
      busca: 'ejercicios resueltos comité placas candado banderas podio mesa redonda póker palomar diagonales',
      dibujo: 'plano',
      campos: [
        {
          k: 'prob',
          rot: 'problema',
          tipo: 'sel',
          def: 'placas',
          ancho: 'ancho',
          grupos: PROBLEMAS_OPS,
        },
        numero('psem', 'sorteo n.º', '1', 'Otro número sortea otro ejemplo'),
      ],
    },
  ],
} as const satisfies MetaLab;
