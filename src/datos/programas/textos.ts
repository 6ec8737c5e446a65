import type { ProgramaGuardado } from './tipos';

export const TEXTOS: ProgramaGuardado[] = [
  {
    titulo: 'La nota, con palabras',
    d: 'Convierte una nota de 0 a 10 en suspenso, aprobado, notable o sobresaliente.',
    nivel: 1,
    nombre: 'calificacion',
    params: ['nota'],
    codigo: `según nota
  caso >= 9
    devolver "Sobresaliente"
  caso >= 7
    devolver "Notable"
  caso >= 5
    devolver "Aprobado"
  en otro caso
    devolver "Suspenso"`,
    prueba: { nota: '7.5' },
  },
  {
    titulo: 'Saludo según la hora',
    d: 'Buenos días, buenas tardes o buenas noches, con el nombre de quien lee.',
    nivel: 1,
    nombre: 'saluda',
    params: ['nombre', 'hora'],
    codigo: `si hora < 12
  saludo := "Buenos días"
si no, si hora < 20
  saludo := "Buenas tardes"
si no
  saludo := "Buenas noches"
devolver "{saludo}, {nombre}"`,
    prueba: { nombre: '"Ana"', hora: '17' },
  },
  {
    titulo: '¿Hay clase?',
    d: 'Mira el día de la semana. Las mayúsculas y las tildes no cuentan.',
    nivel: 1,
    nombre: 'hayClase',
    params: ['dia'],
    codigo: `según dia
  caso "sábado", "domingo"
    devolver "¡Fin de semana!"
  caso "viernes"
    devolver "Última clase"
  en otro caso
    devolver "Hay clase"`,
    prueba: { dia: '"Sabado"' },
  },
  {
    titulo: 'Año bisiesto',
    d: 'Cada 4 años, salvo los siglos, salvo uno de cada cuatro siglos.',
    nivel: 1,
    nombre: 'bisiesto',
    params: ['ano'],
    codigo: `si ano mod 400 = 0 ∨ (ano mod 4 = 0 ∧ ano mod 100 ≠ 0)
  devolver "{ano} es bisiesto"
si no
  devolver "{ano} no es bisiesto"`,
    prueba: { ano: '2024' },
  },
  {
    titulo: 'Precio de la entrada',
    d: 'Según la edad, y con descuento si es miércoles.',
    nivel: 1,
    nombre: 'entrada',
    params: ['edad', 'dia = "lunes"'],
    codigo: `según edad
  caso 0..3
    precio := 0
  caso 4..12
    precio := 5
  caso >= 65
    precio := 6
  en otro caso
    precio := 9
si dia = "miércoles"
  precio := precio/2
devolver precio`,
    prueba: { edad: '14', dia: '"Miércoles"' },
  },
  {
    titulo: 'Contar las vocales',
    d: 'Recorre una palabra letra a letra.',
    nivel: 2,
    nombre: 'vocales',
    params: ['palabra'],
    codigo: `n := 0
para cada letra en palabra
  según letra
    caso "a", "e", "i", "o", "u"
      n := n + 1
devolver n`,
    prueba: { palabra: '"Murciélago"' },
  },
  {
    titulo: '¿Se lee igual al revés?',
    d: 'Da la vuelta a una palabra y la compara con la de antes.',
    nivel: 2,
    nombre: 'palindromo',
    params: ['palabra'],
    codigo: `reves := ""
para cada letra en palabra
  reves := "{letra}{reves}"
si reves = palabra
  devolver "«{palabra}» se lee igual al revés"
si no
  devolver "«{palabra}» al revés es «{reves}»"`,
    prueba: { palabra: '"reconocer"' },
  },
];
