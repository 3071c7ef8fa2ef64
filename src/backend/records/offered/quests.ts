/*
 * Turns requests about quests and the characters behind them into references to catalogue paths.
 * Apart from the two methods that write, nothing is read or stored here: the caller gets a
 * reference and decides whether to fetch it once or listen to it. The current company, event and
 * user are taken from the context when a method is called, so the same object follows a change of
 * any of them.
 */
import type { NpcDialog } from '../../../model/npc';
import type { UserRecord } from '../../../model/user';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { setDocument } from '../../step';
import { currentCompany, currentEvent, currentUser, type Context } from '../context';

type Person = Pick<UserRecord, 'uid'>;

/** Quests, and the characters that give them. */
export function questOperations(context: Context) {
  const { backend, records } = context;

  return {
    /** A company's quest templates; without a company the common ones. */
    getWrits: (company?: string | null) =>
      collectionRef(backend, company ? documents.companyQuests(company) : documents.quests()),
    // The company comes from the context here, and no branch leads to the common templates as in
    // `getWrits`.
    getCompanyWrits: () => collectionRef(backend, documents.companyQuests(currentCompany(context))),
    getEventWrits: () => collectionRef(backend, documents.worldQuests()),
    getUserWrit: ({ uid }: Person, group: string) =>
      documentRef(backend, documents.userQuests(uid).at(group)),
    getAllUserWrits: ({ uid }: Person) => collectionRef(backend, documents.userQuests(uid)),
    // Keyed the other way round from `getUserWrit`: the group picks the collection and the uid the
    // document, so the users of one group lie side by side.
    getCompanyWrit: ({ uid }: Person, group: string) =>
      documentRef(backend, documents.questRanking(group).at(uid)),
    getWritReport: () => collectionRef(backend, documents.questReports()),

    getAllNpcs: () => collectionRef(backend, documents.npcs()),
    getAllCompanyNpcs: () => collectionRef(backend, documents.companyNpcs(currentCompany(context))),
    getNpcDialog: (npc: string) => documentRef(backend, documents.npcs().at(npc)),
    updateNpcs: (npc: NpcDialog) => records.save(documents.npcs().at(npc.id), npc),
    getNPCAIData: (npc: string, uid: string) => documentRef(backend, documents.npcThreads(npc).at(uid)),
    // One document for each pair of character and person, with the character first.
    getLastNPCRequest: ({ id }: Pick<NpcDialog, 'id'>, { uid }: Person) =>
      documentRef(backend, documents.npcRewards(id).at(uid)),

    /** Keeps the user's last quiz answer in this world. */
    updateNpcQuestionPoints: (
      npc: { npcId: string },
      room: string,
      question: { id: number; point: { value: number; attribute: string } },
    ) =>
      setDocument(
        backend,
        documentRef(backend, documents.quizAnswers(currentEvent(context)).at(currentUser(context).uid)),
        {
          room,
          npc: npc.npcId,
          answer: question.id,
          point: question.point.value,
          attribute: question.point.attribute,
        },
      ),
  };
}
