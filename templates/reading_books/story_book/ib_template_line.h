#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

struct LineAttributes;

namespace story_book {

class IBTemplateWord;

/// One row of a paragraph. Its words are arranged from right to left. If a word grows while it is spoken, the other
/// words move aside.
class IBTemplateLine final : public Component {
public:
    static float WordSpacing(float fontSize) { return fontSize * 0.3f; }

    void Populate(std::string_view text, const LineAttributes& look, float fontSize);
    const std::vector<Ref<IBTemplateWord>>& GetWords() const { return _words; } // in reading order

private:
    void OnLateFrame() override;
    void PlaceWords();
    float GapCount() const { return float(_words.size()) - 1; }
    float Gap() const;

    Needed<Object> _wordPrefab;
    std::vector<Ref<IBTemplateWord>> _words;
    float _grown = 0; // by how much the row's words have grown in width

    DESCRIBE(IBTemplateLine, Component, _wordPrefab)
};

}
