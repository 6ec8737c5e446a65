import type { Region } from '../../core/documento/tipos';
import type { HojaCalcRegion } from './region';

interface Lugar {
  hoja: string;
  rango: string;
}

const esDe = (r: HojaCalcRegion, g: Region): boolean => g.type === 'grafico' && g.data.fuente === r.id;

/** The charts that draw this spreadsheet, and where their data stand. */
const graficosDe = (r: HojaCalcRegion): Region[] => [...r.doc.regions.values()].filter((g) => esDe(r, g));

/** Lets the charts of a spreadsheet follow their data, within the step that moved these. Null leaves a chart as it is. */
export function sigueCambio(r: HojaCalcRegion, cambia: (hoja: string, rango: string) => Lugar | null): void {
  for (const g of graficosDe(r)) {
    const [hoja, rango] = [String(g.data.hoja ?? ''), String(g.data.rango ?? '')];
    const nuevo = cambia(hoja, rango);
    if (nuevo && (nuevo.hoja !== hoja || nuevo.rango !== rango)) g.commit({ ...nuevo }, 'Datos del gráfico');
  }
}
