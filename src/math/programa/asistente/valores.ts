import { conPunto, parteArriba } from '../bloques/lee/comillas';
import { leeFirma } from '../bloques/lee/firma';
import { esNombre } from '../bloques/nombre';
import type { ValoresReceta } from './tipos';

/** There commas part values. */
const CON_LISTA = /^\s*(?:para\s+cada|caso)\s/;

/** What the user wrote in a field, which the message calls `que` when it is missing. Its decimals may have commas. */
export function hace(v: ValoresReceta, k: string, que: string): string {
  const valor = (v[k] ?? '').trim();
  if (!valor) throw new Error(`Falta ${que}.`);
  return valor.replace(/.+/g, (renglon) => (CON_LISTA.test(renglon) ? renglon : conPunto(renglon)));
}

export const opcional = (v: ValoresReceta, k: string): string => (v[k] ?? '').trim();

export function nombreValido(valor: string, papel: string): string {
  if (esNombre(valor)) return valor;
  throw new Error(`«${valor}» no sirve como ${papel}: letras, cifras y _, sin empezar por cifra.`);
}

export const pruebaDe = (parametro: string, valor: string): Record<string, string> =>
  valor ? { [parametro]: valor } : {};

export const sangra = (texto: string): string =>
  texto
    .split(/\r?\n/)
    .filter((l) => l.trim())
    .map((l) => `  ${l}`)
    .join('\n');

const FLECHA = /^(.+?)\s*(?:→|->|=>|:(?!=))\s*(.+)$/;

/** «valor → resultado»; an arrow or a colon between quotes is part of the text. */
function parteCaso(linea: string): [valor: string, resultado: string] | null {
  const fin = /^\s*(?:"[^"]*"|“[^”]*”)(?:\s*,\s*(?:"[^"]*"|“[^”]*”))*/.exec(linea)?.[0].length ?? 0;
  const [, valor, resultado] = FLECHA.exec(fin ? `·${linea.slice(fin)}` : linea) ?? [];
  return valor && resultado ? [fin ? linea.slice(0, fin) + valor.slice(1) : valor, resultado] : null;
}

/** The lines of the cases: what is looked at, and what comes out. */
export function casosDe(texto: string): [valor: string, resultado: string][] {
  const lineas = texto
    .split(/\r?\n/)
    .map((l) => l.trim())
    .filter(Boolean);
  if (!lineas.length) throw new Error('Falta al menos un caso: «valor → resultado».');
  return lineas.map((linea, i) => {
    const partes = parteCaso(linea);
    if (!partes) throw new Error(`El renglón ${i + 1} («${linea}») necesita la flecha: valor → resultado.`);
    return [partes[0].trim(), conPunto(partes[1].trim())];
  });
}

export function parametrosDe(texto: string): string[] {
  const params = parteArriba(texto, ',')
    .map((p) => p.trim())
    .filter(Boolean);
  leeFirma(params);
  return params;
}

/** The first of the letters that is not the user's own variable, which would overwrite itself. */
export const libre = (letras: string, ocupada: string): string =>
  [...letras].find((letra) => letra !== ocupada) ?? letras[0]!;
