import { esTipoPieza, fichaDe, type TipoPieza } from '../../datos/piezas-circuito';
import { el, pela } from '../../kits/dom';
import { sigue } from '../../kits/gestos';
import type { P2 } from '../../math/circuito/comun/tipos';
import { colocacion } from '../../math/circuito/modelo';
import { SimbolosCtikz } from '../../math/circuito/simbolos-ctikz';
import { dibujo } from './barra/piezas';
import { ANOTACIONES, ponAnotacion } from './ordenes/anotaciones';
import { agregaPieza } from './ordenes/ediciones';
import type { CircuitoRegion } from './region';
import type { Anotacion } from './tipos';

type Que = TipoPieza | Anotacion;

interface Item {
  que: Que;
  nombre: string;
  corto: string;
  titulo: string;
  clave: string;
}

/** A press that goes farther is a drag. */
const LEJOS = 6;

const FAMILIAS: readonly { titulo: string; items: Item[] }[] = [
  ...SimbolosCtikz.BIBLIOTECA.map(({ familia, items }) => ({
    titulo: familia,
    items: items.flatMap(({ tipo, nombre, palabras }): Item[] => {
      if (!esTipoPieza(tipo)) return [];
      const { corto, nombre: suyo } = fichaDe(tipo);
      return [
        {
          que: tipo,
          nombre,
          corto,
          titulo: `${nombre}: arrástrala al lienzo (R la gira mientras la llevas), o haz clic y luego clic en el lienzo`,
          clave: pela([nombre, corto, suyo, ...palabras].join(' ')),
        },
      ];
    }),
  })).filter((f) => f.items.length > 0),
  {
    titulo: 'Referencias y anotaciones',
    items: ANOTACIONES.map(({ herr, nombre, largo, busca }) => ({
      que: herr,
      nombre,
      corto: nombre,
      titulo: largo,
      clave: pela([nombre, largo, busca].join(' ')),
    })),
  },
];

function suelta(r: CircuitoRegion, que: Que, p: P2, giro: number): void {
  if (esTipoPieza(que)) agregaPieza(r, que, ...colocacion(que, p, giro));
  else ponAnotacion(r, que, p);
}

/** A press chooses what it is on; a drag carries it over the drawing, where R turns it. */
function alPulsar(r: CircuitoRegion, ev: PointerEvent, que: Que): void {
  if (ev.button !== 0 || !ev.isPrimary) return;
  ev.stopPropagation();
  if (ev.pointerType !== 'touch') ev.preventDefault();
  r.toca();
  let lejos = false;
  let giro = 0;
  const lleva = (en: { clientX: number; clientY: number }): void => {
    lejos ||= Math.hypot(en.clientX - ev.clientX, en.clientY - ev.clientY) >= LEJOS;
    if (!lejos) return;
    giro = r._fantasma?.giro ?? giro;
    const { left, top, right, bottom } = r.lienzo.getBoundingClientRect();
    const encima = en.clientX > left && en.clientX < right && en.clientY > top && en.clientY < bottom;
    const [x, y] = r.enRejilla(en);
    r.llevaFantasma(encima ? { que, p: [Math.round(x) + 0, Math.round(y) + 0], giro } : null);
  };
  sigue(ev, ev.currentTarget as Element, {
    arrastra: () => lejos,
    mueve: lleva,
    acaba(fin, anula) {
      const f = r._fantasma;
      r.llevaFantasma(null);
      if (anula || fin.type === 'pointercancel') return;
      if (!lejos) r.eligeHerramienta(que);
      else if (f) suelta(r, que, f.p, f.giro);
    },
  });
}

export interface Paleta {
  el: HTMLElement;
  alDia(): void;
}

/** The parts and notes, by families, with a search. */
export function construyePaleta(r: CircuitoRegion): Paleta {
  const hazBoton = ({ que, nombre, corto, titulo, clave }: Item) => ({
    que,
    clave,
    nodo: el(
      'button',
      {
        type: 'button',
        class: 'torv-cir-item',
        title: titulo,
        'aria-label': nombre,
        onpointerdown: (ev) => alPulsar(r, ev, que),
        // with the keyboard there is no press
        onclick: (ev) => {
          if (ev.detail > 0) return;
          r.eligeHerramienta(que);
          r.toca();
        },
      },
      dibujo(SimbolosCtikz.miniatura(que, { ancho: 52, alto: 28 })),
      el('span', null, corto),
    ),
  });
  const familias = FAMILIAS.map(({ titulo, items }) => {
    const botones = items.map(hazBoton);
    const rejilla = el(
      'div',
      { class: 'torv-cir-items' },
      botones.map((b) => b.nodo),
    );
    return { botones, nodo: el('section', { 'aria-label': titulo }, el('h4', { 'aria-level': 3 }, titulo), rejilla) };
  });
  const nada = el('p', { class: 'torv-cir-nada', hidden: true }, 'Ninguna pieza se llama así.');
  const busca = el('input', {
    type: 'search',
    placeholder: 'Buscar…',
    'aria-label': 'Buscar una pieza',
    title: 'Busca por nombre: «bobina», «pila», «dependiente», «tierra»…',
    onpointerdown: (ev) => ev.stopPropagation(),
    oninput: () => filtra(),
    onkeydown: (ev) => {
      ev.stopPropagation();
      if (ev.key !== 'Escape') return;
      busca.value = '';
      filtra();
      busca.blur();
    },
  });
  function filtra(): void {
    const palabras = pela(busca.value).split(/\s+/).filter(Boolean);
    for (const { botones, nodo } of familias) {
      for (const b of botones) b.nodo.hidden = !palabras.every((p) => b.clave.includes(p));
      nodo.hidden = botones.every((b) => b.nodo.hidden);
    }
    nada.hidden = familias.some((f) => !f.nodo.hidden);
  }
  return {
    el: el(
      'div',
      {
        class: 'torv-cir-paleta torv-no-imprime torv-corredizo',
        role: 'toolbar',
        'aria-label': 'Piezas del circuito',
      },
      busca,
      familias.map((f) => f.nodo),
      nada,
    ),
    alDia() {
      for (const { que, nodo } of familias.flatMap((f) => f.botones)) {
        nodo.setAttribute('aria-pressed', String(r.herramienta === que));
      }
    },
  };
}
