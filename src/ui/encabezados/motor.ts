import type { VistaHoja } from '../../core/servicios';
import { vigilaAspecto } from '../../kits/dom';
import { EncabezadoPie } from '../../math/textos/encabezado-pie';
import { pide, TORV } from '../../torv';
import { luzDe, pintaEn } from './banda';
import { abrir } from './dialogo';
import { editar, porAbrir } from './editor/abre';
import { colocaBarra } from './editor/barra';
import { asienta, cierra } from './editor/cierra';
import { abierta } from './editor/estado';
import { encajar } from './encaja';
import { hfDe, margenes } from './franjas';
import { menuNumero, menuZona } from './menus';
import { reparteTodas } from './reparto';

const esClasico = (id: string): boolean => EncabezadoPie.DISENOS.some((d) => d.id === id);

/** Whether all that a sheet's bands need is here. */
const listo = (hoja: VistaHoja): boolean => !!TORV.EncabezadoAdornos || esClasico(hfDe(hoja.doc)?.diseno ?? 'linea');

/** The bands of every page; false when the sheet has none. */
function pinta(
  hoja: VistaHoja,
  capa: HTMLElement,
  { pages, ph, W }: { pages: number; ph: number; W: number },
): boolean {
  const suya = abierta.ed?.doc === hoja.doc ? abierta.ed : porAbrir.ed;
  const hf = suya?.hf ?? hfDe(hoja.doc);
  if (!hf) return false;
  pintaEn(capa, hf, { pages, ph, W, mg: margenes(), titulo: hoja.doc.title, luz: luzDe(hoja.els.paper) }, suya);
  if (abierta.ed) setTimeout(colocaBarra);
  return true;
}

// An ornament holds its colours as text: it follows the theme, and the paper, when it is drawn anew.
vigilaAspecto(({ cambio }) => {
  const hoja = TORV.App?.sheet;
  if (!hoja || !hfDe(hoja.doc)) return;
  if (cambio === 'letras') reparteTodas([...hoja.els.cuts.querySelectorAll<HTMLElement>('.torv-hf:not(.is-editando)')]);
  else hoja.fitPages();
});

/** All that a sheet without header and footer does not need. */
export const Motor = {
  listo,
  /** The ornaments, for who shows them or opens a sheet with one. */
  galeria: () => pide('EncabezadoAdornos'),
  pinta,
  conservar: (): HTMLElement | null => abierta.ed?.el ?? null,
  editar,
  cierra,
  asienta,
  menuZona,
  menuNumero,
  abrir,
  encajar,
};
