/*
 * Runs the dialog from its opening to its outcome. The sheet's record becomes a draft that all
 * sections share, and each change replaces b.hf and repaints the sections and the preview with the
 * scope given. The record is written only after the window has answered: to apply, to remove, or
 * to go on writing in the sheet, which saves the draft first. Cancelling simply lets the draft go.
 */
import type { Hf, Lugar } from '../../../core/ajenos';
import { coma } from '../../../core/comun/texto';
import { PX_CM } from '../../../core/medidas';
import type { VistaHoja } from '../../../core/servicios';
import { el, pintado } from '../../../kits/dom';
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { pide, TORV } from '../../../torv';
import { luzDe } from '../banda';
import { editar } from '../editor/abre';
import { cierra } from '../editor/cierra';
import { invaden } from '../encaja';
import { altos as altosDe, hfDe, margenes } from '../franjas';
import { guarda, sinPaginas } from '../guarda';
import { kVisible } from '../menus';
import type { Alcance, Borrador, Seccion } from './estado';
import { galeria } from './galeria';
import { letra } from './letra';
import { logos } from './logos';
import { numero } from './numero';
import { type EnHoja, textos } from './textos';
import { vista } from './vista';

const { ZONAS } = EncabezadoPie;

/** A band in less than this lies on what is written. */
const ESTRECHO = 38;

/** Whether a record puts something into a band. */
const usa = (hf: Hf, lugar: Lugar): boolean =>
  hf.diseno !== 'sencillo' ||
  ZONAS.some((z) => hf[lugar][z]) ||
  (hf.num.activo && hf.num.donde === lugar) ||
  hf.logos.some((logo) => logo.lugar === lugar);

function avisoMargenes(b: Borrador): Seccion {
  const nodo = el('p', { class: 'torv-hfm-aviso', role: 'status' });
  // Read once, when the section is built. Each repaint only asks again whether the draft uses the
  // bands.
  const { arriba, abajo } = margenes();
  const cm = (px: number): string => `${coma((px / PX_CM).toFixed(1))} cm`;
  return {
    el: nodo,
    pinta() {
      // A wide margin or an unused band yields false and is filtered out. With both narrow, the
      // two phrases are joined by "y".
      const estrechos = [
        arriba < ESTRECHO && usa(b.hf, 'enc') && `el margen superior (${cm(arriba)})`,
        abajo < ESTRECHO && usa(b.hf, 'pie') && `el margen inferior (${cm(abajo)})`,
      ].filter(Boolean);
      nodo.hidden = estrechos.length === 0;
      nodo.textContent = `Ojo: ${estrechos.join(' y ')} es estrecho para un encabezado o un pie: póngalo de 1 cm o más en Diseño → Diseño de página, para que no quede encima del contenido.`;
    },
  };
}

/**
 * A saved record goes through sanea. Without one, the default is taken with its number switched
 * on, unless the page's own numbering is off; a missing TORV.Pagina counts as on.
 */
function deLaHoja(hoja: VistaHoja): Hf {
  const guardado = hfDe(hoja.doc);
  if (guardado) return EncabezadoPie.sanea(guardado);
  const nuevo = EncabezadoPie.POR_DEFECTO();
  return { ...nuevo, num: { ...nuevo.num, activo: TORV.Pagina?.get().numeracion !== false } };
}

function aplica(hoja: VistaHoja, hf: Hf): void {
  guarda(hf);
  if (sinPaginas(hoja)) return;
  // Counted after guarda, so that the regions are held against the bands just applied.
  const n = invaden(hoja);
  if (n === 0) {
    hoja.app.toast('Encabezado y pie aplicados.', { tipo: 'ok', ms: 1800 });
    return;
  }
  const quedan = `${n} ${n === 1 ? 'región queda' : 'regiones quedan'}`;
  hoja.app.toast(
    `Encabezado y pie aplicados. ${quedan} dentro de su franja: pulse Diseño → Encajar y se corren al cuerpo de la página sin encimarse.`,
    { tipo: 'warn', ms: 8000 },
  );
}

function quita(hoja: VistaHoja): void {
  // null in place of a record is what takes header and footer away.
  guarda(null, 'Quitar encabezado y pie');
  const vuelve = TORV.Pagina?.get().numeracion !== false ? ': la hoja vuelve a su número de siempre.' : '.';
  hoja.app.toast(`Sin encabezado ni pie${vuelve}`, { tipo: 'ok', ms: 2600 });
}

/** The whole header and footer in one window. The sheet changes once, when it is accepted. */
export async function abrir(hoja: VistaHoja, zona: Lugar | 'num'): Promise<void> {
  // Ends an open edit of a band before the draft is read from the record.
  cierra();
  // A failed load is swallowed, and the dialog opens all the same.
  await pide('EncabezadoAdornos').catch(() => null);
  const { wpx = 816, hpx = 1056 } = TORV.Pagina?.medidas() ?? {};
  const mg = margenes();
  const altos = altosDe(mg);
  const luz = luzDe(hoja.els.paper);
  let enHoja: EnHoja | null = null;
  const b: Borrador = {
    hf: deLaHoja(hoja),
    // Sections must read b.hf afresh each time, since this puts a new object there. None may call
    // it while being built, because pinta is a const set further down.
    pon(parche, alcance = 'todo') {
      b.hf = { ...b.hf, ...parche };
      pinta(alcance);
    },
  };
  // The place is noted before the window closes, for the code after the await reads it.
  const edita = (donde: EnHoja): void => {
    enHoja = donde;
    hoja.app._cierraModal?.('editar');
  };
  const titulo = hoja.doc.title || 'Hoja de trabajo';
  const num = numero(b);
  const secciones = [avisoMargenes(b), galeria(b, luz), letra(b), textos(b, edita), logos(b, altos), num];
  const previa = vista(b, { w: wpx, h: hpx, mg, altos, luz, titulo });
  const pinta = (alcance: Alcance): void => {
    for (const s of [...secciones, previa]) s.pinta(alcance);
  };
  const cuerpo = el(
    'div',
    { class: 'torv-hfm' },
    el(
      'div',
      { class: 'torv-hfm-form' },
      secciones.map((s) => s.el),
    ),
    previa.el,
  );
  document.body.classList.add('torv-hfm-abierta');
  // Not awaited yet: the body has to be in the page for the first paint, and the answer is awaited
  // further down.
  const respuesta = hoja.app.modal({
    title: 'Encabezado y pie de página',
    wide: true,
    cls: 'is-hf',
    body: cuerpo,
    focus: zona === 'num' ? num.el.querySelector('input')! : '[role="radio"][aria-checked="true"]',
    buttons: [
      { label: 'Quitar todo', value: 'quitar', danger: true },
      { label: 'Cancelar', value: null },
      { label: 'Aplicar', value: 'ok', primary: true },
    ],
  });
  // in the page, where the pictures can be measured
  pinta('todo');
  // After the paint, which fills the gallery and the logos above and so pushes this section down.
  if (zona === 'num') num.el.scrollIntoView({ block: 'start' });
  const valor = await respuesta;
  document.body.classList.remove('torv-hfm-abierta');
  if (valor === 'quitar') quita(hoja);
  if (valor === 'ok') aplica(hoja, b.hf);
  // TypeScript does not see that edita assigns it from a closure and would take it for null, hence
  // the cast.
  const donde = enHoja as EnHoja | null;
  if (valor !== 'editar' || !donde) return;
  // Saved without the messages of aplica. The band is opened only once pintado has resolved, on
  // the page that kVisible gives.
  guarda(b.hf);
  await pintado();
  editar(hoja, donde.lugar, kVisible(hoja), donde.zona);
}
