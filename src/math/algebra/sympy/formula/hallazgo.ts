import { llamaAngulo } from '../../../../core/evaluador/angulos';
import type { Hallazgo } from '../../../../core/grafo/tipos';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { D } from '../../../../core/unidades/dimension';
import { parseUnit } from '../../../../core/unidades/lee';
import { isQuantity, scalar } from '../../../../core/unidades/magnitud';
import { Quantity } from '../../../../core/unidades/tipos';
import type { Exito, Solucion } from '../tipos';
import { conSentido, posibles } from './con-sentido';
import { comoEscrita } from './incognita';

const BUSCAN = new Set(['resolver', 'despejar', 'sistema']);

/** The equations of a formula, one or several together. */
function ecuacionesDe(s: Sentencia): NodoCmp[] {
  if (s.type === 'equation') return [{ type: 'cmp', op: '=', left: s.left, right: s.right }];
  const todas: NodoCmp[] = [];
  for (const nodo of nodosDe(s)) recorre(nodo, (n) => void (n.type === 'cmp' && n.op === '=' && todas.push(n)));
  return todas;
}

/** The plain numbers of an answer. Null when one of its letters is none, as i or what hangs on another letter. */
function enNumeros({ soluciones, vueltas }: Exito): Solucion[] | null {
  // cos α = 1/2 was answered in degrees
  const valor = (nombre: string, x: number): Quantity =>
    vueltas && llamaAngulo(nombre) ? new Quantity(x, D.angulo, parseUnit('deg')) : scalar(x);
  const valores = (soluciones ?? []).map((s) =>
    Object.fromEntries(
      Object.entries(s).flatMap(([n, x]) =>
        typeof x === 'number' && Number.isFinite(x) ? [[comoEscrita(n), valor(comoEscrita(n), x)]] : [],
      ),
    ),
  );
  const todos = valores.every((v, i) => Object.keys(v).length === Object.keys(soluciones![i]!).length);
  return todos && valores.length > 0 ? valores : null;
}

/** The name that a formula gives to what it comes to: m := lim f(x)/x, and «m = lim f(x)/x =». */
const nombreDado = (s: Sentencia | null): string | undefined =>
  s?.type === 'eval' ? s.nombre : s?.type === 'define' && !s.params ? s.name : undefined;

/** A number that an exact answer gives to the name before it. */
function conNombre({ numero }: Exito, s: Sentencia): Hallazgo | null {
  const nombre = nombreDado(s);
  const vale = nombre !== undefined && numero !== null && Number.isFinite(numero);
  return vale ? { nombres: [nombre], soluciones: [{ [nombre]: scalar(numero) }], deLinea: true } : null;
}

/**
 * What an answer gives to its letters, for the lines below: of several, those that can be meant. `medidas`: its values with
 * their units. A search that came to no end has found nothing.
 */
export function hallazgoDe(
  r: Exito,
  s: Sentencia,
  medidas: readonly Solucion[] | null,
  sinUnidades: boolean,
): Hallazgo | null {
  if (r.aMedias) return null;
  if (!BUSCAN.has(r.operacion)) return sinUnidades ? conNombre(r, s) : null;
  const valores = medidas ?? enNumeros(r);
  if (!valores || valores.length === 0) return null;
  const nombres = Object.keys(valores[0]!);
  const numeros = valores.map(
    (v) => new Map(Object.entries(v).filter((par): par is [string, Quantity] => isQuantity(par[1]))),
  );
  if (nombres.length === 0 || numeros.some((n) => n.size !== nombres.length)) return null;
  const pueden = posibles(numeros);
  const { buenas = pueden, es, porque } = conSentido(pueden, ecuacionesDe(s)) ?? {};
  const dice = es ? `es ${es}: ${porque}` : pueden.length < numeros.length ? 'no puede ser negativo' : null;
  return {
    nombres,
    soluciones: buenas.map((b) => Object.fromEntries(b)),
    ...(dice && { porque: dice }),
  };
}
