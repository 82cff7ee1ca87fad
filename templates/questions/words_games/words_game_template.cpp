#include "templates/questions/words_games/words_game_template.h"
#include "templates/questions/words_games/controls.h"
#include "templates/questions/words_games/view_fitting.h"
#include "templates/questions/words_games/words_game_behavior.h"

namespace words_games {

COMPONENT(WordsGameTemplate);

void WordsGameTemplate::PrepareDownloadables()
{
    constexpr const char* Bundles[] = {"fishinggamebundle", "spacegamebundle", "safarigamebundle"};
    Progress().TotalPages = 1;
    for (const auto* keys : {&ActivityInput()._correctOptions, &ActivityInput()._wrongOptions})
        for (const std::string& key : *keys)
            AddAudioFromKey(key);
    _bundleName = Bundles[size_t(ActivityInput()._wordsGameType)];
    AddBundleFromName(_bundleName);
}

/// Doesn't call the base, as the worlds have no themes.
void WordsGameTemplate::OnDataResolved()
{
    const Ref<GameControlsUI> panel = _wordsGamesUis.at(size_t(ActivityInput()._wordsGameType));
    panel->Show();
    GameUI = panel.Get();
    LoadBundle();
    Start(BeginPlay(panel));
}

Routine WordsGameTemplate::BeginPlay(Ref<GameControlsUI> panel)
{
    co_await Seconds(1);
    co_await Until([this] { return bool(_game); });
    auto world = _game->Get<WordsGameBehavior>();
    if (!world)
        co_return OnContentDownloadFailed("KEY_DATA_ISSUE");
    AddBlockers();
    world->Init(*this, ActivityInput(), *panel);
}

void WordsGameTemplate::AddBlockers()
{
    const Point half = HalfOfView();
    const float in = half._y - 6;
    for (const float side : {-1.f, 1.f})
        CopyTo(*_blocker, _game.Get(), {side * in * half._x / half._y, -in, 0});
}

void WordsGameTemplate::OnCorrectAttempt(Action then)
{
    AbstractGameBehavior::OnCorrectAttempt(std::move(then));
    if (Progress().CorrectAttempts() != int(ActivityInput()._correctOptions.size()))
        return;
    NoteDone(); // counts even if the child leaves during the last effects
    After(2, [this] { ShowResult(); });
}

}
