import { letrasDe } from '../../../../core/lenguaje/letras';
import { statementReads } from '../../../../core/lenguaje/nombres';
import { conTodoDado } from '../../definiciones/asigna';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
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
  const dado = loDado(aqui);
  const con = (doc: Sitio['doc']) => {
    // v = d/t asked for days by the tonne until both had their values
    const sitio = { id: aqui.id, doc };
    const _st = lecturaEn(sitio)(escrita);
    return { ...sitio, _st, lastResult: resultadoAqui(_st, sitio) };
  };
  const sitio = [con(aqui.doc), ...(dado ? [con(comoSiContara(dado, aqui).doc)] : [])].find(conTodoDado);
  if (!sitio) return null;
  const definida = comoDefinicion(escrita, sitio, true);
  const leida = lecturaEn(sitio)(definida);
  // F = m·a has found its a by that F
  const letras = [...statementReads(leida).vars].flatMap((n) => [n, ...(letrasDe(n) ?? [])]);
  if (letras.some((n) => deDonde(n, aqui).some((de) => de.id === ley.id))) return null;
  // who counts with a force may have given it for the a
  if (!sePide && letraPedida(sitio) !== nombre) return null;
  const { value } = resultadoAqui(leida, sitio);
  return value && !esElMismo(vale, value) ? { escrita, definida, conDatos: sitio.doc !== aqui.doc } : null;
}
