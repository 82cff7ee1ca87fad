#pragma once
#include "engine/core.h"

namespace GameKit {

/// Changes the text of one object in a list. Each of them has a child object "Text", which has a child object "Shadow"
/// with the same text.
class TextObjects final : public Component {
public:
    void ChangeText(size_t index, std::string_view text) const;

private:
    std::vector<Ref<Object>> _textObjects;

    DESCRIBE(TextObjects, Component, _textObjects)
};

}
