import type { Palabras } from './tipos';

export const PARTE_1: Readonly<Record<number, Palabras>> = {
  1: [
    'fa-solid fa-hand',
    'Bienvenido a Torvaly: una hoja de papel en la que puede escribir, calcular, dibujar y enseñar.',
    'Se abre como cualquier página, y enseguida tiene delante el papel, con sus herramientas alrededor.',
    'Sirve en la clase de matemáticas, de física y de química, siempre con las mismas herramientas.',
    'Lo mejor es que está viva: usted cambia un dato, la hoja recalcula lo que depende de él, y la clase lo ve enseguida.',
  ],
  2: [
    'fa-solid fa-download',
    'Para empezar no hace falta comprar nada ni crear una cuenta: se abre en el navegador.',
    'Funciona igual en un computador, en una tableta y en un teléfono.',
    'Con la orden Instalar aplicación, del navegador, queda entre sus programas como uno más.',
    'Después abre también sin red: en un salón sin internet, o de viaje.',
    'Lo que usted escribe se guarda en su propio equipo, no en un servidor.',
    'Solo tres cosas piden conexión: el álgebra exacta y las celdas de Python, una vez; y las páginas web, siempre. Prepárelas antes de la clase.',
  ],
  3: [
    'fa-solid fa-display',
    'La pantalla tiene cinco partes. Conocerlas toma un minuto, y después todo se encuentra.',
    'Arriba está la cinta, con sus pestañas: Inicio, Diseño, Matemáticas. Cada una trae sus botones.',
    'En el centro está el papel: haga clic donde quiera, escriba, y la hoja calcula.',
    'A la derecha, el panel muestra las variables de la hoja, o un teclado de símbolos.',
    'En la barra de arriba están guardar, deshacer, el tema oscuro y la ayuda.',
    'Y abajo, la línea de estado le dice que su trabajo ya está guardado.',
  ],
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
    'Un detalle: el decimal se escribe con punto, o con coma, como usted prefiera. La hoja responde siempre con coma.',
  ],
  5: [
    'fa-solid fa-bolt',
    'Una hoja reactiva responde sola. Mire la masa: cambie cinco por diez kilogramos.',
    'La hoja recalcula la fuerza en ese instante, sin pulsar nada más.',
    'Cada fórmula sabe de qué depende: de la masa y de la aceleración sale la fuerza.',
    'Siga hacia abajo: escriba el trabajo, con la fuerza de arriba, y también responde enseguida.',
  ],
  6: [
    'fa-solid fa-ruler',
    'Las unidades no son adorno: aquí se comprueban siempre, y se convierten solas cuando usted lo necesita.',
    {
      t: 'Escriba una velocidad, 72 km/h, y después del igual la unidad en que la quiere: son 20 m/s.',
      v: 'Escriba una velocidad, setenta y dos kilómetros por hora, y después del igual la unidad en que la quiere: son veinte metros por segundo.',
    },
    {
      t: 'Al multiplicar, también se multiplican las unidades: kg·m/s² se pliega en N, la unidad de fuerza.',
      v: 'Al multiplicar, también se multiplican las unidades: kilogramo por metro sobre segundo al cuadrado se pliega en newton, la unidad de fuerza.',
    },
    {
      t: 'Si usted suma 3 m con 5 s, la hoja no inventa un número: le dice que una longitud y un tiempo no se suman.',
      v: 'Si usted suma tres metros con cinco segundos, la hoja no inventa un número: le dice que una longitud y un tiempo no se suman.',
    },
    {
      t: 'Pida 25 °C en K: son 298,15 K. Abra la pestaña Unidades: trae los prefijos, y más de mil unidades ordenadas por tema.',
      v: 'Pida veinticinco grados Celsius en kelvin: son doscientos noventa y ocho coma quince kelvin. Abra la pestaña Unidades: trae los prefijos, y más de mil unidades ordenadas por tema.',
    },
  ],
  7: [
    'fa-solid fa-book-open',
    'Los valores que se buscan al final del libro ya están en la hoja, con sus unidades.',
    'La pestaña Constantes los reúne por campos. Estas son las universales: cada una con su símbolo, su nombre y su valor.',
    'Y estas, las de la Tierra y el cielo. Hay también de calor, de electricidad, de partículas y de otros campos.',
    'Escriba una hache y el signo igual. Si nadie definió otra, la hoja entiende la constante de Planck. Una i al lado le avisa: púlsela.',
    {
      t: 'Con g_0 sale la gravedad normal. Y si no recuerda el símbolo, el buscador la encuentra por su nombre.',
      v: 'Con ge sub cero sale la gravedad normal. Y si no recuerda el símbolo, el buscador la encuentra por su nombre.',
    },
  ],
  8: [
    'fa-solid fa-chart-line',
    {
      t: 'Para ver una función, escríbala como en el cuaderno: f(x) := x² − 3·x + 2.',
      v: 'Para ver una función, escríbala como en el cuaderno: efe de equis es igual a equis al cuadrado, menos tres equis, más dos.',
    },
    'Pulse el botón Gráfica y escriba allí su nombre: aparece la curva, con los ejes y sus números.',
    'En los tres puntos de la curva, pida los puntos notables: se marcan los cortes con el eje horizontal, y el punto más bajo.',
    'Ahora cambie la fórmula: donde decía más dos, escriba menos cuatro. La curva la sigue.',
  ],
  9: [
    'fa-solid fa-gauge',
    'Con un deslizador, un número se vuelve algo que se mueve con la mano. Está en la pestaña Inicio. Aquí es el ángulo de un lanzamiento.',
    'Arrástrelo: la trayectoria cambia con él, y el alcance también. A cuarenta y cinco grados llega más lejos.',
    'Controles, con Añadir, trae más: una perilla, un interruptor, una lista y un plano de dos direcciones. Todos son variables de la hoja.',
    'Y el botón de reproducir hace correr el tiempo: el proyectil vuela como en la realidad, segundo a segundo.',
  ],
};
