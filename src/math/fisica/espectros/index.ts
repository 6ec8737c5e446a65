import { pelado } from '../../../core/comun/texto';
import { ESPECTROS } from '../../../datos/espectros';
import { registra } from '../../../torv';

/** The ionisation stage: I for the neutral atom. */
export type Espectro = 'I' | 'II';

export interface ElementoEspectro {
  nombre: string;
  /** Wavelength in nm, relative strength, stage. */
  rayas: readonly (readonly [nm: number, I: number, esp: Espectro])[];
}

export interface Raya {
  nm: number;
  I: number;
  esp: Espectro;
  /** How many lines of the table are in it. */
  comp: number;
}

const ternas = (pares: readonly number[], esp: Espectro): ElementoEspectro['rayas'] =>
  pares.flatMap((nm, k) => (k % 2 ? [] : [[nm, pares[k + 1]!, esp] as const]));

const ELEMENTOS: Readonly<Record<string, ElementoEspectro>> = Object.fromEntries(
  Object.entries(ESPECTROS).map(([simbolo, { nombre, I, II = [] }]) => [
    simbolo,
    { nombre, rayas: [...ternas(I, 'I'), ...ternas(II, 'II')] },
  ]),
);
const ORDEN: readonly string[] = Object.keys(ELEMENTOS);

/** The element that a text names, by symbol or name: «Hg», «mercurio», «vapor de mercurio». */
function buscar(texto: string): string | null {
  const t = pelado(texto).trim();
  const llamado = (nombre: string | undefined) => (s: string) => pelado(ELEMENTOS[s]!.nombre) === nombre;
  return (
    ORDEN.find((s) => s.toLowerCase() === t) ??
    ORDEN.find(llamado(t)) ??
    ORDEN.find(llamado(t.split(/\s+/).at(-1))) ??
    null
  );
}

/** The last digit of a difference is rounding: 500.05 − 500 is more than 0.05. */
const HOLGURA = 1e-9;

/** Lines of one stage that follow each other closely are one, which stands at the strongest of them. */
function funde(sueltas: readonly Raya[], distancia: number): Raya[] {
  const juntas: Raya[] = [];
  let ultima = Number.NEGATIVE_INFINITY;
  let fuerte = 0;
  for (const r of sueltas) {
    const grupo = juntas.at(-1);
    if (grupo?.esp === r.esp && r.nm - ultima <= distancia + HOLGURA) {
      grupo.I += r.I;
      grupo.comp++;
      if (r.I > fuerte) grupo.nm = r.nm;
      fuerte = Math.max(fuerte, r.I);
    } else {
      juntas.push({ ...r });
      fuerte = r.I;
    }
    ultima = r.nm;
  }
  return juntas;
}

/** The lines of an element from violet to red; `fundir` 0 leaves each by itself. */
function rayas(simbolo: string, { fundir = 0.05, iones = true }: { fundir?: number; iones?: boolean } = {}): Raya[] {
  const todas = Object.hasOwn(ELEMENTOS, simbolo) ? ELEMENTOS[simbolo]!.rayas : [];
  const sueltas = todas
    .filter(([, , esp]) => iones || esp === 'I')
    .map(([nm, I, esp]) => ({ nm, I, esp, comp: 1 }))
    .sort((a, b) => a.nm - b.nm);
  return fundir > 0 ? funde(sueltas, fundir) : sueltas;
}

/** The light that each element gives in a lamp or a flame. */
export const Espectros = { ELEMENTOS, ORDEN, buscar, rayas, funde };

declare module '../../../torv' {
  interface Modulos {
    Espectros: typeof Espectros;
  }
}
registra('Espectros', Espectros);
