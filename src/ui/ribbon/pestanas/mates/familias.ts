/*
 * Builds the template groups of the maths tab out of one table: structures, calculus and
 * functions. Each row becomes either a lone button that writes its LaTeX or a dropdown whose cards
 * come from a family of the catalogue. The rows and the family titles are at hand when the ribbon
 * mounts, while the catalogue comes later, so buttons start with a provisional text that is
 * replaced through cuando. The matrix button is made elsewhere and joins the structures after
 * their rows.
 */
import { TITULOS } from '../../../../datos/simbolos/plantillas/titulos';
import { cuando } from '../../../../torv';
import { conCasillas } from '../../../huecos';
import { explica } from '../../controles/boton';
import { type CintaPropia, registraGrupo } from '../../tipos';
import { escribe, plantillas } from './fichas';
import { montaMatriz } from './matriz';

/**
 * A button that writes a template. With a family of the catalogue, its arrow opens the rest of the family; with a null
 * one the button is alone.
 */
type Fila = [svg: string, label: string, latex: string, familia: keyof typeof TITULOS | null, alias?: string];

/**
 * The number is the group's place in the tab; the steps of ten leave room for groups registered
 * elsewhere, such as the symbols at 25, between 20 and 30. A row with an empty template, such as
 * «Álgebra», has nothing to write by itself and only offers its family, so it must name one.
 */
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

/** The templates come after the ribbon; until then a button says its own name, or its family's. */
function boton(cinta: CintaPropia, grupo: HTMLElement, [svg, label, latex, familia, alias]: Fila): void {
  const comun = { svg, label, alias, cls: 'is-row' };
  if (!familia) {
    // With no family there is nothing to unfold: a press writes the template straight away.
    const solo = cinta._btn({ ...comun, run: () => escribe(cinta, latex) });
    grupo.append(solo);
    // Until the names arrive the button keeps its label, and a template that has no name there
    // keeps it for good.
    cuando('NombresPlantillas', ({ de }) => explica(cinta, solo, de(latex) ?? label));
    return;
  }
  const nombre = TITULOS[familia];
  const caja = cinta._desplegable(grupo, {
    ...comun,
    title: nombre,
    titulo: nombre,
    cols: 4,
    placeholder: 'Busca por nombre…',
    espera: 'TEMPLATE_FAMILIES',
    // A function, because the family is looked up when the cards are asked for; a list built here
    // could be empty, as the catalogue may not have come yet.
    items: () => plantillas(cinta, familia),
    principal: latex ? () => escribe(cinta, latex) : undefined,
  });
  // Without a template of its own the body writes nothing, so the title must stay the family's
  // name and promise no insertion.
  if (!latex) return;
  cuando('TEMPLATE_FAMILIES', (familias) => {
    const items = familias.find((f) => f.id === familia)?.items ?? [];
    // Both sides pass through conCasillas, so spellings that it turns into the same text count as
    // one template. With no match, «Raíz» style labels from the row serve as the name.
    const pone = items.find(([, otro]) => conCasillas(otro) === conCasillas(latex))?.[0] ?? label;
    const todo = `${nombre} · pulsa para poner «${pone}», el triángulo para ver todas`;
    // The dropdown's first button is the one explained, so its order inside the box matters here.
    explica(cinta, caja.querySelector('button')!, todo);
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
      // The title doubles as the key: renaming «Estructuras» in the table without changing it here
      // would drop the matrix button.
      if (titulo === 'Estructuras') montaMatriz(cinta, grupo);
    },
  });
}
