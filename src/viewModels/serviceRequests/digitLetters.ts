/** By their places, the letters that stand for the digits 0 to 9 where an Aadhaar number begins. */
export const DIGIT_LETTERS = 'KWRZTBHNXM'
