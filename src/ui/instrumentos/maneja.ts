import { PX_CM } from '../../core/medidas';
import type { ServiciosApp } from '../../core/servicios';
import { acota } from '../../kits/comun';
import { campoDeTexto, focoHondo } from '../../kits/dom';
import { sigue } from '../../kits/gestos';
import type { P2 } from '../../kits/plano/tipos';
import { regionDelFoco } from '../sheet/dentro';
import { sueltaFoco } from '../sheet/gestos/comun';
import type { Instrumentos } from './capa';
import { ponCursor } from './cursor';
import { arcoDe, medidaArco } from './guias';
import {
  aUnidades,
  type Compas,
  GRADO,
  iLocal,
  lecturaDe,
  longitud,
  pasoAngular,
  radioTransp,
  type Transportador,
  UNIDADES,
} from './medidas';
import type { Hit } from './toca';

type Mueve = (p: P2, mayus: boolean) => void;

const aPaso = (v: number, paso: number): number => Math.round(v / paso) * paso;
const angulo = ([x, y]: P2, cx: number, cy: number): number => Math.atan2(y - cy, x - cx);

/** What a press does at once, without a drag; false when the part is dragged. */
function actua(c: Instrumentos, { o, k }: Hit): boolean {
  const t = c.sobre.transportador;
  if (k === 'close') c.cierra(o);
  else if (k === 'emitir') c.trazaAngulo();
  else if (k === 'circulo') c.trazaCircunferencia();
  else if (k === 'modo' && t) {
    const modo = t.modo === 180 ? 360 : 180;
    c.pon('transportador', { modo, brazoDeg: modo === 180 ? Math.min(180, t.brazoDeg) : t.brazoDeg });
    c.redibuja();
    c.emite('cambio', c.abiertos());
  } else if (k === 'unidad') {
    const unidad = UNIDADES[(UNIDADES.indexOf(c.unidad) + 1) % UNIDADES.length]!;
    c.pon('regla', { unidad });
    c.redibuja();
    c.app.toast(`Escala de la regla en ${unidad}.`, { tipo: 'info', ms: 1800 });
  } else return false;
  return true;
}

function mueveBrazo(c: Instrumentos, t: Transportador, p: P2, mayus: boolean): void {
  const leido = lecturaDe(t, p);
  const g = t.modo === 180 && leido > 180 ? (leido > 270 ? 0 : 180) : leido;
  const brazoDeg = aPaso(g, mayus ? 15 : 0.5) % 360;
  c.pon('transportador', { brazoDeg, brazoOn: true });
  c.emite('medida', { tipo: 'angulo', valor: brazoDeg });
}

/** Swings the lead round the needle: at most one turn, whose arc is drawn when it is let go. */
function barre(c: Instrumentos, o: Compas, p0: P2): { mueve: Mueve; suelta(): void } {
  const a0 = angulo(p0, o.cx, o.cy);
  let [previo, acum] = [a0, 0];
  return {
    mueve(p) {
      const a = angulo(p, o.cx, o.cy);
      acum = acota(acum + pasoAngular(previo, a), -2 * Math.PI, 2 * Math.PI);
      previo = a;
      const fi = a0 + acum;
      c.pon('compas', { fi, barrido: { a0, a1: fi, anti: acum < 0 } });
      c.mide(medidaArco(acum, o.r, c.unidad), [o.cx + o.r * Math.cos(fi), o.cy + o.r * Math.sin(fi) - 18]);
    },
    suelta() {
      c.pon('compas', { barrido: null });
      const arco = arcoDe([o.cx, o.cy], o.r, a0, acum);
      const { color, grosor } = c.lapiz;
      if (!arco || !c.anade([{ ...arco.trazo, c: color, g: grosor }], arco.etiqueta)) return;
      c.app.toast(`${arco.etiqueta} · r = ${longitud(o.r, c.unidad)}.`, { tipo: 'ok', ms: 2200 });
    },
  };
}

/** How a part of an instrument follows the pointer, from how the instrument was when it was pressed. */
function arrastreDe(c: Instrumentos, { o: clave, k }: Hit, p0: P2): Mueve {
  const { W, H } = c;
  const antes = c.sobre[clave]!;
  const a0 = angulo(p0, antes.cx, antes.cy) - antes.ang;
  if (k === 'rot') {
    return (p, mayus) =>
      c.pon(clave, { ang: aPaso(angulo(p, antes.cx, antes.cy) - a0, mayus ? 15 * GRADO : 0.5 * GRADO) });
  }
  if (k === 'len') return (p) => c.pon('regla', { len: acota(2 * Math.abs(iLocal(antes, p)[0]), 160, 1.2 * W) });
  if (k === 'rsz') return (p) => c.pon('transportador', { r: radioTransp(24 - iLocal(antes, p)[0], W) });
  if (k === 'brazo') return (p, mayus) => mueveBrazo(c, antes as Transportador, p, mayus);
  if (k === 'abrir') {
    return (p, mayus) => {
      const d = Math.hypot(p[0] - antes.cx, p[1] - antes.cy);
      const r = acota(mayus ? aUnidades(d, c.unidad) : d, 16, 0.46 * Math.min(W, H));
      c.pon('compas', { r });
      c.emite('medida', { tipo: 'radio', valor: r / PX_CM });
    };
  }
  const m = clave === 'transportador' ? (antes as Transportador).r + 46 : 30;
  const dentro = (v: number, largo: number): number =>
    clave === 'compas' ? v : acota(v, Math.min(m, largo / 2), Math.max(largo - m, largo / 2));
  return (p) => c.pon(clave, { cx: dentro(antes.cx + p[0] - p0[0], W), cy: dentro(antes.cy + p[1] - p0[1], H) });
}

/** The sheet does not hear of the press: the next keys would go on in the formula, or, with Shift held, be for its region. */
function dejaDeEscribir({ doc }: ServiciosApp): void {
  const escrita = campoDeTexto(focoHondo()) ? regionDelFoco() : null;
  sueltaFoco();
  if (escrita && doc.selection.has(escrita)) doc.select([...doc.selection].filter((id) => id !== escrita));
}

const ELIGEN = new Set(['move', 'rot', 'len', 'rsz']);
const QUIETO = 3;

/** A press on an instrument. */
export function agarra(c: Instrumentos, h: Hit, ini: PointerEvent, p0: P2): void {
  if (actua(c, h)) return;
  if (ELIGEN.has(h.k)) {
    dejaDeEscribir(c.app);
    if (!c.seleccionados().includes(h.o)) {
      if (!ini.shiftKey && c.app.doc.selection.size > 0) c.app.doc.select([]);
      c.selecciona([h.o], ini.shiftKey);
    }
    c.app.sheet.enfoca();
  }
  const antes = c.sobre[h.o]!;
  const vuelta = h.k === 'trazar' && c.sobre.compas ? barre(c, c.sobre.compas, p0) : null;
  const mueve = vuelta?.mueve ?? arrastreDe(c, h, p0);
  let movido = false;
  ponCursor(c, { arrastre: 'inst', hit: h });
  sigue(ini, c.el, {
    arrastra: () => movido,
    mueve(ev) {
      const p = c.punto(ev);
      movido ||= Math.hypot(p[0] - p0[0], p[1] - p0[1]) > QUIETO;
      if (!movido || !c.sobre[h.o]) return;
      mueve(p, ev.shiftKey);
      c.redibuja();
    },
    acaba(_, anula) {
      c.mide('');
      if (anula && c.sobre[h.o]) c.pon(h.o, antes);
      else if (vuelta) vuelta.suelta();
      // pointing at the scale marks the angle
      else if (!movido && h.o === 'transportador' && h.k === 'move') c.marcaAngulo(lecturaDe(antes, p0));
      c.redibuja();
      ponCursor(c, {});
    },
  });
}
