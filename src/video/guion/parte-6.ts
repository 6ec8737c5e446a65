/*
 * Contains the Spanish wording of lessons 36 to 41, on working with the sheet itself: writing
 * text, drawing, importing, presenting in class, saving and exporting, and adjusting the layout. A
 * lesson number leads to an array that starts with icon classes and continues with sentences in
 * teaching order. Only the last sentence of lesson 36 is an object: its t shows the characters $
 * and F7, while its v writes them as signos de dólar and efe siete. Code that walks these arrays
 * therefore has to accept both strings and objects after position 0.
 */
import type { Palabras } from './tipos';

/**
 * Steps inside a lesson rely on earlier ones. In lesson 36 the live value is placed in the
 * sentence before the mass becomes ten kilograms, because otherwise there would be no result in
 * the text to change. In lesson 37 the compass is opened to three centimetres before it draws, so
 * the circle has a radius of 3 cm and a diameter of 6. Counts such as the nine exports in lesson
 * 40 are fixed prose, not computed, and need editing by hand when the program changes. Integer
 * keys enumerate in ascending order, so moving entries around does not change iteration;
 * renumbering does.
 */
export const PARTE_6: Readonly<Record<number, Palabras>> = {
  36: [
    'fa-solid fa-font',
    'El botón Texto escribe junto a los cálculos: un título, una frase con su fórmula, una lista y después una tabla, en una sola región de la hoja.',
    'La pestaña Texto trae la letra con su color, el párrafo y sus estilos, insertar fórmulas y tablas, buscar y corregir, y la caja con sus columnas.',
    'Escriba una frase, y pulse Valor vivo. Elija la fuerza: su resultado queda dentro del texto.',
    'Cambie la masa a diez kilogramos. La fuerza se calcula otra vez, y la frase cambia con ella.',
    {
      t: 'Entre signos $ se escribe una fórmula. Y con F7 se revisa la ortografía: elija la palabra buena, y pulse Cambiar.',
      v: 'Entre signos de dólar se escribe una fórmula. Y con efe siete se revisa la ortografía: elija la palabra buena, y pulse Cambiar.',
    },
  ],
  37: [
    'fa-solid fa-ruler-combined',
    'El botón Dibujo abre un papel: con el lápiz traza a mano, con la pluma hace arcos, y quita con el borrador; añada figuras, una estrella, o emojis de ciencia.',
    'Aquí están la regla, el transportador, la escuadra, el cartabón y el compás, a tamaño real: un centímetro en la regla es un centímetro en la página impresa.',
    'Abra el compás hasta tres centímetros: se arrastra la flecha doble. Pulse su botón redondo, y traza la circunferencia completa.',
    'Ponga el transportador en el vértice y lea el ángulo: cincuenta grados. Con el lápiz, el arco queda en el papel.',
    'La biblioteca de física trae piezas ya hechas: resorte, bloque, plano inclinado, polea, pila, y también lentes, y además espejos, con los que arma un problema.',
  ],
  38: [
    'fa-solid fa-file-import',
    'Suelte un PDF en la hoja. Elija las páginas que le sirven, y llegan como imágenes.',
    '¿Solo quiere la gráfica? Recórtela antes de traerla.',
    'Un documento de Word llega con su texto, sus tablas y sus ecuaciones, y con ellas puede seguir calculando.',
    'GeoGebra y las páginas web también caben en la hoja. Solo ellas necesitan conexión, y su tarjeta lo avisa.',
  ],
  39: [
    'fa-solid fa-chalkboard-user',
    'En modo clase la hoja llena la pantalla. Con las flechas va de una fórmula a la siguiente.',
    'Enfoque una fórmula, y lo demás se apaga. Ponga a correr el reloj, y todos ven cuánto tiempo ha pasado.',
    'El láser señala, y su rastro se borra solo. El resaltador marca cada renglón con un color, y también desaparece.',
    'Para repartir la hoja, muestre su código. El estudiante apunta con la cámara del teléfono, y la hoja se abre allí mismo.',
  ],
  40: [
    'fa-solid fa-file-export',
    'Pulse Guardar: la hoja queda en un archivo suyo. Mientras tanto, cada cambio se guarda solo en este equipo.',
    'El mismo archivo se abre en otro computador, en una tableta o en un celular.',
    'Exportar ofrece nueve salidas: un PDF igual a la hoja, una imagen, una página web, y otras más.',
    'El taller para repartir trae la hoja sin respuestas, con una raya para escribir. La versión resuelta es para usted, y sirve para corregir.',
  ],
  41: [
    'fa-solid fa-sliders',
    'Haga suyo el programa. Empiece por el papel: carta, oficio o A cuatro.',
    'Ponga dos paneles en el mismo lado, o saque uno a su propia ventana.',
    'Papel liso para texto, cuadriculado, el usual, rayado de líneas, puntos de apoyo, isométrico, de cubos, milimetrado, ingeniería o polar, con círculos y ángulos.',
    'Acerque la hoja para que se lea desde el fondo del salón, o aléjela para ver la página entera.',
    'De noche, el tema oscuro cansa menos. Y este video se hace pequeño, para seguirlo mientras practica.',
    'Añada un encabezado, y haga doble clic para escribir en él. Con negrita y color, ya parece una guía de estudio.',
  ],
};
