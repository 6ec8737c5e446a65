/*
 * Paints the symbol, template and formula catalogues as families of cards, filtered by the panel's
 * current query. Symbols and templates share one painter and are inserted where the user types,
 * while a formula of the bank goes to the sheet through api.formula. Templates and the bank are
 * read from TORV at each painting; if they are absent, the panel is painted again when they
 * arrive. Other panels reuse the formula card and chosen areas of the bank.
 */
import type { ApiPanel } from '../../core/paneles';
import {
  type AreaFormulas,
  type FamiliaPlantillas,
  type FamiliaSimbolos,
  type Par,
  SYMBOL_FAMILIES,
} from '../../datos/simbolos';
import { el, vacio } from '../../kits/dom';
import { TORV } from '../../torv';
import { pistaHuecos } from '../huecos';
import { ayuda, coincide } from './ayuda';
import { cara } from './cara';
import { alLlegar } from './llegada';
import { familiaPerezosa } from './secciones';

/**
 * A pair is stored with its name first, but the search and the card take the LaTeX first, so the
 * order is swapped here. A bare string has no label.
 */
const comoPar = (item: string | Par): [latex: string, rotulo?: string] =>
  typeof item === 'string' ? [item] : [item[1], item[0]];

function tecla(api: ApiPanel, item: string | Par): HTMLElement {
  const [latex, rotulo] = comoPar(item);
  const { titulo, aria } = ayuda(latex, rotulo);
  return el(
    'button',
    {
      type: 'button',
      class: 'torv-carta',
      'aria-label': aria,
      dataset: { tip: titulo + pistaHuecos(latex) },
      // The LaTeX goes in with its slot marks; only the face of the card shows them as squares.
      onclick: () => void api.insertar(latex),
    },
    cara(latex),
  );
}

/** Families of symbols or, wide, of templates. A press writes where the user is typing. */
function pintaFamilias(
  host: HTMLElement,
  api: ApiPanel,
  familias: readonly (FamiliaSimbolos | FamiliaPlantillas)[],
  anchas: boolean,
): void {
  const q = api.consulta();
  let primera = true;
  for (const fam of familias) {
    // Families whose cards are all filtered out are skipped, so no heading stands without cards.
    const items = (fam.items as readonly (string | Par)[]).filter((item) => coincide(q, fam, ...comoPar(item)));
    if (items.length === 0) continue;
    familiaPerezosa(host, fam.t, fam.ic, items.length, Boolean(q) || primera, (body) => {
      const rejilla = el('div', { class: ['torv-cartas', anchas && 'son-anchas'] });
      rejilla.append(...items.map((item) => tecla(api, item)));
      body.append(rejilla);
    });
    // Cleared only after a family with cards, so the flag still being true after the loop means
    // that nothing was painted.
    primera = false;
  }
  if (primera) vacio(host, q ? `Nada coincide con «${q}».` : 'El catálogo no está cargado.');
}

export type AreaBanco = keyof NonNullable<typeof TORV.FORMULA_BANK>;

const DEFINE =
  'Las letras quedan escritas: defínelas más arriba («v_0 := 20 m/s») y cámbiale el «=» por «:=» para que la hoja dé el número.';

/** A card of a list: what it is called and, typeset, what it writes. */
export function cartaFormula(
  nombre: string,
  latex: string,
  o: { tip: string; aria: string; run(): void },
): HTMLElement {
  return el(
    'button',
    { type: 'button', class: 'torv-formula', 'aria-label': o.aria, dataset: { tip: o.tip }, onclick: o.run },
    el('span', null, nombre),
    cara(latex, { ancha: true }),
  );
}

function formula(api: ApiPanel, area: AreaFormulas, [nombre, latex]: Par): HTMLElement {
  // Drops whatever stands before the first letter or digit of the area's title: «★ Ondas» becomes
  // «Ondas».
  const titulo = area.t.replace(/^[^\p{L}\p{N}]+/u, '');
  return cartaFormula(nombre, latex, {
    tip: `${nombre}\n${titulo} · entra como región de la hoja.\n${DEFINE}`,
    aria: `Insertar la fórmula ${nombre}`,
    run: () => void api.formula(latex, nombre),
  });
}

/**
 * The bank of formulas, or some of its areas. A press adds a formula to the sheet. Answers whether any was shown, or may
 * be: while the bank is on its way, its arrival paints the whole panel anew.
 */
export function pintaBanco(
  host: HTMLElement,
  api: ApiPanel,
  panel: (host: HTMLElement, api: ApiPanel) => void,
  areas?: readonly AreaBanco[],
): boolean {
  const { FORMULA_BANK: banco } = TORV;
  if (!banco) {
    // The caller's own painter is run on arrival, because alLlegar empties the host and the other
    // sections of the panel would be lost otherwise.
    alLlegar('FORMULA_BANK', host, () => panel(host, api));
    return true;
  }
  const q = api.consulta();
  let hay = false;
  // Chosen areas keep the order of the caller's list; without a list all areas come in the order
  // of the bank.
  for (const area of areas ? areas.map((id): AreaFormulas => banco[id]) : Object.values(banco)) {
    const items = area.items.filter(([nombre, latex]) => coincide(q, area, latex, nombre));
    if (items.length === 0) continue;
    familiaPerezosa(host, area.t, null, items.length, Boolean(q) || !hay, (body) =>
      body.append(...items.map((item) => formula(api, area, item))),
    );
    hay = true;
  }
  return hay;
}

export const pintaSimbolos = (host: HTMLElement, api: ApiPanel): void =>
  pintaFamilias(host, api, SYMBOL_FAMILIES, false);

export function pintaPlantillas(host: HTMLElement, api: ApiPanel): void {
  const { TEMPLATE_FAMILIES: familias } = TORV;
  // Once the families have come, the painter calls itself and takes the first branch, reading the
  // query as it is by then.
  if (familias) pintaFamilias(host, api, familias, true);
  else alLlegar('TEMPLATE_FAMILIES', host, () => pintaPlantillas(host, api));
}

export function pintaFormulas(host: HTMLElement, api: ApiPanel): void {
  // While the bank is on its way the answer is true as well, so no message is shown too early.
  if (pintaBanco(host, api, pintaFormulas)) return;
  const q = api.consulta();
  vacio(host, q ? `Ninguna fórmula coincide con «${q}».` : 'El banco de fórmulas no está cargado.');
}
