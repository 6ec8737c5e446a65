import type { Formato, Trozo } from '../../../core/ajenos';
import { acota } from '../../../kits/comun';
import { RE_CAMPO } from './campos';
import { RE_HEX, RE_LETRA, TAM, TOPE_TEXTO, TOPE_TROZOS } from './limites';
import { corta, llano } from './texto';

type Clave = keyof Formato;
type Valor = Formato[Clave];
type Suelto = Partial<Record<Clave, Valor | null>>;

const CLAVES: readonly Clave[] = ['b', 'i', 'u', 's', 'sup', 'sub', 'c', 'fondo', 'f', 'z'];

/** Letters, each with the format of its run: what every operation works on. */
interface Letra {
  t: string;
  f: Formato;
}

const objeto = (v: unknown): Record<string, unknown> | null =>
  typeof v === 'object' && v !== null && !Array.isArray(v) ? (v as Record<string, unknown>) : null;

const siONo = (v: unknown): 0 | 1 | undefined => (v === 1 || v === true ? 1 : v === 0 || v === false ? 0 : undefined);
const marca = (v: unknown): 1 | undefined => (v === 1 || v === true ? 1 : undefined);
const color = (v: unknown): string | undefined =>
  typeof v === 'string' && RE_HEX.test(v) ? v.toLowerCase() : undefined;
const fuente = (v: unknown): string | undefined => (typeof v === 'string' && RE_LETRA.test(v) ? v : undefined);

function tamano(v: unknown): number | undefined {
  const n = typeof v === 'number' || (typeof v === 'string' && v !== '') ? Number(v) : Number.NaN;
  return Number.isFinite(n) ? acota(Math.round(n * 2) / 2, TAM.min, TAM.max) : undefined;
}

/** How each key is read, whoever wrote it. */
const LEE: Record<Clave, (v: unknown) => Valor> = {
  b: siONo,
  i: siONo,
  u: marca,
  s: marca,
  sup: marca,
  sub: marca,
  c: color,
  fondo: color,
  f: fuente,
  z: tamano,
};

/** Only the keys that say something, always in the same order. */
function ordena(f: Suelto): Formato {
  const dichas = CLAVES.filter((k) => f[k] !== undefined && f[k] !== null);
  return Object.fromEntries(dichas.map((k) => [k, f[k]])) as Formato;
}

/** A format with some keys changed; null takes one away. Raised and lowered letters exclude each other. */
export function conCambio(f: Formato, cambio: Suelto): Formato {
  const nuevo: Suelto = { ...f };
  for (const k of CLAVES) {
    if (!Object.hasOwn(cambio, k)) continue;
    const v = cambio[k];
    nuevo[k] = v;
    if (v === null || v === undefined) continue;
    if (k === 'sup') nuevo.sub = null;
    if (k === 'sub') nuevo.sup = null;
  }
  return ordena(nuevo);
}

const iguales = (a: Formato, b: Formato): boolean => a === b || CLAVES.every((k) => a[k] === b[k]);

function letras(trozos: readonly Trozo[]): Letra[] {
  return trozos.flatMap((trozo) => {
    const f = ordena(trozo);
    return Array.from({ length: trozo.t.length }, (_, k) => ({ t: trozo.t[k]!, f }));
  });
}

function junta(todas: readonly Letra[]): Trozo[] {
  const trozos: Trozo[] = [];
  let ultimo: Formato | null = null;
  for (const { t, f } of todas) {
    if (ultimo && iguales(ultimo, f)) trozos.at(-1)!.t += t;
    else trozos.push({ t, ...f });
    ultimo = f;
  }
  return trozos;
}

export const textoDeTrozos = (trozos: readonly { t: string }[]): string => trozos.map(({ t }) => t).join('');

export const conFormato = (trozo: Formato): boolean => CLAVES.some((k) => trozo[k] !== undefined);

/** One run from outside, or null when it has no text. */
export function trozoLimpio(o: unknown): Trozo | null {
  const crudo = objeto(o);
  const t = llano(crudo?.t);
  if (!crudo || !t) return null;
  const f = Object.fromEntries(CLAVES.map((k) => [k, LEE[k](crudo[k])])) as Formato;
  return { t, ...ordena({ ...f, ...(f.sup && { sub: null }) }) };
}

export function estiloLimpio(o: unknown): Pick<Formato, 'f' | 'z' | 'c' | 'b' | 'i'> {
  const crudo = objeto(o) ?? {};
  const leido = (['f', 'z', 'c', 'b', 'i'] as const).map((k) => [k, LEE[k](crudo[k])] as const);
  return Object.fromEntries(leido.filter(([, v]) => v !== undefined));
}

/** A field that a change of format had split is whole again: it is filled run by run. */
function enteraCampos(todas: readonly Letra[]): Letra[] {
  const nuevas = [...todas];
  for (const { index, 0: campo } of textoDeTrozos(todas).matchAll(RE_CAMPO)) {
    for (let k = index + 1; k < index + campo.length; k++) nuevas[k] = { t: nuevas[k]!.t, f: nuevas[index]!.f };
  }
  return nuevas;
}

function dentroDelTope(lista: readonly unknown[]): Letra[] {
  const tomados: Trozo[] = [];
  let largo = 0;
  for (const o of lista) {
    // some more than fit, so that the cut sees whole characters
    if (largo > TOPE_TEXTO + 40) break;
    const trozo = trozoLimpio(o);
    if (!trozo) continue;
    tomados.push({ ...trozo, t: trozo.t.slice(0, TOPE_TEXTO + 41) });
    largo += trozo.t.length;
  }
  return letras(tomados).slice(0, corta(textoDeTrozos(tomados), TOPE_TEXTO).length);
}

/** The runs of one zone as they come from a file or from the page. */
export const saneaTrozos = (lista: unknown): Trozo[] =>
  Array.isArray(lista) ? junta(enteraCampos(dentroDelTope(lista))).slice(0, TOPE_TROZOS) : [];

/** The same for a text that is being written: letters beyond the last run join it, none is lost. */
export function trozosEscritos(lista: readonly unknown[]): Trozo[] {
  const limpios = lista.map(trozoLimpio).filter((t) => t !== null);
  const todos = junta(enteraCampos(letras(limpios)));
  if (todos.length <= TOPE_TROZOS) return todos;
  const ultimo = todos[TOPE_TROZOS - 1]!;
  return [...todos.slice(0, TOPE_TROZOS - 1), { ...ultimo, t: textoDeTrozos(todos.slice(TOPE_TROZOS - 1)) }];
}

function tramo(todas: readonly Letra[], a: number, b: number): [number, number] {
  const desde = acota(Math.trunc(a) || 0, 0, todas.length);
  return [desde, acota(Math.trunc(b) || 0, desde, todas.length)];
}

function cambiaTramo(trozos: readonly Trozo[], a: number, b: number, fn: (f: Formato) => Formato): Trozo[] {
  const todas = letras(trozos);
  const [desde, hasta] = tramo(todas, a, b);
  return junta(todas.map(({ t, f }, k) => ({ t, f: k >= desde && k < hasta ? fn(f) : f })));
}

export const aplicaFormato = (trozos: readonly Trozo[], a: number, b: number, cambio: Suelto): Trozo[] =>
  cambiaTramo(trozos, a, b, (f) => conCambio(f, cambio));

export const quitaFormato = (trozos: readonly Trozo[], a: number, b: number): Trozo[] =>
  cambiaTramo(trozos, a, b, () => ({}));

/** What the chosen letters have in common, and in what they differ. Without a choice, what typed text would take on. */
export function formatoEn(
  trozos: readonly Trozo[],
  a: number,
  b: number,
): { fmt: Formato; mixto: Partial<Record<Clave, true>> } {
  const todas = letras(trozos);
  if (todas.length === 0) return { fmt: {}, mixto: {} };
  if (a >= b) return { fmt: { ...todas[acota(Math.trunc(a) - 1, 0, todas.length - 1)]!.f }, mixto: {} };
  const [desde, hasta] = tramo(todas, a, b);
  const elegidas = todas.slice(desde, hasta).map(({ f }) => f);
  const primera = elegidas[0] ?? {};
  const mixtas = CLAVES.filter((k) => elegidas.some((f) => f[k] !== primera[k]));
  return {
    fmt: conCambio(primera, Object.fromEntries(mixtas.map((k) => [k, null]))),
    mixto: Object.fromEntries(mixtas.map((k) => [k, true])),
  };
}

/** Every new letter carries exactly the format given. */
export function insertaTexto(trozos: readonly Trozo[], a: number, texto: string, fmt: Formato): Trozo[] {
  const todas = letras(trozos);
  const [donde] = tramo(todas, a, a);
  return junta([...todas.slice(0, donde), ...letras([{ t: texto, ...fmt }]), ...todas.slice(donde)]);
}

export function quitaTexto(trozos: readonly Trozo[], a: number, b: number): Trozo[] {
  const todas = letras(trozos);
  const [desde, hasta] = tramo(todas, a, b);
  return junta([...todas.slice(0, desde), ...todas.slice(hasta)]);
}

/** Blanks as in a text of one line: single ones, none at either end. */
export function normalizaEspacios(trozos: readonly Trozo[]): Trozo[] {
  const quedan: Letra[] = [];
  for (const letra of letras(trozos)) {
    const blanco = /\s/.test(letra.t);
    if (blanco && (quedan.at(-1)?.t ?? ' ') === ' ') continue;
    quedan.push(blanco ? { t: ' ', f: letra.f } : letra);
  }
  if (quedan.at(-1)?.t === ' ') quedan.pop();
  return junta(quedan);
}

/** What a band shows by itself: its runs need not say it. */
export interface Base {
  b?: 0 | 1 | null;
  i?: 0 | 1 | null;
  c?: string | null;
  f?: string | null;
  z?: number | null;
}

function repite(f: Formato, base: Base): Clave[] {
  const sobra = (k: 'b' | 'i'): boolean => f[k] !== undefined && f[k] === (base[k] ?? 0);
  return [
    ...(['b', 'i'] as const).filter(sobra),
    ...(f.c && f.c.toLowerCase() === base.c?.toLowerCase() ? (['c'] as const) : []),
    ...(f.f && f.f === base.f ? (['f'] as const) : []),
    ...(f.z && base.z && Math.abs(f.z - base.z) < 0.26 ? (['z'] as const) : []),
  ];
}

export const quitaPorDefecto = (trozos: readonly Trozo[], base: Base = {}): Trozo[] =>
  cambiaTramo(trozos, 0, Number.MAX_SAFE_INTEGER, (f) =>
    conCambio(f, Object.fromEntries(repite(f, base).map((k) => [k, null]))),
  );
