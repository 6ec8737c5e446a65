/*
 * Describes the regression lab as plain data: its texts, its tabs and the fields that each tab
 * offers. The lists of models, data sets and papers are built once, when the module loads, from
 * the tables of the statistics code and of the data sets. Fields used by several tabs are declared
 * once and put into each of them under the same key. Some carry a condition that reads another
 * field of the lab, so a renamed key or option value must be changed there too.
 */
import { CONJUNTOS } from '../../datos/conjuntos-regresion';
import { Regresion } from '../../math/estadistica/regresion';
import type { LabRegion } from '../../regions/lab';
import type { CampoLab, Grupo, MetaLab, Opcion } from '../../regions/lab/tipos';

const { MOD, ORDEN, ORDEN_TRANS, TRANS } = Regresion;
/** A clear line, with 26 points and a meaning that everybody knows. */
const INICIAL = Math.max(
  0,
  CONJUNTOS.findIndex(({ n }) => n === 'Calefacción antes de aislar la casa'),
);

/**
 * The conditions need nothing but val, so they ask for that alone and not for a whole lab.
 */
type Lab = Pick<LabRegion, 'val'>;
/**
 * Builds a condition in two steps: the key and the wanted value are fixed now, the field is read
 * at each call. So es('modelo', 'polinomica') follows later changes of the selector. The
 * comparison is between strings, and exact.
 */
const es =
  (k: string, valor: string) =>
  (lab: Lab): boolean =>
    lab.val(k) === valor;

/**
 * The value of an option is the place of its set in the whole of CONJUNTOS, not within its group:
 * the index comes from the walk over the full list, before other models are dropped. A group whose
 * sets stand at 13 and 14 gets '13' and '14'. Reordering CONJUNTOS therefore changes what an
 * already chosen value points to. The empty value, first in the list, stands for the user's own
 * data, and it is what editing the cloud by hand writes back.
 */
const GRUPOS: readonly Grupo[] = [
  { rot: '', opciones: [['', '— mis propios datos —']] },
  ...ORDEN.map((id) => ({
    rot: `Modelo ${MOD[id]!.nombre}`,
    opciones: CONJUNTOS.flatMap(({ m, n, t }, i): Opcion[] => (m === id ? [[String(i), n, t]] : [])),
  })),
];

/**
 * The total in the help is counted, but «trece por modelo» is written by hand, and a test holds
 * the sets to that number. The default is 0, the first set, if the name looked up for INICIAL is
 * not found.
 */
const ejemplo = {
  k: 'ejemplo',
  rot: 'ejemplo',
  tipo: 'sel',
  ancho: 'medio',
  def: String(INICIAL),
  grupos: GRUPOS,
  ayuda: `${CONJUNTOS.length} conjuntos de datos reales, trece por modelo. Al elegir uno se cargan sus datos y su modelo.`,
} as const satisfies CampoLab;

/**
 * The default text is that of the same set that 'ejemplo' starts with, so both must keep using
 * INICIAL. The sets write their pairs with a bare comma, and a blank is added for reading: '1,2.1'
 * becomes '1, 2.1'. At least one set must exist, or this line throws while the module loads.
 */
const pares = {
  k: 'pares',
  rot: 'datos x, y (un par por renglón)',
  tipo: 'area',
  punto: true,
  ancho: 'largo',
  def: CONJUNTOS[INICIAL]!.d.replaceAll(',', ', '),
  ph: '1, 2.1\n2, 3.9\n3, 6.2',
  ayuda:
    'Un par x, y por renglón. También «1,5; 2,3» con coma decimal. Puedes pegar dos columnas de Excel. Cada valor puede ser un nombre de la hoja.',
} as const satisfies CampoLab;

/**
 * The default is fixed by hand and does not follow INICIAL: starting with a set of another model
 * means changing it here as well.
 */
const modelo = {
  k: 'modelo',
  rot: 'modelo',
  tipo: 'sel',
  def: 'lineal',
  opciones: ORDEN.map((id) => [id, MOD[id]!.nombre] as const),
} as const satisfies CampoLab;

/**
 * Its condition holds only while the model is the polynomial. The value is text, like that of the
 * other fields, and a degree outside 1 to 8 is answered with an error when the lab computes.
 */
const grado = {
  k: 'grado',
  rot: 'grado',
  def: '2',
  ancho: 'corto',
  si: es('modelo', 'polinomica'),
} as const satisfies CampoLab;

/**
 * Checkboxes keep their state as text, '1' for marked and '0' for not, so a test of plain
 * truthiness would take '0' for marked.
 */
const real = {
  k: 'real',
  rot: 'mínimos cuadrados reales',
  tipo: 'chk',
  def: '1',
  ancho: 'medio',
  ayuda:
    'Sin marcar, la exponencial y la potencial se ajustan con el atajo de los logaritmos, como se hacía a mano. Marcado, se hacen mínimos los residuos de y.',
  // Only these two models are fitted by way of a logarithm of y, so only for them do the shortcut
  // and the real least squares give different curves. The others that become a line, in ln x or
  // 1/x, leave y as it is.
  si: (lab: Lab) => ['exponencial', 'potencial'].includes(lab.val('modelo')),
} as const satisfies CampoLab;

/**
 * Shared by the three fields that shape the simulated cloud. It holds at the start, because 'sim'
 * is the default of 'cfuente'.
 */
const deAzar = es('cfuente', 'sim');

/**
 * Spread first in each tab, so that what the tab writes after it wins. The game relies on this:
 * its iguales: true replaces the false given here, and with the spread at the end it would be
 * lost.
 */
const plano = { dibujo: 'plano', iguales: false, vistaPlegada: true, leyenda: true } as const;

/**
 * The ids of tabs and the option values are compared as literal strings elsewhere: editing by hand
 * looks for 'ajuste', 'correlacion' and the 'datos' option of 'cfuente'. The ending checks the
 * shape against MetaLab and still keeps the literal types. In the comparison tab, '9' can mean all
 * the curves because there are only eight models.
 */
export const meta = {
  id: 'regresion',
  titulo: 'Regresión y correlación',
  corto: 'Regresión',
  desc: 'Ajuste de curvas con la nube editable (8 modelos), bandas, residuos, ANOVA, comparar modelos, papel log, correlación, Anscombe y el juego de adivinar la recta',
  icono: 'fa-solid fa-chart-line',
  grupo: 'Datos',
  orden: 15,
  w: 660,
  pestanas: [
    {
      ...plano,
      id: 'ajuste',
      nombre: 'Ajuste',
      grafica: true,
      ayuda:
        'La nube ES EDITABLE: arrastra un dato y mira cómo cambia la curva; clic en un hueco añade un dato, clic en un dato lo quita (Ctrl+Z lo devuelve). Debajo, los residuos: si forman un dibujo (un arco, una onda), el modelo no es el bueno.',
      busca:
        'mínimos cuadrados ajuste de curvas línea de tendencia bandas de confianza predicción residuos Cook influyente',
      campos: [
        ejemplo,
        modelo,
        grado,
        pares,
        real,
        {
          k: 'bandas',
          rot: 'bandas (95 %)',
          tipo: 'sel',
          def: 'conf',
          ancho: 'medio',
          opciones: [
            ['no', 'sin bandas'],
            ['conf', 'de confianza (dónde está la curva)'],
            ['pred', 'de predicción (dónde caerá un dato nuevo)'],
            ['ambas', 'las dos'],
          ],
        },
        { k: 'xp', rot: 'predecir en x =', ph: 'vacío = no' },
      ],
    },
    {
      ...plano,
      id: 'comparar',
      nombre: 'Comparar',
      ayuda:
        'Los ocho modelos ajustados a los mismos datos, del mejor al peor por el criterio de Akaike (AIC): premia el buen ajuste y castiga los parámetros de más. El «peso» es la probabilidad de que ese sea el mejor de la lista.',
      busca: 'mejor modelo AIC criterio de Akaike R2 ajustado sobreajuste',
      campos: [
        ejemplo,
        pares,
        {
          k: 'cver',
          rot: 'curvas',
          tipo: 'sel',
          def: '4',
          opciones: [
            ['1', 'solo la mejor'],
            ['3', 'las 3 mejores'],
            ['4', 'las 4 mejores'],
            ['9', 'todas'],
          ],
        },
      ],
    },
    {
      ...plano,
      id: 'anova',
      nombre: 'ANOVA',
      ayuda:
        '¿Sirve el modelo? La prueba F compara lo que explica con lo que deja sin explicar; las t prueban cada coeficiente. Las gráficas de diagnóstico dicen si los residuos se portan como deben: sin forma, normales y sin datos que manden.',
      busca:
        'análisis de varianza prueba F t de Student p-valor Durbin Watson normalidad Q-Q histograma de residuos distancia de Cook',
      campos: [
        ejemplo,
        modelo,
        grado,
        pares,
        real,
        {
          k: 'aver',
          rot: 'gráfica',
          deVista: true,
          tipo: 'sel',
          def: 'resajus',
          ancho: 'medio',
          opciones: [
            ['resajus', 'residuos frente a los ajustados'],
            ['qq', 'Q-Q normal de los residuos'],
            ['hist', 'histograma de los residuos'],
            ['cook', 'distancia de Cook de cada dato'],
          ],
        },
      ],
    },
    {
      ...plano,
      id: 'linealizar',
      nombre: 'Papel log',
      ayuda:
        'El truco del laboratorio de física: se cambian los ejes hasta que los puntos quedan en RECTA. En semilog (ln y frente a x) se enderezan las exponenciales; en log-log, las potencias, y la pendiente es el exponente. «La más recta» elige el papel con |r| más cercano a 1.',
      busca:
        'linealizar papel semilogarítmico logarítmico log-log enderezar datos ley de potencia Lineweaver Burk cambio de variable',
      campos: [
        ejemplo,
        pares,
        {
          k: 'tpapel',
          rot: 'papel',
          tipo: 'sel',
          def: 'auto',
          ancho: 'medio',
          opciones: [['auto', 'el que la deja más recta'], ...ORDEN_TRANS.map((k) => [k, TRANS[k]!.nombre] as const)],
        },
      ],
    },
    {
      ...plano,
      id: 'correlacion',
      nombre: 'Correlación',
      ayuda:
        'r mide cuánto se alinean los datos. Los puntos verdes caen en los cuadrantes donde (x − x̄)(y − ȳ) > 0 y empujan r hacia +1; los rojos, hacia −1. Prueba el cuarteto de Anscombe: cuatro nubes con la MISMA r = 0,816.',
      busca:
        'coeficiente de correlación de Pearson Spearman covarianza cuadrantes Anscombe correlación no es causalidad simular',
      campos: [
        {
          k: 'cfuente',
          rot: 'datos',
          tipo: 'sel',
          def: 'sim',
          ancho: 'medio',
          opciones: [
            ['sim', 'simulados con la r que yo elija'],
            ['A1', 'Anscombe I'],
            ['A2', 'Anscombe II'],
            ['A3', 'Anscombe III'],
            ['A4', 'Anscombe IV'],
            ['datos', 'los datos de «Ajuste» (arrastrables)'],
          ],
        },
        { k: 'cr', rot: 'r deseado (−1 a 1)', def: '0.7', si: deAzar },
        { k: 'cn', rot: 'cuántos datos n', def: '40', si: deAzar },
        { k: 'csem', rot: 'semilla del azar', def: '1', si: deAzar },
        { k: 'ccuad', rot: 'colorear por cuadrantes', tipo: 'chk', def: '1' },
        { k: 'crectas', rot: 'las dos rectas (y sobre x, x sobre y)', tipo: 'chk', def: '1', ancho: 'medio' },
      ],
    },
    {
      ...plano,
      id: 'juego',
      nombre: 'Adivina la recta',
      iguales: true,
      alto: true,
      ayuda:
        'Arrastra los dos puntos negros (A y B) hasta que tu recta pase lo mejor posible por la nube. Cada cuadrado tiene de lado el residuo de un dato: la recta de mínimos cuadrados es la que hace MÍNIMA la suma de sus áreas. ¿Llegas a las cinco estrellas?',
      busca: 'juego recta a ojo cuadrados de los residuos suma de cuadrados mínima',
      campos: [
        { k: 'jsem', rot: 'partida n.º (semilla)', def: '1' },
        { k: 'jn', rot: 'datos', def: '10' },
        { k: 'jruido', rot: 'dispersión', def: '1' },
        { k: 'jA', rot: 'punto A', tipo: 'txt', def: '1, 5', ancho: 'corto' },
        { k: 'jB', rot: 'punto B', tipo: 'txt', def: '9, 5', ancho: 'corto' },
        {
          k: 'jcuad',
          rot: 'cuadrados',
          deVista: true,
          tipo: 'sel',
          def: 'tuyos',
          opciones: [
            ['tuyos', 'los de MI recta'],
            ['optimos', 'los de la mejor recta'],
            ['no', 'sin cuadrados'],
          ],
        },
        { k: 'jver', rot: 'enseñar la recta de mínimos cuadrados', tipo: 'chk', def: '0', ancho: 'medio' },
      ],
    },
  ],
} as const satisfies MetaLab;
