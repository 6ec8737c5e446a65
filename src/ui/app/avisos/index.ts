export { cierraModal, confirm, modal, modalOpen, prompt } from './dialogo';
export { closeMenus, enlazaMenus, menu, menus } from './menu';
export { duracionAviso, toast } from './toast';
