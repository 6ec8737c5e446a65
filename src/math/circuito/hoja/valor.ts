import { evaluaSeguro } from '../../../core/evaluador/seguro';
import { unitLatex } from '../../../core/unidades/formato';
import { isUnit } from '../../../core/unidades/registro';
import { latexDe, lee } from '../../formulas/lectura-llana';
import { numTex } from '../../vectores/hoja/piezas';
import type { Convenio, ModeloCircuito, PapelPieza, Pieza, TipoPieza, Valores } from '../comun/tipos';
import { papel } from '../solucion/papel';
import { comoComplejo, type Forma, forma, type Valor } from '../tarjeta-pieza/forma';
import { normaliza } from '../valor/normaliza';

/** Looks like an i, and the sheet never takes it for a variable. */
const IU = '\\imaginaryI ';

/** Writes every imaginary unit of a formula so that no variable of the sheet can be taken for it. Names keep their letters. */
export const conIu = (tex: string): string =>
  tex.replace(/([_^]\{[A-Za-z\d]*\}|[_^][A-Za-z\d])|(?<![A-Za-z\\])[ij](?![A-Za-z])/g, (_, sub?: string) => sub ?? IU);

function deForma(f: Forma): string {
  const unidad = unitLatex(f.prefijo + f.unidad);
  switch (f.forma) {
    case 'simple':
      return numTex(f.numero) + unidad;
    case 'fasor':
      return `${numTex(f.modulo)}${unidad}\\angle ${numTex(f.angulo)}\\degree`;
    case 'rect': {
      const im = `${Math.abs(f.im) === 1 ? '' : numTex(Math.abs(f.im))}i`;
      const signo = f.im < 0 ? '-' : f.re === 0 ? '' : '+';
      return `\\left(${f.re === 0 ? '' : numTex(f.re)}${signo}${im}\\right)${unidad}`;
    }
  }
}

/** A part's value as a formula of the sheet, read as the circuit reads it: «4k7» is 4.7 kΩ. */
export function valorTex(valor: string, tipo: TipoPieza | undefined, convenio: Convenio): string {
  const { texto } = normaliza(valor.trim(), { tipo, convenio });
  const f = forma(texto);
  return f ? deForma(f) : (conUnidad(texto) ?? latexDe(texto, []) ?? texto);
}

/** «1000 rad/s», which would be set as a fraction. */
function conUnidad(texto: string): string | null {
  const [, n, unidad] = /^([\d.]+) *(\p{L}+\/\p{L}+)$/u.exec(texto) ?? [];
  return n && unidad?.split('/').every(isUnit) ? numTex(Number(n)) + unitLatex(unidad) : null;
}

const valorSolo = (texto: string): Valor | null => {
  try {
    const st = lee(normaliza(texto).texto);
    return 'expr' in st && st.expr ? comoComplejo(evaluaSeguro(st.expr, null)) : null;
  } catch {
    return null;
  }
};

/** The angular frequency of a circuit, when it needs no name of the sheet. */
export const omegaDe = ({ analisis: { w } }: ModeloCircuito): number => valorSolo(w)?.re ?? Number.NaN;

/** What a part's value is measured in; null when only the sheet could tell. */
export function papelDe(p: Pieza, valores: Valores): PapelPieza | null {
  const suyo = valores[p.id]?.papel;
  if (suyo) return suyo;
  const v = valorSolo(p.valor);
  const leido = v && papel(p.tipo, v.dim);
  return leido && 'papel' in leido ? leido.papel : null;
}
