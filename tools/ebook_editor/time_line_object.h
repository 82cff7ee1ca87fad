#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "tools/ebook_editor/returning.h"

namespace engine {
class Text;
}

namespace ebook_editor {

/// A marker for the time at which a line's narration begins, reaches a word, or ends.
class TimeLineObject final : public Component, public Returning<TimeLineObject> {
public:
    void Populate(float seconds, Action onPress);
    float Seconds() const { return _timer; } // the exact time; the label shows it rounded
    void SetEnabled(bool canBePressed);
    void SetSelected(bool isSelected);

private:
    Needed<Text> _timerText;
    Needed<Object> _frame;
    float _timer = 0;

    DESCRIBE(TimeLineObject, Component, _timerText, _frame)
};

}
