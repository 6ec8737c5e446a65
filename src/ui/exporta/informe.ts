/*
 * Keeps one module-wide record of what an export to text lost, and words it as a notice.
 * `nuevoInforme` has to run before an export writes its notes through `apunta` and `apuntaParte`;
 * `avisoOmitidas` then reads the same record unless it is handed another. Notes hold names, not
 * regions, so later changes to a region do not reach them.
 */
import type { FormatoTexto, Informe } from '../../core/documento/contenido';
import type { Region } from '../../core/documento/tipos';
import { nombreDe } from './nombres';

let actual: Informe & { partes: string[] } = { formato: 'html', omitidas: [], sinDibujo: [], partes: [] };

export function nuevoInforme(formato: FormatoTexto): void {
  // Replaced, not emptied: whoever still holds the result of an earlier `ultimoInforme` keeps that
  // record unchanged.
  actual = { formato, omitidas: [], sinDibujo: [], partes: [] };
}

/** Of the last export to text. */
export const ultimoInforme = (): Informe => actual;

export const apunta = (clave: 'omitidas' | 'sinDibujo', r: Region): void => void actual[clave].push(nombreDe(r));

/** `que`: what of the region went, or what it lacks. */
export function apuntaParte(r: Region, que: string): void {
  const dicho = `${nombreDe(r)} (${que})`;
  // Compared as written, so two regions with the same name and the same lack are told once.
  if (!actual.partes.includes(dicho)) actual.partes.push(dicho);
}

const DONDE: Readonly<Record<string, string>> = {
  latex: 'el LaTeX',
  html: 'la página web',
  taller: 'el taller',
  md: 'el Markdown',
};

const NOMBRES = 3;

const cuenta = (n: number, una: string, varias: string): string[] =>
  n === 0 ? [] : [n === 1 ? `1 ${una}` : `${n} ${varias}`];

/**
 * Four names give the first three and an ellipsis; three are all written out.
 */
const varias = (nombres: readonly string[]): string =>
  nombres.slice(0, NOMBRES).join(', ') + (nombres.length > NOMBRES ? '…' : '');

const CONSEJO = 'usa «PDF fiel».';

/** Tells which regions an export left out, or wrote without their picture or only in part; empty when nothing is missing. */
export function avisoOmitidas(
  informe: Pick<Informe, 'omitidas' | 'sinDibujo' | 'partes'> & { formato: string } = actual,
  donde = DONDE[informe.formato] ?? 'la exportación',
): string {
  const { omitidas, sinDibujo, partes = [] } = informe;
  const cuentas = [
    ...cuenta(omitidas.length, 'región no salió', 'regiones no salieron'),
    ...cuenta(sinDibujo.length, 'salió sin su dibujo', 'salieron sin su dibujo'),
  ];
  const enParte = partes.length ? `No va todo en ${donde}: ${varias(partes)}.` : '';
  if (cuentas.length === 0) return enParte && `${enParte} Para llevarlo tal como se ve, ${CONSEJO}`;
  // A region in both lists is counted in both but named once.
  const lista = varias([...new Set([...omitidas, ...sinDibujo])]);
  const faltan = `${cuentas.join(' y ')} en ${donde} (${lista}): en su lugar va un rótulo. Para llevarlas tal como se ven, ${CONSEJO}`;
  return [faltan, enParte].filter(Boolean).join(' ');
}
