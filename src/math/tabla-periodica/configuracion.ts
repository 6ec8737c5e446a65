import { volado } from '../../core/comun/texto';
import { porZ } from './elementos';
import type { ElementoQuimico } from './tipos';

export interface Subnivel {
  n: number;
  l: number;
  cap: number;
}

export interface Capa {
  /** Its name: 3d. */
  sub: string;
  n: number;
  l: number;
  e: number;
}

export interface ExcepcionMadelung {
  /** The electrons that the subshells end up with. */
  cambios: Readonly<Record<string, number>>;
  motivo: string;
}

export interface ConfiguracionElectronica {
  texto: string;
  /** With the noble gas before it in brackets. */
  corta: string;
  nucleo: ElementoQuimico | null;
  capas: Capa[];
  excepcion: ExcepcionMadelung | null;
}

export const LETRA = 'spdfg';
const NOBLES = [2, 10, 18, 36, 54, 86];

/** Electrons fill the subshell with the smaller n + l first and, of two alike, that with the smaller n. */
export const ORDEN: readonly Subnivel[] = Array.from({ length: 8 }, (_, k) => k + 1)
  .flatMap((n) => Array.from({ length: Math.min(n, 4) }, (_, l) => ({ n, l, cap: 2 * (2 * l + 1) })))
  .sort((a, b) => a.n + a.l - b.n - b.l || a.n - b.n);

const JUNTOS_5S = '5s y 4d casi a la misma altura de energía';
const JUNTOS_5F = '5f y 6d están muy juntos en los actínidos';

/** Where nature does otherwise, by atomic number. */
export const EXCEPCIONES: Readonly<Record<number, ExcepcionMadelung>> = {
  24: {
    cambios: { '4s': 1, '3d': 5 },
    motivo: 'el 3d a medio llenar (d⁵) sale más estable que el 4s lleno: se pasa un electrón del 4s al 3d',
  },
  29: {
    cambios: { '4s': 1, '3d': 10 },
    motivo: 'el 3d completo (d¹⁰) es más estable: se pasa un electrón del 4s al 3d',
  },
  41: {
    cambios: { '5s': 1, '4d': 4 },
    motivo: 'en el periodo 5 los niveles 5s y 4d están muy juntos y el reparto cambia',
  },
  42: { cambios: { '5s': 1, '4d': 5 }, motivo: 'el 4d a medio llenar (d⁵), como en el cromo' },
  43: {
    cambios: { '5s': 2, '4d': 5 },
    motivo: 'sigue la regla; se anota porque en muchos libros aparece como excepción y no lo es',
  },
  44: { cambios: { '5s': 1, '4d': 7 }, motivo: JUNTOS_5S },
  45: { cambios: { '5s': 1, '4d': 8 }, motivo: JUNTOS_5S },
  46: {
    cambios: { '5s': 0, '4d': 10 },
    motivo: 'el paladio deja el 5s VACÍO: el 4d completo gana. Es la excepción más llamativa de la tabla',
  },
  47: { cambios: { '5s': 1, '4d': 10 }, motivo: 'el 4d completo (d¹⁰), como en el cobre' },
  57: { cambios: { '6s': 2, '5d': 1, '4f': 0 }, motivo: 'el lantano empieza a llenar el 5d antes que el 4f' },
  58: { cambios: { '6s': 2, '5d': 1, '4f': 1 }, motivo: 'el cerio reparte entre 4f y 5d' },
  64: {
    cambios: { '6s': 2, '5d': 1, '4f': 7 },
    motivo: 'el 4f a medio llenar (f⁷) es estable, así que el electrón siguiente va al 5d',
  },
  78: { cambios: { '6s': 1, '5d': 9 }, motivo: 'el platino pasa un electrón del 6s al 5d' },
  79: { cambios: { '6s': 1, '5d': 10 }, motivo: 'el 5d completo (d¹⁰): por eso el oro es tan poco reactivo' },
  89: {
    cambios: { '7s': 2, '6d': 1, '5f': 0 },
    motivo: 'el actinio empieza por el 6d, como el lantano por el 5d',
  },
  90: { cambios: { '7s': 2, '6d': 2, '5f': 0 }, motivo: 'el torio no pone ningún electrón en el 5f' },
  91: { cambios: { '7s': 2, '6d': 1, '5f': 2 }, motivo: JUNTOS_5F },
  92: { cambios: { '7s': 2, '6d': 1, '5f': 3 }, motivo: JUNTOS_5F },
  93: { cambios: { '7s': 2, '6d': 1, '5f': 4 }, motivo: JUNTOS_5F },
  96: { cambios: { '7s': 2, '6d': 1, '5f': 7 }, motivo: 'el 5f a medio llenar (f⁷), como en el gadolinio' },
  103: {
    cambios: { '7s': 2, '7p': 1, '6d': 0, '5f': 14 },
    motivo: 'el lawrencio pone el último electrón en el 7p y no en el 6d (efecto relativista)',
  },
};

/** As the rule alone would have it, in the order of filling. */
function configuracionCruda(z: number): Capa[] {
  let quedan = z;
  const capas: Capa[] = [];
  for (const { n, l, cap } of ORDEN) {
    if (quedan <= 0) break;
    const e = Math.min(cap, quedan);
    capas.push({ sub: n + LETRA[l]!, n, l, e });
    quedan -= e;
  }
  return capas;
}

const escribe = (capas: readonly Capa[]): string => capas.map((c) => c.sub + volado(c.e)).join(' ');

/** Whether an exception changes anything: the one of technetium only says that there is none. */
export const cambiaAlgo = (z: number): boolean => {
  const crudas = new Map(configuracionCruda(z).map((c) => [c.sub, c.e]));
  return Object.entries(EXCEPCIONES[z]?.cambios ?? {}).some(([sub, e]) => (crudas.get(sub) ?? 0) !== e);
};

function capasDe(z: number): Capa[] {
  const capas = new Map(configuracionCruda(z).map((c) => [c.sub, c]));
  for (const [sub, e] of Object.entries(EXCEPCIONES[z]?.cambios ?? {})) {
    capas.set(sub, { sub, n: Number.parseInt(sub, 10), l: LETRA.indexOf(sub.at(-1)!), e });
  }
  return [...capas.values()].filter((c) => c.e > 0).sort((a, b) => a.n - b.n || a.l - b.l);
}

/** The electrons of an atom, subshell by subshell. Throws outside the table. */
export function configuracion(numero: number): ConfiguracionElectronica {
  const z = Math.round(Number(numero));
  if (!porZ(z)) throw new Error('El número atómico va de 1 a 118.');
  const capas = capasDe(z);
  const texto = escribe(capas);
  const nucleo = porZ(NOBLES.findLast((n) => n < z) ?? 0);
  const dentro = new Map(nucleo && configuracionCruda(nucleo.z).map((c) => [c.sub, c.e]));
  const fuera = capas.filter((c) => dentro.get(c.sub) !== c.e);
  return {
    texto,
    corta: nucleo ? `[${nucleo.simbolo}] ${escribe(fuera)}` : texto,
    nucleo,
    capas,
    excepcion: EXCEPCIONES[z] ?? null,
  };
}

/** The electrons of each level, the first one first. */
export function porNivel(z: number): number[] {
  const niveles: number[] = [];
  for (const { n, e } of configuracion(z).capas) niveles[n - 1] = (niveles[n - 1] ?? 0) + e;
  return niveles;
}

/** Those of the last level. */
export const valencia = (z: number): number => porNivel(z).at(-1)!;

/** Who reacts where the last level is no new one: palladium has nothing in its 5s. Empty for all others. */
export const sinCapaNueva = (z: number): string =>
  z === 46 ? 'el 5s está vacío, y los que reaccionan son los 10 del 4d' : '';

/** The subshell that got the last electron. */
export function subnivelUltimo(z: number): { sub: string; letra: string; e: number } | null {
  const lugar = ({ n, l }: Capa): number => ORDEN.findIndex((o) => o.n === n && o.l === l);
  const ultima = configuracion(z).capas.reduce((a, b) => (lugar(b) > lugar(a) ? b : a));
  return { sub: ultima.sub, letra: LETRA[ultima.l]!, e: ultima.e };
}
