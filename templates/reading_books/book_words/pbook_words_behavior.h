#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "content/play/endless.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/book_words/words_layout_handler.h"

namespace book_words {

/// Shows pages of cards, and a button for each page. When the child taps a card, its word is spoken. Later pages slide
/// in from the left.
class PBookWordsBehavior final : public AbstractTemplateBehaviour<PBookWordsInput>, public ContentPlayer::Endless {
    using Activity = AbstractTemplateBehaviour<PBookWordsInput>;

    void PrepareDownloadables() override;
    void OnDataResolved() override;
    void BreakWordsIntoPages(std::span<const std::string> keys);
    void AddPage(std::span<const std::string> keys);
    void OnToggleButton(int target);
    void OnSoundButtonClick(std::string_view key) { PlayWordAudio(key, true, true); }

    Needed<Object> _pageTemplate;
    Needed<Object> _toggleTemplate;
    Needed<Object> _togglesContainer;
    std::vector<Ref<WordsLayoutHandler>> _wordsLayoutHandlers;

    DESCRIBE(PBookWordsBehavior, Activity, _pageTemplate, _toggleTemplate, _togglesContainer)
};

}
