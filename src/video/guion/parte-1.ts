import type { Palabras } from './tipos';

export const PARTE_1: Readonly<Record<number, Palabras>> = {
  4: [
    'fa-solid fa-square-root-variable',
    'Para calcular una fuerza no hace falta nada más que escribirla. Haga clic en el papel, donde quiera la fórmula.',
    {
      t: 'Escriba m := 5 kg. Los dos puntos con el igual dan un nombre a un valor: desde ahora la hoja sabe cuánto es m.',
      v: 'Escriba eme, dos puntos, igual, cinco kilogramos. Los dos puntos con el igual dan un nombre a un valor: desde ahora la hoja sabe cuánto es eme.',
    },
    {
      t: 'Haga lo mismo con la aceleración, a := 9.8 m/s². La lista de variables va creciendo a la derecha.',
      v: 'Haga lo mismo con la aceleración: a, dos puntos, igual, nueve coma ocho metros por segundo al cuadrado. La lista de variables va creciendo a la derecha.',
    },
    {
      t: 'Ahora la fuerza: F := m · a. El resultado aparece enseguida, y trae su unidad: 49 N.',
      v: 'Ahora la fuerza: efe es eme por a. El resultado aparece enseguida, y trae su unidad: cuarenta y nueve newtons.',
    },
    'Un detalle: al escribir, los decimales llevan punto. La voz dice nueve coma ocho, y usted teclea nueve, punto, ocho.',
  ],
};
