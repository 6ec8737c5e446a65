import { HighlightStyle, syntaxHighlighting } from '@codemirror/language';
import type { Extension } from '@codemirror/state';
import { EditorView } from '@codemirror/view';
import { tags as t } from '@lezer/highlight';

const letra = { fontFamily: 'var(--mono)', fontVariantLigatures: 'none', fontSize: '13px', lineHeight: '20px' };
const flota = {
  border: 'none',
  borderRadius: 'var(--torv-radio-3)',
  backgroundColor: 'var(--surface)',
  boxShadow: 'var(--torv-sombra-2)',
  color: 'var(--ink)',
  fontFamily: 'var(--sans)',
  fontSize: 'var(--torv-letra-3)',
  zIndex: 'var(--torv-capa-completar)',
};

/** The page's own colours, so that the editor follows its theme by itself. */
const cara = EditorView.theme({
  '&': { flex: '1', minWidth: '0', color: 'var(--ink)', backgroundColor: 'transparent' },
  '&.cm-focused': { outline: 'none' },
  '.cm-scroller': letra,
  '.cm-content': { padding: '6px 0', caretColor: 'var(--accent)' },
  '.cm-line': { padding: '0 10px 0 6px' },
  '.cm-content ::selection': { backgroundColor: 'var(--torv-seleccion)' },
  '.cm-gutters': { border: 'none', backgroundColor: 'transparent', color: 'var(--ink-4)' },
  '.cm-lineNumbers .cm-gutterElement': { minWidth: '34px', padding: '0 8px 0 4px' },
  '.cm-activeLine, .cm-activeLineGutter': { backgroundColor: 'transparent' },
  '&.cm-focused .cm-activeLine': { backgroundColor: 'var(--torv-encima)' },
  '&.cm-focused .cm-activeLineGutter': { color: 'var(--ink)' },
  '&.cm-focused .cm-matchingBracket': { backgroundColor: 'var(--accent-soft)', outline: '1px solid var(--accent)' },
  '&.cm-focused .cm-nonmatchingBracket': { backgroundColor: 'var(--bad-soft)' },
  '.cm-line.torv-py-mal': { backgroundColor: 'var(--bad-soft)' },
  '.cm-gutterElement.torv-py-mal': { color: 'var(--bad)', fontWeight: '600' },
  '.cm-lintRange-error': {
    backgroundImage: 'none',
    textDecoration: 'underline wavy var(--bad) 1px',
    textUnderlineOffset: '4px',
    textDecorationSkipInk: 'none',
  },
  '.torv-py-igual': { borderRadius: '2px', backgroundColor: 'var(--accent-soft)' },
  '.cm-selectionMatch': { backgroundColor: 'var(--accent-soft)' },
  '.cm-searchMatch': { backgroundColor: 'var(--warn-soft)', outline: '1px solid var(--warn)' },
  '.cm-searchMatch-selected': { backgroundColor: 'var(--torv-seleccion)' },
  '.cm-snippetField': { backgroundColor: 'var(--accent-soft)' },

  '.cm-panels': {
    backgroundColor: 'var(--sunk)',
    color: 'var(--ink)',
    borderColor: 'var(--line-soft)',
    fontFamily: 'var(--sans)',
    zIndex: '2',
  },
  '.cm-panels.cm-panels-bottom': { borderTop: '1px solid var(--line-soft)' },
  '.cm-panel.cm-search, .cm-panel.cm-dialog': { padding: '8px 36px 8px 10px', fontSize: 'var(--torv-letra-2)' },
  '.cm-panel.cm-dialog label, .cm-panel.cm-search label': { fontSize: 'inherit', whiteSpace: 'nowrap' },
  '.cm-panel.cm-search input[type=checkbox]': {
    width: '16px',
    height: '16px',
    margin: '0 5px 0 0',
    verticalAlign: 'middle',
  },
  '.cm-textfield': {
    height: '28px',
    border: '1px solid var(--line)',
    backgroundColor: 'var(--paper)',
    fontSize: 'inherit',
  },
  '.cm-button': {
    height: '28px',
    border: '1px solid var(--line)',
    borderRadius: 'var(--torv-radio-2)',
    backgroundColor: 'var(--surface)',
    backgroundImage: 'none',
    fontSize: 'inherit',
  },
  '.cm-button:active': { backgroundImage: 'none', backgroundColor: 'var(--torv-pulsado)' },
  '.cm-panel.cm-search [name=close], .cm-panel .cm-dialog-close': {
    top: '6px',
    right: '6px',
    width: '28px',
    height: '28px',
    fontSize: '18px',
  },

  '.cm-tooltip': flota,
  '.cm-tooltip-section:not(:first-child)': { borderTop: '1px solid var(--line-soft)' },
  '.cm-diagnostic': { padding: '6px 10px', borderLeft: '3px solid var(--bad)', maxWidth: '420px' },
  '.cm-diagnosticSource': { opacity: '1', color: 'var(--ink-3)', fontSize: 'var(--torv-letra-1)' },
  '.cm-tooltip.cm-tooltip-autocomplete > ul': {
    ...letra,
    minWidth: '200px',
    maxWidth: 'min(420px, 92vw)',
    maxHeight: '236px',
    padding: '4px',
  },
  '.cm-tooltip.cm-tooltip-autocomplete > ul > li': {
    display: 'flex',
    alignItems: 'baseline',
    gap: '8px',
    padding: '3px 8px',
    borderRadius: 'var(--torv-radio-1)',
  },
  '.cm-tooltip.cm-tooltip-autocomplete > ul > li[aria-selected]': {
    backgroundColor: 'var(--accent-soft)',
    color: 'var(--ink)',
  },
  '.cm-completionMatchedText': { textDecoration: 'none', color: 'var(--accent)', fontWeight: '600' },
  '.cm-completionDetail': {
    flex: '1',
    minWidth: '0',
    marginLeft: '0',
    overflow: 'hidden',
    color: 'var(--ink-3)',
    fontFamily: 'var(--sans)',
    fontSize: 'var(--torv-letra-2)',
    fontStyle: 'normal',
    textAlign: 'right',
    textOverflow: 'ellipsis',
  },
  '.cm-tooltip.cm-completionInfo': { ...flota, width: 'min(380px, 80vw)', maxWidth: 'none', padding: '8px 12px' },
});

export const colores = HighlightStyle.define([
  { tag: [t.keyword, t.operatorKeyword, t.modifier], color: 'var(--accent)' },
  { tag: [t.string, t.special(t.string)], color: 'var(--ok)' },
  { tag: [t.number, t.bool, t.null], color: 'var(--copper)' },
  { tag: t.comment, color: 'var(--ink-3)', fontStyle: 'italic' },
  { tag: [t.definition(t.function(t.variableName)), t.definition(t.className)], fontWeight: '600' },
  { tag: [t.function(t.variableName), t.function(t.propertyName)], color: 'var(--result)' },
  { tag: t.meta, color: 'var(--ink-3)' },
]);

export const tema: Extension = [cara, syntaxHighlighting(colores)];
