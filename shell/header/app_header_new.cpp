#include "shell/header/app_header_new.h"
#include "backend/services/student_service.h"
#include "engine/draw/shape.h"
#include "engine/scene/scenes.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "shell/header/back_button.h"
#include "shell/screens/scene_loaders.h"

COMPONENT(AppHeaderNew);

void AppHeaderNew::OnStart()
{
    School()._topStarsReceiveEvent.Add(this, [this](bool, const qirelora::games::rewards::StarScores* scores,
                                                    ErrorType) { OnTopStarsReceived(scores); });
    Scenes::Loaded.Add(this, [this](std::string_view scene) { SetSceneBasedUI(scene); });
    const ISceneLoader* top = SceneManager::_instance().Peek();
    SetSceneBasedUI(top ? std::string_view(top->_sceneName) : std::string_view());
}

// ---- what belongs on which screen ----

/// What the header shows in a scene: the bar itself, the rewards, the tabs, the child.
struct HeaderOn {
    std::string_view _scene;
    bool _view, _rewards, _tabs, _student;
};
constexpr HeaderOn OnScenes[] = {
    {"DeliverablesScene", true, true, true, true},    {"FreeplayCategories", true, true, true, true},
    {"FreeplayContents", true, false, false, true},   {"DeliverablesReportScene", true, true, false, true},
    {"GuidedReadingScene", true, false, false, true}, {"WorksheetScene", true, false, false, true},
    {"GamesPathScene", true, false, true, false},
};

static HeaderOn HeaderFor(std::string_view sceneName)
{
    for (const HeaderOn& on : OnScenes)
        if (on._scene == sceneName)
            return on;
    return {};
}

static void ShowAll(const std::vector<Ref<Object>>& elements, bool show)
{
    for (const Ref<Object>& element : elements)
        if (element)
            element->SetShown(show);
}

void AppHeaderNew::SetSceneBasedUI(std::string_view sceneName)
{
    const HeaderOn on = HeaderFor(sceneName);
    _shouldShowAppHeader = on._view;
    // However the child came here, this screen's tab is marked and can't be pressed.
    const std::pair<std::string_view, const BigTab*> tabs[] = {
        {"DeliverablesScene", &_learn}, {"FreeplayCategories", &_qirelora}, {"GamesPathScene", &_play}};
    for (const auto& [scene, tab] : tabs)
        if (scene == sceneName)
            Choose(*tab);
    if (_view)
        _view->SetShown(on._view);
    ShowAll(_rewardSystemUI, on._rewards);
    ShowAll(_tabsUI, on._tabs);
    ShowAll(_studentInfoUI, on._student);
    if (_backBtn)
        _backBtn->SetShown(sceneName == "FreeplayContents");
    SetBackButtonSprite(sceneName);
    if (on._view)
        School().FetchMineAndTopStars();
}

void AppHeaderNew::SetBackButtonSprite(std::string_view sceneName) { ColourBackButton(sceneName, _backBtn.Get()); }

void AppHeaderNew::OnSetSubTitle(std::string_view text)
{
    if (_subTitle)
        _subTitle->SetText(text);
}

void AppHeaderNew::DisableMoreDropDown()
{
    if (_profilesDropDown)
        _profilesDropDown->Hide();
}

// ---- the tabs ----

void AppHeaderNew::OnPressLearn()
{
    Choose(_learn);
    SceneManager::_instance().PushScene(StudentScene());
}
void AppHeaderNew::OnPressQirelora()
{
    Choose(_qirelora);
    SceneManager::_instance().PushScene(FreeplayCategoriesScene());
}
void AppHeaderNew::OnPressGamesPathIcon()
{
    Choose(_play);
    SceneManager::_instance().PushScene(GamesPathScene());
}

void AppHeaderNew::Choose(const BigTab& chosen)
{
    for (const BigTab* tab : {&_learn, &_qirelora, &_play})
        tab == &chosen ? SetTabActive(*tab) : SetTabInactive(*tab);
}

void AppHeaderNew::SetTabActive(const BigTab& tab)
{
    Dress(tab, _activeLook);
    if (tab._button)
        tab._button->SetUsable(false);
}
void AppHeaderNew::SetTabInactive(const BigTab& tab)
{
    Dress(tab, _inactiveLook);
    if (tab._button)
        tab._button->SetUsable(true);
}

std::vector<const Object*> AppHeaderNew::WaysFromHere() const
{
    if (!_shouldShowAppHeader)
        return {};
    if (_backBtn && _backBtn->IsShown())
        return {_backBtn.Get()};
    std::vector<const Object*> ways;
    for (const BigTab* tab : {&_learn, &_qirelora, &_play})
        if (tab->_button && tab->_button->IsUsable())
            ways.push_back(&tab->_button->Owner());
    return ways;
}

void AppHeaderNew::Dress(const BigTab& tab, const TabLook& look)
{
    if (tab._background)
        tab._background->SetColour(look._background);
    for (Graphic* content : {static_cast<Graphic*>(tab._icon.Get()), static_cast<Graphic*>(tab._text.Get())})
        if (content)
            content->SetTint(look._content);
}

// ---- the stars ----

void AppHeaderNew::OnTopStarsReceived(const qirelora::games::rewards::StarScores* scores)
{
    if (scores)
        SetStarsCount(scores->_currentMonthStars, scores->_previousMonthsStars);
}

void AppHeaderNew::SetStarsCount(int currentMonth, int previousMonths)
{
    _totalEarnedStars = currentMonth + previousMonths;
    if (_totalEarndStarsTxt)
        _totalEarndStarsTxt->SetNumber(_totalEarnedStars);
}

void AppHeaderNew::OnFocus(bool focus)
{
    if (focus && _didWentToBackground && _shouldShowAppHeader)
        School().FetchMineAndTopStars();
    _didWentToBackground = !focus;
}
