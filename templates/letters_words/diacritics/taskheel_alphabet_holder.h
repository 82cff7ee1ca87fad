#pragma once
#include "content/dragging/t_drop.h"
#include "engine/scene/needed.h"

namespace diacritics {

class TaskheelDropContainer;
class TaskheelTemplateBehaviour;

/// Shows a circle above a letter of the word, and another circle below the letter. The child drops the letter's vowel
/// mark on one of the two circles.
class TaskheelAlphabetHolder final : public Component {
public:
    /// If Populate() gets this number as `direction`, the mark belongs above the letter. Any other number means below.
    static constexpr int Top = 0;

    void Populate(TaskheelTemplateBehaviour& templateBehaviour, int correctMark, std::string_view key, int direction,
                  const DragDropDelegate& listener);
    void SetPositionForDots(Point topAndBottom); // the y positions of the upper and the lower circle
    void Reset();                                // removes a wrong mark
    void Correct();                              // shows the right mark
    void TakeMarks(bool take);                   // pass false while the letter has a mark: a letter takes only one mark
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
