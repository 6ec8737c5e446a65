import type { CuentasFigura, TrazoNuevo } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { Emojis } from '../../datos/emojis';
import { colorEn } from '../../kits/color';
import { type Oyentes, oyentes } from '../../kits/dom';
import { cortaGestos, sigue, sigueAlguno } from '../../kits/gestos';
import type { P2 } from '../../kits/plano/tipos';
import { Figuras } from '../../math/dibujo/figuras';
import { anchoTexto, colorCSS, limpiaTxt, MAX_PUNTOS } from '../../math/dibujo/trazos';
import { DibujoRegion } from '../../regions/dibujo';
import { enGesto } from '../sheet/gestos/comun';
import { Borrado } from './borrador';
import type { Instrumentos } from './capa';
import { ponCursor } from './cursor';
import { type Hecho, medidaFigura, trazoSello, trazosFigura } from './figura';
import { type Guia, guia, guiaPuntero, sigueGuia } from './guias';
import { agarra } from './maneja';
import { type Hit, hitDedo } from './toca';

const decimo = (v: number): number => Math.round(v * 10) / 10;

/** Length of a dot, which the round ends of its line make. */
const PUNTO = 0.2;

const linea = (c: Instrumentos): { c: string; g: number } => ({ c: c.lapiz.color, g: c.lapiz.grosor });

/** Along an edge, a circle or an angle. */
function guiado(c: Instrumentos, ini: PointerEvent, p0: P2, g: Guia): void {
  const lleva = sigueGuia(g, p0, c.unidad);
  let ultimo = lleva(p0);
  ponCursor(c, { arrastre: 'dibujo', guia: true });
  sigue(ini, c.el, {
    mueve(ev) {
      ultimo = lleva(c.punto(ev));
      c.muestra(ultimo.trazo ? [ultimo.trazo] : []);
      c.mide(ultimo.medida.t, ultimo.medida.en);
    },
    acaba(_, anula) {
      c.mide('');
      if (!anula && ultimo.trazo) c.anade([{ ...ultimo.trazo, ...linea(c) }], ultimo.etiqueta);
      c.muestra([]);
      ponCursor(c, {});
    },
  });
}

/** By hand. Every place that the pointer has been at counts, not only one for each frame. */
function aMano(c: Instrumentos, ini: PointerEvent, p0: P2): void {
  const { sheet } = c.app;
  const { canvas, paper } = sheet.els;
  const junto = 1.2 / Math.max(1, sheet.zoom);
  const suave = c.modo === 'pluma';
  const partes: P2[][] = [[p0]];
  c.tinta.empieza(canvas.getBoundingClientRect(), sheet.zoom, colorEn(paper, colorCSS(c.lapiz.color)), c.lapiz.grosor);
  c.tinta.sigue([p0]);
  ponCursor(c, { arrastre: 'dibujo' });
  // the palm that rests beside a pen must not zoom the sheet
  if (ini.pointerType === 'pen') enGesto(true);
  sigue(ini, c.el, {
    mueve(_, todos) {
      const nuevos: P2[] = [];
      const papel = paper.getBoundingClientRect();
      for (const { clientX, clientY } of todos) {
        const p: P2 = [(clientX - papel.left) / sheet.zoom, (clientY - papel.top) / sheet.zoom];
        const ultimo = nuevos.at(-1) ?? partes.at(-1)!.at(-1)!;
        if (Math.hypot(p[0] - ultimo[0], p[1] - ultimo[1]) > junto) nuevos.push(p);
      }
      c.tinta.sigue(nuevos);
      for (const p of nuevos) {
        // what a drawing cannot keep as one stroke goes on as another
        if (partes.at(-1)!.length >= MAX_PUNTOS) partes.push([partes.at(-1)!.at(-1)!]);
        partes.at(-1)!.push(p);
      }
    },
    acaba(_, anula) {
      enGesto(false);
      // the dot of an i or of a product: only a click of the mouse leaves nothing
      if (partes[0]!.length === 1 && ini.pointerType !== 'mouse') partes[0]!.push([p0[0] + PUNTO, p0[1]]);
      const trazos = partes
        .filter((pts) => pts.length > 1)
        .map(
          (pts): TrazoNuevo => ({
            ...{ t: 'trazo', pts: pts.map(([x, y]) => [decimo(x), decimo(y)]) },
            ...linea(c),
            ...(suave ? { suave: true } : {}),
          }),
        );
      if (!anula && trazos.length > 0) c.anade(trazos, suave ? 'Trazo de pluma' : 'Trazo a mano');
      c.tinta.acaba();
      ponCursor(c, {});
    },
  });
}

const MAS: Record<string, number> = { ArrowUp: 1, ArrowRight: 1, '+': 1, ArrowDown: -1, ArrowLeft: -1, '-': -1 };

/** An arrow's shaft and heads are one piece from then on. */
const enUna = ({ trazos, etiqueta }: Hecho): TrazoNuevo[] =>
  trazos.length > 1 ? [{ t: 'grupo', hijos: trazos, nom: etiqueta }] : trazos;

function figura(c: Instrumentos, ini: PointerEvent, p0: P2): void {
  let [p1, mayus] = [p0, ini.shiftKey];
  const pinta = (): void => {
    const hecho = trazosFigura(c, p0, p1, mayus);
    c.muestra(hecho?.trazos ?? []);
    c.mide(hecho ? medidaFigura(c, p0, p1) : '', [p1[0], p1[1] - 20]);
  };
  const teclas = oyentes();
  teclas.en(
    window,
    'keydown',
    (ev) => {
      const n = MAS[ev.key];
      if (n === undefined) return;
      ev.preventDefault();
      ev.stopPropagation();
      const clave = Figuras.figura(c.figuraId || 'rect')?.param;
      if (!clave) return;
      const ahora: CuentasFigura = { lados: c.figuraLados, puntas: c.figuraPuntas, dientes: c.figuraDientes };
      c.setFigura(c.figuraId, undefined, { [clave]: ahora[clave] + n });
      pinta();
    },
    { capture: true },
  );
  ponCursor(c, { arrastre: 'figura' });
  sigue(ini, c.el, {
    mueve(ev) {
      [p1, mayus] = [c.punto(ev), ev.shiftKey];
      pinta();
    },
    acaba(_, anula) {
      teclas.termina();
      c.mide('');
      const hecho = anula ? null : trazosFigura(c, p0, p1, mayus);
      if (hecho) c.anade(enUna(hecho), hecho.etiqueta);
      c.muestra([]);
      ponCursor(c, {});
    },
  });
}

function sello(c: Instrumentos, ini: PointerEvent, p0: P2): void {
  let p1 = p0;
  const pinta = (): void => {
    const t = trazoSello(c.emojiCh, p0, p1);
    const [[x, y], s] = [t.o as P2, Number(t.s)];
    c.muestra([t]);
    c.mide(`${coma((s / 37.795).toFixed(2))} cm`, [x + s / 2, y - s / 2 - 14]);
  };
  pinta();
  ponCursor(c, { arrastre: 'emoji' });
  sigue(ini, c.el, {
    mueve(ev) {
      p1 = c.punto(ev);
      pinta();
    },
    acaba(_, anula) {
      c.mide('');
      const nombre = Emojis.busca(c.emojiCh)?.n ?? c.emojiCh;
      if (!anula) c.anade([trazoSello(c.emojiCh, p0, p1)], `Emoji ${nombre}`);
      c.muestra([]);
      ponCursor(c, {});
    },
  });
}

function borrador(c: Instrumentos, ini: PointerEvent, p0: P2): void {
  const borrado = new Borrado(c.app.doc);
  const dice = (p: P2): void => c.mide(`${borrado.n} ${borrado.n === 1 ? 'trazo' : 'trazos'}`, [p[0], p[1] - 22]);
  borrado.pasa(p0);
  dice(p0);
  ponCursor(c, { arrastre: 'borrador' });
  sigue(ini, c.el, {
    mueve(_, todos) {
      const pts = todos.map((ev) => c.punto(ev));
      for (const p of pts) borrado.pasa(p);
      if (pts.length > 0) dice(pts.at(-1)!);
    },
    acaba(_, anula) {
      c.mide('');
      borrado.acaba(!anula);
      ponCursor(c, {});
    },
  });
}

/** Puts a label whose left end is at a point. */
function poneTexto(c: Instrumentos, txt: string, [x, y]: P2, tam = c.textoTam, color = c.lapiz.color): boolean {
  const limpio = limpiaTxt(txt);
  if (!limpio) return false;
  const w = anchoTexto(limpio, tam);
  const letras = [...limpio];
  const nombre = `${letras.slice(0, 18).join('')}${letras.length > 18 ? '…' : ''}`;
  const trazo: TrazoNuevo = { t: 'texto', txt: limpio, o: [decimo(x + w / 2), decimo(y)], tam, c: color };
  return c.anade([trazo], `Etiqueta «${nombre}»`, false, { w: w + 80, h: 80 });
}

function texto(c: Instrumentos, { clientX: x, clientY: y }: PointerEvent, p: P2): void {
  // one press puts the label that is being written, the next begins another
  if (DibujoRegion.editorTextoAbierto()) {
    DibujoRegion.cierraEditorTexto(true);
    return;
  }
  const [tam, color] = [c.textoTam, c.lapiz.color];
  const alConfirmar = (txt: string): void => void poneTexto(c, txt, p, tam, color);
  DibujoRegion.abreEditorTexto({ x, y, tam: tam * c.app.sheet.zoom, color, alConfirmar });
}

const TEMBLOR = 12;
/** Half of what a fingertip covers, in screen pixels. */
const DEDO = 15;

/** With a pen in use, a finger moves the sheet. */
function empuja(c: Instrumentos, ini: PointerEvent): void {
  let { clientX: x, clientY: y } = ini;
  let mueve = false;
  sigue(ini, c.el, {
    mueve(ev) {
      // a palm that settles stays where it is
      mueve ||= Math.hypot(ev.clientX - x, ev.clientY - y) > TEMBLOR;
      if (!mueve) return;
      c.app.sheet.els.canvas.scrollBy(x - ev.clientX, y - ev.clientY);
      [x, y] = [ev.clientX, ev.clientY];
    },
    acaba: () => undefined,
  });
}

function conUtil(c: Instrumentos, ev: PointerEvent, p: P2): void {
  if (c.modo === 'lapiz' || c.modo === 'pluma') {
    const g = c.hayAlguno() ? guia(c.sobre, p) : null;
    if (g) guiado(c, ev, p, g);
    else aMano(c, ev, p);
  } else if (c.modo === 'figura') figura(c, ev, p);
  else if (c.modo === 'emoji') sello(c, ev, p);
  else if (c.modo === 'borrador') borrador(c, ev, p);
  else texto(c, ev, p);
}

/** With a pencil in hand a finger beside an instrument draws: only on it the nearest handle is meant. */
function parteDe(c: Instrumentos, { pointerType }: PointerEvent, p: P2): Hit | null {
  const justa = c.hit(p);
  if (pointerType !== 'touch' || (!justa && c.modo !== 'puntero')) return justa;
  return hitDedo(c.sobre, p, c.W, c.H, DEDO / c.app.sheet.zoom);
}

/** The tool in hand begins at a press. A finger moves the sheet once a pen is in use. */
export function empieza(c: Instrumentos, ev: PointerEvent, p = c.punto(ev)): void {
  if (ev.pointerType === 'pen' && !c.conPluma) {
    c.conPluma = true;
    c.app.toast('Con el lápiz óptico dibujas y con el dedo mueves la hoja.', { tipo: 'info', ms: 3200 });
  }
  if (ev.pointerType === 'touch' && c.conPluma && c.modo !== 'texto') empuja(c, ev);
  else conUtil(c, ev, p);
}

/** A press on the sheet goes to an instrument first, then to the tool in hand, then to the sheet. */
function alPulsar(c: Instrumentos, ev: PointerEvent): void {
  c.ultimo = ev.pointerType;
  const blanco = ev.target instanceof Element ? ev.target : null;
  const { canvas, paper } = c.app.sheet.els;
  if (ev.button !== 0 || !blanco || !canvas.contains(blanco) || c.app.modalOpen()) return;
  const propio = c.el.contains(blanco);
  const toma = (): void => {
    ev.preventDefault();
    ev.stopPropagation();
  };
  if (ev.pointerType === 'touch' && (sigueAlguno() || !ev.isPrimary)) {
    // a palm beside the pen, or the second finger of a zoom
    if (propio) toma();
    return;
  }
  // a pen wins over the hand that holds it
  if (ev.pointerType === 'pen') cortaGestos();
  const p = c.punto(ev);
  const h = c.hayAlguno() && (propio || paper.contains(blanco)) ? parteDe(c, ev, p) : null;
  if (h) {
    toma();
    agarra(c, h, ev, p);
    return;
  }
  if (c.modo === 'puntero') {
    const g = c.hayAlguno() && paper.contains(blanco) ? guiaPuntero(c.sobre, p) : null;
    if (!g) return;
    toma();
    guiado(c, ev, p, g);
    return;
  }
  if (!propio) return;
  toma();
  empieza(c, ev, p);
}

export function enlazaPulsa(c: Instrumentos, vida: Oyentes): void {
  vida.en(document, 'pointerdown', (ev) => alPulsar(c, ev), { capture: true });
  // Without this a finger has to go a good way before its first move arrives, and the line begins late.
  vida.en(c.el, 'touchstart', (ev) => c.modo !== 'puntero' && ev.cancelable && ev.preventDefault(), { passive: false });
}
