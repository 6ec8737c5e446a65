import type { Oyentes } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { escenaDe } from '../pinta/capa';
import type { VectoresRegion } from '../region';
import type { AccionCursor, MapaPlano } from '../tipos';
import { busca, RADIO, tiradorDe } from './busca';
import type { Puntero } from './estado';
import { pulsa } from './pulsa';
import { sueltaEspacio, tecla } from './teclas';

/** What a press would do now. */
export function accionDe(r: VectoresRegion, p: Puntero): AccionCursor | '' {
  const { gesto } = r;
  if (gesto) {
    if (gesto.tipo === 'nuevo') return 'crear';
    if (gesto.tipo === 'cuerpo') return 'cuerpoArrastrando';
    return gesto.tipo === 'rotuloOp' ? 'rotulo' : gesto.tipo;
  }
  if (p.mano || r.herramienta === 'mano') return p.panea ? 'manoCerrada' : 'mano';
  if (p.sobre) return p.sobre.split(':').at(-1) as AccionCursor;
  return p.zona ?? (r.herramienta === 'nuevo' ? 'crear' : '');
}

/** The handle at a pixel, as the pointer's state keeps it. */
function queHay(r: VectoresRegion, M: MapaPlano, px: P2, radio: number): string | null {
  if (tiradorDe(r, M, px, radio)) return ':cuerpo';
  const hallado = busca(escenaDe(r, M), px, radio);
  return hallado && `${hallado.id}:${hallado.asa === 'rotuloOp' ? 'rotulo' : hallado.asa}`;
}

/** The mouse moves over the plane without pressing. */
function flota(r: VectoresRegion, p: Puntero, ev: PointerEvent): void {
  if (r.gesto || ev.buttons || ev.pointerType === 'touch') return;
  const [pixel, M] = [r._px(ev), r._mapa()];
  if (!pixel || !M) return;
  const [x, y] = pixel.p;
  const { x0, x1, y0, y1 } = M.caja;
  const sobre = p.mano || r.herramienta !== 'sel' ? null : queHay(r, M, pixel.p, RADIO.raton * pixel.f);
  p.zona = y > y1 && x >= x0 ? 'ejeX' : x < x0 && y <= y1 ? 'ejeY' : null;
  if (x >= x0 && x <= x1 && y >= y0 && y <= y1) p.lee(M.iX(x), M.iY(y));
  else p.lee();
  if (sobre !== p.sobre) {
    p.sobre = sobre;
    r.pintaLuego();
  }
}

function deja(r: VectoresRegion, p: Puntero): void {
  p.lee();
  p.zona = null;
  if (!r.gesto && p.sobre) {
    p.sobre = null;
    r.pintaLuego();
  }
  r._ponCursor();
}

/** Listens on the host of the plane, which hears of the rest only. */
export function escuchaPuntero(r: VectoresRegion, host: HTMLElement, p: Puntero, vida: Oyentes): void {
  const antes = { capture: true };
  vida.en(host, 'pointerdown', (ev) => pulsa(r, p, ev), antes);
  vida.en(host, 'pointermove', (ev) => flota(r, p, ev), antes);
  vida.en(host, 'pointermove', (ev) => p.dedos.has(ev.pointerId) && p.dedos.set(ev.pointerId, ev), antes);
  for (const fin of ['pointerup', 'pointercancel'] as const) {
    vida.en(window, fin, (ev) => p.dedos.delete(ev.pointerId), antes);
  }
  vida.en(host, 'pointerleave', () => deja(r, p));
  // The plane has put its own pointer by now.
  for (const tipo of ['pointermove', 'pointerdown'] as const) vida.en(host, tipo, () => void r._ponCursor());
  for (const tipo of ['pointerup', 'pointercancel'] as const) {
    vida.en(host, tipo, () => {
      p.panea = false;
      r._ponCursor();
    });
  }
  // The plane goes back to its first window on a double click: not on one that opened a card.
  vida.en(
    host,
    'dblclick',
    (ev) => {
      const [pixel, M] = [r._px(ev), r._mapa()];
      if (pixel && M && busca(escenaDe(r, M), pixel.p, 12 * pixel.f)) ev.stopPropagation();
    },
    antes,
  );
  vida.en(r.el!, 'keydown', (ev) => tecla(r, p, ev), antes);
  vida.en(r.el!, 'focusout', ({ relatedTarget }) => {
    if (!r.el?.contains(relatedTarget as Node | null)) p.teclas = false;
  });
  vida.en(r.el!, 'keyup', (ev) => sueltaEspacio(r, p, ev), antes);
}
