#pragma once
#include "engine/core.h"

enum class InteractiveIconPosition : int32_t {
    Top_left,
    Middle_left,
    Bottom_left,
    Top_right,
    Middle_right,
    Bottom_right
};

/// Shows icons over a film or a page, at up to six places. A tap on an icon opens an activity.
class InteractiveVideoOverlay final : public Component {
public:
    // Each of these functions shows one icon. `position` is an InteractiveIconPosition. `label` comes from the
    // content's data, where "0" means that the icon has no label.
    void ShowIcon(std::string_view label, int position, Action callback);
    void ShowIcon(std::string_view name, std::string_view label, int position, Action callback);
    void ShowIcon(std::string_view label, int position, float scale, Action callback);
    void HideIcons();
    void HideIcons(std::string_view name); // hides only the first icon with that name
    const std::vector<Ref<Object>>& GetIcons() const { return _listOfIcons; }

    Point _displaySize; // the size of the area for icons, which is centred on this object; set it before ShowIcon

private:
    Object& GetInteractiveIcon(std::string_view label, int position, Action callback, std::string_view name,
                               float scale);

    Ref<Object> _leftOverlayButton;
    Ref<Object> _rightOverlayButton;
    std::vector<Ref<Object>> _listOfIcons;

    DESCRIBE(InteractiveVideoOverlay, Component, _leftOverlayButton, _rightOverlayButton, _displaySize)
};
