#pragma once
#include "content/activity/activity_base.h"
#include "content/inputs/playable_input.h"

/// Reads the activity's input: what teachers entered for it, as a record of type U. If there is none, or if its Fault()
/// names a problem, the activity doesn't start. A popup tells the child, and its button quits the activity.
template <class U, class Base = ActivityBase>
class AbstractActivity : public Base {
protected:
    /// Available from PrepareDownloadables() on. It is a copy for this play, so it may be shuffled and shortened.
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
