import { type Campo, enfocaCampo, irAHueco } from '../../kits/campo';
import { el, type Hijo, icono, sinFoco } from '../../kits/dom';
import type { Tramo } from './contexto';
import { argumentosDe, nombraTramo } from './nombres';

const MAX_HUECOS = 8;

/** What the bar says about a field. */
export interface Dicho {
  mf: Campo;
  tramos: Tramo[];
  huecos: number;
  /** The hint under the formula already shows how the call is written. */
  sinFirma: boolean;
}

function alPrincipio(mf: Campo): void {
  enfocaCampo(mf);
  mf.position = 0;
}

function camino({ mf, tramos }: Dicho): Hijo[] {
  const casa = el(
    'button',
    { type: 'button', title: 'Ir al principio de la fórmula', onclick: () => alPrincipio(mf) },
    icono('fa-solid fa-house'),
    'fórmula',
  );
  if (tramos.length === 0) return [casa, el('span', null, '· el cursor está en el nivel principal')];
  const pasos = tramos.flatMap((t, k): Hijo[] => {
    const { titulo, parte, icono: dibujo, frase } = nombraTramo(t);
    const aqui = k === tramos.length - 1;
    return [
      el('span', { class: 'torv-guia-sep', 'aria-hidden': 'true' }, '›'),
      el(
        'span',
        { class: ['torv-guia-paso', aqui && 'is-aqui'], title: frase },
        icono(`fa-solid fa-${dibujo}`),
        el('b', null, titulo),
        ` ${parte}`,
      ),
    ];
  });
  return [casa, ...pasos];
}

function firma({ tramos, sinFirma }: Dicho): Hijo[] {
  const fn = tramos.findLast((t) => t.tipo === 'fn' && t.nombre);
  const nombres = fn && !sinFirma ? argumentosDe(fn.nombre!, fn.arg) : [];
  if (!fn || nombres.length === 0) return [];
  const argumentos = nombres.flatMap((n, k): Hijo[] => [
    k > 0 && ', ',
    k === fn.arg ? el('mark', { class: 'is-aqui' }, n) : n,
  ]);
  return [el('b', null, fn.nombre), '(', argumentos, ')'];
}

function huecos({ mf, huecos: n }: Dicho): Hijo[] {
  if (n === 0) return [];
  const va = (k: number): void => {
    alPrincipio(mf);
    for (let i = 0; i < k; i++) irAHueco(mf);
  };
  return [
    n === 1 ? 'falta 1 hueco:' : `faltan ${n} huecos:`,
    Array.from({ length: Math.min(n, MAX_HUECOS) }, (_, i) =>
      el(
        'button',
        { type: 'button', title: `Ir al hueco ${i + 1} (o pulsa el tabulador)`, onclick: () => va(i + 1) },
        i + 1,
      ),
    ),
  ];
}

/** The guide's element: it shows what it is told, and knows nothing of when or where. */
export class Barra {
  readonly asa = el('span', {
    class: 'torv-grip',
    title: 'Arrastra la guía a donde no estorbe · doble clic: vuelve junto a la fórmula',
    'aria-label': 'Mover la guía',
  });
  private readonly camino = el('span', { class: 'torv-guia-camino', 'aria-label': 'Dónde está el cursor' });
  private readonly firma = el('code', { class: 'torv-guia-firma' });
  private readonly huecos = el('span', { class: 'torv-guia-huecos' });
  readonly el: HTMLElement;

  constructor(oculta: () => void) {
    const cierra = el(
      'button',
      {
        type: 'button',
        class: 'torv-ibtn is-sm',
        title: 'Ocultar la guía (se vuelve a ver en Ver → Guía)',
        'aria-label': 'Ocultar la guía',
        onclick: oculta,
      },
      icono('fa-solid fa-xmark'),
    );
    this.el = sinFoco(
      el(
        'div',
        { class: 'torv-guia', role: 'status', hidden: true },
        this.asa,
        el('div', null, this.camino, this.firma, this.huecos),
        cierra,
      ),
    );
  }

  get visible(): boolean {
    return !this.el.hidden;
  }

  /** False when there is nothing to say: the bar is hidden. */
  di(dicho: Dicho): boolean {
    const partes: [HTMLElement, Hijo[]][] = [
      [this.firma, firma(dicho)],
      [this.huecos, huecos(dicho)],
    ];
    const calla = dicho.tramos.length === 0 && partes.every(([, hijos]) => hijos.length === 0);
    this.el.hidden = calla;
    if (calla) return false;
    partes.push([this.camino, camino(dicho)]);
    for (const [nodo, hijos] of partes) {
      nodo.hidden = hijos.length === 0;
      nodo.replaceChildren(...el('span', null, hijos).childNodes);
    }
    return true;
  }

  oculta(): void {
    // asked several times a second: written again, it would have the browser go through the whole sheet
    if (this.visible) this.el.hidden = true;
  }

  pon({ x, y }: { x: number; y: number }): void {
    this.el.style.left = `${x}px`;
    this.el.style.top = `${y}px`;
  }
}
