#pragma once
#include "engine/text/text.h"

namespace adventure {

/// Shows the text of its object letter by letter.
class TextTyper final : public Component {
public:
    /// Sets the text to show. Call it before OnStart. If the text is empty, the object's own text is shown.
    void Init(std::string text) { _textComp = std::move(text); }
    void Reset(std::string_view message);

private:
    void OnStart() override;
    Routine Type(std::u16string letters);

    std::string _textComp;
    float _letterPause = 0.01f;
    Ref<Job> _typing;

    DESCRIBE(TextTyper, Component, _textComp, _letterPause)
};

}
