#pragma once
#include <string>

/// One line that reads from right to left, as it is drawn from left to right: each mark stands right before its letter,
/// brackets open to the other side, numbers and Latin words keep their order.
struct DisplayOrder {
    bool _phrases = true;                          // Latin words next to each other keep their order too
    std::u16string_view _mirrored = u"()<>[]{}«»"; // pairs

    std::u16string Of(std::u16string_view line) const;
};

/// Latin words and nothing that reads from right to left.
bool ReadsFromLeft(std::u16string_view line);

/// U+0600 to U+06FF and the joined forms.
bool IsArabic(char16_t c);
