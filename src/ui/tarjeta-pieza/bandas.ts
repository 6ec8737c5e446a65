import { el, svg } from '../../kits/dom';
import {
  bandasDe,
  type ColorBanda,
  colorDe,
  coloresPara,
  type PapelBanda,
  papelesBandas,
  valorDeBandas,
} from '../../math/circuito/tarjeta-pieza/colores';
import { recompone } from '../../math/circuito/tarjeta-pieza/forma';
import { coma, conPrefijo, legibleSI } from '../../math/circuito/tarjeta-pieza/numeros';
import { nota, opciones } from './piezas';
import type { Ficha, Seccion } from './tipos';

const SITIOS = { 4: [72, 92, 112, 160], 5: [70, 86, 102, 118, 162] } as const;
const CUERPO =
  'M54,29C54,14 62,9 74,9C84,9 86,14 96,14H144C154,14 156,9 166,9C178,9 186,14 186,29C186,44 178,49 166,49C156,49 154,44 144,44H96C86,44 84,49 74,49C62,49 54,44 54,29Z';

const DICE: Record<PapelBanda, (c: ColorBanda) => string> = {
  cifra: (c) => String(c.digito),
  mult: (c) => `×${c.mult! < 1000 ? coma(c.mult!, 3) : legibleSI(c.mult!, '')}`,
  tol: (c) => `±${coma(c.tol!, 3)} %`,
};
const PAPEL: Record<PapelBanda, string> = { cifra: 'cifra', mult: 'multiplicador', tol: 'tolerancia' };

/** Another colour for a band: the value that they tell then. */
function pon(f: Ficha, i: number, color: ColorBanda, ids: readonly string[]): void {
  if (i === ids.length - 1) {
    // how far the real part may be off: the calculation keeps the nominal value
    f.ajustes.tolerancia = color.tol!;
    f.refresca();
    return;
  }
  const r = valorDeBandas(ids.with(i, color.id));
  if (r.error !== undefined) return;
  const { numero, prefijo } = conPrefijo(r.R);
  Object.assign(f.ajustes, { prefijo, unidad: 'Ω' });
  f.guarda(recompone({ forma: 'simple', numero, prefijo, unidad: 'Ω' }), 'Cambiar el color de una banda');
}

/** A band as it is drawn; pressed, it shows its colours. */
function banda(f: Ficha, id: string, i: number): SVGElement {
  const { ajustes } = f;
  const color = colorDe(id)!;
  const papel = papelesBandas(ajustes.bandas)[i]!;
  const titulo = `Banda ${i + 1}: ${color.nombre} (${PAPEL[papel]} ${DICE[papel](color)}). Tóquela para cambiarla`;
  const elige = (): void => {
    ajustes.banda = ajustes.banda === i ? null : i;
    f.refresca();
  };
  const nodo = svg(
    'g',
    { role: 'button', tabindex: -1, 'aria-label': titulo, 'aria-pressed': ajustes.banda === i },
    svg('title', null, titulo),
    // a finger is wider than a band
    svg('rect', { x: SITIOS[ajustes.bandas][i]! - 8, y: 2, width: 16, height: 54, fill: 'transparent' }),
    svg('rect', {
      class: 'es-banda',
      x: SITIOS[ajustes.bandas][i]! - 5,
      y: 10,
      width: 10,
      height: 38,
      fill: color.css,
    }),
  );
  nodo.dataset.clave = `banda-${i}`;
  nodo.addEventListener('mousedown', (ev) => ev.preventDefault());
  nodo.addEventListener('click', elige);
  nodo.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Enter' && ev.key !== ' ') return;
    ev.preventDefault();
    elige();
  });
  return nodo;
}

/** The colours that a band can have. */
function muestras(f: Ficha, ids: readonly string[], i: number): HTMLElement {
  const papel = papelesBandas(f.ajustes.bandas)[i]!;
  const lista = coloresPara(papel).map((c) => ({
    valor: c.id,
    clave: `color-${c.id}`,
    titulo: `${c.nombre}: ${DICE[papel](c)}`,
    texto: [el('i', { style: { background: c.css } }), DICE[papel](c)],
  }));
  const colores = opciones(`Color de la banda ${i + 1}`, lista, (id) => pon(f, i, colorDe(id)!, ids), {
    clase: 'torv-pz-colores',
  });
  colores.alDia(ids[i]!);
  return colores.el;
}

/** The colours of a resistor, which can be changed band by band. */
export function bandas(f: Ficha): Seccion {
  const { ajustes } = f;
  const cuantas = opciones(
    'Bandas',
    [
      {
        valor: 4,
        clave: 'bandas-4',
        texto: '4 bandas',
        titulo: 'Dos cifras, multiplicador y tolerancia (±5 % de fábrica)',
      },
      {
        valor: 5,
        clave: 'bandas-5',
        texto: '5 bandas',
        titulo: 'Tres cifras, multiplicador y tolerancia (±1 % de fábrica)',
      },
    ] as const,
    (n) => {
      Object.assign(ajustes, { bandas: n, tolerancia: null, banda: null });
      f.refresca();
    },
    { fuera: true },
  );
  const dentro = el('div', null);
  const caja = el(
    'div',
    { class: 'torv-pz-bandas' },
    el(
      'div',
      { class: 'torv-pz-fila' },
      el('span', { class: 'torv-pz-que' }, 'Código de colores (IEC 60062)'),
      cuantas.el,
    ),
    dentro,
  );

  return {
    el: caja,
    alDia({ leido }) {
      cuantas.alDia(ajustes.bandas);
      const R = leido?.ok && leido.papel === 'R' && leido.valor?.im === 0 ? leido.valor.re : null;
      if (R === null) {
        dentro.replaceChildren(
          nota('El código de colores sale con un valor en ohmios (no con una variable ni una cuenta).'),
        );
        return;
      }
      const b = bandasDe(R, ajustes.bandas, ajustes.tolerancia);
      if (b.error !== undefined) {
        dentro.replaceChildren(nota(b.error));
        return;
      }
      const foco = dentro.contains(document.activeElement)
        ? (document.activeElement as HTMLElement).dataset.clave
        : null;
      const i = ajustes.banda;
      dentro.replaceChildren(
        svg(
          'svg',
          {
            class: 'torv-pz-resistencia',
            viewBox: '0 0 240 58',
            role: 'group',
            'aria-label': 'Resistencia con sus bandas',
          },
          svg('path', { class: 'es-hilo', d: 'M4,29H54M186,29H236' }),
          svg('path', { class: 'es-cuerpo', d: CUERPO }),
          b.bandas.map((id, k) => banda(f, id, k)),
        ),
        nota(
          `${b.bandas.map((id) => colorDe(id)!.nombre).join(' · ')}  →  ${legibleSI(R, 'Ω', 6)} ±${coma(b.tol, 3)} %`,
        ),
        ...(i === null ? [] : [muestras(f, b.bandas, i)]),
        ...(i === b.n - 1
          ? [
              nota(
                'La tolerancia dice cuánto puede apartarse la pieza real de su valor; el cálculo usa el valor nominal.',
              ),
            ]
          : []),
      );
      if (foco) dentro.querySelector<HTMLElement>(`[data-clave="${foco}"]`)?.focus({ preventScroll: true });
    },
  };
}
