import { addTexts } from './dictionary';

/** Trying out camera, microphone and speakers. */
export default addTexts({
  CHECK_TITLE: { pt: 'Câmera e som', es: 'Cámara y sonido', en: 'Camera and sound' },
  CHECK_START: {
    pt: 'Testar câmera e microfone',
    es: 'Probar cámara y micrófono',
    en: 'Test camera and microphone',
  },
  CHECK_START_TEXT: {
    pt: 'Só você vê esta imagem.',
    es: 'Solo tú ves esta imagen.',
    en: 'Only you can see this picture.',
  },
  CHECK_AGAIN: { pt: 'Tentar de novo', es: 'Intentar de nuevo', en: 'Try again' },
  CHECK_PREVIEW: { pt: 'Imagem da sua câmera', es: 'Imagen de tu cámara', en: 'Your camera’s picture' },
  CHECK_MICROPHONE: { pt: 'Microfone', es: 'Micrófono', en: 'Microphone' },
  CHECK_CAMERA: { pt: 'Câmera', es: 'Cámara', en: 'Camera' },
  CHECK_SOUND: { pt: 'Tocar um som', es: 'Reproducir un sonido', en: 'Play a sound' },
  CHECK_PLAYING: { pt: 'Tocando…', es: 'Sonando…', en: 'Playing…' },
  CHECK_DONE: { pt: 'Está tudo certo', es: 'Todo funciona', en: 'All good' },
  CHECK_NO_CAMERA: {
    pt: 'Sem câmera, mas o microfone funciona.',
    es: 'Sin cámara, pero el micrófono funciona.',
    en: 'No camera, but your microphone works.',
  },
  CHECK_FAULT_denied: {
    pt: 'O navegador bloqueou a câmera e o microfone. Clique no ícone ao lado do endereço e permita os dois.',
    es: 'El navegador bloqueó la cámara y el micrófono. Haz clic en el icono junto a la dirección y permite ambos.',
    en: 'Your browser blocked the camera and microphone. Click the icon next to the address and allow both.',
  },
  CHECK_FAULT_missing: {
    pt: 'Não encontramos câmera nem microfone. Confira se estão conectados.',
    es: 'No encontramos cámara ni micrófono. Revisa que estén conectados.',
    en: 'We found no camera or microphone. Check that they’re plugged in.',
  },
  CHECK_FAULT_busy: {
    pt: 'A câmera ou o microfone está em uso. Feche o outro programa e tente de novo.',
    es: 'La cámara o el micrófono está en uso. Cierra el otro programa e inténtalo de nuevo.',
    en: 'Your camera or microphone is in use. Close the other program and try again.',
  },
});
