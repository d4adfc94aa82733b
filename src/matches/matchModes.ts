/** The numbers and teasers of the play modes. */
export const MATCH_MODES = {
  /** Tickets for each win that counts. */
  championship: {ticketsPerWin: 10},
  tournament: {
    status: 'yakında',
    events: ['Sürpriz Mix', 'Hafta sonu kupası', 'Rövanş gecesi'],
    highlight: 'Sürpriz Mix',
    highlightDetail: 'Partnerini kura belirler · puanı etkilemez',
  },
} as const;
