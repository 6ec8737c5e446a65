import { letrasDe } from '../../../../core/lenguaje/letras';
import { statementReads } from '../../../../core/lenguaje/nombres';
import { conTodoDado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { comoSiContara, deDondeConIgual, loDado } from '../../definiciones/lo-dado';
import { datosDelEjercicio, encima, letraPedida } from '../../definiciones/pregunta';
import {
  antes,
  dadaConIgual,
  deDonde,
  formulaDe,
  type NodoHoja,
  resultadoAqui,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { esElMismo, type Ley } from './otra-ley';

/**
 * Whether «F = m·a», which stands there once more for a newer m, has found its a by the F of another exercise. Who asks for that
 * a, or counts with it, means the F.
 */
function conElDeOtro(nombre: string, letras: readonly string[], ley: NodoHoja, aqui: Sitio): boolean {
  const { doc } = aqui;
  const suya = (n: string, id: string): boolean => deDonde(n, { id, doc }).some((de) => de.id === ley.id);
  const halladas = letras.filter((n) => suya(n, aqui.id));
  const sirven = [...doc.graph.nodes.values()].some(
    ({ id, reads, hallazgo }) => !hallazgo && halladas.some((n) => reads.has(n) && suya(n, id)),
  );
  if (sirven || !halladas.every((n) => deDonde(n, { id: ley.id, doc }).length > 0)) return false;
  const arriba = encima(aqui).filter(({ id }) => id !== ley.id);
  const datos = datosDelEjercicio(aqui, arriba);
  return !datos.has(nombre) && letras.some((n) => datos.get(n));
}

/** «A = b·h/2» below an A that somebody still counts with, where it would give another one. */
export function leyAlFrente(nombre: string, aqui: Sitio, sePide: boolean): Ley | null {
  const [vale, ley] = [valorAqui(nombre, aqui), dadaConIgual(nombre, aqui)];
  const escrita = ley && formulaDe(ley.id, aqui);
  if (!vale || !escrita) return null;
  if (!deDonde(nombre, aqui).every((de) => antes(de.order, ley.order))) return null;
  const conIgual = loDado(aqui);
  for (const dado of conIgual ? [null, conIgual] : [null]) {
    const sitio = { id: aqui.id, doc: dado ? comoSiContara(dado, aqui).doc : aqui.doc };
    // v = d/t asked for days by the tonne until both had their values
    const _st = lecturaEn(sitio)(escrita);
    const ensayo = { ...sitio, _st, lastResult: resultadoAqui(_st, sitio) };
    if (!conTodoDado(ensayo)) continue;
    const definida = comoDefinicion(escrita, ensayo, true);
    const leida = lecturaEn(sitio)(definida);
    const letras = [...statementReads(leida).vars].flatMap((n) => [n, ...(letrasDe(n) ?? [])]);
    // F = m·a has found its a by that F
    if (letras.some((n) => deDondeConIgual(n, aqui, dado).some((de) => de.id === ley.id))) {
      if (!sePide || !leida || !conElDeOtro(nombre, letras, ley, aqui)) continue;
      const [debajo] = dado ? [] : aqui.doc.graph.supone(ley.id, [leida], ({ id }) => id === aqui.id);
      const enSuSitio = debajo?.ahora.value;
      // with a newer letter on either side of it, I = C·r·t gives no I of theirs
      const quedan = letras.some((n) => deDonde(n, aqui).some(({ order }) => antes(ley.order, order)));
      if (enSuSitio && !esElMismo(vale, enSuSitio)) return { escrita, ...(!quedan && { definida, en: ley.id }) };
      const { value } = resultadoAqui(leida, sitio);
      if (value && !esElMismo(vale, value)) return { escrita, definida, conDatos: dado !== null };
      continue;
    }
    // who counts with a force may have given it for the a
    if (!sePide && letraPedida(ensayo) !== nombre) return null;
    const { value } = resultadoAqui(leida, sitio);
    return value && !esElMismo(vale, value) ? { escrita, definida, conDatos: dado !== null } : null;
  }
  return null;
}
