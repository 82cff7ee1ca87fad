#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace diacritics {

class TaskheelTemplateBehaviour;

/// A tile with a vowel mark, which the child drags. The mark is drawn above or below a ring, which stands for a letter.
/// Without the ring, the marks fatha and kasra would look the same.
class TaskheelOptionsHolder final : public Component {
public:
    void Show(const TaskheelTemplateBehaviour& templateBehaviour, int mark);

private:
    Needed<Image> _image;
    Needed<Object> _ring;

    DESCRIBE(TaskheelOptionsHolder, Component, _image, _ring)
};

}
