import { milesDudosos, type Signos, signosDe } from '../../../../math/formulas/lectura-llana';
import { enSuTurno } from '../../../base/turno';
import { formulaDe, type Sitio } from '../../definiciones/sitio';
import type { MathRegion } from '../../region';
import { yaEsta } from '../trae-remedios';

interface SignosDeHoja extends Signos {
  /** A point parts the thousands of some datum: nobody who writes a decimal point ends the number with a zero. */
  miles: boolean;
}

const vistos = new WeakMap<Sitio['doc']['graph'], SignosDeHoja & { cambios: number }>();

const REDONDO = /\.\d\d0$/;
/** Numbers that are read by what the others show. */
const TRES_CIFRAS = /[.,]\}?\d{3}(?!\d)/;

const UNIDAD = String.raw`(?:\\[,:; ])*(?:[a-zA-Z]|\\(?:mathrm|text|degree|Omega|mu)(?![a-z])|\\frac\{(?:\\,)*[a-zA-Z])`;
/** Three decimals are how a measurement is written. */
const MEDIDA = new RegExp(String.raw`\{,\}\d{3}${UNIDAD}`);
const MILESIMAS = /\{,\}\d{2}[1-9]/;
const CASI_COMA = new RegExp(String.raw`\{,\}\d{1,2}(?!\d)|${MILESIMAS.source}|\{,\}\d{4}|${MEDIDA.source}`);

export const esMedidaConComa = (latex: string): boolean => MEDIDA.test(latex);

/** Defined from the panel of materials, which writes names with the substance upright: its sign is not the user's. */
const DE_MATERIAL = /^[^=]*_\{[^{}]*\\mathrm\{\w+\}\}\s*\\coloneq/;
const SIN_MILES = /^(?:n_|\\rho_\{\\mathrm\{(?:aire|Ar|CO2|N2|O2|propano)\})/;
/** No refractive index is in the thousands, n_agua := 1,333, nor is the density of a gas. */
export const noLlegaAMiles = (latex: string): boolean => SIN_MILES.test(latex) && DE_MATERIAL.test(latex);

/**
 * The signs with which the formulas of a sheet write their decimals. Once they are others, what was said of thousands may
 * be wrong.
 */
export function signosDecimales(sitio: Sitio): SignosDeHoja {
  const { graph, regions } = sitio.doc;
  const sabidos = vistos.get(graph);
  if (sabidos?.cambios === graph.cambios) return sabidos;
  // of 12.500 that a press took for thousands the point still counts
  const escrita = (id: string): string | null => {
    const { latex, tomada } = (regions?.get(id) ?? {}) as Partial<MathRegion>;
    return (tomada?.latex === latex && tomada?.otra?.latex) || formulaDe(id, sitio);
  };
  const escritas = [...graph.nodes.keys()]
    .flatMap((id) => escrita(id) ?? [])
    .filter((latex) => !DE_MATERIAL.test(latex))
    .join(' ; ');
  const hay = {
    ...signosDe(escritas),
    casiComa: CASI_COMA.test(escritas),
    milesimas: MILESIMAS.test(escritas),
    miles: milesDudosos(escritas).some((n) => REDONDO.test(n)),
    cambios: graph.cambios,
  };
  vistos.set(graph, hay);
  const otros = ({ coma, punto, milesimas }: Signos): boolean =>
    coma !== hay.coma || punto !== hay.punto || milesimas !== hay.milesimas;
  // «2x =» says it of its x too
  if (sabidos && otros(sabidos) && TRES_CIFRAS.test(escritas))
    for (const r of regions?.values() ?? []) if (yaEsta(r) && !r.lejana) enSuTurno(r);
  return hay;
}

/**
 * Whether the points of a datum part thousands, by what else is written on its sheet: decimals with a comma leave no doubt.
 * A comma is always the decimal sign.
 */
export function sonMiles(latex: string, hay: SignosDeHoja): boolean | 'seguro' {
  const numeros = milesDudosos(latex);
  if (numeros.length === 0 || hay.punto) return false;
  const redondos = numeros.every((n) => REDONDO.test(n));
  if (hay.coma || (hay.casiComa && redondos)) return 'seguro';
  return hay.casiComa || hay.miles || redondos;
}
