#pragma once
#include "content/hints/hint.h"
#include "content/hints/hint_hand_controller.h"
#include "core/single/persistent_singleton.h"

/// Knows all screens that have hints. HintManager::instance()->Play() plays the hints of the screen that was opened
/// last.
class HintManager final : public PersistentSingleton<HintManager> {
public:
    void Add(HintProvider* provider);
    void Remove(HintProvider* provider);
    void Play();
    HintHandController* Hand() const { return _hintObject.Get(); }
    static bool IsShowing(); // true while the hand is visible

private:
    Ref<HintHandController> _hintObject;
    std::vector<Ref<HintProvider>> _providers; // the provider that was added last comes first

    DESCRIBE(HintManager, PersistentSingleton<HintManager>, _hintObject, Play)
};
