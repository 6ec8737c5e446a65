import type { AlgunTrazo, Trazo, TrazoDe } from '../../../core/ajenos';
import { coma } from '../../../core/comun/texto';
import { PX_CM } from '../../../core/medidas';
import { Emojis } from '../../../datos/emojis';
import { Figuras } from '../../../math/dibujo/figuras';
import { Solidos } from '../../../math/dibujo/solidos';
import { conocido, xfDe } from '../../../math/dibujo/trazos';

const con = (v: number, cifras: number): string => coma(v.toFixed(cifras));

function deFigura({ fig }: TrazoDe<'poli'>): string {
  if (!fig) return '';
  const { k, n, r } = fig;
  if (k === 'engranaje') return `Engranaje de ${n} dientes · paso angular ${con(360 / n, 1)}°`;
  if (k === 'estrella') return `Estrella de ${n} puntas · ${2 * n} vértices · ángulo entre puntas ${con(360 / n, 1)}°`;
  const m = Figuras.medidasPoligono(n, (r[0] + r[1]) / 2);
  return [
    Figuras.nombrePoligono(n),
    `interior ${con(m.interior, 1)}°`,
    `central ${con(m.central, 1)}°`,
    `lado ${con(m.lado / PX_CM, 2)} cm`,
    `apotema ${con(m.apotema / PX_CM, 2)} cm`,
    `${m.diagonales} diagonales`,
  ].join(' · ');
}

function deSolido({ s, r }: TrazoDe<'solido'>): string {
  const x = Solidos.solido(s);
  const arista = Solidos.arista(s, r) / PX_CM;
  const m = Solidos.medidas(s, arista);
  if (!x || !m) return '';
  return [
    `${x.nombre} ${x.simbolo}`,
    `V ${x.V}`,
    `A ${x.A}`,
    `C ${x.C} (${x.cara}s)`,
    `V − A + C = ${x.V - x.A + x.C}`,
    `arista ${con(arista, 2)} cm`,
    `área ${con(m.area, 2)} cm²`,
    `volumen ${con(m.volumen, 2)} cm³`,
    `dual: ${x.dual}`,
  ].join(' · ');
}

const piezas = (t: AlgunTrazo): number =>
  conocido(t) && t.t === 'grupo' ? t.hijos.reduce((n, h) => n + piezas(h), 0) : 1;

/** What there is to say of a figure: its measures, its name. Empty for a plain line. */
export function fichaDe(t: Trazo): string {
  switch (t.t) {
    case 'poli':
      return deFigura(t);
    case 'solido':
      return deSolido(t);
    case 'texto': {
      const letras = [...t.txt];
      return `«${letras.slice(0, 40).join('')}${letras.length > 40 ? '…' : ''}»`;
    }
    case 'emoji': {
      const nombre = Emojis.busca(t.ch)?.n;
      return `${nombre ? `${nombre} · ` : ''}${con((t.s * Math.abs(xfDe(t).sx)) / PX_CM, 2)} cm de ancho`;
    }
    case 'grupo': {
      const n = piezas(t);
      return `${t.nom ? `${t.nom} · ` : ''}${n} ${n === 1 ? 'pieza' : 'piezas'}`;
    }
    default:
      return '';
  }
}
