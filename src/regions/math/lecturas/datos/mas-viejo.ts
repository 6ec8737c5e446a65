import { nombreTecleado } from '../../../../core/escritura';
import { valueText } from '../../../../core/evaluador/muestra';
import { isFn } from '../../../../core/evaluador/valores';
import { AST } from '../../../../core/lenguaje';
import { valorEscrito } from '../../../../math/formulas/texfmt/coma';
import { textoLlano } from '../../a-texto';
import { fallidasDe } from '../../definiciones/fallidas';
import { enCorto, sinPregunta } from '../../definiciones/forma';
import { datosSinContar } from '../../definiciones/sin-contar';
import { antes, formulaDe, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** «x = v·t =» below «t = d/v_A + v_B = min», which has failed: the t is still that of another exercise. */
export function conValorMasViejo(e: EstadoFormula): Duda[] | null {
  const { graph } = e.doc;
  const aqui = graph.nodes.get(e.id)?.order;
  const fallidas = fallidasDe(e.doc);
  if (!aqui || !fallidas?.size || e.lastResult?.error) return null;
  const { vars, funcs } = AST.statementReads(e._st ?? null);
  const leidos = new Set([...vars, ...funcs]);
  const dudas = [...fallidas].flatMap(([id, escrito]): Duda[] => {
    const lugar = graph.nodes.get(id)?.order;
    const nombre = textoLlano(escrito);
    if (!lugar || !leidos.has(nombre) || !antes(lugar, aqui)) return [];
    const valor = valorAqui(nombre, e);
    const { nodo, hallado } = graph._resuelve(nombre, aqui, e.id);
    const masNuevo = [nodo, hallado].some((de) => de && antes(lugar, graph.nodes.get(de.id)!.order));
    if (valor === undefined || masNuevo || datosSinContar(e)?.nombres.includes(nombre)) return [];
    const vale = valorEscrito(valueText(valor, { sig: 6 }));
    const con = isFn(valor) ? `la «${nombre}» de antes` : `el valor de antes, ${nombreTecleado(nombre)} = ${vale}`;
    const escrita = enCorto(sinPregunta(formulaDe(id, e) ?? ''));
    const aviso = `Calculado con ${con}: «${escrita}» no da todavía otro.`;
    return [{ aviso, aLaVista: true }];
  });
  return dudas.length > 0 ? dudas : null;
}
