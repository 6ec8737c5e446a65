import { textoHasta } from '../../core/hoja';
import type { Columna, DatosTabla } from './tipos';

/** Named looks, in menu order; the first is the one of a table without a valid one. */
export const ESTILOS: readonly { id: string; nombre: string }[] = [
  { id: 'lineas', nombre: 'Líneas finas' },
  { id: 'cientifica', nombre: 'Científica (tres líneas)' },
  { id: 'rejilla', nombre: 'Cuadrícula' },
  { id: 'franjas', nombre: 'Filas alternas' },
  { id: 'color', nombre: 'Encabezado de color' },
  { id: 'limpia', nombre: 'Sin líneas' },
];

const estiloValido = (id: unknown): string => (ESTILOS.find((e) => e.id === id) ?? ESTILOS[0]!).id;

const numero = (v: unknown): number =>
  typeof v === 'string' && v.trim() === '' ? Number.NaN : Number(v ?? Number.NaN);

function finito(v: unknown, defecto: number): number {
  const n = numero(v);
  return Number.isFinite(n) ? n : defecto;
}

type Avisa = (texto: string) => void;

/** Characters of a name, of an expression, and of a list of values. */
const TOPES = { nombre: 200, expr: 5000, valores: 100_000 };

function columnas(v: unknown, variable: string, avisa: Avisa): Columna[] {
  const lista = (Array.isArray(v) ? v : []).map((c) => ({
    head: textoHasta(c?.head, TOPES.expr, 'el título de una columna', avisa),
    expr: textoHasta(c?.expr, TOPES.expr, 'la columna de una tabla', avisa),
  }));
  if (lista.length > 0) return lista;
  return [
    { head: variable, expr: variable },
    { head: 'y', expr: '' },
  ];
}

const anchosValidos = (v: unknown): number[] =>
  (Array.isArray(v) ? v : []).map(Number).filter((n) => Number.isFinite(n) && n > 0);

function indiceExport(v: unknown): number | null {
  const n = numero(v);
  return Number.isInteger(n) && n >= 0 ? n : null;
}

/** Far more than a table made in class has; thousands would stop the page. */
const MAX_COLUMNAS = 100;

function todas(v: unknown, avisa: (texto: string) => void): unknown {
  if (!Array.isArray(v) || v.length <= MAX_COLUMNAS) return v;
  avisa(`una tabla tenía ${v.length} columnas y se admiten ${MAX_COLUMNAS}`);
  return v.slice(0, MAX_COLUMNAS);
}

/** A table's own keys, complete and of the right kinds, from any record; `avisa` takes what was cut. */
export function normaliza(
  r: Readonly<Record<string, unknown>>,
  avisa: (texto: string) => void = () => undefined,
): DatosTabla {
  const variable = textoHasta(r.variable, TOPES.nombre, 'la variable de una tabla', avisa) || 'x';
  const step = finito(r.step, 1);
  return {
    name: textoHasta(r.name, TOPES.nombre, 'el nombre de una tabla', avisa),
    variable,
    from: finito(r.from, 0),
    to: finito(r.to, 5),
    step: step > 0 ? step : 1,
    values: textoHasta(r.values, TOPES.valores, 'la lista de valores de una tabla', avisa),
    columns: columnas(todas(r.columns, avisa), variable, avisa),
    exportCol: indiceExport(r.exportCol),
    estilo: estiloValido(r.estilo),
    anchos: anchosValidos(r.anchos),
    fija: r.fija !== false,
    editorPlegado: Boolean(r.editorPlegado),
  };
}

/** Width of a new table, in px. */
export const anchoInicial = (columnas: number): number => Math.min(620, 380 + 150 * Math.max(0, columnas - 2));

/** The column that is exported: the chosen one, or the last. */
export const columnaExportada = ({ exportCol, columns }: Pick<DatosTabla, 'exportCol' | 'columns'>): number =>
  exportCol !== null && exportCol < columns.length ? exportCol : columns.length - 1;

export const tituloDe = ({ head, expr }: Columna): string => head || expr;

/** What changes with another variable: the column that shows the variable itself goes on showing it. */
export function conVariable({ variable: vieja, columns }: DatosTabla, variable: string): Partial<DatosTabla> {
  const sigue = (t: string): string => (t.trim() === vieja ? variable : t);
  return {
    variable,
    columns: columns.map((c) => (c.expr.trim() === vieja ? { head: sigue(c.head), expr: variable } : c)),
  };
}

type Columnas = Pick<DatosTabla, 'name' | 'exportCol' | 'columns'>;

/** What changes with an empty column at a place. Under the table's name the sheet goes on reading the same column. */
export function conColumna(t: Columnas, j: number): Partial<DatosTabla> {
  const columns = t.columns.toSpliced(j, 0, { head: '', expr: '' });
  const exportada = columnaExportada(t);
  return { columns, anchos: [], ...(t.name && { exportCol: exportada + Number(j <= exportada) }) };
}

/** What changes without a column. When it was the one that the sheet read, its neighbour takes its place. */
export function sinColumna({ exportCol: antes, columns: todas }: Columnas, j: number): Partial<DatosTabla> {
  const columns = todas.toSpliced(j, 1);
  const lugar = antes !== null && antes > j ? antes - 1 : antes;
  const exportCol = lugar !== null && lugar >= columns.length ? null : lugar;
  return { columns, anchos: [], ...(exportCol !== antes && { exportCol }) };
}
