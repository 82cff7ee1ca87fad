#pragma once
#include "content/activity/activity_option.h"

namespace multiple_choice {

/// The empty place that an answer is dropped on. The same object has the option that will show the answer.
class AnswerSlot final : public Component {
public:
    static AnswerSlot* Of(Object& underFinger); // null: nothing can be dropped there

    void Fill(std::string_view key);
    void ShowRight();

private:
    Event<> _filled;
    Event<> _right;

    DESCRIBE(AnswerSlot, Component, _filled, _right)
};

}
