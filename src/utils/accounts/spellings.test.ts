/*
 * Checks which spellings count as the same account number or amount. Each row holds a reference
 * text, the expected answer, and then as many spellings as the case needs. A test keeps just the
 * spellings that got the wrong answer and expects an empty list, so a failure names the very texts
 * that went wrong.
 */
import { expect, it } from 'vitest'
import { isSameAmount, isSameNumber } from './spellings'

// A mask leaves only the ends to compare: "6521-XXXX-XXXX-3170" is read as "6521-*-*-3170", so the
// whole number must start with 6521 and end with 3170. Four digits alone count as such an end, but
// "1122334" has seven and is taken for a complete number.
it.each<[string, boolean, ...string[]]>([
  [
    '6521000123453170',
    true,
    '6521-XXXX-XXXX-3170',
    'XXXXXXXX3170',
    '••••3170',
    '****3170',
    'xxxx 3170',
    '3170',
  ],
  [
    '6521000123453170',
    true,
    '####3170',
    '6521 0001 2345 3170',
    'Card ending 3170',
    '6521XX…3170',
    '\u200e٣١٧٠',
  ],
  ['6521000123453170', false, '6521XXXXXXXX3171', '7521XXXXXXXX3170', '6521000123453171', '52100012345317'],
  ['6521XXXXXXXX3170', false, '7521-XXXX-XXXX-3170', '6521XXXXXXXX4170'],
  [
    '501001122334',
    true,
    '501001122334 - Salary',
    'Salary 2 - 501001122334',
    '501001122334(INR)',
    '00501001122334',
  ],
  [
    '501001122334',
    true,
    'A/c No. XXXX2334',
    '501001122334 INR',
    'Salary-501001122334',
    '#501001122334',
    'Salary2 - XXXX2334',
    'Maxx - ••2334',
    'Loan 2024 - ••2334',
  ],
  ['501001122334', false, '501001122335 - Salary', 'Salary', '1122334', 'KV501001122334'],
  ['KV501001122334', false, 'SB501001122334', 'KV501001122335'],
  ['KV501001122334', true, 'kv 5010 0112 2334', 'XXXX2334'],
  [
    '30771204558',
    true,
    'A/c 30771204558',
    'SB 30771204558',
    'A/c No.30771204558',
    'A/c XX4558',
    '3077-1204-558',
  ],
  ['SB 30771204558', true, 'A/c 30771204558', 'SB XX4558'],
  // All that parts a number belongs to it, and so does what stands between its parts.
  ['3077120/01', true, 'A/c 3077120/01', 'Farm 2 - 3077120/01'],
  ['3077120/01', false, '3077120/02', '3077120', 'Farm 2 - 3077120/02'],
  ['3077120.01', false, '3077120.02'],
  ['3077120 - 01', false, '3077120 - 02', '3077120'],
  ['101/SB/12345', false, '102/SB/12345', '101/CA/12345', '12345'],
  ['101-SB-12345', false, '102-SB-12345', '101-CA-12345'],
  ['SBA/12345', false, 'CAA/12345', '12345'],
  ['SB 12345', false, 'CA 12345'],
  ['12-345', false, '123-45'],
  ['Rent 20240115 - 3077120', false, 'Rent 20240115 - 3077121'],
])('takes for the number %s, or for another (%s): %s', (number, isSame, ...spellings) => {
  // Tried both ways round, because the answer must not depend on which text is the masked one.
  expect(
    spellings.filter(one => isSameNumber(number, one) !== isSame || isSameNumber(one, number) !== isSame),
  ).toEqual([])
})

// Amounts are compared in full, so "500.01" differs from "500", while zeros behind the point add
// nothing.
it.each<[string, boolean, ...string[]]>([
  ['500', true, 'INR500.00', 'INR|500', 'Rs. 500', 'Rs.500/-', '₹500', '500 INR', '٥٠٠'],
  ['1,250.50', true, '1250.5', 'Rs 1,250.50'],
  ['500', false, '5000', 'INR 50.0', '500.01', '-500', ''],
])('takes for %s, or for another amount (%s): %s', (amount, isSame, ...spellings) => {
  expect(spellings.filter(one => isSameAmount(amount, one) !== isSame)).toEqual([])
})
