#include "templates/reading_books/story_book/ib_template_line.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_template_word.h"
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

void IBTemplateLine::PlaceWords()
{
    float right = _grown * (1 - Owner().Pivot()._x); // the line keeps to its side of the page
    for (const Ref<IBTemplateWord>& word : _words) {
        const float width = SeenWidth(word->Owner());
        word->Owner().SetAnchored({right - width / 2, 0});
        right -= width + WordSpacing(Owner().Size()._y);
    }
}

}
