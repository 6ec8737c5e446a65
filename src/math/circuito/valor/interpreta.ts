import { nombreSinValor } from '../../../core/comun/errores';
import type { Contexto } from '../../../core/evaluador/contexto';
import { type Complejo, limpia } from '../../../core/numerico/complejo';
import type { Dim } from '../../../core/unidades/tipos';
import { motivoDe } from '../../../kits/comun';
import { avisoDeMiles } from '../../formulas/lectura-llana';
import type { Convenio, PapelPieza } from '../comun/tipos';
import { papel } from '../solucion/papel';
import { inverosimil, legible, sinReactancia } from './legible';
import { dicho, normaliza, type OpcionesNormaliza } from './normaliza';
import { limpiaMensaje, pista, revisa } from './revisa';

export interface LecturaPieza {
  ok: boolean;
  /** As it was read. */
  texto: string;
  /** What was rewritten to read it. */
  cambios: string[];
  /** In SI units. */
  valor: (Complejo & { dim: Dim }) | null;
  papel: PapelPieza | null;
  /** As a book writes it. */
  legible: string;
  avisos: string[];
  /** Follows the part's name and a colon. */
  error: string;
  /** The name whose missing value the error is about. */
  sinValor?: string;
}

/** Reads a text in the caller's scope: a value of the core, or an error in Spanish. */
export type LectorValor = (texto: string, ctx: Contexto) => unknown;

/** Notices on how a name was read that say nothing new beside a part. */
const RUIDO = /^(?:suelta|rara|cientifica):/;

interface Numero extends Complejo {
  dim: Dim;
}

function numeroDe(v: unknown): Numero | null {
  if (typeof v !== 'object' || v === null) return null;
  const { re, im, si, dim } = v as Partial<Record<'re' | 'im' | 'si' | 'dim', unknown>>;
  if (!Array.isArray(dim)) return null;
  if (typeof re === 'number') return { re, im: typeof im === 'number' ? im : 0, dim };
  return typeof si === 'number' ? { re: si, im: 0, dim } : null;
}

/** What a part's text is worth. It never gives a number that was not read cleanly, and always a record. */
export function interpreta(
  escrito: string,
  tipo: string,
  lee: LectorValor,
  { convenio, esUnidad }: { convenio?: Convenio; esUnidad?: OpcionesNormaliza['esUnidad'] } = {},
): LecturaPieza {
  const analisis = convenio === 'eficaz' ? convenio : 'pico';
  const { texto, cambios } = normaliza(escrito, { tipo, convenio: analisis, esUnidad });
  const lectura: LecturaPieza = {
    ok: false,
    texto,
    cambios,
    valor: null,
    papel: null,
    legible: '',
    avisos: [],
    error: '',
  };
  const falla = (error: string): LecturaPieza => ({ ...lectura, error });
  if (!texto) return falla('no tiene valor: escríbalo (doble clic sobre la pieza).');
  const reparo = revisa(texto, analisis);
  if (reparo) return falla(reparo);

  const ctx = { avisos: [], valorPieza: true } satisfies Contexto;
  let leido: Numero | null;
  try {
    leido = numeroDe(lee(texto, ctx));
  } catch (e) {
    const nombre = nombreSinValor(e);
    const error = limpiaMensaje(motivoDe(e)) + pista(texto, nombre, tipo);
    return { ...falla(error), ...(nombre && { sinValor: nombre }) };
  }
  if (!leido) return falla(`«${dicho(escrito)}» no es un número (con o sin unidad).`);
  if (!Number.isFinite(leido.re) || !Number.isFinite(leido.im))
    return falla(`«${dicho(escrito)}» no da un número finito.`);
  const suyo = papel(tipo, leido.dim);
  if ('error' in suyo) return falla(suyo.error + pista(texto, null, tipo));

  // 10 Ω∠90° has no real part, only rounding
  const z = leido.im ? limpia(leido) : leido;
  const avisos = (ctx.avisos as { clave: string; texto: string }[]).filter((a) => !RUIDO.test(a.clave));
  const reparos = [
    avisoDeMiles(texto) ?? '',
    sinReactancia(escrito.trim(), tipo, z, suyo.papel),
    inverosimil(escrito.trim(), z, suyo.papel),
  ];
  return {
    ...lectura,
    ok: true,
    valor: { re: z.re, im: z.im, dim: [...leido.dim] },
    papel: suyo.papel,
    legible: legible(z, suyo.papel),
    avisos: [...avisos.map((a) => a.texto), ...reparos.filter(Boolean)],
  };
}
