/*
 * Draws a block on a floor or on an incline, depending on whether the angle of the ramp is above
 * 0. All positions come from `rampaDe`, which is worked out once from the block's centre in
 * pixels. The ground is drawn first and the block over it.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { coma } from '../../../../math/fisica/fuerzas/numeros';
import { enTema } from '../../../../math/vectores/pulido/color';
import type { Cuadro } from '../cuadro';
import { cajaDe, enPx, type Lienzo, segun } from '../pinta/lienzo';
import { achurado, anguloRotulado, cubreCaja, disco, figura, raya } from '../pinta/trazos';
import { MEDIO, mas, type Rampa, rampaDe } from '../rampa';

const colores = (l: Lienzo) => ({
  cuerpo: segun(l, 'rgba(100,116,139,0.12)', 'rgba(148,163,184,0.16)'),
  falda: segun(l, '#475569', '#cbd5e1'),
  suelo: segun(l, '#64748b', '#94a3b8'),
  rayas: segun(l, 'rgba(71,85,105,0.5)', 'rgba(203,213,225,0.5)'),
});

/** The floor is a body that the weight enters: it ends below the tip of it. */
function piso(l: Lienzo, q: Cuadro, { S, P }: Rampa): void {
  const { caja, sy } = l.M;
  const { cuerpo, falda, suelo, rayas } = colores(l);
  // The y of each weight's tip on the screen, where a downward force has a negative component and
  // so adds to y.
  const puntas = q.lista.filter((x) => x.papel === 'w').map((x) => P[1] - x.comps[1] * q.kF * sy);
  // The floor reaches 14 px below the lowest tip, at least `MEDIO` below the surface and at most
  // 40 px past the frame. A tip at 350 asks for 364.
  const fondo = Math.min(caja.y1 + 40, Math.max(S[1] + MEDIO, Math.max(P[1], ...puntas) + 14));
  const linea = (y: number): [P2, P2] => [
    [caja.x0, y],
    [caja.x1, y],
  ];
  figura(l, [...linea(S[1]), ...linea(fondo).reverse()], cuerpo);
  raya(l, linea(S[1]), { color: falda, ancho: 2.2 });
  // A floor that ends at the frame or beyond shows no lower edge, so it needs no line or hatching
  // there.
  if (fondo >= caja.y1 - 2) return;
  raya(l, linea(fondo), { color: suelo, ancho: 1.6 });
  achurado(l, [caja.x0 - 4, fondo], [caja.x1 + 8, fondo], rayas);
}

function inclinado(l: Lienzo, { V, T, C, theta, izquierda }: Rampa): void {
  const { cuerpo, falda, suelo, rayas } = colores(l);
  // The side of C on which V lies, so that the right-angle mark falls inside the triangle; -1 if
  // both share their x.
  const lado = Math.sign(V[0] - C[0]) || -1;
  figura(l, [V, T, C], cuerpo);
  raya(l, [V, T], { color: falda, ancho: 2.2 });
  const [x0, x1] = [Math.min(V[0], C[0]) - 20, Math.max(V[0], C[0]) + 20];
  raya(
    l,
    [
      [x0, V[1]],
      [x1, V[1]],
    ],
    { color: suelo, ancho: 1.6 },
  );
  achurado(l, [x0, V[1]], [x1, V[1]], rayas);
  const recto: P2[] = [
    [C[0] + 9 * lado, C[1]],
    [C[0] + 9 * lado, C[1] - 9],
    [C[0], C[1] - 9],
  ];
  raya(l, recto, { color: suelo, ancho: 1.1 });
  raya(l, [C, T], { color: suelo, ancho: 1.1 });
  // A ramp that has its vertex on the right measures from the left: 20° goes from 160° to 180°.
  anguloRotulado(l, V, izquierda ? [180 - theta, 180] : [0, theta], {
    valor: coma(theta, 1),
    donde: theta > 40 ? 'fuera' : 'dentro',
  });
  const tinta = enTema('#475569', l.papel, 3);
  // The ring and the dot at the top are the handle of the ramp.
  disco(l, T, 7, l.papel, tinta);
  disco(l, T, 2.6, tinta);
  // It has to be seen to be dragged.
  cubreCaja(l, cajaDe(T, 40, 40));
}

/** A block on the floor or on an incline. */
export function escenaPlano(l: Lienzo, q: Cuadro): void {
  const rampa = rampaDe(enPx(l, q.centro), q.fisica, l.M.caja);
  if (rampa.theta > 0) inclinado(l, rampa);
  else piso(l, q, rampa);
  const { P, u, n } = rampa;
  // a and b count half sides along u and n. The corners are then listed around the edge, as
  // another order would cross the outline.
  const esquina = (a: number, b: number): P2 => mas(mas(P, u, a * MEDIO), n, b * MEDIO);
  const bloque = [esquina(-1, -1), esquina(1, -1), esquina(1, 1), esquina(-1, 1)];
  figura(l, bloque, segun(l, 'rgba(191,219,254,0.85)', 'rgba(96,165,250,0.18)'), segun(l, '#1e3a8a', '#93c5fd'));
}
