#include "games/bubble_shooter/handle_gameplay_next_level.h"
#include "engine/motion/tween.h"
#include "engine/scene/data.h"
#include "games/match_kit/file_utils.h"

namespace bubble_shooter {

using namespace BubbleShooterConstants;

COMPONENT(HandleGameplayNextLevel);

void HandleGameplayNextLevel::OnStart()
{
    GameAdapter::OnStart();
    Lives->SetUp(GameConfig.MaxLives, GameConfig.TimeToNextLife);
    if (!IsRestart())
        return GameStore::Set(NEXTLEVEL, InputParameters()._currentLevel);
    SwitchHud();
    ShowScreen(*LevelSelectPanel);
}

GameResult HandleGameplayNextLevel::Result() const
{
    const int next = GameStore::GetInt(NEXTLEVEL);
    return {next * 100 - 100, next};
}

int HandleGameplayNextLevel::HeaderScore() const { return GameStore::GetInt(LAST_SELECTED_LEVEL) * 100; }

int HandleGameplayNextLevel::CurrentLevel() const
{
    const int stored = GameStore::GetInt(NEXTLEVEL), difficulty = int(_difficultyLevel);
    return stored != 0 ? stored : difficulty <= 2 ? 10 * difficulty + 1 : 0;
}

void HandleGameplayNextLevel::LevelWon(int number)
{
    const bool unlocks = number == CurrentLevel();
    GameStore::Set(UNLOCKED_NEXTLEVEL, int(unlocks));
    if (unlocks)
        GameStore::Set(NEXTLEVEL, number + 1);
    Keep();
}

void HandleGameplayNextLevel::GoToPlay()
{
    SwitchHud();
    ShowScore();
    PerformTransition(GameplayObj);
}

void HandleGameplayNextLevel::PerformTransition(Ref<Object> screen)
{
    if (!_curtain->IsShown())
        Start(Fade(screen));
}

Routine HandleGameplayNextLevel::Fade(Ref<Object> screen)
{
    constexpr float Half = 0.2f;
    _curtain->Show();
    co_await Tween::FadeTo(*_curtain, 1, Half);
    ShowScreen(*screen);
    co_await Tween::FadeTo(*_curtain, 0, Half);
    _curtain->Hide();
}

void HandleGameplayNextLevel::ShowScreen(const Object& packed)
{
    _current->Destroy();
    _current = &Copy(packed, &Owner());
}

std::optional<LevelInfo> LoadLevel(int number)
{
    using namespace match_kit::FileUtils;
    const std::string name = "Games/bubble_shooter/Levels/" + std::to_string(number);
    return FileExists(name) ? LoadJsonFile<LevelInfo>(name) : std::nullopt;
}

match_kit::Popup& OpenPopup(match_kit::BaseScene& screen, std::string_view name)
{
    return screen.OpenPopup(*Packed("Games/bubble_shooter/Popups/" + std::string(name)));
}

constexpr std::string_view ColourCountKey = "num_available_colors";
static std::string ColourKey(int index) { return "available_colors_" + std::to_string(index); }

void StoreColours(const Colours& colours)
{
    GameStore::Set(ColourCountKey, int(colours.size()));
    for (size_t i = 0; i < colours.size(); ++i)
        GameStore::Set(ColourKey(int(i)), int(colours[i]));
}

Colours TakeStoredColours()
{
    Colours colours;
    for (int i = 0; i < GameStore::GetInt(ColourCountKey); ++i) {
        colours.push_back(ColorBubbleType(GameStore::GetInt(ColourKey(i))));
        GameStore::Delete(ColourKey(i));
    }
    GameStore::Delete(ColourCountKey);
    return colours;
}

}
