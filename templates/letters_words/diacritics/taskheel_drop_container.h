#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Graphic;
class Image;
}

namespace diacritics {

class TaskheelAlphabetHolder;

/// A circle above or below a letter. It takes the mark that is dropped there.
class TaskheelDropContainer final : public Component {
public:
    void SetTaskheelData(int mark);
    void Reset();   // a mark that was dropped here turns red and fades away
    void Correct(); // shows the letter's right mark in green, whatever was dropped
    bool IsSuccess() const;
    bool IsDropped() const { return _isDropped; }
    TaskheelAlphabetHolder& Letter() const; // the letter to which the circle belongs

private:
    void ShowMark(int mark, Colour colour);
    Routine ResetTransition();

    Needed<Image> _taskheelImage; // the mark
    Needed<Graphic> _image;       // the circle
    Colour _droppedIconColor, _rightColour, _wrongColour;

    bool _isDropped = false;
    int _indexOfDroppedTaskheelImage = 0;

    DESCRIBE(TaskheelDropContainer, Component, _taskheelImage, _image, _droppedIconColor, _rightColour, _wrongColour)
};

}
