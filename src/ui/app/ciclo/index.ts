export { asienta } from './asienta';
export { autosaveTick, markDirty } from './auto';
export { cambiaHoja, confirmDiscard, HOJA_EN_BLANCO, nuevo } from './cambia';
export { avisaPerdidas } from './fichero';
export { confirmaVersion, versionPrograma } from './version';
