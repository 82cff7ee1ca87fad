#pragma once

/// Names like those that people give to pages, books, plans and files. Tests use them instead of "A" and "Page1",
/// because a space, a "#" or an Arabic letter can cause faults in web addresses and file paths.
namespace RealNames {

inline constexpr const char* TwoWords = "قصة الأرنب";
inline constexpr const char* ArabicDigit = "الدرس ٣";
inline constexpr const char* InBrackets = "قصة (١)";
inline constexpr const char* Question = "أين القمر؟";
inline constexpr const char* Plus = "قمر + شمس";
inline constexpr const char* Ampersand = "قلم & ورقة";
inline constexpr const char* Percent = "100% لي";
inline constexpr const char* Apostrophe = "Sara's moon #2";

inline constexpr const char* All[] = {TwoWords, ArabicDigit, InBrackets, Question,
                                      Plus,     Ampersand,   Percent,    Apostrophe};

/// TwoWords, as pasted from a chat: with invisible characters.
inline constexpr const char* Pasted = "\u2068قصة\u00A0الأرنب\u2069";

}
