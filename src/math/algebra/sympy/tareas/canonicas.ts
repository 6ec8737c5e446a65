import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCall, NodoId } from '../../../../core/lenguaje/tipos';
import { nombrePy } from '../texto/nombres';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Construida } from '../tipos';
import { pela } from './derivadas';
import { conSusLetras } from './letra-propia';

/** Operators on fields: every letter is an axis, whatever the sheet says of it. */
const CAMPOS: ReadonlySet<string> = new Set(['grad', 'div', 'rot', 'lap']);

export function tareaCampo(escrita: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  if (!CAMPOS.has(escrita.name)) return null;
  const llamada = conSusLetras(escrita, miraHoja(region));
  const ejes = [...nombresLibres(llamada).letras];
  const { python, libres } = preparaExpresion(llamada, region, { excluir: ejes, bound });
  return {
    tarea: { operacion: 'simplificar', expresion: python, nombres: libres, variable: libres[0] ?? 'x' },
  };
}

/** A body in its letter, with the other boxes of the call. */
function enLetra(
  { args }: NodoCall,
  { name }: NodoId,
  region: Lugar,
  bound: readonly string[],
): { expresion: string; variable: string; resto: string[]; nombres: string[] } {
  const propias = { excluir: [name], bound: [...bound, name] };
  const { python, libres } = preparaExpresion(args[0]!, region, propias);
  const resto = args.slice(2).map((a) => preparaExpresion(a, region, propias).python);
  const variable = nombrePy(name);
  return { expresion: python, variable, resto, nombres: [...new Set([...libres, variable])] };
}

function derivada(llamada: NodoCall, letra: NodoId, region: Lugar, bound: readonly string[]): Construida {
  const veces = llamada.args[2] && pela(llamada.args[2]);
  // An n-th derivative with a letter n has no steps of its own.
  if (llamada.args.length > 3 || (veces && veces.type !== 'num')) return null;
  const { expresion, variable, nombres } = enLetra(llamada, letra, region, bound);
  const orden = veces?.value ?? 1;
  return { tarea: { operacion: 'derivada', expresion, variable, orden, punto: '', nombres }, corto: true };
}

function integral(llamada: NodoCall, letra: NodoId, region: Lugar, bound: readonly string[]): Construida {
  const { args } = llamada;
  const dentro = pela(args[0]!);
  const multiple = dentro.type === 'call' && dentro.name === 'Integral';
  if ((args.length !== 2 && args.length !== 4) || multiple) return null;
  const { expresion, variable, resto, nombres } = enLetra(llamada, letra, region, bound);
  const [a = '', b = ''] = resto;
  return { tarea: { operacion: 'integral', expresion, variable, a, b, nombres }, corto: true };
}

const CANONICAS: Readonly<Record<string, typeof derivada>> = { Derivative: derivada, Integral: integral };

/**
 * d/dx and ∫, which explain their steps over the reals. Null for the shapes that only the general simplification can
 * answer.
 */
export function canonicaConPasos(llamada: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  const [cuerpo, letra] = llamada.args;
  const construye = CANONICAS[llamada.name];
  if (!construye || !cuerpo || letra?.type !== 'id') return null;
  try {
    return construye(llamada, letra, region, bound);
  } catch {
    return null;
  }
}

const LADOS: Readonly<Record<string, string>> = { '1': 'derecha', '-1': 'izquierda' };

const valor = (n: Nodo | undefined): number => {
  const p = n && pela(n);
  if (p?.type === 'neg') return -valor(p.arg);
  return p?.type === 'num' ? p.value : 0;
};

/** The limit of an expression at a point, from both sides or from one. */
export function tareaLimite(llamada: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  const [f, letra, punto, lado] = llamada.args;
  if (!f || letra?.type !== 'id' || !punto) {
    return { error: 'El límite necesita la expresión, la letra y el punto: limite(sen(x)/x, x, 0).' };
  }
  const { expresion, variable, resto, nombres } = enLetra(
    { ...llamada, args: [f, letra, punto] },
    letra,
    region,
    bound,
  );
  return {
    tarea: {
      operacion: 'limite',
      expresion,
      variable,
      punto: resto[0]!,
      lado: LADOS[valor(lado)] ?? 'ambos',
      nombres,
    },
    corto: true,
  };
}

const SUMAS: Readonly<Record<string, [operacion: string, ejemplo: string]>> = {
  Sum: ['sumatoria', 'sumatoria(1/n^2, n, 1, inf)'],
  sumatoria: ['sumatoria', 'sumatoria(1/n^2, n, 1, inf)'],
  Product: ['producto_serie', 'productorio(2k, k, 1, n)'],
  productorio: ['producto_serie', 'productorio(2k, k, 1, n)'],
};

/** Σ and Π with letters in their limits or without end. */
export function tareaSuma(llamada: NodoCall, region: Lugar, bound: readonly string[] = []): Construida {
  const [operacion, ejemplo] = SUMAS[llamada.name]!;
  const letra = llamada.args[1];
  if (llamada.args.length !== 4 || letra?.type !== 'id') {
    return { error: `Hacen falta el término, la letra y los dos límites: ${ejemplo}.` };
  }
  const { expresion, variable, resto, nombres } = enLetra(llamada, letra, region, bound);
  const [desde = '', hasta = ''] = resto;
  return { tarea: { operacion, expresion, variable, desde, hasta, nombres }, corto: true };
}
