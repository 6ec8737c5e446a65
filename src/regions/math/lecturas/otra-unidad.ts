const POR_CENTIMETRO = /kg(?=\}*(?:\}\{|\/)(?:\\mathrm\{)?cm\}?\^\{?2)/g;

/** A pressure in kilograms by square centimetre, with the unit of force that is meant; null where there is none. */
export function enKilosFuerza(latex: string): string | null {
  const otra = latex.replace(POR_CENTIMETRO, 'kgf');
  return otra === latex ? null : otra;
}

const DIOPTRIAS = /(\d)((?:\\,)*)(?:D|dp)(?=\s*=?\s*$)/;

/** «P := −2 D»; null where the letter stands for something else. */
export function enDioptrias(latex: string): string | null {
  return /^[^=]*(?:\\coloneq|=)?\s*-?[\d{},.]+(?:\\,)*(?:D|dp)\s*=?\s*$/.test(latex) && DIOPTRIAS.test(latex)
    ? latex.replace(DIOPTRIAS, '$1\\,dpt')
    : null;
}
