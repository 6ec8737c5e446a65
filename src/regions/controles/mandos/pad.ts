import { nameToLatex } from '../../../core/escritura';
import { acota } from '../../../kits/comun';
import { diceTexto, el, svg } from '../../../kits/dom';
import { arrastra } from '../../../kits/gestos';
import { tex } from '../../../kits/tipografia';
import { ajustaPaso, limpia } from '../../../math/controles/numeros';
import { padDesdeFraccion } from '../../../math/controles/rango';
import type { ConPlano } from '../../../math/controles/tipos';
import { type Cifra, cifra } from './cifra';
import { conUnidad, etiquetaDe, flex, linea, rotulo, tomada } from './piezas';
import type { ItemVivo, PintorMando } from './tipos';

type Pad = ItemVivo & ConPlano;

/** A round step that divides a length in some eight parts: 1, 2 or 5 and their powers of ten. */
export function pasoBonito(ancho: number): number {
  const crudo = ancho / 8;
  const p = 10 ** Math.floor(Math.log10(crudo));
  const m = crudo / p;
  return p * (m < 1.5 ? 1 : m < 3.5 ? 2 : m < 7.5 ? 5 : 10);
}

/** The multiples of a round step between two ends. They are counted: beside great numbers a small step is lost. */
function rayas(min: number, max: number): number[] {
  const paso = pasoBonito(max - min);
  const [primera, ultima] = [Math.ceil(min / paso - 1e-9), Math.floor(max / paso + 1e-9)];
  const n = ultima - primera + 1;
  return n > 0 && n < 50 ? Array.from({ length: n }, (_, k) => (primera + k) * paso) : [];
}

type Punto = [number, number];

/** The arrow from the origin to the point, with its head a little before it. */
function flecha([ax, ay]: Punto, [px, py]: Punto): { hasta: Punto; punta: string } {
  const largo = Math.hypot(px - ax, py - ay);
  if (largo <= 6) return { hasta: [px, py], punta: '' };
  const [ux, uy] = [(px - ax) / largo, (py - ay) / largo];
  const base: Punto = [px - 7.5 * ux, py - 7.5 * uy];
  const esquina = (s: number): string => `${base[0] - s * 2.6 * uy},${base[1] + s * 2.6 * ux}`;
  return { hasta: base, punta: `${px - 2 * ux},${py - 2 * uy} ${esquina(1)} ${esquina(-1)}` };
}

function rotuloEje(nombre: string): HTMLElement {
  const eti = el('span', { class: 'torv-ct-pad-eti' });
  tex(eti, nameToLatex(nombre));
  return eti;
}

const pon4 = (l: SVGLineElement, [x1, y1]: Punto, [x2, y2]: Punto): void => {
  for (const [k, v] of Object.entries({ x1, y1, x2, y2 })) l.setAttribute(k, String(v));
};

export const pad: PintorMando<ConPlano> = (ctx, it: Pad, i, fila) => {
  const nombres = [it.name || 'x', it.name2 || 'y'] as const;
  const etiqueta = `Mover «${it.name || '?'}, ${it.name2 || '?'}»`;
  const X = (x: number): number => (100 * (x - it.xmin)) / (it.xmax - it.xmin);
  const Y = (y: number): number => (100 * (it.ymax - y)) / (it.ymax - it.ymin);
  const [x0, y0] = [acota(0, it.xmin, it.xmax), acota(0, it.ymin, it.ymax)];
  const recta = (clase: string, x1: number, y1: number, x2: number, y2: number): SVGLineElement =>
    svg('line', { class: clase, x1, y1, x2, y2 });

  const guias = [recta('torv-ct-pad-guia', 0, 0, 0, 0), recta('torv-ct-pad-guia', 0, 0, 0, 0)];
  const astil = recta('torv-ct-pad-flecha', X(x0), Y(y0), X(x0), Y(y0));
  const punta = svg('polygon', { class: 'torv-ct-pad-punta' });
  const asa = svg('circle', { class: 'torv-ct-pad-asa', r: 6 });
  const punto = svg('circle', { class: 'torv-ct-pad-punto', r: 1.9 });
  const como = `${etiquetaDe(it) || 'Pad'}: flechas izquierda y derecha para «${nombres[0]}», arriba y abajo para «${nombres[1]}»`;
  const dibujo = svg(
    'svg',
    {
      class: 'torv-ct-padxy torv-interactive',
      viewBox: '0 0 100 100',
      preserveAspectRatio: 'none',
      role: 'slider',
      tabindex: 0,
      aria: { roledescription: 'pad XY', label: como },
    },
    svg('rect', { class: 'torv-ct-pad-fondo', width: 100, height: 100 }),
    it.rejilla &&
      svg(
        'g',
        { class: 'torv-ct-pad-rej' },
        rayas(it.xmin, it.xmax).map((v) => recta('', X(v), 0, X(v), 100)),
        rayas(it.ymin, it.ymax).map((v) => recta('', 0, Y(v), 100, Y(v))),
      ),
    recta('torv-ct-pad-eje', X(x0), 0, X(x0), 100),
    recta('torv-ct-pad-eje', 0, Y(y0), 100, Y(y0)),
    it.flecha && [astil, punta],
    guias,
    asa,
    punto,
  );
  const dibuja = (): void => {
    const P: Punto = [X(it.valor), Y(it.valor2)];
    for (const c of [asa, punto]) {
      c.setAttribute('cx', String(P[0]));
      c.setAttribute('cy', String(P[1]));
    }
    pon4(guias[0]!, P, [P[0], Y(y0)]);
    pon4(guias[1]!, P, [X(x0), P[1]]);
    const f = flecha([X(x0), Y(y0)], P);
    pon4(astil, [X(x0), Y(y0)], f.hasta);
    punta.setAttribute('points', f.punta);
    const dice = `${nombres[0]} = ${limpia(it.valor)}, ${nombres[1]} = ${limpia(it.valor2)}`;
    diceTexto(dibujo, conUnidad(dice, it));
  };
  const ejes = ['x', 'y'] as const;
  const cifras: Cifra[] = ejes.map((eje, k) => {
    const nombre = (k === 0 ? it.name : it.name2) || '?';
    return cifra(ctx, {
      aria: `Componente ${eje} «${nombre}» (se puede escribir)`,
      nombre,
      etiqueta,
      unidad: it.unidad,
      lee: () => (k === 0 ? it.valor : it.valor2),
      pon(v) {
        if (k === 0) it.valor = v;
        else it.valor2 = v;
        dibuja();
      },
      topes: () => (k === 0 ? [it.xmin, it.xmax] : [it.ymin, it.ymax]),
      paso: () => it.paso,
    });
  });
  const pon = (): void => {
    dibuja();
    for (const c of cifras) c.muestra();
  };
  const lleva = (x: number, y: number): void => {
    const { left, top, width, height } = dibujo.getBoundingClientRect();
    [it.valor, it.valor2] = padDesdeFraccion(it, (x - left) / (width || 1), (y - top) / (height || 1));
    pon();
    ctx.vivo();
  };
  arrastra(dibujo, {
    empieza(ev) {
      ev.preventDefault();
      dibujo.focus({ preventScroll: true });
      lleva(ev.clientX, ev.clientY);
    },
    mueve: ({ x, y }) => lleva(x, y),
    acaba: () => ctx.confirmar(etiqueta),
  });
  const va = (v: number, n: number, min: number, max: number): number =>
    acota(ajustaPaso(v + n * it.paso, min, it.paso), min, max);
  dibujo.addEventListener('keydown', (ev) => {
    const flechas: Record<string, Punto> = {
      ArrowRight: [1, 0],
      ArrowLeft: [-1, 0],
      ArrowUp: [0, 1],
      ArrowDown: [0, -1],
    };
    const hacia = flechas[ev.key];
    if (!hacia) return;
    tomada(ev);
    const n = ev.shiftKey ? 10 : 1;
    if (hacia[0]) it.valor = va(it.valor, n * hacia[0], it.xmin, it.xmax);
    else it.valor2 = va(it.valor2, n * hacia[1], it.ymin, it.ymax);
    pon();
    ctx.confirmaLuego(etiqueta);
  });
  fila.classList.add('is-2f', 'is-pad');
  fila.append(
    linea('torv-ct-f1', rotulo(it), flex()),
    linea(
      'torv-ct-f2',
      dibujo,
      el(
        'div',
        { class: 'torv-ct-pad-cifras' },
        cifras.map((c, k) => linea('torv-ct-pad-fila', rotuloEje(nombres[k]!), c.el)),
        it.unidad ? ctx.uniBtn(it, i) : null,
      ),
    ),
  );
  pon();
  return pon;
};
