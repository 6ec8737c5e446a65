/*
 * Writes out what a solver found: the solution in interval, set and inequality notation, the line
 * drawing and a closing step. The fields of `base` are spread over the derived ones, and `pasos`
 * is set after that spread, since otherwise the solver's own list would replace the one that ends
 * with the closing step.
 */
import { esTodo } from './intervalos';
import { texConjunto, texIntervalos, txtConjunto, txtDesigualdad, txtIntervalos } from './notacion';
import { conForma, finito } from './punto';
import { numTxt } from './rac';
import { rectaDe } from './recta';
import type { Base, Paso, Resultado } from './tipos';

const SIN_FORMA =
  'Algún punto crítico no tiene forma exacta con fracciones ni con raíces cuadradas: se ha localizado numéricamente (todas las cifras que se ven son correctas, pero no hay fórmula cerrada).';

/**
 * With a `ventana`, an empty solution speaks only for the stretch from x0 to x1, so the note names
 * both ends.
 */
function ultimoPaso({ solucion, variable, ventana }: Base): Paso {
  const conjunto = `En notación de conjuntos: ${txtConjunto(solucion, variable)}`;
  return {
    tex: `S = ${texIntervalos(solucion)}`,
    txt: `Solución: ${txtIntervalos(solucion)}`,
    nota: solucion.length
      ? conjunto
      : `No hay ningún número real ${ventana ? `entre ${numTxt(ventana.x0)} y ${numTxt(ventana.x1)} ` : ''}que cumpla la inecuación.`,
    clase: 'final',
  };
}

/** What a solver found, with the solution written out in every notation and the closing step. */
export function empaqueta(base: Base): Resultado {
  const { solucion, variable, criticos } = base;
  const puntos = [...solucion.flatMap((i) => [i.a, i.b]), ...criticos.map((m) => m.punto)].filter(finito);
  // With no finite point `every` is true, so a solution that is empty or the whole line, without
  // critical points, gets no such note.
  const avisa = base.aprox && !base.aviso && !puntos.every(conForma);
  return {
    ok: true,
    intervalos: txtIntervalos(solucion),
    intervalosTex: texIntervalos(solucion),
    conjunto: txtConjunto(solucion, variable),
    conjuntoTex: texConjunto(solucion, variable),
    desigualdad: txtDesigualdad(solucion, variable),
    desigualdadTex: txtDesigualdad(solucion, variable, true),
    vacia: solucion.length === 0,
    todaLaRecta: esTodo(solucion),
    recta: rectaDe(solucion, criticos),
    ...base,
    pasos: [...base.pasos, ultimoPaso(base)],
    ...(avisa ? { nota: [base.nota, SIN_FORMA].filter(Boolean).join(' ') } : {}),
  };
}
