/*
 * Holds five groups of emoji as plain data: faces and hands, living things, food, transport with
 * sport, and flags. Each group is a tuple of an id, a Spanish title, one emoji that stands for the
 * group and a text with one emoji per line. Nothing here parses that text, so its line format is a
 * contract with whoever reads the list. The tuple's shape comes from the sibling module as a
 * type-only import, which leaves no trace at run time and so creates no load order between the two
 * files.
 */
import type { Categoria } from './ciencia';

/**
 * A line reads as emoji, space, name, colon, extra words: "🍎 Manzana: fruta Newton gravedad" gives
 * 🍎, the name Manzana and three more words. The emoji ends at the first space, not after one
 * character, because a family is several joined code points and a flag is two. Names may hold
 * spaces, as in "Pulgar arriba", so only the colon ends them. The extra words also carry regional
 * variants, such as "patata" for Papa. Text starts right after the backtick and stops right before
 * the closing one; indenting a line would put the spaces into the data.
 */
export const MUNDO: Categoria[] = [
  [
    'caras',
    'Caras y manos',
    '😀',
    `😀 Cara sonriente: feliz alegre
😄 Cara feliz: alegre risa
😂 Llorar de risa: gracioso
🙂 Sonrisa: contento
😊 Cara contenta: feliz amable
😉 Guiño: broma
😍 Cara enamorada: gusta amor
🤩 Ojos de estrella: asombro premio
😎 Gafas de sol: genial bien
🤓 Cara de estudioso: gafas inteligente
🤔 Cara pensativa: duda pensar
🧐 Monóculo: observar analizar
😮 Cara de sorpresa: asombro
😱 Cara de susto: miedo
😅 Alivio: sudor nervios
😴 Dormido: sueño cansado
😢 Cara triste: llorar
😭 Llorando: triste
😡 Enfadado: enojo rabia
😕 Confundido: duda
🥳 Cara de fiesta: celebrar cumpleaños
🤯 Mente que explota: asombro difícil
🥶 Cara con frío: temperatura hielo
🥵 Cara con calor: temperatura
🤒 Enfermo: fiebre
🙄 Ojos en blanco: aburrido
😬 Mueca: nervios
🤫 Silencio: callar
🤗 Abrazo: cariño
😇 Ángel: bueno
👍 Pulgar arriba: bien gusta acuerdo
👎 Pulgar abajo: mal
👏 Aplauso: bravo bien
🙌 Manos arriba: celebrar
👋 Saludo: hola adiós mano
✋ Mano abierta: alto pregunta cinco
✌️ Victoria: dos paz
👌 Perfecto: bien mano
🤞 Dedos cruzados: suerte
👉 Dedo a la derecha: señalar mano
👈 Dedo a la izquierda: señalar mano
👆 Dedo arriba: señalar mano
👇 Dedo abajo: señalar mano
☝️ Un dedo: atención uno
💪 Brazo fuerte: fuerza músculo
🤝 Apretón de manos: acuerdo equipo
🙏 Por favor: gracias manos
✍️ Mano que escribe: escribir tarea
👀 Ojos: mirar atención
🙋 Mano levantada: pregunta alumno
🤷 No sé: duda encoger hombros
🧑‍🤝‍🧑 Dos personas: equipo amigos
👨‍👩‍👧 Familia: padres hija
❤️ Corazón: amor rojo
🧡 Corazón naranja: amor
💛 Corazón amarillo: amor
💚 Corazón verde: amor
💙 Corazón azul: amor
💜 Corazón morado: amor
🖤 Corazón negro: amor
💔 Corazón roto: triste`,
  ],
  [
    'vida',
    'Animales y plantas',
    '🌿',
    `🐶 Perro: animal mascota
🐱 Gato: animal mascota
🐭 Ratón: animal
🐰 Conejo: animal
🐻 Oso: animal
🐼 Panda: animal oso
🦁 León: animal
🐯 Tigre: animal
🐮 Vaca: animal granja
🐷 Cerdo: animal granja
🐸 Rana: animal anfibio
🐵 Mono: animal
🐔 Gallina: ave granja
🐧 Pingüino: ave frío
🐦 Pájaro: ave volar
🦅 Águila: ave volar
🦉 Búho: ave noche sabio
🐴 Caballo: animal
🐘 Elefante: animal grande
🦒 Jirafa: animal alto
🐢 Tortuga: reptil lento
🐍 Serpiente: reptil python
🦖 Dinosaurio: fósil reptil
🐟 Pez: mar agua
🐬 Delfín: mar mamífero
🐳 Ballena: mar mamífero
🦈 Tiburón: mar pez
🐙 Pulpo: mar
🦀 Cangrejo: mar crustáceo
🐌 Caracol: lento espiral
🐛 Oruga: insecto
🦋 Mariposa: insecto metamorfosis
🐝 Abeja: insecto polen miel
🐜 Hormiga: insecto
🐞 Mariquita: insecto
🕷️ Araña: arácnido
🌱 Brote: planta semilla crecer
🌿 Hierba: planta hoja
🍀 Trébol: planta suerte
🍃 Hojas al viento: planta
🍂 Hojas secas: otoño
🌳 Árbol: planta bosque
🌲 Pino: árbol bosque
🌴 Palmera: árbol playa
🌵 Cactus: planta desierto
🌻 Girasol: flor planta
🌷 Tulipán: flor planta
🌹 Rosa: flor planta
🍄 Hongo: seta
🌾 Espigas: cereal trigo
🥚 Huevo: célula
🐾 Huellas: animal pisadas`,
  ],
  [
    'comida',
    'Comida',
    '🍎',
    `🍎 Manzana: fruta Newton gravedad
🍐 Pera: fruta
🍊 Naranja: fruta mandarina
🍋 Limón: fruta ácido
🍌 Banana: fruta plátano
🍉 Sandía: fruta
🍇 Uvas: fruta
🍓 Fresa: fruta
🍒 Cerezas: fruta
🍍 Piña: fruta
🥭 Mango: fruta
🥥 Coco: fruta
🥑 Aguacate: fruta palta
🍅 Tomate: verdura
🥕 Zanahoria: verdura
🌽 Maíz: cereal choclo
🥔 Papa: patata verdura
🥦 Brócoli: verdura fractal
🍞 Pan: trigo
🧀 Queso: leche
🥛 Leche: vaso
☕ Café: taza caliente
🍵 Té: taza caliente
🧃 Jugo: zumo
🥤 Refresco: vaso
🍕 Pizza: fracción porción
🍔 Hamburguesa: comida
🌮 Taco: comida
🍰 Pastel: fracción porción torta
🎂 Torta de cumpleaños: pastel fiesta
🍫 Chocolate: fracción barra
🍪 Galleta: dulce
🍬 Caramelo: dulce azúcar
🍦 Helado: frío cono
🍽️ Plato: comer`,
  ],
  [
    'viaje',
    'Transporte y deporte',
    '🚗',
    `🚗 Auto: coche carro velocidad
🚕 Taxi: coche carro
🚌 Autobús: bus transporte
🚓 Patrulla: policía coche
🚑 Ambulancia: emergencia
🚒 Bomberos: camión fuego
🚚 Camión: transporte carga
🚜 Tractor: campo
🏎️ Auto de carreras: velocidad rápido
🏍️ Moto: velocidad
🚲 Bicicleta: rueda pedal
🛴 Patinete: ruedas
🛹 Patineta: ruedas monopatín
🚂 Locomotora: tren vapor
🚆 Tren: transporte velocidad
🚇 Metro: tren subterráneo
✈️ Avión: volar velocidad
🚁 Helicóptero: volar
⛵ Velero: barco viento
🚢 Barco: mar flotar Arquímedes
🛶 Canoa: río remo corriente
⚓ Ancla: barco fondo
🚦 Semáforo: tránsito
⛽ Gasolina: combustible energía
🗺️ Mapa: lugar escala
🧭 Brújula: norte magnetismo rumbo
🏠 Casa: hogar
🏢 Edificio: altura torre
🏭 Fábrica: industria contaminación
🌉 Puente: estructura
🗼 Torre: altura
⛺ Tienda de campaña: acampar triángulo
⚽ Balón de fútbol: deporte pelota
🏀 Balón de baloncesto: deporte pelota tiro parabólico
🏈 Balón ovalado: deporte pelota
⚾ Pelota de béisbol: deporte
🎾 Pelota de tenis: deporte
🏐 Balón de voleibol: deporte
🎱 Bola de billar: choque juego
🏓 Ping pong: tenis de mesa deporte
🥊 Guante de boxeo: golpe fuerza
⛸️ Patín de hielo: rozamiento
🎿 Esquí: nieve pendiente
🏊 Nadar: agua deporte
🏃 Correr: velocidad deporte persona
🚶 Caminar: velocidad persona
🧍 Persona de pie: altura
🚴 Ciclista: bicicleta velocidad
🏋️ Levantar pesas: fuerza trabajo
🧗 Escalar: cuerda altura
🤸 Voltereta: giro gimnasia`,
  ],
  [
    'banderas',
    'Banderas',
    '🏳️',
    `🇦🇷 Argentina: bandera país
🇧🇴 Bolivia: bandera país
🇧🇷 Brasil: bandera país
🇨🇱 Chile: bandera país
🇨🇴 Colombia: bandera país
🇨🇷 Costa Rica: bandera país
🇨🇺 Cuba: bandera país
🇪🇨 Ecuador: bandera país
🇸🇻 El Salvador: bandera país
🇪🇸 España: bandera país
🇬🇹 Guatemala: bandera país
🇬🇶 Guinea Ecuatorial: bandera país
🇭🇳 Honduras: bandera país
🇲🇽 México: bandera país
🇳🇮 Nicaragua: bandera país
🇵🇦 Panamá: bandera país
🇵🇾 Paraguay: bandera país
🇵🇪 Perú: bandera país
🇵🇷 Puerto Rico: bandera país
🇩🇴 República Dominicana: bandera país
🇺🇾 Uruguay: bandera país
🇻🇪 Venezuela: bandera país
🇺🇸 Estados Unidos: bandera país
🇨🇦 Canadá: bandera país
🇬🇧 Reino Unido: bandera país
🇫🇷 Francia: bandera país
🇩🇪 Alemania: bandera país
🇮🇹 Italia: bandera país
🇵🇹 Portugal: bandera país
🇨🇳 China: bandera país
🇯🇵 Japón: bandera país
🇰🇷 Corea del Sur: bandera país
🇮🇳 India: bandera país
🇪🇺 Unión Europea: bandera Europa`,
  ],
];
