import { num } from '../../../formulas/texfmt/numero';
import type { Exito } from '../tipos';

const MUCHAS = 4;
/** √2, ln 5, 12·sen(7π/36): nobody sees how much that is. */
const SIN_CIFRAS = /(?:sqrt|cbrt|root|ln|log|exp|pi|\be\b|a?(?:sin|cos|tan))/;

type Escribe = (x: number, cifras: number) => string;
/** As in the engine's own texts. */
const conPunto: Escribe = (x, cifras) => String(Number(x.toPrecision(cifras)));

/** A period in radians that is a whole number of degrees belongs to an angle; that of sen(πx) = 0 does not. */
function enGrados(valor: number, vuelta: number, escribe: Escribe): string {
  const periodo = Number(((vuelta * 180) / Math.PI).toFixed(6));
  const grados = escribe((valor * 180) / Math.PI, 6);
  return Number.isInteger(periodo) ? ` = ${grados === '0' ? '' : `${grados}° + `}${periodo}° n` : '';
}

/** What stands behind each solution: nothing where its figures are to be seen. An angle is told in degrees too. */
function detras(r: Exito, variable: string, escribe: Escribe, casi: string, esAngulo: boolean): string[] {
  return (r.soluciones ?? []).map(({ [variable]: valor }, i) => {
    if (typeof valor !== 'number') return '';
    const vuelta = r.vueltas?.[i];
    if (vuelta) return enGrados(valor, vuelta, escribe);
    const cifras = SIN_CIFRAS.test(r.exactas?.[i]?.[variable] ?? '') ? ` ${casi} ${escribe(valor, 6)}` : '';
    return esAngulo ? `${cifras} = ${escribe((valor * 180) / Math.PI, 6)}°` : cifras;
  });
}

/** The solutions of an equation with what they come to: x = √2 ≈ 1,41421, x = π/6 + 2πn = 30° + 360° n. */
export function conSusNumeros(r: Exito, esAngulo = false): { latex: string; dicho: string } | null {
  const partes = r.latex.split(',\\quad ');
  const dichas = r.texto.split(', ');
  const { variable, soluciones } = r;
  if (!variable || partes.length > MUCHAS || partes.length !== soluciones?.length || dichas.length !== partes.length)
    return null;
  const mas = detras(r, variable, num, '\\approx', esAngulo);
  if (mas.every((m, i) => !m || (partes[i]!.includes('\\approx') && !esAngulo))) return null;
  const dicen = detras(r, variable, conPunto, '≈', esAngulo);
  return {
    latex: partes.map((parte, i) => parte + mas[i]).join(',\\quad '),
    dicho: dichas.map((parte, i) => parte + dicen[i]).join(', '),
  };
}
