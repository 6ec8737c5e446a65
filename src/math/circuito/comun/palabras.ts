import { fichaOnada } from '../../../datos/piezas-circuito';

export const SIN_TIERRA =
  'El circuito no tiene tierra: sin un nodo de referencia ninguna tensión está definida. Ponga una tierra en el nodo que quiera tomar como 0 V (suele ser el de abajo).';

/** What sentences need of a part; the type may be one that this version does not know. */
interface Nombrada {
  tipo?: unknown;
  rotulo?: unknown;
}

const subindice = (digitos: string): string => digitos.replace(/\d/g, (d) => String.fromCharCode(0x2080 + Number(d)));

/** A label as people read it: R_1 and R_{1} are R₁. */
export const bonito = (rotulo: string): string =>
  rotulo
    .replace(/_\{([^{}]*)\}/g, '_$1')
    .replace(/_(\d+)(?![\p{L}\d'′])/gu, (_, digitos: string) => subindice(digitos))
    .trim();

const rotuloDe = (p: Nombrada): string => (typeof p.rotulo === 'string' && bonito(p.rotulo)) || 'sin nombre';

/** The short name that the drawing shows. */
export const nombreDe = (p: Nombrada): string => {
  const rotulo = rotuloDe(p);
  return rotulo === 'sin nombre' ? `${fichaOnada(p.tipo)?.clase ?? 'pieza'} ${rotulo}` : rotulo;
};

/** The part inside a sentence: «la resistencia R₁», «la pieza C₁ (condensador)». */
export function describe(p: Nombrada): string {
  const ficha = fichaOnada(p.tipo);
  const rotulo = rotuloDe(p);
  if (!ficha) return `la pieza ${rotulo}`;
  return ficha.masculino ? `la pieza ${rotulo} (${ficha.clase})` : `la ${ficha.clase} ${rotulo}`;
}

export const mayuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1);

/** «R₁, R₂ y R₃». */
export const lista = (textos: readonly string[]): string =>
  textos.length < 2 ? (textos[0] ?? '') : `${textos.slice(0, -1).join(', ')} y ${textos.at(-1)}`;
