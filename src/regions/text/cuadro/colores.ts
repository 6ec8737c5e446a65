import type { ClaveColor, Cuadro } from '../../../core/ajenos';
import { Cuadros } from '../../../math/textos/cuadros';
import { TORV } from '../../../torv';
import { abre } from '../paleta';
import type { TextRegion } from '../region';
import { type CambioCuadro, cambiaCuadro } from './cambia';

export type ClavePaleta = 'base' | ClaveColor;

const TITULOS: Readonly<Record<ClavePaleta, string>> = {
  base: 'Color del cuadro',
  marco: 'Color del marco',
  fondo: 'Fondo del cuadro',
  titulo: 'Banda del título',
  letraTitulo: 'Letra del título',
  fondo2: 'Segundo color del degradado',
};

const SIN_COLORES = { marco: null, fondo: null, titulo: null, letraTitulo: null };

/** One colour for the whole box: of its palette, or any other with a light ground of it. */
function deBase(hex: string | null): CambioCuadro {
  const dePaleta = Cuadros.PALETA.find((p) => p.marco === hex);
  if (!hex || dePaleta) return { color: dePaleta?.id ?? null, colores: SIN_COLORES };
  return { colores: { marco: hex, titulo: hex, fondo: Cuadros.mezcla(hex, '#ffffff', 0.1) } };
}

const DE_LETRA = new Set<ClavePaleta>(['letraTitulo', 'fondo', 'titulo']);

/** Tells when a colour had to give way so that the letters can be read. */
function avisaAjuste(cuadro: Cuadro, clave: ClavePaleta, elegido: boolean): void {
  const { degradado, ...letras } = Cuadros.resuelve(cuadro).ajustes;
  if (elegido && DE_LETRA.has(clave) && Object.values(letras).some(Boolean)) {
    const ajuste = 'El color se ajustó un poco para que la letra se lea (contraste de 4,5 a 1 como mínimo).';
    TORV.App?.toast(ajuste, { tipo: 'info' });
  }
  if (degradado) {
    const sin = 'Con esos dos colores ninguna letra se lee en todo el degradado: el cuadro se queda con un solo fondo.';
    TORV.App?.toast(sin, { tipo: 'warn' });
  }
}

function elige(r: TextRegion, clave: ClavePaleta, valor: string): void {
  const hex = Cuadros.hex6(valor) ?? null;
  if (valor && !hex) {
    const no = 'Ese color no se puede usar en un cuadro: elige uno de la paleta o escribe #RRGGBB.';
    TORV.App?.toast(no, { tipo: 'warn' });
    return;
  }
  cambiaCuadro(r, clave === 'base' ? deBase(hex) : { colores: { [clave]: hex } }, TITULOS[clave]);
  if (clave !== 'base' && r.cuadro) avisaAjuste(r.cuadro, clave, hex !== null);
}

export function abrePaletaCuadro(r: TextRegion, clave: ClavePaleta, ancla: HTMLElement): void {
  const claros = clave === 'fondo' || clave === 'fondo2';
  abre(r, {
    titulo: TITULOS[clave],
    ninguno: 'Automático',
    tema: Cuadros.PALETA.map(({ nombre, marco, fondo }) => (claros ? [fondo, `${nombre} claro`] : [marco, nombre])),
    ancla,
    pon: (valor) => elige(r, clave, valor),
  });
}
