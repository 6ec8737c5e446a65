/*
 * Paints an arrow of the scene, either with a solid body and its name or thin and with its screen
 * measures noted. `pintaVector` projects both ends, lays the highlight first and hands one
 * `Flecha` to `gruesa` or `fina`; an arrow without length ends there as a disc. Both turn pixel
 * sizes into world units with the scale at the tip, cut the stem where the head begins, and paint
 * stem, cone and base in that order, the later ones on top.
 */
import { acota } from '../../comun';
import { dist, lerp, normaliza, punto, resta } from '../../proyeccion3d/vectores';
import { ORIGEN } from '../objetos';
import type { Cuadro3D, De, P3 } from '../tipos';
import { rotula } from './rotulos';
import { circulo3D, degradadoCuerpo, envolvente, sombra } from './solidos';
import { css, DASH, disco, type Px, pol, realce, rellena, tinta, traza } from './trazos';

/** The thin arrow at its reference thickness, in pixels. */
const PUNTA_FINA = { grosorNormal: 2.6, largo: 18, diametro: 9.5 };

/** What both arrows need to know of their place. */
interface Flecha {
  o: De<'vector'>;
  A: P3;
  B: P3;
  a: Px;
  b: Px;
  /** Unit direction, length, and pixels per unit at the tip. */
  e: P3;
  d: number;
  s: number;
  rgb: readonly number[];
  grosor: number;
  conPunta: boolean;
  /** Dashes of a thin stem. */
  raya: number[];
}

/** Across a segment of the screen; across nothing, to the right. */
function normalPx(a: Px, b: Px): Px {
  const largo = Math.hypot(b[0] - a[0], b[1] - a[1]);
  // A quarter turn of the unit direction: a segment of (10, 0) gives (0, 1), which is down on the
  // canvas. The threshold avoids dividing by a length of zero.
  return largo > 1e-6 ? [-(b[1] - a[1]) / largo, (b[0] - a[0]) / largo] : [1, 0];
}

const medioPx = (a: Px, b: Px): Px => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];

/** A filled outline with its edge. Less than a triangle shows nothing. */
function pieza(
  ctx: CanvasRenderingContext2D,
  pts: Px[],
  color: string | CanvasGradient,
  filo: string,
  ancho: number,
): void {
  if (pts.length < 3) return;
  rellena(ctx, pts, color);
  // `rellena` leaves its closed path current, so this stroke follows the same outline.
  ctx.strokeStyle = filo;
  ctx.lineWidth = ancho;
  ctx.lineJoin = 'round';
  ctx.stroke();
}

/** The base of a head, which only an arrow that flies away shows. */
function base(c: Cuadro3D, f: Flecha, circulo: Px[], ancho: number): void {
  if (punto(f.e, c.cam.mira()) >= 0) return;
  const atras: P3 = [-f.e[0], -f.e[1], -f.e[2]];
  pieza(c.ctx, circulo, sombra(f.rgb, atras, c.luz, c.cam.mira()), tinta(f.rgb, 0.45), ancho);
}

function gruesa(c: Cuadro3D, f: Flecha): void {
  const { ctx, cam } = c;
  const { A, B, a, b, e, d, s, rgb } = f;
  // The head takes 22 % of the length, held between 10 and 38 pixels but never beyond 42 % of the
  // arrow: with d = 2 and s = 50 that is 0.44, or 22 pixels.
  const h = Math.min(acota(0.22 * d, 10 / s, 38 / s), 0.42 * d);
  const rh = h / 3;
  const ancho = Math.max(1.1 / s, rh * 0.42 * Math.sqrt(f.grosor / 2.4));
  // The last bound keeps the stem narrower than the head, even where the minimum of 1.1 pixels
  // asks for more.
  const rs = Math.min(ancho, Math.max(8, 3.2 * f.grosor) / s, 0.82 * rh);
  const C = f.conPunta ? lerp(A, B, (d - h) / d) : B;
  const enC = cam.proyecta(C);
  const cpx: Px = [enC.x, enC.y];
  const medio = Math.max(1, rs * Math.max(cam.escalaEn(A), s));
  const cuerpo = degradadoCuerpo(c, rgb, e, medioPx(a, cpx), normalPx(a, cpx), medio, 0);
  pieza(ctx, envolvente([...circulo3D(c, A, rs, e), ...circulo3D(c, C, rs, e)]), cuerpo, tinta(rgb, 0.52), 1);
  if (f.conPunta) {
    const circulo = circulo3D(c, C, rh, e);
    const cono = degradadoCuerpo(c, rgb, e, medioPx(cpx, b), normalPx(cpx, b), Math.max(1.5, rh * s), rh / h);
    pieza(ctx, envolvente([...circulo, b]), cono, tinta(rgb, 0.52), 1);
    base(c, f, circulo, 0.9);
  }
  if (!c.op.nombres) return;
  const { r, u } = cam.base();
  // The name stands beyond the tip, on the side the arrow points to, and is aligned so that it
  // runs away from it.
  const derecha = punto(e, r) >= 0;
  rotula(c, b[0] + (derecha ? 11 : -11), b[1] + (punto(e, u) >= 0 ? -13 : 13), f.o.nombre, {
    ...{ color: css(rgb), italic: true, size: 12.5 },
    align: derecha ? 'left' : 'right',
  });
}

function fina(c: Cuadro3D, f: Flecha): void {
  const { ctx, cam, tema } = c;
  const { A, B, a, b, e, d, rgb } = f;
  const g = acota(f.grosor || PUNTA_FINA.grosorNormal, 1, 6);
  // The head grows with the stem: a thickness of 5.2 gives k = 2, so a head 36 pixels long and 19
  // wide.
  const k = g / PUNTA_FINA.grosorNormal;
  const largo = PUNTA_FINA.largo * k;
  const w = (PUNTA_FINA.diametro * k) / 2;
  const s = Math.max(1e-300, f.s);
  // The sine of the angle between the arrow and the line of sight: leaning towards the eye it looks shorter.
  const lado = Math.max(0.35, Math.sqrt(Math.max(0, 1 - punto(e, cam.mira()) ** 2)));
  // Dividing by `lado` makes up for the foreshortening; a short arrow gives at most 60 % of itself
  // to the head.
  const h = Math.min(largo / s / lado, 0.6 * d);
  // When that limit bites, the head narrows in proportion: if 0.36 is wanted and 0.18 allowed, its
  // half width is halved too.
  const r = (w / s) * Math.min(1, (h * lado) / (largo / s));
  const C = f.conPunta ? lerp(A, B, (d - h) / d) : B;
  const enC = cam.proyecta(C);
  const cpx: Px = [enC.x, enC.y];
  const papel = css(c.rgba(tema.papel), 0.85);
  if (Math.hypot(cpx[0] - a[0], cpx[1] - a[1]) > 0.5) {
    traza(ctx, [a, cpx], papel, g + 2.2);
    pol(ctx, [a, cpx]);
    // `traza` has left round caps on the context, which would push the stem beyond its ends.
    ctx.lineCap = 'butt';
    ctx.lineWidth = g;
    ctx.strokeStyle = degradadoCuerpo(c, rgb, e, medioPx(a, cpx), normalPx(a, cpx), Math.max(0.8, g / 2), 0);
    ctx.setLineDash(f.raya);
    ctx.stroke();
    // Dashes stay on the context until changed, and `pieza` strokes without setting its own.
    ctx.setLineDash([]);
  }
  if (f.conPunta) {
    const circulo = circulo3D(c, C, r, e);
    const contorno = envolvente([...circulo, b]);
    if (contorno.length > 2) {
      traza(ctx, contorno, papel, 2, undefined, true);
      const cono = degradadoCuerpo(c, rgb, e, medioPx(cpx, b), normalPx(cpx, b), Math.max(1.5, w), r / h);
      pieza(ctx, contorno, cono, tinta(rgb, 0.5), 0.8);
    }
    base(c, f, circulo, 0.8);
    // Almost head-on only a disc is left: a light dot marks the point.
    if (Math.hypot(b[0] - cpx[0], b[1] - cpx[1]) < 0.6 * w) {
      disco(
        ctx,
        b,
        1.4,
        css(
          rgb.map((x) => x + (255 - x) * 0.55),
          0.95,
        ),
      );
    }
  }
  const largoPx = Math.hypot(b[0] - a[0], b[1] - a[1]);
  c.medidasFinas.push({ id: f.o.id ?? '', grosor: g, punta: largo, base: 2 * w, largoPx });
}

export function pintaVector(c: Cuadro3D, o: De<'vector'>): void {
  const A = o.de ?? ORIGEN;
  const B = o.a;
  const [enA, enB] = [c.cam.proyecta(A), c.cam.proyecta(B)];
  if (enA.detras || enB.detras) return;
  const a: Px = [enA.x, enA.y];
  const b: Px = [enB.x, enB.y];
  realce(c, o, [a, b]);
  const estilo = c.estiloDe(o);
  const rgb = c.rgba(estilo.color).slice(0, 3);
  const d = dist(A, B);
  // Without a length there is no direction, so this must return before the division by `d` below.
  // In scenes with a radius under 1 the threshold shrinks with it.
  if (d < 1e-12 * Math.min(1, c.caja.radio)) {
    disco(c.ctx, a, 3.2, tinta(rgb, 0.85));
    if (c.op.nombres && !o.fino) {
      rotula(c, a[0] + 9, a[1] - 9, o.nombre, { color: css(rgb), italic: true, size: 12, align: 'left' });
    }
    return;
  }
  const conPunta = estilo.punta !== 'ninguna';
  const e = normaliza(resta(B, A).map((x) => x / d) as P3);
  const raya = DASH[estilo.estilo] ?? [];
  const s = c.cam.escalaEn(B);
  (o.fino ? fina : gruesa)(c, { o, A, B, a, b, e, d, s, rgb, grosor: estilo.grosor, conPunta, raya });
}
