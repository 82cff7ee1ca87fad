#pragma once
#include "content/activity/activity_base.h"
#include "content/inputs/playable_input.h"

/// Base of activities that need an input: what teachers entered for the activity, as a record of type U. If the input
/// is missing or contains a mistake, a popup tells the child that the activity can't be played.
template <class U, class Base = ActivityBase>
class AbstractActivity : public Base {
protected:
    /// Returns the input. You may shuffle or shorten it, as it is a copy for this play only. The input is still empty
    /// in OnCreate(), because Load() reads it later.
    U& ActivityInput() { return _input; }
    const U& ActivityInput() const { return _input; }

private:
    const BaseTemplate& Input() const override { return _input; }
    BaseTemplate* ReadInput(const ContentMetadata& content) override
    {
        const U* shared = PlayableInput<U>(content);
        return shared ? &(_input = *shared) : nullptr;
    }
    BaseTemplate* TakeInput([[maybe_unused]] const AssessmentInput& input) override
    {
        if constexpr (std::is_same_v<U, AssessmentInput>)
            return &(_input = input);
        else
            return nullptr;
    }

    U _input;

    DESCRIBE(AbstractActivity, Base)
};
