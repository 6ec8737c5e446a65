import { textoLlano } from '../../a-texto';
import { enCorto } from '../../definiciones/forma';
import { formulaDe, resultadoAqui, ultimoAntes, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Lee, Otra } from '../lecturas';

const CUADRADO = /(?<![a-zA-Z\\])(\\[a-zA-Z]+|[a-zA-Z])\^2(?!\d)/g;

/** σ = √σ² below σ² = 24/6 =, and c = √c² below c² = 3² + 4²: the square has its value there, and the letter none. */
export function deSuCuadrado(e: EstadoFormula, lee: Lee): { nombre: string; otra: Otra } | null {
  const { latex, id, doc } = e;
  if (id === undefined || !doc?.regions || !/=\s*$/.test(latex)) return null;
  for (const [cuadrado, letra] of latex.matchAll(CUADRADO)) {
    const nombre = textoLlano(letra!);
    const dado =
      valorAqui(nombre, e) === undefined && ultimoAntes(e, (n) => !!formulaDe(n.id, e)?.startsWith(`${cuadrado}=`));
    const escrita = dado && formulaDe(dado.id, e);
    if (!escrita) continue;
    const cabeza = latex.startsWith(`${letra}=`) ? `${letra}=` : '';
    const resto = latex.slice(cabeza.length);
    for (const valor of escrita.split('=').slice(1)) {
      const otro = resto.replaceAll(`{${cuadrado}}`, `{${valor}}`).replaceAll(cuadrado, `\\left(${valor}\\right)`);
      if (!valor.trim() || resultadoAqui(lee(otro), e).value === undefined) continue;
      const boton = `Usar ${enCorto(`${cuadrado}=${valor}`)}`;
      const ayuda = 'Escribe en su lugar lo que vale el cuadrado';
      return { nombre, otra: { boton, ayuda, latex: cabeza.replace('=', '\\coloneq') + otro } };
    }
  }
  return null;
}
