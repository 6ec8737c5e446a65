/*
 * Holds the Spanish wording of lessons 10 to 18, which walk through a maths worksheet program from
 * solving equations to finding commands. Nothing runs beyond building one object: a reader looks
 * up a lesson number and gets an ordered array. Position 0 is a string of Font Awesome classes,
 * and the positions after it are sentences to be taken in order. Most sentences are plain strings,
 * but three in lesson 12 are objects whose t keeps symbols such as v_0 and whose v puts the same
 * sentence in words. The type import is erased at compile time, so no other module is loaded.
 */
import type { Palabras } from './tipos';

/**
 * Keep the icon first, since dropping it would move a sentence into position 0, and edit both
 * forms of a pair together. Lesson 17 needs the fa-brands prefix because the Python logo belongs
 * to the brands set, not the solid one. Figures depend on each other: in lesson 13 the first two
 * kilometres cost 5000 and each further one 1200, so six cost 5000 + 4 × 1200 = 9800. In lesson
 * 12, v = v_0 + a·t gives t = (v − v_0) / a, which is why the text excludes a = 0. Lesson 16
 * announces seven scene kinds and names seven.
 */
export const PARTE_2: Readonly<Record<number, Palabras>> = {
  10: [
    'fa-solid fa-equals',
    'Para resolver una ecuación, en Matemáticas pulse Resolver: escriba lo dado, y después la letra que se busca.',
    'Pulse el botón Resolver. Esta ecuación tiene dos soluciones: equis igual a dos, y equis igual a tres.',
    'En Publicar puede darles un nombre, y entonces sirven en las fórmulas de más abajo.',
    'Abra los pasos: identifica los coeficientes, halla con ellos el discriminante, y usa la fórmula general. También comprueba cada solución.',
    'Así un estudiante revisa su propio trabajo, y ve en qué paso se apartó.',
  ],
  11: [
    'fa-solid fa-wand-magic-sparkles',
    'Una fórmula que termina en igual da un número. Si termina en flecha, la hoja razona, y da el valor exacto.',
    'Con fracciones pasa lo mismo: la flecha no las convierte en decimales.',
    'La orden factor escribe un polinomio como producto, y así se leen sus ceros.',
    'Derivada e integral se escriben con su nombre. Sin límites, la integral trae su constante; con límites, da el área exacta.',
    'Las demás órdenes se buscan por su nombre: cada una trae un ejemplo, que se inserta con un clic.',
    'Recuerde: igual calcula, flecha razona.',
  ],
  12: [
    'fa-solid fa-shoe-prints',
    {
      t: 'En física se despeja todos los días. En el Resolver abra Operaciones; en Ecuaciones y sistemas, elija Despejar paso a paso. Escriba v = v_0 + a·t, y la letra t.',
      v: 'En física se despeja todos los días. En el Resolver abra Operaciones; en Ecuaciones y sistemas, elija Despejar paso a paso. Escriba la fórmula de la velocidad, y la letra te.',
    },
    {
      t: 'Sale la fórmula para t. ¿Cómo? Primero se resta v_0 en los dos lados, y a la derecha desaparece.',
      v: 'Sale la fórmula para te. ¿Cómo? Primero se resta uve sub cero en los dos lados, y a la derecha desaparece.',
    },
    {
      t: 'Después se dividen los dos lados entre a, que se simplifica. Queda t, siempre que a no sea cero.',
      v: 'Después se dividen los dos lados entre la aceleración, que se simplifica. Queda te, siempre que la aceleración no sea cero.',
    },
    'La hoja escribe los mismos pasos: qué resta, y entre qué divide. Compruébelo: si cambia esa letra por su fórmula, la igualdad se cumple.',
    'También calcula con los datos. Aquí salen dos tiempos: uno positivo, y uno negativo, que no tiene sentido en este problema.',
  ],
  13: [
    'fa-solid fa-stairs',
    'El botón A trozos pone una función de muestra, con su gráfica, y una ventana para cambiarla. Aquí será la tarifa de un taxi, con una regla en cada tramo.',
    'Los primeros dos kilómetros cuestan cinco mil pesos. Después, se suman mil doscientos por cada uno. El tercer tramo se quita.',
    'La gráfica muestra los dos tramos, y el punto donde cambia la regla.',
    'Y se usa como cualquier función: seis kilómetros cuestan nueve mil ochocientos pesos.',
  ],
  14: [
    'fa-solid fa-table-cells',
    'Pulse Matriz editable, y llene sus casillas. Con más y menos crece o se acorta. Debajo salen el determinante, la traza y el rango.',
    'La matriz tiene nombre, y sirve en cualquier fórmula: aquí, su determinante, que es menos dos.',
    'Un sistema de tres ecuaciones cabe en una matriz ampliada. La hoja dice de qué clase es: compatible determinado, con una sola solución.',
    'La solución es: uno, dos y tres. La hoja puede escribirla con todos los pasos.',
  ],
  15: [
    'fa-solid fa-table',
    'Una tabla de valores se hace sola: diga la función, desde dónde, hasta dónde, y de cuánto en cuánto.',
    'Para datos medidos está la hoja de cálculo: abre y guarda archivos de Excel, de LibreOffice, y de texto con comas.',
    'Con el botón enlazar, una columna se vuelve variable de la hoja: desde ese momento sirve en las fórmulas y en las gráficas.',
    'Con el botón gráfico, los datos se ven. Pida la línea de tendencia, y aparece la ley que los une, con la calidad del ajuste.',
  ],
  16: [
    'fa-solid fa-cube',
    'Algunas cosas solo se entienden en el espacio. Con el botón Gráfica tres D tiene una escena lista.',
    'Escriba la altura como función de equis y de ye, y la superficie se levanta. Arrástrela con el ratón para verla por todos los lados.',
    'Hay siete clases: superficies, superficies paramétricas, curvas, campos, nubes de puntos, sólidos de revolución, y cortes por un plano.',
    'El motor que las dibuja llega la primera vez que se usa, con conexión. Después funciona sin ella, y en el programa de Android ya viene dentro.',
    'Este es un sólido de revolución: una curva que gira alrededor de un eje. Su volumen es ocho pi.',
  ],
  17: [
    'fa-brands fa-python',
    'Quien programa puede escribir Python dentro de la hoja. El botón es Código, y se ejecuta con Control y Enter.',
    'El editor conoce las variables de la hoja, con su valor. Y lo que el código deja en resultado vuelve a la hoja.',
    'Para empezar sin escribir código están los programas de bloques: si, para, mientras, repetir. Se arrastran, y encajan.',
    'El mismo programa se ve como diagrama de flujo, y también como texto de Python: así se aprende a leer uno en el otro.',
  ],
  18: [
    'fa-solid fa-magnifying-glass',
    'Nadie recuerda dónde está cada botón. Por eso hay dos maneras de encontrar: el buscador, y los paneles.',
    'Pulse Control y la letra ka, y escriba lo que quiere hacer, con sus palabras. La orden se ejecuta con Enter.',
    'A la derecha están los paneles: variables, símbolos, materiales y otros. Los tres puntos abren los que no se ven.',
    'El teclado tiene hojas para números, funciones, cálculo, letras griegas, unidades y constantes. Cada tecla escribe donde está el cursor.',
    'El panel de materiales trae sus propiedades: densidad, calor específico, y muchas más.',
    'Un ejemplo: esta pieza tiene cierta densidad. Ordene la tabla, y compare: no es de hierro macizo, ni de aluminio.',
  ],
};
