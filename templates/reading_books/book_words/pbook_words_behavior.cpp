#include "templates/reading_books/book_words/pbook_words_behavior.h"
#include "backend/services/metadata_service.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"

namespace book_words {

COMPONENT(PBookWordsBehavior);

void PBookWordsBehavior::PrepareDownloadables()
{
    Activity::PrepareDownloadables();
    Progress().TotalPages = 3; // one for each list
    const PBookWordsInput& input = ActivityInput();
    for (const auto* keys : {&input._wordsKeys, &input._shortSoundKeys, &input._longSoundKeys})
        for (const std::string& key : *keys)
            AddAudioFromFileName(Metadata().GetPBAudible(key)._audioUrl);
}

void PBookWordsBehavior::OnDataResolved()
{
    Activity::OnDataResolved();
    const PBookWordsInput& input = ActivityInput();
    for (const auto* keys : {&input._shortSoundKeys, &input._longSoundKeys, &input._wordsKeys})
        BreakWordsIntoPages(*keys);
}

void PBookWordsBehavior::BreakWordsIntoPages(std::span<const std::string> keys)
{
    constexpr size_t CardsOnAPage = 6;
    for (size_t first = 0; first < keys.size(); first += CardsOnAPage)
        AddPage(keys.subspan(first, std::min(CardsOnAPage, keys.size() - first)));
}

void PBookWordsBehavior::AddPage(std::span<const std::string> keys)
{
    const int index = int(_wordsLayoutHandlers.size());
    Object& page = Copy(*_pageTemplate, &Owner());
    _wordsLayoutHandlers.emplace_back(page.Get<WordsLayoutHandler>())->Populate(keys, [this](std::string_view key) {
        OnSoundButtonClick(key);
    });
    if (index > 0) {
        page.SetAnchored({-Owner().Size()._x, 0});
        page.Hide();
    }

    Object& tab = Copy(*_toggleTemplate, _togglesContainer.Get());
    tab._name = Name("Tab " + std::to_string(index));
    tab.GetBelow<Text>()->SetNumber(index + 1);
    Toggle& toggle = *tab.Get<Toggle>();
    toggle.SetGroup(_togglesContainer->Get<ToggleGroup>());
    toggle.SetSilently(index == 0);
    toggle._changed.Add(this, [this, index](bool isOn) {
        if (isOn)
            OnToggleButton(index);
    });
}

void PBookWordsBehavior::OnToggleButton(int target)
{
    constexpr float Slide = 0.5f;
    auto& page = Progress().ActivePage;
    if (target == page)
        return;
    SetUIInteractivity(false);
    for (const int step = target > page ? 1 : -1; page != target; page += step)
        _wordsLayoutHandlers[page]->SlideOut({float(step) * Owner().Size()._x, 0}, Slide);
    _wordsLayoutHandlers[target]->SlideIn(Slide);
    After(Slide, [this] { SetUIInteractivity(true); });
}

}
