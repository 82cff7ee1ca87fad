#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace tracing {

struct CommonUtil {
    static Object* FindChildByTag(const Object* parent, std::string_view tag); // direct children only
    static std::vector<Object*> FindChildrenByTag(const Object* parent, std::string_view tag);
    static std::vector<Object*> FindSortedByTag(Name tag); // sorted by name
    static void ShowChildren(const Object& parent, bool shown);

    /// One piece of the object's name, which is split at its hyphens. Empty if there is no such piece.
    static std::string_view NamePiece(const Object& object, size_t index);
    static int NumberInName(const Object& object); // the name's second piece, or -1

    static std::string ColorToStringRGBA(Colour colour);
    static Colour StringRGBAToColor(std::string_view text); // transparent if it can't be read
    static std::string IntToString(int number) { return (number <= 9 ? "0" : "") + std::to_string(number); }
    static Colour GetRandomColor();
    /// The position of the pivot, measured from the screen's upper left corner, and the size on the screen.
    static Rectangle RectTransformToScreenSpace(const Object& rect);
    static void PlayOneShotClipAt(Clip clip, float volume);
};

}
