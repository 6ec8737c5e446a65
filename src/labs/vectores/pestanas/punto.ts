/*
 * Works out the dot product of two plane vectors, with their angle and the projection of A on B,
 * and draws them from a shared origin. If either vector is null, the tab stops at the product,
 * since the rest needs two directions. The projection is always computed for a non-null pair, but
 * drawn only when its option is on.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { proyecta } from '../../../math/vectores/base/pareja';
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { comp, ficha, fichaTxt, gradosTex, opera, pasosDe, uT, vtex } from '../escribe';
import { angEntre, enComun, leeV } from '../lee';
import { angRecto, arcoDirector, enPunta, flecha, mas, punteada, texto, vistaPara } from '../plano';

const { cif, cifTex } = LabRegion;

const CERO: P2 = [0, 0];
const DISTINTAS =
  'A y B miden cosas distintas: en el dibujo cada flecha mide su propio número, y solo se comparan las direcciones.';

/** The turn from a to b, the short way. */
function giro([ax, ay]: P2, [bx, by]: P2): number {
  // The cross product gives the sign and the dot product the quadrant: from (1, 0) to (0, 1) it is
  // 90, and the other way round −90.
  return (Math.atan2(ax * by - ay * bx, ax * bx + ay * by) * 180) / Math.PI;
}

function dibujo(a: P2, b: P2, [ua, ub]: [string, string], proy: P2 | null, T: Paleta): ObjetoPlano[] {
  // Both lengths must be above 0, because mb divides below; punto returns before calling this for
  // a null vector.
  const [ma, mb] = [Math.hypot(...a), Math.hypot(...b)];
  const objetos = [
    flecha('A', CERO, a, T.a, 'A'),
    enPunta('tA', CERO, a, `A = ${comp(a, ua)}`, T.a),
    flecha('B', CERO, b, T.b, 'B'),
    enPunta('tB', CERO, b, `B = ${comp(b, ub)}`, T.b),
  ];
  if (proy) {
    const resto: P2 = [a[0] - proy[0], a[1] - proy[1]];
    const [mp, mr] = [Math.hypot(...proy), Math.hypot(...resto)];
    // mp has no sign, so the line stretches both ways when the projection is longer than B: with
    // mp = 4 and mb = 2 it goes from −2.2 to 2.2 times B.
    objetos.push(
      punteada(
        'recta',
        mas(CERO, b, Math.min(0, (-1.1 * mp) / mb)),
        mas(CERO, b, Math.max(1, (1.1 * mp) / mb)),
        T.g,
        'recta de B',
      ),
      punteada('perp', proy, a, T.g, 'perpendicular a B'),
      flecha('P', CERO, proy, T.p, 'proyección de A', { grosor: 4 }),
    );
    // Without both parts there is no corner, and dividing by mr or mp would fail.
    if (mp > 1e-9 * ma && mr > 1e-9 * ma) {
      const [u1, u2]: P2[] = [
        [resto[0] / mr, resto[1] / mr],
        [-proy[0] / mp, -proy[1] / mp],
      ];
      // The mark is capped by both parts so that it fits a thin triangle: for ma = 5, mp = 4 and
      // mr = 3 its side is 0.4.
      objetos.push(angRecto('rec', proy, u1!, u2!, Math.min(0.08 * ma, 0.4 * mr, 0.4 * mp), T.g));
    }
  }
  const th = giro(a, b);
  const desde = (Math.atan2(a[1], a[0]) * 180) / Math.PI;
  const r = 0.3 * Math.min(ma, mb);
  // Halfway along the arc, counted from A with the signed turn: A at 30° and a turn of −60° put
  // the label at 0°.
  const medio = ((desde + th / 2) * Math.PI) / 180;
  objetos.push(
    arcoDirector('arc', CERO, desde, th, r, T.x),
    texto('tth', mas(CERO, [Math.cos(medio), Math.sin(medio)], 1.35 * r), `${cif(Math.abs(th), 4)}°`, T.x, {
      align: 'center',
    }),
  );
  return objetos;
}

export function punto(lab: VectoresLab, T: Paleta): ResultadoLab {
  const lista = [leeV(lab, 'a', 2), leeV(lab, 'b', 2)] as const;
  const lecturas = lista.map((x) => x.lec);
  const r = opera('punto', lecturas);
  const { vals, u, comun } = enComun(lista);
  const [a, b] = vals as [P2, P2];
  // Without a common unit each label keeps the unit its vector was read with.
  const unidades: [string, string] = comun ? [u!, u!] : [lista[0].u, lista[1].u];
  const producto: ChipLab[] = [ficha('A·B', cifTex(r.valor) + uT(r.unidad), 'ok')];
  const th = angEntre(a, b);
  if (Number.isNaN(th)) {
    return {
      aviso: 'Uno de los dos es el vector nulo: el producto es 0, y no hay ángulo ni proyección.',
      resultados: producto,
      pasos: pasosDe(r.pasos),
      objetos: [flecha('A', CERO, a, T.a, 'A'), flecha('B', CERO, b, T.b, 'B')],
      vista: vistaPara([a, b]),
    };
  }
  const [ang, p] = [opera('angulo', lecturas), opera('proyeccion', lecturas)];
  const proy = proyecta(a, b).proy as P2;
  // The view takes in the projection even when it is not drawn, so switching that option does not
  // move the picture.
  return {
    resultados: [
      ...producto,
      ficha('ángulo entre A y B', gradosTex(th)),
      fichaTxt('son', ang.relacion),
      ficha('proyección escalar', cifTex(p.escalarValor) + uT(p.unidad)),
      ficha('proyección de A sobre B', vtex(p.valores.slice(0, 2), p.unidad)),
      ficha('parte perpendicular a B', vtex(p.perpendicular.valores.slice(0, 2), p.unidad)),
    ],
    pasos: pasosDe([...r.pasos, ...ang.pasos, ...p.pasos.slice(1)]),
    objetos: dibujo(a, b, unidades, lab.val('pproy') === '1' ? proy : null, T),
    vista: vistaPara([a, b, proy]),
    nota: comun
      ? 'El signo de A·B dice cómo se abren: positivo, menos de 90°; cero, perpendiculares; negativo, más de 90°.'
      : DISTINTAS,
  };
}
