/*
 * Turns one vector into the vector of length 1 that points the same way. The operand is read in
 * its shown unit, divided by its own length and returned as data, as one arrow drawn from O and as
 * three written steps. [3; 4] N has length 5 and gives (0.6; 0.8), without a unit.
 */
import { largo, porK, suma } from '../../base/cuentas';
import { grados } from '../../base/escribe';
import { GROSOR } from '../colores';
import { Falla } from '../falla';
import { flecha, rotulo } from '../geometria';
import { enUnidad } from '../lee';
import { comprobacion, type Encargo, type Hecho, medidas, paso, paso0, prepara, tinta } from '../marco';
import { cif, conU, vecTexto } from '../numeros';
import type { Operando } from '../tipos';

export function opUnitario(c: Encargo): Hecho<'unitario'> {
  const { vectores, N, O, avisos } = prepara(c, 1, 1);
  const [v] = vectores as [Operando];
  const A = N[0]!;
  const a = enUnidad(v);
  const m = largo(a);
  // Must come before 1 / m, which would be infinite for a length of zero. Written as a negation so
  // that NaN is refused too.
  if (!(m > 0)) {
    throw new Falla(`El vector nulo no tiene vector unitario: «${A}» vale cero y no apunta a ningún lado.`);
  }
  const u = porK(1 / m, a);
  const datos = medidas(u);
  const nombre = c.o.nombre || 'u';
  const { base = '', sub = '' } = rotulo(v.nombre);
  // Without directores the three names stay undefined; the check step prints them only when
  // directores is there.
  const [alfa, beta, gamma] = (datos.directores ?? []).map(grados);
  return {
    nombre,
    avisos,
    datos,
    geometria: [
      flecha(O, suma(O, u), {
        color: tinta(c),
        grosor: GROSOR.resultante,
        papel: 'resultante',
        rotulo: { base: rotulo(nombre).base, sub: base + sub, sombrero: true, vec: false },
      }),
    ],
    pasos: [
      paso0(`El unitario apunta como ${A} y mide 1, sin unidad: es ${A} dividido por su módulo.`),
      paso(`Paso 1 · û = ${A}/|${A}|`, `û = ${vecTexto(a, v.unidad)} / ${conU(cif(m), v.unidad)} = ${vecTexto(u)}`),
      comprobacion(
        `|û| = ${cif(datos.modulo, 6)}${datos.directores ? ` · cosenos directores: α = ${alfa}, β = ${beta}, γ = ${gamma} (cos α = ûx…)` : ''}`,
      ),
    ],
  };
}
