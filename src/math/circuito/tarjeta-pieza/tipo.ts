/*
 * Turns a part into another type of its family and says in a Spanish note what changed. cambiaTipo
 * first refuses the same type or one outside the family, then asks valorNuevo for the value and
 * rotuloNuevo for the label, and puts both on a deep copy, so the part passed in stays as it was.
 * The caller supplies the reader, the role lookup, ω and the other parts.
 */
import { coma as conComa } from '../../../core/comun/texto';
import type { Dim } from '../../../core/unidades/tipos';
import { fichaDe } from '../../../datos/piezas-circuito';
import { mayuscula } from '../comun/palabras';
import type { ModeloCircuito, PapelPieza, Pieza, TipoPieza } from '../comun/tipos';
import { type Lector, leeValor, recompone, type Valor } from './forma';
import { coma } from './numeros';

const FAMILIAS: readonly (readonly TipoPieza[])[] = [
  ['R', 'Z', 'L', 'C'],
  ['V', 'sV', 'I'],
  ['VCVS', 'VCCS', 'CCVS', 'CCCS'],
];

/** What a part may become, itself included. */
export const tiposHermanos = (tipo: TipoPieza): readonly TipoPieza[] => FAMILIAS.find((f) => f.includes(tipo)) ?? [];

export interface OpcionesTipo {
  lee: Lector;
  papel(tipo: TipoPieza, dim: Dim): { papel: PapelPieza | null } | { error: string };
  /** In rad/s. */
  w: number | null;
  modelo: Pick<ModeloCircuito, 'piezas'>;
}

const nombre = (tipo: TipoPieza): string => fichaDe(tipo).nombre.toLowerCase();
const unNombre = (tipo: TipoPieza): string => `${fichaDe(tipo).masculino ? 'un' : 'una'} ${nombre(tipo)}`;

/** A resistance dressed as a coil is none. */
function sirve({ re, im }: Valor, tipo: TipoPieza, papel: PapelPieza): boolean {
  // Equality is exact: 5 Ω can become a resistor, 5 + j0,1 Ω cannot.
  if (tipo === 'R') return im === 0;
  if (papel !== 'Z' || (tipo !== 'L' && tipo !== 'C')) return true;
  // An impedance needs the sign of its reactance: j10 Ω fits a coil, −j10 Ω a capacitor, and zero
  // neither.
  return re === 0 && (tipo === 'L' ? im > 0 : im < 0);
}

/**
 * A dimension that the type rejects gives null, and the error text is dropped, because valorNuevo
 * only needs to know whether the value fits.
 */
function papelDe(tipo: TipoPieza, dim: Dim, o: OpcionesTipo): PapelPieza | null {
  const r = o.papel(tipo, dim);
  return 'papel' in r ? r.papel : null;
}

/**
 * Tries three sources in order: the old text unchanged, a reactance worked out at ω, and the
 * default of the new type. Blank or unreadable text leaves v null and goes straight to the
 * default.
 */
function valorNuevo(p: Pieza, nuevo: TipoPieza, o: OpcionesTipo): { valor: string; nota: string } {
  const v = p.valor.trim() ? leeValor(p.valor, p.tipo, o.lee) : null;
  const papel = v && papelDe(nuevo, v.dim, o);
  if (papel && sirve(v, nuevo, papel)) return { valor: p.valor, nota: `conservé su valor (${p.valor})` };
  const antes = v && papelDe(p.tipo, v.dim, o);
  // Only a henry or farad value going to Z is converted, and only with a finite ω above zero.
  if (nuevo === 'Z' && (antes === 'L' || antes === 'C') && o.w && o.w > 0 && Number.isFinite(o.w)) {
    // At ω = 1000 rad/s, 10 mH gives X = 10 and 1 µF gives X = −1000.
    const X = antes === 'L' ? o.w * v!.re : -1 / (o.w * v!.re);
    // Ten significant digits drop binary noise, so 0.30000000000000004 is written as 0.3.
    const valor = recompone({ forma: 'rect', re: 0, im: Number(X.toPrecision(10)), prefijo: '', unidad: 'Ω' });
    const formula = antes === 'L' ? 'Z = jωL' : 'Z = −j/(ωC)';
    return { valor, nota: `${formula} con ω = ${coma(o.w)} rad/s: ${conComa(valor)}` };
  }
  const { valor } = fichaDe(nuevo);
  const nota = `el valor anterior (${p.valor}) no sirve para ${unNombre(nuevo)}: puse ${conComa(valor)}`;
  // A part that had no value gets the default without a note, as nothing of the user's was
  // replaced.
  return { valor, nota: p.valor.trim() ? nota : '' };
}

/** A factory label takes the new type's letter, and the first number that is free. */
function rotuloNuevo({ id, rotulo, tipo }: Pieza, nuevo: TipoPieza, { modelo }: OpcionesTipo): string {
  const [de, a] = [fichaDe(tipo).letra, fichaDe(nuevo).letra];
  // Only the letter of the old type, an underscore and digits count as a factory label; any other
  // is kept as written.
  const numero = new RegExp(`^${de}_(\\d+)$`).exec(rotulo)?.[1];
  if (!numero || de === a) return rotulo;
  const tomados = new Set(modelo.piezas.filter((p) => p.id !== id).map((p) => p.rotulo));
  let n = Number(numero);
  // R_3 turned into a coil becomes L_3, or L_4 when another part already holds L_3.
  while (tomados.has(`${a}_${n}`)) n++;
  return `${a}_${n}`;
}

/** The same part as another type of its family, and what changed with it. */
export function cambiaTipo(
  p: Pieza | null | undefined,
  nuevo: TipoPieza,
  o: OpcionesTipo,
): { pieza: Pieza; nota: string; error?: undefined } | { error: string } {
  if (!p || p.tipo === nuevo) return { error: 'Es el mismo tipo.' };
  if (!tiposHermanos(p.tipo).includes(nuevo)) {
    return { error: `${mayuscula(unNombre(p.tipo))} no se puede convertir en ${nombre(nuevo)}.` };
  }
  const { valor, nota } = valorNuevo(p, nuevo, o);
  const rotulo = rotuloNuevo(p, nuevo, o);
  // control is taken out of the copy and put back only for a type whose record has mide, empty if
  // the old part had none.
  const { control, ...copia } = structuredClone(p);
  return {
    pieza: { ...copia, tipo: nuevo, valor, rotulo, ...(fichaDe(nuevo).mide && { control: control ?? '' }) },
    nota: [nota, rotulo !== p.rotulo && `su rótulo pasó a ${rotulo}`].filter(Boolean).join('; '),
  };
}
