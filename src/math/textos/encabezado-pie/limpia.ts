/*
 * Builds a complete record out of an unknown value, replacing what does not fit instead of
 * throwing it back at the caller. `sanea` cleans the plain texts first, because the formatted runs
 * are kept only where they agree with them. Logos pass through a check of form, weight and number,
 * with a small memory of the pictures already accepted. The result can be passed through `sanea`
 * again, which reads the list of logos and works out the single `logo` anew.
 */
import type { Hf, Logo, Lugar, NumeroPagina, PorZona, Trozo, Zona } from '../../../core/ajenos';
import { acota } from '../../../kits/comun';
import { ALTO_LOGO, LUGARES, MAX_NUMERO, RE_HEX, RE_ID, RE_LETRA, RE_LOGO, TOPE_AUTOR, TOPES, ZONAS } from './limites';
import { IDS_FORMATO } from './numero';
import { corta, texto } from './texto';
import { conFormato, estiloLimpio, saneaTrozos, textoDeTrozos } from './trozos';

type Crudo = Record<string, unknown>;

const ALINEA = [...ZONAS, 'exterior', 'interior'] as const;

/**
 * Arrays and null become an empty object, so callers can read fields without a check.
 */
const objeto = (v: unknown): Crudo => (typeof v === 'object' && v !== null && !Array.isArray(v) ? (v as Crudo) : {});
const uno = <T extends string>(v: unknown, opciones: readonly T[], def: T): T =>
  opciones.includes(v as T) ? (v as T) : def;
const porZona = <T>(fn: (zona: Zona) => T): PorZona<T> => ({ izq: fn('izq'), centro: fn('centro'), der: fn('der') });

/** The nearest whole number within bounds; a missing value, or none that reads as a number, is the default. */
function entero(v: unknown, min: number, max: number, def: number): number {
  // Null counts as 0 and is then raised to the minimum, while undefined and other objects take the
  // default. For a logo's height, null gives 12, undefined gives 40 and '45.6' gives 46.
  const n = v === undefined || typeof v === 'object' ? (v === null ? 0 : Number.NaN) : Number(v);
  return Number.isFinite(n) ? acota(Math.round(n), min, max) : def;
}

/**
 * A function and not a constant, so each caller gets objects of its own to change.
 */
export function POR_DEFECTO(): Hf {
  return {
    diseno: 'linea',
    color: null,
    letra: 'sans',
    enc: porZona(() => ''),
    pie: porZona(() => ''),
    rico: { enc: {}, pie: {} },
    estilo: { enc: {}, pie: {} },
    num: { activo: true, donde: 'pie', alinea: 'centro', formato: 'n-de-N', empieza: 1, estilo: {} },
    primera: false,
    espejo: false,
    autor: '',
    logos: [],
    logo: null,
    logoDonde: 'izq',
  };
}

/** The font picker calls the serif font by its token; the band has a size of its own for it. */
function letraLimpia(v: unknown): string {
  // Must come before the pattern, which would also accept `var(--serif)` and leave two spellings
  // of one font.
  if (v === 'serif' || v === 'var(--serif)') return 'serif';
  return typeof v === 'string' && RE_LETRA.test(v) ? v : 'sans';
}

export const letraCss = (letra: string): string => (letra === 'sans' || letra === 'serif' ? `var(--${letra})` : letra);

/** Pictures that were read already: going through half a million letters on every layout would be felt. */
const leidos = new Set<string>();

/**
 * The length is tested first, so the pattern never runs over an oversized text.
 */
function esImagen(src: unknown): src is string {
  if (typeof src !== 'string' || src.length > TOPES.logo) return false;
  if (leidos.has(src)) return true;
  if (!RE_LOGO.test(src)) return false;
  // The memory is emptied once it holds 8 pictures, so it cannot grow without end; a forgotten one
  // is just read again.
  if (leidos.size >= 2 * TOPES.logos) leidos.clear();
  leidos.add(src);
  return true;
}

export function logoLimpio(o: unknown): Logo | null {
  const { src, lugar, zona, alto, lado } = objeto(o);
  if (!esImagen(src)) return null;
  return {
    src,
    lugar: lugar === 'pie' ? 'pie' : 'enc',
    zona: uno(zona, ZONAS, 'izq'),
    alto: entero(alto, ALTO_LOGO.min, ALTO_LOGO.max, ALTO_LOGO.def),
    lado: lado === 'despues' ? 'despues' : 'antes',
  };
}

function logosLimpios({ logos, logo, logoDonde }: Crudo): Logo[] {
  // The single `logo` counts only when `logos` is not an array. An empty array therefore means no
  // logos, even beside a `logo`.
  const unico = logo ? [{ src: logo, lugar: 'enc', zona: logoDonde === 'der' ? 'der' : 'izq' }] : [];
  const quedan: Logo[] = [];
  let peso = 0;
  for (const o of Array.isArray(logos) ? logos : unico) {
    if (quedan.length >= TOPES.logos) break;
    const limpio = logoLimpio(o);
    // A logo too heavy for the total is skipped, and a lighter one after it may still enter. After
    // three of 400,000 letters a fourth would make 1,600,000 and is left out, but one of 300,000
    // fits under 1,520,000.
    if (!limpio || peso + limpio.src.length > TOPES.logosTotal) continue;
    peso += limpio.src.length;
    quedan.push(limpio);
  }
  return quedan;
}

function numLimpio(v: unknown): NumeroPagina {
  const num = objeto(v);
  // Only an explicit false turns the number off; a missing or odd value leaves it on.
  return {
    activo: num.activo !== false,
    donde: num.donde === 'enc' ? 'enc' : 'pie',
    alinea: uno(num.alinea, ALINEA, 'centro'),
    formato: uno(num.formato, IDS_FORMATO, 'n-de-N'),
    empieza: entero(num.empieza, 0, MAX_NUMERO, 1),
    estilo: estiloLimpio(num.estilo),
  };
}

/**
 * Runs are kept where they carry a format and say exactly what the plain text says: an older version of the program may
 * have changed that alone.
 */
function ricoLimpio(crudo: Crudo, llanos: PorZona<string>): Partial<PorZona<Trozo[]>> {
  // Gives one entry or none, so a zone without usable runs is absent from the result and readers
  // fall back to its plain text.
  const deZona = (zona: Zona): [Zona, Trozo[]][] => {
    const trozos = Object.hasOwn(crudo, zona) ? saneaTrozos(crudo[zona]) : [];
    return trozos.some(conFormato) && textoDeTrozos(trozos) === llanos[zona] ? [[zona, trozos]] : [];
  };
  return Object.fromEntries(ZONAS.flatMap(deZona));
}

const porLugar = <T>(fn: (lugar: Lugar) => T): Record<Lugar, T> => {
  const [enc, pie] = LUGARES.map(fn) as [T, T];
  return { enc, pie };
};

/** A complete, clean record, whatever comes. */
export function sanea(hf: unknown): Hf {
  if (typeof hf !== 'object' || hf === null || Array.isArray(hf)) return POR_DEFECTO();
  const crudo = hf as Crudo;
  // Cleaned before the runs, which are compared with these texts and not with the raw ones.
  const llanos = porLugar((lugar) => {
    const textos = objeto(crudo[lugar]);
    return porZona((zona) => texto(textos[zona]));
  });
  const rico = objeto(crudo.rico);
  const estilo = objeto(crudo.estilo);
  const logos = logosLimpios(crudo);
  // `logo` and `logoDonde` mirror the first header logo; one in the centre is reported as on the
  // left.
  const primero = logos.find(({ lugar }) => lugar === 'enc');
  return {
    diseno: typeof crudo.diseno === 'string' && RE_ID.test(crudo.diseno) ? crudo.diseno : 'linea',
    color: typeof crudo.color === 'string' && RE_HEX.test(crudo.color) ? crudo.color : null,
    letra: letraLimpia(crudo.letra),
    ...llanos,
    rico: porLugar((lugar) => ricoLimpio(objeto(rico[lugar]), llanos[lugar])),
    estilo: porLugar((lugar) => estiloLimpio(estilo[lugar])),
    num: numLimpio(crudo.num),
    primera: Boolean(crudo.primera),
    espejo: Boolean(crudo.espejo),
    autor: corta(texto(crudo.autor), TOPE_AUTOR),
    logos,
    logo: primero?.src ?? null,
    logoDonde: primero?.zona === 'der' ? 'der' : 'izq',
  };
}
