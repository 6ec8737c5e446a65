import { formulaDe, type Sitio } from '../../definiciones/sitio';

const CON_COMA = /\d\{,\}\d/;
const CON_PUNTO = /(?<![\d.])(?:0\.\d+|\d+\.(?:\d{1,2}|\d{4,}))(?![\d.])/;

/** The signs with which the formulas of a sheet write their decimals: 9,81 and 9.81. A number like 1.250 shows none. */
export function signosDecimales(sitio: Sitio): { coma: boolean; punto: boolean } {
  const escritas = [...sitio.doc.graph.nodes.keys()].flatMap((id) => formulaDe(id, sitio) ?? []);
  return { coma: escritas.some((l) => CON_COMA.test(l)), punto: escritas.some((l) => CON_PUNTO.test(l)) };
}
