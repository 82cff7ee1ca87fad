#pragma once
#include "engine/core.h"

namespace GameKit {

/// Changes the text of an object in the list _textObjects. Each object in the list has a child object "Text", and
/// "Text" has a child object "Shadow" with the same text.
class TextObjects final : public Component {
public:
    void ChangeText(size_t index, std::string_view text) const;

private:
    std::vector<Ref<Object>> _textObjects;

    DESCRIBE(TextObjects, Component, _textObjects)
};

}
