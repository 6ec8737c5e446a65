import { letrasDe } from '../../../../core/lenguaje/letras';
import { statementReads } from '../../../../core/lenguaje/nombres';
import { conTodoDado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { comoSiContara, deDondeConIgual, loDado } from '../../definiciones/lo-dado';
import { letraPedida } from '../../definiciones/pregunta';
import {
  antes,
  dadaConIgual,
  deDonde,
  formulaDe,
  resultadoAqui,
  type Sitio,
  valorAqui,
} from '../../definiciones/sitio';
import { lecturaEn } from '../lectura';
import { esElMismo, type Ley } from './otra-ley';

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
    // F = m·a has found its a by that F
    const letras = [...statementReads(leida).vars].flatMap((n) => [n, ...(letrasDe(n) ?? [])]);
    if (letras.some((n) => deDondeConIgual(n, aqui, dado).some((de) => de.id === ley.id))) continue;
    // who counts with a force may have given it for the a
    if (!sePide && letraPedida(ensayo) !== nombre) return null;
    const { value } = resultadoAqui(leida, sitio);
    return value && !esElMismo(vale, value) ? { escrita, definida, conDatos: dado !== null } : null;
  }
  return null;
}
