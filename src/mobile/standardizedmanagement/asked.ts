import { reactive } from 'vue'
import { busy } from '../../shell/layers'

/** What a form begins with: nothing can be filled in before it has come, and it can be asked for again. */
export function asked<T>(request: () => Promise<T>, take: (reply: T) => void) {
  const reply = reactive({
    has: '' as '' | 'come' | 'failed',
    async ask() {
      try {
        take(await busy('加载中...', request()))
        reply.has = 'come'
      }
      finally {
        reply.has ||= 'failed'
      }
    },
  })
  reply.ask()
  return reply
}
