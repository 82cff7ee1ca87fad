// The game's own dialogs after a level, and its rating panel.
#include "backend/client/servers.h"
#include "core/dates/dates.h"
#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/draw_to_feed/game_controller.h"
#include "games/draw_to_feed/menus/menu_audio.h"
#include "games/kit/meters.h"
#include "shell/language/localized_text.h"
#include <fmt/format.h>

namespace draw_to_feed {

using namespace GameDataManager;

static int PlayedLevel() { return GameController::instance()->LevelNumber(); }

class WinDialog final : public Component {
    Routine show()
    {
        const int stars = InkHelper::usedInkToStars(GameController::instance()->UsedInkFraction());
        _adsButton->SetShown(stars <= 2);
        _nextButton->SetShown(GameStore::GetInt(LEVEL_IN_GAME, 1) < getLevelCount());
        showFinishLevelsCount(getChapterFirstLevelIndex(getChapterByLevelIndex(PlayedLevel())));
        co_await Seconds(0.1f);
        for (int star = 0; star < stars; ++star) {
            co_await Seconds(0.3f);
            _stars.at(size_t(star))->Show();
            After(0.25f, [this, star] {
                Burst("Sparkle", *_stars.at(size_t(star)));
                MenuAudio::PlayAudioEffect(fmt::format("score{}", star + 1));
            });
        }
    }
    void OnEnable() override { Start(show()); }
    void showFinishLevelsCount(int firstLevel)
    {
        for (int level = firstLevel; const Ref<Object>& light : _lights)
            light->Child(0).SetShown(isLevelFinish(level++));
        const int stars = StarsOf(firstLevel, LEVEL_PER_CHAPTER), most = 3 * LEVEL_PER_CHAPTER;
        _finishLevelText->SetText(fmt::format("{} / {}", stars, most));
        _finishLevelProgress->SetSilently(float(stars) / most);
    }

    std::vector<Ref<Object>> _stars, _lights;
    Needed<Object> _nextButton, _adsButton;
    Needed<Text> _finishLevelText;
    Needed<Slider> _finishLevelProgress;
    DESCRIBE(WinDialog, Component, _stars, _lights, _nextButton, _adsButton, _finishLevelText, _finishLevelProgress)
};

/// What the buttons do in the dialogs after a won and a lost level. Also decides when to ask the child for a rating.
class DialogButtons final : public Component {
    static constexpr int score_first = 15, score_interval = 5;

    void nextLevel()
    {
        if (PlayedLevel() >= getLevelCount()) {
            GameStore::Set(CURRENT_CHAPTER_INDEX, 1);
            GameStore::Set(LOAD_STARTSCENE_MODE, ChapterPage);
        } else if (canPlayNextLevel()) {
            GameStore::Set(LEVEL_IN_GAME, PlayedLevel() + 1);
            LeaveLevel();
        }
    }
    static bool canPlayNextLevel()
    {
        const int level = PlayedLevel(), need = StarNeedToUnlock(getChapterByLevelIndex(level + 1));
        if (level % LEVEL_PER_CHAPTER != 0 || StarsOf(1, level) >= need)
            return true;
        GameController::instance()->showToast(fmt::format("{} {}", Localized("KEY_FEED_STARS_TO_UNLOCK"), need));
        return false;
    }
    void demoOnHomeClick()
    {
        GameStore::Set(CURRENT_CHAPTER_INDEX, getChapterByLevelIndex(PlayedLevel()));
        GameStore::Set(LOAD_STARTSCENE_MODE, LevelPage);
        LeaveLevel();
    }
    void getHint() { GameController::instance()->setHintAndReload(); }
    static void LeaveLevel()
    {
        MenuAudio::PlayAudioEffect("button");
        *HintedLevel = 0;
    }

    static bool IsFirstRating() { return PlayedLevel() == score_first && GameStore::GetInt("HasShowRate") != 1; }
    void dealRateBg() { _rateBg->SetShown(IsFirstRating()); }
    void dealRate()
    {
        constexpr std::string_view Wins = "Rate3StarCountSinceLastRate";
        _rateBg->Hide();
        if (GameStore::GetInt("NeedRate", 1) != 1)
            return;
        const int wins =
            GameStore::Add(Wins, InkHelper::usedInkToStars(GameController::instance()->UsedInkFraction()) == 3);
        const DateTime now = DateTime::Now();
        const std::string today = fmt::format("{:04}{:02}{:02}", now._year, now._month, now._day);
        if (IsFirstRating())
            GameStore::Set("HasShowRate", 1);
        else if (wins >= score_interval && GameStore::GetText("LastRateDate") != today)
            GameStore::Set(Wins, 0);
        else
            return;
        GameStore::Set("LastRateDate", today);
        _rating->Show();
    }

    Needed<Object> _rateBg, _rating;
    DESCRIBE(DialogButtons, Component, _rateBg, _rating, nextLevel, demoOnHomeClick, getHint, dealRateBg, dealRate)
};

/// Five stars and an OK button. A child who gives three or four stars may be asked again.
class RatingPanelManager final : public Component {
    void OnEnable() override { ChangeStar(0); }
    void ChangeStar(int grade)
    {
        _grade = grade;
        _ok->SetUsable(grade > 0);
        for (int star = 0; star < int(_stars.size()); ++star)
            _stars.at(size_t(star))->Find("Full")->SetShown(star < grade);
    }
    void OnOKClick()
    {
        if (_grade != 3 && _grade != 4)
            GameStore::Set("NeedRate", 0);
        if (_grade == int(_stars.size()))
            Device::OpenAddress(Servers::Address("store"));
        Hide();
    }

    std::vector<Ref<Object>> _stars;
    Needed<Button> _ok;
    int _grade = 0;
    DESCRIBE(RatingPanelManager, Component, _stars, _ok, ChangeStar, OnOKClick)
};

COMPONENT(WinDialog);
COMPONENT(DialogButtons);
COMPONENT(RatingPanelManager);

}
