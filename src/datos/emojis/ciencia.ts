/** Category, its name, the picture of its tab, and a line for each emoji: picture, name, other words for it. */
export type Categoria = [id: string, nombre: string, icono: string, filas: string];

/**
 * Each row must fit "picture name: words", since lee uses the match unchecked: a blank line, an
 * indented row or a missing ": " throws while the module loads. That is why the text starts right
 * after the backtick and ends on its last row. The picture may hold no blank. "🧲 Imán: magnetismo
 * campo polo" gives the name Imán and the search text " iman magnetismo campo polo ". Pictures and
 * names must be unique across categories, hence "Cometa" for the kite and "Cometa del cielo" for
 * the comet. Row order counts too: search results with equal points keep it.
 */
export const CIENCIA: Categoria[] = [
  [
    'ciencia',
    'Ciencia y laboratorio',
    '⚛️',
    `⚛️ Átomo: física química nuclear electrón
🧲 Imán: magnetismo campo polo
🔬 Microscopio: biología célula laboratorio
🔭 Telescopio: astronomía observar
🧪 Tubo de ensayo: química reacción
⚗️ Alambique: química destilar
🧫 Placa de Petri: biología cultivo bacteria
🧬 ADN: genética biología herencia
🦠 Microbio: virus bacteria célula
🌡️ Termómetro: temperatura calor fiebre
⚖️ Balanza: masa peso equilibrio
🔋 Batería: pila energía carga
🪫 Batería baja: pila descargada
🔌 Enchufe: corriente electricidad
💡 Bombilla: idea luz foco
🔦 Linterna: luz foco
⚡ Rayo: electricidad voltaje energía peligro
☢️ Radiactivo: nuclear peligro radiación
☣️ Riesgo biológico: peligro
🧯 Extintor: fuego seguridad
🥽 Gafas de seguridad: laboratorio protección
🥼 Bata: laboratorio científico
🧤 Guantes: laboratorio protección
🔥 Fuego: calor llama combustión
💧 Gota: agua líquido
🧊 Hielo: frío sólido agua
💨 Viento: aire gas velocidad
🫧 Burbujas: gas jabón
🌊 Ola: mar onda agua
💥 Explosión: choque reacción
🕯️ Vela: luz llama
🪨 Roca: piedra mineral geología
💎 Diamante: cristal carbono
🪙 Moneda: probabilidad dinero cara cruz
🧂 Sal: sodio cloruro
🩸 Gota de sangre: biología
🫀 Corazón humano: órgano anatomía
🫁 Pulmones: respirar órgano anatomía
🧠 Cerebro: pensar mente órgano
🦴 Hueso: esqueleto anatomía
🦷 Diente: anatomía
👁️ Ojo: ver óptica vista
👂 Oreja: oír sonido
🤖 Robot: máquina programa
🛰️ Satélite: órbita espacio
🚀 Cohete: espacio despegue propulsión
📡 Antena: señal ondas radio
🔊 Altavoz: sonido volumen
🔔 Campana: sonido aviso
🎵 Nota musical: sonido música
🎸 Guitarra: cuerda sonido onda
🥁 Tambor: sonido percusión
🪞 Espejo: reflexión óptica
👓 Gafas: lentes óptica
🌈 Arcoíris: luz espectro colores
🪀 Yoyó: giro cuerda
🪁 Cometa: viento volar
🎈 Globo: gas helio aire
🪂 Paracaídas: caída libre rozamiento
🛝 Tobogán: plano inclinado
🎡 Noria: movimiento circular rueda
🎢 Montaña rusa: energía movimiento
🏹 Arco y flecha: tiro parabólico
🪃 Bumerán: giro vuelo
🎯 Diana: blanco precisión puntería`,
  ],
  [
    'espacio',
    'Cielo y espacio',
    '🪐',
    `☀️ Sol: estrella luz día
🌞 Sol con cara: estrella día
🌍 La Tierra: planeta mundo África Europa globo
🌎 La Tierra, América: planeta mundo globo
🌏 La Tierra, Asia: planeta mundo globo
🌐 Globo con meridianos: mundo coordenadas red
🪐 Planeta con anillos: Saturno astronomía
🌑 Luna nueva: fase
🌒 Luna creciente: fase
🌓 Cuarto creciente: fase luna
🌔 Luna gibosa creciente: fase
🌕 Luna llena: fase
🌖 Luna gibosa menguante: fase
🌗 Cuarto menguante: fase luna
🌘 Luna menguante: fase
🌙 Luna: noche satélite
⭐ Estrella: premio astro
🌟 Estrella brillante: premio astro
✨ Destellos: brillo magia
☄️ Cometa del cielo: astro cola
🌠 Estrella fugaz: meteoro deseo
🌌 Galaxia: vía láctea universo
👨‍🚀 Astronauta: espacio
👩‍🚀 Mujer astronauta: espacio
👽 Extraterrestre: espacio
🛸 Platillo volante: espacio ovni
☁️ Nube: clima tiempo
⛅ Sol y nube: clima tiempo
🌧️ Lluvia: clima agua
⛈️ Tormenta: clima rayo
🌩️ Nube con rayo: tormenta clima
❄️ Copo de nieve: frío invierno cristal
☃️ Muñeco de nieve: invierno frío
🌪️ Tornado: viento clima
🌫️ Niebla: clima
☔ Paraguas: lluvia
🌋 Volcán: erupción lava geología
🏔️ Montaña: altura nieve
🏜️ Desierto: arena calor
🏝️ Isla: mar playa`,
  ],
  [
    'clase',
    'Clase y matemáticas',
    '📐',
    `📐 Escuadra: geometría triángulo medir
📏 Regla: medir longitud
🧮 Ábaco: contar cálculo
✏️ Lápiz: escribir dibujar
🖊️ Bolígrafo: escribir
🖍️ Crayón: colorear
📚 Libros: estudiar leer biblioteca
📖 Libro abierto: leer estudiar
📓 Cuaderno: escribir notas
📝 Apunte: examen tarea nota
📋 Portapapeles: lista
📎 Clip: unir
📌 Chincheta: importante fijar
📍 Marca de lugar: punto posición
✂️ Tijeras: cortar
🗂️ Fichas: ordenar
📁 Carpeta: archivo
📊 Gráfico de barras: estadística datos
📈 Gráfica que sube: crecer función datos
📉 Gráfica que baja: decrecer función datos
🎒 Mochila: escuela
🏫 Escuela: colegio edificio
🎓 Birrete: graduación título
👩‍🏫 Profesora: maestra docente clase
👨‍🏫 Profesor: maestro docente clase
👩‍🎓 Alumna: estudiante
👨‍🎓 Alumno: estudiante
👩‍🔬 Científica: laboratorio investigar
👨‍🔬 Científico: laboratorio investigar
💻 Portátil: computador ordenador
🖥️ Ordenador: computador pantalla
📱 Celular: móvil teléfono
🖨️ Impresora: imprimir
🧩 Pieza de rompecabezas: problema encajar
🎲 Dado: azar probabilidad juego
🃏 Carta: azar probabilidad baraja
♟️ Peón: ajedrez estrategia
⏰ Despertador: hora tiempo alarma
⏱️ Cronómetro: tiempo medir
⏳ Reloj de arena: tiempo esperar
🕐 Reloj: hora tiempo
📅 Calendario: fecha día
🔍 Lupa: buscar aumentar
🔑 Llave de puerta: clave solución
🔒 Candado: cerrado seguro
🔗 Enlace: cadena unir
🏆 Trofeo: premio ganar
🥇 Medalla de oro: premio primero
🥈 Medalla de plata: premio segundo
🥉 Medalla de bronce: premio tercero
🏅 Medalla: premio
🎉 Fiesta: celebrar premio
💯 Cien puntos: nota perfecto
🚩 Bandera roja: meta señal
🏁 Bandera de meta: llegada carrera final
📣 Megáfono: anuncio atención sonido
💬 Globo de diálogo: hablar comentario
💭 Pensamiento: idea nube
🧱 Ladrillo: pared construir
🔨 Martillo: herramienta fuerza
🔧 Llave inglesa: herramienta tuerca
🪛 Destornillador: herramienta tornillo
🔩 Tornillo y tuerca: herramienta
⚙️ Engranaje: máquina mecanismo ajustes
🪜 Escalera: subir altura
🪝 Gancho: colgar
🧰 Caja de herramientas: taller
🪣 Cubo de agua: balde volumen
📦 Caja: paquete masa bloque
🛒 Carrito de compra: empujar`,
  ],
  [
    'signos',
    'Flechas y signos',
    '➡️',
    `➡️ Flecha a la derecha: dirección
⬅️ Flecha a la izquierda: dirección
⬆️ Flecha arriba: dirección subir
⬇️ Flecha abajo: dirección bajar
↗️ Flecha arriba a la derecha: dirección diagonal
↘️ Flecha abajo a la derecha: dirección diagonal
↙️ Flecha abajo a la izquierda: dirección diagonal
↖️ Flecha arriba a la izquierda: dirección diagonal
↔️ Flecha de lado a lado: horizontal doble
↕️ Flecha de arriba abajo: vertical doble
🔄 Flechas en círculo: ciclo repetir reversible
🔁 Repetir: ciclo bucle
↩️ Flecha de vuelta: regresar
↪️ Flecha que gira: seguir
🔃 Girar: rotación
✅ Correcto: bien visto sí
✔️ Marca de visto: bien correcto
❌ Incorrecto: mal error no equis
⭕ Círculo rojo: bien redondo
❓ Pregunta: duda interrogación
❗ Exclamación: atención importante
⁉️ Sorpresa: exclamación pregunta
⚠️ Advertencia: atención cuidado peligro
🚫 Prohibido: no
⛔ No pasar: prohibido alto
🛑 Alto: parar stop
➕ Más: suma
➖ Menos: resta
✖️ Por: multiplicar
➗ Entre: dividir
🟰 Igual: ecuación
♾️ Infinito: límite
💲 Signo de dinero: precio pesos
0️⃣ Cero: número tecla
1️⃣ Uno: número tecla
2️⃣ Dos: número tecla
3️⃣ Tres: número tecla
4️⃣ Cuatro: número tecla
5️⃣ Cinco: número tecla
6️⃣ Seis: número tecla
7️⃣ Siete: número tecla
8️⃣ Ocho: número tecla
9️⃣ Nueve: número tecla
🔟 Diez: número tecla
🔴 Círculo lleno rojo: color punto
🟠 Círculo naranja: color punto
🟡 Círculo amarillo: color punto
🟢 Círculo verde: color punto
🔵 Círculo azul: color punto
🟣 Círculo morado: color punto
⚫ Círculo negro: color punto
⚪ Círculo blanco: color punto
🟥 Cuadrado rojo: color
🟧 Cuadrado naranja: color
🟨 Cuadrado amarillo: color
🟩 Cuadrado verde: color
🟦 Cuadrado azul: color
🟪 Cuadrado morado: color
🔺 Triángulo rojo: color arriba
🔻 Triángulo rojo hacia abajo: color
🔶 Rombo naranja: color
🔷 Rombo azul: color
♻️ Reciclar: ambiente ciclo
ℹ️ Información: nota
🆗 De acuerdo: bien vale
🔜 Pronto: después`,
  ],
];
