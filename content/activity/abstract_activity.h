#pragma once
#include "content/activity/activity_base.h"
#include "content/inputs/playable_input.h"

/// Knows the record that an activity reads. Where there is none, or its Fault() says that there is nothing to play, the
/// child gets the data popup, which quits: no step of the template runs.
template <class U, class Base = ActivityBase>
class AbstractActivity : public Base {
protected:
    /// There from PrepareDownloadables() on. This play's own copy: it may be shuffled and shortened.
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
