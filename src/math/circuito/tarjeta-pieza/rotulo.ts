import { escapaXml } from '../../../core/comun/texto';
import type { ModeloCircuito } from '../comun/tipos';

/** «R1» as books write it: R_1. */
export function rotuloDeLibro(t: string): { texto: string; cambiado: boolean } {
  const limpio = t.trim();
  const texto = limpio.replace(/^(\p{L}+)(\d+)$/u, '$1_$2');
  return { texto, cambiado: texto !== limpio };
}

/** A label in pieces, its subscript apart. */
export function trozosRotulo(t: string): { texto: string; sub: boolean }[] {
  const [, base = t, sub = ''] = /^([^_]+)_\{?([^{}]+)\}?$/u.exec(t.trim()) ?? [];
  return [{ texto: base, sub: false }, ...(sub ? [{ texto: sub, sub: true }] : [])];
}

export const rotuloHtml = (t: string): string =>
  trozosRotulo(t)
    .map(({ texto, sub }) => (sub ? `<sub>${escapaXml(texto)}</sub>` : escapaXml(texto)))
    .join('');

const pelado = (t: string): string => t.replace(/[{}]/g, '').trim();

/** The names of the sheet: a set, or a record whose keys they are. */
export type NombresHoja = ReadonlySet<string> | Readonly<Record<string, unknown>>;

function laTiene(nombres: NombresHoja, nombre: string): boolean {
  return nombres instanceof Set ? nombres.has(nombre) : Object.hasOwn(nombres, nombre);
}

/** What a label would confuse: another part, or a variable of the sheet that is worth something else. */
export function avisosRotulo(
  t: string,
  pid: string,
  { piezas }: Pick<ModeloCircuito, 'piezas'>,
  nombresHoja: NombresHoja,
  valorPieza: string,
  coincide: (nombre: string) => boolean,
): string[] {
  const nombre = pelado(t);
  if (!nombre) return [];
  const avisos: string[] = [];
  if (piezas.some((p) => p.id !== pid && pelado(p.rotulo) === nombre)) {
    avisos.push(
      `Otra pieza ya se llama ${nombre.replaceAll('_', '')}: en las ecuaciones las dos se confundirían. Póngale otro número.`,
    );
  }
  const esLaMisma = (): boolean => {
    try {
      return pelado(valorPieza) === nombre || coincide(nombre);
    } catch {
      return false;
    }
  };
  if (laTiene(nombresHoja, nombre) && !esLaMisma()) {
    avisos.push(
      `La hoja ya tiene una variable ${nombre} y esta pieza no vale ${nombre}: dos cosas con el mismo nombre confunden. Si la pieza debe valer esa variable, escriba «${nombre}» en su valor.`,
    );
  }
  return avisos;
}
