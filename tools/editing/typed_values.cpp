#include "tools/editing/typed_values.h"
#include "core/extensions/strings.h"
#include "engine/text/numbers.h"
#include "engine/text/utf16.h"
#include <algorithm>
#include <charconv>
#include <cmath>

template <class Number>
static std::optional<Number> Parse(std::string_view typed)
{
    std::u16string codes = engine::Utf16(Trimmed(typed));
    std::ranges::transform(codes, codes.begin(), &engine::AsInNumbers);
    const std::string text = engine::Utf8(codes);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number)))
        return std::nullopt;
    return number;
}

std::string TypedId(std::string_view text)
{
    std::string id = AsMeant(std::string(text));
    for (char& letter : id)
        if (letter >= 'a' && letter <= 'z')
            letter = char(letter - 'a' + 'A');
    return id;
}

std::optional<float> TypedNumber(std::string_view text) { return Parse<float>(text); }
std::optional<int> TypedWholeNumber(std::string_view text) { return Parse<int>(text); }
