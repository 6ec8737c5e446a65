/*
 * Builds three introductory sheets: a ball thrown upwards, a density handout and a long list of
 * solved formulas. The first two place their regions at fixed coordinates, while the third walks
 * through its data with a running y, because its length depends on that data. All of them go
 * through hoja, which flattens nested lists of regions and moves what is below the heading up by
 * 36, so the positions written here are not the final ones.
 */
import type { RegionRecord } from '../../../core/documento/tipos';
import { EJEMPLOS_CALCULO } from '../../../datos/ejemplos-calculo';
import { COMENTADAS } from '../comentadas';
import type { Hojas } from '../tipos';
import { cabeza, f, fx, grafica, hoja, texto } from './piezas';

/**
 * Formulas that get more room below them. The words match anywhere in the LaTeX, so matrix also
 * finds pmatrix.
 */
const ALTAS = /matrix|cases|series|maclaurin|seriefourier|sumatoria|\\frac|\\iint|\\int/;

function superpoderes(): RegionRecord[] {
  const regiones: RegionRecord[] = [];
  // With the first area at 150 its first formula is at 196; after one low and one tall formula the
  // next area starts at 150 + 46 + 66 + 92 + 18 = 372.
  let y = 150;
  for (const [area, filas] of EJEMPLOS_CALCULO) {
    regiones.push(texto(48, y, `<b>${area}</b>`));
    y += 46;
    for (const [latex] of filas) {
      regiones.push({ type: 'math', x: 48, y, latex });
      y += ALTAS.test(latex) ? 92 : 66;
    }
    y += 18;
  }
  // The full stop is added here, so a resumen has to come without one.
  const mas = COMENTADAS.map(({ nombre, resumen }) => `<li><b>${nombre}</b>: ${resumen}.</li>`);
  return [
    ...regiones,
    {
      ...texto(48, y + 30, ''),
      html: `<h3>Más: los ejemplos comentados</h3><p>En Ayuda → Ejemplos hay seis hojas más, con cada ejemplo explicado:</p><ul>${mas.join('')}</ul>`,
    },
  ];
}

const cuadro = (tipo: string, titulo: string): object => ({ cuadro: { tipo, titulo, numerar: false } });

/**
 * In the first sheet the plot window fits the slider's top speed: at 30 m/s the ball rises 900 /
 * 19.6 ≈ 45.9 m and lands after 60 / 9.8 ≈ 6.1 s, inside 48 and 6.5. A wider slider range needs a
 * larger window.
 */
export const PRIMERAS: Hojas = {
  'primera-hoja': () =>
    hoja(
      'La primera hoja',
      cabeza(
        '¿A qué altura llega una pelota?',
        'Haz clic en cualquier sitio vacío y escribe. «:=» define, «=» enseña el resultado y una unidad detrás lo convierte. Todo lo que está más abajo se recalcula solo.',
      ),
      { type: 'slider', x: 48, y: 190, name: 'v_0', value: 15, min: 5, max: 30, step: 1, unit: 'm/s' },
      f(470, 190, 'g := 9.8"m/s^2"'),
      f(48, 258, 'h_max := {v_0^2}/{2*g} ='),
      f(300, 258, 't_vuelo := {2*v_0}/{g} ='),
      f(550, 258, 'h_max = "cm"'),
      grafica([48, 340, 700, 260], [0, 6.5, 0, 48], [fx('valor(v_0)*x - valor(g)*x^2/2')], {
        xlab: 't (s)',
        ylab: 'altura (m)',
        leyenda: false,
      }),
      texto(
        48,
        620,
        '<b>Prueba</b> a mover v₀, a escribir g := 1,62 m/s² para jugar en la Luna, o a sumar h_max + t_vuelo: la hoja avisa de que son cosas distintas.',
      ),
    ),

  // The sliders start at 54 g and 60 cm³, so the density is 0.9 g/cm³ and the comparison with 1
  // holds at first.
  guia: () =>
    hoja(
      'Guía de clase',
      cabeza(
        'La densidad: ¿flota o se hunde?',
        'Una guía para entregar: cuadros de colores, fórmulas que se calculan y un sitio para responder. Cambia el tema y tienes la tuya.',
      ),
      {
        ...texto(
          48,
          190,
          'La densidad dice cuánta masa cabe en cada centímetro cúbico. Un cuerpo flota en el agua si la suya es menor que 1 g/cm³.',
        ),
        ...cuadro('definicion', 'Densidad'),
      },
      { type: 'slider', x: 48, y: 330, name: 'm_1', value: 54, min: 1, max: 200, step: 1, unit: 'g' },
      { type: 'slider', x: 48, y: 390, name: 'V_1', value: 60, min: 1, max: 200, step: 1, unit: 'cm^3' },
      f(470, 400, '\\rho_1 := {m_1}/{V_1} = "g/cm^3"'),
      f(470, 470, '\\rho_1 < 1"g/cm^3" ='),
      {
        ...texto(48, 540, 'Un cubo de 3 cm de lado pesa 73 g. ¿Cuál es su densidad? ¿De qué metal puede ser?'),
        ...cuadro('ejercicio', 'Ahora tú'),
      },
      f(48, 670, '{73"g"}/{(3"cm")^3} = "g/cm^3"'),
      {
        ...texto(
          48,
          750,
          'Son 2,7 g/cm³: aluminio. «Exportar» → «Taller para repartir» deja aquí, y en cada resultado, el sitio para responder.',
        ),
        ...cuadro('solucion', ''),
      },
    ),

  superpoderes: () =>
    hoja(
      'Superpoderes de la v1.116',
      cabeza(
        'Superpoderes de la v1.116',
        'Cada fórmula se resuelve sola. Los resultados con letras llevan dos botones: «Pasos» dice cómo se llegó, y «Gráfica» los dibuja en un sitio libre. Cambia los números.',
      ),
      superpoderes(),
    ),
};
