import { isUnit } from '../../../../core/unidades/lee';
import { aLaVista } from '../fronteras/cociente';
import type { Duda } from '../lecturas';

const LADO =
  /^(\s*)\\frac\s*(?:([a-zA-Z])|\{([a-zA-Z])\})\s*(?:(\d)|\{((?:\d|\{,\})+)\})(?:\\,|\s)*([a-zA-Z]{1,3})(\s*(?:\\(?:to|rightarrow)\s*)?)$/;

/** «x/3 h = 80 km/h», «b/4 cm = 6 cm/3 cm»: the other side tells that the unit stands below with its number. */
export function unidadFuera(latex: string): Duda | null {
  const lados = latex.split('=');
  if (lados.length !== 2) return null;
  for (const [i, lado] of lados.entries()) {
    const [, antes, x1, x2, n1, n2, unidad = '', detras] = LADO.exec(lado) ?? [];
    if (!isUnit(unidad)) continue;
    const debajo = new RegExp(
      String.raw`\\frac\{(?:[^{}]|\{,\})*\d(?:[^{}]|\{,\})*\}\{?(?:(?:[^{}]|\{,\})*[^a-zA-Z{}])?${unidad}\}?(?![a-zA-Z])`,
    );
    if (!debajo.test(lados[1 - i]!)) continue;
    const [x, n] = [x1 ?? x2!, n1 ?? n2!];
    const escrito = `${x}/${aLaVista(n)} ${unidad}`;
    return {
      aviso: `En «${escrito}» la unidad quedó fuera de la fracción, como está dibujado.`,
      aLaVista: true,
      otra: {
        boton: `Es ${x}/(${aLaVista(n)} ${unidad})`,
        latex: lados.with(i, `${antes}\\frac{${x}}{${n}\\,\\mathrm{${unidad}}}${detras}`).join('='),
        ayuda: 'Pone la unidad debajo, con su número',
      },
    };
  }
  return null;
}
