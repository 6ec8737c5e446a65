import { el, icono, sinFoco } from '../../dom';
import { arrastra } from '../../gestos';
import type { Vivo } from '../vivo';
import { BOTONES } from './botones';

export interface Panel {
  el: HTMLElement;
  /** Shows on each button how things stand. */
  sincroniza(): void;
  /** Brings a panel that was moved back into the plane. */
  encaja(): void;
}

const PASO = { corto: 8, largo: 24 };
const HACIA: Record<string, [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Lets the panel be taken by its grip; it never leaves the plane. The answer brings it back into a smaller one. */
function movible(p: Vivo, panel: HTMLElement, asa: HTMLElement): () => void {
  let movido = false;
  const pon = (x: number, y: number): void => {
    movido = true;
    const tope = (v: number, max: number): string => `${Math.max(0, Math.min(v, max))}px`;
    panel.style.left = tope(x, p.el.clientWidth - panel.offsetWidth);
    panel.style.top = tope(y, p.el.clientHeight - panel.offsetHeight);
    panel.style.right = 'auto';
  };
  let inicio = { x: 0, y: 0 };
  const quita = arrastra(asa, {
    empieza: (ev) => {
      ev.preventDefault();
      inicio = { x: panel.offsetLeft, y: panel.offsetTop };
    },
    mueve: ({ dx, dy }) => {
      // The pointer counts pixels of the screen, of which the sheet's zoom makes more or fewer.
      const zoom = p.el.getBoundingClientRect().width / (p.el.offsetWidth || 1) || 1;
      pon(inicio.x + dx / zoom, inicio.y + dy / zoom);
    },
  });
  p.vida.alAcabar(quita);
  p.vida.en(asa, 'keydown', (ev) => {
    const hacia = Object.hasOwn(HACIA, ev.key) ? HACIA[ev.key]! : null;
    if (!hacia) return;
    ev.preventDefault();
    ev.stopPropagation();
    const paso = ev.shiftKey ? PASO.largo : PASO.corto;
    pon(panel.offsetLeft + hacia[0] * paso, panel.offsetTop + hacia[1] * paso);
  });
  return () => {
    if (movido && p.el.clientWidth >= 40 && p.el.clientHeight >= 40) pon(panel.offsetLeft, panel.offsetTop);
  };
}

/** One stop for the Tab key; the arrows walk on from there. */
function conFlechas(p: Vivo, grupo: HTMLElement, botones: HTMLButtonElement[]): void {
  for (const b of botones.slice(1)) b.tabIndex = -1;
  p.vida.en(grupo, 'keydown', (ev) => {
    const paso = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: 5, ArrowUp: -5 }[ev.key];
    const actual = botones.indexOf(ev.target as HTMLButtonElement);
    if (!paso || actual < 0) return;
    ev.preventDefault();
    ev.stopPropagation();
    const siguiente = botones[actual + paso] ?? botones[actual]!;
    botones[actual]!.tabIndex = -1;
    siguiente.tabIndex = 0;
    siguiente.focus();
  });
}

/** Longer than a tap, whose click would press the button that has just come under the finger. */
const TOQUE = 350;

/** Where nothing hovers the buttons come with the first touch of the plane, and go when something else is touched. */
function asomaAlTocar(p: Vivo): void {
  let reloj: ReturnType<typeof setTimeout> | undefined;
  p.vida.en(p.canvas, 'pointerup', () => {
    reloj = setTimeout(() => p.el.classList.add('ggl-tocado'), TOQUE);
  });
  p.vida.en(p.el, 'focusout', (ev) => {
    if (p.el.contains(ev.relatedTarget as Node | null)) return;
    clearTimeout(reloj);
    p.el.classList.remove('ggl-tocado');
  });
  p.vida.alAcabar(() => clearTimeout(reloj));
}

export function hacePanel(p: Vivo): Panel {
  const botones = BOTONES.map((b) => {
    const nodo = el(
      'button',
      { type: 'button', class: 'ggl-b', dataset: { accion: b.accion } },
      icono(`fa-solid fa-${b.icono}`),
    );
    nodo.addEventListener('click', (ev) => b.haz(p, ev));
    return nodo;
  });
  const grupo = el('div', { class: 'ggl-botones', role: 'toolbar', aria: { label: 'Vista del plano' } }, botones);
  const asa = el(
    'button',
    { type: 'button', class: 'ggl-grip', title: 'Mover este panel', aria: { label: 'Mover el panel con las flechas' } },
    icono('fa-solid fa-grip'),
  );
  const flecha = icono('fa-solid fa-chevron-up');
  const plegar = el('button', { type: 'button', class: 'ggl-fold' }, flecha);
  const panel = sinFoco(
    el(
      'div',
      { class: ['ggl-panel', p.cfg.plegado && 'plegado'] },
      el('div', { class: 'ggl-barra' }, asa, plegar),
      grupo,
    ),
  );
  const rotulaPliegue = (): void => {
    const plegado = panel.classList.contains('plegado');
    flecha.className = `fa-solid fa-chevron-${plegado ? 'down' : 'up'}`;
    plegar.title = plegado ? 'Mostrar los botones' : 'Plegar los botones';
    plegar.setAttribute('aria-label', plegar.title);
    plegar.setAttribute('aria-expanded', String(!plegado));
  };
  const encaja = movible(p, panel, asa);
  plegar.addEventListener('click', () => {
    panel.classList.toggle('plegado');
    rotulaPliegue();
    encaja();
  });
  rotulaPliegue();
  conFlechas(p, grupo, botones);
  asomaAlTocar(p);

  const sincroniza = (): void => {
    BOTONES.forEach((b, i) => {
      const nodo = botones[i]!;
      const titulo = b.titulo(p);
      if (nodo.title !== titulo) {
        nodo.title = titulo;
        nodo.setAttribute('aria-label', titulo);
      }
      if (!b.activo) return;
      const activo = b.activo(p);
      nodo.classList.toggle('on', activo);
      nodo.setAttribute('aria-pressed', String(activo));
      if (b.accion === 'pal') nodo.setAttribute('aria-expanded', String(activo));
    });
  };
  return { el: panel, sincroniza, encaja };
}
