#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace diacritics {

class TaskheelTemplateBehaviour;

/// A tile with a mark to drag. The mark is drawn above or below a ring, as fatha and kasra look alike without it.
class TaskheelOptionsHolder final : public Component {
public:
    void Show(const TaskheelTemplateBehaviour& templateBehaviour, int mark);

private:
    Needed<Image> _image;
    Needed<Object> _ring; // in place of a letter

    DESCRIBE(TaskheelOptionsHolder, Component, _image, _ring)
};

}
