import type { MetaLab } from '../tipos';

export const meta = {
  id: 'recta',
  titulo: 'Recta por dos puntos',
  desc: 'Pendiente, ecuación y distancia',
  icono: 'fa-solid fa-slash',
  pestanas: [
    {
      id: 'puntos',
      nombre: 'Dos puntos',
      ayuda: 'Mueve los puntos o escribe sus coordenadas.',
      dibujo: 'plano',
      campos: [
        { k: 'ax', rot: 'x de A', def: -2 },
        { k: 'ay', rot: 'y de A', def: -1 },
        {
          k: 'forma',
          rot: 'Ecuación',
          tipo: 'sel',
          def: 'explicita',
          opciones: [
            ['explicita', 'explícita'],
            ['general', 'general'],
          ],
        },
        { k: 'bx', rot: 'x de B', def: 3 },
        { k: 'by', rot: 'y de B', def: 2 },
        { k: 'corte', rot: 'Corte con los ejes', tipo: 'chk', def: 1, color: '--copper', num: '1' },
        {
          k: 'casos',
          rot: 'Ejemplo',
          tipo: 'botones',
          opciones: [
            ['1', 'Horizontal'],
            ['2', 'Vertical'],
          ],
          activo: (lab) => (lab.val('ay') === lab.val('by') ? '1' : lab.val('ax') === lab.val('bx') ? '2' : null),
          alPulsar(lab, caso) {
            if (caso === '1') lab.pon('by', lab.val('ay'));
            else lab.pon('bx', lab.val('ax'));
            return null;
          },
        },
      ],
    },
    {
      id: 'curva',
      nombre: 'Tangente',
      dibujo: 'plano',
      iguales: false,
      vista: { x0: -4, x1: 4, y0: -3, y1: 9 },
      campos: [
        { k: 'f', rot: 'f(x)', tipo: 'txt', def: 'x^2', ancho: 'ancho' },
        { k: 'x0', rot: 'Punto', def: 1 },
      ],
    },
  ],
} as const satisfies MetaLab;
