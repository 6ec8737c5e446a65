/*
 * Gives the focused canvas its keyboard commands: a table leads from the key to an action on the
 * scene, and the new state is then spoken. Keys without an entry, or pressed with Ctrl, Alt or
 * Meta, go on to the page.
 */
import { anuncia } from '../../dom';
import { acercaAlMedio, ponPreset, restablece, selecciona } from '../acciones';
import type { Vivo3D } from '../vivo';
import { escenaEnPalabras } from '../voz';

const GRADOS = 6;
const ZOOM = 1.18;

const gira =
  (azimut: number, elevacion: number) =>
  (s: Vivo3D): void => {
    s.cam.gira(azimut, elevacion);
    s.pide();
    s.notifica();
  };
const preset = (nombre: string) => (s: Vivo3D) => ponPreset(s, nombre);
const mas = (s: Vivo3D): void => acercaAlMedio(s, ZOOM);
const menos = (s: Vivo3D): void => acercaAlMedio(s, 1 / ZOOM);

const TECLAS: Record<string, (s: Vivo3D) => void> = {
  ArrowLeft: gira(-GRADOS, 0),
  ArrowRight: gira(GRADOS, 0),
  ArrowUp: gira(0, GRADOS),
  ArrowDown: gira(0, -GRADOS),
  '+': mas,
  '=': mas,
  '-': menos,
  _: menos,
  0: restablece,
  1: preset('xy'),
  2: preset('xz'),
  3: preset('yz'),
  4: preset('iso'),
};

export function conTeclas(s: Vivo3D): void {
  const conMarco = (): void => s.el.classList.remove('ggl-raton');
  s.vida.en(s.canvas, 'blur', conMarco);
  s.vida.en(s.canvas, 'keydown', (ev) => {
    conMarco();
    // With these the page and the sheet have their own commands.
    if (ev.ctrlKey || ev.altKey || ev.metaKey) return;
    // Escape is taken only while something is chosen; otherwise it falls through to the return and
    // stays free for the page.
    if (ev.key === 'Escape' && s.sel !== null) selecciona(s, null);
    else if (Object.hasOwn(TECLAS, ev.key)) {
      TECLAS[ev.key]!(s);
      // Spoken after the action, so the words tell the new view.
      anuncia('escena', escenaEnPalabras(s, true));
    } else return;
    ev.preventDefault();
    ev.stopPropagation();
  });
}
