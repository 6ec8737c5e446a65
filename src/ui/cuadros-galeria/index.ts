/*
 * Registers the gallery as a module of the program and loads its code only when a call needs it.
 * Each entry point settles which text is meant and passes it to paraRegion; with no single text
 * chosen, desdeCinta inserts a new box and convierte shows a warning.
 */
import type { RegionTexto } from '../../core/ajenos';
import type { ServiciosApp } from '../../core/servicios';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';

ponEstilo(estilo, 'pantallas');

/** The text that is chosen alone. */
function textoElegido({ doc }: ServiciosApp): RegionTexto | null {
  const elegidas = doc.selected();
  const [r] = elegidas;
  // A selection of several regions counts as none, even if a text is among them.
  return elegidas.length === 1 && r?.type === 'text' && !r.pendiente ? (r as RegionTexto) : null;
}

const galeria = () => import('./galeria');

/** Coloured boxes to choose from. Their pictures come with the first look at them. */
registra('CuadrosGaleria', {
  paraRegion: async (r: RegionTexto, ancla?: HTMLElement) => (await galeria()).paraRegion(r, ancla),
  async desdeCinta(app: ServiciosApp, boton: HTMLElement) {
    // The selection is read before the import is awaited, so a change of selection during the load
    // does not alter the target.
    const r = textoElegido(app);
    const { inserta, paraRegion } = await galeria();
    if (r) paraRegion(r, boton);
    else inserta(app, boton);
  },
  async convierte(app: ServiciosApp, boton: HTMLElement) {
    const r = textoElegido(app);
    if (r) (await galeria()).paraRegion(r, boton);
    else {
      const antes = 'Elige primero un texto de la hoja: este botón lo pone dentro de un cuadro de colores.';
      app.toast(antes, { tipo: 'warn' });
    }
  },
});
