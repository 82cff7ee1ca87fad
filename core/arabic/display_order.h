#pragma once
#include <string>
#include <vector>

/// Puts a line with Arabic words into the order in which it is drawn, from left to right. This reverses the Arabic
/// words, so each mark then stands before its letter. Brackets are mirrored: "(" becomes ")". Numbers and Latin words
/// aren't reversed.
struct DisplayOrder {
    bool _keepsPhrases = true;                     // true: "1 2 3" keeps its order; false: it is drawn as "3 2 1"
    std::u16string_view _mirrored = u"()<>[]{}«»"; // pairs of brackets
    bool _isMessage = false;                       // true for the app's messages, which are in Arabic or in English
    bool _isFromLeft = false;                      // set it to ReadsFromLeft() of the whole text

    std::u16string Of(std::u16string_view line) const;

    struct Place {
        size_t _at;       // index in the result of Of()
        bool _keepsOrder; // true in parts that are read from the left, such as numbers and Latin words
    };
    std::vector<Place> PlacesOf(std::u16string_view line) const; // one for each character

    /// Returns true if the text is read from the left, as English is:
    /// - A text without any letters, such as a date, is read from the left if `_keepsPhrases` is true.
    /// - A message is read from the left if it seems to be in English, even if it contains Arabic names.
    /// - Any other text is read from the left if it has no Arabic letters.
    bool ReadsFromLeft(std::u16string_view text) const;

private:
    std::vector<Place> FromLeft(std::u16string_view line) const;
};

/// In the app's fonts, the codes of some Latin letters, such as "Ç", stand for Arabic marks. To draw the Latin letter
/// itself, add this number to its code.
constexpr char16_t LatinLetterOffset = 0xE000;

/// U+0600 to U+06FF and the joined forms.
bool IsArabic(char16_t c);
