import { esDeNumero, esHueco, esLetra, esMenos } from './atomos';
import { tuvoComaAlta } from './comas';
import { type Atomo, type Campo, nucleo } from './nucleo';
import { latexDe, reemplaza } from './trozos';

/** The sign of the inch, as every workshop writes it: 3/4", 2 1/2", 5' 6". Behind a letter it is two primes: f"(2). */

const FRACCION = /\\frac(?:\d\d|\{\d+\}\{\d+\})$/;
const EN_PULGADAS = '\\,\\mathrm{in}';

const suma = (a: string, u: string, b: string, v: string): string =>
  String.raw`\left(${a}\,\mathrm{${u}}+${b}\,\mathrm{${v}}\right)`;

/** The high comma of 5'6" was taken for a decimal one. More than eleven are no inches: 2'30" is a time. */
function conPies(texto: string): string | null {
  const [, a, b, fraccion = ''] = /^(\d+)\{,\}(\d{1,2})(?:\\,)?(\\frac.*)?$/.exec(texto) ?? [];
  if (!a || !b) return null;
  return /^0.|^[1-9]\d/.test(b) && !/^1[01]$/.test(b)
    ? suma(a, 'min', String(Number(b)), 's')
    : suma(a, 'ft', b + fraccion, 'in');
}

/** The atom before the number in which the formula ends. */
function antesDelNumero(ultimo: Atomo): Atomo {
  let a = ultimo;
  if (a.type === 'genfrac') a = a.leftSibling!;
  // «2-1/2"», as catalogues have it
  if (a !== ultimo && (esHueco(a) || esMenos(a)) && esDeNumero(a.leftSibling!)) a = a.leftSibling!;
  while (esDeNumero(a)) a = a.leftSibling!;
  return a;
}

/** Whether the key «"» was answered. */
export function escribePulgadas(mf: Campo): boolean {
  const modelo = nucleo(mf)?.model;
  if (!modelo || !mf.selectionIsCollapsed || mf.value.includes('"')) return false;
  let ultimo = modelo.at(mf.position);
  const { parent } = ultimo;
  if (parent?.type === 'genfrac' && FRACCION.test(latexDe(modelo, [parent]))) {
    ultimo = parent;
    mf.position = modelo.offsetOf(parent);
  }
  if (esLetra(ultimo)) return mf.insert('^{\\doubleprime}', { selectionMode: 'after' });
  if (ultimo.type === 'genfrac' && !FRACCION.test(latexDe(modelo, [ultimo]))) return false;
  const antes = antesDelNumero(ultimo);
  // 30° 15′ 20″
  if (antes === ultimo || esLetra(antes) || /°|degree|prime/.test(latexDe(modelo, [antes]))) return false;
  const [desde, hasta] = [modelo.offsetOf(antes), mf.position];
  // 3 h 20′ 15″
  if (/\d(?:\\,)*h(?:\\,)*$/.test(modelo.getValue([0, desde], 'latex')))
    return mf.insert('^{\\doubleprime}', { selectionMode: 'after' });
  const texto = modelo.getValue([desde, hasta], 'latex');
  const medida = (tuvoComaAlta(mf) && conPies(texto)) || null;
  const mixto = /^\d+-/.test(texto) && /^(?:first|mrel|macro)$/.test(antes.type) ? texto.replace('-', '') : null;
  if (medida ?? mixto) reemplaza(mf, desde, hasta, medida ?? mixto!);
  return medida !== null || mf.insert(EN_PULGADAS, { selectionMode: 'after' });
}
