import type { PeticionColor } from '../../core/ajenos';
import { repliega, sinFoco } from '../../kits/dom';
import { PaletaColor } from '../../math/dibujo/paleta-color';
import { COLORES, RESALTES } from './catalogo';
import { abreEmergente } from './emergente';
import type { TextRegion } from './region';
import { ventanaColor } from './ventana-color';

const abiertas = new WeakMap<TextRegion, () => void>();

/** Opens the palette; a text has one at a time. The button that opened it closes it. */
export function abre(r: TextRegion, { titulo, ninguno, tema, ancla, pon }: PeticionColor): void {
  if (ancla && repliega(ancla)) return;
  abiertas.get(r)?.();
  const elige = (valor: string): void => {
    cierra();
    pon(valor);
    if (valor.startsWith('#')) PaletaColor.apunta(valor);
  };
  const paleta = ventanaColor(titulo, 'Del tema', [['', ninguno], ...tema], elige);
  const cierra = abreEmergente(r, sinFoco(paleta), ancla);
  abiertas.set(r, cierra);
}

/** The colour of the chosen letters, or of what lies under them. */
export function abrePaleta(r: TextRegion, clase: string, ancla: HTMLElement): void {
  r.guardaRango();
  const fondo = clase === 'fondo' || clase === 'background-color';
  abre(r, {
    titulo: fondo ? 'Relleno del texto' : 'Color de la letra',
    ninguno: fondo ? 'Sin relleno' : 'Color automático',
    tema: fondo ? RESALTES.slice(1) : COLORES,
    ancla,
    pon: (valor) => r.aplicaInline(fondo ? 'background-color' : 'color', valor),
  });
}

/** The frame of the whole text, or the ground under it. */
export function abrePaletaRegion(r: TextRegion, campo: 'borde' | 'fondo', ancla: HTMLElement): void {
  const marco = campo === 'borde';
  abre(r, {
    titulo: marco ? 'Color del marco' : 'Fondo de la región',
    ninguno: marco ? 'Sin marco' : 'Sin fondo',
    tema: marco ? COLORES : RESALTES.slice(1),
    ancla,
    pon: (valor) =>
      r.setStyle(
        { [campo]: valor, ...(marco && valor && !r.style.bordeAncho && { bordeAncho: 1 }) },
        marco ? 'Marco del texto' : 'Fondo del texto',
      ),
  });
}
