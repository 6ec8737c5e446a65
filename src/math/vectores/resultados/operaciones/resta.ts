/*
 * Computes the difference of two vectors and the multiple of a vector by a number, each with its
 * drawing and written steps. A difference needs both operands in one common unit before anything
 * is shown, whereas a multiple keeps the unit of its vector. Each result is then measured for its
 * length and direction and set beside a figure worked out from the lengths alone.
 */
import { redondo } from '../../base/aritmetica';
import { largo, suma } from '../../base/cuentas';
import { total } from '../../base/pareja';
import { GROSOR } from '../colores';
import { flecha, rotulo } from '../geometria';
import { enUnidad, escalarDe, multiplo } from '../lee';
import {
  comprobacion,
  type Encargo,
  type Hecho,
  medidas,
  paso,
  paso0,
  prepara,
  sensatez,
  textoDireccion,
  textoModulo,
  tinta,
} from '../marco';
import { bonito, cif, conU, vecTexto } from '../numeros';
import type { Operando } from '../tipos';
import { unidadComun } from '../unidades';

export function opResta(c: Encargo): Hecho<'resta'> {
  const { vectores, N, O, avisos } = prepara(c, 2, 2);
  const [va, vb] = vectores as [Operando, Operando];
  const { factor, unidad } = unidadComun(vectores, 'restar');
  const [a, b] = [enUnidad(va, factor), enUnidad(vb, factor)];
  // The −1 asks for the first minus the second, along with the bounds that the two lengths put on
  // the result. For (3, 0) and (0, 4) the difference is (3, −4), of length 5, between 1 and 7. The
  // verdict sensato comes from total, not from the rounded figures printed beside it.
  const { comps: si, piso, tope, dentro: sensato } = total([va.comps, vb.comps], -1);
  const comps = enUnidad({ comps: si, factor });
  const nombre = c.o.nombre || 'R';
  const [R, A, B] = [bonito(nombre), N[0]!, N[1]!];
  const m = medidas(comps);
  const [minimo, sumaModulos] = [redondo(piso / factor), redondo(tope / factor)];
  const color = tinta(c);
  // The difference appears twice: from O, and as a faint arrow from the tip of B to the tip of A,
  // which is the same displacement. The dashed arrow adds −B at the tip of A and so ends where the
  // result from O ends.
  return {
    nombre,
    unidad,
    avisos,
    datos: { ...m, minimo, sumaModulos, sensato },
    geometria: [
      flecha(suma(O, a), suma(O, comps), {
        color: vb.color,
        trazo: 'trazos',
        alfa: 0.85,
        papel: 'opuesto',
        rotulo: rotulo(vb.nombre, { pre: '−' }),
      }),
      flecha(suma(O, b), suma(O, a), {
        color,
        trazo: 'trazos',
        alfa: 0.45,
        grosor: GROSOR.auxiliar,
        papel: 'puntaApunta',
      }),
      flecha(O, suma(O, comps), { color, grosor: GROSOR.resultante, papel: 'resultante', rotulo: rotulo(nombre) }),
    ],
    pasos: [
      paso0(
        `Restar es sumar el opuesto: ${A} − ${B} = ${A} + (−${B}). Dibujado, va de la punta de ${B} a la punta de ${A}.`,
      ),
      paso(
        'Paso 1 · componente a componente',
        `${R} = ${vecTexto(a, unidad)} − ${vecTexto(b, unidad)} = ${vecTexto(comps, unidad)}`,
      ),
      paso('Paso 2 · módulo y dirección', `${textoModulo(R, m.modulo, unidad)}${textoDireccion(m.direccion)}`),
      sensatez(
        `||${A}| − |${B}|| ≤ |${R}| ≤ |${A}| + |${B}|: ${cif(minimo)} ≤ ${cif(m.modulo)} ≤ ${cif(sumaModulos)} ${sensato ? '✓' : '✗'}`,
      ),
    ],
  };
}

/**
 * Says in advance what the multiple will look like. Zero goes first because a null result points
 * neither way. For k = −2 the text says reversed and 2 times as long, the sign having moved from
 * the number into the words.
 */
function esperado(k: number, texto: string, Q: string, A: string): string {
  if (k === 0) return 'k = 0: el resultado es el vector nulo.';
  const veces = `mide ${cif(Math.abs(k))} veces su módulo.`;
  return k < 0
    ? `k = ${texto} es negativo: ${Q} apunta al revés de ${A} y ${veces}`
    : `k = ${texto} es positivo: ${Q} apunta como ${A} y ${veces}`;
}

export function opEscalar(c: Encargo): Hecho<'escalar'> {
  const escalar = escalarDe(c.o.args[0] ?? '', c.op);
  // The first argument is the number, so prepara gets a copy of the request without it and finds
  // just the one vector. The caller's request is left unchanged, and tinta still receives it
  // whole.
  const resto = { ...c, o: { ...c.o, args: c.o.args.slice(1) } };
  const { vectores, N, O, avisos } = prepara(resto, 1, 1);
  const [va] = vectores as [Operando];
  const { k } = escalar;
  const { unidad } = va;
  const a = enUnidad(va);
  // The number carries no unit, so the multiple is shown in the unit of the original vector. It
  // also lies along that vector's line, and the sideways shift asked for below keeps the two
  // arrows from covering each other.
  const comps = multiplo(k, va);
  const nombre = c.o.nombre || 'Q';
  const [Q, A] = [bonito(nombre), N[0]!];
  const m = medidas(comps);
  return {
    nombre,
    unidad,
    avisos,
    datos: { ...m, escalar },
    geometria: [
      flecha(O, suma(O, comps), {
        color: tinta(c),
        grosor: GROSOR.resultante,
        papel: 'resultante',
        rotulo: rotulo(nombre),
        desplazaPx: 'perpendicular',
      }),
    ],
    pasos: [
      paso0(esperado(k, escalar.nombre ? `${escalar.texto} = ${cif(k)}` : escalar.texto, Q, A)),
      paso(
        'Paso 1 · componente a componente',
        `${Q} = ${k < 0 ? `(${cif(k)})` : cif(k)}·${vecTexto(a, unidad)} = ${vecTexto(comps, unidad)}`,
      ),
      comprobacion(
        `|${Q}| = |k|·|${A}| = ${cif(Math.abs(k))} · ${cif(largo(a))} = ${conU(cif(Math.abs(k) * largo(a)), unidad)}`,
      ),
    ],
  };
}
