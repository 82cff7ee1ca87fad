// The screen where the child chooses a level, and the popup that opens before the level starts.
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/ui/lists/scroll_view.h"
#include "games/bubble_shooter/board_view.h"
#include "games/bubble_shooter/handle_gameplay_next_level.h"
#include "games/kit/levels.h"
#include "games/kit/meters.h"
#include <fmt/format.h>

namespace bubble_shooter {

using namespace match_kit;
using namespace BubbleShooterConstants;

class LevelScreen final : public BaseScene {
    void OnStart() override;
    void ShowLives(int secondsLeft);
    Routine PlaceAvatar(int current);
    void OnButtonPressed(int number);
    Object& ButtonOf(int number) const { return *_buttons.at(size_t(NearestPlace(number - 1, _buttons.size()))); }

    std::vector<Ref<Object>> _buttons;
    Needed<ScrollView> _list;
    Needed<Object> _avatar, _halo;
    Needed<Hearts> _hearts;
    Needed<Text> _nextLife;

    DESCRIBE(LevelScreen, BaseScene, _buttons, _list, _avatar, _halo, _hearts, _nextLife, OnButtonPressed)
};

COMPONENT(LevelScreen);

void LevelScreen::OnStart()
{
    HandleGameplayNextLevel& game = HandleGameplayNextLevel::instance();
    const int current = game.CurrentLevel();
    for (int number = 1; number <= int(_buttons.size()); ++number) {
        const int stars = number > current ? LevelTile::Locked : number == current ? 0 : BestStars(number);
        ButtonOf(number).Get<LevelTile>()->SetUp(number, stars);
        if (number <= current)
            ButtonOf(number).Get<Button>()->_click.Add(this, [this, number] { OnButtonPressed(number); });
    }
    Start(PlaceAvatar(current));
    ShowLives(0);
    game.Lives->onCountdownUpdated.Add(this, [this](int seconds, int) { ShowLives(seconds); });
    game.Lives->onCountdownFinished.Add(this, [this](int) { ShowLives(0); });
}

void LevelScreen::ShowLives(int secondsLeft)
{
    _hearts->SetHearts(LivesSystem::Lives(), HandleGameplayNextLevel::instance().GameConfig.MaxLives);
    _nextLife->SetText(secondsLeft > 0 ? fmt::format("{:02}:{:02}", secondsLeft / 60, secondsLeft % 60) : "");
}

Routine LevelScreen::PlaceAvatar(int current)
{
    const bool walks = GameStore::GetInt(UNLOCKED_NEXTLEVEL) == 1;
    _list->CentreOn(ButtonOf(current));
    _halo->SetPosition(ButtonOf(current).Position());
    _avatar->SetPosition(ButtonOf(walks ? GameStore::GetInt(LAST_SELECTED_LEVEL) : current).Position());
    co_await Seconds(0.5f);
    Tween::MoveTo(*_avatar, ButtonOf(current).Position(), 0.7f).Ease(Ease::QuadInOut);
}

void LevelScreen::OnButtonPressed(int number)
{
    if (HasPopup())
        return;
    if (LivesSystem::Lives() < 1) {
        Tween::Shake(_hearts->Owner());
        return;
    }
    const std::optional<LevelInfo> level = LoadLevel(number);
    if (!level) {
        bubble_shooter::OpenPopup(*this, "AlertPopup");
        return;
    }
    const Colours drawn = Shuffled(level->AvailableColors);
    StoreColours(drawn);
    LevelPopup& popup = *bubble_shooter::OpenPopup(*this, "StartGamePopup").Get<LevelPopup>();
    popup.SetLevel(number);
    popup.SetScore(level->NumBubbles);
    popup.SetStars(BestStars(number));
    popup.goalGroup->SetGoals(GoalsOf(Board(*level, drawn, 0)));
    popup.Find<Button>("Panel/Play")->_click.Add(this, [number] {
        GameStore::Set(LAST_SELECTED_LEVEL, number);
        HandleGameplayNextLevel::instance().GoToPlay();
    });
}

}
