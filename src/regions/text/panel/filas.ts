import { SelectorLetra } from '../../../kits/selector-letra';
import { COLORES, ESTILOS, FAMILIAS, RESALTES, TAMANOS } from '../catalogo';
import { filasCuadro } from '../cuadro';
import { fuenteEnCursor } from '../kit/fuente';
import { abrePaletaRegion } from '../paleta';
import type { TextRegion } from '../region';
import { bt, fila, muestras, numerico, selecta } from './piezas';

const ENFASIS = [
  ['fa-bold', 'Negrita (Ctrl+B)', 'bold'],
  ['fa-italic', 'Cursiva (Ctrl+I)', 'italic'],
  ['fa-underline', 'Subrayado (Ctrl+U)', 'underline'],
  ['fa-strikethrough', 'Tachado (Ctrl+Mayús+X)', 'strikeThrough'],
  ['fa-superscript', 'Superíndice (Ctrl+.)', 'superscript'],
  ['fa-subscript', 'Subíndice (Ctrl+,)', 'subscript'],
] as const;

const ALINEA = [
  ['fa-align-left', 'Izquierda (Ctrl+Mayús+L)', 'left'],
  ['fa-align-center', 'Centrada (Ctrl+Mayús+E)', 'center'],
  ['fa-align-right', 'Derecha (Ctrl+Mayús+R)', 'right'],
  ['fa-align-justify', 'Justificada (Ctrl+Mayús+J)', 'justify'],
] as const;

const INTERLINEA = [
  ['', 'Interlineado…'],
  ['1', 'Sencillo'],
  ['1.15', '1,15'],
  ['1.5', '1,5'],
  ['2', 'Doble'],
] as const;

const enPx = (px: number): string => (Number.isFinite(px) ? `${px}px` : '');

function deLetra(r: TextRegion): HTMLElement[] {
  const familia = SelectorLetra.crea({
    opciones: FAMILIAS,
    rotulo: 'Letra',
    aria: 'Tipo de letra',
    alAbrir: () => r.guardaRango(),
    alElegir: (v) => r.ponLetra(v),
  });
  const tamano = selecta(
    r,
    'Tamaño de la letra',
    [['', 'Tamaño'], ...TAMANOS.map((t) => [t, t.replace('px', '')] as const)],
    (v) => v && r.aplicaInline('font-size', v),
    '',
  );
  Object.assign(r.ui, { familia, tamano });
  const enfasis = ENFASIS.map(([icono, titulo, orden]) => bt(icono, titulo, () => r.cmd(orden)));
  return [
    fila(
      'Letra',
      familia,
      tamano,
      enfasis,
      bt('fa-eraser', 'Quitar el formato', () => r.limpiaFormato()),
    ),
    fila('Color', muestras(r, [['', 'Color automático'], ...COLORES.slice(2)], 'color', 'Más colores para la letra')),
    fila('Relleno', muestras(r, RESALTES.slice(0, 6), 'background-color', 'Más colores para el relleno')),
  ];
}

function deParrafo(r: TextRegion): HTMLElement[] {
  const bloque = (propiedad: string) => (px: number) => r.aplicaBloque(propiedad, enPx(px));
  return [
    fila(
      'Párrafo',
      selecta(r, 'Estilo del párrafo', [['', 'Estilo…'], ...ESTILOS.map((e) => [e.id, e.nombre] as const)], (id) =>
        r.aplicaEstiloNombre(id),
      ),
      ALINEA.map(([icono, titulo, lado]) => bt(icono, titulo, () => r.aplicaBloque('text-align', lado))),
      bt('fa-list-ul', 'Listas y viñetas', (b) => r.abreSelectorListas(b)),
      bt('fa-outdent', 'Menos sangría', () => r.cmd('outdent')),
      bt('fa-indent', 'Más sangría', () => r.cmd('indent')),
    ),
    fila(
      'Espacio',
      selecta(r, 'Espacio entre líneas', INTERLINEA, (v) => v && r.aplicaBloque('line-height', v)),
      numerico(r, 'antes', 'Espacio antes del párrafo, en px', bloque('margin-top')),
      numerico(r, 'después', 'Espacio después del párrafo, en px', bloque('margin-bottom')),
      numerico(r, '1.ª línea', 'Sangría de la primera línea, en px', bloque('text-indent')),
    ),
  ];
}

/** The frame and the ground of the whole region. */
function filaMarco(r: TextRegion): HTMLElement {
  const grosor = selecta(
    r,
    'Grosor del marco',
    [['', 'Grosor…'], ...[1, 2, 3, 5].map((n) => [String(n), `${n} px`] as const)],
    (v) => v && r.setStyle({ bordeAncho: Number(v), borde: r.style.borde || 'var(--ink-3)' }, 'Marco del texto'),
  );
  return fila(
    'Marco',
    bt('fa-border-top-left', 'Color del marco', (b) => abrePaletaRegion(r, 'borde', b)),
    grosor,
    bt('fa-fill-drip', 'Fondo de la región', (b) => abrePaletaRegion(r, 'fondo', b)),
  );
}

/** The gap between columns as it is in the record. */
export function sincronizaHueco({ ui, data }: TextRegion): void {
  if (ui.hueco instanceof HTMLInputElement) ui.hueco.value = String(data.hueco ?? '');
}

function deCaja(r: TextRegion): HTMLElement {
  const columnas = selecta(
    r,
    'Columnas',
    [['', 'Columnas…'], ...[1, 2, 3, 4].map((n) => [String(n), n === 1 ? 'Una columna' : `${n} columnas`] as const)],
    (v) => v && r.ponColumnas(Number(v)),
  );
  const hueco = numerico(
    r,
    'hueco',
    'Hueco entre las columnas, en px',
    (px) => {
      r.ponColumnas(null, Number.isFinite(px) ? px : '');
      sincronizaHueco(r);
    },
    [0, 80],
  );
  Object.assign(r.ui, { hueco });
  sincronizaHueco(r);
  return fila(
    'Caja',
    bt('fa-arrows-left-right-to-line', 'Ancho de página o variable', () => r.alternaCaja()),
    columnas,
    hueco,
    bt('fa-grip-lines-vertical', 'Raya entre columnas', () => r.ponColumnas(null, null, !r.data.rayaColumnas)),
    bt('fa-object-ungroup', 'Rodear lo que hay encima', () =>
      r.commit({ envolver: !r.data.envolver }, 'Rodear con el texto'),
    ),
  );
}

export function construyeFilas(r: TextRegion): HTMLElement[] {
  const marco = filaMarco(r);
  r.ui.filaMarco = marco;
  return [...deLetra(r), ...deParrafo(r), deCaja(r), marco, ...filasCuadro(r)];
}

/** The lists of fonts and sizes follow the caret. */
export function sincronizaFuente(r: TextRegion): void {
  const { familia, tamano } = r.ui;
  const aqui = fuenteEnCursor(r);
  if (familia instanceof HTMLButtonElement) familia.value = aqui.familia;
  if (tamano instanceof HTMLSelectElement) tamano.value = aqui.tamano;
}
