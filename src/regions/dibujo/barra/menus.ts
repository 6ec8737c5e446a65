import type { CapaInstrumentos } from '../../../core/ajenos';
import { el, sinFoco } from '../../../kits/dom';
import { FigurasFisica } from '../../../math/dibujo/figuras-fisica';
import { INSTRUMENTOS } from '../../../math/dibujo/trazos/utiles';
import { cierraDesplegable, despliega } from '../desplegable';
import { ponEmoji } from '../emojis/pon';
import { selectorEmojis } from '../emojis/selector';
import { marca } from '../piezas';
import { avisa } from '../tipos';
import { dibujoDe } from './dibujo';

function entrada(icono: string, texto: string, titulo: string, run: () => void): HTMLElement {
  const props = { type: 'button', class: 'torv-fila torv-dib-mi', title: titulo, onclick: run };
  return sinFoco(el('button', props, dibujoDe(icono), texto));
}

export function menuFisica(capa: CapaInstrumentos, ancla: HTMLElement): void {
  const { GRUPOS, PIEZAS, iconoHTML } = FigurasFisica;
  const deGrupo = (grupo: string): HTMLElement[] => [
    el('h4', { class: 'torv-dib-mcab', 'aria-level': 3 }, grupo),
    el(
      'div',
      { class: 'torv-dib-columnas' },
      PIEZAS.filter((p) => p.grupo === grupo).map((p) =>
        entrada(
          iconoHTML(p),
          p.nombre,
          `${p.nombre}: un toque la pone en el centro del papel, elegida. Las asas la escalan y la giran; «Desagrupar» la deja en sus trazos.`,
          () => {
            cierraDesplegable();
            if (!capa.ponePieza(p.id)) return;
            avisa(`${p.nombre}: arrástrala para moverla; las asas la escalan y la giran; ↔ ↕ la reflejan.`, 2800);
          },
        ),
      ),
    ),
  ];
  despliega(ancla, 'is-fisica', 'Piezas de física', GRUPOS.map(deGrupo));
}

export function menuEmojis(capa: CapaInstrumentos, ancla: HTMLElement): void {
  const selector = selectorEmojis({
    alElegir(ch, sello) {
      cierraDesplegable();
      ponEmoji(capa, ch, sello);
    },
  });
  despliega(ancla, 'is-emojis', 'Emojis', selector.el);
  selector.enfoca();
}

/** It stays open: who draws takes out more than one. */
export function menuInstrumentos(capa: CapaInstrumentos, ancla: HTMLElement): void {
  const filas = INSTRUMENTOS.map(([clave, nombre, icono]) => {
    const b = entrada(icono, nombre, '', () => {
      capa.alterna(clave);
      pinta();
    });
    return { b, clave, nombre };
  });
  const pinta = (): void => {
    for (const { b, clave, nombre } of filas) {
      const fuera = capa.hay(clave);
      marca(b, fuera);
      b.title = `${fuera ? 'Guardar' : 'Sacar'} ${nombre.toLowerCase()}`;
    }
  };
  pinta();
  const guarda = entrada('fa-solid fa-box-archive', 'Guardarlos todos', 'Guardar todos los instrumentos', () => {
    capa.cierraTodo();
    cierraDesplegable();
  });
  const todos = filas.map((f) => f.b);
  despliega(ancla, 'is-instrumentos', 'Instrumentos', todos, el('div', { class: 'torv-menu-sep' }), guarda);
}
