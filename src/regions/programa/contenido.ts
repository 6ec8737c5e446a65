import type { Bloque } from '../../core/documento/contenido';
import { valueLatex, valueText } from '../../core/evaluador/muestra';
import { comaEnTex, comaEnTexto } from '../../math/formulas/texfmt/coma';
import { TORV } from '../../torv';
import { estaVacio } from './bienvenida';
import type { ProgramaRegion } from './region';

function enPython({ prog, ahora, doc }: ProgramaRegion): string {
  try {
    const isFunction = (n: string): boolean => doc.graph.isFunction(n);
    const traducido = TORV.ProgramaPython?.traduce(structuredClone(prog), { prueba: ahora.prueba, isFunction });
    return traducido?.codigo.trimEnd() ?? '';
  } catch {
    // half built: there is nothing to show of it yet
    return '';
  }
}

/** The program as Python, which every reader knows, and the value that it gives. */
export function contenido(r: ProgramaRegion): Bloque[] {
  if (estaVacio(r.prog)) return [{ es: 'figura', vacia: true }];
  const texto = enPython(r);
  if (!texto) return [{ es: 'figura' }];
  const valor = r._res?.valor;
  return [
    { es: 'codigo', lengua: 'python', texto },
    ...(valor === undefined
      ? []
      : [
          {
            es: 'valor' as const,
            // the value of a function is that of the call with which it is tried
            nombre: r.esFuncion ? '' : r.prog.nombre,
            tex: comaEnTex(valueLatex(valor, {})),
            texto: comaEnTexto(valueText(valor, {})),
          },
        ]),
  ];
}
