#pragma once
#include "content/activity/activity_base.h"
#include "content/inputs/playable_input.h"

/// Knows the record that an activity reads.
template <class U, class Base = ActivityBase>
class AbstractActivity : public Base {
protected:
    /// There from PrepareDownloadables() on.
    const U& ActivityInput() const { return *_input; }

private:
    BaseTemplate* Input() const override { return _input; }
    bool ReadInput(const ContentMetadata& content) override
    {
        _input = PlayableInput<U>(content);
        return _input;
    }
    bool TakeInput([[maybe_unused]] const AssessmentInput& input) override
    {
        if constexpr (std::is_same_v<U, AssessmentInput>) {
            _inputOfBank = std::make_shared<U>(input);
            _input = _inputOfBank.get();
        }
        return _input;
    }

    U* _input = nullptr; // belongs to the metadata service, or:
    std::shared_ptr<U> _inputOfBank;

    DESCRIBE(AbstractActivity, Base)
};
