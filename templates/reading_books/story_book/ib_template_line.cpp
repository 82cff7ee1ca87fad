#include "templates/reading_books/story_book/ib_template_line.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_template_paper.h"
#include "templates/reading_books/story_book/ib_template_word.h"
#include <algorithm>
#include <utility>

namespace story_book {

COMPONENT(IBTemplateLine);

void IBTemplateLine::Populate(std::string_view text, const LineAttributes& look, float fontSize)
{
    float width = 0;
    for (const std::string& written : IBEditorUtils::GetWordsToGenerate(text)) {
        width += _words.empty() ? 0 : WordSpacing(fontSize);
        Object& word = Copy(*_wordPrefab, &Owner());
        word._name = Name("word_" + std::to_string(_words.size()));
        word.SetAnchors({1, 0.5f}, {1, 0.5f});
        _words.emplace_back(word.Get<IBTemplateWord>())->Populate(written, look, fontSize);
        width += word.Size()._x;
    }
    Owner().SetSize({width, fontSize});
    PlaceWords();
}

static float SeenWidth(const Object& word) { return word.Size()._x * word.Scale()._x; }

void IBTemplateLine::OnLateFrame()
{
    float grown = 0;
    for (const Ref<IBTemplateWord>& word : _words)
        grown += SeenWidth(word->Owner()) - word->Owner().Size()._x;
    if (std::exchange(_grown, grown) != grown)
        PlaceWords();
}

/// A full line has no room on its page for a word that grows, so all its words move closer together.
float IBTemplateLine::Gap() const
{
    constexpr float LightsRim = 20, Closest = 0.4f;
    const float page = Owner().GetAbove<IBTemplatePaper>()->Owner().Size()._x - 2 * LightsRim;
    const float lacking = std::max(_grown - std::max(page - Owner().Size()._x, 0.0f), 0.0f);
    const float usual = WordSpacing(Owner().Size()._y);
    return std::max(usual - lacking / std::max(GapCount(), 1.0f), Closest * usual);
}

void IBTemplateLine::PlaceWords()
{
    const float gap = Gap(), wider = _grown - GapCount() * (WordSpacing(Owner().Size()._y) - gap);
    float right = wider * (1 - Owner().Pivot()._x); // the line grows away from the side to which it is aligned
    for (const Ref<IBTemplateWord>& word : _words) {
        const float width = SeenWidth(word->Owner());
        word->Owner().SetAnchored({right - width / 2, 0});
        right -= width + gap;
    }
}

}
