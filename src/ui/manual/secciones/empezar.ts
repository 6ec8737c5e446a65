/*
 * Holds the opening chapter of the manual as HTML text that is put together once, when the module
 * loads. Each section is a tuple of id, icon, title and body, which capitulo turns into the
 * objects that the section list joins with the other chapters. The helpers carry the behaviour:
 * demo, tabla, clave and aparte give the layout, while ejemplo, ver and video write links with
 * data attributes that the manual's window reads on a click. Words passed to tambien reach the
 * search text, but their hidden nodes are taken out of the article before it is shown.
 */
import { aparte, c, capitulo, clave, demo, ejemplo, k, tabla, tambien, ver, video } from './piezas';

/**
 * The order of the tuples is the reading order, and the first one, inicio, is where the manual
 * opens when no known section is asked for. Ids are link targets: ver('inicio') below and
 * ver('reactiva') in the formulas chapter find their section by this exact text, so rename both
 * ends together. Cells and paragraphs go in as raw HTML, so a literal < has to pass through c or
 * demo. Sample answers are typed by hand: 72 km/h is 20 m/s, times 5 s gives 100 m. So are the 169
 * examples and the six sheets.
 */
export const EMPEZAR = capitulo(
  'Empezar',
  [
    'inicio',
    'fa-seedling',
    'Tu primera fórmula',
    `<p>Haz clic en cualquier sitio vacío del papel y escribe. No hay que elegir nada antes.</p>
    ${demo('v := 72 km/h', 't := 5 s', 'v · t =')}
    <p>La última línea contesta <b>100 m</b>. Cambia el 72 por un 90 y la respuesta cambia sola.</p>
    ${clave(`${c(':=')} define. ${c('=')} pide el resultado. ${c('→')} lo pide con letras, exacto.`)}
    <p>${k('Intro')} baja a la línea siguiente. Una fórmula se arrastra por su borde y se borra con ${k('Supr')}.</p>
    <p>${ejemplo('primera-hoja', 'Abre la primera hoja de ejemplo')} o mira ${video(4, 'el capítulo del video')}.</p>${tambien('calculadora operación cuenta')}`,
  ],
  [
    'reactiva',
    'fa-arrows-rotate',
    'Todo se recalcula, de arriba abajo',
    `<p>La hoja se lee como un libro: de arriba abajo y, en un mismo renglón, de izquierda a derecha. Una definición vale para todo lo que está <b>después</b>.</p>
    ${demo('r := 3 cm', 'A := π·r^2 =', 'r := 5 cm', 'π·r^2 =')}
    <p>Las dos áreas son distintas, porque r cambió en medio.</p>
    ${aparte('Si una fórmula dice que un nombre «todavía no tiene un valor», mira si su definición quedó más abajo. Arrástrala hacia arriba y se arregla.')}
    <p>El panel <b>Variables</b>, a la derecha, reúne todos los nombres con su valor.</p>`,
  ],
  [
    'editar',
    'fa-arrows-up-down-left-right',
    'Mover, copiar, borrar y deshacer',
    `<p>Todo lo que hay en la hoja, una fórmula, un texto o una gráfica, se maneja igual. Se elige con un clic; varias a la vez, arrastrando desde un sitio vacío o con ${k('Mayús')}.</p>
    ${tabla(
      ['Para', 'Haz esto'],
      ['mover', 'arrastra su borde, o usa las flechas'],
      ['copiar y pegar', `${k('Ctrl', 'C')} y ${k('Ctrl', 'V')}; cortar es ${k('Ctrl', 'X')}`],
      ['duplicar', k('Ctrl', 'D')],
      ['seleccionar todo', k('Ctrl', 'A')],
      ['borrar o eliminar', k('Supr')],
      ['bloquear, para que no se mueva sin querer', k('Ctrl', 'L')],
      ['deshacer y rehacer', `${k('Ctrl', 'Z')} y ${k('Ctrl', 'Y')}`],
      ['cambiar color, tamaño o fondo', 'clic derecho, <b>Aspecto</b>'],
      ['alinear, centrar o repartir varias', 'clic derecho, <b>Alinear</b> o <b>Distribuir</b>'],
      ['poner una delante o detrás de otra', 'clic derecho, <b>Capas</b>'],
    )}
    <p>El clic derecho, o mantener el dedo, abre el menú de cada cosa con todo lo que se le puede hacer. ${k('Ctrl', 'N')} empieza una hoja nueva.</p>${tambien('nueva hoja agrupar ordenar superponer')}`,
  ],
  [
    'pantalla',
    'fa-window-maximize',
    'La pantalla',
    `<ul><li><b>Arriba</b>, la cinta: cada pestaña reúne lo de una materia. Con ${k('Ctrl', 'K')} se busca cualquier cosa por su nombre.</li>
    <li><b>A la derecha</b>, los paneles: símbolos, plantillas, fórmulas, variables, capas, instrumentos.</li>
    <li><b>Abajo</b>, el zoom, las páginas y si la hoja está guardada.</li></ul>
    <p>Para una pantalla más tranquila, <b>Ver → Cinta simple</b> deja solo lo de cada día, y <b>Ver → Tema</b> cambia del tema claro al tema oscuro. <b>Ver → Paneles</b> sirve para ocultar los de la derecha, y ${k('F11')} pone el programa a pantalla completa.</p>
    <p>El idioma del programa es el español. Las letras de toda la hoja se ven más grandes con el zoom.</p>
    <p>${video(3, 'Ver la pantalla en el video')}.</p>${tambien('modo oscuro noche apariencia menú barra inglés letra más grande agrandar')}`,
  ],
  [
    'buscar',
    'fa-magnifying-glass',
    'Encontrar cualquier cosa',
    `<p>${k('Ctrl', 'K')} abre el buscador, para buscar en todo el programa. Escribe lo que quieres con tus palabras: el nombre de un botón, un tema, una fórmula. Encuentra botones, funciones, laboratorios, símbolos, ejemplos y páginas de este manual.</p>
    <p>Para un texto de tu hoja, ${k('Ctrl', 'F')}; ${k('Ctrl', 'H')} sirve para reemplazar.</p>`,
  ],
  [
    'teclas',
    'fa-keyboard',
    'Teclas que ahorran tiempo',
    tabla(
      ['Tecla', 'Hace'],
      [k('Intro'), 'sigue en la línea de abajo'],
      [k('Ctrl', 'K'), 'busca cualquier orden'],
      [`${k('Ctrl', 'Z')} · ${k('Ctrl', 'Y')}`, 'deshace y rehace'],
      [k('Ctrl', 'D'), 'duplica lo elegido'],
      [k('Ctrl', 'S'), 'guarda'],
      ['Flechas', 'mueven lo elegido; con Mayús, a saltos'],
      [k('Tabulador'), 'pasa a la región siguiente'],
      [k('Ctrl', 'L'), 'bloquea una región para que no se mueva'],
      [`${k('Ctrl')} y la rueda`, 'acerca y aleja'],
      [k('F1'), 'abre este manual'],
    ) + tambien('atajos combinaciones'),
  ],
  [
    'dedos',
    'fa-hand-pointer',
    'En una tableta o un teléfono',
    `<ul><li>Toca el papel para escribir y una fórmula para cambiarla.</li><li>Mantén una región para llevarla; suéltala en su sitio y sale su menú.</li><li>Mantén el papel y arrastra para elegir varias.</li><li>Dos dedos acercan, alejan y mueven la hoja.</li><li>Mantén un botón para saber qué hace.</li></ul>
    <p>El teclado de fórmulas está en <b>Ver → Teclado</b>.</p>${tambien('celular móvil tablet ipad táctil pantalla lápiz')}`,
  ],
  [
    'ejemplos',
    'fa-layer-group',
    'Hojas de ejemplo',
    `<p><b>Ayuda → Ejemplos</b> abre hojas completas, listas para cambiar. Ninguna pisa tu trabajo: antes pregunta, y la hoja que tenías queda autoguardada. Para volver a ella, ${k('Ctrl', 'O')} y <b>Hojas autoguardadas</b>.</p>
    <p>Seis de ellas explican 169 ejemplos con su pregunta, su cuenta y lo que significa el resultado:</p>
    <ul><li>${ejemplo('comentados-numeros', 'Números, unidades, trigonometría y complejos')}</li><li>${ejemplo('comentados-algebra', 'Álgebra, ecuaciones y funciones')}</li><li>${ejemplo('comentados-calculo', 'Cálculo, vectores y circuitos')}</li><li>${ejemplo('comentados-edo', 'Ecuaciones diferenciales y Laplace')}</li><li>${ejemplo('comentados-lineal', 'Álgebra lineal, estadística y probabilidad')}</li><li>${ejemplo('comentados-graficas', 'Gráficas, controles y programas')}</li></ul>
    <p>El <b>Recetario</b>, al lado, trae recetas de una línea. ¿Todavía no has escrito nada? Empieza por ${ver('inicio', 'tu primera fórmula')}.</p>${tambien('plantillas muestras modelos problemas resueltos')}`,
  ],
);
