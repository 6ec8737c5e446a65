import { Document } from '../../../core/documento';
import type { BotonDialogo } from '../../../core/servicios';
import { comoPropuesta, el, oyentes } from '../../../kits/dom';
import { esFuncionDeLaHoja, motivoNombreMalo, nombreNuevo } from '../../../regions/matrix/nombre';
import type { CintaPropia } from '../tipos';
import { acota, conTecla, rejilla, type Tamano, TOPE } from './rejilla-tamano';

/** Larger ones do not fit on the line of a formula. */
const EN_FORMULA = 10;

const CORCHETES: [entorno: string, rotulo: string][] = [
  ['bmatrix', 'Corchetes [ ]'],
  ['pmatrix', 'Paréntesis ( )'],
  ['vmatrix', 'Determinante | |'],
];

/** A matrix of empty slots, to be filled in the formula. */
function latexMatriz(entorno: string, { filas, columnas }: Tamano): string {
  const fila = Array(columnas).fill('#?').join('&');
  return `\\begin{${entorno}}${Array(filas).fill(fila).join('\\\\')}\\end{${entorno}}`;
}

const campo = (rotulo: string, control: HTMLElement): HTMLElement =>
  el('label', { class: 'torv-campo-rotulo' }, el('span', null, rotulo), control);

/** The dialog's controls, which show one size. */
function controles(nombre: string | null) {
  const t: Tamano = { filas: 3, columnas: 3 };
  const rotulo = el('output', { class: 'torv-rtam-rotulo' });
  const numero = (clave: keyof Tamano): HTMLInputElement =>
    el('input', {
      type: 'number',
      min: 1,
      max: TOPE,
      class: 'torv-campo',
      oninput: (ev) => {
        const n = Number((ev.target as HTMLInputElement).value);
        cuadros.fija();
        if (n) pon({ ...t, [clave]: acota(n) }, ev.target as HTMLElement);
      },
      onblur: () => pon(t),
    });
  const campos = { filas: comoPropuesta(numero('filas')), columnas: comoPropuesta(numero('columnas')) };
  const cuadros = rejilla((nuevo) => pon(nuevo));
  const pon = (nuevo: Tamano, escribiendo?: HTMLElement): void => {
    Object.assign(t, nuevo);
    cuadros.pinta(t);
    rotulo.value = `${t.filas} × ${t.columnas}`;
    // The field being typed in keeps what is typed.
    for (const k of ['filas', 'columnas'] as const) if (campos[k] !== escribiendo) campos[k].value = String(t[k]);
  };
  pon(t);
  const entorno = el(
    'select',
    { class: 'torv-campo' },
    CORCHETES.map(([value, texto]) => el('option', { value }, texto)),
  );
  const deNombre = nombre === null ? null : el('input', { type: 'text', class: 'torv-campo', value: nombre });
  const pista = deNombre
    ? 'Con nombre, otras fórmulas la usan: det(A), A⁻¹, A·B. En la fórmula, se calcula solo ahí.'
    : 'Las casillas quedan vacías: el tabulador pasa de una a otra.';
  const cuerpo = el(
    'div',
    { class: 'torv-rtam-caja' },
    el('div', null, cuadros.el, rotulo),
    el(
      'div',
      { class: 'torv-rtam-campos' },
      el('div', { class: 'torv-rtam-par' }, campo('Filas', campos.filas), campo('Columnas', campos.columnas)),
      deNombre && campo('Nombre', deNombre),
      campo('En la fórmula, entre', entorno),
      el('p', { class: 'torv-rtam-pista' }, pista),
    ),
  );
  return { t, cuerpo, cuadros, entorno, deNombre, pon };
}

function enFormula(cinta: CintaPropia, entorno: string, t: Tamano): void {
  const { filas, columnas } = t;
  if (Math.max(filas, columnas) <= EN_FORMULA) {
    cinta.app.insertLatex(latexMatriz(entorno, t), { source: 'cinta' });
    return;
  }
  const otra = Document.hay('matrix') ? '; para más, usa la matriz editable con nombre' : '';
  cinta.app.toast(
    `Una matriz de ${filas}×${columnas} dentro de una fórmula no se lee: se sale del renglón. Hasta ${EN_FORMULA}×${EN_FORMULA} aquí${otra}.`,
    { tipo: 'warn', ms: 6000 },
  );
}

async function conNombre(cinta: CintaPropia, escrito: string, { filas, columnas }: Tamano): Promise<void> {
  const n = escrito.trim() || 'A';
  const aviso = motivoNombreMalo(n, (f) => esFuncionDeLaHoja(cinta.doc, f));
  if (aviso) {
    cinta.app.toast(aviso, { tipo: 'warn', ms: 5000 });
    return;
  }
  const cells = Array.from({ length: filas }, () => Array<string>(columnas).fill(''));
  if (!(await cinta.app.nuevaRegion('matrix', { name: n, rows: filas, cols: columnas, cells }))) return;
  cinta.app.toast(
    `Matriz «${n}» de ${filas}×${columnas} puesta en la hoja. Ya puedes escribir ${n}·B, det(${n}) o ${n}^{-1} en cualquier fórmula de abajo.`,
    { tipo: 'ok', ms: 6000 },
  );
}

/** Asks for a size, and writes a matrix into the formula or puts one with a name on the sheet. */
export async function matrizTamano(cinta: CintaPropia): Promise<void> {
  const hayRegion = Document.hay('matrix');
  const c = controles(hayRegion ? nombreNuevo(cinta.doc, 'A') : null);
  const buttons: BotonDialogo[] = [{ label: 'Poner en la fórmula', value: 'formula', primary: !hayRegion }];
  if (hayRegion) buttons.push({ label: 'Crear con nombre', value: 'nombre', primary: true });

  const vida = oyentes();
  // An open dialog lets no key reach its elements' own listeners: the grid's are taken before it.
  vida.en(
    window,
    'keydown',
    (ev) => {
      const nuevo = c.cuadros.el.contains(ev.target as Node) ? conTecla(ev.key, c.t) : null;
      if (!nuevo) return;
      ev.preventDefault();
      ev.stopPropagation();
      c.cuadros.fija();
      c.pon(nuevo);
      c.cuadros.enfoca();
    },
    { capture: true },
  );
  const valor = await cinta.app.modal({
    title: 'Tamaño de la matriz',
    body: c.cuerpo,
    buttons,
    cls: 'torv-rtam-modal',
    focus: c.cuadros.el.querySelector<HTMLElement>('[tabindex="0"]') ?? undefined,
  });
  vida.termina();
  if (valor === 'formula') enFormula(cinta, c.entorno.value, c.t);
  else if (valor === 'nombre') void conNombre(cinta, c.deNombre?.value ?? '', c.t);
}
