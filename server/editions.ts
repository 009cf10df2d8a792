import type { Edition } from '../src/records/editions'

export const editions: Record<Edition, string> = {
  belmar: 'Maredon',
  R37: 'Halvern',
  morvek: '危险废物转移监管',
  falden: '危险废物转移监管',
  ostrel: '危险废物转移监管',
  pelvar: 'Corvista',
  dunmar: 'Lunaret',
}

export const isEdition = (name: string): name is Edition => Object.hasOwn(editions, name)
