import type { P2 } from '../../../../kits/plano/tipos';
import type { RotuloOperacion } from '../../../../math/vectores/resultados/tipos';
import { letra, mide } from '../../rotulos/mide';
import type { Estilo, Pluma } from './pluma';

const FINA = 1.3;

function encima(P: Pluma, { vec, sombrero }: RotuloOperacion, x: number, ancho: number, y: number, e: Estilo): void {
  const fina = { ...e, grosor: FINA };
  const medio = x + ancho / 2;
  if (vec) {
    const fin = Math.max(x + ancho - 1, x + 7);
    P.linea(
      [
        [x + 1, y],
        [fin, y],
      ],
      fina,
    );
    P.linea(
      [
        [fin - 3, y - 2.6],
        [fin, y],
        [fin - 3, y + 2.6],
      ],
      fina,
    );
  } else if (sombrero) {
    P.linea(
      [
        [medio - 3.5, y + 1.5],
        [medio, y - 1.5],
        [medio + 3.5, y + 1.5],
      ],
      fina,
    );
  }
}

/** ⊥ as two strokes: not every letter has it. */
function perpendicular(P: Pluma, [x, y]: P2, s: number, e: Estilo): void {
  const pie = y + 0.6 * s;
  const trazo = { ...e, grosor: 1.4 };
  P.linea(
    [
      [x, y - s],
      [x, pie],
    ],
    trazo,
  );
  P.linea(
    [
      [x - s, pie],
      [x + s, pie],
    ],
    trazo,
  );
}

/** The label of an operation, centred on a point: a text, or a name with its arrow and its subscript. */
export function pintaRotulo(P: Pluma, [px, py]: P2, r: RotuloOperacion, tam: number, e: Estilo): void {
  const { texto, base = '', pre = '', sub = '' } = r;
  if (!base) {
    if (texto) P.texto([px, py], texto, tam - 1, e);
    return;
  }
  const chica = Math.round(tam * 0.72);
  const ancho = mide(pre + base, letra(tam, true));
  const bajo = sub ? mide(sub === '⊥' ? 'x' : sub, letra(chica, true)) : 0;
  const x0 = px - (ancho + bajo) / 2;
  P.texto([x0 + ancho / 2, py], pre + base, tam, e);
  const deSub: P2 = [x0 + ancho + bajo / 2 + 1, py + 0.32 * tam];
  if (sub === '⊥') perpendicular(P, deSub, 0.28 * tam, e);
  else if (sub) P.texto(deSub, sub, chica, e);
  const prefijo = mide(pre, letra(tam, true));
  encima(P, r, x0 + prefijo, ancho - prefijo, py - 0.82 * tam, e);
}
