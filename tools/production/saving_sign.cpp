#include "engine/core.h"
#include "engine/text/text.h"
#include "tools/production/saves.h"

/// Shows on top of everything whether a save is under way or done.
class SavingSign final : public Component {
    void OnStart() override
    {
        Saves::_stored.Add(this, [this] { _storedAt = Time::UnscaledNow(); });
    }
    void OnLateFrame() override
    {
        constexpr double Long = 2; // seconds
        const bool isStored = Time::UnscaledNow() - _storedAt < Long;
        _text->SetText(isStored ? "Saved" : "Saving...");
        _sign->SetShown(isStored || Saves::AreUnderWay());
    }

    Ref<Object> _sign;
    Ref<Text> _text;
    double _storedAt = -1e9;

    DESCRIBE(SavingSign, Component, _sign, _text)
};
COMPONENT(SavingSign);
