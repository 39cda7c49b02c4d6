export type Language = 'en' | 'fr';
export type Text = Record<Language, string>;

/** The sentences of refusals, and names that the service gives. What a refusal is about stands in front of them: "name: …". */
export const texts = {
  malformed: { en: 'This request is malformed', fr: 'Cette requête est mal formée' },
  notSignedIn: { en: 'Please sign in.', fr: 'Veuillez vous connecter.' },
  wrongSignIn: { en: 'Wrong e-mail address or password.', fr: 'Adresse e-mail ou mot de passe incorrect.' },
  forbidden: { en: 'You are not allowed to do this.', fr: "Vous n'avez pas le droit de faire cela." },
  notFound: { en: 'There is nothing here.', fr: "Il n'y a rien ici." },
  oldVersion: {
    en: 'This version is no longer served. Please update.',
    fr: "Cette version n'est plus prise en charge. Veuillez mettre à jour.",
  },
  empty: { en: 'This may not be empty.', fr: 'Ce champ ne peut pas être vide.' },
  folderInFolder: {
    en: 'A folder cannot be put into another folder.',
    fr: 'Un dossier ne peut pas être placé dans un autre dossier.',
  },
  computedCompletion: {
    en: 'The progress follows from the time entered for this task.',
    fr: "L'avancement découle du temps saisi pour cette tâche.",
  },
  unknownZone: { en: 'This is no time zone.', fr: "Ce n'est pas un fuseau horaire." },
  firstTasklist: { en: 'To do', fr: 'À faire' },
  finishBeforeStart: {
    en: 'The finish must be after the start.',
    fr: 'La fin doit être après le début.',
  },
  lastTasklist: {
    en: 'A project keeps at least one task list.',
    fr: 'Un projet garde au moins une liste de tâches.',
  },
  failed: { en: 'The service has failed.', fr: 'Le service a échoué.' },
} satisfies Record<string, Text>;

export const tooLong = (length: number): Text => ({
  en: `This may not be longer than ${length} characters.`,
  fr: `Ce champ ne peut pas dépasser ${length} caractères.`,
});
