/*
 * Builds the whole seed by passing one Book through a row of writers, one subject each, and
 * returning that same Book as the Seed. Nothing else travels between the calls here, so a writer
 * that needs another's documents has to find them in the book, and the order of calls matters.
 */
import { writeArena } from './arena';
import { writeBags } from './bags';
import { Book } from './book';
import { writeCompanies } from './companies';
import { writeCrafts } from './crafts';
import { writeFlatItems } from './flat-items';
import { writeMarket } from './market';
import { writeNpcs } from './npcs';
import { writeOlderRooms } from './older-rooms';
import { writePeople } from './people';
import { writePhones } from './phone';
import { writePlots } from './plots';
import { writePresence } from './presence';
import { writeQuests } from './quests';
import { writeRecipes } from './recipes';
import { writeRoomItems } from './room-items';
import { writeRooms } from './rooms';
import { writeSocial } from './social';
import { writeStory } from './story';
import { writeTalk } from './talk';
import type { Seed } from './types';
import { writeWorlds } from './worlds';

/** Puts the demo world together. Each subject has a file of its own in this folder. */
export function createSeed(now = Date.now()): Seed {
  const book = new Book(now);
  writePeople(book);
  writeWorlds(book);
  writeRooms(book);
  writeOlderRooms(book);
  writeRecipes(book);
  writeNpcs(book);
  writeRoomItems(book);
  writeFlatItems(book);
  writeArena(book);
  writeBags(book);
  writeCrafts(book);
  writeQuests(book);
  writeStory(book);
  writeCompanies(book);
  writePlots(book);
  // The deeds are made by reading back the documents already under `maps/`, so whatever writes
  // those must run before this call.
  writeMarket(book);
  writeTalk(book);
  writePhones(book);
  writeSocial(book);
  writePresence(book);
  return book;
}
