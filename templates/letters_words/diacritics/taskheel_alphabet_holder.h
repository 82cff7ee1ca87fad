#pragma once
#include "content/dragging/t_drop.h"
#include "engine/scene/needed.h"

namespace diacritics {

class TaskheelDropContainer;
class TaskheelTemplateBehaviour;

/// On each letter of the word: a circle above and one below. One of them takes the letter's mark.
class TaskheelAlphabetHolder final : public Component {
public:
    static constexpr int Top = 0; // any other direction means below

    void Populate(TaskheelTemplateBehaviour& templateBehaviour, int correctMark, std::string_view key, int direction,
                  const DragDropDelegate& listener);
    void SetPositionForDots(Point topAndBottom); // heights
    void Reset();                                // after a wrong mark
    void Correct();                              // shows the right mark
    void TakeMarks(bool take);                   // false while the letter has a mark: it takes only one
    bool IsSuccess() const;
    bool HasMark() const;

    int CorrectMark() const { return _correctTaskheelImageIndex; }
    const TaskheelTemplateBehaviour& Template() const { return *_templateBehaviour; }

private:
    TaskheelDropContainer& RightCircle() const;

    Needed<TaskheelDropContainer> _topCircle;
    Needed<TaskheelDropContainer> _bottomCircle;
    Ref<TaskheelTemplateBehaviour> _templateBehaviour;
    int _correctTaskheelImageIndex = 0;
    int _correctAnswerDirection = Top;
    std::string _key;

    DESCRIBE(TaskheelAlphabetHolder, Component, _topCircle, _bottomCircle)
};

}
