import { numeroEscrito } from '../../../core/comun/bloque';
import { coma } from '../../../core/comun/texto';
import { isQuantity } from '../../../core/evaluador/valores';
import { soloAbajo } from '../../../core/evaluador/variables';
import { dimEq } from '../../../core/unidades/dimension';
import { parseUnit } from '../../../core/unidades/lee';
import { milesDudosos, sinSignoDeMiles } from '../../../math/formulas/lectura-llana';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { textoLlano } from '../a-texto';
import { enFrase } from '../definiciones/forma';
import { ambitoAqui, esDeLaHoja, resultadoAqui, type Sitio, valorAqui } from '../definiciones/sitio';
import { botonDeValor, otraConSentido } from './con-sentido';
import { enMolesPorLitro } from './escrituras/aspa-y-molar';
import { sinMoneda } from './escrituras/moneda';
import { signosDecimales, sonMiles } from './escrituras/signo-decimal';
import { otroAlcanceDe } from './fronteras/juez';
import { lecturaEn } from './lectura';
import type { Duda } from './lecturas';
import { loMide } from './letras/letras-de-libro';

/** Those of a number, and not those of J/(kg·°C). */
const GRADOS = /(?<=[\d})])(?:\\,)*(?:\\degree\s*([CF])|\\mathrm\{°([CF])\})/g;

/** A formula in degrees as one of a difference of degrees. `quedan`: so many of its temperatures, at the front, stay. */
export function enIncremento(latex: string, quedan = 0): string {
  let van = 0;
  return latex.replace(GRADOS, (grados, suelta?: string, marcada?: string) =>
    van++ < quedan ? grados : `\\,\\mathrm{Δ°${suelta ?? marcada}}`,
  );
}

/** A definition that a press wrote, and what is said of how its value was taken. */
export interface Tomada extends Duda {
  latex: string;
}

const MASA_MOLAR = parseUnit('g/mol').dim;

/** What stands behind the sign, as the notice quotes it. */
const escrito = (latex: string): string =>
  comaEnTexto(textoLlano(latex.split('\\coloneq')[1] ?? latex).replace(/·?deg(?=[CF])/, ' °')).trim();

type Lectura = (
  latex: string,
  sitio: Sitio,
) => { latex: string; aviso: string; boton: string; aLaVista?: false } | null;

/** What people mean by data written «C = 12.500», «ΔT = 60 °C», «C = 0,5 M». */
const LECTURAS: readonly Lectura[] = [
  (latex, sitio) => {
    const son = sonMiles(latex, signosDecimales(sitio));
    const [n] = son ? milesDudosos(latex) : [];
    return n
      ? {
          latex: sinSignoDeMiles(latex),
          aviso: `«${n}» se tomó como ${n.replace('.', '')}.`,
          boton: `Es ${coma(String(numeroEscrito(n)))}`,
          ...(son === 'seguro' && { aLaVista: false }),
        }
      : null;
  },
  (latex) => {
    const otro = /^\\Delta/.test(latex) ? enIncremento(latex) : latex;
    return otro === latex
      ? null
      : {
          latex: otro,
          aviso: `«${escrito(latex)}» se tomó como una diferencia de temperaturas.`,
          boton: 'Es una temperatura',
        };
  },
  (latex, sitio) => {
    const M = valorAqui('M', sitio);
    // twice a mass M is one
    const cabe = M === undefined || (isQuantity(M) && dimEq(M.dim, MASA_MOLAR));
    const otro = cabe ? enMolesPorLitro(latex) : null;
    return otro === null ? null : { latex: otro, aviso: '«M» se tomó como mol/L.', boton: 'Es tu variable M' };
  },
  // «E = p²/2 m»
  (latex, sitio) => {
    if (!latex.includes('\\frac')) return null;
    const lee = lecturaEn(sitio);
    const { value, writes } = resultadoAqui(lee(latex), sitio);
    if (typeof writes !== 'string' || !isQuantity(value)) return null;
    const comoUnidad = otraConSentido(latex, writes, value, sitio, lee);
    const otra = comoUnidad ?? (loMide(writes, value) === false ? otroAlcanceDe(latex, sitio)?.otra : null);
    if (!otra) return null;
    return { latex: otra.latex, aviso: `Se tomó como ${enFrase(otra.latex)}.`, boton: botonDeValor(value) };
  },
];

/** A definition made by a press, in the likelier reading of its value, with the words that say so. */
export function comoSeQuiso(escrita: string, sitio: Sitio): Tomada {
  const llana = sinMoneda(escrita) ?? escrita;
  // where nothing is called M, nobody means it
  const hayM = esDeLaHoja('M', sitio) || soloAbajo('M', ambitoAqui(sitio));
  const latex = hayM ? llana : (enMolesPorLitro(llana) ?? llana);
  for (const lectura of LECTURAS) {
    const otra = lectura(latex, sitio);
    if (!otra) continue;
    const ayuda = 'Pulsa si querías lo que estaba escrito';
    const { value, writes } = resultadoAqui(lecturaEn(sitio)(otra.latex), sitio);
    // beside what its name measures the other reading is weighed first: no c is twice a molar mass
    const sePesa = typeof writes === 'string' && isQuantity(value) && loMide(writes, value) === true;
    const aLaVista = otra.aLaVista ?? (sePesa ? undefined : true);
    return {
      latex: otra.latex,
      aviso: otra.aviso,
      ...(aLaVista !== undefined && { aLaVista }),
      otra: { boton: otra.boton, latex, ayuda },
    };
  }
  return { latex };
}
