#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace diacritics {

class TaskheelTemplateBehaviour;

/// A tile with a mark to drag. The mark is drawn above or below a ring. Without the ring, fatha and kasra would look
/// alike.
class TaskheelOptionsHolder final : public Component {
public:
    void Show(const TaskheelTemplateBehaviour& templateBehaviour, int mark);

private:
    Needed<Image> _image;
    Needed<Object> _ring; // stands for a letter

    DESCRIBE(TaskheelOptionsHolder, Component, _image, _ring)
};

}
