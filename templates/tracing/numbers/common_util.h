#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace tracing {

struct CommonUtil {
    static Object* FindChildByTag(const Object* parent, std::string_view tag); // only looks at the direct child objects
    static std::vector<Object*> FindChildrenByTag(const Object* parent, std::string_view tag);
    static std::vector<Object*> FindSortedByTag(Name tag); // sorts the objects by name
    static void ShowChildren(const Object& parent, bool shown);

    /// Splits the object's name at the hyphens, and returns the piece with this index. Returns an empty text if there
    /// is no such piece.
    static std::string_view NamePiece(const Object& object, size_t index);
    static int NumberInName(const Object& object); // returns the number after the name's first hyphen, or -1

    static std::string ColorToStringRGBA(Colour colour);
    static Colour StringRGBAToColor(std::string_view text); // returns a transparent colour if the text is wrong
    static std::string IntToString(int number) { return (number <= 9 ? "0" : "") + std::to_string(number); }
    static Colour GetRandomColor();
    /// Returns the position of the object's pivot, measured from the screen's upper left corner, and the object's size
    /// on the screen.
    static Rectangle RectTransformToScreenSpace(const Object& rect);
    static void PlayOneShotClipAt(Clip clip, float volume);
};

}
