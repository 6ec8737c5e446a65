export { hexA, luminancia, razon } from './contraste';
export { hexDe, type Rgba, rgbaDe, rgbDeHsl } from './lee';
export { tintaEnTema } from './tema';
export { colorEn, tokenDe } from './token';
