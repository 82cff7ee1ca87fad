#pragma once
#include "activities/page/common/dragging/draggable_object_parent.h"
#include "core/audio/audio_manager.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "tests/driver/onlooker.h"
#include <algorithm>
#include <fmt/format.h>
#include <map>

/// Plays like a curious child. Touch() chooses the thing that was touched least often so far, and taps it or drags it
/// to its target. Buttons that leave the page, print, erase, start again or repeat the instruction are never chosen.
/// While a voice or a feedback sound plays, Touch() does nothing.
class Curiosity {
public:
    void Touch()
    {
        const AudioManager* audio = AudioManager::instance();
        if (audio && (audio->IsVoPlaying() || audio->IsFeedbackSourcePlaying()))
            return;
        const Object* chosen = nullptr;
        for (const Object* thing : Onlooker::Touchable())
            if (Answers(*thing) && (!chosen || Boredom(*thing) < Boredom(*chosen)))
                chosen = thing;
        if (!chosen)
            return;
        ++_touches[PathOf(*chosen)];
        const auto thing = chosen->GetAbove<DraggableObjectParent>();
        if (thing && thing->Target && !thing->HasLanded())
            Hand::Drag(Hand::Middle(*chosen), Hand::Middle(thing->Target->Owner()));
        else
            Hand::Tap(Hand::Middle(*chosen));
    }

private:
    static bool Answers(const Object& thing)
    {
        constexpr std::string_view Others[] = {"Back",  "Exit",  "Quit", "Leave",     "Print",
                                               "Again", "Erase", "Rest", "TaskButton"};
        const Button* button = thing.GetAbove<Button>();
        if (!button)
            return thing.GetAbove<HearsClick>() || thing.GetAbove<HearsDown>() || thing.GetAbove<HearsDrag>();
        const std::string_view name = button->Owner().NameText();
        return button->IsUsable() && std::ranges::none_of(Others, [&](auto other) { return name.starts_with(other); });
    }
    int Boredom(const Object& thing)
    {
        const auto dragged = thing.GetAbove<DraggableObjectParent>();
        return _touches[PathOf(thing)] + (dragged && dragged->HasLanded() ? 5 : 0);
    }
    static std::string PathOf(const Object& thing)
    {
        const Object* parent = thing.Parent();
        return fmt::format("{}/{}{}", parent ? PathOf(*parent) : "", thing.NameText(), thing.Index());
    }

    std::map<std::string, int> _touches;
};
