import { registra } from '../../torv';

/** The text of the algebra engine's worker and of its Python operations, fetched when the first request needs them. */
export const PiezasMotor = (): Promise<typeof import('./piezas')> => import('./piezas');

declare module '../../torv' {
  interface Modulos {
    PiezasMotor: typeof PiezasMotor;
  }
}
registra('PiezasMotor', PiezasMotor);
