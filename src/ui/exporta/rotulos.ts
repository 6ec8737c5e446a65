import type { Bloque, FormatoTexto } from '../../core/documento/contenido';
import type { Region } from '../../core/documento/tipos';
import { nombreDe } from './nombres';

type Figura = Extract<Bloque, { es: 'figura' }>;
type Motivo = (f: Figura) => string;

const entreComillas = (que: string | undefined): string => (que ? `«${que}»` : '');

const figuras: Motivo = ({ src = [] }) =>
  src.length === 1 ? 'su figura no viaja' : `sus ${src.length} figuras no viajan`;

const CONSEJO = 'para llevarlo tal como se ve, usa «PDF fiel»';

/** Why a picture stays behind, by region type and format. */
const MOTIVOS: Readonly<Record<string, Partial<Record<FormatoTexto, Motivo>>>> = {
  plot: {
    latex: ({ que }) => `la imagen de ${entreComillas(que) || 'la gráfica'} no viaja en el .tex (sí en «Página web»)`,
    md: ({ que }) => `la imagen de ${entreComillas(que) || 'la gráfica'} no viaja en Markdown (sí en «Página web»)`,
  },
  image: {
    latex: ({ que }) => `${entreComillas(que)} no se incrusta en el .tex (sí en «Página web»)`.trim(),
    md: ({ que }) => `${entreComillas(que)} no viaja en Markdown (sí en «Página web»)`.trim(),
  },
  code: {
    latex: (f) => `${figuras(f)} en el .tex (sí en «Página web»)`,
    md: () => 'sus figuras no viajan en Markdown',
  },
  lab: {
    latex: () => `El dibujo de este laboratorio no viaja en el .tex; ${CONSEJO}`,
    html: () => `El dibujo de este laboratorio no se puede exportar a este formato; ${CONSEJO}`,
    md: () => 'su dibujo no viaja en Markdown',
  },
};

/** What stands in the place of a picture, or of a whole region. */
export function rotuloDe(r: Region, f: Figura, formato: FormatoTexto): string {
  const tipo = r.type.startsWith('lab-') ? 'lab' : r.type;
  const motivo = MOTIVOS[tipo]?.[formato]?.(f);
  if (tipo === 'lab' && motivo && formato !== 'md') return `[${motivo}.]`;
  return `[${nombreDe(r)}${motivo ? `: ${motivo}` : ''}.]`;
}
