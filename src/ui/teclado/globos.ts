import { NombresSimbolos } from '../../datos/simbolos';
import { NombresPlantillas, TEMPLATE_FAMILIES } from '../../datos/simbolos/plantillas';
import type { Tecla } from '../../datos/teclado';
import { pistaHuecos } from '../huecos';
import { nombreDe } from './nombres';

const sinMarcas = (latex: string): string => latex.replace(/#[@0]/g, '#?');
const plantillas = new Map(
  TEMPLATE_FAMILIES.flatMap((f) => f.items.map(([nombre, latex]) => [sinMarcas(latex), nombre] as const)),
);

/** What a key is called and what it means, on a line each; empty when nobody knows it. */
export function textoDe(tecla: Tecla): { nombre: string; texto: string } {
  const { l, i, o } = tecla;
  if (o.op4) return { nombre: l, texto: `Abre la operación «${l}» en una región Resolver` };
  // the same sign is a letter on one tab and a constant on another
  const propio = o.constante || o.unidad || o.variable || o.t ? nombreDe(tecla) : null;
  const simbolo = propio ? null : (NombresSimbolos.de(l) ?? NombresSimbolos.de(i));
  const delTeclado = propio ?? nombreDe(tecla);
  const nombre = o.pista ?? propio?.n ?? plantillas.get(sinMarcas(i)) ?? simbolo?.n ?? delTeclado?.n ?? '';
  const descripcion = propio?.d ?? NombresPlantillas.de(i) ?? simbolo?.d ?? delTeclado?.d ?? '';
  return { nombre, texto: [nombre, descripcion].filter(Boolean).join('\n') + pistaHuecos(i) };
}
