import { Document } from '../../core/documento';
import { nameToLatex, unidadEnFormula } from '../../core/escritura';
import { format } from '../../core/unidades/formato';
import type { Quantity } from '../../core/unidades/tipos';
import { copiaTexto } from '../../kits/dom';
import { comaEnTex } from '../../math/formulas/texfmt/coma';
import { texHTML } from '../../math/textos/html';
import { TORV } from '../../torv';
import { creaGrafica } from '../math/graficas/crea-grafica';
import { pasosPlegados } from './pasos';
import type { SolveRegion } from './region';
import type { Accion, Hecha } from './tipos';

const ALTO_FORMULA = 44;
const AIRE = 16;

/** «t := 5 s», with the digits that a definition needs. */
function definicion(nombre: string, q: Quantity): string {
  const { valor, unidadCruda } = format(q, {});
  return `${nameToLatex(nombre)}\\coloneqq ${String(Number(valor.toPrecision(10))).replace('.', '{,}')}${unidadCruda ? unidadEnFormula(unidadCruda) : ''}`.replace(
    /(\d)e([+-]?\d+)/,
    (_, c: string, e: string) => `${c}\\cdot 10^{${Number(e)}}`,
  );
}

/** Puts the answer below the block: definitions when there is one solution, else a text with the formula. */
function inserta(r: SolveRegion, { latex, solucion }: Hecha): void {
  const { doc } = r;
  const { x, y, h } = r.bounds();
  const abajo = Math.round(y + h + AIRE);
  const [unica, otra] = solucion?.valores ?? [];
  if ((!unica || otra) && !Document.hay('text')) {
    TORV.App?.toast(
      otra
        ? 'Con varias soluciones, escribe un nombre en «Publicar»: la hoja las usa como un vector.'
        : 'Esta versión no tiene regiones de texto donde ponerlo. Puedes copiarlo y pegarlo en una fórmula.',
      { tipo: 'info' },
    );
    return;
  }
  const nuevas = doc.history.batch('Insertar el resultado', () => {
    const registros =
      unica && !otra
        ? [...unica].map(([n, q], i) => ({ type: 'math', x, y: abajo + i * ALTO_FORMULA, latex: definicion(n, q) }))
        : [
            {
              type: 'text',
              x,
              y: abajo,
              w: Math.max(320, r.w ?? 420),
              html: `<p>${texHTML(comaEnTex(latex), true)}</p>`,
            },
          ];
    const puestas = registros.map((registro) => doc.add(registro, { select: false }));
    doc.apartaDebajo([r, ...puestas]);
    return puestas;
  });
  const ultima = nuevas.at(-1)!;
  doc.select([ultima.id]);
  TORV.Sheet?.instancia?.scrollToRegion(ultima);
  TORV.App?.toast('Resultado puesto en la hoja, debajo del bloque.', { tipo: 'ok', ms: 2200 });
}

async function eliminacion(hecha: Hecha, boton: HTMLButtonElement): Promise<void> {
  boton.disabled = true;
  const r = await TORV.SymPy!.calcula({ ...hecha.solucion!.gauss!, operacion: 'sistema_gauss' });
  boton.disabled = false;
  if (!r.ok || r.pasos.length === 0) {
    const porque = r.ok ? 'este no se deja escribir como matriz ampliada.' : r.error;
    TORV.App?.toast(`Gauss-Jordan es para sistemas LINEALES: ${porque}`, { tipo: 'warn', ms: 4500 });
    return;
  }
  boton.parentElement?.before(pasosPlegados(`Gauss-Jordan, paso a paso (${r.pasos.length})`, r.pasos, true));
  boton.remove();
}

/** What can be done with an answer. */
export function accionesDe(r: SolveRegion, hecha: Hecha): Accion[] {
  const { grafica, solucion, latex } = hecha;
  const acciones: (Accion | false)[] = [
    solucion !== undefined && {
      icono: 'fa-file-circle-plus',
      texto: 'Insertar en la hoja',
      titulo: 'Pone el resultado debajo, como una región de la hoja',
      hace: () => inserta(r, hecha),
    },
    !!grafica?.traces.length &&
      Document.hay('plot') && {
        icono: 'fa-chart-line',
        texto: 'Ver la gráfica',
        titulo: grafica.pie,
        ...(!solucion && { pie: grafica.pie }),
        hace: () => creaGrafica(r, grafica),
      },
    solucion?.gauss !== undefined && {
      icono: 'fa-stairs',
      texto: 'Gauss-Jordan',
      titulo: 'Los pasos con la matriz ampliada (solo sistemas lineales)',
      hace: (boton) => void eliminacion(hecha, boton),
    },
    latex !== '' && {
      icono: 'fa-copy',
      texto: 'Copiar',
      titulo: 'Copiar el LaTeX del resultado',
      hace: (boton) => {
        void copiaTexto(latex).then((hecho) => {
          if (!hecho) return;
          boton.classList.add('is-hecho');
          setTimeout(() => boton.classList.remove('is-hecho'), 1200);
        });
      },
    },
  ];
  return acciones.filter((a) => a !== false);
}
