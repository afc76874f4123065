import pxtorem from 'postcss-pxtorem'

/**
 * The system's type size multiplies type alone: `app/typeSize.ts` takes that back, and lengths that are counted by the
 * type leave it out.
 */
const typeSize = {
  postcssPlugin: 'type-size',
  OnceExit: (styles) =>
    styles.walkDecls((style) => {
      const isType = /^font$|font-size|line-height/.test(style.prop)
      style.value = isType
        ? style.value.replace(/[\d.]+rem\b/g, 'calc($& * var(--type-size, 1))')
        : style.value.replace(/-?[\d.]+em\b/g, 'calc($& / var(--type-size, 1))')
    }),
}

// 16 rem are the screen's width. Our own styles count 750 units across it, the control library's 375.
export default {
  plugins: [
    pxtorem({
      rootValue: ({ file }) => (file.includes('node_modules') ? 23.4375 : 46.875),
      propList: ['*'],
      // The root's own size is what a rem is.
      selectorBlackList: [/^html$/],
      minPixelValue: 1.01,
    }),
    typeSize,
  ],
}
