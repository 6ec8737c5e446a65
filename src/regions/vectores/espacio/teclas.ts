/*
 * Moves the view of the scene from the keyboard. `teclaVista` decides whether a key is for the
 * view and passes it on: with Alt to move the centre along the axes, otherwise to pan or to go
 * nearer or further.
 */
import { avisa } from '../avisa';
import { POR_EJES } from '../por-ejes';
import { centraEn, mueveCentro, pasoRejilla } from './camara';
import type { VistaEspacio } from './espacio';
import type { P3 } from './tipos';

const FLECHAS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const PASO = { corto: 24, largo: 96 };
const ACERCA = 1.18;

/**
 * Views already told about parallel projection, so each is told once; being weak, the set does not
 * keep a closed view in memory.
 */
const avisadas = new WeakSet<VistaEspacio>();

/** Nearer or further along the line of sight. In a parallel projection that cannot be seen: there it zooms. */
function profundidad(e: VistaEspacio, sentido: 1 | -1): 'zoom' | 'profundidad' | null {
  const { esc } = e;
  if (!esc) return null;
  const { tipo, centro } = esc.getVista();
  if (tipo === 'perspectiva') {
    const mira = esc.camara().mira();
    // One grid step along the line of sight, subtracted for PageUp and added for the opposite key.
    centraEn(e, centro.map((c, i) => c - sentido * mira[i]! * pasoRejilla(esc)) as P3);
    return 'profundidad';
  }
  const { x, y } = esc.camara().proyecta(centro);
  // The opposite key uses 1.18 ** -1, about 0.847, so one press of each cancels out.
  esc.zoom(ACERCA ** sentido, x, y);
  if (!avisadas.has(e)) {
    avisadas.add(e);
    avisa(
      'En proyección paralela la profundidad no se ve: RePág y AvPág acercan y alejan. Con «Perspectiva», avanzan y retroceden por la visual.',
      'info',
      5000,
    );
  }
  return 'zoom';
}

/**
 * Needs a live `esc`; `teclaVista` has checked it before calling.
 */
export function desplaza(e: VistaEspacio, dx: number, dy: number): void {
  const { panX, panY } = e.esc!.getVista();
  e.esc!.setVista({ panX: panX + dx, panY: panY + dy });
}

/** The keys that move the view; true when it took one. A chosen label or vector has them first. */
export function teclaVista(e: VistaEspacio, ev: KeyboardEvent): boolean {
  const { r, esc, herr } = e;
  if (!esc || ev.ctrlKey || ev.metaKey || !Object.hasOwn(POR_EJES, ev.key)) return false;
  const flecha = Object.hasOwn(FLECHAS, ev.key) ? FLECHAS[ev.key]! : null;
  // Alt comes first, so it moves the centre even while a label or vector is chosen.
  if (ev.altKey) mueveCentro(e, ...POR_EJES[ev.key]!);
  else if (r._rotElegido || r.selId || (flecha && herr === 'girar')) return false;
  else if (flecha) {
    const paso = ev.shiftKey ? PASO.largo : PASO.corto;
    desplaza(e, flecha[0] * paso, flecha[1] * paso);
  } else profundidad(e, ev.key === 'PageUp' ? 1 : -1);
  // Reached when the key was taken; a refused one keeps its default action.
  ev.preventDefault();
  return true;
}
