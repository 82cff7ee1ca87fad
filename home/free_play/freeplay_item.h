#pragma once
#include "backend/records/free_play.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Shape;
class Text;
}
class ImageCache;

/// The tile of a shelf in the library, with its picture, its name and the number of its contents. A tap opens the
/// shelf.
class FreeplayItem final : public Component {
public:
    using Category = qirelora::content::freeplay::Category;

    void SetData(const Category& category, Colour colour);
    void LoadContents(); // called when the tile is tapped

private:
    void SetIcon(std::string_view url);
    void SetTitle(std::string_view text);
    void SetContentsCount(int count);

    Needed<Shape> _background;
    Needed<ImageCache> _icon;
    Needed<Text> _title;
    Needed<Text> _contentsCount;
    std::string _afterCount; // text that follows the number
    Category _category;

    DESCRIBE(FreeplayItem, Component, _background, _icon, _title, _contentsCount, _afterCount, LoadContents)
};
