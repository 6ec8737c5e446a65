/*
 * Paints the ribbon shown while a text is chosen, as a painter that the window can use in place of
 * its usual ribbon. One cursor runs from left to right: lists, icons and pairs of buttons move it
 * on, and closing a group draws its name and sets the start of the next. Button and group
 * rectangles go into the window's record under their labels, so labels must stay unique.
 */
import { box } from '../kit/formas';
import { icono } from '../kit/iconos';
import type { Paleta } from '../kit/paletas';
import { ancho, txt } from '../kit/texto';
import type { PintaZona } from '../kit/tipos';
import { cierraGrupo } from '../kit/ventana';
import type { Caja, Lienzo } from '../tipos';

type Par = readonly [arriba: readonly [string, string], abajo: readonly [string, string]];

const ALTO = 15;
/**
 * With a height of 15 the rows cover 4 to 19 and 21 to 36.
 */
const [FILA_1, FILA_2] = [4, 21];

function lista(c: Lienzo, r: Caja, dice: string, P: Paleta, font?: string, activa = false): void {
  const [x, y, w, h] = r;
  box(c, ...r, { r: 3, fill: activa ? P.accentSoft : P.surface, stroke: activa ? P.accent : P.lineStrong, lw: 1 });
  // A list that shows a font is written in that font at normal weight. The 18 held back are 6
  // before the text and 12 for the arrow.
  txt(c, dice, x + 6, y + h / 2 + 0.5, { size: 8.5, w: font ? 400 : 500, font, color: P.ink, max: w - 18 });
  icono(c, 'fa-solid fa-chevron-down', x + w - 8, y + h / 2, 6, P.ink3);
}

/** The ribbon of a chosen text, with the font that it shows. */
export const cintaTexto =
  (familia: string, font?: string, abierta = false, pulsado?: string): PintaZona =>
  (c, [x0, y], P, z) => {
    let x = x0 + 8;
    // Start of the group being filled, while x is the next free place; closing a group needs both.
    let de = x;
    const boton = (dice: string, r: Caja): void => {
      z.cintaBoton[dice] = r;
    };
    const par = (dos: Par): void => {
      // The wider label decides for both: 16 go to the icon in front and 4 stay behind.
      const w = Math.max(...dos.map(([dice]) => ancho(c, dice, 8, 500))) + 20;
      for (const [i, [dice, ic]] of dos.entries()) {
        const by = y + (i ? FILA_2 : FILA_1);
        boton(dice, [x, by, w, ALTO]);
        const color = dice === pulsado ? P.accent : P.ink2;
        if (dice === pulsado) box(c, x, by, w, ALTO, { r: 3, fill: P.accentSoft, stroke: P.accent, lw: 1 });
        icono(c, ic, x + 8, by + 8, 9, color);
        txt(c, dice, x + 16, by + 8.5, { size: 8, w: 500, color });
      }
      x += w + 2;
    };
    const iconos = (nombres: readonly string[], desde: number): void => {
      // The icons stand in the lower row, 17 apart, below the lists; they move no cursor and leave
      // no rectangle.
      for (const [i, ic] of nombres.entries()) icono(c, `fa-solid fa-${ic}`, desde + 8 + 17 * i, y + 29, 9, P.ink2);
    };
    const cierra = (nombre: string): void => {
      // The 2 taken off are the gap that the last pair left behind it.
      z.grupo[nombre] = [de, y + 2, x - 2 - de, 46];
      x = cierraGrupo(c, nombre, de, y, x - 2 - de, P);
      de = x;
    };
    boton('Letra', [x, y + FILA_1, 98, ALTO]);
    lista(c, z.cintaBoton.Letra!, familia, P, font, abierta);
    lista(c, [x + 100, y + FILA_1, 42, ALTO], '17', P);
    iconos(['bold', 'italic', 'underline', 'strikethrough', 'superscript', 'subscript'], x);
    // The two lists end at 142, and 4 more separate them from the first pair.
    x += 146;
    par([
      ['Color', 'color'],
      ['Resaltado', 'resaltador'],
    ]);
    cierra('Letra');
    lista(c, [x, y + FILA_1, 90, ALTO], 'Estilo', P);
    iconos(['align-left', 'align-center', 'align-right', 'align-justify'], x);
    x += 94;
    for (const [nombre, pares] of GRUPOS) {
      for (const uno of pares) par(uno);
      cierra(nombre);
    }
    // cierraGrupo answers 4 past its rule, so this is the last rule itself.
    z.cintaFin = x - 4;
  };

/**
 * It may stand below the painter because it is read only when the painter runs, after the module
 * has loaded.
 */
const GRUPOS: readonly (readonly [nombre: string, pares: readonly Par[]])[] = [
  [
    'Párrafo',
    [
      [
        ['Listas', 'lista'],
        ['Caja', 'cuadro'],
      ],
    ],
  ],
  [
    'Insertar',
    [
      [
        ['Fórmula', 'matematica'],
        ['Valor vivo', 'deslizador'],
      ],
      [
        ['Tabla', 'tabla'],
        ['Símbolo', 'griego'],
      ],
    ],
  ],
  [
    'Buscar',
    [
      [
        ['Reemplazar', 'lupa'],
        ['Ortografía', 'ortografia'],
      ],
    ],
  ],
  [
    'Caja de texto',
    [
      [
        ['Columnas', 'columnas'],
        ['Limpiar', 'limpiar'],
      ],
      [
        ['Panel completo', 'paneles'],
        ['Convertir en cuadro', 'cuadro'],
      ],
    ],
  ],
];
