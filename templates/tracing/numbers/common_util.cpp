#include "templates/tracing/numbers/common_util.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/text/numbers.h"
#include <algorithm>
#include <charconv>
#include <cstdlib>

namespace tracing {

static std::string_view Piece(std::string_view text, char between, size_t index)
{
    for (; index > 0; --index) {
        const size_t end = text.find(between);
        if (end == text.npos)
            return {};
        text.remove_prefix(end + 1);
    }
    return text.substr(0, text.find(between));
}

template <class T>
static bool Read(std::string_view text, T& number)
{
    return std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc();
}

/// In the app's web version, the standard library has from_chars only for whole numbers.
static bool Read(std::string_view text, float& number)
{
    const std::string ended(text);
    char* end = nullptr;
    const float read = std::strtof(ended.c_str(), &end);
    if (end == ended.c_str())
        return false;
    number = read;
    return true;
}

std::vector<Object*> CommonUtil::FindChildrenByTag(const Object* parent, std::string_view tag)
{
    std::vector<Object*> found;
    for (size_t i = 0; parent && !tag.empty() && i < parent->ChildCount(); ++i)
        if (parent->Child(i).Tag().Text() == tag)
            found.push_back(&parent->Child(i));
    return found;
}

Object* CommonUtil::FindChildByTag(const Object* parent, std::string_view tag)
{
    const std::vector<Object*> found = FindChildrenByTag(parent, tag);
    return found.empty() ? nullptr : found.front();
}

std::vector<Object*> CommonUtil::FindSortedByTag(Name tag)
{
    std::vector<Object*> found = AllTagged(tag);
    std::ranges::sort(found, {}, &Object::NameText);
    return found;
}

void CommonUtil::ShowChildren(const Object& parent, bool shown)
{
    for (size_t i = 0; i < parent.ChildCount(); ++i)
        parent.Child(i).SetShown(shown);
}

std::string_view CommonUtil::NamePiece(const Object& object, size_t index)
{
    return Piece(object.NameText(), '-', index);
}

int CommonUtil::NumberInName(const Object& object)
{
    int number = 0;
    return Read(NamePiece(object, 1), number) ? number : -1;
}

std::string CommonUtil::ColorToStringRGBA(Colour c)
{
    return Decimal(c._r, 4) + "," + Decimal(c._g, 4) + "," + Decimal(c._b, 4) + "," + Decimal(c._a, 4);
}

Colour CommonUtil::StringRGBAToColor(std::string_view text)
{
    Colour c;
    const auto part = [text](size_t index, float& value) { return Read(Piece(text, ',', index), value); };
    if (part(0, c._r) && part(1, c._g) && part(2, c._b) && part(3, c._a))
        return c;
    if (!text.empty())
        Log("\"{}\" is no colour", text);
    return {0, 0, 0, 0};
}

Colour CommonUtil::GetRandomColor()
{
    const auto part = [] { return float(Random::Whole(0, 255)) / 255; };
    return {part(), part(), part(), 1};
}

Rectangle CommonUtil::RectTransformToScreenSpace(const Object& rect)
{
    const Point3 place = rect.WorldPosition(), scale = rect.WorldScale();
    return {place._x, Screen::Height() - place._y, rect.Size()._x * scale._x, rect.Size()._y * scale._y};
}

void CommonUtil::PlayOneShotClipAt(Clip clip, float volume)
{
    if (!clip)
        return;
    Object& player = Make("one shot audio", nullptr);
    player.Add<Speaker>().PlayOnceAt(clip, volume);
    player.DestroyAfter(clip.Seconds());
}

}
