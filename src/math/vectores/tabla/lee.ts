import { numeroEscrito } from '../../../core/comun/bloque';
import { bajado, menos, sinAire } from '../../../core/comun/texto';

export type NumeroLeido = { ok: true; valor: number } | { ok: false; error: string; ambiguo: boolean };
export type AnguloLeido = { ok: true; grados: number } | { ok: false; error: string };

const DECIMAL = String.raw`(?:\d+(?:[.,]\d*)?|[.,]\d+)`;
const FRACCION = new RegExp(`^([+-]?${DECIMAL})/(${DECIMAL})$`);
const NUMERO = new RegExp(`^[+-]?${DECIMAL}(?:e[+-]?\\d+)?$`, 'i');
const POTENCIA = /[·×*]10(?:\^([+-]?\d+)|([⁰¹²³⁴-⁹⁻]+))$/;
/** Thousands in some countries, decimals in others. */
const MILES = /^([+-]?(?!0\.)\d{1,3})\.(\d{3})$/;

const falla = (error: string, ambiguo = false): NumeroLeido => ({ ok: false, error, ambiguo });

/** What is typed into a cell. A blank one is no 0, and what can be read in two ways is asked again. */
export function leeNumero(escrito: string): NumeroLeido {
  const texto = escrito.trim();
  if (!texto) return falla('La casilla está vacía: escriba un número (una casilla vacía no vale 0).');
  const t = sinAire(texto.replaceAll('−', '-')).replace(
    POTENCIA,
    (_, llano: string | undefined, alto: string | undefined) => `e${llano ?? bajado(alto!)}`,
  );
  const [, miles, resto] = MILES.exec(t) ?? [];
  if (miles && resto) {
    const [sin, dec] = [menos(miles + resto), menos(`${miles},${resto}`)];
    return falla(
      `«${texto}» puede ser ${sin} (el punto separa los miles) o ${dec} (el punto es decimal): escriba ${sin} o ${dec}.`,
      true,
    );
  }
  const [, arriba, abajo] = FRACCION.exec(t) ?? [];
  if (arriba && abajo) {
    const valor = numeroEscrito(arriba) / numeroEscrito(abajo);
    return Number.isFinite(valor) ? { ok: true, valor } : falla(`«${texto}» divide entre cero: no es un número.`);
  }
  if ((t.match(/[.,]/g)?.length ?? 0) > 1) {
    return falla(`«${texto}» tiene más de un separador decimal: escriba un solo número, por ejemplo 2,5.`);
  }
  if (!NUMERO.test(t)) {
    return falla(
      `«${texto}» no es un número. Escriba, por ejemplo, 3, −2,5 o 1/3 (las fórmulas y las variables de la hoja van en la tarjeta, en «Como texto»).`,
    );
  }
  const valor = numeroEscrito(t);
  return Number.isFinite(valor) ? { ok: true, valor: valor + 0 } : falla(`«${texto}» es demasiado grande.`);
}

const PI = new RegExp(`^([+-]?)(${DECIMAL})?\\s*(?:π|pi)\\s*(?:/\\s*(${DECIMAL}))?$`, 'i');
const RADIANES = /\s*rad(?:ianes)?$/i;
const GRADOS = /\s*(?:[°º]|grados?)$/i;

/** Degrees, unless the text says radians; with π it says so. */
export function leeAngulo(escrito: string): AnguloLeido {
  const texto = escrito.trim().replaceAll('−', '-');
  if (!texto) {
    return { ok: false, error: 'La casilla está vacía: escriba el ángulo en grados (una casilla vacía no vale 0°).' };
  }
  const radianes = RADIANES.test(texto);
  const resto = texto.replace(radianes ? RADIANES : GRADOS, '');
  const conPi = PI.exec(resto);
  if (conPi) {
    const [, signo, coef = '1', entre = '1'] = conPi;
    if (!(numeroEscrito(entre) > 0)) return { ok: false, error: `«${escrito}» divide entre cero.` };
    return { ok: true, grados: ((signo === '-' ? -180 : 180) * numeroEscrito(coef)) / numeroEscrito(entre) };
  }
  const leido = leeNumero(resto);
  if (leido.ok) return { ok: true, grados: radianes ? (leido.valor * 180) / Math.PI : leido.valor };
  const error = `«${escrito.trim()}» no es un ángulo. Escriba los grados (30 o 30,5°) o los radianes con «rad» (0,5 rad, π/6 rad).`;
  return { ok: false, error: leido.ambiguo ? leido.error : error };
}
