import type { ApiPanel } from '../../core/paneles';
import {
  type AreaFormulas,
  type FamiliaPlantillas,
  type FamiliaSimbolos,
  FORMULA_BANK,
  type Par,
  SYMBOL_FAMILIES,
  TEMPLATE_FAMILIES,
} from '../../datos/simbolos';
import { el, vacio } from '../../kits/dom';
import { pistaHuecos } from '../huecos';
import { ayuda, coincide } from './ayuda';
import { cara } from './cara';
import { familiaPerezosa } from './secciones';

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
      onclick: () => void api.insertar(latex),
    },
    cara(latex),
  );
}

/** Families of symbols or, wide, of templates. A press writes where the user is typing. */
export function pintaFamilias(
  host: HTMLElement,
  api: ApiPanel,
  familias: readonly (FamiliaSimbolos | FamiliaPlantillas)[],
  anchas: boolean,
): void {
  const q = api.consulta();
  let primera = true;
  for (const fam of familias) {
    const items = (fam.items as readonly (string | Par)[]).filter((item) => coincide(q, fam, ...comoPar(item)));
    if (items.length === 0) continue;
    familiaPerezosa(host, fam.t, fam.ic, items.length, Boolean(q) || primera, (body) => {
      const rejilla = el('div', { class: ['torv-cartas', anchas && 'son-anchas'] });
      rejilla.append(...items.map((item) => tecla(api, item)));
      body.append(rejilla);
    });
    primera = false;
  }
  if (primera) vacio(host, q ? `Nada coincide con «${q}».` : 'El catálogo no está cargado.');
}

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
  const titulo = area.t.replace(/^[^\p{L}\p{N}]+/u, '');
  return cartaFormula(nombre, latex, {
    tip: `${nombre}\n${titulo} · entra como región de la hoja.\n${DEFINE}`,
    aria: `Insertar la fórmula ${nombre}`,
    run: () => void api.formula(latex, nombre),
  });
}

const areaDe = (id: string): AreaFormulas | undefined =>
  Object.hasOwn(FORMULA_BANK, id) ? FORMULA_BANK[id as keyof typeof FORMULA_BANK] : undefined;

/** The bank of formulas, or some of its areas. A press adds a formula to the sheet. Answers whether any was shown. */
export function pintaBanco(
  host: HTMLElement,
  api: ApiPanel,
  areas: readonly string[] = Object.keys(FORMULA_BANK),
): boolean {
  const q = api.consulta();
  let hay = false;
  for (const area of areas.map(areaDe)) {
    const items = area?.items.filter(([nombre, latex]) => coincide(q, area, latex, nombre)) ?? [];
    if (!area || items.length === 0) continue;
    familiaPerezosa(host, area.t, null, items.length, Boolean(q) || !hay, (body) =>
      body.append(...items.map((item) => formula(api, area, item))),
    );
    hay = true;
  }
  return hay;
}

export const pintaSimbolos = (host: HTMLElement, api: ApiPanel): void =>
  pintaFamilias(host, api, SYMBOL_FAMILIES, false);

export const pintaPlantillas = (host: HTMLElement, api: ApiPanel): void =>
  pintaFamilias(host, api, TEMPLATE_FAMILIES, true);

export function pintaFormulas(host: HTMLElement, api: ApiPanel): void {
  if (pintaBanco(host, api)) return;
  const q = api.consulta();
  vacio(host, q ? `Ninguna fórmula coincide con «${q}».` : 'El banco de fórmulas no está cargado.');
}
