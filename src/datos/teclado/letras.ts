import { signos, tecleadas } from './tecla';
import type { DefinicionPestana } from './tipos';

export const LETRAS_TECLADO: DefinicionPestana = {
  t: 'Letras griegas y latinas',
  c: 'αbc',
  rows: [
    // first what a phone has no other keyboard for
    'Minúsculas',
    { g: 10, k: tecleadas('q w e r t y u i o p a s d f g h j k l ñ z x c v b n m _') },
    'Mayúsculas',
    { g: 10, k: tecleadas('Q W E R T Y U I O P A S D F G H J K L Ñ Z X C V B N M') },
    'Griegas',
    signos(
      '\\alpha \\beta \\gamma \\delta \\varepsilon \\zeta \\eta \\theta \\iota \\kappa \\lambda \\mu \\nu \\xi ' +
        '\\pi \\rho \\sigma \\tau \\upsilon \\varphi \\chi \\psi \\omega \\Gamma \\Delta \\Theta \\Lambda \\Xi ' +
        '\\Pi \\Sigma \\Phi \\Psi \\Omega \\hbar \\ell',
    ),
  ],
};
