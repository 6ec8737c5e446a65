import { enfocaConPuntero, enLienzo, esDeLaPagina, Punteros } from '../../dibujo/punteros';
import { restablece, selecciona } from '../acciones';
import type { Vivo3D } from '../vivo';
import { objetoBajo3D } from './toca';

type Px = [x: number, y: number];

/** What the pressed pointers do: `en` is their middle and `abre` their spread at the last step. */
interface Gesto {
  modo: 'orbita' | 'pan';
  en: Px;
  abre: number;
  inicio: Px;
  movio: boolean;
}

/** How a press ended. Who takes it away, as the sheet does when a finger rests, means no click. */
type Final = 'raton' | 'dedo' | 'cancelado';

const GRADOS = 0.42;
const TEMBLOR = 4;

const medio = (pts: Px[]): Px => [
  pts.reduce((suma, p) => suma + p[0], 0) / pts.length,
  pts.reduce((suma, p) => suma + p[1], 0) / pts.length,
];
const abertura = ([a, b]: Px[]): number => (a && b ? Math.hypot(a[0] - b[0], a[1] - b[1]) : 0);

/** One pointer turns the scene; with Shift, the middle button or two fingers it is moved, and two fingers zoom it. */
export function conPuntero(s: Vivo3D): void {
  const activos = new Punteros(s.canvas);
  let gesto: Gesto | null = null;
  /** Where a finger tapped: its click is still to come. */
  let toque: Px | null = null;
  const { en: oye } = s.vida;

  const dedos = (): Pick<Gesto, 'en' | 'abre'> => {
    const pts = [...activos.values()];
    return { en: medio(pts), abre: abertura(pts) };
  };

  const elige = (en: Px): void => selecciona(s, objetoBajo3D(s, ...en)?.id);

  const acaba = (g: Gesto, en: Px, modo: Final): void => {
    gesto = null;
    s.prisas.delete('gesto');
    if (modo !== 'cancelado' && !g.movio && g.modo === 'orbita') {
      // The click of a finger would press the palette that opens under it.
      if (modo === 'dedo') toque = en;
      else elige(en);
    }
    s.pide();
  };

  const suelta = (id: number, modo: Final): void => {
    const en = activos.suelta(id);
    if (!en || !gesto) return;
    if (activos.size) Object.assign(gesto, dedos());
    else acaba(gesto, en, modo);
  };

  oye(s.canvas, 'pointerdown', (ev) => {
    toque = null;
    const derecho = ev.pointerType === 'mouse' && ev.button !== 0 && ev.button !== 1;
    if (derecho || ev.button > 1 || esDeLaPagina(s.canvas, ev)) return;
    enfocaConPuntero(s.canvas);
    activos.toma(ev.pointerId, enLienzo(s.canvas, ev));
    const { en, abre } = dedos();
    const modo = ev.shiftKey || ev.button === 1 || activos.size > 1 ? 'pan' : 'orbita';
    gesto = { modo, en, abre, inicio: en, movio: false };
    s.prisas.add('gesto');
  });

  oye(s.canvas, 'pointermove', (ev) => {
    // A dialog that opened under the pressed button took its release.
    if (ev.pointerType === 'mouse' && ev.buttons === 0) suelta(ev.pointerId, 'cancelado');
    if (!activos.has(ev.pointerId)) return;
    activos.set(ev.pointerId, enLienzo(s.canvas, ev));
    if (!gesto) return;
    const { en, abre } = dedos();
    const [dx, dy] = [en[0] - gesto.en[0], en[1] - gesto.en[1]];
    gesto.movio ||= Math.abs(en[0] - gesto.inicio[0]) > TEMBLOR || Math.abs(en[1] - gesto.inicio[1]) > TEMBLOR;
    if (activos.size > 1 && gesto.abre > TEMBLOR && abre > TEMBLOR) s.cam.acerca(abre / gesto.abre);
    if (gesto.modo === 'pan') s.cam.desplaza(dx, dy);
    else s.cam.gira(-GRADOS * dx, GRADOS * dy);
    Object.assign(gesto, { en, abre });
    s.pide();
    s.notifica();
  });

  oye(s.canvas, 'pointerup', (ev) => {
    if (activos.has(ev.pointerId)) activos.set(ev.pointerId, enLienzo(s.canvas, ev));
    suelta(ev.pointerId, ev.pointerType === 'touch' ? 'dedo' : 'raton');
  });
  oye(s.canvas, 'click', () => {
    if (toque) elige(toque);
    toque = null;
  });
  oye(s.canvas, 'pointercancel', (ev) => suelta(ev.pointerId, 'cancelado'));
  oye(s.canvas, 'lostpointercapture', (ev) => suelta(ev.pointerId, 'cancelado'));
  // The browser would scroll with the middle button.
  oye(s.canvas, 'mousedown', (ev) => ev.button === 1 && ev.preventDefault());
  oye(s.canvas, 'dblclick', () => restablece(s));
}
