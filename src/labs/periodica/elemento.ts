/*
 * Builds the full sheet of one element: a list of results, a table of value and meaning, and the
 * steps that derive its electron configuration. elemento looks up what the field names and formats
 * it, mostly through escribe, while pasosDe goes from the complete filling to the electrons per
 * level. Both ask the same configuration functions, so the table and the steps agree on exceptions
 * and on valence. Every table row carries the element's number, which makes the whole row open its
 * card.
 */
import { bajado } from '../../core/comun/texto';
import { type ElementoQuimico, TablaPeriodica } from '../../math/tabla-periodica';
import { LabRegion, type PasoLab } from '../../regions/lab';
import type { PeriodicaLab } from '.';
import { escribe, type ResultadoTabla } from './escribe';

const { FAMILIAS, LETRA, ORDEN, busca, cambiaAlgo, configuracion, porNivel, sinCapaNueva, valencia } = TablaPeriodica;
const { cif } = LabRegion;

/**
 * Turns one piece of the configuration into TeX: one digit for the level, one letter for the
 * subshell, and the rest, passed through bajado, as the exponent. A piece of another shape comes
 * back unchanged, since replace finds nothing.
 */
const subnivelTex = (sub: string): string =>
  sub.replace(/^(\d)(\w)(.*)$/, (_, n, letra, alto) => `${n}\\text{${letra}}^{${bajado(alto)}}`);

/**
 * The end of the sentence about the last level. Noble gases are answered first, because the
 * wording about reacting electrons does not suit them.
 */
function quienReacciona({ z, familia, bloque, grupo }: ElementoQuimico): string {
  if (familia === 'noble') return 'está completo, y por eso apenas reacciona';
  // Group 12 is left out of the d block here: zinc gets the plain ending, while iron is told that
  // the electrons below count as well.
  const conLosDeDebajo = (bloque === 'd' && grupo !== 12) || bloque === 'f';
  // Singular or plural by the count: sodium has one electron there, magnesium two.
  const suyos = valencia(z) === 1 ? 'es el que reacciona' : 'son los que reaccionan';
  // The plus binds before the ||, so a text from sinCapaNueva replaces the whole ending and not
  // just its first half.
  return sinCapaNueva(z) || suyos + (conLosDeDebajo ? `, y en el bloque ${bloque} también cuentan los de debajo` : '');
}

/** The filling, its short form, the rule behind it, and the levels that come of it. */
function pasosDe(el: ElementoQuimico): PasoLab[] {
  // The steps follow the order of the reasoning, and the last one leans on quienReacciona to say
  // what the outer electrons do.
  const { z, simbolo, nombre } = el;
  const { texto, corta, nucleo, excepcion } = configuracion(z);
  // The list starts at index 0 and the levels at 1. Sodium, with 2, 8 and 1, reads nivel 1: 2,
  // nivel 2: 8, nivel 3: 1.
  const niveles = porNivel(z).map((e, i) => `nivel ${i + 1}: ${e}`);
  // The short form depends on there being an earlier noble gas, which hydrogen and helium lack.
  // The filling order is cut to its first ten subshells and ends in dots. The step on exceptions
  // needs both a recorded exception and cambiaAlgo, the same test that adds the remark to the
  // configuration row in elemento, so that both places call the same elements exceptions.
  return [
    {
      tex: `\\text{${simbolo}}:\\quad ${texto.split(' ').map(subnivelTex).join('\\,')}`,
      nota: `Configuración electrónica completa. ${
        z === 1
          ? 'El único electrón va al subnivel de menor energía.'
          : `Los ${z} electrones se reparten llenando de menor a mayor energía.`
      }`,
    },
    {
      txt: corta,
      nota: nucleo
        ? `Forma corta: entre corchetes, el gas noble anterior (${nucleo.nombre}), que aporta ${nucleo.z} electrones ya colocados.`
        : 'No tiene forma corta: antes no hay ningún gas noble.',
    },
    {
      txt: `${ORDEN.slice(0, 10)
        .map(({ n, l }) => `${n}${LETRA[l]}`)
        .join(' → ')} → …`,
      nota: 'Regla de Madelung: se llena antes el subnivel con menor n + l y, si empatan, el de menor n. De ahí sale el 4s antes que el 3d, que es lo que sorprende siempre.',
    },
    ...(excepcion && cambiaAlgo(z)
      ? [
          {
            txt: `¡ojo! ${nombre} es una EXCEPCIÓN`,
            nota: `${excepcion.motivo.charAt(0).toUpperCase()}${excepcion.motivo.slice(1)}. La regla de Madelung sola daría otra cosa; la naturaleza manda sobre la regla.`,
          },
        ]
      : []),
    {
      txt: niveles.join('  ·  '),
      nota: `Electrones por nivel, que es el dibujo de Bohr. En el último hay ${valencia(z)}: ${quienReacciona(el)}.`,
    },
  ];
}

/**
 * Reads the field el, so whoever wants to show an element here sets that field first, as the foot
 * of the card does.
 */
export function elemento(lab: PeriodicaLab): ResultadoTabla {
  const el = busca(lab.val('el'));
  const { z, simbolo, nombre, periodo, bloque, estado } = el;
  const familia = FAMILIAS[el.familia];
  // Made text once, as both the table and the results show it.
  const v = String(valencia(z));
  const rara = sinCapaNueva(z);
  // Three columns per row, matching the heads datum, value and meaning below; a row without a
  // remark still needs its empty third cell. A year below 0 stands for BC, and an unknown one is
  // taken as 0 here, so it gets no remark about Antiquity.
  const filas = [
    ['Número atómico Z', String(z), 'protones en el núcleo (y electrones, si es neutro)'],
    [
      'Masa atómica',
      escribe(el, 'masa'),
      el.masaEsIsotopo
        ? 'no tiene isótopo estable: es el número másico del más estable'
        : 'media de los isótopos, pesada por su abundancia',
    ],
    [
      'Configuración',
      configuracion(z).corta,
      `deducida con Madelung${cambiaAlgo(z) ? ' y corregida: es una excepción' : ''}`,
    ],
    ['Electrones de valencia', v, `los de la última capa${rara && `: ${rara}`}`],
    ['Electronegatividad', escribe(el, 'electronegatividad'), 'escala de Pauling; el flúor vale 3,98 y es el máximo'],
    ['Punto de fusión', escribe(el, 'fusion'), ''],
    ['Punto de ebullición', escribe(el, 'ebullicion'), ''],
    ['Densidad', escribe(el, 'densidad'), estado === 'gas' ? 'medida a 0 °C y 1 atm' : ''],
    ['Descubrimiento', escribe(el, 'anio'), (el.anio ?? 0) < 0 ? 'se conoce desde la Antigüedad' : ''],
  ];
  // The results repeat much of the table without the remarks. clics takes its length from filas,
  // so a row added there can be pressed without further change.
  return {
    resultados: [
      { rot: 'símbolo', txt: simbolo, clase: 'ok' },
      { rot: 'nombre', txt: nombre },
      { rot: 'número atómico Z', txt: String(z) },
      { rot: 'masa atómica', txt: `${cif(el.masa, 6)} u${el.masaEsIsotopo ? ' (isótopo más estable)' : ''}` },
      { rot: 'periodo', txt: String(periodo) },
      { rot: 'grupo', txt: el.grupo === null ? '— (bloque f)' : String(el.grupo) },
      { rot: 'bloque', txt: bloque },
      { rot: 'familia', txt: familia.nombre },
      { rot: 'estado a 25 °C', txt: estado },
      { rot: 'electrones de valencia', txt: v },
      { rot: 'electronegatividad', txt: escribe(el, 'electronegatividad') },
      { rot: 'fusión', txt: escribe(el, 'fusion') },
      { rot: 'ebullición', txt: escribe(el, 'ebullicion') },
      { rot: 'densidad', txt: escribe(el, 'densidad') },
      { rot: 'descubrimiento', txt: escribe(el, 'anio') },
    ],
    pasos: pasosDe(el),
    tabla: { cab: ['dato', 'valor', 'qué significa'], filas },
    clics: filas.map(() => z),
    nota: `Haz clic en cualquier fila y la ficha sale en grande. ${familia.nombre}: ${familia.desc}`,
  };
}
