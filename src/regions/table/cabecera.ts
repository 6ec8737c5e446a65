import { el } from '../../kits/dom';
import { comoSeDice } from '../../math/curvas/plot-comando/parentesis';
import { enlaza } from '../base';
import { boton, icono, terminaConTecla } from '../base/piezas';
import { columnaExportada } from './datos';
import { type ColumnaPantalla, type PantallaTabla, rotula } from './pantalla';
import type { TableRegion } from './region';
import type { Columna, DatosTabla } from './tipos';

/** What an empty field for an expression suggests. */
export const ejemplo = ({ variable }: Pick<DatosTabla, 'variable'>): string => `expresión en ${variable}`;

/** Tab goes on from field to field; the buttons and warnings between them are reached backwards. */
function alTeclear(ev: KeyboardEvent): void {
  const campo = ev.currentTarget as HTMLInputElement;
  const campos = [...campo.closest('thead')!.querySelectorAll('input')];
  const siguiente = ev.key === 'Tab' && !ev.shiftKey ? campos[campos.indexOf(campo) + 1] : undefined;
  if (!siguiente) {
    terminaConTecla(ev);
    return;
  }
  ev.preventDefault();
  siguiente.focus();
  siguiente.select();
}

function entrada(r: TableRegion, j: number, parte: keyof Columna, props: Record<string, string>): HTMLInputElement {
  const campo = el('input', {
    type: 'text',
    spellcheck: 'false',
    autocomplete: 'off',
    onkeydown: alTeclear,
    ...props,
  });
  return enlaza(r, campo, {
    texto: () => r.ahora.columns[j]?.[parte] ?? '',
    toma: (texto) => r.tomaColumna(j, { [parte]: parte === 'expr' ? comoSeDice(texto) : texto }),
  });
}

function columna(r: TableRegion, j: number): ColumnaPantalla {
  const n = j + 1;
  const titulo = entrada(r, j, 'head', {
    'aria-label': `Encabezado de la columna ${n}`,
    placeholder: 'título',
    autocapitalize: 'sentences',
    class: 'torv-tb-titulo',
  });
  const expr = entrada(r, j, 'expr', {
    'aria-label': `Expresión de la columna ${n}`,
    placeholder: ejemplo(r.ahora),
  });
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
export function construyeCabecera(r: TableRegion, p: PantallaTabla): void {
  p.columnas = r.ahora.columns.map((_, j) => columna(r, j));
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
}

/** Shows which column the sheet reads. */
export function marcaExport(t: DatosTabla, p: PantallaTabla): void {
  const cual = t.name ? columnaExportada(t) : -1;
  for (const [j, { marca }] of p.columnas.entries()) {
    marca.hidden = j !== cual;
    rotula(marca, `Esta columna se exporta como el vector «${t.name}»`);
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
