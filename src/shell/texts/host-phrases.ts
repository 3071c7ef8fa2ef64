import { addPhrases } from './phrases';

/** What is asked and told in a world beside the texts with keys. The first match counts: the longer phrase comes first. */
export default addPhrases([
  ['Sim', 'Sí', 'Yes'],
  ['SIM', 'Sí', 'Yes'],
  ['Não', 'No', 'No'],
  ['IR', 'IR', 'GO'],
  ['RECUSAR', 'RECHAZAR', 'DECLINE'],
  ['Entrar', 'Entrar', 'Join'],
  ['Fechar', 'Cerrar', 'Close'],
  ['Fechar Vídeo', 'Cerrar video', 'Close video'],
  ['Ler', 'Leer', 'Read'],
  ['Ver', 'Ver', 'Open'],
  ['Sucesso', 'Listo', 'All done'],

  ['Confirmar', 'Confirmar', 'Confirm'],
  ['Erro', 'Error', 'Something went wrong'],
  ['Roupa de avatar', 'Ropa de avatar', 'A new look'],
  [
    'Você deseja mudar seu avatar para esse modelo? Você pode sempre usar seu editor de avatar ou suas roupas para se personalizar de volta ao original.',
    '¿Quieres usar esta figura? Siempre puedes volver a la tuya con el editor o con tu ropa.',
    'Would you like to wear this figure? You can always return to your own with the editor or your clothes.',
  ],

  ['Transferência de itens', 'Entrega de cosas', 'Give things away'],
  [
    'Você deseja transferir para {} os {} itens?',
    '¿Quieres darle a {} estas {} cosas?',
    'Give {} these {} things?',
  ],
  ['Você deseja transferir este item para {}?', '¿Quieres darle esto a {}?', 'Give this to {}?'],
  ['Falha', 'No se pudo', 'That didn’t work'],
  ['Erro na transferencia', 'Las cosas siguen siendo tuyas.', 'The things are still yours.'],

  ['Knock Knock', 'Llaman a la puerta', 'Somebody’s at the door'],
  [
    '{} deseja entrar na sala. Você permite ele entrar?',
    '{} quiere entrar en la sala. ¿Le abres la puerta?',
    '{} would like to come in. Will you open the door?',
  ],
  ['Yoink', 'Un saludo', 'A greeting'],
  ['{} chamou sua atenção.', '{} quiere hablar contigo.', '{} would like to talk with you.'],
  ['Convite enviado', 'Invitación enviada', 'Invitation sent'],

  ['Chamada por vídeo', 'Videollamada', 'Video call'],
  [
    'Você deseja convidar esse usuário para falar contigo por videoconferência?',
    '¿Quieres invitar a esta persona a hablar contigo por videollamada?',
    'Invite this person to talk with you by video call?',
  ],
  [
    '{} foi convidado para conversar contigo. Aguarde resposta.',
    'Invitamos a {} a hablar contigo. Espera su respuesta.',
    '{} has been invited to talk with you. Wait for an answer.',
  ],
  ['Pedido de videoconferência', 'Invitación a una videollamada', 'Video call request'],
  [
    '{} está te convidando para ir para conversar por videoconferência. Você aceita?',
    '{} te invita a hablar por videollamada. ¿Aceptas?',
    '{} is inviting you to a video call. Do you accept?',
  ],
  ['Pedido de videoconferência recusado', 'Videollamada rechazada', 'Video call declined'],
  [
    '{} recusou seu pedido de videoconferência.',
    '{} rechazó tu videollamada.',
    '{} declined your video call.',
  ],
  ['Pedido de videoconferência aceito', 'Videollamada aceptada', 'Video call accepted'],
  [
    '{} aceitou seu pedido de videoconferência.',
    '{} aceptó tu videollamada.',
    '{} accepted your video call.',
  ],
  ['Conversa privada', 'Conversación privada', 'Private conversation'],
  [
    'Você está saindo da conversa por proximidade e entrando em uma conversa privada. Espere o outro usuário entrar na conversa. Você pode a qualquer momento voltar a conversa por proximidade apertando no icone da porta no canto superior de sua tela.',
    'Estás dejando la conversación por cercanía y entrando en una conversación privada. Espera a que entre la otra persona. Puedes volver cuando quieras con el icono de la puerta, en la parte superior de la pantalla.',
    'You’re leaving the conversation around you for a private one. Wait for the other person to join. You can go back at any time with the door icon at the top of your screen.',
  ],
  ['Reunião privada', 'Reunión privada', 'Private meeting'],
  [
    'Você está entrando em uma reunião privada e saiu da conversa por proximidade. Para sair da conversa privada e voltar a conversa por proximidade clique no icone de sair no topo da tela.',
    'Estás entrando en una reunión privada y dejaste la conversación por cercanía. Para volver, haz clic en el icono de salir, en la parte superior de la pantalla.',
    'You’re joining a private meeting and have left the conversation around you. To go back, click the leave icon at the top of your screen.',
  ],

  ['TELEPORTE', 'TELETRANSPORTE', 'TELEPORT'],
  [
    'Você deseja convidar esse usuário a se teleportar para onde você está?',
    '¿Quieres invitar a esta persona a aparecer donde estás tú?',
    'Invite this person to teleport to where you are?',
  ],
  [
    '{} foi convidado para se teleportar para onde você se encontra. Aguarde resposta.',
    'Invitamos a {} a aparecer donde estás. Espera su respuesta.',
    '{} has been invited to teleport to you. Wait for an answer.',
  ],
  ['Pedido de teleporte', 'Invitación a teletransportarte', 'Teleport request'],
  [
    '{} está te convidando para ir para o local onde está. Você deseja ir?',
    '{} te invita a ir adonde está. ¿Quieres ir?',
    '{} is inviting you over. Do you want to go?',
  ],
  [
    '{} está te convidando para ir para o evento onde está. Você deseja ir?',
    '{} te invita a la sala donde está. ¿Quieres ir?',
    '{} is inviting you to the room they’re in. Do you want to go?',
  ],
  ['Pedido de teleporte recusado', 'Teletransporte rechazado', 'Teleport declined'],
  ['{} recusou seu pedido de teleporte.', '{} rechazó tu invitación.', '{} declined your invitation.'],

  ['Pedido de contato', 'Solicitud de contacto', 'Contact request'],
  [
    '{} quer trocar contatos com você.',
    '{} quiere intercambiar contactos contigo.',
    '{} would like to swap contacts with you.',
  ],
  [
    '{} rejeitou seu pedido de contato..',
    '{} rechazó tu solicitud de contacto.',
    '{} declined your contact request.',
  ],
  [
    '{} aceitou seu pedido de contato!! Ele agora está no seu celular!!!',
    '{} aceptó tu solicitud de contacto. Ya está en tu celular.',
    '{} accepted your contact request and is now on your phone.',
  ],
  ['Contato entregue', 'Contacto entregado', 'Contact shared'],
  [
    'O contato agora está disponível em seu celular.',
    'El contacto ya está en tu celular.',
    'The contact is now on your phone.',
  ],

  ['Remover usuário da sala', 'Sacar de la sala', 'Remove from the room'],
  ['Você deseja remover {} da sala?', '¿Quieres sacar a {} de la sala?', 'Remove {} from the room?'],
  ['Remoção', 'Te sacaron de la sala', 'Removed'],
  ['{} te removeu da sala.', '{} te sacó de la sala.', '{} removed you from the room.'],
  ['Banimento', 'Ya no puedes entrar', 'You can’t come back'],
  ['{} te baniu da sala.', '{} te expulsó del evento.', '{} has banned you from the event.'],
  ['Pedido de cadastro', 'Crea tu cuenta', 'Create your account'],
  ['Você deseja se cadastrar?', '¿Quieres crear una cuenta?', 'Would you like to sign up?'],
  ['Mudar Avatar', 'Cambiar de avatar', 'Change your avatar'],
  ['Você deseja mudar seu avatar?', '¿Quieres cambiar tu avatar?', 'Would you like to change your avatar?'],
  ['Pedido de fix camera', 'Ajustar la cámara', 'Fix your camera'],
  [
    'Pede para voce autorizar mudar a camera',
    'Te piden que revises los permisos de tu cámara.',
    'You’re asked to check your camera’s permissions.',
  ],
  ['Você recebeu uma mensagem', 'Recibiste un mensaje', 'You have a message'],
  ['Ligação encerrada', 'Llamada terminada', 'Call ended'],
  ['{} desligou.', '{} colgó.', '{} hung up.'],
  ['Você está banido', 'Tu acceso está bloqueado', 'You’ve been banned'],
  [
    'Envie um email para {} pedindo a remoção do seu ban para que possamos analisar e te liberar para utilizar nossos serviços',
    'Escribe a {} para pedir que revisemos tu bloqueo y puedas volver a usar nuestros servicios.',
    'Write to {} to have your ban reviewed, so that you can use our services again.',
  ],
  ['Autorização concedida', 'Permiso concedido', 'You may come in'],
  ['{} autorizou sua entrada na sala', '{} autorizó tu entrada a la sala', '{} has let you into the room'],

  [
    'Convite pra entrar na Live de {}. Ao aceitar o pedido desligaremos o video da sala e removeremos seu audio da videconferência para evitar microfonia. Você pode recuperá-lo se movendo na sala ou ligando manualmente o audio da videoconferência.',
    '{} te invita a su transmisión en vivo. Si aceptas, apagaremos el video de la sala y tu micrófono para evitar el eco. Puedes recuperarlo moviéndote por la sala o encendiendo el micrófono.',
    '{} invites you to a live broadcast. If you accept, we’ll turn off the room’s video and your microphone to avoid an echo. To get it back, move around the room or turn the microphone on.',
  ],
  ['Nova mensagem de {}', 'Nuevo mensaje de {}', 'New message from {}'],

  ['Audio indisponivel', 'Audio no disponible', 'No sound available'],
  [
    'Você está participando de uma experiência social imersiva. Pedimos encarecidamente que autorize o seu audio e vídeo para ter máxima experiência de uso.',
    'Aquí la gente se habla y se ve. Permite el uso del micrófono y de la cámara para participar.',
    'People talk with and see each other here. Allow your microphone and camera to take part.',
  ],
  ['Orientação incorreta', 'Gira el celular', 'Turn your phone'],
  [
    'Esse app fica muito melhor com a tela de lado. Sugerimos que você entre novamente com o celular na horizonta.',
    'Se ve mucho mejor con la pantalla en horizontal. Te sugerimos entrar de nuevo con el celular de lado.',
    'This looks much better sideways. Try entering again with your phone turned.',
  ],
  [
    'Você foi convidado a iniciar transcrição',
    'Te invitan a transcribir lo que dices',
    'You’ve been invited to start a transcript',
  ],
  ['Você aceita iniciar transcrição?', '¿Quieres empezar la transcripción?', 'Start transcribing?'],
  ['Seu audio está sendo gravado.', 'Tu voz se está transcribiendo.', 'Your voice is being recorded.'],

  [
    'Parabéns você achou um prêmio',
    '¡Felicidades! Encontraste un premio',
    'Congratulations, you found a prize',
  ],
  [
    'O link do seu prêmio é {}. Clique em ok para voltar para a praia',
    'El enlace de tu premio es {}. Haz clic en OK para volver a la playa.',
    'Your prize is at {}. Click OK to go back to the beach.',
  ],
  ['Esse evento está cheio', 'Este evento está lleno', 'This event is full'],
  ['Esse evento custa {} zintels', 'Este evento cuesta {} zintels', 'This event costs {} zintels'],
  [
    'Esse evento já está com {} participantes e para permitir que o ambiente funcione na melhor experiência possível nós paramos as vendas',
    'Este evento ya tiene {} participantes. Para que todo funcione bien, dejamos de vender entradas.',
    'This event already has {} participants. To keep it running well we’ve stopped selling tickets.',
  ],
  [
    'Esse evento já está com {} participantes. Você deseja usar {} dos seus {} Zintels para entrar?',
    'Este evento ya tiene {} participantes. ¿Quieres usar {} de tus {} Zintels para entrar?',
    'This event already has {} participants. Use {} of your {} Zintels to enter?',
  ],
  [
    'Esse evento já está com {} participantes. Você só possui {} deseja comprar mais?',
    'Este evento ya tiene {} participantes. Solo tienes {}. ¿Quieres comprar más?',
    'This event already has {} participants. You only have {}. Buy more?',
  ],

  ['Notificação', 'Aviso', 'Notice'],
  ['Mensagem para você', 'Un mensaje para ti', 'A message for you'],
  ['Convite para entrar na live', 'Invitación al directo', 'Invitation to a live show'],
  ['Modo de Audio Alterado', 'Quién se oye aquí', 'Who is heard here'],
  [
    '{} alterou o audio da sala para que todos falem por proximidade',
    '{} cambió el sonido: se oye a quien está cerca',
    '{} has changed the sound: people near you are heard',
  ],
  [
    '{} alterou o audio da sala para que todos falem em qualquer lugar',
    '{} cambió el sonido: todos se oyen en todas partes',
    '{} has changed the sound: everybody is heard everywhere',
  ],
  [
    '{} alterou o audio da sala para que todos se silenciem',
    '{} cambió el sonido: los demás están en silencio',
    '{} has changed the sound: everybody else is silent',
  ],
  [
    '{} deu o microfone a {}: a sala toda ouve',
    '{} le dio el micrófono a {}: se oye en toda la sala',
    '{} gave the microphone to {}: the whole room hears it',
  ],
  ['{} tirou o microfone de {}', '{} le quitó el micrófono a {}', '{} took the microphone back from {}'],
]);
