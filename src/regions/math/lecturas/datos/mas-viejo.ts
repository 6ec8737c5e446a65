import { nombreTecleado } from '../../../../core/escritura';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { significaAlgo } from '../../../../core/evaluador/nombres';
import { isFn, isQuantity } from '../../../../core/evaluador/valores';
import { nombresSueltos } from '../../../../core/lenguaje/medidas';
import { dimEq } from '../../../../core/unidades/dimension';
import { isUnit } from '../../../../core/unidades/lee';
import { valorDicho } from '../../../../math/formulas/texfmt/coma';
import { textoLlano } from '../../a-texto';
import { fallidasDe } from '../../definiciones/fallidas';
import { enCorto, paraLetra, sinPregunta } from '../../definiciones/forma';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
import { datosSinContar } from '../../definiciones/sin-contar';
import {
  ambitoAqui,
  antes,
  deQueCuelga,
  ecuacion,
  formulaDe,
  type Igualdad,
  tomados,
  unaVez,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import type { Duda } from '../lecturas';

/** Whether both sides of an equation are worth the same: data come rounded to two figures. */
function casiIguales({ left, right }: Igualdad, ambito: Ambito): boolean {
  const [a, b] = [left, right].map((lado) => valorCon(lado, ambito));
  return isQuantity(a) && isQuantity(b) && dimEq(a.dim, b.dim) && Math.abs(a.si - b.si) <= 0.05 * Math.abs(a.si);
}

/** Whether an equation holds with what was given for its letters, be it with «=». */
const casiCumple = unaVez((e: EstadoFormula): boolean => {
  const lados = ecuacion(e._st);
  const dado = loDado(e);
  return !!lados && casiIguales(lados, dado ? comoSiContara(dado, e).ambito : ambitoAqui(e));
});

/**
 * «x = v·t =» below «t = d/v_A + v_B = min», which has failed: the t is still that of another exercise. So with what is defined
 * by that t.
 */
export function conValorMasViejo(e: EstadoFormula): Duda[] | null {
  const { graph, regions } = e.doc;
  const fallidas = fallidasDe(e.doc);
  if (!fallidas?.size || e.lastResult?.error) return null;
  const lineas = deQueCuelga(e).flatMap((id) => {
    const linea = graph.nodes.get(id);
    return linea ? { linea, lee: new Set([...tomados(linea), ...linea.funcs]) } : [];
  });
  const dudas = [...fallidas].flatMap(([id, { nombre: escrito, busca }]): Duda[] => {
    const lugar = graph.nodes.get(id)?.order;
    const nombre = textoLlano(escrito);
    const cuentaConEl = lineas.find(({ linea, lee }) => {
      // V = I·R → I has found that I itself
      if (!lugar || !lee.has(nombre) || !antes(lugar, linea.order) || linea.hallazgo?.nombres.includes(nombre))
        return false;
      const { nodo, hallado } = graph._resuelve(nombre, linea.order, linea.id);
      return ![nodo, hallado].some((de) => de && antes(lugar, graph.nodes.get(de.id)!.order));
    })?.linea;
    if (!cuentaConEl) return [];
    const suya = regions?.get(id) as unknown as EstadoFormula | undefined;
    if ((busca !== undefined && suya && casiCumple(suya)) || datosSinContar(e)?.nombres.includes(nombre)) return [];
    const formula = formulaDe(id, e) ?? '';
    const escrita = enCorto(sinPregunta(formula));
    const valor = valorAqui(nombre, { id: cuentaConEl.id, doc: e.doc });
    if (valor === undefined) {
      // below «m = 3·» the m of 2·m is no metre, and below «c = 3 €» the c no speed of light
      const { statement: s } = cuentaConEl;
      const conSentido = significaAlgo(nombre) && !!s && nombresSueltos(s).some((n) => n.name === nombre);
      const leida = isUnit(nombre) ? 'unidad' : 'constante';
      const aviso = `«${nombreTecleado(nombre)}» se leyó como ${leida}: «${escrita}» no le da todavía un valor.`;
      return conSentido ? [{ aviso, aLaVista: true }] : [];
    }
    const vale = valorDicho(valor);
    const con = isFn(valor) ? `la «${nombre}» de antes` : `el valor de antes, ${nombreTecleado(nombre)} = ${vale}`;
    const aviso = `Calculado con ${con}: «${escrita}» no da todavía otro.`;
    // an equation that lacks a datum would find no value yet
    const halla = busca && suya && !datosSinContar(suya);
    return [{ aviso, aLaVista: true, ...(halla && { otra: { ...paraLetra(formula, nombre), en: id } }) }];
  });
  return dudas.length > 0 ? dudas : null;
}
