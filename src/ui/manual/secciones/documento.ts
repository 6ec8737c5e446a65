import { VIDEO_PARTES } from '../../../datos/partes-video';
import { aparte, c, capitulo, clave, demo, ejemplo, k, tabla, tambien, ver, video } from './piezas';

/** Chapters are numbered through all parts. */
function capitulosDelVideo(): string {
  let n = 0;
  const partes = VIDEO_PARTES.map(
    ({ nombre, capitulos }) =>
      `<h3>${nombre}</h3><ol start="${n + 1}">${capitulos.map((t) => `<li>${video(++n, t)}</li>`).join('')}</ol>`,
  );
  return partes.join('');
}

export const DOCUMENTO = [
  ...capitulo(
    'Textos, datos y programas',
    [
      'textos',
      'fa-font',
      'Textos con fórmulas vivas',
      `<p><b>Inicio → Texto</b>. La pestaña <b>Texto</b> tiene letra, negrita, cursiva, color, listas, alineación, columnas y tablas. ${k('F7')} revisa la ortografía.</p>
      <p><b>Valor vivo</b> mete en la frase el resultado de la hoja: «el carro frena en 25 m», y el 25 cambia cuando cambia la cuenta.</p>
      <p><b>Cuadro</b> da marcos de definición, teorema, ejercicio o aviso, con su numeración.</p>
      <p>Para un comentario a una fórmula, pon un texto a su lado.</p>
      <p>${ejemplo('guia', 'Una guía de clase')} · ${video(36, 'video')}</p>${tambien('subrayar fuente tipografía viñetas corrector faltas acentos párrafo taller examen')}`,
    ],
    [
      'tablas',
      'fa-table',
      'Tablas y hojas de cálculo',
      `<ul><li><b>Tabla</b>: los valores de una función para una lista de x.</li><li><b>Hoja de cálculo</b>: celdas con fórmulas, ${c('=9,8*A2')}, formatos y gráficos. Abre y guarda archivos de Excel.</li></ul>
      <p>Con el botón derecho sobre unas celdas se <b>enlazan</b> con un nombre, y las fórmulas de la hoja pueden usarlas.</p>
      <p>${ejemplo('hojacalc', 'Caída libre')} · ${ejemplo('graficos', 'gráficos de notas')} · ${video(15, 'video')}</p>${tambien('filas columnas casillas')}`,
    ],
    [
      'estadistica',
      'fa-chart-column',
      'Estadística',
      `${demo('d := [3; 4; 4; 5; 9]', 'mean(d) =', 'median(d) =', 'std(d) =', 'frecuencias(d) =')}
      <p>Sirven también en español: media, mediana, desviacion, cuartil. Para un ajuste de curvas, el laboratorio <b>Regresión</b>.</p>
      <p>${ejemplo('notas', 'Las notas de un curso')} · ${ejemplo('lab-regresion', 'regresión')} · ${video(26, 'video')}</p>${tambien('promedio desviación estándar')}`,
    ],
    [
      'programas',
      'fa-diagram-project',
      'Programas con bloques',
      `<p><b>Inicio → Programa</b>. Cada tarjeta es un paso: si, devolver, o un ciclo, como repetir, para y mientras. La <b>traza</b> enseña lo que vale cada variable en cada vuelta.</p>
      <p>Lo que el programa devuelve es una función más de la hoja. Se ve también como diagrama de flujo y como Python.</p>
      <p>${ejemplo('programas', 'Series y métodos numéricos')} · ${ejemplo('comentados-graficas', 'once programas explicados')}</p>${tambien('bucle algoritmo pseudocódigo programación condicional')}`,
    ],
    [
      'python',
      'fa-code',
      'Python',
      `<p><b>Inicio → Código</b> pone una celda con NumPy, SciPy y SymPy, sin instalar nada. Recibe los valores definidos por encima, y lo que deje en ${c('resultado')} lo usan las fórmulas de abajo.</p>
      ${aparte('Al abrir una hoja de otra persona, su código no se ejecuta solo: se ve lo que dio la última vez, hasta que pulses ▶.')}
      <p>${ejemplo('python', 'Una distancia por integración')} · ${video(17, 'video')}</p>`,
    ],
  ),
  ...capitulo(
    'Guardar, imprimir y dar clase',
    [
      'guardar',
      'fa-floppy-disk',
      'Guardar y recuperar',
      `<p>${k('Ctrl', 'S')} guarda la hoja en un archivo <b>.torv</b>; ${k('Ctrl', 'O')} la abre. Además se guarda sola en este equipo cada pocos segundos.</p>
      ${clave('¿Se cerró el navegador? Vuelve a abrir el programa: la bienvenida ofrece seguir donde estabas.')}
      <p>Las demás hojas que se guardaron solas están en ${k('Ctrl', 'O')}, <b>Hojas autoguardadas</b>.</p>
      ${aparte('Lo autoguardado vive en este navegador. Para llevar la hoja a otro equipo, o tenerla segura, guárdala en un archivo.')}
      <p>Para cambiar el nombre de la hoja, escribe en su título, arriba.</p>${tambien('renombrar copia de seguridad respaldo versión anterior perdí descargar')}`,
    ],
    [
      'imprimir',
      'fa-print',
      'Imprimir y exportar',
      `<p>${k('Ctrl', 'P')} imprime la hoja como se ve, sin barras ni botones. En la ventana de impresión puedes elegir «Guardar como PDF».</p>
      <p><b>Exportar</b>, en la barra de arriba, reúne los demás formatos, entre ellos una página web y LaTeX.</p>
      <p>En el papel nada que quepa en una página sale cortado entre dos. <b>Diseño → Encajar</b> lo coloca así también en la pantalla.</p>
      <p>Cada línea que cruza la hoja es un salto de página. Para empezar una página nueva, baja lo que siga por debajo de la línea.</p><p>${video(40, 'Verlo en el video')}.</p>${tambien('descargar impresora markdown')}`,
    ],
    [
      'pagina',
      'fa-file-lines',
      'Página, fondo, encabezado y pie',
      `<p>La pestaña <b>Diseño</b> elige el tamaño (carta, oficio, A4…), si va vertical u horizontal, los márgenes, el fondo (cuadriculado, milimetrado, isométrico…) y un encabezado con logo, título y número de página.</p><p>${ejemplo('comentados-calculo', 'Una hoja con portada y encabezado')} · ${video(59, 'video')}</p>${tambien('margen apaisada numerar papel')}`,
    ],
    [
      'importar',
      'fa-file-import',
      'Traer lo que ya tienes',
      `<p>Arrastra a la hoja un documento de Word, un PDF, una imagen o foto, o un archivo de Excel, o usa los botones de <b>Inicio</b>. Las ecuaciones de Word llegan como fórmulas que calculan.</p><p>También se pegan con ${k('Ctrl', 'V')}. <b>Inicio → Web</b> pone dentro de la hoja una página, un video de YouTube o una simulación. ${video(38, 'Verlo en el video')}.</p>`,
    ],
    [
      'clase',
      'fa-chalkboard-user',
      'En clase',
      `<p>${k('F5')} proyecta la hoja región por región, sin barras.${tambien('proyector presentación diapositivas exponer')}</p>${tabla(
        ['Tecla', 'Hace'],
        [`${k('→')} o ${k('Espacio')}`, 'siguiente'],
        [k('←'), 'anterior'],
        [k('F'), 'deja sola la región actual'],
        [`${k('L')} · ${k('M')}`, 'láser · resaltador'],
        [k('T'), 'cronómetro'],
        [k('Esc'), 'sale y deja la hoja como estaba'],
      )}<p>${video(39, 'Verlo en el video')}.</p>`,
    ],
    [
      'compartir',
      'fa-share-nodes',
      'Compartir con un enlace',
      `<p>${k('Ctrl', 'Mayús', 'L')} hace un enlace que lleva dentro la hoja entera, y un código QR para proyectarlo. Quien lo abre recibe su propia copia.</p>${aparte('La hoja viaja en el enlace: no queda en ningún servidor. Las muy grandes, mejor en un archivo.')}${tambien('enviar correo whatsapp estudiantes alumnos')}`,
    ],
    [
      'sin-red',
      'fa-wifi',
      'Sin internet',
      `<p>Todo funciona sin conexión, menos lo que se trae de fuera: páginas web, GeoGebra y paquetes extra de Python. <b>Ayuda → Preparar para clase sin conexión</b> guarda en el equipo lo que haga falta, como el motor de álgebra, Python y sus paquetes.</p><p>${video(46, 'Verlo en el video')}.</p>`,
    ],
    [
      'privacidad',
      'fa-lock',
      'Tus hojas son tuyas',
      '<p>No hay cuenta ni servidor: las hojas se quedan en este equipo y nadie sabe qué escribes. Las hojas no llevan contraseña: quien use este equipo puede abrirlas. Si borras los datos del navegador, borras también lo autoguardado; los archivos .torv no se tocan.</p><p><b>Ayuda → Torvaly</b> dice la versión y las licencias del programa.</p>',
    ],
    [
      'video',
      'fa-film',
      'El video tutorial',
      () =>
        `<p>El programa en movimiento, narrado con voz. ${`<a href="#" data-man-video="">Seguir donde lo dejaste</a>`}, o ir a un capítulo:</p>${capitulosDelVideo()}<p>¿Prefieres tocar? ${ver('ejemplos', 'Las hojas de ejemplo')}.</p>`,
    ],
  ),
];
