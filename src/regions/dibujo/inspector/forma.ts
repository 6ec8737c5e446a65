import type { Trazo } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import { Solidos } from '../../../math/dibujo/solidos';
import { cierraDesplegable, despliega } from '../desplegable';
import { selectorEmojis } from '../emojis/selector';
import { numero, type Rango, rango } from '../piezas';
import type { DibujoRegion } from '../region';
import { cambiaFig, type ParcheFig } from './cambia';
import { fichaDe } from './ficha';

const GRADO = Math.PI / 180;

/** The controls of one kind of figure, and how they take its numbers. */
interface Controles {
  hijos: HTMLElement[];
  pon(t: Trazo): void;
}

type Hace = (cambia: (p: ParcheFig, envivo?: boolean) => void) => Controles;

/** A slider or number that somebody is moving is left alone. */
const ponSiLibre = (c: Rango, v: number): void => {
  if (document.activeElement !== c.campo) c.pon(v);
};

const casilla = (rotulo: string, fn: (on: boolean) => void): { el: HTMLElement; campo: HTMLInputElement } => {
  const campo = el('input', { type: 'checkbox', onchange: () => fn(campo.checked) });
  return { el: el('label', { class: 'torv-opcion' }, campo, rotulo), campo };
};

const deFig =
  (
    rotulo: string,
    min: number,
    max: number,
    resto?: (cambia: Parameters<Hace>[0]) => Rango,
    lee?: (t: Trazo) => number,
  ): Hace =>
  (cambia) => {
    const n = numero(rotulo, min, max, (v) => cambia({ n: v }));
    const otro = resto?.(cambia);
    return {
      hijos: otro ? [n.el, otro.el] : [n.el],
      pon(t) {
        if (t.t !== 'poli' || !t.fig) return;
        ponSiLibre(n, t.fig.n);
        if (otro && lee) ponSiLibre(otro, lee(t));
      },
    };
  };

const FORMAS: Record<string, Hace> = {
  poligono: deFig(
    'Lados',
    3,
    60,
    (cambia) => rango('Giro', [-180, 180, 1], (v, vivo) => cambia({ giro: v * GRADO }, vivo), '°'),
    (t) => (t.t === 'poli' ? Math.round((t.fig?.giro ?? 0) / GRADO) : 0),
  ),
  estrella: deFig(
    'Puntas',
    3,
    30,
    (cambia) => rango('Hundido', [5, 95, 1], (v, vivo) => cambia({ hundido: v / 100 }, vivo), ' %'),
    (t) => (t.t === 'poli' ? Math.round((t.fig?.hundido ?? 0.42) * 100) : 42),
  ),
  engranaje: deFig('Dientes', 6, 40),
  texto(cambia) {
    const tam = rango('Tamaño', [8, 96, 1], (v, vivo) => cambia({ tam: v }, vivo), ' px');
    const negrita = casilla('Negrita', (on) => cambia({ negrita: on }));
    return {
      hijos: [tam.el, negrita.el],
      pon(t) {
        if (t.t !== 'texto') return;
        ponSiLibre(tam, Math.round(t.tam));
        negrita.campo.checked = t.negrita === true;
      },
    };
  },
  emoji(cambia) {
    const cual = el('button', {
      ...{ type: 'button', class: 'torv-btn is-sm', title: 'Cambiar el emoji' },
      onclick() {
        const selector = selectorEmojis({
          sinSello: true,
          alElegir(ch) {
            cierraDesplegable();
            cambia({ ch });
          },
        });
        despliega(cual, 'is-emojis', 'Emojis', selector.el);
        selector.enfoca();
      },
    });
    const tam = rango('Tamaño', [16, 400, 1], (v, vivo) => cambia({ s: v }, vivo), ' px');
    const alfa = rango('Opacidad', [5, 100, 5], (v, vivo) => cambia({ a: v / 100 }, vivo), ' %');
    return {
      hijos: [cual, tam.el, alfa.el],
      pon(t) {
        if (t.t !== 'emoji') return;
        cual.textContent = t.ch;
        ponSiLibre(tam, Math.round(t.s));
        ponSiLibre(alfa, Math.round(t.a * 100));
      },
    };
  },
  solido(cambia) {
    const cual = el(
      'select',
      { 'aria-label': 'Sólido', onchange: () => cambia({ s: cual.value }) },
      Solidos.SOLIDOS.map((s) => el('option', { value: s.id }, s.nombre)),
    );
    const ejes = ['X', 'Y', 'Z'].map((eje) =>
      rango(
        eje,
        [-180, 180, 1],
        (_, vivo) => cambia({ rot: ejes.map((e) => Number(e.campo.value) * GRADO) as [number, number, number] }, vivo),
        '°',
        `Giro alrededor del eje ${eje.toLowerCase()}`,
      ),
    );
    const ocultas = casilla('Aristas ocultas', (on) => cambia({ ocultas: on }));
    const vuelta = (rad: number): number => Math.round(Math.atan2(Math.sin(rad), Math.cos(rad)) / GRADO);
    return {
      hijos: [cual, ocultas.el, ...ejes.map((e) => e.el)],
      pon(t) {
        if (t.t !== 'solido') return;
        cual.value = t.s;
        for (const [i, e] of ejes.entries()) ponSiLibre(e, vuelta(t.rot[i]!));
        ocultas.campo.checked = t.ocultas;
      },
    };
  },
  grupo: () => ({ hijos: [], pon: () => undefined }),
};

/** Which controls a stroke has; none for a plain line. */
const claseDe = (t: Trazo | null): string | undefined => (t?.t === 'poli' ? t.fig?.k : t?.t);

/** What belongs to the kind of figure alone: sides, points, text size, which solid; and its measures. */
export class Forma {
  private readonly caja = el('div', { class: 'torv-dib-forma' });
  private readonly ficha = el('p', { class: 'torv-dib-ficha' });
  readonly el = el('div', { class: 'torv-dib-gfig' }, this.caja, this.ficha);
  private hecha = '';
  private controles: Controles | null = null;

  /** `t`: the one chosen stroke. */
  pinta(r: DibujoRegion, t: Trazo | null): void {
    const clase = claseDe(t);
    const hace = clase && Object.hasOwn(FORMAS, clase) ? FORMAS[clase] : undefined;
    this.el.hidden = !t || !hace;
    if (!t || !hace) {
      this.hecha = '';
      return;
    }
    // Made again only for another kind: a field that is being typed in keeps the focus.
    const clave = `${r.id} ${r.sel} ${clase}`;
    if (clave !== this.hecha) {
      this.hecha = clave;
      this.controles = hace((p, envivo) => cambiaFig(r, p, envivo));
      this.caja.replaceChildren(...this.controles.hijos);
    }
    this.controles?.pon(t);
    this.ficha.textContent = fichaDe(t);
  }
}
