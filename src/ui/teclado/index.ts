import type { ModuloTeclado } from '../../core/paneles';
import { registra } from '../../torv';
import { monta } from './teclado';

/** The on-screen mathematical keyboard. */
export const Teclado: ModuloTeclado = { monta };

registra('Teclado', Teclado);
