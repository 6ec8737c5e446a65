/*
 * Draws an alternating source and the branches R, L and C between two rails, and returns with the
 * drawing what is needed to set it in motion: the readings in lect and the current paths in
 * caminos. Their readings and dots are the very objects listed in objs, so a change made through
 * either is a change to what is drawn.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { SimbolosCircuito as S } from '../../../math/circuito/simbolos';
import type { Ventana } from '../../../regions/lab';
import { type ColoresCircuito, cable, letrero, nudo, pieza } from '../../comun';
import { corriente, lectura } from './piezas';
import type { Esquema, Valores } from './tipos';

type Clave = 'fuente' | 'R' | 'L' | 'C' | 'i';

const ALTO = 6;
const PUNTOS = 6;
/** From a part to the next branch, for what is written beside it. */
const SITIO = 3.5;
const RAMAS = [
  { k: 'R', x: 3.2, nombre: 'resistencia', grosor: 2.6 },
  { k: 'L', x: 8.6, nombre: 'bobina', grosor: 2.6 },
  { k: 'C', x: 14, nombre: 'condensador', grosor: 3 },
] as const;
const SIMBOLOS = {
  R: (a: P2, b: P2) => S.resistencia(a, b, { largo: 2.4, lado: -1 }),
  L: (a: P2, b: P2) => S.bobina(a, b, { largo: 2.4, lado: -1 }),
  C: (a: P2, b: P2) => S.condensador(a, b, { alto: 0.75, hueco: 0.34, lado: -1 }),
};

export const VISTA_PARALELO: Ventana = { x0: -4.2, x1: 18.6, y0: -1.2, y1: 8 };

/** An alternating source and three branches between two rails. */
export function esquemaParalelo(T: ColoresCircuito, val: Valores): Esquema<Clave> {
  const [pie, cima]: [P2, P2] = [
    [0, 0],
    [0, ALTO],
  ];
  // The rails end at the last entry of RAMAS, so the branches have to stay in order of x.
  const fin = RAMAS.at(-1)!.x;
  const lect: Esquema<Clave>['lect'] = {
    fuente: lectura('ful', [-1.2, 2.1], T.V, { align: 'right', ancho: 2.9 }),
    i: lectura('il', [6, 7.25], T.I, { size: 12 }),
  };
  const objs = [
    ...pieza('fu', S.alterna(pie, cima, { radio: 0.75, lado: -1 }), T, T.V, 'fuente'),
    letrero('fut', [-1.2, 3.75], val.fuente ?? '', T.V, { align: 'right', ancho: 2.9 }),
    ...(val.fuente2 ? [letrero('fut2', [-1.2, 2.95], val.fuente2, T.V, { align: 'right', ancho: 2.9 })] : []),
    cable('rs', [cima, [fin, ALTO]], T),
    cable('ri', [pie, [fin, 0]], T),
  ];
  const caminos = RAMAS.map(({ k, x, nombre, grosor }) => {
    const [a, b]: [P2, P2] = [
      [x, ALTO],
      [x, 0],
    ];
    // Text starts 0.95 from the branch and may be 3.5 wide: for R it ends at 3.2 + 0.95 + 3.5 =
    // 7.65, short of L at 8.6. The reading also joins lect here, before the return spreads its
    // values into objs.
    lect[k] = lectura(`${k}l`, [x + 0.95, 2.5], T[k], { align: 'left', ancho: SITIO });
    objs.push(
      ...pieza(k, SIMBOLOS[k](a, b), T, T[k], nombre, grosor),
      nudo(`n${k}s`, a, T.cable, 3.4),
      nudo(`n${k}i`, b, T.cable, 3.4),
      letrero(`${k}t`, [x + 0.95, 3.6], val[k] ?? '', T[k], { align: 'left', ancho: SITIO }),
    );
    return corriente(`ip${k}`, [a, b], T.I, PUNTOS, undefined, k);
  });
  // The source's path runs upward while the branches run downward, so the dots go round the loop
  // in one sense. It alone has a name, and so its dots are not barred from selection.
  caminos.push(corriente('ipf', [pie, cima], T.I, PUNTOS, 'puntos de corriente'));
  return { objs: [...objs, ...caminos.map((c) => c.puntos), ...Object.values(lect)], lect, caminos };
}
