/*
 * Holds the countries and states that addresses can have, and gives them as choices for forms. A
 * state's number is its position in the list of its country, counted from 1: Kerala is the 17th
 * for IN, so its value is '17'. Adding a name in the middle therefore shifts the numbers after it.
 * The lists are split at comma and space, which no name may contain.
 */
import { Refusal } from '../adapter'
import { COUNTRIES, type Country } from '../identity/people'

/** By the countries to which the bank sends letters. */
const STATES: Record<Country, string> = {
  IN: 'Andaman and Nicobar Islands, Andhra Pradesh, Arunachal Pradesh, Assam, Bihar, Chandigarh, Chhattisgarh, Dadra and Nagar Haveli and Daman and Diu, Delhi, Goa, Gujarat, Haryana, Himachal Pradesh, Jammu and Kashmir, Jharkhand, Karnataka, Kerala, Ladakh, Lakshadweep, Madhya Pradesh, Maharashtra, Manipur, Meghalaya, Mizoram, Nagaland, Odisha, Puducherry, Punjab, Rajasthan, Sikkim, Tamil Nadu, Telangana, Tripura, Uttar Pradesh, Uttarakhand, West Bengal',
  AE: 'Abu Dhabi, Ajman, Dubai, Fujairah, Ras Al Khaimah, Sharjah, Umm Al Quwain',
  SA: 'Al Bahah, Al Jawf, Al Madinah, Al Qassim, Aseer, Eastern Province, Hail, Jazan, Makkah, Najran, Northern Borders, Riyadh, Tabuk',
  ES: 'Andalucía, Aragón, Asturias, Canarias, Cantabria, Castilla y León, Castilla-La Mancha, Cataluña, Ceuta, Comunidad Valenciana, Extremadura, Galicia, Illes Balears, La Rioja, Madrid, Melilla, Murcia, Navarra, País Vasco',
  US: 'Alabama, Alaska, Arizona, Arkansas, California, Colorado, Connecticut, Delaware, District of Columbia, Florida, Georgia, Hawaii, Idaho, Illinois, Indiana, Iowa, Kansas, Kentucky, Louisiana, Maine, Maryland, Massachusetts, Michigan, Minnesota, Mississippi, Missouri, Montana, Nebraska, Nevada, New Hampshire, New Jersey, New Mexico, New York, North Carolina, North Dakota, Ohio, Oklahoma, Oregon, Pennsylvania, Rhode Island, South Carolina, South Dakota, Tennessee, Texas, Utah, Vermont, Virginia, Washington, West Virginia, Wisconsin, Wyoming',
}

/**
 * Looks at own keys alone, since a plain index or `in` would also find inherited names such as
 * 'toString'.
 */
const isCountry = (code: string): code is Country => Object.hasOwn(COUNTRIES, code)

/**
 * For input that must name a country: a missing field is refused like a wrong code. statesOf gives
 * an empty list instead, so that blank addresses can be shown.
 */
export function countryNamed(code = ''): Country {
  if (!isCountry(code)) throw new Refusal('Please choose a country from the list.')
  return code
}

export const countries = Object.entries(COUNTRIES).map(([value, content]) => ({ value, content }))

/** None for an address that has no country yet. */
export const statesOf = (code: string): string[] => (isCountry(code) ? STATES[code].split(', ') : [])

/** Forms send a number for each. */
export const choicesOf = (code: string) =>
  statesOf(code).map((content, at) => ({ value: String(at + 1), content }))
