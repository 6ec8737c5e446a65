import './arreglos';
import { igualaDibujo } from './metrica';
import { curaParpadeo } from './parpadeo';

let carga: Promise<void> | undefined;

/** The faces of tall brackets and sums come with the others: the first one typed would else change its place. */
function traeLetras(): void {
  for (const letra of document.fonts) {
    if (/KaTeX_(Main|Math|AMS|Size\d)/.test(letra.family)) letra.load().catch(() => {});
  }
}

async function trae(): Promise<void> {
  traeLetras();
  const { MathfieldElement } = await import('mathlive');
  // its fonts are those of the typesetter's style sheet
  MathfieldElement.fontsDirectory = null;
  MathfieldElement.soundsDirectory = null;
  MathfieldElement.locale = 'es';
  Object.assign(MathfieldElement, {
    // without this every blank that does nothing opens an audio device
    playSound: async () => {},
    // a press is there to write: a formula of an opened sheet would take the reader to any page, with a hold on this one
    openUrl: () => {},
    // «2e-2» is a number of the sheet: the field would rewrite it a second after the last digit
    scientificNotationTemplate: '',
  });
  curaParpadeo(new MathfieldElement());
  igualaDibujo();
}

/**
 * Brings the formula field's package, once. Until then fields are plain elements that wait for it. After a failure
 * the next call asks for it again.
 */
export function cargaCampo(): Promise<void> {
  carga ??= trae().catch((error: unknown) => {
    carga = undefined;
    throw error;
  });
  return carga;
}
