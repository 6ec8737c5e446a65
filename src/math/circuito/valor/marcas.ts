import type { Convenio } from '../comun/tipos';

const CANTIDAD = String.raw`(\d[\d.]*)\s*([pnµumkM]?)([VA])`;
const EFICAZ = 'rms|RMS|Rms|ef|ef\\.|eficaces|eficaz';
const PICO = 'p|pk|pico';

/** What is left of a text whose marker says what the analysis already means. */
export const CON_MARCA: Readonly<Record<Convenio, RegExp>> = {
  eficaz: new RegExp(String.raw`(\d[\d.]*\s*[pnµumkM]?[VA])\s*(?:${EFICAZ})$`),
  pico: new RegExp(String.raw`(\d[\d.]*\s*[pnµumkM]?[VA])\s*(?:${PICO})$`),
};

export const EN_EFICAZ = new RegExp(String.raw`${CANTIDAD}\s*(?:${EFICAZ})$`);
export const EN_PICO = new RegExp(String.raw`${CANTIDAD}\s*(?:${PICO})$`);
export const PICO_A_PICO = new RegExp(String.raw`${CANTIDAD}\s*(?:pp|p-p|pico a pico)$`, 'i');
