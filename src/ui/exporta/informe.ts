import type { FormatoTexto, Informe } from '../../core/documento/contenido';
import type { Region } from '../../core/documento/tipos';
import { nombreDe } from './nombres';

let actual: Informe = { formato: 'html', omitidas: [], sinDibujo: [] };

export function nuevoInforme(formato: FormatoTexto): void {
  actual = { formato, omitidas: [], sinDibujo: [] };
}

/** Of the last export to text. */
export const ultimoInforme = (): Informe => actual;

export const apunta = (clave: 'omitidas' | 'sinDibujo', r: Region): void => void actual[clave].push(nombreDe(r));

const DONDE: Readonly<Record<string, string>> = {
  latex: 'el LaTeX',
  html: 'la página web',
  taller: 'el taller',
  md: 'el Markdown',
};

const NOMBRES = 3;

const cuenta = (n: number, una: string, varias: string): string[] =>
  n === 0 ? [] : [n === 1 ? `1 ${una}` : `${n} ${varias}`];

/** Tells which regions an export left out, or wrote without their picture; empty when nothing is missing. */
export function avisoOmitidas(
  informe: Pick<Informe, 'omitidas' | 'sinDibujo'> & { formato: string } = actual,
  donde = DONDE[informe.formato] ?? 'la exportación',
): string {
  const { omitidas, sinDibujo } = informe;
  const cuentas = [
    ...cuenta(omitidas.length, 'región no salió', 'regiones no salieron'),
    ...cuenta(sinDibujo.length, 'salió sin su dibujo', 'salieron sin su dibujo'),
  ];
  if (cuentas.length === 0) return '';
  const nombres = [...new Set([...omitidas, ...sinDibujo])];
  const lista = nombres.slice(0, NOMBRES).join(', ') + (nombres.length > NOMBRES ? '…' : '');
  return `${cuentas.join(' y ')} en ${donde} (${lista}): en su lugar va un rótulo. Para llevarlas tal como se ven, usa «PDF fiel».`;
}
