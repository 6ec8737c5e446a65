/*
 * Builds the page design dialog and the short menu of backgrounds. The dialog edits a draft: a
 * control hands its change to `Borrador.cambia`, which applies it, cleans the whole record with
 * `normaliza` and repaints the controls and the preview. The controls therefore show what the
 * cleaning left, not what was asked for. The sheet is untouched until the user accepts, when both
 * records are stored as one undo step.
 */
import type { DisenoPagina } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import type { OpcionMenu } from '../../core/documento/tipos';
import { el, icono } from '../../kits/dom';
import { leeNumero } from '../../math/formulas/lectura-llana';
import { hojaActual, registros } from './aplica';
import { set, setFondo } from './cambia';
import { miniatura, muestra } from './miniatura';
import { FONDOS, MARGEN, normaliza, type Registros, TAMANOS } from './registro';

/**
 * Shown in the colour field while the record holds null, as such a field cannot be empty. It is
 * not written into the record.
 */
const TINTA = '#3A6096';

/** The settings while they are edited: every change goes through the same cleaning as the stored ones. */
interface Borrador {
  /**
   * Replaced by a new object at every change, so a control has to read it afresh and must not hold
   * on to it.
   */
  r: Registros;
  cambia(fn: (r: Registros) => void): void;
}

/** A control of the dialog: its element, and how it shows the draft. */
interface Control {
  /**
   * Placed in the form once; afterwards `pinta` updates it in place.
   */
  el: HTMLElement;
  pinta(r: Registros): void;
}

/**
 * A numeric field. `lee` and `pon` work in the unit that is shown, and convert to and from the
 * stored one where they differ.
 */
interface Numero {
  rotulo: string;
  unidad: string;
  decimales: number;
  lee(r: Registros): number;
  pon(r: Registros, v: number): void;
  /**
   * Left out, the field can be edited at all times.
   */
  activo?(r: Registros): boolean;
}

function numero(b: Borrador, { rotulo, unidad, decimales, lee: valor, pon, activo }: Numero): Control {
  const muestraValor = (): string => coma(valor(b.r).toFixed(decimales));
  const campo = el('input', {
    type: 'text',
    class: 'torv-campo',
    inputmode: 'decimal',
    autocomplete: 'off',
    oninput: () => {
      // Pixels are read as a plain number, with no unit passed to the reader.
      const v = leeNumero(campo.value, unidad === 'px' ? {} : { unidad });
      // Text that cannot be read, such as a half-typed number, leaves the draft at its last good
      // value.
      if (v.ok) b.cambia((r) => pon(r, v.n));
    },
    onchange: () => {
      // On leaving, the field takes the cleaned value from the draft, so unreadable or corrected
      // input does not stay on show.
      campo.value = muestraValor();
    },
  });
  return {
    el: el('label', { class: 'torv-campo-rotulo' }, el('span', null, `${rotulo} (${unidad})`), campo),
    pinta(r) {
      // Just an explicit `false` disables; a missing `activo` gives undefined and leaves the field
      // open.
      campo.disabled = activo?.(r) === false;
      // What is being typed stays as it is until the field is left.
      if (document.activeElement !== campo) campo.value = muestraValor();
    },
  };
}

function casilla(b: Borrador, rotulo: string, clave: 'numeracion' | 'saltos'): Control {
  const caja = el('input', {
    type: 'checkbox',
    onchange: () =>
      b.cambia((r) => {
        r.pagina[clave] = caja.checked;
        // The switch is also held in `hf.num.activo`, so both are set together and cannot
        // disagree. The other settings of `hf` are carried over.
        const { hf } = r.pagina;
        // A record that nobody has cleaned yet may lack it.
        if (clave === 'numeracion' && hf?.num) r.pagina.hf = { ...hf, num: { ...hf.num, activo: caja.checked } };
      }),
  });
  return {
    el: el('label', { class: 'torv-opcion' }, caja, rotulo),
    pinta(r) {
      // Set from the draft even after the user's own click, because the cleaning has the last
      // word.
      caja.checked = r.pagina[clave];
    },
  };
}

function tamano(b: Borrador): Control {
  const lista = el(
    'select',
    { class: 'torv-campo', onchange: () => b.cambia((r) => void (r.pagina.tamano = lista.value)) },
    Object.entries(TAMANOS).map(([value, t]) => el('option', { value }, t.nombre)),
  );
  return {
    el: el('label', { class: 'torv-campo-rotulo' }, el('span', null, 'Tamaño'), lista),
    pinta(r) {
      lista.value = r.pagina.tamano;
    },
  };
}

/** Buttons of which one is on. */
function uno<T extends string>(
  grupo: { clase: string; rotulo: string },
  opciones: { id: T; hijos: (Node | string)[]; titulo?: string }[],
  actual: (r: Registros) => T,
  elige: (id: T) => void,
): Control {
  // A click just reports the choice. Which button is on is decided in `pinta`, from the draft.
  const botones = opciones.map(({ id, hijos, titulo }) => ({
    id,
    nodo: el('button', { type: 'button', title: titulo, onclick: () => elige(id) }, hijos),
  }));
  return {
    el: el(
      'div',
      { class: grupo.clase, role: 'group', 'aria-label': grupo.rotulo },
      botones.map((x) => x.nodo),
    ),
    pinta(r) {
      for (const { id, nodo } of botones) nodo.setAttribute('aria-pressed', String(id === actual(r)));
    },
  };
}

function orientacion(b: Borrador): Control {
  const grupo = uno(
    { clase: 'torv-segmento', rotulo: 'Orientación' },
    [
      { id: 'vertical', hijos: [icono('fa-regular fa-file'), 'Vertical'] },
      { id: 'apaisada', hijos: [icono('fa-regular fa-file fa-rotate-90'), 'Horizontal'] },
    ],
    (r) => r.pagina.orientacion,
    (id) => b.cambia((r) => void (r.pagina.orientacion = id as DisenoPagina['orientacion'])),
  );
  return {
    el: el('div', { class: 'torv-campo-rotulo' }, el('span', null, 'Orientación'), grupo.el),
    pinta: grupo.pinta,
  };
}

const lado = (b: Borrador, rotulo: string, clave: keyof DisenoPagina['margenes']): Control =>
  numero(b, {
    rotulo,
    unidad: 'cm',
    decimales: 2,
    // Margins are stored in millimetres and shown in centimetres: 12.7 is shown from 1.27, and
    // typing 2 stores 20.
    lee: (r) => r.pagina.margenes[clave] / 10,
    pon: (r, v) => {
      r.pagina.margenes[clave] = v * 10;
    },
  });

/** A side of the paper as it lies: on its side, its width is the stored height. */
const medida = (b: Borrador, rotulo: string, vertical: 'anchoCm' | 'altoCm'): Control => {
  // Worked out at each call, since the orientation can be changed while the dialog is open and the
  // same field then stands for the other stored side.
  const clave = ({ pagina }: Registros): 'anchoCm' | 'altoCm' => {
    if (pagina.orientacion === 'vertical') return vertical;
    return vertical === 'anchoCm' ? 'altoCm' : 'anchoCm';
  };
  return numero(b, {
    rotulo,
    unidad: 'cm',
    decimales: 2,
    lee: (r) => r.pagina[clave(r)],
    pon: (r, v) => {
      r.pagina[clave(r)] = v;
    },
    // The sides can be typed for the custom size alone; with any other size they are shown but
    // locked.
    activo: (r) => r.pagina.tamano === 'personalizado',
  });
};

function color(b: Borrador): Control {
  const campo = el('input', {
    type: 'color',
    'aria-label': 'Color de las líneas',
    // Follows the picker while it is being moved, so the preview changes along with it.
    oninput: () => b.cambia((r) => void (r.fondo.color = campo.value)),
  });
  const tema = el(
    'button',
    { type: 'button', class: 'torv-btn is-tenue is-sm', onclick: () => b.cambia((r) => void (r.fondo.color = null)) },
    'El del tema',
  );
  return {
    el: el(
      'div',
      { class: 'torv-campo-rotulo' },
      el('span', null, 'Color de las líneas'),
      el('div', { class: 'torv-pagina-color' }, campo, tema),
    ),
    pinta(r) {
      campo.value = r.fondo.color ?? TINTA;
      // With null there is no colour of its own to give up, so the button has nothing to do.
      tema.disabled = r.fondo.color === null;
    },
  };
}

/**
 * In millimetres, as the record stores them; the fields beside them show centimetres.
 */
const MARGENES: [string, number][] = [
  ['Normales', MARGEN],
  ['Estrechos', 12.7],
  ['Sin márgenes', 0],
];

function presets(b: Borrador): HTMLElement {
  // Makes a new object for each click, so the draft does not share one with an earlier click. Each
  // side gets the same margin.
  const pon = (mm: number) => () =>
    b.cambia((r) => void (r.pagina.margenes = { arriba: mm, abajo: mm, izq: mm, der: mm }));
  return el(
    'div',
    { class: 'torv-chips', role: 'group', 'aria-label': 'Márgenes habituales' },
    MARGENES.map(([nombre, mm]) => el('button', { type: 'button', class: 'torv-chip', onclick: pon(mm) }, nombre)),
  );
}

const seccion = (titulo: string, ...hijos: (HTMLElement | HTMLElement[])[]): HTMLElement =>
  el('section', { class: 'torv-pagina-grupo' }, el('h3', null, titulo), hijos);

const fila = (...controles: Control[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-pagina-fila' },
    controles.map((c) => c.el),
  );

/**
 * Returns the controls in a flat list besides the element, for the dialog to repaint. A control
 * missing from that list would be on the page but would not follow the draft. The margin chips are
 * not in it because they show no state.
 */
function formulario(b: Borrador): { el: HTMLElement; controles: Control[] } {
  const papel = [tamano(b), orientacion(b)];
  const lados = [medida(b, 'Ancho', 'anchoCm'), medida(b, 'Alto', 'altoCm')];
  const margenes = [
    lado(b, 'Arriba', 'arriba'),
    lado(b, 'Abajo', 'abajo'),
    lado(b, 'Izquierdo', 'izq'),
    lado(b, 'Derecho', 'der'),
  ];
  const tramas = uno(
    { clase: 'torv-pagina-fondos', rotulo: 'Fondo' },
    FONDOS.map(({ id, nombre }) => ({ id, hijos: [muestra(id), nombre] })),
    (r) => r.fondo.id,
    (id) => b.cambia((r) => void (r.fondo.id = id)),
  );
  const ajustes = [
    numero(b, {
      rotulo: 'Separación',
      unidad: 'px',
      decimales: 0,
      lee: (r) => r.fondo.paso,
      pon: (r, v) => {
        r.fondo.paso = v;
      },
    }),
    numero(b, {
      rotulo: 'Intensidad',
      unidad: '%',
      decimales: 0,
      // Stored as a fraction and shown as a percentage: 0.25 reads as 25, and typing 40 stores
      // 0.4.
      lee: (r) => r.fondo.opacidad * 100,
      pon: (r, v) => {
        r.fondo.opacidad = v / 100;
      },
    }),
    color(b),
  ];
  const casillas = [
    casilla(b, 'Numerar las páginas', 'numeracion'),
    casilla(b, 'Mostrar los saltos de página', 'saltos'),
  ];
  return {
    el: el(
      'div',
      { class: 'torv-pagina-form' },
      seccion('Papel', fila(...papel), fila(...lados)),
      seccion('Márgenes', presets(b), fila(...margenes)),
      seccion('Fondo', tramas.el, fila(...ajustes)),
      seccion(
        'Páginas',
        casillas.map((c) => c.el),
      ),
    ),
    controles: [...papel, ...lados, ...margenes, tramas, ...ajustes, ...casillas],
  };
}

/** Edits a copy of the settings; accepting it is one step to undo. */
export async function abrirModal(): Promise<void> {
  // Without an open sheet there is nothing to edit, and no dialog appears.
  const hoja = hojaActual();
  if (!hoja) return;
  const borrador: Borrador = {
    r: structuredClone(registros()),
    // `fn` may write straight into the draft, which is a deep copy. Cleaning comes before
    // painting, so one change can also correct other fields on screen.
    cambia(fn) {
      fn(borrador.r);
      borrador.r = normaliza({ ...borrador.r });
      pinta();
    },
  };
  const vista = miniatura();
  const form = formulario(borrador);
  // Declared after `borrador`, which calls it; that works because no change can arrive before the
  // dialog is shown.
  const pinta = (): void => {
    for (const c of [...form.controles, vista]) c.pinta(borrador.r);
  };
  pinta();
  const acepta = await hoja.app.modal({
    title: 'Diseño de página',
    wide: true,
    cls: 'torv-pagina-dialogo',
    focus: 'select',
    body: [form.el, vista.el],
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Aplicar', value: true, primary: true },
    ],
  });
  // Any other answer than the accepting button's drops the draft, and the sheet stays as it was.
  if (acepta !== true) return;
  const { pagina, fondo } = borrador.r;
  // `set` and `setFondo` each push a step of their own when something differs; the batch joins
  // them, so a single undo restores paper and background together.
  hoja.doc.history.batch('Diseño de página', () => {
    set(pagina);
    setFondo(fondo.id, fondo);
  });
}

export function menuFondos(x = 120, y = 120): void {
  // Read when the menu opens, to tick the background in use.
  const actual = registros().fondo.id;
  const opciones: OpcionMenu[] = [
    ...FONDOS.map(({ id, nombre, icono: clase }) => ({
      label: nombre,
      icon: id === actual ? 'fa-solid fa-check' : clase,
      // Passing just the id keeps the stored colour, spacing and opacity of the lines.
      run: () => setFondo(id),
    })),
    { sep: true },
    { label: 'Diseño de página…', icon: 'fa-solid fa-file-lines', run: () => void abrirModal() },
  ];
  // `registros` gives default records when no sheet is open, but the menu needs the sheet's
  // application and then does not appear.
  hojaActual()?.app.menu(opciones, x, y);
}
