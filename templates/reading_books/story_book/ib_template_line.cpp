#include "templates/reading_books/story_book/ib_template_line.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_template_word.h"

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
        word.SetAnchored({-width - word.Size()._x / 2, 0});
        width += word.Size()._x;
    }
    Owner().SetSize({width, fontSize});
}

}
