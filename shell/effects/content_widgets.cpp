#include "shell/effects/content_widgets.h"
#include "engine/draw/graphic.h"
#include "engine/ui/toggle.h"

COMPONENT(ButtonControl);
COMPONENT(GameplayThumbUI);
COMPONENT(ContentThumbLoader);
COMPONENT(ImageDimmer);

void ButtonControl::Move(bool forward)
{
    const Ref<Toggle>& end = forward ? last : first;
    if (nextDigit && end && end->Value())
        nextDigit->Move(forward);
    const auto wheel = Get<ToggleGroup>();
    if (!wheel || wheel->Toggles().empty())
        return;
    const std::vector<Ref<Toggle>>& digits = wheel->Toggles();
    const size_t count = digits.size();
    size_t chosen = 0;
    while (chosen < count && digits[chosen].Get() != wheel->Chosen())
        ++chosen;
    digits[(chosen + (forward ? 1 : count - 1)) % count]->Set(true);
}

void GameplayThumbUI::OnClick()
{
    if (_taskListener)
        _taskListener(_gameplayMetadata);
}

void ContentThumbLoader::OnFrame()
{
    const float light = 1 - _testOverlay;
    if (auto picture = Get<Graphic>())
        picture->SetStateTint({light, light, light, 1});
}
