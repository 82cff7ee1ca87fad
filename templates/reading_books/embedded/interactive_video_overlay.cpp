#include "templates/reading_books/embedded/interactive_video_overlay.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include <algorithm>

COMPONENT(InteractiveVideoOverlay);

void InteractiveVideoOverlay::ShowIcon(std::string_view label, int position, Action callback)
{
    ShowIcon(label, position, 0, std::move(callback));
}
void InteractiveVideoOverlay::ShowIcon(std::string_view name, std::string_view label, int position, Action callback)
{
    _listOfIcons.push_back(&GetInteractiveIcon(label, position, std::move(callback), name, 0));
}
void InteractiveVideoOverlay::ShowIcon(std::string_view label, int position, float scale, Action callback)
{
    _listOfIcons.push_back(&GetInteractiveIcon(label, position, std::move(callback), "", scale));
}

void InteractiveVideoOverlay::HideIcons()
{
    for (const Ref<Object>& icon : _listOfIcons)
        if (icon)
            icon->Destroy();
    _listOfIcons.clear();
}

void InteractiveVideoOverlay::HideIcons(std::string_view name)
{
    const auto found = std::ranges::find_if(
        _listOfIcons, [name](const Ref<Object>& icon) { return icon && icon->NameText() == name; });
    if (found == _listOfIcons.end())
        return;
    (*found)->Destroy();
    _listOfIcons.erase(found);
}

Object& InteractiveVideoOverlay::GetInteractiveIcon(std::string_view label, int position, Action callback,
                                                    std::string_view name, float scale)
{
    const bool isLeft = position >= 0 && position <= int(InteractiveIconPosition::Bottom_left);
    Object& icon = Copy(*(isLeft ? _leftOverlayButton : _rightOverlayButton), &Owner());
    icon._name = name.empty() ? "Icon" : name;
    icon.Show();
    icon.SetScale((scale > 0 ? scale : 1) * (Screen::IsWide() ? 1 : 1.4f));

    Text& words = *icon.GetBelow<Text>(Hidden::Too);
    words.SetText(label == "0" ? "" : label);
    words.Owner().Parent()->SetShown(!words.Written().empty()); // the ribbon behind the label
    if (callback)
        icon.Get<Button>()->_click.Add(this, std::move(callback));

    if (position >= 0 && position <= int(InteractiveIconPosition::Bottom_right)) {
        const float across = (Screen::IsWide() ? 0.8f : 0.7f) * (isLeft ? -1 : 1), up = 0.4f * float(1 - position % 3);
        icon.SetAnchored(Point{across, up} * _displaySize / 2);
    }
    Tween::Punch(icon, 0.3f, 1, 3, 1);
    return icon;
}
