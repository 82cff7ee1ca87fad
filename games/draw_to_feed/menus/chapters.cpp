// The start page, ten chapter cards and the ten levels of the chosen chapter.
#include "engine/motion/follow.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include "engine/ui/image.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/scroll_view.h"
#include "games/draw_to_feed/menus/menu_audio.h"
#include "games/draw_to_feed/records.h"
#include "shell/language/localized_text.h"
#include <fmt/format.h>

namespace draw_to_feed {

using namespace GameDataManager;

static int ChosenChapter() { return GameStore::GetInt(CURRENT_CHAPTER_INDEX, 1); }
static int StarsOfChapter(int chapter) { return StarsOf(getChapterFirstLevelIndex(chapter), LEVEL_PER_CHAPTER); }
static int TotalStars() { return StarsOf(1, getLevelCount()); }
static std::string TitleOf(int chapter) { return fmt::format("{} {}", Localized("KEY_FEED_CHAPTER"), chapter); }

static int PassedOfChapter(int chapter)
{
    int passed = 0;
    for (int position = 1; position <= LEVEL_PER_CHAPTER; ++position)
        passed += StarsOf(getLevelIndexByChapteAndLevel(chapter, position)) > 0;
    return passed;
}

static void CentreOn(ScrollView& list, int position)
{
    LayoutGroup::LayOutNow(list.Owner());
    list.CentreOn(list._content->Child(size_t(position - 1)));
}

class UICanvasManager final : public Component {
public:
    void ShowStartPage() { TurnPage(StartPage); }
    void EnterChapterPanel() { TurnPage(ChapterPage); }
    void EnterLevelPanel() { TurnPage(LevelPage); }

private:
    void OnCreate() override { _firstPage = GameStore::GetInt(LOAD_STARTSCENE_MODE); }
    void OnStart() override
    {
        Open(_firstPage);
        if (_firstPage == ChapterPage) // the child has just won the last level of the game
            CentreOn(*_chapters, CHAPTER_COUNT);
    }
    void TurnPage(int page)
    {
        MenuAudio::PlayAudioEffect("button");
        Open(page);
    }
    void Open(int page)
    {
        _startPage->SetShown(page != ChapterPage && page != LevelPage);
        _chapterPage->SetShown(page == ChapterPage);
        _levelPage->SetShown(page == LevelPage);
        if (page == ChapterPage) {
            _totalStarText->SetNumber(TotalStars());
            CentreOn(*_chapters, getFirstUnpassChapter());
        } else if (page == LevelPage) {
            const int chapter = ChosenChapter();
            _chapterName->SetText(TitleOf(chapter));
            _starCountText->SetText(fmt::format("{}/30", StarsOfChapter(chapter)));
            _passedLevelText->SetText(fmt::format("{}/10", PassedOfChapter(chapter)));
            CentreOn(*_levels, std::max(getFirstUnpassLevel(chapter), 1));
        }
    }

    Needed<Object> _startPage, _chapterPage, _levelPage;
    Needed<ScrollView> _chapters, _levels;
    Needed<Text> _totalStarText, _chapterName, _starCountText, _passedLevelText;
    int _firstPage = StartPage;
    DESCRIBE(UICanvasManager, Component, _startPage, _chapterPage, _levelPage, _chapters, _levels, _totalStarText,
             _chapterName, _starCountText, _passedLevelText, ShowStartPage, EnterChapterPanel, EnterLevelPanel)
};

/// A chapter's card. Its place among its siblings is its number.
class EachChapter final : public Component {
    int Chapter() const { return Owner().Index() + 1; }
    bool IsUnlock() const { return TotalStars() >= StarNeedToUnlock(Chapter()); }
    void OnEnable() override
    {
        _chapterName->SetText(TitleOf(Chapter()));
        _chapterStar->SetText(fmt::format("{}/30", StarsOfChapter(Chapter())));
        _starNeeded->SetNumber(StarNeedToUnlock(Chapter()));
        _screenShot->SetTexture(getLevelSprite(getChapterFirstLevelIndex(Chapter())));
        _passSymbol->SetShown(PassedOfChapter(Chapter()) == LEVEL_PER_CHAPTER);
        _lock->SetShown(!IsUnlock());
        _lockNotice->Hide();
        for (int position = 1; const Ref<Object>& mark : _levelSymbols)
            mark->Child(0).SetShown(StarsOf(getLevelIndexByChapteAndLevel(Chapter(), position++)) > 0);
    }
    Routine OnClick()
    {
        if (IsUnlock()) {
            GameStore::Set(CURRENT_CHAPTER_INDEX, Chapter());
            co_return Owner().GetAbove<UICanvasManager>()->EnterLevelPanel();
        }
        _lockNotice->Show();
        co_await Seconds(0.1f);
        co_await Until([] { return Input::Pointer()._wentDown; });
        _lockNotice->Hide();
    }

    Needed<Text> _chapterName, _chapterStar, _starNeeded;
    Needed<Image> _screenShot;
    Needed<Object> _passSymbol, _lock, _lockNotice;
    std::vector<Ref<Object>> _levelSymbols;
    DESCRIBE(EachChapter, Component, _chapterName, _chapterStar, _starNeeded, _screenShot, _passSymbol, _lock,
             _lockNotice, _levelSymbols, OnClick)
};

/// A level's button. Its place among its siblings is its position in the chapter.
class EachLevel final : public Component {
    int Level() const { return getLevelIndexByChapteAndLevel(ChosenChapter(), Owner().Index() + 1); }
    void OnEnable() override
    {
        _levelIndexText->SetNumber(Level());
        _screenShot->SetTexture(getLevelSprite(Level()));
        _passSymbol->SetShown(StarsOf(Level()) > 0);
        for (int star = 0; star < int(_stars.size()); ++star)
            _stars.at(size_t(star))->SetShown(star < StarsOf(Level()));
    }
    void OnClick() { GameStore::Set(LEVEL_IN_GAME, Level()); }

    Needed<Text> _levelIndexText;
    Needed<Image> _screenShot;
    Needed<Object> _passSymbol;
    std::vector<Ref<Object>> _stars;
    DESCRIBE(EachLevel, Component, _levelIndexText, _screenShot, _passSymbol, _stars, OnClick)
};

/// The settings on the start page. Each click shows either the switches for music and effects, or the other buttons.
class StartPageSetting final : public Component {
    void OnSettingBtnClick()
    {
        MenuAudio::PlayAudioEffect("button");
        _otherButtons->SetShown(_switches->IsOn());
        _switches->SetShown(!_switches->IsOn());
    }

    Needed<Object> _switches, _otherButtons;
    DESCRIBE(StartPageSetting, Component, _switches, _otherButtons, OnSettingBtnClick)
};

/// Makes a camera follow the target sideways.
class SmoothCamera final : public Component {
    void OnFrame() override
    {
        if (!_target)
            return;
        const Point3 at = Owner().WorldPosition(), goal{_target->WorldPosition()._x, _fixedY, at._z};
        Owner().SetWorldPosition(Glide(at, goal, _velocity, _dampTime, Time::Frame()));
    }

    Ref<Object> _target;
    float _dampTime = 0.15f, _fixedY = 0;
    Point3 _velocity;
    DESCRIBE(SmoothCamera, Component, _target, _dampTime, _fixedY)
};

COMPONENT(UICanvasManager);
COMPONENT(EachChapter);
COMPONENT(EachLevel);
COMPONENT(StartPageSetting);
COMPONENT(SmoothCamera);

}
