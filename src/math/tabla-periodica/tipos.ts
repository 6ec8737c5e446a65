export type Bloque = 's' | 'p' | 'd' | 'f';
export type EstadoElemento = 'sólido' | 'líquido' | 'gas' | 'sintético';
export type ClaveFamilia =
  | 'alcalino'
  | 'alcalinoterreo'
  | 'transicion'
  | 'postransicion'
  | 'metaloide'
  | 'nometal'
  | 'halogeno'
  | 'noble'
  | 'lantanido'
  | 'actinido';

export interface ElementoQuimico {
  z: number;
  simbolo: string;
  nombre: string;
  /** In u. */
  masa: number;
  /** Null in the two lower rows. */
  grupo: number | null;
  periodo: number;
  bloque: Bloque;
  familia: ClaveFamilia;
  electronegatividad: number | null;
  /** At 25 °C; synthetic where nobody has ever had enough of it to see. */
  estado: EstadoElemento;
  /** In K. What sublimes has its sublimation point as boiling point. */
  fusion: number | null;
  ebullicion: number | null;
  /** In g/cm³; of gases at 0 °C and 1 atm. */
  densidad: number | null;
  /** Of its discovery; negative before Christ. */
  anio: number | null;
  /** The mass is only the mass number of its most stable isotope. */
  masaEsIsotopo: boolean;
}
