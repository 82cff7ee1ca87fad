#pragma once
#include "content/activity/activity_option.h"

namespace multiple_choice {

/// The empty place on which the child drops an answer. Another component of the same object, an option, then shows the
/// answer.
class AnswerSlot final : public Component {
public:
    static AnswerSlot* Of(Object& underFinger); // null if nothing can be dropped there

    void Fill(std::string_view key);
    void ShowRight();

private:
    Event<> _filled;
    Event<> _right;

    DESCRIBE(AnswerSlot, Component, _filled, _right)
};

}
