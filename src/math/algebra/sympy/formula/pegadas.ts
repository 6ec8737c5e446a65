import type { Ambito } from '../../../../core/evaluador/contexto';
import { conMedidas } from '../../../../core/evaluador/medidas';
import { esLey } from '../../../../core/evaluador/sentencia';
import { nombreUnidad } from '../../../../core/evaluador/unidad';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { letrasDe } from '../../../../core/lenguaje/letras';
import { conUnidades, type Simbolo } from '../../../../core/lenguaje/medidas';
import type { Nodo, Sentencia, SentenciaEquation } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/lee';
import { seEscribeADiario, separaPegadas } from '../texto/pegadas';
import { type Lugar, miraHoja } from '../texto/prepara';
import { sobreDx } from './diferenciales';

function aviso(nombre: string): string {
  const unidad = isUnit(nombre) ? `, no como la unidad ${nombreUnidad(nombre).replace(/\s*\([^)]*\)$/, '')}` : '';
  return `«${nombre}» se leyó como ${letrasDe(nombre)!.join('·')}${unidad} (si es una variable llamada ${nombre}, defínela más arriba en la hoja).`;
}

/** Glued letters as products, with a notice for each name that was read so. Below m := 2 kg nobody doubts ½mv². */
export function partePegadas(st: Sentencia, region: Lugar): { st: Sentencia; avisos: string[] } {
  const valorDe = miraHoja(region);
  const { st: separada, partidas } = separaPegadas(sobreDx(st, valorDe), valorDe);
  // nobody measures in picovolts: below a value of p or V, pV is their product
  const dudosas = partidas.filter((n) => seEscribeADiario(n) || !letrasDe(n)!.some((l) => valorDe(l) !== undefined));
  return { st: separada, avisos: dudosas.map(aviso) };
}

const comoLetras = (n: Nodo): Nodo => (n.type === 'id' ? { ...n, unitHint: false } : conHijos(n, comoLetras));

/** E = ½CV² with no E above: whatever units are called so, its names are letters. Null for what is no law. */
export function leyEnLetras(escrita: Sentencia, ambito: Ambito): Sentencia | null {
  const s = conMedidas(escrita, ambito);
  if (s.type !== 'eval' || !s.alt || !esLey(s, ambito)) return null;
  const nombres: Simbolo[] = [];
  recorre(s.alt.right, (nodo) => {
    const base = nodo.type === 'pow' ? nodo.base : nodo;
    if (base.type !== 'id') return undefined;
    nombres.push({ nodo, nombre: base.name, exponente: 1, bajo: 0 });
    return [];
  });
  const { left, right } = conUnidades(s.alt, [], nombres) as SentenciaEquation;
  return { type: 'equation', left: comoLetras(left), right: comoLetras(right) };
}
