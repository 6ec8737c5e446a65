import type { ServiciosApp } from '../../core/servicios';
import { Revision } from './revision';
import { Ventana } from './ventana';
import { Subrayado } from './vivo';

const PAUSA = 450;

export interface Corrector {
  abre(): Promise<void>;
  cierra(): void;
  abierta(): boolean;
}

/** Follows the texts of the page's sheet from now on, with the panel or without it. */
export function creaCorrector(app: ServiciosApp): Corrector {
  const r = new Revision(app);
  const ventana = new Ventana(r, () => vivo.pinta());
  const abre = (): Promise<void> => {
    vivo.quita();
    return ventana.abre();
  };
  const vivo = new Subrayado(r, () => void abre());
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const mira = (): void => {
    if (ventana.abierta) ventana.alCambiarHoja();
    else vivo.pinta();
  };
  const luego = (): void => {
    clearTimeout(reloj);
    reloj = setTimeout(mira, PAUSA);
  };
  // an opened sheet tells of each of its regions, and then once of all
  app.doc.on('change', () => void (app.doc.cargando || luego()));
  app.doc.on('load', luego);
  luego();
  return { abre, cierra: () => ventana.cierra(), abierta: () => ventana.abierta };
}
