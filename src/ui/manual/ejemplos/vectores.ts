/*
 * Builds worked sheets on vectors: a walk, the cross product and moment, an inclined plane with a
 * hanging traffic light, and bearings. Each one starts an Escrita with a title and an
 * introduction, adds one or two drawings through anade, and ends with cierra, whose result is the
 * sheet. Most drawings are written here as vectors plus an operation and pass through sanea; those
 * on equilibrium come ready from modeloPlano and modeloSemaforo. Most closing figures are fixed
 * text, while the bearings sheet works out its answer when it is built.
 */
import { coma as conComa } from '../../../core/comun/texto';
import { ventana } from '../../../datos/ejemplos-comentados/vectores';
import { Vectores } from '../../../math/vectores/base';
import { sanea } from '../../../regions/vectores/modelo/sanea';
import { Escrita, nota } from '../hojas/escrita';
import { modeloPlano, modeloSemaforo, vectoresDe } from '../hojas/modelos';
import type { Hojas } from '../tipos';

const [AZUL, VERDE, ROJO, MAR] = ['#4361ee', '#2a9d8f', '#b8322a', '#0e7490'];
/**
 * Shared by the drawing and the computed answer, so those two can't drift apart. The statement and
 * the closing tip of the sheet repeat the figures as prose and have to be changed by hand.
 */
const RUMBOS = ['170 km a 22° al N del E', '230 km a 48° al S del E'] as const;

const coma = (x: number, d: number): string => conComa(x.toFixed(d));

/** What the rescue team's problem asks for, worked out by the vectors engine. */
function respuesta(): string {
  const [a, b] = RUMBOS.map((t) => Vectores.lee(t));
  // If either displacement can't be read the result is an empty text, which makes the sheet leave
  // out the answer box.
  if (!a?.ok || !b?.ok) return '';
  // Adds component by component, which needs both vectors to have the same number of them. In
  // kilometres: (157.6, 63.7) + (153.9, −170.9) ≈ (311.5, −107.2).
  const R = a.comps.map((c, i) => c + b.comps[i]!);
  const d = Vectores.direccion(R);
  if (!d.ok) return '';
  // The components are in metres, hence the division by 1000, which gives 329.5 km. Subtracting θ
  // from 360° yields the angle south of east only while R lies in the fourth quadrant, and the
  // fixed words of the sentence assume that too. Here θ ≈ 341.00°, so the angle is 19.0° and the
  // azimuth 90 − 341 + 360 = 109.0°. Other displacements may need another wording.
  return `<p>|R| = <b>${coma(Math.hypot(...R) / 1000, 1)} km</b>, a <b>${coma(360 - d.angulo, 1)}° al S del E</b>. Desde +x son θ = ${coma(d.angulo, 2)}°, en el cuarto cuadrante; como rumbo, ${d.rumbo}; y el azimut es ${coma(d.azimut, 1)}°.</p><p>El azimut se mide desde el norte y como las agujas del reloj. No es el ángulo desde +x: azimut = 90° − θ, llevado a entre 0° y 360°.</p>`;
}

/**
 * The operands are named by id, v1 and v2, and not by the names the reader sees, such as A_1. A
 * sheet that uses this must therefore hold two vectors with those ids.
 */
const suma = (color: string) => ({
  id: 'o1',
  tipo: 'suma',
  args: ['v1', 'v2'],
  metodo: 'puntaCola',
  color,
  nombre: 'R',
});

/**
 * Changing a drawing's numbers means working its closing note out again. For the moment, (1, 2,
 * −1) × (2, −3, 4) = (5, −6, −7), whose length is √110 ≈ 10.49; the operand order matters there,
 * since v2 × v1 would turn M round. The walk adds up to about (37.7, 17.0) km, hence 41.32 km at
 * 24.24°. The figures for the box and the cables depend on models defined in another module, so a
 * change there also reaches the text here.
 */
export const VECTORES: Hojas = {
  'vectores-caminata': () =>
    new Escrita(
      'Vectores · la caminata',
      '<h3>Sumar como en el libro: la caminata</h3><p>Una excursionista camina 25,0 km a 45° al sur del este y al día siguiente 40,0 km a 60,0° al norte del este. ¿A qué distancia acaba de donde salió, y en qué dirección? Debajo está la suma resuelta paso a paso.</p>',
    )
      .anade({
        alto: 660,
        vectores: sanea({
          vectores: vectoresDe(['A_1', '25 km a 45° al S del E', AZUL], ['B_1', '40 km a 60° al N del E', VERDE]),
          operaciones: [suma(MAR)],
          vista: ventana(-12, 62, -24, 39, 'km'),
        }),
        resuelve: {},
      })
      .cierra(
        nota(
          '<p>Son 41,32 km a 24,24°. Quien redondea a mitad de camino encuentra 24,1°: conviene dejarlo para el final.</p>',
          { tipo: 'solucion', titulo: '' },
        ),
        nota('<p><b>Prueba</b> a arrastrar la punta de B: la tabla, el cuadrante y el rumbo se recalculan.</p>'),
      ),

  'vectores-cruz-momento': () =>
    new Escrita(
      'Vectores · producto cruz y momento',
      '<h3>El producto cruz en el espacio</h3><p>A mide 6 sobre el eje x; B mide 4, en el plano xy, a 30°. Un vector del plano, escrito 4∠30°, cuenta en el espacio con z = 0. Operar › Producto cruz dibuja el paralelogramo, cuya área es |A×B|, y A×B perpendicular a los dos, a su tamaño.</p><p>Arriba de la escena, «b×a» cambia el orden y la flecha apunta hacia abajo; «Mano» enseña la regla de la mano derecha. Arrastra un sitio vacío para girar; el cubo vuelve a la vista del principio. Debajo está lo que escribió «Resolver en la hoja».</p>',
    )
      .anade({
        alto: 660,
        vectores: sanea({
          modo: '3d',
          vectores: vectoresDe(['A_1', '[6, 0, 0]', AZUL], ['B_1', '4∠30°', VERDE]),
          operaciones: [{ id: 'o1', tipo: 'cruz', args: ['v1', 'v2'], color: MAR, nombre: 'C_1' }],
          vista: ventana(-1, 10, -1, 8),
        }),
        resuelve: {},
      })
      .anade({
        alto: 660,
        antes: nota(
          '<h3>El momento de una fuerza: M = r × F</h3><p>Una fuerza F = (2, −3, 4) N se aplica en r = (1, 2, −1) m. El momento es r × F, en ese orden: F × r da el opuesto. La hoja lo deja en N·m y no en julios, porque un momento no es una energía aunque los dos sean newtons por metros.</p>',
        ),
        vectores: sanea({
          modo: '3d',
          vectores: vectoresDe(['r_1', '[1, 2, -1] m', AZUL], ['F_1', '[2, -3, 4] N', ROJO]),
          operaciones: [{ id: 'o1', tipo: 'cruz', args: ['v1', 'v2'], color: MAR, nombre: 'M' }],
          vista: ventana(-1, 10, -1, 8, 'm'),
          vista3d: {
            azimut: 32,
            elevacion: 22,
            centro: [2.5, -2, -2.2],
            escala: 19,
            zoom: 1,
            panX: 0,
            panY: 0,
            tipo: 'ortografica',
          },
        }),
        resuelve: {},
      })
      .cierra(
        nota('<p>|M| = 10,49 N·m, y es perpendicular a r y a F: los dos productos punto del final dan 0.</p>', {
          tipo: 'solucion',
          titulo: '',
        }),
        nota(
          '<p><b>Prueba</b>: doble clic en la punta de F_1, o el botón «Eje z», y súbela: M cambia en la escena y en la solución. La tarjeta del vector elegido tiene x, y, z y los ángulos α, β, γ. Comprueba la mano derecha: los dedos van de r a F y el pulgar señala M.</p>',
        ),
      ),

  'vectores-plano-equilibrio': () =>
    new Escrita(
      'Vectores · plano inclinado y equilibrio',
      '<h3>¿Resbala la caja?</h3><p>Una caja de 25 kg está en una rampa de 20°, con rozamiento 0,45 en reposo y 0,3 en movimiento. Se queda si el rozamiento que necesita no pasa del que puede haber. La solución sigue cinco pasos: datos, incógnita, fórmulas, procedimiento y validación.</p>',
    )
      .anade({ alto: 620, vectores: modeloPlano(), resuelve: { fisica: true } })
      .anade({
        alto: 620,
        antes: nota(
          '<h3>El semáforo colgado de dos cables</h3><p>Pesa 122 N y los cables salen a 53° y 143°. Lo que tira cada uno se halla con las dos ecuaciones del equilibrio, y se comprueba con el teorema de Lamy.</p>',
        ),
        vectores: modeloSemaforo(),
        resuelve: { fisica: true },
      })
      .cierra(
        nota(
          '<p>La caja se queda: necesita 83,79 N de rozamiento y puede haber hasta 103,6 N. Los cables tiran con 73,42 N y 97,43 N.</p>',
          { tipo: 'solucion', titulo: '' },
        ),
        nota('<p><b>Prueba</b> a subir la rampa a 25° en el dibujo: la caja resbala.</p>'),
      ),

  'vectores-rumbos': () => {
    // Worked out before the chain because an empty text must add no note at all, not an empty
    // solution box.
    const html = respuesta();
    return new Escrita(
      'Vectores · rumbos y azimut',
      '<h3>Rumbos y azimut: la cuadrilla de rescate</h3><p>Una cuadrilla vuela 170 km a 22° al norte del este y después 230 km a 48° al sur del este. ¿A qué distancia está de la base, y en qué dirección? Los dos desplazamientos, d_1 y d_2, están escritos como en el enunciado; su tarjeta los da también como rumbo de topógrafo y como azimut.</p><p>Debajo está la suma paso a paso: componentes, módulo, dirección con su cuadrante, el cuarto, θ = 360° − α, rumbo y azimut, ley del coseno y prueba de sensatez.</p>',
    )
      .anade({
        alto: 680,
        vectores: sanea({
          vectores: vectoresDe(['d_1', RUMBOS[0], AZUL], ['d_2', RUMBOS[1], VERDE]),
          operaciones: [suma(MAR)],
          vista: ventana(-60, 363, -195, 75, 'km'),
        }),
        resuelve: {},
        despues: html ? [nota(html, { tipo: 'solucion', titulo: 'La respuesta, como la pide el enunciado' })] : [],
      })
      .cierra(
        nota(
          '<p><b>Prueba</b>: doble clic en d_2 y, en la fila «Rumbo» de su tarjeta, cambia S por N: el vector se refleja y todo se recalcula. En «Como texto» escribe 230 km, azimut 138°, que es el mismo desplazamiento: 90° + 48°. Todas las maneras de escribirlos están en el manual, F1, en «Cómo se escriben los vectores».</p>',
        ),
      );
  },
};
