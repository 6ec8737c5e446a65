/*
 * Paints three sections: the physical constants, the units of each magnitude and the physics areas
 * of the formula bank. Constants and units are filtered here by the folded query, while the bank
 * does its own filtering. Pressing a constant's button or a unit writes it at the cursor, tagged
 * as coming from this panel. The message for no results appears only when all three sections are
 * empty.
 */
import { coma } from '../../core/comun/texto';
import { nameToLatex, unidadEnFormula } from '../../core/escritura';
import { Evaluator } from '../../core/evaluador';
import type { FilaConstante } from '../../core/evaluador/constantes';
import type { ApiPanel } from '../../core/paneles';
import { Units } from '../../core/unidades';
import { el, pela, vacio } from '../../kits/dom';
import { cara } from './cara';
import { type AreaBanco, pintaBanco } from './catalogo';
import { familiaPerezosa } from './secciones';
import { botonInsertar } from './variables';

/**
 * Keys of the formula bank, in the order in which their areas are shown.
 */
const AREAS: AreaBanco[] = [
  'cinematica',
  'dinamica',
  'energia',
  'gravitacion',
  'fluidos',
  'ondas',
  'electro',
  'moderna',
];
/**
 * Figures asked for when a constant's value is shown; what is inserted is its name, so this does
 * not touch the calculation.
 */
const CIFRAS = 7;

/** One row for each constant: its first name, where it has several. */
const CONSTANTES: readonly FilaConstante[] = [
  ...new Map(Evaluator.CONST_FIS.toReversed().map((fila) => [fila[3], fila] as const)).values(),
].toReversed();

const unidadLegible = (unidad: string): string => Units.bonito(Units.parseUnit(unidad).texto);

/**
 * A constant with an empty unit is shown as the number alone, with no space after it.
 */
function valorDe([, valor, unidad]: FilaConstante): string {
  const numero = coma(Units.bonito(Units.cifras(valor, CIFRAS)));
  return unidad ? `${numero} ${unidadLegible(unidad)}` : numero;
}

function constante(api: ApiPanel, fila: FilaConstante): HTMLElement {
  const [nombre, , , descripcion] = fila;
  const valor = valorDe(fila);
  // The same nameToLatex form is typeset on the row and inserted, so what the user sees is what
  // gets written.
  const inserta = (): void => void api.insertar(nameToLatex(nombre), { source: 'fisica' });
  const tip = `${descripcion}\n${nombre} = ${valor}\nEn la hoja se escribe «${nombre}»: no hay que copiar el número, y la unidad entra sola.`;
  return el(
    'li',
    { class: 'torv-const', dataset: { tip } },
    el('span', { class: 'torv-const-nombre' }, cara(nameToLatex(nombre))),
    el('span', { class: 'torv-const-que' }, el('span', null, descripcion), el('small', null, valor)),
    botonInsertar(
      `Insertar «${nombre}» donde esté el cursor\n${descripcion} = ${valor}`,
      `Insertar la constante ${descripcion}`,
      inserta,
    ),
  );
}

function chipUnidad(api: ApiPanel, unidad: string, magnitud: string): HTMLElement {
  // Cuts one bracketed note from the end of the name: «caloría (térmica)» becomes «caloría». A
  // symbol that is not resolved leaves undefined, and the tooltip and label do without the name.
  const nombre = Units.resolveSym(unidad)?.nombre.replace(/\s*\([^()]*\)$/, '');
  const tip = `Insertar «${unidadLegible(unidad)}»${nombre ? ` · ${nombre}` : ''}\nUnidad de ${magnitud}. La hoja comprueba y convierte las unidades sola.`;
  return el(
    'button',
    {
      type: 'button',
      class: 'torv-chip',
      'aria-label': `Insertar la unidad ${nombre ?? unidadLegible(unidad)}`,
      dataset: { tip },
      onclick: () => void api.insertar(unidadEnFormula(unidad), { source: 'fisica' }),
    },
    unidadLegible(unidad),
  );
}

type Magnitud = ReturnType<typeof Units.familias>[number];

function magnitud(api: ApiPanel, { nombre, unidades }: Magnitud): HTMLElement {
  // The first unit of a family is presented as its SI unit and gives the dimension, so the order
  // within each family matters.
  const [si = ''] = unidades;
  const dimension = Units.dimName(Units.parseUnit(si).dim);
  const tip = `${nombre}\nDimensión: ${dimension}\nUnidad del SI: ${unidadLegible(si)}. Pulsa una unidad para escribirla donde esté el cursor.`;
  return el(
    'div',
    { class: 'torv-magnitud' },
    el('h4', { 'aria-level': 3, dataset: { tip } }, nombre),
    el(
      'div',
      { class: 'torv-chips' },
      unidades.map((u) => chipUnidad(api, u, nombre)),
    ),
  );
}

/** The panel «Física»: constants that the sheet knows by name, units of each magnitude, formulas. */
export function pintaFisica(host: HTMLElement, api: ApiPanel): void {
  // An empty query is contained in every text, so without a search all constants and magnitudes
  // stay.
  const q = pela(api.consulta());
  // The query is looked for as one piece in name, description and unit, in that order. Unlike the
  // search of formulas, it does not match words that stand apart.
  const constantes = CONSTANTES.filter(([n, , unidad, d]) => pela(`${n} ${d} ${unidad}`).includes(q));
  if (constantes.length > 0) {
    familiaPerezosa(host, 'Constantes físicas', null, constantes.length, true, (body) =>
      body.append(
        el(
          'ul',
          { class: 'torv-consts' },
          constantes.map((fila) => constante(api, fila)),
        ),
      ),
    );
  }
  const magnitudes = Units.familias().filter((m) => pela(`${m.nombre} ${m.unidades.join(' ')}`).includes(q));
  if (magnitudes.length > 0) {
    // Unlike the constants, the units get this flag only during a search.
    familiaPerezosa(host, 'Magnitudes y unidades', null, magnitudes.length, Boolean(q), (body) =>
      body.append(...magnitudes.map((m) => magnitud(api, m))),
    );
  }
  // Called before the check for no results because it also paints. It answers true while the bank
  // is loading, which holds the message back.
  const hayFormulas = pintaBanco(host, api, pintaFisica, AREAS);
  if (constantes.length + magnitudes.length > 0 || hayFormulas) return;
  vacio(host, `Nada de física coincide con «${api.consulta()}».`);
}
