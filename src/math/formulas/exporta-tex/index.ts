export { escTex, unicodeATex } from './unicode';
