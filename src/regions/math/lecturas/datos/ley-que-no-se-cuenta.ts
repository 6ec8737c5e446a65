import { esConstanteJunto } from '../../../../core/evaluador/constante-o-letra';
import { isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { NUMEROS, nombresDe, sinMedidas } from '../../definiciones/incognitas';
import { comoSiContara, loDado } from '../../definiciones/lo-dado';
import { sinPegar } from '../../definiciones/pregunta';
import {
  ambitoAqui,
  antes,
  dadaConIgual,
  deDonde,
  ecuacion,
  formulaDe,
  type Sitio,
  valorAqui,
  valorCon,
} from '../../definiciones/sitio';
import { TIERRA } from '../letras/gravedad';
import { esElMismo, type Ley } from './otra-ley';

/**
 * «P =» below an older P and P = P₀ + d·g·h, whose other letters have their values, some of them newer than that P: only the g
 * is missing, or its units do not fit. The law gives no P, and the older one belongs to another exercise.
 */
export function leyQueNoSeCuenta(nombre: string, aqui: Sitio): Ley | null {
  const [suyos, ley, dado] = [deDonde(nombre, aqui), dadaConIgual(nombre, aqui), loDado(aqui)];
  const [{ right } = {}, viejo] = [ecuacion(ley?.statement), valorAqui(nombre, aqui)];
  // a law that has found one of its letters lacks nothing
  if (!ley || !right || ley.hallazgo || !isQuantity(viejo)) return null;
  if (suyos.length === 0 || !suyos.every((de) => antes(de.order, ley.order))) return null;
  const sitio = { id: aqui.id, doc: dado ? comoSiContara(dado, aqui).doc : aqui.doc };
  const ambito = ambitoAqui(sitio);
  const conG = (n: string): Valor | undefined => valorAqui(n, sitio) ?? (n === 'g' ? TIERRA : undefined);
  const letras = nombresDe(sinMedidas(right, sitio), sitio, undefined, (n) => conG(n) !== undefined);
  const datos = letras.filter((n) => !NUMEROS.has(n));
  const valen = datos.map(conG);
  if (datos.includes(nombre) || !datos.every((n, i) => valen[i] || esConstanteJunto(n, valen))) return null;
  const dan = datos.flatMap((n) => aqui.doc.graph.nodes.get(dado?.nombres.get(n)?.id ?? '') ?? deDonde(n, aqui));
  if (!dan.some(({ order }) => suyos.every((de) => antes(de.order, order)))) return null;
  const calculo = sinPegar(right, sitio);
  const value = valorCon(calculo, { ...ambito, get: (n) => ambito.get(n) ?? conG(n) });
  const leFaltaG = datos.includes('g') && valorAqui('g', sitio) === undefined;
  const escrita = formulaDe(ley.id, aqui);
  const seCuenta = leFaltaG ? value && esElMismo(viejo, value) : valorCon(calculo, ambito);
  return seCuenta || !escrita ? null : { escrita };
}
