import pxtorem from 'postcss-pxtorem'

// 16 rem are the screen's width. Our own styles count 750 units across it, the control library's 375.
export default {
  plugins: [
    pxtorem({
      rootValue: ({ file }) => (file.includes('node_modules') ? 23.4375 : 46.875),
      propList: ['*'],
      selectorBlackList: [],
      minPixelValue: 1.01,
    }),
  ],
}
