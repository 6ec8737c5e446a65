import type { Documento, Region } from '../../core/documento/tipos';
import { comoSeTecleo } from '../../core/escritura';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { escribeEncima } from './definiciones/definir';
import { conValores, queLetra } from './lecturas/letras/hallados';
import { botonDeFormula, siCambia } from './piezas';

type Respuestas = ReturnType<typeof conValores>[];

/** Below a region, which value of a letter is meant; a press writes it above. */
function pregunta(r: Region): (dato: { letras: string; respuestas: Respuestas } | null) => boolean {
  const caja = el('div', {
    class: 'torv-result is-pendiente torv-no-imprime',
    role: 'status',
    style: { flexWrap: 'wrap', padding: '3px 6px', background: 'var(--paper)' },
  });
  return siCambia((dato) => {
    caja.remove();
    if (!dato) return;
    const botones = dato.respuestas.map(({ boton, ayuda, dice, ...como }) =>
      botonDeFormula('torv-err-fix', ayuda, [comoSeTecleo(boton)], () => {
        TORV.App?.toast(dice);
        r.doc.history.batch('Elegir un valor', () => escribeEncima(r, como));
      }),
    );
    caja.replaceChildren(dato.letras, ...botones);
    r.el?.append(caja);
  });
}

const preguntas = new WeakMap<Region, ReturnType<typeof pregunta>>();

function mira(r: Region): void {
  const { varias } = r.lastResult ?? {};
  if (r.type === 'math' || !r.el || (!varias && !preguntas.has(r))) return;
  const pinta = preguntas.get(r) ?? pregunta(r);
  preguntas.set(r, pinta);
  pinta(varias ? { letras: queLetra(varias), respuestas: varias.map((una) => conValores(una, r, true)) } : null);
}

/** Plots, tables and texts that read a letter with several answers ask which one is meant, as formulas do. */
export function preguntanCual(doc: Documento): void {
  for (const r of doc.regions.values()) mira(r);
  doc.on('result', ({ id }) => {
    const r = doc.regions.get(id);
    if (r) mira(r);
  });
}
