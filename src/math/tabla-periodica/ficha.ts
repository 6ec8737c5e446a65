/*
 * Builds the card of one element: a heading, a summary of its electrons and five groups of
 * labelled texts. `ficha` finds the element, and one function per group turns stored fields and
 * deduced values into rows, with `hay` dropping those that have nothing to show. Rows marked
 * `dedu` are calculated here or in the modules for configuration, deduction and ions. Measured
 * quantities pass through the caller's number writer, while very small or large ones go through
 * `cientifica`.
 */
import { volado } from '../../core/comun/texto';
import { cambiaAlgo, configuracion, porNivel, sinCapaNueva, subnivelUltimo, valencia } from './configuracion';
import { bloquePorPosicion, cientifica, enCelsius, estadoDeducido, numeroLlano } from './deduce';
import { ELEMENTOS, porZ } from './elementos';
import { FAMILIAS } from './familias';
import { ionProbable } from './ion';
import type { ElementoQuimico } from './tipos';

/** Exact since 2019. */
export const N_A = 6.02214076e23;
/** CODATA 2018. */
export const U_EN_GRAMOS = 1.6605390666e-24;

/**
 * The value is already text, with its unit and rounding applied, so whoever draws the card has
 * nothing left to calculate.
 */
export interface DatoFicha {
  rot: string;
  txt: string;
  nota?: string;
  /** Worked out from what is stored. */
  dedu?: true;
  /** A long value takes a row of its own. */
  clase?: 'ancho';
}

export interface GrupoFicha {
  icono: string;
  titulo: string;
  datos: DatoFicha[];
}

export interface FichaElemento {
  el: ElementoQuimico;
  color: string;
  /**
   * `masa` stands in brackets when it is the mass number of an isotope and not an average.
   */
  cab: { masa: string; resumen: string };
  /**
   * `niveles` starts at the innermost level and its last entry equals `valencia`: iron gives 2, 8,
   * 14, 2 and a valence of 2.
   */
  config: { corta: string; niveles: number[]; valencia: number };
  grupos: GrupoFicha[];
}

/**
 * `cifras` counts significant figures in the default writer, not decimals.
 */
type Escritor = (x: number, cifras?: number) => string;

/** What there is of a list whose other entries are missing. */
const hay = (...datos: (DatoFicha | null)[]): DatoFicha[] => datos.filter((d) => d !== null);

function posicion(el: ElementoQuimico): DatoFicha[] {
  // Only the block is deduced, from the group; the other rows show stored data or the text of the
  // family.
  return hay(
    {
      rot: 'número atómico',
      txt: String(el.z),
      nota: 'Los protones del núcleo: es lo que hace que sea este elemento y no otro.',
    },
    {
      rot: 'grupo',
      txt: el.grupo === null ? '—' : String(el.grupo),
      nota:
        el.grupo === null
          ? 'Su fila iría dentro del grupo 3; se dibuja abajo para que la tabla quepa.'
          : 'La columna. Los de una misma columna se parecen.',
    },
    { rot: 'periodo', txt: String(el.periodo), nota: 'La fila: cuántos niveles de electrones tiene ocupados.' },
    { rot: 'familia', txt: FAMILIAS[el.familia].nombre, nota: FAMILIAS[el.familia].desc },
    {
      rot: 'bloque por su sitio',
      txt: bloquePorPosicion(el),
      nota: 'El subnivel que se va llenando en esa parte de la tabla.',
      dedu: true,
    },
  );
}

/** What is missing for a full last level; only where the rule of the octet holds. */
function octeto(el: ElementoQuimico, v: number): DatoFicha | null {
  if (el.bloque === 'd' || el.bloque === 'f') return null;
  // Hydrogen and helium have only the first level, which is full with 2. Hydrogen then lacks 2 − 1
  // = 1, and oxygen, with 6 outer electrons, lacks 8 − 6 = 2.
  const llena = el.z <= 2 ? 2 : 8;
  return {
    rot: llena === 2 ? 'le faltan para completar la capa' : 'le faltan para el octeto',
    txt: String(llena - v),
    nota:
      llena === 2
        ? 'En el primer nivel solo caben 2.'
        : 'Con 8 electrones en el último nivel estaría como un gas noble.',
    dedu: true,
  };
}

function electrones(el: ElementoQuimico): DatoFicha[] {
  // `excepcion` is also present for technetium, whose entry changes nothing; `cambiaAlgo` picks
  // the label that says so.
  const { texto, excepcion } = configuracion(el.z);
  const v = valencia(el.z);
  const ultimo = subnivelUltimo(el.z)!;
  const ion = ionProbable(el);
  // An empty string for all but palladium, which lets the template below add nothing to the note.
  const rara = sinCapaNueva(el.z);
  // Lanthanum is such a case: its last electron is in 5d, while an element without a group counts
  // as block f.
  const otro = ultimo.letra !== bloquePorPosicion(el);
  return hay(
    { rot: 'configuración completa', txt: texto, dedu: true, clase: 'ancho' },
    excepcion && {
      rot: cambiaAlgo(el.z) ? 'se salta la regla' : 'no es una excepción',
      txt: Object.entries(excepcion.cambios)
        .map(([sub, e]) => sub + volado(e))
        .join(' '),
      nota: excepcion.motivo.charAt(0).toUpperCase() + excepcion.motivo.slice(1),
    },
    {
      rot: 'último subnivel',
      txt: ultimo.sub,
      nota: `El que recibe el último electrón al llenarlos por orden.${otro ? ' No es el del bloque en que se dibuja, y por eso los libros no se ponen de acuerdo sobre su sitio.' : ''}`,
      dedu: true,
    },
    { rot: 'electrones de valencia', txt: String(v), nota: `Los del último nivel${rara && `: ${rara}`}.`, dedu: true },
    octeto(el, v),
    { rot: 'ion más frecuente', txt: ion.txt, nota: ion.porque, dedu: true },
  );
}

function materia(el: ElementoQuimico, num: Escritor): DatoFicha[] {
  const { fusion, ebullicion, densidad, electronegatividad } = el;
  const deducido = estadoDeducido(el);
  const grados = (K: number): string => `${num(enCelsius(K), 6)} °C`;
  // Decides both whether there is a liquid range and whether the upper point is called boiling or
  // sublimation. It also narrows the two constants to numbers, which the subtraction below needs
  // to compile.
  const seFunde = fusion !== null && ebullicion !== null && ebullicion > fusion;
  // A density under 0.01 is written as a power of ten, since the caller's writer might round it to
  // 0.
  return hay(
    { rot: 'estado a 25 °C', txt: el.estado },
    deducido && {
      rot: 'estado según sus cambios',
      txt: deducido,
      nota: 'Sale de comparar 25 °C con la fusión y la ebullición: tiene que coincidir con el dato.',
      dedu: true,
    },
    fusion === null ? null : { rot: 'fusión', txt: `${num(fusion, 6)} K`, nota: grados(fusion) },
    ebullicion === null
      ? null
      : { rot: seFunde ? 'ebullición' : 'sublimación', txt: `${num(ebullicion, 6)} K`, nota: grados(ebullicion) },
    seFunde
      ? {
          rot: 'es líquido durante',
          txt: `${num(ebullicion - fusion, 4)} K`,
          nota: `De ${grados(fusion)} a ${grados(ebullicion)}.`,
          dedu: true,
        }
      : null,
    densidad === null
      ? null
      : {
          rot: 'densidad',
          txt: `${densidad < 0.01 ? cientifica(densidad) : num(densidad, 5)} g/cm³`,
          ...(el.estado === 'gas' && { nota: 'A 0 °C y 1 atm.' }),
        },
    electronegatividad === null
      ? null
      : { rot: 'electronegatividad', txt: num(electronegatividad, 3), nota: 'De 0,70 (francio) a 3,98 (flúor).' },
  );
}

/**
 * Only those that are gases at 25 °C, because the note speaks of the gas: bromine and iodine also
 * go in pairs, but are liquid and solid.
 */
const DOS_ATOMOS = ['H', 'N', 'O', 'F', 'Cl'];

function volumenMolar(el: ElementoQuimico, num: Escritor): DatoFicha | null {
  if (el.densidad === null) return null;
  // The atomic mass in u is also the grams in a mole, so dividing by g/cm³ leaves cm³. Iron gives
  // 55.845 / 7.874 ≈ 7.09 cm³; hydrogen, at about 0.00009 g/cm³, passes 1000 and is written as
  // some 11.2 L.
  const cm3 = el.masa / el.densidad;
  const pareja = DOS_ATOMOS.includes(el.simbolo);
  return {
    rot: 'un mol de átomos ocupa',
    txt: cm3 > 1000 ? `${num(cm3 / 1000, 3)} L` : `${num(cm3, 3)} cm³`,
    ...(pareja && { nota: `El gas es ${el.simbolo}₂: un mol de átomos es medio mol de gas.` }),
    dedu: true,
  };
}

function cantidades(el: ElementoQuimico, num: Escritor): DatoFicha[] {
  // For iron, 55.845 u times the grams in one u gives about 9.273 × 10⁻²³ g.
  return hay(
    {
      rot: 'masa atómica',
      txt: `${num(el.masa, 6)} u`,
      nota: el.masaEsIsotopo
        ? 'No tiene isótopos estables: es el número másico del que más dura.'
        : 'La media de sus isótopos, según lo abundante que es cada uno.',
    },
    {
      rot: 'un átomo pesa',
      txt: `${cientifica(el.masa * U_EN_GRAMOS)} g`,
      nota: `Un mol, ${cientifica(N_A)} átomos, pesa ${num(el.masa, 6)} g.`,
      dedu: true,
    },
    volumenMolar(el, num),
  );
}

function historia(el: ElementoQuimico): DatoFicha[] {
  const { anio } = el;
  // The group stays on the card with its title and no rows.
  if (anio === null) return [];
  // Strictly earlier: elements of the same year do not count, nor do those without a year. Years
  // before Christ are negative, so they compare correctly with the rest.
  const antes = ELEMENTOS.filter((e) => e.anio !== null && e.anio < anio).length;
  return hay(
    anio < 0
      ? {
          rot: 'se conoce desde',
          txt: `hacia el ${-anio} a. C.`,
          nota: 'Desde la Antigüedad: nadie sabe quién lo encontró.',
        }
      : { rot: 'descubierto en', txt: String(anio) },
    {
      rot: 'elementos que ya se conocían',
      txt: String(antes),
      nota: 'Los de la tabla con un año anterior.',
      dedu: true,
    },
  );
}

/** All that there is to say of an element. `num` writes numbers; without it they are plain. */
export function ficha(z: number, num: Escritor = numeroLlano): FichaElemento {
  // Comes before the lookup so that a number outside the table throws a sentence that can be
  // shown, not a failure on a missing element.
  const { corta } = configuracion(z);
  const el = porZ(z)!;
  const familia = FAMILIAS[el.familia];
  const masa = num(el.masa, 6);
  const sitio = el.grupo === null ? `periodo ${el.periodo}` : `grupo ${el.grupo} · periodo ${el.periodo}`;
  // `num` goes only to the two groups with measured quantities; the others write whole numbers and
  // names.
  return {
    el,
    color: familia.color,
    cab: { masa: el.masaEsIsotopo ? `(${masa})` : masa, resumen: `${familia.nombre} · ${sitio} · ${el.estado}` },
    config: { corta, niveles: porNivel(el.z), valencia: valencia(el.z) },
    grupos: [
      { icono: 'fa-solid fa-table-cells', titulo: 'Su sitio en la tabla', datos: posicion(el) },
      { icono: 'fa-solid fa-atom', titulo: 'Sus electrones', datos: electrones(el) },
      { icono: 'fa-solid fa-temperature-half', titulo: 'Cómo es', datos: materia(el, num) },
      { icono: 'fa-solid fa-scale-balanced', titulo: 'Un átomo y un mol', datos: cantidades(el, num) },
      { icono: 'fa-solid fa-clock-rotate-left', titulo: 'Su historia', datos: historia(el) },
    ],
  };
}
