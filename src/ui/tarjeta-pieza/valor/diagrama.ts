import { argumento, modulo } from '../../../core/numerico/complejo';
import { svg } from '../../../kits/dom';
import { coma } from '../../../math/circuito/tarjeta-pieza/numeros';
import type { Estado } from '../tipos';

const [RADIO, ARCO, PUNTA, ANCHO] = [50, 16, 9, 4];
const n = (x: number): string => x.toFixed(2);

function vector(angulo: number): SVGElement[] {
  const [c, s] = [Math.cos(angulo), -Math.sin(angulo)];
  const en = (largo: number, lado = 0): string => `${n(largo * c - lado * s)},${n(largo * s + lado * c)}`;
  const grados = (angulo * 180) / Math.PI;
  const arco = `M${ARCO},0A${ARCO},${ARCO} 0 0 ${angulo > 0 ? 0 : 1} ${en(ARCO)}`;
  return [
    svg('circle', { r: RADIO, class: 'es-tenue' }),
    svg('path', { class: 'es-guia', d: `M${en(RADIO)}V0M${en(RADIO)}H0` }),
    ...(Math.abs(grados) > 0.5 ? [svg('path', { class: 'es-arco', d: arco })] : []),
    svg('path', { class: 'es-vector', d: `M0,0L${en(RADIO - 7)}` }),
    svg('path', { class: 'es-punta', d: `M${en(RADIO)}L${en(RADIO - PUNTA, ANCHO)}L${en(RADIO - PUNTA, -ANCHO)}Z` }),
    svg('text', { y: 62, 'text-anchor': 'middle' }, `θ = ${coma(Number(grados.toFixed(2)), 6)}°`),
  ];
}

/** Where a phasor points: only its direction is drawn. */
export function diagrama(): { el: SVGSVGElement; alDia(e: Estado): void } {
  const dibujo = svg('g', null);
  return {
    el: svg(
      'svg',
      { class: 'torv-pz-diagrama', viewBox: '-64 -64 128 130', width: 128, height: 130, 'aria-hidden': 'true' },
      svg('path', { class: 'es-eje', d: 'M-60,0H60M0,-60V60' }),
      svg('text', { x: 63, y: 12, 'text-anchor': 'end' }, 'Re'),
      svg('text', { x: 4, y: -54 }, 'Im'),
      dibujo,
    ),
    alDia({ leido }) {
      const z = leido?.valor;
      dibujo.replaceChildren(...(z && modulo(z) > 0 ? vector(argumento(z)) : []));
    },
  };
}
