import { coma } from '../../../core/comun/texto';
import { isUnit } from '../../../core/unidades/registro';
import { esTipoPieza, fichaDe } from '../../../datos/piezas-circuito';
import { comaDecimal } from '../../formulas/lectura-llana';
import type { Convenio } from '../comun/tipos';
import { CON_MARCA } from './marcas';

export interface OpcionesNormaliza {
  tipo?: string;
  convenio?: Convenio;
  esUnidad?: (nombre: string) => boolean;
}

export interface Normalizado {
  /** As the core reads it. */
  texto: string;
  /** What was rewritten, a sentence for each repair. */
  cambios: string[];
}

type Regla = (texto: string, opc: Required<Pick<OpcionesNormaliza, 'esUnidad'>> & OpcionesNormaliza) => Normalizado;

const igual = (texto: string): Normalizado => ({ texto, cambios: [] });
const cambia = (antes: string, texto: string, porque: string): Normalizado =>
  antes === texto ? igual(antes) : { texto, cambios: [porque] };

const micro: Regla = (t) =>
  cambia(
    t,
    t.replace(/μ(?=(?:[FHAVΩSWs]|ohm)(?![\p{L}\d_]))/gu, 'µ'),
    'La letra griega μ se lee como el prefijo micro (µ).',
  );

/** A marker that says what the analysis takes for granted. */
const marca: Regla = (t, { convenio = 'pico' }) => {
  const [todo = '', cantidad = ''] = CON_MARCA[convenio].exec(t) ?? [];
  const en = convenio === 'pico' ? 'valores de pico' : 'valores eficaces';
  return cambia(
    t,
    t.slice(0, t.length - todo.length) + cantidad,
    `El análisis ya está en ${en}: basta «${coma(cantidad)}».`,
  );
};

const unidadDe = (tipo?: string): string => (esTipoPieza(tipo) ? fichaDe(tipo).unidad : '');

const PREFIJO: Readonly<Record<string, string>> = { R: '', r: '', K: 'k', u: 'µ', μ: 'µ' };
const CODIGO = /^(\d+(?:\.\d+)?)([pnuµμmkKMGRr])(\d*)\s*(Ω|Ω|ohm|F|H)?$/;

/** The code printed on parts: its prefix stands in the place of the decimal point. */
const codigo: Regla = (t, { tipo }) => {
  const unidad = 'RLCZ'.includes(tipo ?? '?') ? unidadDe(tipo) : '';
  const [, entero, letra = '', decimales, escrita] = CODIGO.exec(t) ?? [];
  const ohmios = unidad === 'Ω';
  if (!unidad || !entero || (!ohmios && /[Rr]/.test(letra)) || (decimales ? entero.includes('.') : escrita))
    return igual(t);
  const numero = decimales ? `${entero}.${decimales}` : entero;
  const leido = `${numero} ${PREFIJO[letra] ?? letra}${unidad}`;
  const que = decimales ? 'es el código impreso en las piezas (IEC 60062)' : 'lleva el prefijo sin su unidad';
  return { texto: leido, cambios: [`«${t}» ${que}: ${coma(leido)}`] };
};

/** The value of a part as it is printed on it or said of it, with its unit: 4k7 is 4.7 kΩ. Null for any other text. */
export function deCodigo(escrito: string, tipo: string): string | null {
  const junto = comaDecimal(escrito.trim()).replace(/(?<=\d) (?=\p{L}$)/u, '');
  const { texto, cambios } = codigo(junto, { tipo, esUnidad: isUnit });
  return cambios.length ? texto : null;
}

const CON_UNIDAD = /^([\d./\s]*\d)\s*([pnuµmkMG]?)(\s*)(Ω|Ω|ohm|F|H|V|A|S)$/;

/** «1/2 Ω» is half an ohm and not a half of a siemens, and the prefix of «2 k Ω» belongs to its unit. */
const suUnidad: Regla = (t, { tipo }) => {
  const [, numero = '', prefijo = '', hueco, escrita = ''] = CON_UNIDAD.exec(t) ?? [];
  const unidad = escrita === 'ohm' || escrita === 'Ω' ? 'Ω' : escrita;
  const fraccion = /^[\d.]+\s*\/\s*[\d.]+$/.test(numero);
  if (!unidad || unidad !== unidadDe(tipo) || !(fraccion || (prefijo && hueco && /^[\d.]+$/.test(numero))))
    return igual(t);
  const leido = `${fraccion ? `(${numero})` : numero} ${prefijo}${unidad}`;
  return cambia(t, leido, `«${t}» se lee como ${coma(leido)}.`);
};

const LLAMADA = /[\p{L}_][\p{L}\d_]*\s*\(/u;

/**
 * A comma that may part thousands as well as decimals: the class writes 1500 and 1,5 for «1,500». In a function's
 * parentheses it parts arguments.
 */
export function millarDudoso(texto: string): { entero: string; decimales: string } | null {
  const [, entero = '', decimales = ''] = /(\d+),(\d{3})(?!\d)/.exec(texto) ?? [];
  const dudoso = /^[1-9]\d{0,2}$/.test(entero) && decimales.endsWith('0') && !LLAMADA.test(texto);
  return dudoso ? { entero, decimales } : null;
}

/** A value as it stands in a message: with a decimal comma, unless that could part thousands or arguments. */
export function dicho(texto: string): string {
  const conComa = texto.replace(/(?<![\p{L}\d_.,])(\d+)\.(\d+)(?![\d.,])/gu, '$1,$2');
  return texto.includes(',') || LLAMADA.test(texto) || millarDudoso(conComa) ? texto : conComa;
}

const decimal: Regla = (t) =>
  millarDudoso(t) ? igual(t) : cambia(t, comaDecimal(t), 'La coma decimal se lee como punto.');

const MILES = /^([-+−]?\d{1,3})((?: \d{3})+(?!\d)|(?:\.\d{3})+(?=,\d)|(?:\.\d{3}){2,}(?!\d))/;

/** Thousands parted by spaces, or by points before a decimal comma. */
const miles: Regla = (t) =>
  cambia(
    t,
    t.replace(MILES, (_, primero: string, resto: string) => primero + resto.replace(/[ .]/g, '')),
    'Los miles se leen seguidos.',
  );

const NUM = String.raw`\d+(?:\.\d+)?`;
const SUELTA = String.raw`(?<![\p{L}\d_])j(?![\p{L}\d_]|\s*\()`;

/** Engineers write j, before its number or after it. */
const imaginaria: Regla = (t) =>
  cambia(
    t,
    t
      .replace(new RegExp(String.raw`(?<![\p{L}\d_])j\s*(${NUM})`, 'gu'), '$1i')
      .replace(new RegExp(String.raw`(${NUM})\s*j(?![\p{L}\d_]|\s*\()`, 'gu'), '$1i')
      .replace(new RegExp(SUELTA, 'gu'), 'i'),
    'La unidad imaginaria j se lee como i.',
  );

const SIGNO = String.raw`[-+−]?\s*`;
const FASOR = new RegExp(String.raw`^(${SIGNO}${NUM}\s*∠\s*${SIGNO}${NUM}\s*°?)\s*([\p{L}Ω]+)$`, 'u');
const IMAGINARIO = new RegExp(String.raw`^(${SIGNO}(?:${NUM})?\s*i)\s*([\p{L}Ω]+)$`, 'u');

/** A unit behind a whole phasor or imaginary number belongs to all of it. */
const encierra =
  (patron: RegExp, porque: string): Regla =>
  (t, { esUnidad }) => {
    const [, numero, unidad] = patron.exec(t) ?? [];
    if (!numero || !unidad || unidad === 'rad' || !esUnidad(unidad)) return igual(t);
    return cambia(t, `(${numero.trim()}) ${unidad}`, porque);
  };

const inversa: Regla = (t) =>
  cambia(t, t.replace(/^([\d.]+)\s+1\/(?=\p{L})/u, '$1/'), '«1/s» se lee dividiendo el número.');

const REGLAS: readonly Regla[] = [
  micro,
  miles,
  decimal,
  marca,
  codigo,
  suUnidad,
  imaginaria,
  encierra(FASOR, 'La unidad que va tras el ángulo es la de todo el fasor.'),
  encierra(IMAGINARIO, 'La unidad es la de todo el número imaginario.'),
  inversa,
];

/** A value as teachers type it, in the form that the core reads. */
export function normaliza(escrito: string, { esUnidad = isUnit, ...opc }: OpcionesNormaliza = {}): Normalizado {
  const inicio = igual(escrito.replace(/[\u00a0\u202f\u2009]/g, ' ').trim());
  return REGLAS.reduce(({ texto, cambios }, regla) => {
    const r = regla(texto, { ...opc, esUnidad });
    return { texto: r.texto, cambios: [...cambios, ...r.cambios] };
  }, inicio);
}
