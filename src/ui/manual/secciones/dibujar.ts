import { Document } from '../../../core/documento';
import { escapaXml } from '../../../kits/dom';
import { aparte, capitulo, clave, demo, ejemplo, k, tambien, ver, video } from './piezas';
import { htmlValoresCircuito, htmlValoresVectores } from './valores';

const listaLabs = (): string =>
  `<ul>${Document.laboratorios()
    .map(({ titulo, largo = titulo, desc = '', pestanas }) => {
      const nombres = pestanas.map((p) => `${p.nombre} ${p.busca ?? ''}`).join(' ');
      return `<li><b>${escapaXml(largo)}</b>. ${escapaXml(desc)}.${tambien(nombres)}</li>`;
    })
    .join('')}</ul>`;

export const DIBUJAR = capitulo(
  'Gráficas, circuitos y vectores',
  [
    'graficas',
    'fa-chart-line',
    'Gráficas',
    `<p><b>Inicio → Gráfica</b>, y escribe la fórmula en x. Puedes usar las funciones y los deslizadores de la hoja: al moverlos, la curva se mueve.</p>
    <p>El menú de cada trazo cambia de clase: paramétrica, polar, implícita, a trozos, puntos, campos, áreas, histogramas, sumas de Riemann, distribuciones…</p>
    <ul><li>La rueda acerca; arrastrar mueve la ventana.</li><li>Un toque en la curva da sus coordenadas y su pendiente.</li><li>El resultado de una fórmula con letras tiene un botón que lo dibuja.</li></ul>
    <p>${ejemplo('graficas', 'Cuatro clases de curva')} · ${video(8, 'video')}</p>${tambien('graficar plano cartesiano ejes escala asíntota curva parábola')}`,
  ],
  [
    'graficas-3d',
    'fa-cube',
    'Gráficas en el espacio',
    `<p><b>Inicio → Gráfica 3D</b> dibuja superficies, curvas, campos y sólidos de revolución. Se giran arrastrando.</p><p>${ejemplo('revolucion', 'Girar una curva')} · ${video(16, 'video')}</p>`,
  ],
  [
    'controles',
    'fa-sliders',
    'Deslizadores y controles',
    `<p>Un <b>deslizador</b> da valor a un nombre: muévelo y toda la hoja lo sigue. Un panel de <b>controles</b> reúne varios, con listas, botones, perillas y un reloj para hacer una animación.</p>
    ${clave('Pon el control por encima de las fórmulas que lo usan.')}
    <p>${ejemplo('panel', 'Un panel de mandos')} · ${ejemplo('resorte', 'un resorte')} · ${video(9, 'video')}</p>${tambien('slider parámetro movimiento')}`,
  ],
  [
    'circuitos',
    'fa-bolt',
    'Dibujar un circuito',
    `<p><b>Inicio → Circuito</b>. Elige una pieza y arrastra sobre la cuadrícula; los cables se trazan igual. Con la tierra puesta, las tensiones y corrientes salen solas.</p>
    <ul><li>Doble clic en una pieza: su tarjeta, con valor y nombre.</li><li>«Ecuaciones» escribe debajo las de nodos o mallas.</li><li>«Resolver en la hoja» escribe la solución completa, como en el libro.</li></ul>
    <p>${ejemplo('circuito-nodos', 'Por nodos')} · ${ejemplo('circuito-mallas', 'por mallas')} · ${ejemplo('circuito-alterna', 'en alterna')} · ${ver('circuito-valores', 'cómo se escriben los valores')}</p>`,
  ],
  [
    'circuito-valores',
    'fa-pen',
    'Cómo se escriben los valores de un circuito',
    () =>
      `<p>Como acostumbres. La tarjeta de la pieza dice cómo lo entendió.</p>${htmlValoresCircuito()}<p>${ejemplo('circuito-valores', 'Un circuito con cada valor escrito a su manera')}</p>`,
  ],
  [
    'vectores',
    'fa-arrow-up-right-from-square',
    'Vectores y fuerzas',
    `<p><b>Inicio → Vectores</b> pone un plano donde cada flecha es una variable de la hoja. Arrastra su punta, o haz doble clic para escribirla.</p>
    <ul><li><b>Operar</b> suma, resta, proyecta y multiplica.</li><li><b>Física</b> pone planos inclinados, poleas y semáforos con sus fuerzas.</li><li><b>Resolver en la hoja</b> escribe la solución paso a paso.</li></ul>
    <p>${ejemplo('vectores-caminata', 'La caminata')} · ${ejemplo('vectores-plano-equilibrio', 'la caja y el semáforo')} · ${ejemplo('vectores-cruz-momento', 'en el espacio')}</p>`,
  ],
  [
    'vectores-valores',
    'fa-compass',
    'Cómo se escriben los vectores',
    () =>
      `<p>Todas estas formas valen, y la tarjeta del vector las enseña a la vez.</p>${htmlValoresVectores()}${aparte('El azimut se cuenta desde el norte; el ángulo, desde el eje x. No son el mismo número.')}`,
  ],
  [
    'dibujo',
    'fa-pencil',
    'Dibujar a mano y con instrumentos',
    `<p>El panel <b>Instrumentos</b> tiene lápiz, borrador, regla, escuadras, transportador y compás, además de figuras como círculos y polígonos, piezas de física y emojis. Lo dibujado queda en la hoja: se mueve, se gira y se borra como todo.</p><p>${k('Esc')} suelta el instrumento.</p><p>${ejemplo('figuras', 'Figuras')} · ${video(37, 'video')}</p>${tambien('geometría círculo polígono forma')}`,
  ],
  [
    'quimica',
    'fa-vial',
    'Química',
    `<p>La estequiometría, las cuentas de moles, masas y concentraciones, lleva sus unidades como todo lo demás:</p>
    ${demo('n := 36 g / (18 g/mol) =', '0.5 mol / 250 mL = mol/L')}
    <ul><li><b>Laboratorios → Tabla periódica</b>: la ficha de cada elemento, con su masa atómica.</li><li>Panel <b>Plantillas</b>, en «Química»: reacciones, iones, isótopos y concentraciones ya dispuestos.</li><li>Panel <b>Fórmulas</b>, en «Química»: molaridad, pH, gases y demás, listas para usar.</li></ul>
    <p>${ejemplo('lab-periodica', 'Los 118 elementos')} · ${ejemplo('lab-termo', 'gases')} · ${video(35, 'video')}</p>${tambien('reacción ecuación química átomo molécula')}`,
  ],
  [
    'laboratorios',
    'fa-flask',
    'Laboratorios',
    () => `<p>La pestaña <b>Laboratorios</b> tiene uno para cada tema. Cada uno es una tarjeta con campos, dibujo y pasos.</p>
    <p>Los campos aceptan variables de la hoja, y lo que se arrastra en el dibujo cambia los campos.</p>
    <p>${ejemplo('lab-fisica', 'Tiro con aire')} · ${ejemplo('lab-optica', 'lentes')} · ${ejemplo('lab-termo', 'gases')} · ${video(19, 'video')}</p>${listaLabs()}${tambien('simulación simulador experimento física')}`,
  ],
);
