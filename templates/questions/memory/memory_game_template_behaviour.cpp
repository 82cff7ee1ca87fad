#include "templates/questions/memory/memory_game_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "core/extensions/collections.h"
#include "core/extensions/strings.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/groups.h"
#include "templates/questions/memory/memory_game_card.h"
#include <algorithm>
#include <utility>

namespace memory {

COMPONENT(MemoryGameTemplateBehaviour);

constexpr int MostCardsInColumns = 12; // more are laid out in two long rows

int CustomConstraintCount(int cards, bool isPhone)
{
    if (cards == 12)
        return isPhone ? 6 : 4;
    return IsOneOf(cards, 6, 8, 10) ? cards / 2 : 2;
}

float CustomCellSize(int cards, bool isPhone)
{
    if (cards == 12 || (cards == 10 && !isPhone))
        return 280;
    return IsOneOf(cards, 2, 4, 6, 8, 10) ? 300 : 250;
}

void MemoryGameTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = 1;
    Shuffle(ActivityInput()._pairs);
    for (const MemoryGameInput::Pair& pair : ActivityInput()._pairs) {
        AddAudioAndImageFromKey(Trimmed(pair._card1));
        AddAudioAndImageFromKey(Trimmed(pair._card2));
    }
}

void MemoryGameTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    InitializeUI();
    CreateCards();
    AssignPositionToCards();
    FetchVoicesAhead({});
    Start(PlayBoard());
}

// ---- the board ----

void MemoryGameTemplateBehaviour::InitializeUI()
{
    _cardsLayout = Screen::IsWide() ? _mobileLayout : _tabletLayout;
    _cardsLayout->Owner().Parent()->Show();
}

void MemoryGameTemplateBehaviour::CreateCards()
{
    const auto& pairs = ActivityInput()._pairs;
    for (size_t i = 0; i < pairs.size(); ++i) {
        CreateCard(int(i), std::string(Trimmed(pairs[i]._card1)));
        CreateCard(int(i), std::string(Trimmed(pairs[i]._card2)));
    }
    Shuffle(_cards);
}

void MemoryGameTemplateBehaviour::CreateCard(int pair, const std::string& key)
{
    const AudibleTextInfo word = Metadata().GetAudible(key);
    const bool isSyllable = word._imageUrl.empty();
    Object& made = Copy(isSyllable ? *_emptyContentCardForSyllable : *_emptyContentCard, &_cardsLayout->Owner());
    MemoryGameCard& card = *made.Get<MemoryGameCard>();
    card.Populate(pair, key, word, _frontImages.at(size_t(Random::Whole(0, int(_frontImages.size()) - 1))));
    card.OnTurned.Add(this, [this](MemoryGameCard& turned) {
        SetUIInteractivity(false);
        _turned = &turned;
    });
    _cards.push_back(&card);
}

void MemoryGameTemplateBehaviour::AssignPositionToCards()
{
    for (const Ref<MemoryGameCard>& card : _cards)
        card->Owner().MoveLast();
    const int count = int(_cards.size());
    const float cell = CustomCellSize(count, Screen::IsWide());
    Grid& grid = *_cardsLayout;
    (count > MostCardsInColumns ? grid._rows : grid._columns) = CustomConstraintCount(count, Screen::IsWide());
    grid._cell = {cell, cell};
    LayoutGroup::LayOutNow(grid.Owner());

    const Point room = grid.Owner().Parent()->Size(), board = grid.Owner().Size();
    const float scale = std::min(room._x / board._x, room._y / board._y);
    grid.Owner().SetScale({scale, scale, 1});
}

// ---- playing ----

Routine MemoryGameTemplateBehaviour::PlayBoard()
{
    co_await Preview();
    while (!std::ranges::all_of(_cards, [](const Ref<MemoryGameCard>& card) { return card->IsOver(); })) {
        SetUIInteractivity(true);
        co_await AwaitTurn();
        JudgeOpenCards();
        co_await Seconds(0.5f);
    }
    SetUIInteractivity(true); // no card answers any more, but Back does
    co_await Seconds(TemplatesCommonData()._transitionDelay - 0.5f);
    co_await SayFeedback();
    ShowResult();
}

Routine MemoryGameTemplateBehaviour::Preview()
{
    SetUIInteractivity(false);
    if (ConfigParams().canvases) // meanwhile the child hears what to do, and may leave
        ConfigParams().canvases->SetInteractivity(true);
    co_await Seconds(1);
    for (const Ref<MemoryGameCard>& card : _cards)
        card->Start(card->InitialAnimation());
    co_await Seconds(6);
}

/// Ends when the card has turned and its word has been spoken.
Routine MemoryGameTemplateBehaviour::AwaitTurn()
{
    constexpr float ShortestTurn = 1.1f;
    co_await Until([this] { return bool(_turned); });
    if (std::ranges::all_of(_cards,
                            [](const Ref<MemoryGameCard>& card) { return card->IsOver() || card->IsFlipped(); }))
        ClosePage(true);
    const Tween turn = Tween::Value(*this, 0, 1, ShortestTurn, [](float) {});
    co_await SayWord(std::exchange(_turned, nullptr)->Key());
    co_await turn;
}

/// Compares keys, as cards that look the same are interchangeable.
bool MemoryGameTemplateBehaviour::ArePair(std::string_view one, std::string_view other) const
{
    return std::ranges::any_of(ActivityInput()._pairs, [&](const MemoryGameInput::Pair& pair) {
        const std::string_view first = Trimmed(pair._card1), second = Trimmed(pair._card2);
        return (first == one && second == other) || (first == other && second == one);
    });
}

void MemoryGameTemplateBehaviour::JudgeOpenCards()
{
    std::vector<MemoryGameCard*> open;
    for (const Ref<MemoryGameCard>& card : _cards)
        if (card->IsFlipped() && !card->IsOver())
            open.push_back(card.Get());
    if (open.size() < 2)
        return;
    const bool isPair = ArePair(open[0]->Key(), open[1]->Key());
    ++Progress().TotalAttempts();
    Progress().CorrectAttempts() += isPair && !IsSolved();
    for (MemoryGameCard* card : open)
        isPair ? card->Win() : card->Reset();
    Start(isPair ? SayRight() : SayWrong());
}

}
