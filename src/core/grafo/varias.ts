import { FIJOS } from '../evaluador/factores';
import { isNumber } from '../evaluador/valores';
import { nombresSueltos } from '../lenguaje/medidas';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import type { NodoGrafo } from './nodo';
import { nombreUnico } from './nombres';
import { comoValores, porElegirEntre } from './prueba';
import type { Hallado, Resultado } from './tipos';

/** What a formula says that may count with one of several values. */
export function eligeEntre({ writes, kind }: Resultado, varias: Hallado[][]): Resultado {
  return { writes, display: null, error: porElegirEntre(varias), needsSymbolic: false, kind, varias, sinValor: true };
}

/** The x of g(x) = 2x + 1 is its own. */
const suParametro = (n: Nodo): string | null =>
  n.type === 'bin' && n.implicit && n.left.type === 'id' && n.right.type === 'group' && n.right.arg.type === 'id'
    ? n.right.arg.name
    : null;

/**
 * x = v·t looks for the time below an equation that has found two values for x: neither of them is taken, nor the older one
 * that x had before. A line y = 2x + 1 asks for none of them.
 */
export function variasEnEcuacion({ resuelto }: NodoGrafo, s: Sentencia | null): Hallado[][] | null {
  const ecuacion = s?.type === 'equation' ? s : s?.type === 'eval' ? s.alt : undefined;
  if (!ecuacion) return null;
  const { left, right } = ecuacion;
  const propia = suParametro(left);
  const letras = nombresSueltos({ type: 'equation', left, right }, { aparte: true }).filter(
    ({ name }) => !FIJOS.has(name) && name !== propia,
  );
  const pedida = ecuacion.tail?.trim();
  const abiertas = new Set<string>();
  const dudosas = new Set<NodoGrafo>();
  const nombres = new Set<string>();
  for (const { name } of letras) {
    const { nodo, hallado } = resuelto.get(nombreUnico(name)) ?? {};
    if (name === pedida || (!nodo && !hallado)) abiertas.add(name);
    else if (nodo && (hallado?.hallazgo?.soluciones?.length ?? 0) > 1) {
      dudosas.add(hallado!);
      nombres.add(name);
    }
  }
  const [de] = dudosas;
  if (!de || abiertas.size === 0) return null;
  const varias = comoValores(de, (nombre) => nombres.has(nombre));
  const sonNumeros = varias.flat().every(({ valor }) => isNumber(valor));
  return sonNumeros && left.type === 'id' ? null : varias;
}
