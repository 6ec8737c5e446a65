export { type Arrastre, arrastra, type Movimiento } from './arrastra';
export { esDoble, olvidaToque } from './doble';
export { alSoltar, vuelveSiRueda } from './pista';
export { pulsacionLarga } from './pulsacion-larga';
export { MUESCA } from './rueda';
export { type AlLevantar, REPOSO, siLevanta } from './si-levanta';
export { cortaGestos, type Puntero, type Seguimiento, sigue, sigueAlguno } from './sigue';
export { conPluma, menuDeDedo } from './ultimo';
