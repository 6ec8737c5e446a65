/*
 * Filters the periodic table by family, block, state and the range of one property, and lists the
 * elements that pass. `buscar` first has `limites` read and check the range, then filters once;
 * the count, the extremes, the rows and the click targets all come from that one list. With no
 * match it returns a notice in place of the table.
 */
import { TablaPeriodica } from '../../math/tabla-periodica';
import type { ChipLab } from '../../regions/lab';
import type { PeriodicaLab } from '.';
import { type ClavePropiedad, conUnidad, escribe, propiedadDe, type ResultadoTabla } from './escribe';

const { ELEMENTOS, FAMILIAS, propiedad } = TablaPeriodica;

/** In what a bare number counts, and a quantity of the sheet is brought to. */
const UNIDADES: Partial<Record<ClavePropiedad, string>> = {
  masa: 'u',
  fusion: 'K',
  ebullicion: 'K',
  densidad: 'g/cm^3',
};

function limites(lab: PeriodicaLab, k: ClavePropiedad | ''): [min: number | null, max: number | null] {
  const unidad = k && UNIDADES[k];
  // A null bound leaves that side of the range open. Properties with no entry in `UNIDADES` are
  // read as plain numbers.
  const lee = (campo: 'bmin' | 'bmax'): number | null =>
    unidad ? lab.numeroEn(campo, unidad, true) : lab.numero(campo, true);
  const [min, max] = [lee('bmin'), lee('bmax')];
  if (min !== null && max !== null && min > max) {
    throw new Error(
      `El «${lab.rotDe('bmin')}» (${min}) es mayor que el «${lab.rotDe('bmax')}» (${max}): están al revés.`,
    );
  }
  // Without a property the filter would pass over the range in silence, so it is refused.
  if (!k && (min !== null || max !== null)) {
    throw new Error('Has puesto un rango pero no has elegido la propiedad. Elige una en «propiedad».');
  }
  return [min, max];
}

export function buscar(lab: PeriodicaLab): ResultadoTabla {
  const [fam, bloque, estado, k] = [lab.val('fam'), lab.val('bloque'), lab.val('estado'), lab.val('bprop')];
  const [min, max] = limites(lab, k);
  // A missing value fails even with both bounds open, so choosing a property is enough to drop the
  // elements that have no figure for it.
  const entra = (x: number | null): x is number =>
    x !== null && (min === null || x >= min) && (max === null || x <= max);
  const salen = ELEMENTOS.filter(
    (e) =>
      (!fam || e.familia === fam) &&
      (!bloque || e.bloque === bloque) &&
      (!estado || e.estado === estado) &&
      (!k || entra(propiedad(e, k))),
  );
  const extremo = (rot: string, signo: 1 | -1): ChipLab => {
    const valor = (e: (typeof salen)[number]): number => propiedad(e, k as ClavePropiedad)!;
    // `signo` turns one comparison into largest (1) or smallest (−1): from 5 to 3 with −1 gives 2,
    // so 3 wins. Ties keep the earlier element. `reduce` has no starting value and throws on an
    // empty list, hence the check of `hay` before the calls.
    const el = salen.reduce((a, b) => (signo * (valor(b) - valor(a)) > 0 ? b : a));
    return { rot, txt: `${el.simbolo} = ${conUnidad(valor(el), propiedadDe(k as ClavePropiedad), 5)}` };
  };
  const hay = salen.length > 0;
  // `filas` and `clics` follow the same order, which ties each row to its atomic number; sorting
  // one alone would open the wrong element.
  return {
    resultados: [
      { rot: 'salen', txt: String(salen.length), clase: hay ? 'ok' : 'warn' },
      ...(k && hay ? [extremo('menor', -1), extremo('mayor', 1)] : []),
    ],
    ...(hay
      ? {
          tabla: {
            dadas: [],
            cab: ['Z', 'símbolo', 'nombre', 'familia', 'bloque', 'estado', k ? propiedadDe(k).rot : 'masa'],
            filas: salen.map((e) => [
              String(e.z),
              e.simbolo,
              e.nombre,
              FAMILIAS[e.familia].nombre,
              e.bloque,
              e.estado,
              escribe(e, k || 'masa'),
            ]),
          },
          clics: salen.map((e) => e.z),
        }
      : {
          aviso:
            'Con esos filtros no sale ningún elemento. Afloja alguno: quizá el rango sea muy estrecho, o la propiedad no esté medida en esa familia.',
        }),
    nota: `${hay ? 'Haz clic en una fila y sale la ficha de ese elemento. ' : ''}Los elementos sin dato en la propiedad elegida se quedan fuera de la lista: no se cuentan como cero. De los transactínidos (Z > 103) apenas hay medidas.`,
  };
}
