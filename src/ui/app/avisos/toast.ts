import type { OpcionesAviso, TipoAviso } from '../../../core/servicios';
import { conDedo, el, masDespejado, segunManos, sinFoco, ventanaLibre } from '../../../kits/dom';
import { uneMedidas } from '../../../kits/medidas';
import { cajasDeRegiones, SUELO } from '../../sheet/papel';

const ICONOS: Record<TipoAviso, string> = {
  ok: 'fa-circle-check',
  warn: 'fa-triangle-exclamation',
  bad: 'fa-circle-xmark',
  info: 'fa-circle-info',
};
const MAX_AVISOS = 4;
/** What is left at least after the pointer leaves a notice it was resting on. */
const RESTO_MIN = 1200;
const SALIDA = 220;
/** Between a notice and the edge of the sheet. */
const ORILLA = 12;

/** Time on screen: enough to read it, and at least what the caller asks for. */
export function duracionAviso(mensaje: string, pedido?: number): number {
  const palabras = mensaje.trim().split(/\s+/).filter(Boolean).length;
  const lectura = Math.min(15_000, 1000 + 300 * palabras);
  const ms = Number(pedido);
  return Math.max(ms > 0 ? ms : 2600, lectura);
}

/** A countdown that stands still while the pointer rests on the notice. */
function cuentaAtras(aviso: HTMLElement, ms: number, fin: () => void): void {
  let queda = ms;
  let empezo = 0;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const corre = (): void => {
    if (reloj !== undefined) return;
    empezo = Date.now();
    reloj = setTimeout(fin, queda);
  };
  aviso.addEventListener('pointerenter', () => {
    if (reloj === undefined) return;
    clearTimeout(reloj);
    reloj = undefined;
    queda = Math.max(RESTO_MIN, queda - (Date.now() - empezo));
  });
  aviso.addEventListener('pointerleave', corre);
  corre();
}

/**
 * With a keyboard on the screen, the foot of what is left is where one writes: notices come from above, and leave the
 * buttons that undo and save free.
 */
function coloca(pila: HTMLElement): void {
  const conTeclado = ventanaLibre().h < innerHeight;
  const barra = document.getElementById('torv-topbar')?.getBoundingClientRect().bottom ?? 0;
  Object.assign(pila.style, { left: '', bottom: conTeclado ? 'auto' : '' });
  pila.style.top = conTeclado ? `${Math.max(0, barra) + 8}px` : '';
  if (!conTeclado && !conDedo() && !pila.classList.contains('sobre-barra')) esquiva(pila);
}

/** Away from its corner when there is something to press or to read there, and bare paper in another one. */
function esquiva(pila: HTMLElement): void {
  const hoja = document.getElementById('torv-canvas');
  if (!hoja) return;
  const { left: x, top: y, width: w, height: h } = pila.getBoundingClientRect();
  const vista = hoja.getBoundingClientRect();
  const derecha = vista.left + hoja.clientWidth - w - ORILLA;
  const arriba = vista.top + 3 * ORILLA;
  const rincones = [
    { x, y },
    { x: derecha, y },
    { x: derecha, y: arriba },
    { x: vista.left + 3 * ORILLA, y: arriba },
  ];
  const donde = masDespejado(rincones, { w, h }, pila, SUELO, cajasDeRegiones());
  if (!donde || donde === rincones[0]) return;
  Object.assign(pila.style, { left: `${donde.x}px`, top: `${donde.y}px`, bottom: 'auto' });
}

/** For a notice that whoever shows it takes away once its work is done. */
export const HASTA_ACABAR = 600_000;

/** Shows a short notice that leaves by itself. */
export function toast(mensaje: string, { tipo, ms, accion }: OpcionesAviso = {}): HTMLElement {
  const pila = document.getElementById('torv-toasts');
  const aviso = el(
    'div',
    { class: ['torv-toast', tipo && `is-${tipo}`], role: tipo === 'bad' ? 'alert' : 'status' },
    el('i', { class: `fa-solid ${ICONOS[tipo ?? 'info'] ?? ICONOS.info}`, 'aria-hidden': 'true' }),
    el('span', null, uneMedidas(segunManos(mensaje))),
  );
  const quita = (): void => {
    if (!aviso.isConnected || aviso.classList.contains('is-out')) return;
    aviso.classList.add('is-out');
    setTimeout(() => aviso.remove(), SALIDA);
  };
  if (tipo === 'warn' || tipo === 'bad') {
    aviso.append(
      el(
        'button',
        { class: 'torv-toast-x', type: 'button', title: 'Cerrar', 'aria-label': 'Cerrar el aviso', onclick: quita },
        el('i', { class: 'fa-solid fa-xmark', 'aria-hidden': 'true' }),
      ),
    );
  }
  if (accion) {
    const hace = (): void => {
      quita();
      accion.run();
    };
    aviso.append(el('button', { class: 'torv-mbtn', type: 'button', onclick: hace }, accion.rotulo));
  }
  // A resting pointer stops the clock: who wants to press what lies below would wait for ever, and type on elsewhere.
  if (!aviso.querySelector('button')) aviso.addEventListener('click', quita);
  sinFoco(aviso);
  // Said again, it is one notice and not a pile of them.
  for (const otro of pila?.children ?? []) if (otro.textContent === aviso.textContent) otro.remove();
  pila?.append(aviso);
  while (pila && pila.childElementCount > MAX_AVISOS) pila.firstElementChild!.remove();
  if (pila) coloca(pila);
  cuentaAtras(aviso, duracionAviso(mensaje, ms), quita);
  return aviso;
}
