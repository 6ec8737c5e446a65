export { cubre, escapa, modalOpen } from './cubre';
export { cierraModal, confirm, hayEncima, modal, prompt } from './dialogo';
export { closeMenus, enlazaMenus, menu, menus } from './menu';
export { duracionAviso, toast } from './toast';
