#pragma once
#include <string>
#include <vector>

/// Puts a line with Arabic words into the order in which it is drawn from left to right. Each mark then comes right
/// before its letter, and brackets open to the other side. The characters of a number or Latin word keep their order.
struct DisplayOrder {
    bool _phrases = true;                          // several numbers in a row keep their order, too
    std::u16string_view _mirrored = u"()<>[]{}«»"; // pairs of brackets
    bool _isMessage = false;                       // the text may be English with names in Arabic
    bool _isFromLeft = false;                      // set it to ReadsFromLeft() of the whole text

    std::u16string Of(std::u16string_view line) const;

    struct Place {
        size_t _at;       // index in the result of Of()
        bool _keepsOrder; // false: the character belongs to a part that is read from the right
    };
    std::vector<Place> PlacesOf(std::u16string_view line) const; // one for each character

    /// Returns true if the text is read from the left. That is so if it has no Arabic words. A message is also read
    /// from the left if it begins in English, or contains English words that aren't names. A text without any letters,
    /// such as a number or a date, is only read from the left with `_phrases`.
    bool ReadsFromLeft(std::u16string_view text) const;

private:
    std::vector<Place> FromLeft(std::u16string_view line) const;
};

/// The app's fonts use the codes of some Latin letters for marks. The Latin letters themselves have codes that are
/// higher by this number.
constexpr char16_t OwnLetters = 0xE000;

/// U+0600 to U+06FF and the joined forms.
bool IsArabic(char16_t c);
