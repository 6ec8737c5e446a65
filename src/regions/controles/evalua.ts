import { Texto, type Valor } from '../../core/evaluador/valores';
import type { Respuesta } from '../../core/grafo/tipos';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { esDoble } from '../../math/controles/clases';
import { conAlias } from '../../math/controles/nombres';
import { nombresDe } from '../../math/controles/registro';
import type { ItemControl } from '../../math/controles/tipos';
import { type Entrada, valoresDe } from '../../math/controles/valores';

/** A value as the sheet calculates with it; null when it cannot. */
export function magnitud(v: Entrada): Valor | null {
  if ('texto' in v) return new Texto(v.texto);
  if (!Number.isFinite(v.n)) return null;
  try {
    return v.unidad ? quantity(v.n, v.unidad) : scalar(v.n);
  } catch {
    return null;
  }
}

/** Every name that the panel defines, and those under which typed formulas read the Greek ones. */
export const escritos = (items: readonly ItemControl[]): string[] => [
  ...new Set(items.flatMap(nombresDe).flatMap(conAlias)),
];

function faltaNombre(it: ItemControl, i: number): string | null {
  if (it.clase === 'boton') return null;
  if (!it.name) {
    const cual = it.etiqueta || it.clase;
    return `El control ${i + 1} («${cual}») no tiene nombre: escríbele uno para que la hoja pueda usarlo.`;
  }
  if (!esDoble(it.clase) || it.name2) return null;
  return `Al control «${it.name}» le falta su segundo nombre: escríbelo en su tarjeta (Editar).`;
}

/**
 * The values of a panel by their names. One that has none says why, and the others go on; `extra` is the first thing that
 * is wrong with the panel.
 */
export function evalua(items: readonly ItemControl[]): Respuesta {
  const valores: Record<string, Valor> = {};
  const errores: Record<string, string> = {};
  const problemas = items.flatMap((it, i) => faltaNombre(it, i) ?? []);
  const falla = (name: string, motivo: string): void => {
    errores[name] = motivo;
    delete valores[name];
    problemas.push(motivo);
  };
  const vistos = new Set<string>();
  for (const v of items.flatMap(valoresDe)) {
    if (vistos.has(v.name)) {
      falla(v.name, `Hay dos controles llamados «${v.name}»: cambia uno de los dos nombres.`);
      continue;
    }
    vistos.add(v.name);
    const valor = magnitud(v);
    if (valor) valores[v.name] = valor;
    else {
      const unidad = 'unidad' in v && v.unidad ? ` (revisa la unidad «${v.unidad}»)` : '';
      falla(v.name, `El control «${v.name}» no da un valor usable${unidad}.`);
    }
  }
  for (const name of vistos) {
    for (const alias of conAlias(name).slice(1)) {
      if (vistos.has(alias)) continue;
      if (Object.hasOwn(errores, name)) errores[alias] = errores[name]!;
      else valores[alias] ??= valores[name]!;
    }
  }
  const [unico] = vistos;
  const value = vistos.size === 1 && unico !== undefined ? valores[unico] : undefined;
  return { value, valores, errores, display: null, kind: 'controles', extra: problemas[0] ?? null };
}
