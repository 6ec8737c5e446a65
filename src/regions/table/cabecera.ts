import { el } from '../../kits/dom';
import { columnaExportada } from './datos';
import { boton, type ColumnaPantalla, icono, type PantallaTabla, rotula, terminaConTecla } from './pantalla';
import type { RegionTabla } from './tipos';

const entrada = (props: Record<string, string | ((ev: never) => void)>): HTMLInputElement =>
  el('input', { type: 'text', spellcheck: 'false', autocomplete: 'off', onkeydown: terminaConTecla, ...props });

const ejemplo = (r: RegionTabla): string => `expresión en ${r.variable}`;

function columna(r: RegionTabla, j: number): ColumnaPantalla {
  const n = j + 1;
  const col = r.columns[j]!;
  const titulo = entrada({
    'aria-label': `Encabezado de la columna ${n}`,
    placeholder: 'título',
    oninput: () => {
      r.columns[j]!.head = titulo.value;
    },
    onchange: () => r.confirmar(),
  });
  const expr = entrada({
    'aria-label': `Expresión de la columna ${n}`,
    placeholder: ejemplo(r),
    autocapitalize: 'off',
    autocorrect: 'off',
    oninput: () => {
      r.columns[j]!.expr = expr.value;
      r.vivo();
    },
    onchange: () => r.confirmar(),
  });
  titulo.value = col.head;
  expr.value = col.expr;
  const unidad = el('span', { class: 'torv-tb-unidad' });
  const marca = el(
    'span',
    { class: 'torv-tb-marca', role: 'img', hidden: true },
    icono('fa-solid fa-arrow-up-from-bracket'),
  );
  const quita = boton('fa-solid fa-xmark', 'Quitar esta columna', () => r.quitaColumna(j));
  quita.classList.add('torv-tb-quita', 'torv-no-imprime');
  const aviso = el(
    'span',
    { class: 'torv-tb-aviso', role: 'img', tabindex: 0, hidden: true },
    icono('fa-solid fa-triangle-exclamation'),
  );
  const th = el('th', { scope: 'col' }, el('div', null, titulo, unidad, marca, quita));
  return { th, titulo, unidad, marca, expr, aviso };
}

/** Makes the two header rows for the columns that there are now: titles, then expressions. */
export function construyeCabecera(r: RegionTabla, p: PantallaTabla): void {
  p.columnas = r.columns.map((_, j) => columna(r, j));
  p.cabeza.replaceChildren(
    el(
      'tr',
      null,
      p.columnas.map((c) => c.th),
    ),
    el(
      'tr',
      { class: 'torv-tb-expr' },
      p.columnas.map((c) => el('td', null, el('div', null, c.expr, c.aviso))),
    ),
  );
  marcaExport(r, p);
}

/** Writes titles and expressions into their fields, except into the one that is being typed in. */
export function refrescaCabecera(r: RegionTabla, p: PantallaTabla): void {
  for (const [j, c] of p.columnas.entries()) {
    const { head, expr } = r.columns[j]!;
    if (c.titulo !== document.activeElement) c.titulo.value = head;
    if (c.expr !== document.activeElement) c.expr.value = expr;
  }
}

export function ponVariable(r: RegionTabla, p: PantallaTabla): void {
  for (const { expr } of p.columnas) expr.placeholder = ejemplo(r);
}

export function marcaExport(r: RegionTabla, p: PantallaTabla): void {
  const cual = r.name ? columnaExportada(r) : -1;
  for (const [j, { marca }] of p.columnas.entries()) {
    marca.hidden = j !== cual;
    rotula(marca, `Esta columna se exporta como el vector «${r.name}»`);
  }
  p.exporta.setAttribute('aria-pressed', String(cual >= 0));
}

/** Tells the column whose title or expression had the focus last, while the focus stays in the table. */
export function sigueColumna(cuerpo: HTMLElement, { caja, barra }: PantallaTabla): () => number | null {
  let escrita: number | null = null;
  caja.addEventListener('focusin', ({ target }) => {
    const celda = target instanceof Element ? target.closest('th, td') : null;
    if (celda instanceof HTMLTableCellElement) escrita = celda.cellIndex;
  });
  barra.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLInputElement) escrita = null;
  });
  cuerpo.addEventListener('focusout', ({ relatedTarget }) => {
    if (!(relatedTarget instanceof Node && cuerpo.contains(relatedTarget))) escrita = null;
  });
  return () => escrita;
}
