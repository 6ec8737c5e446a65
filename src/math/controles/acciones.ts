/*
 * Carries out what a button asks of another control in its panel. `ejecutaAccion` finds the
 * target, rejects a class that the action cannot serve, computes new values apart and writes them
 * into the target only after `saneaItem` has gone over them. The helpers in between return values
 * and change nothing; null from them means that the button's text could not be used, which becomes
 * a notice. Restarting and playing are not done here but handed back as an effect.
 */
import { acota } from '../../kits/comun';
import { DE_OPCIONES, NUMERICAS, SINO } from './acciones-tabla';
import { esDoble } from './clases';
import { ajustaPaso, limpia, num, redondea } from './numeros';
import { leeOpciones } from './opciones';
import { perillaNormaliza } from './perilla';
import { buscaDestino, leeDos, noSirve, problemaBoton, topesDe } from './problemas';
import { saneaItem } from './registro';
import type { ConAngulo, ItemControl } from './tipos';

/** What a button did, or what its region has to do. */
export interface Hecho<I extends ItemControl = ItemControl> {
  efecto?: 'reiniciar' | 'reproducir';
  /** The control that changed. */
  destino?: I;
  aviso?: string;
}

type Valores = Pick<ItemControl, 'valor' | 'valor2'>;

/** A number held to the rules of its control. */
const cabe = (d: ItemControl, v: number): number =>
  d.clase === 'perilla' ? perillaNormaliza(d as ItemControl & ConAngulo, v) : acota(v, d.min!, d.max!);

const cabenDos = (d: ItemControl, dos: readonly number[]): Valores => {
  const [valor, valor2] = dos.map((v, k) => acota(v, ...topesDe(d)[k]!)) as [number, number];
  // Crossed ends are swapped after clamping, so 7 and 3 become 3 and 7 in a range; a pad keeps
  // them, since there they are x and y.
  return d.clase === 'rango' && valor > valor2 ? { valor: valor2, valor2: valor } : { valor, valor2 };
};

function pone(d: ItemControl, texto: string): Valores | null {
  if (d.clase === 'texto') return { valor: texto };
  if (DE_OPCIONES.includes(d.clase)) {
    const v = texto.trim();
    return leeOpciones(d.opciones).some((o) => o.v === v) ? { valor: v } : null;
  }
  // Empty text, `0`, `0,00`, `no`, `falso` and `false` switch off; any other text switches on,
  // even `0,5`.
  if (SINO.includes(d.clase)) return { valor: !/^(?:0*(?:[.,]0*)?|no|falso|false)$/i.test(texto.trim()) };
  if (esDoble(d.clase)) {
    const dos = leeDos(texto);
    return dos && cabenDos(d, dos);
  }
  // NaN as the fallback tells unreadable text from a typed 0.
  const n = num(texto, Number.NaN);
  return Number.isNaN(n) ? null : { valor: cabe(d, n) };
}

function suma(d: ItemControl, texto: string): Valores | null {
  if (esDoble(d.clase)) {
    const dos = leeDos(texto);
    return dos && cabenDos(d, [redondea((d.valor as number) + dos[0]), redondea(d.valor2! + dos[1])]);
  }
  const n = num(texto, Number.NaN);
  return Number.isNaN(n) ? null : { valor: cabe(d, redondea((d.valor as number) + n)) };
}

/** A point of the grid between two ends. */
function alAzar(min: number, max: number, paso: number): number {
  // The small term saves the last point from rounding: 0.3 / 0.1 gives 2.9999999999999996, which
  // would floor to 2 and leave 0.3 out of the draw.
  const pasos = Math.floor((max - min) / paso + 1e-9);
  const v = Number.isFinite(pasos)
    ? min + Math.floor(Math.random() * (pasos + 1)) * paso
    : min + Math.random() * (max - min);
  return acota(ajustaPaso(v, min, paso), min, max);
}

function azar(d: ItemControl): Valores {
  if (SINO.includes(d.clase)) return { valor: Math.random() < 0.5 };
  if (DE_OPCIONES.includes(d.clase)) {
    const opciones = leeOpciones(d.opciones);
    return { valor: opciones[Math.floor(Math.random() * opciones.length)]?.v ?? '' };
  }
  if (NUMERICAS.includes(d.clase)) return { valor: cabe(d, alAzar(d.min!, d.max!, d.paso!)) };
  return cabenDos(
    d,
    topesDe(d).map(([min, max]) => alAzar(min, max, d.paso!)),
  );
}

function siguiente(d: ItemControl): Valores {
  const valores = leeOpciones(d.opciones).map((o) => o.v);
  // A value that is not in the list has index -1 and so moves to the first option; the last one
  // wraps round to it too. With no options the index is NaN and the result is empty.
  return { valor: valores[(valores.indexOf(String(d.valor)) + 1) % valores.length] ?? '' };
}

function nuevos(b: ItemControl, d: ItemControl): Valores | null {
  const texto = b.valorAccion ?? '';
  switch (b.accion) {
    case 'poner':
      return pone(d, texto);
    case 'sumar':
      return suma(d, texto);
    case 'alternar':
      return { valor: !d.valor };
    case 'azar':
      return azar(d);
    case 'siguiente':
      return siguiente(d);
    default:
      return { valor: d.inicial, ...(esDoble(d.clase) && { valor2: d.inicial2 }) };
  }
}

/** A value that ended at an end of its control. */
function recortado(b: ItemControl, d: ItemControl): string | undefined {
  const pedido = num(b.valorAccion, Number.NaN);
  const llena = d.clase === 'perilla' && d.giro !== 'tope';
  // Runs after the change, so `d.valor` is already the stored value: 150 put into a slider that
  // ends at 100 is reported. A dial without stops turns 370° into 10° by wrapping, which is no
  // cut.
  if (b.accion !== 'poner' || !NUMERICAS.includes(d.clase) || llena || pedido === d.valor) return undefined;
  return `«${limpia(pedido)}» está fuera del rango de «${d.name}»: se dejó en ${limpia(d.valor as number)}.`;
}

/** Does what a button says with the controls of its panel, which change in place. */
export function ejecutaAccion<I extends ItemControl>(b: I, items: readonly I[]): Hecho<I> {
  if (b.accion === 'reiniciar') return { efecto: 'reiniciar' };
  const destino = buscaDestino(items, b.destino ?? '');
  if (!destino || noSirve(b, destino)) return { aviso: problemaBoton(b, items) ?? undefined };
  if (b.accion === 'reproducir') return { efecto: 'reproducir', destino };
  const valores = nuevos(b, destino);
  if (!valores) return { aviso: problemaBoton(b, items) ?? undefined };
  // Only the two values are taken from the returned item. The target stays the same object, so
  // whoever holds the list of items sees the change.
  const { valor, valor2 } = saneaItem({ ...destino, ...valores });
  Object.assign(destino, { valor }, valor2 !== undefined && { valor2 });
  return { destino, aviso: recortado(b, destino) };
}
