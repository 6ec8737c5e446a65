/*
 * Declares what the lab shows and asks for: its card, its two tabs and the fields of each, with
 * their defaults and help. The region class reads and writes these fields by their keys alone, so
 * a key renamed here has to be renamed there as well. Much of the starting state is taken from the
 * dipole template rather than typed again, which keeps the first drawing and the chosen template
 * in agreement.
 */
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';
import { PLANTILLAS } from './plantillas';

/**
 * Gives the default charges and the points A and B. The charges must be the template's own text,
 * because alCambiarCampo recognises a template by comparing that text.
 */
const { dipolo } = PLANTILLAS;

/**
 * Both tabs spread these fields, and the class asks for plant, cargas and unid without naming a
 * tab, so one list of charges serves the two. The value «libre» is the one written when a list
 * matches no template or a charge has been dragged; the other options come from the templates,
 * whose keys are looked up again when one is chosen.
 */
const comunes = [
  {
    k: 'plant',
    rot: 'plantilla',
    tipo: 'sel',
    ancho: 'ancho',
    def: 'dipolo',
    opciones: [
      ['libre', 'libre: escribe tus cargas'],
      ...Object.entries(PLANTILLAS).map(([clave, { nombre }]) => [clave, nombre] as const),
    ],
    ayuda:
      'Elegir una plantilla ESCRIBE sus cargas (y pone el punto P); luego puedes cambiarlas a mano o arrastrarlas.',
  },
  {
    k: 'cargas',
    rot: 'cargas: q (µC), x, y — una por renglón',
    tipo: 'area',
    ancho: 'ancho',
    def: dipolo.cargas,
    ph: '2 -1 0\n-2 1 0',
    ayuda:
      'Cada renglón es una carga: su valor en microculombios y su posición x, y (en la unidad elegida). Ejemplo: «2 -1 0» es +2 µC en (−1, 0). Hasta 12 cargas. También se mueven arrastrándolas en el dibujo.',
  },
  {
    k: 'unid',
    rot: 'unidad de las distancias',
    tipo: 'sel',
    def: 'm',
    opciones: [
      ['m', 'metros'],
      ['cm', 'centímetros'],
    ],
  },
] as const satisfies readonly CampoLab[];

/**
 * The ids of the tabs must be the keys of PESTANAS and RESPUESTAS in the class, and «as const»
 * keeps them as literal types so that the lookup by id can be checked. The points are pairs of
 * keys made of a letter and x or y, which ponPunto puts together: «a» writes ax and ay. The field
 * lines have a key of their own in each tab, vlin and vlin2, so they can start on in the first and
 * off in the second.
 */
export const meta = {
  id: 'electro',
  titulo: 'Electricidad y magnetismo',
  desc: 'Cargas puntuales que se arrastran: campo de cada carga y resultante, potencial, fuerza sobre una carga de prueba, líneas de campo, puntos donde E = 0, tabla de superposición; mapa del potencial, equipotenciales y trabajo de A a B',
  icono: 'fa-solid fa-bolt',
  grupo: 'Física',
  orden: 22,
  w: 640,
  segunSitio: true,
  pestanas: [
    {
      id: 'cargas',
      nombre: 'Cargas y campo',
      busca:
        'coulomb carga eléctrica campo eléctrico superposición líneas de campo fuerza eléctrica dipolo punto nulo electrostática',
      ayuda:
        'Coulomb y superposición: cada carga hace en P un campo E = k|q|/r², alejándose de las positivas y hacia las negativas, y el campo total es la SUMA de vectores. Arrastra las cargas o el punto P (el aro). Con una carga de prueba q₀ en P se ve la fuerza F = q₀E. Las líneas de campo salen de las positivas y llegan a las negativas, en número proporcional a cada carga; donde el campo se anula aparece un rombo.',
      dibujo: 'plano',
      dibujoAntes: true,
      alto: true,
      iguales: true,
      leyenda: false,
      campos: [
        ...comunes,
        { k: 'px', rot: 'punto P: x', def: '0' },
        { k: 'py', rot: 'punto P: y', def: '1' },
        { k: 'q0', rot: 'carga de prueba q₀ en P (µC; 0 = sin carga)', def: '0' },
        { k: 'vlin', rot: 'líneas de campo', tipo: 'chk', def: '1' },
        { k: 'vvec', rot: 'vectores en todo el plano', tipo: 'chk', def: '0' },
        { k: 'vpar', rot: 'el campo de cada carga en P', tipo: 'chk', def: '1' },
        { k: 'vnul', rot: 'puntos donde E = 0', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'potencial',
      nombre: 'Potencial y equipotenciales',
      busca:
        'potencial eléctrico equipotenciales voltaje diferencia de potencial trabajo energía potencial eléctrica mapa',
      ayuda:
        'El potencial V = Σ kqᵢ/rᵢ es un número (no un vector): rojo donde es positivo, azul donde es negativo. Las equipotenciales unen los puntos de igual V y cortan las líneas de campo en ángulo recto. Llevar una carga q de A a B: el campo hace un trabajo W = q(V_A − V_B), que no depende del camino. Arrastra A y B.',
      dibujo: 'plano',
      dibujoAntes: true,
      alto: true,
      iguales: true,
      leyenda: false,
      campos: [
        ...comunes,
        { k: 'ax', rot: 'punto A: x', def: String(dipolo.A[0]) },
        { k: 'ay', rot: 'punto A: y', def: String(dipolo.A[1]) },
        { k: 'bx', rot: 'punto B: x', def: String(dipolo.B[0]) },
        { k: 'by', rot: 'punto B: y', def: String(dipolo.B[1]) },
        { k: 'qm', rot: 'carga que se lleva de A a B (µC)', def: '1' },
        { k: 'vmapa', rot: 'mapa de color del potencial', tipo: 'chk', def: '1' },
        { k: 'vlin2', rot: 'líneas de campo', tipo: 'chk', def: '0' },
      ],
    },
  ],
} as const satisfies MetaLab;
