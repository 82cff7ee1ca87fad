#include "arabic_display.h"
#include "arabic_fixer.h"
#include <algorithm>

std::string ArabicDisplay::RtlFix(std::string_view text, bool hasPositionedMarks)
{
    if (hasPositionedMarks)
        return ArabicFixer::Fix(text, {});
    return Utf8(ArabicFixer::FixPlain(Utf16(text)));
}

std::string ArabicDisplay::RtlFix(std::string_view text, Font font)
{
    std::string name(font._file.Text());
    name = name.substr(name.rfind('/') + 1);
    for (char& c : name)
        c = c >= 'A' && c <= 'Z' ? char(c + ('a' - 'A')) : c;
    return RtlFix(text, name.find("lesson") != name.npos || name.find("story") != name.npos);
}

bool ArabicDisplay::IsRtl(std::string_view text)
{
    const std::u16string units = Utf16(text);
    return std::any_of(units.begin(), units.end(),
                       [](char16_t c) { return (c >= 0x600 && c <= 0x6FF) || (c >= 0xFE70 && c <= 0xFEFF); });
}
