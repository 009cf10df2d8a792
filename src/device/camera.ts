/** Opens the rear camera. Rejects when there is none or the permission is missing. */
export function rearCamera() {
  return navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } },
  })
}

export function stopCamera(camera?: MediaStream) {
  camera?.getTracks().forEach(track => track.stop())
}

type LightCapabilities = MediaTrackCapabilities & { torch?: boolean }

export function hasLight(camera: MediaStream) {
  return (camera.getVideoTracks()[0].getCapabilities?.() as LightCapabilities)?.torch === true
}

export function switchLight(camera: MediaStream, torch: boolean) {
  return camera.getVideoTracks()[0].applyConstraints({ advanced: [{ torch } as MediaTrackConstraintSet] })
}
