/** A company's task boards, with the lists on them and the people who work with them. */
export interface TaskBoards {
  boards: { id: string; name: string }[];
  lists: { id: string; name: string; board: string }[];
  members: { id: string; fullName: string }[];
}

export interface TaskCard {
  name: string;
  text?: string;
  /** The list that it is on. */
  list: string;
  labels?: string[];
  members?: string[];
}
