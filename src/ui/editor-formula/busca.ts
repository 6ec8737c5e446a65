import { llevaOrden, NombresSimbolos, SEARCH_ALIASES, SYMBOL_FAMILIES } from '../../datos/simbolos';
import { FORMULA_BANK } from '../../datos/simbolos/banco';
import { TEMPLATE_FAMILIES } from '../../datos/simbolos/plantillas';
import { pela } from '../../kits/dom';

export type Pestana = 'simbolos' | 'plantillas' | 'formulas';

export interface Tarjeta {
  /** Symbols have none: their sign says it all. */
  nombre?: string;
  latex: string;
}

export interface Familia {
  id: string;
  t: string;
  /** LaTeX of the icon. */
  ic?: string;
  kw: string;
  items: readonly Tarjeta[];
}

const MAXIMO = 72;

const tarjeta = ([nombre, latex]: readonly [string, string]): Tarjeta => ({ nombre, latex });

const FAMILIAS: Readonly<Record<Pestana, readonly Familia[]>> = {
  simbolos: SYMBOL_FAMILIES.map((f) => ({ ...f, items: f.items.map((latex) => ({ latex })) })),
  plantillas: TEMPLATE_FAMILIES.map((f) => ({ ...f, items: f.items.map(tarjeta) })),
  formulas: Object.entries(FORMULA_BANK).map(([id, { t, items }]) => ({
    id,
    t,
    kw: pela(t),
    items: items.map(tarjeta),
  })),
};

export const familiasDe = (pestana: Pestana): readonly Familia[] => FAMILIAS[pestana];

interface Palabra {
  texto: string;
  /** The commands that the word stands for. */
  ordenes: readonly string[];
}

const lee = (q: string): Palabra[] =>
  pela(q)
    .split(/\s+/)
    .filter(Boolean)
    .map((texto) => ({
      texto,
      ordenes: Object.hasOwn(SEARCH_ALIASES, texto) ? SEARCH_ALIASES[texto]!.split(' ') : [],
    }));

/** Every word stands in the card's name, command or family, or all the commands it stands for in its formula. */
function coincide(palabras: readonly Palabra[], familia: string, { nombre, latex }: Tarjeta): boolean {
  const texto = pela(`${nombre ?? NombresSimbolos.de(latex)?.n ?? ''} ${latex}`);
  return palabras.every(
    ({ texto: palabra, ordenes }) =>
      texto.includes(palabra) ||
      familia.includes(palabra) ||
      (ordenes.length > 0 && ordenes.every((orden) => llevaOrden(latex, orden))),
  );
}

/** What a search finds in a tab, in the catalogue's order. */
export function busca(pestana: Pestana, q: string): Tarjeta[] {
  const palabras = lee(q);
  if (palabras.length === 0) return [];
  return familiasDe(pestana)
    .flatMap((f) => {
      const familia = pela(`${f.t} ${f.kw}`);
      return f.items.filter((item) => coincide(palabras, familia, item));
    })
    .slice(0, MAXIMO);
}

/** The same cards with those first that answer by themselves, and not because their family does. */
export function lasSuyasPrimero(tarjetas: readonly Tarjeta[], q: string): Tarjeta[] {
  const palabras = lee(q);
  const [suyas, demas] = [true, false].map((si) => tarjetas.filter((t) => coincide(palabras, '', t) === si));
  return [...suyas!, ...demas!];
}
