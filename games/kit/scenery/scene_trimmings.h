#pragma once
#include "engine/core.h"

namespace GameKit {

/// Writes into objects that have a "Text" with a "Shadow" below it.
class TextObjects final : public Component {
public:
    void ChangeText(size_t index, std::string_view text) const;

private:
    std::vector<Ref<Object>> _textObjects;

    DESCRIBE(TextObjects, Component, _textObjects)
};

}
