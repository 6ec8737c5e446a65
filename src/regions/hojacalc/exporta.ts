/*
 * Writes the visible sheet as HTML, LaTeX or Markdown text, and tells what a format has to leave
 * out. The three writers start from the same cut view of the sheet, fill short rows up to its
 * width and escape the text in their own way. Without a workbook they give an empty string. The
 * limits used for cutting are also those that quedaFuera reports, so the two must change together.
 */
import type { FormatoTexto } from '../../core/documento/contenido';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { escapaXml } from '../../kits/dom';
import { escrita, TOPES_VISTA, type Vista, vista } from '../../math/hojacalc/libro/vista';
import type { HojaCalcRegion } from './region';

const vistaDe = (r: HojaCalcRegion, sinCalculos = false): Vista | null =>
  r.data.libro ? vista(r.hoja(), undefined, undefined, sinCalculos) : null;

const enlacesDe = (r: HojaCalcRegion): string =>
  r.data.enlaces.map(({ nombre, rango, unidad }) => `${nombre} ← ${rango}${unidad ? ` (${unidad})` : ''}`).join(' · ');

const ESTILO = {
  titulo: 'font-weight:600;margin:0 0 4px',
  tabla: 'border-collapse:collapse;font-family:monospace;font-size:13px',
  celda: 'border:1px solid #bbb;padding:2px 6px',
  nota: 'color:#666;font-size:12px;margin:4px 0 0',
  hueco: ';min-width:4.5em',
};

/** `taller`: cells with a formula are left to who gets it. */
export function exportHTML(r: HojaCalcRegion, { taller = false } = {}): string {
  const v = vistaDe(r, taller);
  if (!v) return '';
  const filas = v.filas.map((fila) => {
    // Runs over the width of the view and not of the row, so short rows get their missing cells.
    // Cells are text here, so a "0" is not taken for empty.
    const celdas = Array.from({ length: v.nc }, (_, c) =>
      fila[c]
        ? `<td style="${ESTILO.celda}">${escapaXml(fila[c])}</td>`
        : // an empty row keeps its height, and a pupil writes there
          `<td style="${ESTILO.celda}${taller ? ESTILO.hueco : ''}">&nbsp;</td>`,
    );
    return `<tr>${celdas.join('')}</tr>`;
  });
  const nota = (texto: string): string => `<p style="${ESTILO.nota}">${escapaXml(texto)}</p>`;
  const enlaces = enlacesDe(r);
  return [
    '<div class="reg hojacalc">',
    `<p style="${ESTILO.titulo}">${escapaXml(r.nombreDe())} · ${escapaXml(r.hoja().nombre)}</p>`,
    `<table style="${ESTILO.tabla}">${filas.join('')}</table>`,
    v.recortada ? nota(`(se muestran las primeras ${v.nf} filas y ${v.nc} columnas)`) : '',
    enlaces && !taller ? nota(`Enlaces: ${enlaces}`) : '',
    '</div>',
  ].join('');
}

/**
 * Narrows the view further for LaTeX. quedaFuera reads this same object, so its report matches
 * what exportLatex cuts.
 */
const LATEX = { filas: 30, cols: 8 };

export function exportLatex(r: HojaCalcRegion): string {
  const v = vistaDe(r);
  if (!v || v.nc === 0) return '';
  const n = Math.min(v.nc, LATEX.cols);
  const filas = v.filas.slice(0, LATEX.filas).map((fila) => {
    const celdas = Array.from({ length: n }, (_, c) => texEscapa(fila[c] ?? ''));
    // After a line break, an opening bracket or an asterisk would be taken for its option.
    return `${/^[[*]/.test(celdas[0]!) ? '{}' : ''}${celdas.join(' & ')} \\\\`;
  });
  return [
    `\\par\\noindent\\textbf{${texEscapa(r.nombreDe())}}\\par`,
    `\\begin{tabular}{${'l'.repeat(n)}}`,
    '\\hline',
    ...filas,
    '\\hline',
    '\\end{tabular}\\par',
    '',
  ].join('\n');
}

/**
 * A bare bar would end the cell and a line break the row. "a|b", a break and "c" come out as "a\|b
 * c", with a run of breaks as one space.
 */
const enMarkdown = (texto: string): string => texto.replaceAll('|', '\\|').replace(/[\r\n]+/g, ' ');

export function exportMarkdown(r: HojaCalcRegion): string {
  const v = vistaDe(r);
  if (!v || v.nc === 0) return '';
  const linea = (fila: readonly string[]): string =>
    `| ${Array.from({ length: v.nc }, (_, c) => enMarkdown(fila[c] ?? '')).join(' | ')} |`;
  // A Markdown table needs a heading, so the first row of the sheet serves as one. If there are no
  // rows, the default still gives a heading line of blank cells.
  const [cabecera = [], ...resto] = v.filas;
  const enlaces = enlacesDe(r);
  return [
    `**${enMarkdown(r.nombreDe())}**\n`,
    linea(cabecera),
    `|${' --- |'.repeat(v.nc)}`,
    ...resto.map(linea),
    ...(v.recortada ? [`\n*(primeras ${v.nf} filas y ${v.nc} columnas)*`] : []),
    ...(enlaces ? [`\nEnlaces: ${enlaces}`] : []),
  ].join('\n');
}

/** The rows, columns and sheets that a format has no room for. */
export function quedaFuera(r: HojaCalcRegion, formato: FormatoTexto): string[] {
  const topes = formato === 'latex' ? LATEX : TOPES_VISTA;
  const { filas, cols } = escrita(r.hoja());
  // Sheets with nothing written are not counted, so blank ones cause no warning. A sheet of 45
  // rows and 5 columns in LaTeX gives "30 de 45 filas" and no word on columns.
  const hojas = r.data.libro?.hojas.filter((h) => escrita(h).filas > 0) ?? [];
  return [
    ...(filas > topes.filas ? [`${topes.filas} de ${filas} filas`] : []),
    ...(cols > topes.cols ? [`${topes.cols} de ${cols} columnas`] : []),
    ...(hojas.length > 1 ? [`solo «${r.hoja().nombre}» de sus ${hojas.length} hojas`] : []),
  ];
}
