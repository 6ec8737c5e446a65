import type { ClaveInstrumento } from '../../../core/ajenos';
import { acota, coma } from '../../../kits/comun';
import { svg } from '../../../kits/dom';
import { cajaDeInstrumento, chipsTransp, GRADO, grados, iMundo, type Sobre, type Transportador } from '../medidas';
import { pintaCompas } from './compas';
import { raya, rect, texto } from './comun';
import { pintaEscuadra } from './escuadra';
import { pintaRegla } from './regla';
import { pintaTransportador } from './transportador';

export interface Estado {
  sobre: Sobre;
  elegidos: readonly ClaveInstrumento[];
  color: string;
  W: number;
  H: number;
}

/** The protractor on top of all, the ruler below. */
const ORDEN: readonly ClaveInstrumento[] = ['regla', 'escuadra', 'cartabon', 'compas', 'transportador'];

/** What the protractor says, upright however it is turned. */
function lecturas(o: Transportador, W: number, H: number): SVGElement[] {
  const { dentro } = chipsTransp(o);
  const abajo = o.modo === 180 ? (dentro ? 30 : 50) : o.r + (dentro ? 16 : 44);
  const pie: [number, number] = [acota(o.cx, 46, Math.max(46, W - 46)), acota(o.cy + abajo, 12, Math.max(12, H - 10))];
  const marcado = { px: Math.round(Math.max(13, 0.1 * o.r)), peso: 700, halo: true };
  return [
    ...(o.brazoOn ? [texto(coma(`${o.brazoDeg}°`), iMundo(o, [0, -0.22 * o.r]), marcado)] : []),
    texto(coma(`cero a ${grados(o)}°`), pie, { token: 'ink-2', px: 11 }),
  ];
}

const marco = (o: NonNullable<Sobre[ClaveInstrumento]>, clave: ClaveInstrumento): SVGElement[] => {
  const { x, y, w, h } = cajaDeInstrumento(o, clave);
  const borde = rect(x - 4, y - 4, w + 8, h + 8, 8, { fill: 'none', 'stroke-dasharray': '6 4' }, raya('accent', 1.5));
  const esquinas = [x - 4, x + w + 4].flatMap((cx) =>
    [y - 4, y + h + 4].map((cy) => rect(cx - 4, cy - 4, 8, 8, 0, { fill: '#fff' }, raya('accent', 1.5))),
  );
  return [borde, ...esquinas];
};

/**
 * Paints the instruments as a drawing: sharp at every zoom, in the colours of the theme. What only moves or turns is not
 * drawn again.
 */
export class PintorInstrumentos {
  readonly el = svg('svg', { class: 'torv-inst-dibujo' });
  private readonly cuerpos = new Map<ClaveInstrumento, { forma: string; g: SVGGElement }>();
  private readonly encima = svg('g');

  constructor() {
    this.el.append(this.encima);
  }

  private forma(clave: ClaveInstrumento, { sobre, color, W, H }: Estado): [string, () => SVGElement[]] {
    const o = sobre[clave]!;
    if (clave === 'compas') {
      const unidad = sobre.regla?.unidad ?? 'cm';
      return [JSON.stringify([o, unidad, color, W, H]), () => pintaCompas(sobre.compas!, unidad, color, W, H)];
    }
    const { cx: _, cy: __, ...resto } = o;
    if (clave === 'regla') return [JSON.stringify(resto), () => pintaRegla(sobre.regla!)];
    const sinGiro = JSON.stringify({ ...resto, ang: 0 });
    if (clave === 'transportador') return [sinGiro, () => pintaTransportador(sobre.transportador!)];
    return [sinGiro, () => pintaEscuadra(sobre[clave]!)];
  }

  pinta(e: Estado): void {
    const { sobre } = e;
    for (const clave of ORDEN) {
      const o = sobre[clave];
      let cuerpo = this.cuerpos.get(clave);
      if (!o) {
        cuerpo?.g.remove();
        this.cuerpos.delete(clave);
        continue;
      }
      const [forma, hace] = this.forma(clave, e);
      if (!cuerpo) this.cuerpos.set(clave, (cuerpo = { forma: '', g: svg('g', { dataset: { inst: clave } }) }));
      if (cuerpo.forma !== forma) {
        cuerpo.forma = forma;
        cuerpo.g.replaceChildren(...hace());
      }
      if (clave !== 'compas') {
        cuerpo.g.setAttribute('transform', `translate(${o.cx} ${o.cy}) rotate(${o.ang / GRADO})`);
      }
      // those painted before stay before
      this.encima.before(cuerpo.g);
    }
    const t = sobre.transportador;
    this.encima.replaceChildren(
      ...(t ? lecturas(t, e.W, e.H) : []),
      ...e.elegidos.flatMap((clave) => (sobre[clave] ? marco(sobre[clave], clave) : [])),
    );
  }
}
