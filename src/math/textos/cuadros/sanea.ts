/*
 * Turns any value into a box record with known keys, or null when it is no record. Own entries are
 * copied, then each field is checked and falls back on the chosen style, then on the type, then on
 * a fixed default. Colours and shape are cleaned apart and left out when nothing remains of them.
 * Bad fields are dropped without an error.
 */
import type { ClaveColor, Cuadro, FormaCuadro } from '../../../core/ajenos';
import { hex6 } from './color';
import { ESTILOS, FORMAS, PALETA, TIPOS } from './tablas';
import { limpiaTitulo } from './titulo';

type Datos = Record<string, unknown>;

/**
 * At most 32 characters, starting with a small letter; toString fails on its capital.
 */
const ID = /^[a-z][a-z0-9-]{0,31}$/;
const COLORES: readonly ClaveColor[] = ['marco', 'fondo', 'titulo', 'letraTitulo', 'fondo2'];
const LINEAS = ['solid', 'dashed', 'dotted', 'double'] as const;
const LADOS = ['todo', 'izq', 'arriba', 'abajo', 'izq-arriba', 'arriba-abajo', 'ninguno'] as const;
const PESTANAS = ['izq', 'centro', 'der'] as const;

/** Only what the record itself says: nothing that it inherits. */
function propios(v: unknown): Datos | null {
  if (typeof v !== 'object' || v === null || Array.isArray(v)) return null;
  // A copy without a prototype, so lookups and the in tests below see just what the record holds.
  return Object.assign(Object.create(null), v) as Datos;
}

const id = (v: unknown): string | undefined => (typeof v === 'string' && ID.test(v) ? v : undefined);

function entre(v: unknown, tope: number, paso: number): number | undefined {
  // Numeric strings count, but a blank one must not, because Number would make it 0.
  const n = typeof v === 'number' || (typeof v === 'string' && v.trim()) ? Number(v) : Number.NaN;
  // Held between 0 and tope before rounding to the step: 1.3 in steps of 0.5 gives 1.5.
  return Number.isFinite(n) ? Math.round(Math.min(tope, Math.max(0, n)) / paso) * paso : undefined;
}

const una = <T extends string>(lista: readonly T[], v: unknown): T | undefined => lista.find((x) => x === v);

/** The entries that have a value; none when no entry has. */
function llenas<T extends object>(datos: T): T | undefined {
  const pares = Object.entries(datos).filter(([, v]) => v !== undefined && v !== null);
  return pares.length > 0 ? (Object.fromEntries(pares) as T) : undefined;
}

function coloresDe(v: unknown): Cuadro['colores'] {
  const datos = propios(v);
  return datos
    ? llenas(Object.fromEntries(COLORES.map((c) => [c, hex6(datos[c])])) as Cuadro['colores'] & object)
    : undefined;
}

function formaDe(v: unknown): FormaCuadro | undefined {
  const datos = propios(v);
  if (!datos) return undefined;
  // Shadow may be a plain yes or no: true becomes level 2 and false level 0.
  const { sombra } = datos;
  return llenas<FormaCuadro>({
    radio: entre(datos.radio, 40, 1),
    grosor: entre(datos.grosor, 12, 0.5),
    linea: una(LINEAS, datos.linea),
    sombra: entre(typeof sombra === 'boolean' ? Number(sombra) * 2 : sombra, 3, 1),
    lado: una(LADOS, datos.lado),
    pestana: una(PESTANAS, 'pestana' in datos ? datos.pestana : datos.pestaña),
  });
}

/** A clean box of any record, its keys always in the same order; null when it is none. */
export function sanea(v: unknown): Cuadro | null {
  const c = propios(v);
  if (!c) return null;
  const estilo = ESTILOS.find((e) => e.id === c.estilo);
  // A well-formed id that is in no table is kept, so deTipo can be undefined from here on.
  const tipo = id(c.tipo) ?? estilo?.tipo ?? 'libre';
  const deTipo = TIPOS.find((t) => t.id === tipo);
  const color = PALETA.find((p) => p.id === c.color)?.id ?? estilo?.color;
  const colores = coloresDe(c.colores);
  const forma = formaDe(c.forma);
  // The order of these lines is the order of the keys. verTitulo is stored just when false, and an
  // entry numerar, whatever its value, overrides the type's habit.
  return {
    ...(estilo && { estilo: estilo.id }),
    tipo,
    aspecto: id(c.aspecto) ?? estilo?.aspecto ?? deTipo?.aspecto ?? FORMAS[0]!.id,
    ...(color && { color }),
    ...(colores && { colores }),
    ...(forma && { forma }),
    titulo: limpiaTitulo(c.titulo),
    ...(c.verTitulo === false && { verTitulo: false }),
    numerar: 'numerar' in c ? c.numerar === true : (deTipo?.numera ?? false),
  };
}
