/*
 * Registers the recipe book and its styles at load, but fetches the window's module only when the
 * book is opened. A failed fetch is told in a toast, and the caller gets no promise to wait for.
 */
import type { Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { ponEstilo } from '../../kits/dom';
import { registra, TORV } from '../../torv';
import estilo from './estilo.css?inline';

export type { CeldaPython } from './acciones';

ponEstilo(estilo, 'pantallas');

/** The book of short worked examples, which comes when it is opened. */
export const Recetario = {
  abre(app: unknown, o?: { celda?: Region }): void {
    import('./ventana').then(
      ({ abre }) => abre(app as ServiciosApp, o),
      () =>
        TORV.App?.toast('No se pudo abrir el recetario. Comprueba la conexión y vuelve a intentarlo.', { tipo: 'bad' }),
    );
  },
};

registra('Recetario', Recetario);
