/*
 * Paints labels, flat arrowheads, halos and grab rings on a 2D canvas, over a frame of the scene.
 * `pintaEncima` bundles context, projection, label plan and marks into one `Hoja` for the helpers.
 * It walks the texts first, looking up by key the place the plan gave to each label, and then
 * draws the box of the chosen label and the rings, so these lie on top. World points go through
 * `px`, and a null from it drops the piece that needs it.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { enTema } from '../../../../math/vectores/pulido/color';
import { TarjetaVector as T } from '../../../../math/vectores/tarjeta';
import { componentes } from '../../../../math/vectores/tarjeta/polar';
import { rotulo, texto } from '../../pinta/trazos';
import type { PlanRotulos } from '../../rotulos/plan';
import type { Asa, Construido, Dibujado, PedidoTexto } from '../tipos';
import type { EnPx } from './plan';
import { type Letrero, letreroOp, letreroVector, TAM, tamDe } from './textos';

type Ctx = CanvasRenderingContext2D;

/** What of the drawing is in somebody's hand. An exported picture has none of it. */
export interface Marcas {
  /**
   * Id of the chosen vector, compared with `g.id`.
   */
  elegido: string | null;
  /**
   * Key of a label in `plan.porClave`, such as `v:` plus an id for a vector's own name.
   */
  rotulo: string | null;
  /** What is dragged, else what lies under the pointer. */
  asa: Pick<Asa, 'id' | 'asa'> | null;
  arrastra: boolean;
  /** Tips move up and down. */
  enZ: boolean;
  /** Half the size of a target. */
  radio: number;
}

interface Hoja {
  ctx: Ctx;
  papel: string;
  px: EnPx;
  plan: PlanRotulos;
  marcas: Marcas | null;
}

/**
 * Without a name the tail is the whole label, painted as plain text; `op` then goes unused.
 */
const pon = ({ ctx, papel }: Hoja, { nombre, cola, op }: Letrero, c: P2, color: string): void => {
  if (nombre) rotulo(ctx, nombre, c, color, papel, cola, op);
  else texto(ctx, cola, c, color, 12, papel, true);
};

/** The last piece of an arc is shorter than its head. */
const TRAS_PUNTA = 20;

/** A flat head that ends at b. */
function puntita({ ctx, papel, px }: Hoja, t: Extract<PedidoTexto, { tipo: 'punta' }>): void {
  const [a, b] = [px(t.de), px(t.a)];
  if (!a || !b) return;
  const largo = Math.hypot(b[0] - a[0], b[1] - a[1]);
  // A short piece is stretched backwards to 20 px, keeping b and the direction: with a length of
  // 8, k is 2.5. Longer pieces keep k = 1. The `|| 1` avoids dividing by zero when both ends
  // coincide.
  const k = Math.max(1, TRAS_PUNTA / (largo || 1));
  const atras: P2 = [b[0] - k * (b[0] - a[0]), b[1] - k * (b[1] - a[1])];
  const f = T.flecha(atras, b, { punta: t.chica ? 8 : 12 });
  if (!f) return;
  ctx.beginPath();
  // On a fresh path the first `lineTo` just sets the starting point, so no `moveTo` is needed.
  for (const p of f.punta) ctx.lineTo(...p);
  ctx.closePath();
  ctx.fillStyle = enTema(t.color, papel);
  ctx.fill();
}

function halo({ ctx, papel, px }: Hoja, g: Dibujado): void {
  const [a, b] = [px(g.cola), px(g.punta)];
  if (!a || !b) return;
  ctx.save();
  // `save` and `restore` enclose these settings; otherwise the faint alpha and wide stroke would
  // leak into the labels painted next.
  Object.assign(ctx, { globalAlpha: 0.22, lineCap: 'round', lineWidth: 11, strokeStyle: enTema(g.v.color, papel) });
  ctx.beginPath();
  ctx.moveTo(...a);
  ctx.lineTo(...b);
  ctx.stroke();
  ctx.restore();
}

/** The names of two vectors, with words or a sign between them and around. */
function pareja(h: Hoja, c: P2, t: { nA: string; nB: string; color: string }, entre: string, antes = ''): void {
  const { ctx, papel } = h;
  const corrido = (dx: number): P2 => [c[0] + dx, c[1]];
  // Room on either side of the middle: more for a word than for a sign. For «de A hacia B» the
  // offsets from the centre are -46, -23, 10 and 43; for «A × B» they are -18, 0 and 18.
  const medio = entre.length > 1 ? 33 : 18;
  const dx = antes ? 10 : 0;
  if (antes) texto(ctx, antes, corrido(-46), t.color, TAM.nota, papel, true);
  rotulo(ctx, t.nA, corrido(dx - medio), t.color, papel);
  texto(ctx, entre, corrido(dx), t.color, entre.length > 1 ? TAM.nota : 14, papel, true);
  rotulo(ctx, t.nB, corrido(dx + medio), t.color, papel);
}

function letrero(h: Hoja, t: PedidoTexto, [x, y]: P2): void {
  const { ctx, papel } = h;
  if (t.tipo === 'vector') pon(h, letreroVector(t.g), [x, y], t.g.v.color);
  else if (t.tipo === 'rotulo') pon(h, letreroOp(t.rotulo), [x, y], t.color);
  else if (t.tipo === 'giro') pareja(h, [x, y], t, 'hacia', 'de');
  else if (t.tipo === 'producto') {
    // With a scale line the names move up to make room: for y = 100 they sit at 92 and the scale
    // at 108.
    const arriba = t.extra ? y - 8 : y;
    pareja(h, [x, arriba], t, '×');
    if (t.extra) texto(ctx, t.extra, [x, arriba + 16], t.color, TAM.escala, papel, true);
  } else if ('texto' in t) texto(ctx, t.texto, [x, y], t.color, tamDe(t), papel, true);
}

function marcaRotulo({ ctx, plan, papel, marcas }: Hoja): void {
  // No box is drawn when no label is chosen or its key has no box in this frame's plan.
  const q = marcas?.rotulo && plan.porClave.get(marcas.rotulo)?.caja;
  if (!q) return;
  ctx.save();
  ctx.strokeStyle = enTema('#1f4fb5', papel);
  ctx.globalAlpha = 0.8;
  ctx.setLineDash([3, 2]);
  ctx.strokeRect(q.x0 - 2, q.y0 - 2, q.x1 - q.x0 + 4, q.y1 - q.y0 + 4);
  ctx.restore();
}

/** A ring to grab; `enZ` shows that it goes up and down. */
function aro({ ctx, papel, marcas }: Hoja, [x, y]: P2, color: string, activo: boolean, enZ: boolean): void {
  // Marks cannot be null here: `pintaEncima` returns before the rings when there are none.
  const r = marcas!.radio;
  const tinta = enTema(color, papel);
  ctx.save();
  Object.assign(ctx, { strokeStyle: tinta, fillStyle: tinta, lineWidth: 1.5 });
  ctx.beginPath();
  ctx.arc(x, y, r, 0, 2 * Math.PI);
  // The active ring gets a faint fill and a solid outline, the others a dashed, paler one.
  if (activo) {
    ctx.globalAlpha = 0.12;
    ctx.fill();
    ctx.globalAlpha = 1;
  } else {
    ctx.globalAlpha = 0.6;
    ctx.setLineDash([3, 3]);
  }
  ctx.stroke();
  if (enZ) {
    // One triangle above and one below, clear of the ring: with a radius of 10 the upper one has
    // its base at y - 15 and its point at y - 21.
    for (const s of [-1, 1]) {
      ctx.beginPath();
      ctx.moveTo(x - 4.5, y + s * (r + 5));
      ctx.lineTo(x, y + s * (r + 11));
      ctx.lineTo(x + 4.5, y + s * (r + 5));
      ctx.fill();
    }
  }
  ctx.restore();
}

function asas(h: Hoja, g: Dibujado): void {
  const { asa, elegido, arrastra, enZ, radio } = h.marcas!;
  // The held or hovered part, if it belongs to this vector. Any part will do to show the rings,
  // even the body, so an unchosen vector gets them too.
  const suya = asa?.id === g.id ? asa.asa : null;
  if (elegido !== g.id && !suya) return;
  const [a, b] = [h.px(g.cola), h.px(g.punta)];
  // `deHoja` on either the vector or its reading takes away the tip's ring; the tail's depends on
  // `desde` alone.
  const atado = g.v.deHoja || g.r.deHoja;
  if (b && !atado) aro(h, b, g.v.color, suya === 'punta', enZ);
  if (a && g.v.desde) aro(h, a, g.v.color, suya === 'cola', false);
  // The components are written above the tip while an end is dragged, not while the body is.
  if (!arrastra || !b || (suya !== 'punta' && suya !== 'cola')) return;
  const cuanto = componentes(g.r.comps, g.r.unidad, 3);
  texto(h.ctx, cuanto, [b[0], b[1] - radio - 14], '#1f2937', TAM.nota, h.papel, true);
}

/** Paints over a frame of the scene: names, notes and what can be grabbed. Without marks it is a picture to keep. */
export function pintaEncima(
  ctx: Ctx,
  dibujo: Construido,
  px: EnPx,
  plan: PlanRotulos,
  papel: string,
  marcas: Marcas | null,
): void {
  const h: Hoja = { ctx, papel, px, plan, marcas };
  for (const t of dibujo.textos) {
    if (t.tipo === 'punta') puntita(h, t);
    else if (t.tipo === 'sombra') {
      // Without marks p is null, so a picture to keep has no shadow note.
      const p = marcas && px(t.p);
      if (p) texto(ctx, 'sombra en xy', [p[0], p[1] + 13], '#475569', 10.5, papel);
    } else {
      // Before the check for a place, so that a chosen vector has its halo even if its label was
      // omitted.
      if (t.tipo === 'vector' && marcas?.elegido === t.g.id) halo(h, t.g);
      // The key must be formed as in `planEspacio`, or the label is not found and goes unpainted.
      const sitio = plan.porClave.get(t.tipo === 'vector' ? `v:${t.g.id}` : t.clave);
      if (!sitio?.c || sitio.omitido) continue;
      // Repeated names of copies ask for 0.5. It is set back to 1 below so that later texts are
      // not faded.
      ctx.globalAlpha = sitio.pedido.alfa ?? 1;
      letrero(h, t, sitio.c);
      ctx.globalAlpha = 1;
    }
  }
  if (!marcas) return;
  marcaRotulo(h);
  for (const g of dibujo.geo) asas(h, g);
}
