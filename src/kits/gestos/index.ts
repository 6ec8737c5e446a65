export { type Arrastre, arrastra, type Movimiento } from './arrastra';
export { pulsacionLarga } from './pulsacion-larga';
export { MUESCA } from './rueda';
