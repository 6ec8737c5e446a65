import { NombresPlantillas, TEMPLATE_FAMILIES } from '../../../../datos/simbolos';
import { conCasillas } from '../../../huecos';
import { type CintaPropia, registraGrupo } from '../../tipos';
import { escribe, plantillas } from './fichas';
import { montaMatriz } from './matriz';

/**
 * A button that writes a template. With a family of the catalogue, its arrow opens the rest of the family; with a null
 * one the button is alone.
 */
type Fila = [svg: string, label: string, latex: string, familia: string | null, alias?: string];

const GRUPOS: [titulo: string, orden: number, filas: Fila[]][] = [
  [
    'Estructuras',
    20,
    [
      ['fraccion', 'Fracción', '\\frac{#@}{#?}', 'fracciones', 'dividir quebrado cociente'],
      ['raiz', 'Raíz', '\\sqrt{#0}', null, 'cuadrada radical'],
      ['exponente', 'Potencia', '#@^{#?}', null, 'exponente elevado cuadrado'],
      ['llaves', 'Conjunto { }', '\\left\\{#0\\right\\}', 'conjuntos', 'llaves elementos'],
      ['definir', 'Definir', '#?\\coloneq#?', 'definir', 'asignar variable función'],
      ['vectores', 'Vector', '\\vec{#@}', 'vectores', 'flecha módulo producto'],
      ['parentesis', 'Paréntesis', '\\left(#0\\right)', 'agrupar', 'corchetes valor absoluto redondeo'],
    ],
  ],
  [
    'Cálculo',
    30,
    [
      ['derivada', 'Derivada', '\\frac{d}{d#?}\\left(#0\\right)', 'derivadas', 'derivar pendiente'],
      ['limite', 'Límite', '\\lim_{#?\\to #?}#?', null, 'tiende'],
      ['integral', 'Integral', '\\int_{#?}^{#?}#?\\,d#?', 'integrales', 'integrar área primitiva'],
      ['sumatoria', 'Suma', '\\sum_{#?=#?}^{#?}#?', 'sumas', 'sumar sumatoria serie productorio'],
      ['diferencial', 'Diferenciales', "y'+#?\\cdot y=#?\\to", 'diferenciales', 'ecuación edo laplace transformada'],
      ['superindice', 'Álgebra', '', 'algebra', 'factorizar simplificar despejar ecuación'],
    ],
  ],
  [
    'Funciones',
    40,
    [
      ['angulo', 'Trigonometría', '\\operatorname{sen}\\left(#0\\right)', 'trigonometria', 'seno coseno tangente'],
      ['logaritmo', 'Logaritmo', '\\ln\\left(#0\\right)', 'exponenciales', 'exponencial ln log'],
      ['estadistica', 'Estadística', '', 'datos', 'media desviación mediana'],
      ['binomio', 'Combinatoria', '\\binom{#?}{#?}', 'enteros', 'factorial combinaciones primos'],
      ['geometria', 'Geometría', '', 'geometria', 'área volumen triángulo círculo'],
      ['numeros', 'Porcentajes', '', 'dinero', 'descuento aumento interés préstamo'],
    ],
  ],
];

function boton(cinta: CintaPropia, grupo: HTMLElement, [svg, label, latex, familia, alias]: Fila): void {
  const de = NombresPlantillas.de(latex);
  const comun = { svg, label, alias, cls: 'is-row' };
  if (!familia) {
    grupo.append(cinta._btn({ ...comun, title: de ?? label, run: () => escribe(cinta, latex) }));
    return;
  }
  const { t: nombre, items } = TEMPLATE_FAMILIES.find((f) => f.id === familia)!;
  const pone = items.find(([, otro]) => conCasillas(otro) === conCasillas(latex))?.[0] ?? label;
  cinta._desplegable(grupo, {
    ...comun,
    title: latex ? `${nombre} · pulsa para poner «${pone}», el triángulo para ver todas` : nombre,
    titulo: nombre,
    cols: 4,
    placeholder: 'Busca por nombre…',
    items: () => plantillas(cinta, familia),
    principal: latex ? () => escribe(cinta, latex) : undefined,
  });
}

for (const [titulo, orden, filas] of GRUPOS) {
  registraGrupo({
    tab: 'mates',
    titulo,
    orden,
    hay: () => true,
    monta: (cinta: CintaPropia, grupo) => {
      for (const fila of filas) boton(cinta, grupo, fila);
      if (titulo === 'Estructuras') montaMatriz(cinta, grupo);
    },
  });
}
