import type { Motivo } from '../../../../core/comun/errores';
import { enFrase } from '../../../../core/evaluador/frase';
import { nombreUnidad } from '../../../../core/evaluador/unidad';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { dimIsZero } from '../../../../core/unidades/dimension';
import { format } from '../../../../core/unidades/formato';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { PREFERIDAS } from '../letras';
import { nombrePy } from '../texto/nombres';
import type { ConUnidad } from '../texto/prepara';
import type { Preparada } from '../tipos';

export type Incognita = { variable: string; redefine?: string } | { error: string; motivo?: Motivo };

/** A region may name the unknown of its equation. */
type ConVariable = { data?: Readonly<Record<string, unknown>> } | null | undefined;

/** A free letter as the user wrote it: the engine calls E «E_» and λ «lamda». */
export const comoEscrita = (nombre: string): string => nombre.replace(/_$/, '').replace(/^([Ll])amda/, '$1ambda');

export const buscadaDeNuevo = (letra: string): string =>
  `«${letra}» ya tiene un valor en la hoja: aquí se buscó de nuevo, como incógnita.`;

export const variasSinValor = (letras: readonly string[]): Incognita => ({
  error: `Hay varias letras sin valor (${letras.map(comoEscrita).join(', ')}): indica cuál es la incógnita.`,
});

/** The letter that an equation is solved for, out of its free letters and the names that the sheet replaced. */
export function eligeIncognita(
  libres: readonly string[],
  region: ConVariable,
  sustituidas: Readonly<Record<string, string>>,
): Incognita {
  const pedida = region?.data?.variable;
  if (typeof pedida === 'string' && pedida.trim()) return { variable: nombrePy(pedida.trim()) };
  if (libres.length === 0) {
    const nombres = Object.keys(sustituidas);
    const [unica] = nombres;
    if (!unica) return { error: 'No hay ninguna incógnita en la ecuación.' };
    if (nombres.length === 1) return { variable: nombrePy(unica), redefine: unica };
    // a·x² + b·x + c = 0 below an older x
    const letra = PREFERIDAS.find((l) => nombres.includes(l)) ?? unica;
    return {
      error: `Todas las letras ya tienen valor en la hoja (${nombres.join(', ')}). Di cuál es la incógnita detrás de la flecha: → ${letra}.`,
      motivo: { clase: 'que-letra', letra, conValor: nombres },
    };
  }
  const variable = libres.length === 1 ? libres[0] : PREFERIDAS.find((l) => libres.includes(l));
  if (variable) return { variable };
  return variasSinValor(libres);
}

/** The letter that a command works on: the one written at that place, or the likeliest free one. */
export function variableDelComando(args: readonly Nodo[], indice: number, { libres }: Preparada): string {
  const escrita = args[indice];
  if (escrita?.type === 'id') return nombrePy(escrita.name);
  const letras = libres.filter((l) => l !== 'e' && l !== 'pi');
  return letras.length === 1 || !letras.includes('x') ? (letras[0] ?? 'x') : 'x';
}

const sinParentesis = (unidad: string): string => unidad.replace(/\s*\([^)]*\)$/, '');
const SOLO_LETRAS = /^[a-z]+$/i;

/** Why an equation cannot be solved for a letter that it does not hold. */
export function incognitaAusente(letra: string, nodos: readonly Nodo[], lugar: string): string {
  const texto = `«${letra}» no aparece en ${lugar}, así que no hay nada que despejar (contestar «sin solución» sería falso).`;
  const nombres = new Set(nodos.flatMap((n) => [...nombresLibres(n).letras]));
  const pegadas = [...nombres].filter((n) => n.length > 1 && n !== letra && n.includes(letra));
  if (pegadas.length === 0) {
    return `${texto} Revisa que la letra esté escrita igual que en la ecuación (con su subíndice, si lo lleva) o elige otra incógnita.`;
  }
  const unidad = (n: string): string => (isUnit(n) ? ` (y además la unidad ${sinParentesis(nombreUnidad(n))})` : '');
  const nombradas = pegadas.map((n) => `«${n}» es UN nombre de varias letras${unidad(n)}`).join('; ');
  const productos = pegadas.map((n) => (SOLO_LETRAS.test(n) ? [...n].join('·') : n)).join(', ');
  return `${texto} ${nombradas}: si es un producto, escribe el punto (${productos}).`;
}

const enumera = (nombres: readonly string[]): string =>
  nombres.length > 1 ? `${nombres.slice(0, -1).join(', ')} y ${nombres.at(-1)}` : (nombres[0] ?? '');

export const EN_SI = 'Los datos con unidades entraron en el SI, y la respuesta está en unidades del SI.';

/** Units written in the formula itself reach the engine as numbers: the answer is in SI, and says so. */
export function avisoUnidadesEscritas(nodo: Nodo): string[] {
  const escritas = new Set<string>();
  recorre(nodo, (n) => {
    if (n.type === 'id' && n.unitHint && isUnit(n.name) && !dimIsZero(parseUnit(n.name).dim, true)) {
      escritas.add(`«${n.name}»`);
    }
    return undefined;
  });
  if (escritas.size === 0) return [];
  const pasaron = escritas.size > 1 ? 'se pasaron' : 'se pasó';
  return [
    `El motor simbólico trabaja sin unidades: ${enumera([...escritas])} ${pasaron} al SI, y la respuesta está en unidades del SI.`,
  ];
}

/** The engine works without units: the values that have them are left as letters, and this says so. */
export function avisoConUnidades(todas: readonly ConUnidad[], incognita?: string | null): string[] | null {
  const lista = todas.filter((c) => !c.constante);
  if (lista.length === 0) return null;
  const varios = lista.length > 1;
  const escritos = lista.map(({ nombre, valor }) => `«${nombre}» (${enFrase(format(valor, { sig: 4 }).texto)})`);
  const estan = varios ? 'están definidas' : 'está definida';
  const dejaron = varios ? 'se dejaron como letras' : 'se dejó como letra';
  const hueco = incognita ? ` («${incognita} := … =»)` : '';
  return [
    `${enumera(escritos)} ${estan} en la hoja con unidades, y el motor simbólico trabaja sin unidades: ${dejaron} para no quitárselas sin decirlo. Para el número con sus unidades, copia el despeje en una fórmula que termine en «=»${hueco}.`,
  ];
}
