#pragma once
#include "content/hints/hint.h"
#include "content/hints/hint_hand_controller.h"
#include "core/single/persistent_singleton.h"

/// Knows which screens can show hints, and plays those of the screen shown last: HintManager::instance()->Play().
class HintManager final : public PersistentSingleton<HintManager> {
public:
    void Add(HintProvider* provider);
    void Remove(HintProvider* provider);
    void Play();
    HintHandController* Hand() const { return _hintObject.Get(); }
    static bool IsShowing();

private:
    Ref<HintHandController> _hintObject;
    std::vector<Ref<HintProvider>> _providers; // the latest first

    DESCRIBE(HintManager, PersistentSingleton<HintManager>, _hintObject, Play)
};
