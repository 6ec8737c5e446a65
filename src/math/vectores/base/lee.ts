/*
 * Tries a fixed list of readers on the cleaned text, and the first that does not return null
 * decides what the vector is. A reader gives components in SI with a dimension and a unit;
 * compruebaCuantas then checks their number and termina turns them into the values shown. Null
 * means «not this form», while a thrown sentence means «this form, but wrong» and ends the search.
 * lee catches the sentence and returns it as a failure, after trying whether a missing «al» before
 * a direction explains it.
 */
import { isMatrix } from '../../../core/evaluador/valores';
import { leeAngulo } from './angulo';
import { polarAComps, redondo } from './aritmetica';
import { anguloDeAzimut, buscaDireccion } from './busca-rumbo';
import { dimCero, mismaDim, unidadDe } from './dimension';
import { direccion } from './direccion';
import { conU, grados, legible, num } from './escribe';
import { type Juntadas, juntaComponentes, textoDe } from './junta';
import { ComaAmbigua, leeLista } from './lista';
import { aMagnitud, leeMagnitud } from './magnitud';
import { conAngulo, normaliza, sinNombre } from './texto';
import type { FallaVector, FormaVector, LecturaVector, OpLectura } from './tipos';

/** What each form of text gives before it is finished. */
interface Hallado extends Juntadas {
  forma: FormaVector;
  avisos?: string[];
  sep?: string;
  /** In SI units. */
  desde?: number[];
}

type Forma = (texto: string, op: OpLectura) => Hallado | null;

const puntos: Forma = (texto, op) => {
  const [, uno, otro] = /^(.+?)\s*(?:→|->|⟶|=>)\s*(.+)$/s.exec(texto) ?? [];
  if (!uno || !otro) return null;
  const [a, b] = [leeLista(uno, op), leeLista(otro, op)];
  if (a.comps.length !== b.comps.length) {
    throw new Error(`Los dos puntos de «${texto}» deben tener las mismas componentes (2 o 3).`);
  }
  if (!dimCero(a.dim) && !dimCero(b.dim) && !mismaDim(a.dim, b.dim)) {
    throw new Error(`Los dos puntos de «${texto}» están en unidades de distinta clase.`);
  }
  // In «(1; 2) → (4; 6) km» the first point has no unit, so its 1 and 2 become 1000 and 2000 m
  // before the subtraction. The result is [3000, 4000] in SI, shown as 3 and 4 km.
  const [dim, unit] = [a.dim ?? b.dim, a.unit ?? b.unit];
  // «(1; 2) → (4; 6) km»: the unit is that of both
  const enSI = (p: typeof a): number[] => p.comps.map((c) => (dimCero(p.dim) && !p.unit && unit ? c * unit.factor : c));
  const [desde, hasta] = [enSI(a), enSI(b)];
  const comps = hasta.map((x, i) => x - desde[i]!);
  return { comps, dim, unit, forma: 'puntos', desde, avisos: [...a.avisos, ...b.avisos] };
};

/**
 * A unit behind the angle needs a blank before it, except after a degree sign, as in «90°N». The
 * last lookahead keeps °C and °F whole.
 */
const DE_ANGULO =
  /^(.*[°º]|.*(?<!\p{L})rad|\(.*\)(?:\s*(?:rad|°))?)(?:\s+|(?<=[°º])(?![CF]$))([A-Za-zµΩ][A-Za-z\dµΩ·/^²³]*)$/su;
const SOLO_NUMERO = /^[+-]?(?:\d|[.,]\d)[^A-Za-zµΩ]*$/;

/** «5∠30° N»: a unit behind the angle is that of the modulus. */
function unidadAlFinal(texto: string, mod: string, ang: string): [mod: string, ang: string] {
  const [, angulo, unidad] = DE_ANGULO.exec(ang) ?? [];
  // In «(π/6) rad» the last word belongs to the angle and stays there; in «5∠(π/6) rad N» the N
  // moves to the modulus, giving «5 N» and «(π/6) rad».
  if (!angulo || !unidad || /^(?:rad|deg|grad|rev)$/.test(unidad) || !unidadDe(unidad)) return [mod, ang];
  if (mod && !SOLO_NUMERO.test(mod)) throw new Error(`«${texto}» lleva la unidad dos veces.`);
  return [`${mod} ${unidad}`, angulo];
}

const polar: Forma = (texto, op) => {
  const partes = conAngulo(texto)
    .split('∠')
    .map((p) => p.trim());
  if (partes.length < 2) return null;
  if (partes.length > 2) {
    throw new Error(`«${texto}» tiene más de un «∠»: escriba módulo∠ángulo, por ejemplo 5 N∠53,13°.`);
  }
  if (!partes[0]) throw new Error('Falta el módulo delante de «∠»: 5 N∠53,13°.');
  const [mod, ang] = unidadAlFinal(texto, partes[0], partes[1]!);
  const { si, dim, unit } = leeMagnitud(mod, op);
  const comps = polarAComps(si, leeAngulo(ang, op));
  // A negative si already turns both components round, so −5∠0° gives [−5, 0] unaided; the
  // positive length is worked out only for the warning.
  const positivo = conU(redondo(-si / (unit?.factor ?? 1)), textoDe(unit));
  const aviso = `El módulo ${mod} es negativo: se tomó como el vector de módulo ${positivo} en el sentido contrario (∠ + 180°).`;
  return { comps, dim, unit, forma: 'polar', avisos: si < 0 ? [aviso] : [] };
};

const conDireccion: Forma = (texto, op) => {
  const hallada = buscaDireccion(texto);
  if (!hallada) return null;
  // Takes the linking words off both ends: «12 km a» becomes «12 km». At the end they may not
  // follow a letter, a digit or _, so that a name such as d_a keeps its a.
  const mod = hallada.resto
    .replace(/^[\s,]*(?:(?<!\p{L})(?:a|de|hacia)(?![\p{L}\d_]))?[\s,]*/iu, '')
    .replace(/[\s,]*(?:(?<![\p{L}\d_])(?:al?|de|hacia(?: el)?|(?:con )?rumbo|(?:en )?direcci[oó]n))?[\s,]*$/iu, '');
  if (!mod) {
    throw new Error(
      `«${texto}» da la dirección (${hallada.texto}) pero falta el módulo: por ejemplo «12 km ${hallada.texto}».`,
    );
  }
  // In «5 N 40° al S» the direction is S and the 40° is left over in the modulus. °C and °F pass
  // here and go on to leeMagnitud.
  if (/[°º](?![CF])/.test(mod)) {
    throw new Error(`En «${texto}» sobra un ángulo: un rumbo va del N o del S hacia el E o el O, «12 km N 30° E».`);
  }
  const { si, dim, unit } = leeMagnitud(mod, op);
  if (si < 0) throw new Error(`El módulo de «${texto}» es negativo: con un rumbo, el sentido ya lo da la dirección.`);
  return { comps: polarAComps(si, anguloDeAzimut(hallada.azimut)), dim, unit, forma: hallada.forma };
};

const NOMBRE = /^[A-Za-z\u0370-\u03FF][\w\u0370-\u03FF]*$/;

const nombreDeHoja: Forma = (texto, { evalua }) => {
  // With a sheet, a lone name that gets this far is either a vector or refused; it does not go on
  // to componentes.
  if (!evalua || !NOMBRE.test(texto)) return null;
  const v = (() => {
    try {
      return evalua(texto);
    } catch (error) {
      throw new Error(`«${texto}»: ${(error as Error).message}`, { cause: error });
    }
  })();
  if (typeof v === 'number' || !isMatrix(v)) {
    throw new Error(`«${texto}» no es un vector de la hoja: define, por ejemplo, ${texto} := [3, 4] N.`);
  }
  if (v.rows > 1 && v.cols > 1) throw new Error(`«${texto}» es una matriz de ${v.rows}×${v.cols}, no un vector.`);
  const textos = v.data.flat().map((_, i) => `${texto}[${i + 1}]`);
  const mags = v.data.flat().map((c, i) => aMagnitud(c, textos[i]!));
  return { ...juntaComponentes(mags, textos), forma: 'hoja' };
};

const componentes: Forma = (texto, op) => ({ ...leeLista(texto, op), forma: 'componentes' });

/**
 * componentes must stay last, because it does not return null: it gives a list or throws, and a
 * form behind it would not be reached.
 */
const FORMAS = [puntos, polar, conDireccion, nombreDeHoja, componentes];

function compruebaCuantas(texto: string, { comps, sep }: Hallado, { n, hasta3 }: OpLectura): void {
  const hay = comps.length;
  // «1,5,2,3» falls into four pieces, and a comma between two digits may have been a decimal one,
  // so the hint is added. «1, 2, 3» gets none.
  const coma =
    hay > (n ?? 3) && sep === ',' && /\d,\d/.test(texto)
      ? ' Si alguna coma era decimal, separe las componentes con punto y coma: ⟨1,5; 2⟩.'
      : '';
  const una =
    ' Escriba las componentes separadas por comas (3, 4) o por punto y coma si llevan coma decimal (⟨1,5; 2⟩), o módulo y ángulo (5∠53,13°).';
  if (hay !== 2 && hay !== 3) {
    throw new Error(
      `Un vector tiene 2 o 3 componentes (del plano o del espacio), y «${texto}» tiene ${hay}.${hay === 1 ? una : coma}`,
    );
  }
  // n asks for an exact count, but hasta3 lets 2 or 3 through whatever n says.
  if (n && hay !== n && !hasta3) throw new Error(`Aquí van ${n} componentes y «${texto}» tiene ${hay}.${coma}`);
}

function termina(h: Hallado): LecturaVector {
  const { comps, dim, unit, forma, desde } = h;
  const unidad = textoDe(unit);
  const factor = unit?.factor ?? 1;
  const enUnidad = (si: readonly number[]): number[] => si.map((x) => redondo(x / factor));
  // Only the shown values are rounded; comps goes out in SI as it was computed.
  const valores = enUnidad(comps);
  const inicio = desde && enUnidad(desde);
  const d = comps.length === 2 ? direccion(comps) : null;
  return {
    ok: true,
    n: comps.length as 2 | 3,
    comps,
    valores,
    dim: dimCero(dim) ? null : dim,
    unidad,
    factor,
    unit,
    forma,
    avisos: h.avisos ?? [],
    error: null,
    legible: `${inicio ? `(${inicio.map((x) => num(x)).join('; ')}) → ` : ''}${legible(valores, unidad)}`,
    ...(d?.ok && { polar: `${conU(Math.hypot(...valores), unidad)} ∠ ${grados(d.angulo)}` }),
    ...(inicio && { desde: inicio, desdeSI: desde }),
  };
}

const PUNTO = '(NE|SE|SO|SW|NO|NW|[NSEOW])';
const TRAS_MODULO = new RegExp(`^(\\d.*?)[\\s,]+${PUNTO}$`, 's');
const ANTES_DE_MODULO = new RegExp(`^${PUNTO}[\\s,]+(\\d.*)$`, 's');

/**
 * «20 km E»: a letter alone may be a unit or a name of the sheet, as in «20 km N», so a direction needs its «al». Null for
 * «5 N», which is a force, and for what cannot be read with it either.
 */
function conAl(texto: string, op: OpLectura): string | null {
  const [, modulo, tras] = TRAS_MODULO.exec(texto) ?? [];
  const [, antes, otro] = ANTES_DE_MODULO.exec(texto) ?? [];
  const [punto, de] = [tras ?? antes, modulo ?? otro];
  // lee calls this function when it fails and is called by it below, so a text that already has
  // its «al» must stop here, or the two would call each other without end.
  if (!punto || !de || / al$/.test(de) || (unidadDe(punto) && SOLO_NUMERO.test(de))) return null;
  const dicho = `${de} al ${punto}`;
  return lee(dicho, op).ok ? dicho : null;
}

/** Reads one vector as people write it. Never throws. */
export function lee(escrito: unknown, op: OpLectura = {}): LecturaVector | FallaVector {
  const texto = sinNombre(normaliza(escrito));
  // Declared outside the try so that warnings found before a failed count still reach the caller:
  // «1,500; 2; 3; 4» is refused and still warns about 1,500.
  let avisos: string[] = [];
  try {
    if (!texto) {
      throw new Error(
        'Escriba el vector: por componentes (3, 4), por módulo y ángulo (5∠53,13°) o con un rumbo (N 30° E 12 km).',
      );
    }
    for (const forma of FORMAS) {
      const hallado = forma(texto, op);
      if (!hallado) continue;
      avisos = hallado.avisos ?? [];
      compruebaCuantas(texto, hallado, op);
      return termina(hallado);
    }
    throw new Error('No se entiende como vector.');
  } catch (error) {
    const ambigua = error instanceof ComaAmbigua;
    const dicho = conAl(texto, op);
    const motivo = dicho ? `«${texto}» no se entiende: la dirección se escribe «${dicho}».` : (error as Error).message;
    return { ok: false, error: motivo, ambigua, avisos, legible: '—' };
  }
}
