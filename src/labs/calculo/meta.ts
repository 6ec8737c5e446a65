import type { MetaLab } from '../../regions/lab/tipos';

export const meta = {
  id: 'calculo',
  titulo: 'Cálculo',
  desc: 'Límites con tabla y ε-δ, sumatorias, fracciones parciales y el método de Newton, con dibujo y respuesta exacta',
  icono: 'fa-solid fa-infinity',
  grupo: 'Cálculo',
  orden: 10,
  w: 620,
  pestanas: [
    {
      id: 'limite',
      nombre: 'Límites',
      ayuda:
        'La tabla evalúa f cada vez más cerca del punto y decide si los valores se estabilizan, crecen sin cota u oscilan. Para el infinito escribe oo o −oo.',
      busca: 'límite lateral indeterminación l’hôpital asíntota horizontal épsilon delta continuidad',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'lf', rot: 'f(x)', tipo: 'txt', def: 'sen(x)/x', ancho: 'medio' },
        { k: 'lc', rot: 'x tiende a', tipo: 'txt', def: '0', ancho: 'corto', ayuda: 'Un número, oo o −oo.' },
        {
          k: 'lado',
          rot: 'por',
          tipo: 'sel',
          def: 'ambos',
          opciones: [
            ['ambos', 'los dos lados'],
            ['izquierda', 'la izquierda'],
            ['derecha', 'la derecha'],
          ],
        },
      ],
    },
    {
      id: 'sumatoria',
      nombre: 'Sumatorias',
      ayuda: 'Suma el término de k = a hasta k = b, uno a uno, y busca la fórmula cerrada.',
      busca: 'sumatorio sigma serie suma de potencias fórmula cerrada',
      dibujo: null,
      campos: [
        { k: 'sk', rot: 'término en k', tipo: 'txt', def: 'k^2', ancho: 'medio' },
        { k: 'sa', rot: 'desde k =', def: 1, ancho: 'corto' },
        { k: 'sb', rot: 'hasta k =', def: 10, ancho: 'corto' },
      ],
    },
    {
      id: 'fracciones',
      nombre: 'Fracciones parciales',
      ayuda:
        'Un cociente de polinomios: dónde tiene asíntotas y dónde huecos, su descomposición en fracciones simples y su integral.',
      busca: 'función racional asíntota vertical hueco descomposición integral racional',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'P', rot: 'numerador P(x)', tipo: 'txt', def: '3x + 5', ancho: 'medio' },
        { k: 'Q', rot: 'denominador Q(x)', tipo: 'txt', def: 'x^2 - x - 6', ancho: 'medio' },
      ],
    },
    {
      id: 'newton',
      nombre: 'Newton',
      ayuda:
        'Una raíz de f por tangentes: cada tangente corta al eje x en la aproximación siguiente. Prueba con otro x₀ y mira qué pasa.',
      busca: 'newton raphson raíz de una ecuación iteraciones tangente método numérico',
      dibujo: 'plano',
      iguales: false,
      campos: [
        { k: 'h', rot: 'f(x)', tipo: 'txt', def: 'x^3 - 2x - 5', ancho: 'medio' },
        { k: 'nx0', rot: 'x₀', def: 3, ancho: 'corto' },
        { k: 'iter', rot: 'iteraciones', def: 20, ancho: 'corto', ayuda: 'Cuántas como mucho, de 1 a 50.' },
      ],
    },
  ],
} as const satisfies MetaLab;
