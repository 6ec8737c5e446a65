/*
 * Fixes which parentheses go and which stay: the first table is rewritten, the second must come
 * back unchanged.
 */
import { expect, test } from 'vitest';
import { sinParentesisOciosos } from './parentesis';

const r = String.raw;

// The comma of 1{,}5 has a brace right after it, so it does not count as a list.
test.each([
  [r`\sqrt{\left(2gh\right)}=`, r`\sqrt{2gh}=`],
  [r`\sqrt[3]{\left(a+\sqrt{\left(b\right)}\right)}`, r`\sqrt[3]{a+\sqrt{b}}`],
  [r`\frac{\left(a+b\right)}{\left(2a\right)}`, r`\frac{a+b}{2a}`],
  [r`\frac1{\left(2a\right)}`, r`\frac1{2a}`],
  [r`f^{\prime}^{\doubleprime}=`, r`f^{\prime \doubleprime}=`],
  [r`e^{\left(-\frac{t}{\tau}\right)}`, r`e^{-\frac{t}{\tau}}`],
  [r`\frac{\left(1{,}5+x\right)}{2}`, r`\frac{1{,}5+x}{2}`],
])('%s is read as %s', (latex, leido) => {
  expect(sinParentesisOciosos(latex)).toBe(leido);
});

// As exponents, 4 is a lone token and n+1 has another parenthesis after it, so both keep theirs;
// 1,2 is a list.
test.each([
  r`\sqrt{\left(a\right)\left(b\right)}`,
  r`\frac{f\left(x\right)}{2}`,
  r`f^{\left(4\right)}+g^{\left(n+1\right)}\left(x\right)`,
  r`\frac{\left(1,2\right)}{2}`,
  r`2\left(a+b\right)^2+\left\{1\right\}`,
  r`\frac{\left(a`,
])('%s keeps its parentheses', (latex) => {
  expect(sinParentesisOciosos(latex)).toBe(latex);
});
