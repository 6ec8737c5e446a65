import { coma } from '../../core/comun/texto';
import { type Oyentes, porFotograma } from '../../kits/dom';
import { sigueAlguno } from '../../kits/gestos';
import { TORV } from '../../torv';
import type { Instrumentos } from './capa';
import { guia, guiaPuntero } from './guias';
import { GRADO, iLocal, lecturaDe } from './medidas';
import type { Hit } from './toca';

interface Estado {
  arrastre?: 'inst' | 'dibujo' | 'borrador' | 'figura' | 'emoji';
  hit?: Hit | null;
  guia?: boolean;
}

/** The direction in which a part is stretched, in degrees. */
function direccion(c: Instrumentos, hit?: Hit | null): number | undefined {
  const o = hit && c.sobre[hit.o];
  if (!o) return undefined;
  return (hit.o === 'compas' && c.sobre.compas ? c.sobre.compas.fi : o.ang) / GRADO;
}

export function ponCursor(c: Instrumentos, { hit, ...estado }: Estado): void {
  const angulo = direccion(c, hit);
  c.el.style.cursor =
    TORV.Cursores?.para({ modo: c.modo, hit: hit ?? null, ...(angulo === undefined ? {} : { angulo }), ...estado }) ??
    '';
}

/** Bars that float over the sheet and step aside while the pointer is over an instrument below them. */
const FLOTANTES = '.torv-ctxbar, .torv-guia';

const GUIADOS = new Set(['puntero', 'lapiz', 'pluma']);

/** The angle under the pointer, read on the protractor's scale. */
function lee(c: Instrumentos, p: [number, number], sobreHoja: boolean): void {
  const t = c.sobre.transportador;
  const [x, y] = t ? iLocal(t, p) : [0, 0];
  const d = Math.hypot(x, y);
  if (!t || !sobreHoja || d <= 8 || d >= t.r + 30 || (t.modo === 180 && y > 6)) {
    c.mide('');
    return;
  }
  const valor = Math.round(lecturaDe(t, p) * 10) / 10;
  c.mide(`${coma(valor.toFixed(1))}°`, [p[0], p[1] - 14]);
  c.emite('medida', { tipo: 'cursor', valor });
}

/**
 * Decides, while nothing is dragged, whether the layer takes the pointer, and which pointer shows. The answer has it
 * decided again: something has changed below a mouse that stands still.
 */
export function enlazaCursor(c: Instrumentos, vida: Oyentes): () => void {
  let apartada: Element | null = null;
  const aparta = (nodo: Element | null): void => {
    if (nodo === apartada) return;
    apartada?.classList.remove('torv-inst-aparta');
    nodo?.classList.add('torv-inst-aparta');
    apartada = nodo;
  };
  let raton: { clientX: number; clientY: number } | null = null;

  const mira = (blanco: Element | null): void => {
    if (!raton) return;
    const { paper, canvas } = c.app.sheet.els;
    const p = c.punto(raton);
    const flotante = blanco?.closest(FLOTANTES) ?? null;
    const hit = c.hayAlguno() ? c.hit(p) : null;
    if (flotante || (apartada && hit)) {
      aparta(hit ? (flotante ?? apartada) : null);
      if (flotante) return;
    } else aparta(null);
    const enHoja = blanco !== null && canvas.contains(blanco) && (paper.contains(blanco) || blanco === canvas);
    const busca = c.modo === 'puntero' ? guiaPuntero : guia;
    const guiado = enHoja && !hit && c.hayAlguno() && GUIADOS.has(c.modo) && busca(c.sobre, p) !== null;
    c.el.classList.toggle('sobre-inst', c.modo === 'puntero' && enHoja && (hit !== null || guiado));
    ponCursor(c, { hit: enHoja ? hit : null, guia: guiado });
    lee(c, p, enHoja);
  };

  const remira = porFotograma(() => {
    if (sigueAlguno()) return;
    c.el.classList.remove('sobre-inst');
    if (raton) mira(document.elementFromPoint(raton.clientX, raton.clientY));
  });

  vida.en(window, 'pointermove', (ev) => {
    // a finger does not hover: what the last touch left would take the next one from the sheet
    raton = ev.pointerType === 'touch' ? null : ev;
    if (sigueAlguno() || (c.modo === 'puntero' && !c.hayAlguno())) return;
    if (raton) mira(ev.target instanceof Element ? ev.target : null);
    else c.el.classList.remove('sobre-inst');
  });
  vida.en(c.app.sheet.els.canvas, 'scroll', () => c.hayAlguno() && remira(), { passive: true });
  vida.alAcabar(() => {
    remira.cancela();
    aparta(null);
  });
  return remira;
}
