/*
 * Describes the solar laboratory as plain data: its title and icon, its tabs, and the fields,
 * defaults and help of each tab. The k of a field is the key by which the tab's function reads it,
 * as with «hasta», «dias» and «apsides» in orbitas, «incluir», «a» and «T» in kepler, «c» in
 * cuerpo and «els» in comparar. Renaming one here means renaming it there, since the value is
 * asked for by that text.
 */
import { SistemaSolar } from '../../math/fisica/sistema-solar';
import type { MetaLab, Opcion } from '../../regions/lab/tipos';

/**
 * Each option is the stored value followed by the text shown, and here both are the name, because
 * cuerpo hands the value straight to busca. The list comes from CUERPOS, so a body added there can
 * be chosen with no change here.
 */
const CUERPO_OPS: Opcion[] = SistemaSolar.CUERPOS.map(({ nombre }) => [nombre, nombre]);

export const meta = {
  id: 'solar',
  titulo: 'Sistema solar',
  desc: 'Las órbitas a escala con el Sol en un foco, la ficha de cada mundo, la tercera ley de Kepler comprobada con datos reales y cuánto pesarías en cada uno',
  icono: 'fa-solid fa-sun',
  grupo: 'Física',
  orden: 25,
  w: 700,
  pestanas: [
    {
      id: 'orbitas',
      nombre: 'Órbitas',
      ayuda:
        'Las órbitas son elipses y el Sol está en un FOCO, no en el centro: por eso las curvas salen descentradas. La escala es real, así que si eliges hasta Neptuno, los cuatro planetas interiores se apelotonan cerca del Sol; eso también es un dato. Los TAMAÑOS de los cuerpos no están a escala (a escala no se verían: la Tierra sería la milésima parte de un píxel).',
      busca: 'planetas elipses foco perihelio afelio astronomía',
      dibujo: 'plano',
      iguales: true,
      alto: true,
      campos: [
        {
          k: 'hasta',
          rot: 'llegar hasta',
          tipo: 'sel',
          def: 'Marte',
          ancho: 'medio',
          opciones: [
            ['Marte', 'los rocosos (hasta Marte)'],
            ['Júpiter', 'hasta Júpiter'],
            ['Neptuno', 'hasta Neptuno'],
            ['Eris', 'todo, con los enanos'],
          ],
        },
        { k: 'dias', rot: 'días desde el perihelio', def: '0' },
        { k: 'apsides', rot: 'marcar perihelio y afelio', tipo: 'chk', def: '1' },
      ],
    },
    {
      id: 'cuerpo',
      nombre: 'Cuerpo',
      ayuda:
        'Lo medido y lo deducido, separado. Un detalle que da juego: para la Tierra sale g = 9,82 m/s² y en las tablas pone 9,80665. No sobra ni falta nada: la fórmula G·M/R² supone una esfera quieta, y la Tierra ni es esférica ni está quieta.',
      busca: 'gravedad velocidad de escape densidad masa radio lunas planeta',
      campos: [{ k: 'c', rot: 'cuerpo', tipo: 'sel', def: 'Tierra', opciones: CUERPO_OPS }],
    },
    {
      id: 'kepler',
      nombre: 'Kepler',
      ayuda:
        'La tercera ley: el cuadrado del periodo es proporcional al cubo del semieje mayor. Con T en AÑOS y a en UNIDADES ASTRONÓMICAS la constante vale 1 —porque la Tierra vale 1 en las dos— y la ley queda T² = a³. Los puntos son los planetas de verdad: si caen sobre la recta, la ley se cumple.',
      busca: 'tercera ley periodo semieje mayor',
      dibujo: 'plano',
      iguales: false,
      campos: [
        {
          k: 'incluir',
          rot: 'incluir',
          tipo: 'sel',
          def: 'planetas',
          opciones: [
            ['planetas', 'los ocho planetas'],
            ['todos', 'planetas y enanos'],
          ],
        },
        { k: 'a', rot: 'dado a (UA), hallar T', ph: 'por ejemplo 2.5' },
        { k: 'T', rot: 'dado T (años), hallar a', ph: 'por ejemplo 5' },
      ],
    },
    {
      id: 'peso',
      nombre: 'Tu peso',
      ayuda:
        'La masa es la misma en todas partes; lo que cambia es el peso, que es masa × gravedad. El salto se calcula con la misma velocidad de despegue: si allí la gravedad es la mitad, se sube el doble.',
      busca: 'masa y peso gravedad salto en la Luna',
      campos: [
        { k: 'm', rot: 'tu masa (kg)', def: '60' },
        { k: 'h', rot: 'lo que saltas aquí (m)', def: '0.45' },
      ],
    },
    {
      id: 'comparar',
      nombre: 'Comparar',
      ayuda: 'Hasta cuatro cuerpos en columnas. Separa los nombres con comas.',
      campos: [
        {
          k: 'els',
          rot: 'cuerpos',
          tipo: 'txt',
          def: 'Tierra, Marte, Luna, Júpiter',
          ph: 'Tierra, Marte, Luna, Júpiter',
          ancho: 'largo',
        },
      ],
    },
  ],
} as const satisfies MetaLab;
