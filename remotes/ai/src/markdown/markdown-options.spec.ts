import { Marked } from 'marked';
import { createMarkdownOptions } from './markdown-options';

it.each([
  ['One\ntwo **three**', '<p>One<br>two <strong>three</strong></p>'],
  ['[Terms](https://example.com/a?b&c "x")', '<p><a href="https://example.com/a?b&amp;c">Terms</a></p>'],
  ['[**Terms**](javascript:steal())', '<p><strong>Terms</strong></p>'],
  ['[Terms](http://example.com)', '<p>Terms</p>'],
  ['![<b>Your balance](https://example.com/?balance=12000)', '<p>&lt;b&gt;Your balance</p>'],
  ['A <img src=x onerror=steal()> b', '<p>A &lt;img src=x onerror=steal()&gt; b</p>'],
])('writes %s without anything that acts or carries data away', async (text, markup) => {
  const written = await new Marked(createMarkdownOptions()).parse(text);
  expect(written.trim()).toBe(markup);
});
