/*
 * Turns a laid-out diagram, whose positions and sizes are already worked out, into SVG.
 * `dibujaFlujo` draws the lines with `arista` and the figures with `figura`, and ties each figure
 * to its block through `r._señala`. `apilaFlujo` swaps the drawn chart for a narrower one while
 * printing and gives back a function that undoes it.
 */
import { el, svg } from '../../../kits/dom';
import type { Diagrama } from '../../../math/programa/flujo';
import { TORV } from '../../../torv';
import type { ProgramaRegion } from '../region';

type Punto = Diagrama['aristas'][number]['puntos'][number];
type Nodo = Diagrama['nodos'][number];
type Arista = Diagrama['aristas'][number];

const NOTA =
  'Óvalo: empieza o termina · rectángulo: un cálculo · rombo: una pregunta (sí baja, no va a la derecha) · hexágono: un ciclo que cuenta · paralelogramo: mostrar.';

/**
 * Gives the form that `points` wants: [0, 5] and [10, 5] become «0,5 10,5».
 */
const enlaza = (puntos: readonly Punto[]): string => puntos.map((p) => p.join(',')).join(' ');

/**
 * Corners in drawing order around the figure. A form that isn't listed here is drawn as a
 * rectangle by `contorno`.
 */
const POLIGONOS: Readonly<Record<string, (n: Nodo) => Punto[]>> = {
  rombo: ({ x, y, w, h }) => [
    [x + w / 2, y],
    [x + w, y + h / 2],
    [x + w / 2, y + h],
    [x, y + h / 2],
  ],
  // The slanted ends take 12 units on each side, so the figure has to be wider than 24 for a flat
  // top.
  hexagono: ({ x, y, w, h }) => [
    [x + 12, y],
    [x + w - 12, y],
    [x + w, y + h / 2],
    [x + w - 12, y + h],
    [x + 12, y + h],
    [x, y + h / 2],
  ],
  salida: ({ x, y, w, h }) => [
    [x + 8, y],
    [x + w, y],
    [x + w - 8, y + h],
    [x, y + h],
  ],
};

/** Half of a letter of a label. */
const MEDIA_LETRA = 3;

/**
 * Half the height rounds the short sides fully, which makes the oval; other rectangles get just a
 * soft corner.
 */
const esquina = ({ forma, h }: Nodo): number => (forma === 'ovalo' ? h / 2 : forma === 'salto' ? 8 : 4);

function contorno(n: Nodo): SVGElement {
  const poligono = POLIGONOS[n.forma]?.(n);
  if (poligono) return svg('polygon', { points: enlaza(poligono) });
  return svg('rect', { x: n.x, y: n.y, width: n.w, height: n.h, rx: esquina(n) });
}

function figura(r: ProgramaRegion, n: Nodo): SVGGElement {
  // The text is set 4 units below the middle because `y` gives its baseline, not its centre.
  return svg(
    'g',
    {
      class: `torv-pr-fig torv-pb-color es-${n.color} es-${n.forma}`,
      dataset: { fid: n.id },
      onclick: () => r._señala(n.id),
    },
    svg('title', null, n.texto),
    contorno(n),
    svg('text', { x: n.x + n.w / 2, y: n.y + n.h / 2 + 4, 'text-anchor': 'middle' }, n.texto),
  );
}

function arista({ puntos, rotulo, flecha }: Arista, punta: string): SVGElement[] {
  const linea = svg('polyline', { points: enlaza(puntos), 'marker-end': flecha ? `url(#${punta})` : null });
  // The label belongs to the first stretch of the line; with fewer than two points there is no
  // stretch to put it on.
  const [a, b] = puntos;
  if (!rotulo || !a || !b) return [linea];
  // Beside a vertical stretch the label starts 5 units to the right, at half its height.
  if (a[0] === b[0]) return [linea, svg('text', { x: a[0] + 5, y: (a[1] + b[1]) / 2 }, rotulo)];
  // in the middle, but never under the figure from which the line comes
  const lejos = Math.max(Math.abs(b[0] - a[0]) / 2, rotulo.length * MEDIA_LETRA + 1);
  // The sign puts the label on the side to which the line runs. «no» needs 2 × 3 + 1 = 7 units:
  // from 100 to 160 the middle wins and it stands at 130, from 100 to 110 half would be 5, so it
  // stands at 107.
  const x = a[0] + Math.sign(b[0] - a[0]) * lejos;
  return [linea, svg('text', { x, y: a[1] - 4, 'text-anchor': 'middle' }, rotulo)];
}

/** The flowchart; a press on a figure points at its card. */
export function dibujaFlujo(r: ProgramaRegion, { ancho, alto, nodos, aristas }: Diagrama): HTMLElement[] {
  // Marker ids hold for the whole document, so the region's id keeps several charts apart.
  const punta = `torv-flecha-${r.id}`;
  // Lines come before figures, since SVG paints later elements on top and the figures should cover
  // the line ends.
  const lienzo = svg(
    'svg',
    {
      class: 'torv-pr-flujo',
      width: ancho,
      height: alto,
      viewBox: `0 0 ${ancho} ${alto}`,
      role: 'img',
      'aria-label': 'Diagrama de flujo del programa',
    },
    svg(
      'defs',
      null,
      svg(
        'marker',
        {
          id: punta,
          viewBox: '0 0 10 10',
          refX: 9,
          refY: 5,
          markerWidth: 7,
          markerHeight: 7,
          orient: 'auto-start-reverse',
        },
        svg('path', { d: 'M0 0L10 5L0 10z' }),
      ),
    ),
    aristas.flatMap((a) => arista(a, punta)),
    nodos.map((n) => figura(r, n)),
  );
  return [
    el('div', { class: 'torv-pr-lienzo torv-interactive', tabindex: 0 }, lienzo),
    el(
      'p',
      { class: 'torv-pr-pista' },
      NOTA,
      el('span', { class: 'torv-no-imprime' }, ' Clic en una figura: su tarjeta.'),
    ),
  ];
}

/** On paper a chart that is too wide stands in a pile, else nobody could read its letters. The answer puts it back. */
export function apilaFlujo(r: ProgramaRegion, cabe: number): (() => void) | undefined {
  const lienzo = r.el?.querySelector('.torv-pr-lienzo');
  const dentro = lienzo?.parentElement;
  // Without a chart this is `NaN`, which is greater than nothing, so the function ends below
  // without a change.
  const ancho = Number(lienzo?.querySelector('.torv-pr-flujo')?.getAttribute('width'));
  const enPila = dentro && ancho > cabe && TORV.ProgramaFlujo?.diagrama(structuredClone(r.prog), true);
  // A pile is used only if it is really narrower: with a chart of 900 and room for 700, one of 500
  // replaces it, one of 900 does not.
  if (!enPila || enPila.ancho >= ancho) return undefined;
  // `childNodes` is live, so the nodes are copied before they are taken out. The very same nodes
  // go back later, with their click handlers.
  const antes = [...dentro.childNodes];
  dentro.replaceChildren(...dibujaFlujo(r, enPila));
  return () => dentro.replaceChildren(...antes);
}
