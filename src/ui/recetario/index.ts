import type { ServiciosApp } from '../../core/servicios';
import { registra } from '../../torv';
import { buscar, textoEnCelda } from './busca';
import { abre } from './ventana';

export type { CeldaPython } from './acciones';

/** The book of short worked examples. */
export const Recetario = {
  abre: (app: unknown, o?: Parameters<typeof abre>[1]): void => void abre(app as ServiciosApp, o),
  buscar,
  textoEnCelda,
};

registra('Recetario', Recetario);
