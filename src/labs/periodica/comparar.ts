/*
 * Sets up to four elements side by side, one column each, and adds steps of reasoning that hold
 * for the chosen ones. comparar splits the text of the field and looks the names up; the elements
 * then go to the row functions for the table and to pasosDe for the steps. The steps begin with
 * electronegativity and go on to a shared group or period, and a step whose condition fails is
 * left out. An empty field or too many names ends in an error with a message for the reader.
 * Nothing is kept between calls.
 */
import { type ElementoQuimico, TablaPeriodica } from '../../math/tabla-periodica';
import { LabRegion, type PasoLab } from '../../regions/lab';
import type { PeriodicaLab } from '.';
import { escribe, type ResultadoTabla } from './escribe';

const { FAMILIAS, busca, configuracion, sinCapaNueva, valencia } = TablaPeriodica;
const { cif } = LabRegion;

/**
 * The error message in comparar spells this number out as a word, so the two have to change
 * together.
 */
const MAXIMO = 4;

/**
 * One row per entry, in the order shown: the label and the function that gives an element's text.
 * An element without a group, in the f block, gets a dash here, so the cell is never an empty
 * string or the word null.
 */
const FILAS: readonly (readonly [rot: string, de: (e: ElementoQuimico) => string])[] = [
  ['Z', (e) => String(e.z)],
  ['Nombre', (e) => e.nombre],
  ['Masa atómica', (e) => escribe(e, 'masa')],
  ['Periodo', (e) => String(e.periodo)],
  ['Grupo', (e) => (e.grupo === null ? '— (f)' : String(e.grupo))],
  ['Bloque', (e) => e.bloque],
  ['Familia', (e) => FAMILIAS[e.familia].nombre],
  ['Configuración', (e) => configuracion(e.z).corta],
  ['Valencia', (e) => String(valencia(e.z))],
  ['Electronegatividad', (e) => escribe(e, 'electronegatividad')],
  ['Fusión', (e) => escribe(e, 'fusion')],
  ['Ebullición', (e) => escribe(e, 'ebullicion')],
  ['Densidad', (e) => escribe(e, 'densidad')],
  ['Estado a 25 °C', (e) => e.estado],
];

/**
 * A family that is not in this list counts as no metal in enlace, so a new metallic family has to
 * be added here or its bonds get the wording for non-metals.
 */
const METALES = ['alcalino', 'alcalinoterreo', 'transicion', 'postransicion', 'lantanido', 'actinido'];
const esMetal = ({ familia }: ElementoQuimico): boolean => METALES.includes(familia);

/** The pairs that a noble gas does make. */
const conNoble = (a: ElementoQuimico, b: ElementoQuimico): boolean =>
  a.simbolo === 'F' || (a.simbolo === 'O' && b.simbolo === 'Xe');

/** The rule of thumb, and where it misleads: HF and BF₃ are no salts, Na₂S is one, and bronze has no ions. */
function enlace(a: ElementoQuimico, b: ElementoQuimico, d: number): string {
  // The order of the arguments matters: a is the more electronegative of the two, and conNoble
  // looks for F or O only there. Xenon with fluorine passes this test and goes on to the limits
  // below; neon with fluorine does too, since F alone is enough.
  const noble = [a, b].find((e) => e.familia === 'noble');
  if (noble && !conNoble(a, b)) {
    return `El ${noble.nombre.toLowerCase()} es un gas noble: apenas forma enlaces, y casi todos son con el flúor o el oxígeno.`;
  }
  // Two metals are settled before the general limit of 1.7. With 2.54 for gold and 0.79 for
  // caesium the difference is 1.75, which would otherwise get the plain ionic wording further
  // down.
  const metales = [a, b].filter(esMetal).length;
  if (metales === 2) {
    return d > 1.7
      ? 'Los dos son metales, pero con tanta diferencia el enlace es en buena parte iónico, como en CsAu.'
      : 'Los dos son metales: el enlace entre ellos es metálico, sea cual sea la diferencia.';
  }
  // From here on metales is 0 or 1, so it serves as a yes or no. Hydrogen and fluorine, 3.98 −
  // 2.20 = 1.78, pass the limit without a metal and are called covalent.
  if (d > 1.7) {
    return metales
      ? 'Pasa de 1,7: el enlace entre esos dos sería iónico.'
      : 'Pasa de 1,7, pero ninguno de los dos es un metal: el enlace es covalente, muy polar.';
  }
  if (metales) {
    return d > 0.4
      ? 'Entre 0,4 y 1,7, con un metal: la diferencia sola no decide. Na₂S, con 1,65, es una sal; AlCl₃, con 1,55, apenas lo es.'
      : 'Hasta 0,4, pero con un metal: la diferencia sola no decide si el enlace es covalente o metálico.';
  }
  // Only pairs without a metal come this far. Both limits belong to the lower class: exactly 1.7
  // is still polar and exactly 0.4 is still apolar.
  return d > 0.4 ? 'Entre 0,4 y 1,7: covalente polar.' : 'Hasta 0,4: covalente apolar.';
}

/** Who pulls more, and what bond the two ends would make. */
function porElectronegatividad(els: readonly ElementoQuimico[]): PasoLab[] {
  // Elements without a value drop out here, so the steps may speak of fewer elements than the
  // table shows. Equal values keep the order in which they were typed, since the sort is stable.
  const orden = els
    .flatMap((e) => (e.electronegatividad === null ? [] : [{ e, simbolo: e.simbolo, x: e.electronegatividad }]))
    .sort((a, b) => b.x - a.x);
  // With a single value both names would point to the same entry, hence the check of the length on
  // the next line.
  const [mas, menos] = [orden[0], orden.at(-1)];
  if (!mas || !menos || orden.length < 2) return [];
  // 3.98 − 2.28 is above 1.7 for the machine
  const d = Number((mas.x - menos.x).toFixed(2));
  // The order is descending, so d is 0 or more; 0 means equal values, as when the same element is
  // typed twice.
  const tiran = d > 0 ? 'los electrones se van hacia el de la izquierda' : 'los electrones se reparten por igual';
  return [
    {
      txt: orden
        .map(({ simbolo, x }, i) => `${i ? (x === orden[i - 1]!.x ? '  =  ' : '  >  ') : ''}${simbolo} (${cif(x, 3)})`)
        .join(''),
      nota: `De más a menos electronegativo. En un enlace entre dos de ellos, ${tiran}. Como regla, si la diferencia pasa de 1,7 el enlace se considera IÓNICO; entre 0,4 y 1,7, covalente polar; hasta 0,4, apolar. Entre metales es metálico.`,
    },
    {
      txt: `Δ(electronegatividad) entre ${mas.simbolo} y ${menos.simbolo} = ${cif(d, 3)}`,
      nota: enlace(mas.e, menos.e, d),
    },
  ];
}

/** Whether the electronegativity goes one way with Z, as the rule for rows and columns has it. */
function sigue(els: readonly ElementoQuimico[], sentido: 1 | -1): boolean {
  // Sorted by Z in a copy, so the columns of the table keep the order in which they were typed.
  const xs = els.toSorted((a, b) => a.z - b.z).map((e) => e.electronegatividad);
  // The first null ends the test with false, so the value before x has already been found to be a
  // number. Equal neighbours fail as well. For sodium and potassium with −1: 0.93 then 0.82 gives
  // −1 × −0.11 = 0.11, above 0, so the values do fall.
  return xs.every((x, i) => x !== null && (i === 0 || sentido * (x - xs[i - 1]!) > 0));
}

/** Only there do atoms grow down each group and shrink along each period; zirconium and hafnium are equally large. */
const sinBloqueD = (els: readonly ElementoQuimico[]): boolean => els.every((e) => e.bloque === 's' || e.bloque === 'p');

/** What the elements of a group have in common, and what not. */
function parecido(els: readonly ElementoQuimico[]): string {
  // Called from pasosDe with at least two elements of one group, which is why uno is used without
  // a check.
  const [uno] = els;
  const iguales = els.every((e) => valencia(e.z) === valencia(uno!.z));
  // Helium with 2 electrons in its last shell and neon with 8 share a group but end here, as the
  // later sentences all claim equal numbers.
  if (!iguales) {
    return 'Se parecen en cómo reaccionan, aunque no todos tengan los mismos electrones en la última capa.';
  }
  if (!sinBloqueD(els)) return 'Se parecen en cómo reaccionan: tienen los mismos electrones en la última capa.';
  // Equal valence within one family allows the strongest wording. Groups that run from non-metals
  // to metals fall through to the last two sentences, where hydrogen gets its own.
  if (els.every((e) => e.familia === uno!.familia)) {
    return 'Mismo número de electrones de valencia: por eso se parecen tanto en cómo reaccionan.';
  }
  return els.some((e) => e.z === 1)
    ? 'Mismo número de electrones de valencia. Pero el hidrógeno es un no metal: no reacciona como los alcalinos.'
    : 'Mismo número de electrones de valencia: por eso sus compuestos suelen tener fórmulas parecidas. Pero cuanto más abajo, más metálico es el elemento, y reacciona de otra manera.';
}

/**
 * The steps for the elements as typed; fewer than two give none, and comparar then explains this
 * in its note.
 */
function pasosDe(els: readonly ElementoQuimico[]): PasoLab[] {
  const [uno] = els;
  if (!uno || els.length < 2) return [];
  // The group test excludes null first: two f-block elements would otherwise match as null ===
  // null and be said to share a group. Group and period steps can both appear, as for the same
  // element typed twice. The firm wording about size and electronegativity is kept for s and p
  // elements whose values do follow the rule, and along a period only below the sixth; the rest
  // get the hedged one.
  return [
    ...porElectronegatividad(els),
    ...(uno.grupo !== null && els.every((e) => e.grupo === uno.grupo)
      ? [
          {
            txt: `Todos son del grupo ${uno.grupo}`,
            nota: `${parecido(els)} Bajando por el grupo ${sinBloqueD(els) && sigue(els, -1) ? 'el átomo es más grande y la electronegatividad baja' : 'el átomo suele ser más grande, y la electronegatividad suele bajar'}.`,
          },
        ]
      : []),
    ...(els.every((e) => e.periodo === uno.periodo)
      ? [
          {
            txt: `Todos son del periodo ${uno.periodo}`,
            nota: `Misma última capa${els.some((e) => sinCapaNueva(e.z)) ? ', que en el paladio está vacía' : ''}. Hacia la derecha el núcleo tira más de los electrones: ${sinBloqueD(els) && uno.periodo < 6 && sigue(els, 1) ? 'el átomo se encoge y la electronegatividad sube' : 'el átomo suele encogerse, y la electronegatividad suele subir'}.`,
          },
        ]
      : []),
  ];
}

export function comparar(lab: PeriodicaLab): ResultadoTabla {
  // Commas and semicolons both separate, and empty pieces vanish: 'Na, K;;Cl,' gives Na, K and Cl.
  const escritos = lab
    .val('els')
    .split(/[,;]+/)
    .map((t) => t.trim())
    .filter(Boolean);
  if (!escritos.length) throw new Error('Escribe los elementos separados por comas: Na, K, Cl, F.');
  // Counted before any lookup, so five names give this message whether or not they exist.
  // Duplicates count too.
  if (escritos.length > MAXIMO) {
    throw new Error(
      `Se comparan hasta cuatro a la vez (has escrito ${escritos.length}). Con más, las columnas no caben y no se lee nada.`,
    );
  }
  // busca is handed to map as it is and so also receives the index and the array; a second
  // parameter added to it would be filled with the index.
  const els = escritos.map(busca);
  // One entry per column, the first being the label, which opens nothing. Na and Cl give null, 11,
  // 17, and every row shares this same array.
  const clics = [null, ...els.map((e) => e.z)];
  return {
    resultados: els.map((e) => ({ rot: e.simbolo, txt: e.nombre })),
    tabla: {
      cab: ['propiedad', ...els.map((e) => e.simbolo)],
      filas: FILAS.map(([rot, de]) => [rot, ...els.map(de)]),
    },
    clics: FILAS.map(() => clics),
    pasos: pasosDe(els),
    nota:
      els.length === 1
        ? 'Con un solo elemento no hay nada que comparar: escribe al menos dos, separados por comas.'
        : 'Haz clic en cualquier casilla de una columna y sale la ficha completa de ese elemento.',
  };
}
