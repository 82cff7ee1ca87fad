#include "content/inputs/letter_range.h"
#include "engine/text/utf16.h"

IntPair IntPair::InvertedPairForArabic(int32_t length) const
{
    return length ? IntPair{length - 1 - _val1, length - _val0} : IntPair{};
}

IntPair IntPair::InvertedPairForArabic(std::string_view text) const
{
    return InvertedPairForArabic(int32_t(engine::Utf16(text).size()));
}
