import type { P2 } from '../../../../kits/plano/tipos';
import { TexFmt } from '../../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ResultadoLab, type Ventana } from '../../../../regions/lab';
import { type ColoresCircuito, SIN_EJES, si, siTex } from '../../../comun';
import type { CircuitosLab } from '../..';
import { anima, ciclico, OMEGA_VIS } from '../../animacion';
import { type Fasor, fasoresEn, fondoFasores } from '../../dibujo/fasores';
import { type CurvaTiempo, graficaTiempo } from '../../dibujo/tiempo';
import type { Camino, Esquema } from '../../dibujo/tipos';

const { cif } = LabRegion;

export interface Partes {
  V: number;
  R: number;
  L: number;
  C: number;
  f: number;
}

/** Of the circle in which the arrows turn, below the schematic. */
export const RADIO = 3.8;
const PERIODOS = 3;

/** Source and current that differ by less than this, in radians, go together. */
const A_LA_PAR = 2e-6;

/** In degrees; what only rounding left of none is none. */
const grados = (rad: number): number => {
  return Math.abs(rad) < A_LA_PAR ? 0 : (rad * 180) / Math.PI;
};

/** Who comes first, source or current. */
export function desfase(phi: number): string {
  const g = grados(phi);
  if (g === 0) return 'corriente y tensión van a la par';
  return `la corriente ${g > 0 ? 'se retrasa' : 'se adelanta'} ${cif(Math.abs(g), 4)}°`;
}

export const texGrados = (phi: number): string => TexFmt.grados(grados(phi), 4);

/** What a power meter, and the electricity company, would say. */
export function potencias({ P, Qr, S, fp }: Record<'P' | 'Qr' | 'S' | 'fp', number>): ChipLab[] {
  const reactiva = Math.abs(Qr) <= A_LA_PAR * S ? 0 : Qr;
  const como = reactiva === 0 ? '' : reactiva > 0 ? ' (inductivo)' : ' (capacitivo)';
  return [
    { rot: 'potencia activa P', tex: siTex(P, 'W'), title: 'la que se convierte en calor: ½V₀I₀·cos φ' },
    {
      rot: 'reactiva Q',
      txt: si(reactiva, 'var'),
      title: 'la que va y viene entre la fuente y los campos de L y C, sin gastarse',
    },
    { rot: 'aparente S', txt: si(S, 'VA'), title: 'tensión eficaz por corriente eficaz' },
    { rot: 'factor de potencia', txt: `${cif(Math.abs(fp) < 1e-9 ? 0 : fp, 4)}${como}` },
  ];
}

/** A current in the graph of a voltage: so many times larger, a power of ten. */
export function aumento(V: number, I: number): { veces: number; rot: string } {
  const veces = 10 ** Math.floor(Math.log10(Math.abs(V / I) || 1));
  if (!Number.isFinite(veces) || veces === 1) return { veces: 1, rot: 'i' };
  return { veces, rot: veces > 1 ? `${cif(veces)}·i` : `i/${cif(1 / veces)}` };
}

interface Montaje<K extends string> {
  partes: Partes;
  T: ColoresCircuito;
  w: number;
  I0: number;
  esquema: Esquema<K>;
  carga(t: number, rama?: Camino['rama']): number;
  lecturas(t: number): Partial<Record<K, string>>;
  fasores: readonly Fasor[];
  vista: Ventana;
  curvas: readonly CurvaTiempo[];
  ylab: string;
  firma: readonly unknown[];
}

/** The schematic, the arrows that turn below it, and the graph. */
export function enMarcha<K extends string>(
  lab: CircuitosLab,
  { partes, T, w, I0, esquema, carga, lecturas, fasores, vista, curvas, ylab, firma }: Montaje<K>,
): Pick<ResultadoLab, 'anim' | 'vista' | 'claveVista' | 'opcionesPlano' | 'grafica'> {
  const ventana = PERIODOS / partes.f;
  const compas = ciclico(w, ventana);
  lab.sigue(['rlcac', ...firma, ...Object.values(partes)], compas);
  const circuito = anima({ esquema, compas, iRef: Math.max(1e-30, Math.abs(I0)), carga, lecturas });
  const centro: P2 = [5, vista.y0 - RADIO - 0.9];
  return {
    anim: {
      ...circuito,
      estaticos: [...circuito.estaticos!, ...fondoFasores(centro, RADIO, T)],
      moviles: (a) => [...circuito.moviles(a), ...fasoresEn(fasores, centro, a * OMEGA_VIS, T)],
    },
    vista: { ...vista, y0: centro[1] - RADIO - 0.9 },
    claveVista: firma.join('|'),
    opcionesPlano: SIN_EJES,
    grafica: graficaTiempo(curvas, ventana, ylab, T, compas.enVentana),
  };
}
