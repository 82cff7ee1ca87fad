#include "home/free_play/freeplay_item.h"
#include "core/pictures/image_cache.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "shell/screens/scene_loaders.h"

COMPONENT(FreeplayItem);

void FreeplayItem::SetData(const Category& category, Colour colour)
{
    _category = category;
    _background->SetColour(colour);
    if (!category._thumbUrl.empty())
        SetIcon(category._thumbUrl);
    if (!category._text.empty())
        SetTitle(category._text);
    size_t count = 0;
    for (const auto& section : category._contentsDetail)
        count += section._contents.size();
    SetContentsCount(int(count));
}

/// Uses only the file's name: the picture is in the same folder as all others of the school.
void FreeplayItem::SetIcon(std::string_view url)
{
    constexpr float PixelsForAUnit = 1.8f;
    const std::string file(url.substr(url.rfind('/') + 1));
    _icon->LoadImageRelativeURL("ImagesLibrary/" + file, [icon = _icon](const Texture& picture) {
        if (!picture)
            return;
        icon->Get<Image>()->SetTexture(picture);
        icon->Owner().SetSize({float(picture.Width()) / PixelsForAUnit, float(picture.Height()) / PixelsForAUnit});
    });
}

void FreeplayItem::SetTitle(std::string_view text) { _title->SetText(text); }
void FreeplayItem::SetContentsCount(int count) { _contentsCount->SetText(std::to_string(count) + _afterCount); }

void FreeplayItem::LoadContents() { SceneManager::_instance().PushScene(FreeplayContentsScene(_category)); }
