import type { EntradaIndice } from '../../core/cinta';
import { nameToLatex, unidadEnFormula } from '../../core/escritura';
import { CONST_FIS } from '../../core/evaluador/constantes';
import type { ServiciosApp } from '../../core/servicios';
import { Units } from '../../core/unidades';
import { NombresSimbolos } from '../../datos/simbolos';
import { FORMULA_BANK } from '../../datos/simbolos/banco';
import { NombresPlantillas, TEMPLATE_FAMILIES } from '../../datos/simbolos/plantillas';
import { junta } from './fuentes';

type Hace = (latex: string) => () => void;

/** One sign or command; anything longer writes out how a quantity is called: «masa molar» is M_m. */
const UN_SIGNO = /^(?:\\[a-zA-Z]+|.)$/u;

const simbolos = (escribe: Hace): EntradaIndice[] =>
  [...NombresSimbolos.tabla].map(([latex, { n, d }]) => ({
    q: junta('simbolo', n, d, latex),
    // who names a thing wants the thing, and then how it is written
    rot: UN_SIGNO.test(latex) && !d?.endsWith('Solo se escribe.') ? junta(n) : junta('cómo se escribe', n),
    ali: junta(/^\\[a-zA-Z]+/.exec(latex)?.[0].slice(1)),
    rotulo: n,
    desc: d,
    area: 'Símbolo',
    abrir: escribe(latex),
  }));

const plantillas = (escribe: Hace): EntradaIndice[] =>
  TEMPLATE_FAMILIES.flatMap(({ t, kw, items }) =>
    items.map(([nombre, latex]) => {
      const desc = NombresPlantillas.de(latex) ?? undefined;
      return {
        q: junta('plantilla', nombre, desc, t, kw),
        rot: junta(nombre),
        ali: '',
        rotulo: nombre,
        desc,
        area: 'Plantilla',
        abrir: escribe(latex),
      };
    }),
  );

const formulas = (app: ServiciosApp): EntradaIndice[] =>
  Object.values(FORMULA_BANK).flatMap(({ t, items }) =>
    items.map(([nombre, latex]) => ({
      q: junta('formula', nombre, t),
      rot: junta(nombre),
      ali: '',
      rotulo: nombre,
      area: `Fórmula · ${t}`,
      abrir: () => void app.insertFormula(latex, nombre),
    })),
  );

const unidades = (app: ServiciosApp): EntradaIndice[] =>
  Units.familias().flatMap((familia) =>
    familia.unidades.map((sym) => {
      const nombre = Units.resolveSym(sym)?.nombre ?? sym;
      return {
        q: junta('unidad', nombre, sym, familia.nombre),
        rot: junta(nombre),
        ali: junta(sym),
        rotulo: nombre === sym ? Units.bonito(sym) : `${nombre} (${Units.bonito(sym)})`,
        area: `Unidad de ${familia.nombre}`,
        abrir: () => app.insertUnit(unidadEnFormula(sym)),
      };
    }),
  );

/** One line for each constant, under the first of its names. */
function constantes(escribe: Hace): EntradaIndice[] {
  const porNombre = new Map<string, string[]>();
  for (const [sym, , , desc] of CONST_FIS) porNombre.set(desc, [...(porNombre.get(desc) ?? []), sym]);
  return [...porNombre].map(([desc, nombres]) => ({
    q: junta('constante', desc, ...nombres),
    rot: junta(desc),
    ali: junta(...nombres),
    rotulo: `${desc} (${nombres[0]})`,
    area: 'Constante',
    abrir: escribe(nameToLatex(nombres[0]!)),
  }));
}

/** What is written into formulas: the ribbon keeps most of it in its galleries, and the simple one hides those. */
export function indiceDeCatalogos(app: ServiciosApp): EntradaIndice[] {
  const escribe: Hace = (latex) => () => void app.insertLatex(latex, { source: 'buscador' });
  return [...constantes(escribe), ...formulas(app), ...unidades(app), ...plantillas(escribe), ...simbolos(escribe)];
}
