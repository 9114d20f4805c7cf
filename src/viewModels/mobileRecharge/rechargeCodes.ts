/** What can be recharged, under the codes by which the network of the operators knows them. */

/** Who sells airtime in advance. */
export const serviceProvider = [
  { serviceProviderDesc: 'AIRTEL PREPAID', serviceProviderValue: '2818', serviceProviderId: 'AIRTELPRE' },
  { serviceProviderDesc: 'JIO PREPAID', serviceProviderValue: '127407', serviceProviderId: 'JIOPRE' },
  { serviceProviderDesc: 'BSNL PREPAID', serviceProviderValue: '2803', serviceProviderId: 'BSNLPRE' },
  { serviceProviderDesc: 'IDEA PREPAID', serviceProviderValue: '2804', serviceProviderId: 'IDEAPRE' },
  {
    serviceProviderDesc: 'MTNL DELHI PREPAID',
    serviceProviderValue: '2805',
    serviceProviderId: 'MTNLDELPRE',
  },
  {
    serviceProviderDesc: 'MTNL MUMBAI PREPAID',
    serviceProviderValue: '2806',
    serviceProviderId: 'MTNLMUMPRE',
  },
  { serviceProviderDesc: 'TATA DOCOMO PREPAID', serviceProviderValue: '2812', serviceProviderId: 'TTSLPRE' },
  { serviceProviderDesc: 'VODAFONE PREPAID', serviceProviderValue: '2815', serviceProviderId: 'VODAFONPRE' },
]

/** The operator whose customers buy one of its plans: they can't choose the amount. */
export const PLANS_ONLY = '127407'

/** Operators that are named when a number is looked up, though nobody can recharge there any more. */
const FORMER = {
  'AIRCEL PREPAID': '2817',
  'MTS PREPAID': '2813',
  'RIMCDMA PREPAID': '2807',
  'RIM GSM PREPAID': '2808',
  'UNINOR PREPAID': '2809',
  'VIDEOCON PREPAID': '2810',
}

/** The codes of all operators, by their names. */
export const operatorCodes = new Map([
  ...serviceProvider.map(one => [one.serviceProviderDesc, one.serviceProviderValue] as const),
  ...Object.entries(FORMER),
])

/** The regions of the mobile networks. Several places can share one. */
export const circlemaster = [
  { city: 'Andaman Nicobar', circle_id: '23', city_desc: 'WestBengalandAndamanNicobar' },
  { city: 'Andhra Pradesh', circle_id: '1', city_desc: 'AndhraPradesh' },
  { city: 'Assam', circle_id: '2', city_desc: 'Assam' },
  { city: 'Bihar', circle_id: '3', city_desc: 'BiharandJharkhand' },
  { city: 'Chhattisgarh', circle_id: '13', city_desc: 'MadhyaPradeshandChhattisgarh' },
  { city: 'Chennai', circle_id: '4', city_desc: 'Chennai' },
  { city: 'Delhi & NCR', circle_id: '5', city_desc: 'DelhiandNCR' },
  { city: 'Goa', circle_id: '14', city_desc: 'MaharashtraandGoa' },
  { city: 'Gujarat', circle_id: '6', city_desc: 'Gujarat' },
  { city: 'Haryana', circle_id: '7', city_desc: 'Haryana' },
  { city: 'Himachal Pradesh', circle_id: '8', city_desc: 'HimachalPradesh' },
  { city: 'Jammu & Kashmir', circle_id: '9', city_desc: 'JammuandKashmir' },
  { city: 'Jharkhand', circle_id: '3', city_desc: 'BiharandJharkhand' },
  { city: 'Karnataka', circle_id: '10', city_desc: 'Karnataka' },
  { city: 'Kerala', circle_id: '11', city_desc: 'Kerala' },
  { city: 'Kolkata', circle_id: '12', city_desc: 'Kolkata' },
  { city: 'Madhya Pradesh', circle_id: '13', city_desc: 'MadhyaPradeshandChhattisgarh' },
  { city: 'Maharashtra', circle_id: '14', city_desc: 'MaharashtraandGoa' },
  { city: 'Mumbai', circle_id: '15', city_desc: 'Mumbai' },
  { city: 'North East', circle_id: '16', city_desc: 'North-eastregion' },
  { city: 'Odisha', circle_id: '17', city_desc: 'Odisha' },
  { city: 'Punjab', circle_id: '18', city_desc: 'Punjab' },
  { city: 'Rajasthan', circle_id: '19', city_desc: 'Rajasthan' },
  { city: 'Tamilnadu', circle_id: '20', city_desc: 'Tamilnadu' },
  { city: 'Uttar Pradesh - East', circle_id: '21', city_desc: 'UttarPradesh-East' },
  { city: 'Uttar Pradesh - West', circle_id: '22', city_desc: 'UttarPradesh-WestandUttaranchal' },
  { city: 'Uttaranchal', circle_id: '22', city_desc: 'UttarPradesh-WestandUttaranchal' },
  { city: 'West Bengal', circle_id: '23', city_desc: 'WestBengalandAndamanNicobar' },
]

/** Satellite television. */
export const dthlist = [
  { operator: 'AIRTEL', Billarid: 'AIRTEL-2816' },
  { operator: 'BIG TV', Billarid: 'BIGTV-2819' },
  { operator: 'SUN TV', Billarid: 'SUNTV-2822' },
  { operator: 'TATASKY', Billarid: 'TATASKY-2823' },
  { operator: 'VIDEOCON', Billarid: 'VIDEOCON-2824' },
  { operator: 'DISH TV', Billarid: 'DISHTV-2820' },
]
