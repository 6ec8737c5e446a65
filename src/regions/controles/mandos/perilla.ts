import { bonito } from '../../../core/unidades/formato';
import { diceTexto, el, svg } from '../../../kits/dom';
import { arrastra } from '../../../kits/gestos';
import { limpia } from '../../../math/controles/numeros';
import {
  anguloDePunto,
  aRad,
  perillaDesdeAngulo,
  perillaNormaliza,
  perillaPasos,
  vueltaDe,
} from '../../../math/controles/perilla';
import type { ConAngulo } from '../../../math/controles/tipos';
import { cifra } from './cifra';
import { etiquetaDe, pasosDeTecla, quien, rotulo, tomada } from './piezas';
import type { ItemVivo, PintorMando } from './tipos';

type Perilla = ItemVivo & ConAngulo;

const RADIO = 46;
const VUELTA = 2 * Math.PI;

/** A point of the dial, whose y grows downwards. */
const punto = (a: number, r: number): [number, number] => [r * Math.cos(a), -r * Math.sin(a)];
const raya = (a: number, r0: number, r1: number, clase = ''): SVGLineElement => {
  const [[x1, y1], [x2, y2]] = [punto(a, r0), punto(a, r1)];
  return svg('line', { class: clase, x1, y1, x2, y2 });
};

function marcas({ marcas: n }: Perilla): SVGGElement {
  const larga = Math.max(1, Math.round(n / 4));
  const rayas = Array.from({ length: n }, (_, k) => raya((VUELTA * k) / n, RADIO - (k % larga ? 4 : 8), RADIO - 1));
  return svg('g', { class: 'torv-ct-dial-marcas' }, rayas);
}

/** Where the needle stops, unless it goes round more than once. */
function topes(it: Perilla): SVGGElement | null {
  if (it.giro !== 'tope' || it.max - it.min >= vueltaDe(it)) return null;
  return svg(
    'g',
    { class: 'torv-ct-dial-topes' },
    [it.min, it.max].map((v) => raya(aRad(it, v), 30, RADIO)),
  );
}

/** The sector from the direction of 0 to the needle. */
function sector(a: number): string {
  const r = 20;
  if (Math.abs(a) < 1e-9) return '';
  if (Math.abs(a) >= VUELTA - 1e-9) return `M${r} 0A${r} ${r} 0 1 0 ${-r} 0A${r} ${r} 0 1 0 ${r} 0Z`;
  const [x, y] = punto(a, r);
  return `M0 0L${r} 0A${r} ${r} 0 ${Math.abs(a) > Math.PI ? 1 : 0} ${a > 0 ? 0 : 1} ${x} ${y}Z`;
}

function ajusta(it: Perilla, v: number): { v: number; aviso?: string } {
  const queda = perillaNormaliza(it, v);
  if (queda === v) return { v };
  const dejo = `se dejó en ${limpia(queda)}.`;
  if (it.giro === 'tope') {
    const recorrido = `${limpia(it.min)} – ${limpia(it.max)}`;
    return { v: queda, aviso: `«${limpia(v)}» está fuera del recorrido de «${quien(it)}» (${recorrido}): ${dejo}` };
  }
  const u = bonito(it.unidad);
  return {
    v: queda,
    aviso: `${limpia(v)} ${u} es el mismo ángulo que ${limpia(queda)} ${u} (la perilla da vueltas enteras): ${dejo}`,
  };
}

export const perilla: PintorMando<ConAngulo> = (ctx, it, _i, fila) => {
  const etiqueta = `Girar «${quien(it)}»`;
  const rad = it.unidad === 'rad';
  const arco = svg('path', { class: 'torv-ct-dial-arco' });
  const aguja = svg('line', { class: 'torv-ct-dial-aguja', x1: 0, y1: 0 });
  const asa = svg('circle', { class: 'torv-ct-dial-asa', r: 6.5 });
  const dial = svg(
    'svg',
    {
      class: 'torv-ct-dial torv-interactive',
      viewBox: '-50 -50 100 100',
      role: 'slider',
      tabindex: 0,
      aria: { label: etiquetaDe(it) || quien(it), valuemin: it.min, valuemax: it.max },
    },
    svg('circle', { class: 'torv-ct-dial-fondo', r: RADIO }),
    marcas(it),
    topes(it),
    svg('line', { class: 'torv-ct-dial-ref', x1: 0, y1: 0, x2: RADIO, y2: 0 }),
    arco,
    aguja,
    svg('circle', { class: 'torv-ct-dial-eje', r: 3 }),
    asa,
  );
  const dibuja = (): void => {
    const a = aRad(it, it.valor);
    const [[x2, y2], [cx, cy]] = [punto(a, 40), punto(a, 34)];
    aguja.setAttribute('x2', String(x2));
    aguja.setAttribute('y2', String(y2));
    asa.setAttribute('cx', String(cx));
    asa.setAttribute('cy', String(cy));
    arco.setAttribute('d', sector(a));
    dial.setAttribute('aria-valuenow', String(it.valor));
    diceTexto(dial, `${limpia(it.valor)} ${rad ? 'radianes' : 'grados'}`);
  };
  const angulo = cifra(ctx, {
    aria: `Ángulo de «${quien(it)}» (se puede escribir)`,
    nombre: quien(it),
    etiqueta,
    unidad: it.unidad,
    lee: () => it.valor,
    pon(v) {
      it.valor = v;
      dibuja();
    },
    topes: () => [it.min, it.max],
    paso: () => it.paso,
    dentro: (v) => it.giro !== 'tope' || (v >= it.min && v <= it.max),
    ajusta: (v) => ajusta(it, v),
  });
  const pon = (): void => {
    dibuja();
    angulo.muestra();
  };
  const gira = (v: number): void => {
    it.valor = v;
    pon();
  };
  const apunta = (x: number, y: number): void => {
    const caja = dial.getBoundingClientRect();
    const [cx, cy] = [caja.left + caja.width / 2, caja.top + caja.height / 2];
    // There is no angle at the axle.
    if (Math.hypot(x - cx, y - cy) < 2) return;
    gira(perillaDesdeAngulo(it, anguloDePunto(cx, cy, x, y), it.valor));
    ctx.vivo();
  };
  arrastra(dial, {
    empieza(ev) {
      ev.preventDefault();
      dial.focus({ preventScroll: true });
      apunta(ev.clientX, ev.clientY);
    },
    mueve: ({ x, y }) => apunta(x, y),
    acaba: () => ctx.confirmar(etiqueta),
  });
  dial.addEventListener(
    'wheel',
    (ev) => {
      tomada(ev);
      gira(perillaPasos(it, it.valor, (ev.deltaY < 0 ? 1 : -1) * (ev.shiftKey ? 10 : 1)));
      ctx.confirmaLuego(etiqueta);
    },
    { passive: false },
  );
  dial.addEventListener('keydown', (ev) => {
    const n = pasosDeTecla(ev);
    const fin = it.giro === 'tope' ? it.max : perillaNormaliza(it, it.max - it.paso);
    const extremo = { Home: it.min, End: fin }[ev.key];
    if (!n && extremo === undefined) return;
    tomada(ev);
    gira(extremo ?? perillaPasos(it, it.valor, n));
    ctx.confirmaLuego(etiqueta);
  });
  const unidad = el('span', { class: 'torv-ct-uni', title: rad ? 'radianes' : 'grados' }, rad ? 'rad' : '°');
  fila.append(rotulo(it), dial, angulo.el, unidad);
  pon();
  return pon;
};
