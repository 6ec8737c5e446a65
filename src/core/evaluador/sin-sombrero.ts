import { conHijos, esNumero } from '../lenguaje/arbol';
import type { Nodo, NodoBin, Sentencia, SentenciaEquation } from '../lenguaje/tipos';
import { separaCifra } from '../unidades/lee';
import { esNumeroConUnidad } from './corrientes';

export const esUnidadConCifra = (nombre: string): boolean => separaCifra(nombre) !== null;

/** The same with names such as «m2» and «cm3» as powers of their units. */
export function potencia(n: Nodo): Nodo {
  const [unidad, cifra] = (n.type === 'id' && separaCifra(n.name)) || [];
  if (!unidad) return conHijos(n, potencia);
  return {
    type: 'pow',
    base: { type: 'id', name: unidad, unitHint: true },
    exp: { type: 'num', value: Number(cifra), text: cifra! },
  };
}

/** 5 m2 and 1000 kg/m3, but neither 2·m2 nor 5/m2, which speak of a second mass. */
const esMedida = (n: NodoBin): boolean =>
  (n.implicit || (n.op === '/' && !esNumero(n.left))) && esNumeroConUnidad(potencia(n));

const enMedidas = (n: Nodo): Nodo => (n.type === 'bin' && esMedida(n) ? potencia(n) : conHijos(n, enMedidas));

/** The same statement with those names as the units that they are behind a number. */
export function conSombrero(s: Sentencia): Sentencia {
  if (s.type === 'equation') return { ...s, left: enMedidas(s.left), right: enMedidas(s.right) };
  if ((s.type !== 'define' && s.type !== 'eval') || !s.expr) return s;
  const leida = { ...s, expr: enMedidas(s.expr), ...(s.unit && { unit: potencia(s.unit) }) };
  return leida.type === 'eval' && leida.alt ? { ...leida, alt: conSombrero(leida.alt) as SentenciaEquation } : leida;
}
