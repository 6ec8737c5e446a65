/*
 * Delivers the Spanish text of lessons 53 to 57 on vectors: drawing them, describing them, adding
 * them, moving to three dimensions and balancing forces. A lesson number selects an array with
 * icon classes first and sentences after. Lessons 53 to 56 mix plain strings with objects in which
 * t keeps symbols, digits and units while v puts the same statement in words, as with A_1 and a
 * sub uno. Lesson 57 uses plain strings alone. Whoever reads an entry has to check the kind of
 * each element, since the two forms alternate freely within an array.
 */
import type { Palabras } from './tipos';

/**
 * Both members of a pair must state the same value: 41,32 km uses the Spanish decimal comma in t
 * and becomes cuarenta y uno coma treinta y dos kilómetros in v. In lesson 54 a bearing of 30°
 * east of north lies 90 − 30 = 60° from the x axis. The 105° in lesson 55 is measured with both
 * tails together, so the corner inside the tip-to-tail drawing is 180 − 105 = 75°. The number type
 * accepts keys that are absent, so PARTE_9[58] compiles but yields undefined.
 */
export const PARTE_9: Readonly<Record<number, Palabras>> = {
  53: [
    'fa-solid fa-arrow-trend-up',
    'En Inicio, abra Vectores en el plano: cada uno es una variable de la hoja. Pulse Vector: aparece la flecha, y ya puede calcular con ella.',
    'En la hoja, escriba su nombre entre barras: sale su módulo.',
    'Tome la punta y llévela a otro sitio. El módulo cambia mientras usted la mueve.',
    {
      t: '¿El vector ya está escrito más arriba en la hoja? Pulse De la hoja, y dé su nombre: A_1 también se dibuja, y se suma con el otro.',
      v: '¿El vector ya está escrito más arriba en la hoja? Pulse De la hoja, y dé su nombre: a sub uno también se dibuja, y se suma con el otro.',
    },
    'Con Dibujar, arrastre en el plano desde la cola hasta la punta.',
    {
      t: 'O escríbalo en la tabla: su nombre, sus componentes, y pulse + vector.',
      v: 'O escríbalo en la tabla: su nombre, sus componentes, y pulse más vector.',
    },
  ],
  54: [
    'fa-solid fa-table-list',
    'Cada problema da el vector a su manera. Haga doble clic en la flecha: su tarjeta lo muestra de cuatro, y usted escribe en la que quiera.',
    {
      t: '¿Le dieron un rumbo? Norte 30° este son 60° desde el eje x: la tarjeta hace la cuenta.',
      v: '¿Le dieron un rumbo? Norte treinta grados este son sesenta grados desde el eje equis: la tarjeta hace la cuenta.',
    },
    'Si el nombre tapa algo, tómelo y póngalo donde se lea mejor.',
    'En la tabla están todos los vectores. Cambie un módulo, y la flecha crece.',
  ],
  55: [
    'fa-solid fa-plus',
    {
      t: 'Los vectores se suman como en el cuaderno. Marque los dos en la tabla, y pulse A + B.',
      v: 'Los vectores se suman como en el cuaderno. Marque los dos en la tabla, y pulse A más B.',
    },
    'El segundo sale de la punta del primero. La suma va desde el comienzo hasta el final.',
    {
      t: 'Debajo del dibujo están sus números: mide 41,32 km, a 24,24° del eje x.',
      v: 'Debajo del dibujo están sus números: mide cuarenta y uno coma treinta y dos kilómetros, a veinticuatro coma veinticuatro grados del eje equis.',
    },
    {
      t: 'Pulse Ángulo: entre los dos vectores hay 105°.',
      v: 'Pulse Ángulo: entre los dos vectores hay ciento cinco grados.',
    },
    'Resolver en la hoja escribe la solución paso a paso, lista para explicarla en clase.',
  ],
  56: [
    'fa-solid fa-cube',
    'Pulse 3D y el vector sale del papel. Gire la escena con el puntero, o elija una vista: desde arriba, de frente o de perfil.',
    'Acérquese con la lupa. Y en el centro de la vista, pulse En la punta: la escena gira alrededor de ella.',
    'Para mover la punta hay dos maneras: Plano la lleva a la misma altura, y Eje z la sube o la baja.',
    {
      t: 'Dos ángulos dicen hacia dónde apunta: θ gira sobre el piso, y φ baja desde el eje z.',
      v: 'Dos ángulos dicen hacia dónde apunta: teta gira sobre el piso, y fi baja desde el eje zeta.',
    },
    {
      t: 'Pulse A × B: el producto cruz sale perpendicular al piso, y mide el área del paralelogramo, 12.',
      v: 'Pulse A por B: el producto cruz sale perpendicular al piso, y mide el área del paralelogramo, doce.',
    },
    'Así se calcula el momento de una fuerza: la posición cruz la fuerza.',
  ],
  57: [
    'fa-solid fa-scale-balanced',
    '¿Qué fuerza aguanta cada cable? Pulse Física y elija el problema: un semáforo colgado de dos cables.',
    'El programa halla las dos tensiones, y el letrero verde confirma que las fuerzas suman cero.',
    'En la vista Polígono, cada fuerza sale de la punta de la anterior. Si se cierra, hay equilibrio.',
    'Arrastre una punta: el letrero dice cuánto falta. Equilibrar vuelve a hallar las tensiones.',
    'En el plano inclinado, levante la rampa: el bloque se queda, hasta que el rozamiento ya no alcanza.',
  ],
};
