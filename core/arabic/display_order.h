#pragma once
#include <string>
#include <vector>

/// One line of a text with Arabic words, as it is drawn from left to right: each mark stands right before its letter,
/// brackets open to the other side, numbers and Latin words keep their order.
struct DisplayOrder {
    bool _phrases = true;                          // numbers next to each other keep their order, too
    std::u16string_view _mirrored = u"()<>[]{}«»"; // pairs
    bool _isMessage = false;                       // an English text may name something in Arabic
    bool _isFromLeft = false;                      // so says ReadsFromLeft of the whole text

    std::u16string Of(std::u16string_view line) const;

    struct Place {
        size_t _at;       // in the result of Of
        bool _keepsOrder; // it is read from the left
    };
    std::vector<Place> PlacesOf(std::u16string_view line) const; // one for each character

    /// It has no Arabic word, and so stands as it is written: English, or where English phrases belong, also a mere
    /// number, date or version. A message does, too, that begins in English or has more of it than names.
    bool ReadsFromLeft(std::u16string_view text) const;

private:
    std::vector<Place> FromLeft(std::u16string_view line) const;
};

/// The app's fonts draw marks with the codes of some Latin letters. Those letters have other codes there: this much
/// more.
constexpr char16_t OwnLetters = 0xE000;

/// U+0600 to U+06FF and the joined forms.
bool IsArabic(char16_t c);
