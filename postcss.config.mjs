import pxtorem from 'postcss-pxtorem'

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
  ],
}
