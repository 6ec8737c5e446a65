import type { CapaInstrumentos, CuentasFigura } from '../../../core/ajenos';
import { el, sinFoco } from '../../../kits/dom';
import { type FiguraCatalogo, Figuras } from '../../../math/dibujo/figuras';
import { cierraDesplegable, despliega } from '../desplegable';
import { marca, muestras, numero } from '../piezas';
import { avisa } from '../tipos';
import { dibujoDe } from './dibujo';

const CUENTAS: readonly [clave: keyof CuentasFigura, rotulo: string, figura: string, min: number, max: number][] = [
  ['lados', 'Lados', 'poligono', 3, 60],
  ['puntas', 'Puntas', 'estrella', 3, 30],
  ['dientes', 'Dientes', 'engranaje', 6, 40],
];

const cuenta = (capa: CapaInstrumentos, clave: keyof CuentasFigura): number =>
  ({ lados: capa.figuraLados, puntas: capa.figuraPuntas, dientes: capa.figuraDientes })[clave];

function pista({ nombre, tipo, param }: FiguraCatalogo): string {
  if (tipo === 'solido') return `${nombre}: arrastra sobre el papel; luego arrastra el sólido para girarlo.`;
  if (param) return `${nombre}: arrastra sobre el papel; con ↑ ↓ cambias ${param} sin soltar.`;
  return `${nombre}: arrastra sobre el papel. Con Mayús sale regular.`;
}

function botonFigura(capa: CapaInstrumentos, f: FiguraCatalogo): HTMLElement {
  return sinFoco(
    el(
      'button',
      {
        ...{ type: 'button', class: 'torv-ibtn torv-dib-mi', title: pista(f), 'aria-label': f.nombre },
        onclick() {
          capa.setFigura(f.id);
          cierraDesplegable();
          avisa(pista(f), 2600);
        },
      },
      dibujoDe(f.icono),
    ),
  );
}

/** Every figure by its picture, the counts of the regular ones, and the fill of what is drawn next. */
export function menuFiguras(capa: CapaInstrumentos, ancla: HTMLElement): void {
  const botones = Figuras.FIGURAS.map((f) => ({ f, b: botonFigura(capa, f) }));
  const marcaActual = (): void => {
    for (const { f, b } of botones) marca(b, capa.modo === 'figura' && (capa.figuraId || 'rect') === f.id);
  };
  marcaActual();
  const grupos = [...new Set(Figuras.FIGURAS.map((f) => f.grupo))];
  const deGrupo = (grupo: string): HTMLElement =>
    el(
      'section',
      null,
      el('h4', { class: 'torv-dib-mcab', 'aria-level': 3 }, grupo),
      el(
        'div',
        { class: 'torv-dib-rejilla' },
        botones.filter(({ f }) => f.grupo === grupo).map(({ b }) => b),
      ),
    );
  const cuentas = CUENTAS.map(([clave, rotulo, figura, min, max]) => {
    const n = numero(rotulo, min, max, (v) => {
      capa.setFigura(figura, undefined, { [clave]: v });
      marcaActual();
    });
    n.pon(cuenta(capa, clave));
    return n.el;
  });
  const relleno = muestras(
    'Relleno',
    (color) => {
      capa.setFigura(capa.figuraId || 'rect', color);
      relleno.marca(color);
      marcaActual();
    },
    'Sin relleno',
  );
  relleno.marca(capa.figuraRelleno);
  despliega(
    ancla,
    'is-figuras',
    'Figuras',
    grupos.map(deGrupo),
    el('div', { class: 'torv-dib-mpie' }, cuentas),
    el('div', { class: 'torv-dib-mpie' }, el('span', { class: 'torv-dib-il' }, 'Relleno'), relleno.el),
  );
}
