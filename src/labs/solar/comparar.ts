/*
 * Compares up to four bodies side by side, with a gravity chip for each, a table with a column for
 * each and a sentence on their masses. The typed names are split, counted and looked up, and the
 * resulting array feeds the chips, the table header and its cells, so columns stay in the order
 * typed. The table rows are pairs of a title and a function of the body, so a new property needs
 * only a new pair.
 */
import { type CuerpoSolar, SistemaSolar } from '../../math/fisica/sistema-solar';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { SolarLab } from '.';
import { escSup, esGigante, gSup, TIERRA } from './superficie';
import { distancia, esLuna, lunasDe } from './textos';

/**
 * Taken out of the class, these run without it as their this, so they must not depend on it.
 */
const { busca, densidad } = SistemaSolar;
const { cif } = LabRegion;

/**
 * The error text and the help of the tab spell this number out as a word, so they change with it.
 */
const MAXIMO = 4;

/**
 * Only null becomes a dash: a zero is written as a number. The suffix goes with the number and
 * never with the dash.
 */
const siHay = (x: number | null, cifras: number, detras = ''): string => (x === null ? '—' : cif(x, cifras) + detras);

/**
 * A semi-major axis of 0 means no orbit here, so it gives a dash and also hides the eccentricity.
 * A period of 0 turns into null through the ||, and its sign is dropped. A negative rotation shows
 * its size and says that it is backwards.
 */
const FILAS: readonly (readonly [rot: string, de: (c: CuerpoSolar) => string])[] = [
  ['Tipo', (c) => c.tipo],
  ['Gira alrededor de', (c) => c.padre ?? '—'],
  ['Masa (kg)', (c) => cif(c.masa, 5)],
  ['Masa (Tierras)', (c) => cif(c.masa / TIERRA.masa, 4)],
  ['Radio (km)', (c) => cif(c.radioKm, 6)],
  ['Gravedad (m/s²)', (c) => cif(gSup(c), 4)],
  ['Velocidad de escape (km/s)', (c) => cif(escSup(c) / 1000, 4)],
  ['Densidad (g/cm³)', (c) => cif(densidad(c) / 1000, 4)],
  ['Semieje mayor', (c) => (c.semieje ? distancia(c.semieje, c, 5) : '—')],
  ['Excentricidad', (c) => siHay(c.semieje ? c.excentricidad : null, 5)],
  ['Periodo orbital (días)', (c) => siHay(Math.abs(c.periodo) || null, 6)],
  [
    'Rotación (h)',
    (c) => siHay(c.rotacion === null ? null : Math.abs(c.rotacion), 5, (c.rotacion ?? 0) < 0 ? ' (al revés)' : ''),
  ],
  ['Inclinación del eje (°)', (c) => siHay(c.inclinacion, 4)],
  ['Temperatura media (K)', (c) => siHay(c.temperatura, 4)],
  ['Lunas', (c) => (esLuna(c) ? '—' : lunasDe(c))],
];

const CON_ARTICULO: Readonly<Record<string, string>> = { Sol: 'del Sol', Tierra: 'de la Tierra', Luna: 'de la Luna' };
/**
 * Names outside the table take a bare «de», as in «de Marte».
 */
const deQuien = ({ nombre }: CuerpoSolar): string => CON_ARTICULO[nombre] ?? `de ${nombre}`;

/**
 * Equal masses leave nothing to tell, which covers a single body and the same one typed twice.
 * When the heavier body is not the larger one, its mass sits in no more volume, so its density
 * must be the greater and the note explains it that way.
 */
function pasosDe(cuerpos: readonly CuerpoSolar[]): PasoLab[] {
  const mayor = cuerpos.reduce((a, b) => (b.masa > a.masa ? b : a));
  const menor = cuerpos.reduce((a, b) => (b.masa < a.masa ? b : a));
  if (!(mayor.masa > menor.masa)) return [];
  const radios = mayor.radio / menor.radio;
  const [densa, otra] = [mayor, menor].map((c) => cif(densidad(c) / 1000, 3));
  return [
    {
      txt: `La masa ${deQuien(mayor)} es ${cif(mayor.masa / menor.masa, 5)} veces la ${deQuien(menor)}`,
      nota:
        radios > 1
          ? `Y su radio solo es ${cif(radios, 4)} veces el suyo: la masa crece con el CUBO del radio, por eso los números de masa se disparan.`
          : `Y eso que su radio no es mayor: lo que tiene mayor es la densidad, ${densa} g/cm³ frente a ${otra}.`,
    },
  ];
}

/**
 * Runs of separators count as one and blanks are dropped, so «Tierra,; Marte,» gives two names.
 * Repeated names are kept and get a column each. The count is checked before any name is looked
 * up.
 */
export function comparar(lab: SolarLab): ResultadoLab {
  const escritos = lab
    .val('els')
    .split(/[,;]+/)
    .map((t) => t.trim())
    .filter(Boolean);
  if (!escritos.length) throw new Error('Escribe los cuerpos separados por comas: Tierra, Marte, Luna.');
  if (escritos.length > MAXIMO) {
    throw new Error(`Se comparan hasta cuatro a la vez (has escrito ${escritos.length}).`);
  }
  const cuerpos = escritos.map(busca);
  return {
    resultados: cuerpos.map((c) => ({
      rot: c.nombre,
      txt: `${cif(gSup(c), 4)} m/s²${esGigante(c) ? ' (en el ecuador, a 1 bar)' : ''}`,
    })),
    tabla: {
      cab: ['propiedad', ...cuerpos.map((c) => c.nombre)],
      filas: FILAS.map(([rot, de]) => [rot, ...cuerpos.map(de)]),
    },
    pasos: pasosDe(cuerpos),
    ...(cuerpos.length === 1 && {
      nota: 'Con un solo cuerpo no hay comparación: escribe al menos dos, separados por comas.',
    }),
  };
}
