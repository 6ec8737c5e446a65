import { registra } from '../../../torv';
import { anguloCritico, fuerzas, loSostiene, normaliza, senCos } from './fuerzas';
import { resuelve, tiempoHasta } from './resuelve';

export type * from './tipos';

type Lugar = readonly [id: string, nombre: string, g: number];

const LUGARES: readonly Lugar[] = [
  ['tierra', 'Tierra', 9.8],
  ['luna', 'Luna', 1.62],
  ['marte', 'Marte', 3.71],
  ['jupiter', 'Júpiter', 24.79],
];

/** What each end means. */
const MOTIVOS: Readonly<Record<string, string>> = {
  pie: 'llega al pie del plano',
  cima: 'llega a lo alto del plano',
  suelo: 'la masa colgante m₂ toca el suelo',
  polea: 'la masa colgante m₂ llega a la polea',
  reposo: 'queda en reposo: el rozamiento estático lo sostiene',
};

/** The acceleration of the block alone, positive up the plane, going down (1) or up (−1). */
const aceleracion =
  (baja: 1 | -1) =>
  (g: number, th: number, muk: number): number => {
    const [sen, cos] = senCos(th);
    return 0 - g * (sen - baja * muk * cos);
  };
const aceleracionSubiendo = aceleracion(-1);

/** A block on an inclined plane with friction, a force and a mass that hangs from its rope. */
export const PlanoInclinado = {
  resuelve,
  fuerzas,
  normaliza,
  loSostiene,
  senCos,
  anguloCritico,
  aceleracionBajando: aceleracion(1),
  aceleracionSubiendo,
  /** How far the block alone goes up before it stops. */
  distanciaSubida: (v0: number, g: number, th: number, muk: number): number =>
    (v0 * v0) / (-2 * aceleracionSubiendo(g, th, muk)),
  tiempoHasta,
  LUGARES,
  MOTIVOS,
};

declare module '../../../torv' {
  interface Modulos {
    PlanoInclinado: typeof PlanoInclinado;
  }
}
registra('PlanoInclinado', PlanoInclinado);
