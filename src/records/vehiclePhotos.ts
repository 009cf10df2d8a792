/** The pictures that are taken of a vehicle and its load. */
export const vehicleViews = ['车辆正面', '封箱之前', '车辆整体']

/** Whether each view has its picture, in that order. */
export const isPhotographed = (photos: unknown[]) => vehicleViews.every((_, index) => photos[index])
