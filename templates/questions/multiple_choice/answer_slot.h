#pragma once
#include "content/activity/activity_option.h"

namespace multiple_choice {

/// The empty place on which the child drops an answer. Another component on the same object, a TextOption or
/// ImageOption, then shows this answer.
class AnswerSlot final : public Component {
public:
    static AnswerSlot* Of(Object& underFinger); // returns null if the object isn't part of a slot

    void Fill(std::string_view key);
    void ShowRight();

private:
    Event<> _filled;
    Event<> _right;

    DESCRIBE(AnswerSlot, Component, _filled, _right)
};

}
