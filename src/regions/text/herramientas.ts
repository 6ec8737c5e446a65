import { el } from '../../kits/dom';
import { ESTILOS } from './catalogo';
import { bt, selecta } from './panel/piezas';
import type { TextRegion } from './region';

/** What a text adds to the bar over the chosen region. */
export function barraRegion(r: TextRegion): HTMLElement {
  const estilos = [['', 'Estilo…'], ...ESTILOS.map(({ id, nombre }) => [id, nombre] as const)] as const;
  const estilo = selecta(r, 'Estilo con nombre', estilos, (id) => id && r.aplicaEstiloNombre(id));
  estilo.setAttribute('aria-label', 'Estilo del párrafo');
  r.ui.btnCaja = bt('fa-arrows-left-right', '', () => r.alternaCaja());
  muestraCaja(r);
  return el(
    'div',
    { class: 'torv-tx-toolbar', role: 'toolbar', aria: { label: 'Herramientas del texto' } },
    estilo,
    bt('fa-bold', 'Negrita (Ctrl+B)', () => r.cmd('bold')),
    bt('fa-italic', 'Cursiva (Ctrl+I)', () => r.cmd('italic')),
    bt('fa-list-ul', 'Listas y viñetas', (b) => r.abreSelectorListas(b)),
    bt('fa-square-root-variable', 'Fórmula en línea', () => r.pideFormula()),
    bt('fa-table-cells', 'Tabla', (b) => r.abreRejillaTabla(b)),
    r.ui.btnCaja,
    bt('fa-sliders', 'Panel de formato', () => r.togglePanel(), 'torv-tx-panelbtn'),
  );
}

/** The button of the width tells which one the text has. */
export function muestraCaja({ ui, data }: TextRegion): void {
  const boton = ui.btnCaja;
  if (!boton) return;
  const dePagina = data.caja === 'pagina';
  const titulo = dePagina
    ? 'Ancho de página (pulsa para ancho variable)'
    : 'Ancho variable (pulsa para ancho de página)';
  boton.title = titulo;
  boton.setAttribute('aria-label', titulo);
  boton.setAttribute('aria-pressed', String(dePagina));
  boton.classList.toggle('is-on', dePagina);
}
