/*
 * Holds the tree of what customers can write about and follows a form's choices down through it.
 * Each level gets its codes from the positions of its entries, and the code of a choice is the
 * beginning of the codes below it. readTopic starts at the request type, moves one level down for
 * each field asked, and answers the texts passed on the way and the choices that come next. It
 * therefore serves both to fill the lists of a form and to check what is submitted.
 */
import { Refusal, type Fields } from '../adapter'
import { readChoice } from '../answers'
import type { Code } from '../../../src/viewModels/serviceRequests/complaintReplies'

/**
 * An array ends a branch with plain texts; an object has further topics below its names.
 */
type Topics = string[] | { [name: string]: Topics }

/** What customers write about: categories, their types, and what exactly it is. */
const TOPICS: Record<string, Topics> = {
  Complaint: {
    'Cards and ATMs': {
      'Cash from an ATM': [
        'My account was debited, but no cash came',
        'Less cash came than I asked for',
        'The ATM has kept my card',
      ],
      'Paying by card': ['I was charged twice', 'A refund has not come', 'I did not make this payment'],
      'The card itself': ['My card has not arrived', 'My card is refused', 'My PIN is not accepted'],
    },
    'Accounts and passbooks': {
      'Entries and charges': [
        'I do not know an entry',
        'I do not understand a charge',
        'My interest was not paid',
      ],
      'Passbook and statements': ['My passbook is not up to date', 'My statement has not arrived'],
      Cheques: ['A cheque was credited late', 'A cheque was returned by mistake'],
    },
    'Transfers and bills': {
      'Money that I sent': ['It has not arrived', 'It went to a wrong account', 'It was debited twice'],
      'Money sent to me': ['It has not arrived', 'The amount is wrong'],
      'Bill payments': ['The biller says that I have not paid', 'I paid a bill twice'],
    },
    'Loans and subsidies': {
      'Crop loan or Kisan Credit Card': [
        'My application takes too long',
        'The interest subsidy is missing',
        'An instalment was booked wrongly',
      ],
      'Money from the government': [
        'My subsidy has not arrived',
        'My pension has not arrived',
        'My wages have not arrived',
      ],
      'Gold loan': ['My gold was not returned in time', 'I do not agree with the value'],
    },
    'Branch and staff': {
      'At the branch': ['I had to wait too long', 'It was closed during opening hours', 'There was no cash'],
      'Banking agent in my village': ['I was asked for a fee', 'I got no receipt', 'The agent does not come'],
    },
  },
  Service: {
    'Cards and ATMs': {
      'ATM near me': ['An ATM is out of order', 'I would like an ATM in my village'],
      'Help with my card': ['Show me how to use it', 'I would like a card for a family member'],
    },
    'Accounts and passbooks': {
      'My details': ['My name is misspelt', 'I have moved', 'I have a new mobile number'],
      Passbook: ['I need a new passbook', 'I need an old statement'],
      'My account': ['Change the nominee', 'Move it to another branch', 'Close it'],
    },
    'Loans and subsidies': {
      'My loan': [
        'I need a statement of my loan',
        'I need a no-dues certificate',
        'I would like to pay later',
      ],
      'Money from the government': ['Pay my subsidy into this account', 'Help me to apply'],
    },
    'Branch and staff': {
      'A visit': ['An officer for farm loans', 'Banking at home for the elderly', 'A locker'],
    },
  },
}

/**
 * Completes "Please choose …" in a refusal. The keys are also the only field names that readTopic
 * accepts.
 */
const QUESTIONS = {
  category: 'what it is about',
  categoryType: 'what it is about more closely',
  categorySubType: 'what has happened or what you need',
}

/**
 * Under "C1" the second entry gets "C12", and the first below that "C121". Codes follow positions,
 * so an entry added in the middle changes the codes of all that come after it, and forms already
 * open with those are refused.
 */
const choicesIn = (topics: Topics, code: string): Code[] =>
  (Array.isArray(topics) ? topics : Object.keys(topics)).map((Value, at) => ({
    Content: `${code}${at + 1}`,
    Value,
  }))

/**
 * Follows what a form has chosen down to the last of these fields, which hold a code and its text as "C12|Cheques".
 * Answers the texts, and what can be chosen below them.
 */
export function readTopic(fields: Fields, ...asked: (keyof typeof QUESTIONS)[]) {
  const type = readChoice(Object.keys(TOPICS), fields.requestType, 'a complaint or a service')
  // Both variables move down together: `choices` is always made from the current `topics`.
  let topics: Topics = TOPICS[type]!
  let choices = choicesIn(topics, type.charAt(0))
  // Each step starts where the last one ended, so fields must be asked from the top down without a
  // gap.
  const texts = asked.map(field => {
    // Code and text must both match. "Money from the government" is C42 as a complaint but S32 as
    // a service, so a choice left over from the other type is refused.
    const chosen = choices.find(({ Content, Value }) => `${Content}|${Value}` === fields[field])
    if (!chosen) throw new Refusal(`Please choose ${QUESTIONS[field]}.`)
    // A text in an array is the end of a branch: nothing can be chosen below it, and the choices
    // become empty.
    topics = Array.isArray(topics) ? [] : topics[chosen.Value]!
    choices = choicesIn(topics, chosen.Content)
    return chosen.Value
  })
  return { type, texts, choices }
}
