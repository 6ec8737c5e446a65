import { conMotivo } from '../../../core/comun/errores';
import { limpio } from './numeros';

/** The factor of each prefix that may be typed; R stands where the comma does. */
const PREF: ReadonlyMap<string, number> = new Map([
  ['p', 1e-12],
  ['n', 1e-9],
  ['u', 1e-6],
  ['µ', 1e-6],
  ['m', 1e-3],
  ['', 1],
  ['R', 1],
  ['k', 1e3],
  ['K', 1e3],
  ['M', 1e6],
  ['G', 1e9],
]);

const UNIDAD = /(?:Ω|ohm(?:s|ios?)?)$/i;
const CON_MILES = /^\d{1,3}(?: \d{3})+$/;
const LETRA_COMA = /^(\d*)([pnuµmkKMGR])(\d*)$/;
const GENERAL = /^([+\-−]?)(\d*)(?:([.,])(\d*))?(?:[eE]([+-]?\d+))?\s*(\p{L}*)$/u;
const DOS_SEPARADORES = /^\d+[.,]\d+[.,]\d/;

/** Signs that look the same are one. */
export const normaliza = (texto: string): string =>
  texto
    .replaceAll('\u03bc', 'µ')
    .replaceAll('\u2126', 'Ω')
    .replace(/[\u2009\u202f\u00a0]/g, ' ');

function consejo(letra: string): string {
  const otra = [letra.toLowerCase(), letra.toUpperCase()].find((c) => c !== letra && PREF.has(c));
  return letra.length === 1 && otra ? ` (¿quisiste decir «${otra}»?)` : '';
}

/**
 * «1,500» may be one and a half, or 1500 with its thousands marked. Stricter than the values of a circuit, which take 4,472:
 * here stands what is printed on a part, and nobody prints three decimals.
 */
function ambiguo(dicho: string, entera: string, decimales: string): string {
  const corto = decimales.replace(/0+$/, '') || '0';
  // three digits would be refused again
  const seguro = corto.length === 3 ? `${corto}0` : corto;
  return `${dicho} es ambiguo: ¿${entera},${corto} o ${entera}${decimales}? Escribe ${entera},${seguro} o ${entera}${decimales} (sin separador de miles).`;
}

function general(texto: string, dicho: string): number {
  const m = GENERAL.exec(texto);
  if (!m || !(m[2] || m[4])) {
    throw new Error(
      DOS_SEPARADORES.test(texto)
        ? `${dicho}: tiene dos separadores decimales. Escribe un solo número (para varios, sepáralos con «;»).`
        : `${dicho}: no lo entiendo. Ejemplos: 470, 4,7k, 4k7, 2M2, 470R, 1,5 kΩ.`,
    );
  }
  const [, signo = '', entera = '', separador, decimales = '', exponente, prefijo = ''] = m;
  const factor = PREF.get(prefijo);
  if (factor === undefined) {
    throw new Error(
      `${dicho}: «${prefijo}» no es un prefijo${consejo(prefijo)}. Usa p, n, µ, m (mili), k, M (mega) o G.`,
    );
  }
  if (separador && prefijo === 'R') {
    throw new Error(`${dicho}: la R hace de coma (4R7 = 4,7 Ω); no va después de un decimal.`);
  }
  if (decimales.length === 3 && entera && entera !== '0' && exponente === undefined) {
    throw conMotivo(ambiguo(dicho, entera, decimales), { clase: 'ambiguo' });
  }
  return Number(`${signo && signo !== '+' ? '-' : ''}${entera || '0'}.${decimales || '0'}e${exponente ?? 0}`) * factor;
}

/** A value as people write it on a schematic: 4k7, 4,7 kΩ, 2M2, 470R. Throws a sentence when it cannot be read. */
export function lee(texto: string): number {
  const escrito = texto.trim();
  if (!escrito) throw new Error('Falta el valor.');
  const dicho = `«${escrito}»`;
  const sinUnidad = normaliza(escrito).replace(UNIDAD, '').trim();
  if (!sinUnidad) throw new Error(`${dicho}: falta el número.`);
  const t = CON_MILES.test(sinUnidad) ? sinUnidad.replaceAll(' ', '') : sinUnidad;
  const [, antes = '', letra = '', detras = ''] = LETRA_COMA.exec(t) ?? [];
  const conLetra = letra && (antes || (letra === 'R' && detras));
  const v = conLetra ? Number(`${antes || '0'}.${detras || '0'}`) * PREF.get(letra)! : general(t, dicho);
  if (!Number.isFinite(v)) throw new Error(`${dicho}: el número no es finito.`);
  return limpio(v);
}

/** A resistance in ohms. */
export function leeResistencia(texto: string): number {
  const R = lee(texto);
  if (R > 0) return R;
  throw new Error(`«${texto.trim()}»: una resistencia tiene que ser mayor que 0.`);
}
