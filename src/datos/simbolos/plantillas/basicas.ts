import type { FuentePlantillas } from '../tipos';

export const FRACCIONES: FuentePlantillas = {
  id: 'fracciones',
  t: 'Fracciones, potencias y raíces',
  ic: '\\frac{a}{b}',
  kw: 'fraccion quebrado division potencia exponente raiz indice subindice basico',
  filas: [
    ['Fracción', '\\frac{#@}{#?}', 'Divide lo de arriba entre lo de abajo. También sale al escribir «/».'],
    ['Potencia', '#@^{#?}', 'Eleva la base al exponente. También sale al escribir «^».'],
    ['Raíz cuadrada', '\\sqrt{#@}', 'La raíz cuadrada de lo que va dentro: √9 = 3.'],
  ],
};
