#include "shell/header/app_header.h"
#include "core/extensions/collections.h"
#include "engine/scene/scenes.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"
#include "shell/header/back_button.h"
#include "shell/screens/scene_manager.h"

COMPONENT(AppHeader);

void AppHeader::OnStart()
{
    Scenes::Loaded.Add(this, [this](std::string_view scene) { SetSceneBasedUI(scene); });
    const ISceneLoader* top = SceneManager::_instance().Peek();
    SetSceneBasedUI(top ? std::string_view(top->_sceneName) : std::string_view());
}

static void ShowIf(const Ref<Object>& element, bool show)
{
    if (element)
        element->SetShown(show);
}

void AppHeader::SetSceneBasedUI(std::string_view sceneName)
{
    const bool hasRewards = IsOneOf(sceneName, "DeliverablesScene", "FreeplayCategories", "DeliverablesReportScene");
    const bool isContents = sceneName == "FreeplayContents";
    const bool hasNews = hasRewards || IsOneOf(sceneName, "GuidedReadingScene", "WorksheetScene");

    ShowIf(_view, hasNews || isContents);
    for (const Ref<Object>& element : _rewardSystemUI)
        ShowIf(element, hasRewards);
    ShowIf(_backBtn, isContents);
    SetBackButtonSprite(sceneName);
    ShowIf(_notificationIcon, hasNews);
}

void AppHeader::SetBackButtonSprite(std::string_view sceneName) { ColourBackButton(sceneName, _backBtn.Get()); }

void AppHeader::OnSetSubTitle(std::string_view text)
{
    if (_subTitle)
        _subTitle->SetText(text);
}

void AppHeader::DisableMoreDropDown() { ShowIf(_profilesDropDown, false); }

// ---- folding ----

void AppHeader::OnClickDropdown(float duration)
{
    DisableMoreDropDown();
    StopAll(); // it may be folding the other way
    Start(Fold(openedDropdownHeight, duration));
    ShowIf(_dropDownBtn, false);
    ShowIf(_foldUpBtn, true);
    _dropdown->_takesTouches = true;
}

void AppHeader::OnClickFoldUp(float duration)
{
    StopAll(); // it may be folding the other way
    Start(Fold(closedDropdownHeight, duration));
    _dropdown->_takesTouches = false;
    ShowIf(_dropDownBtn, true);
    ShowIf(_foldUpBtn, false);
}

/// Changes the panel's height to `height`. The movement slows down towards the end, because each step covers only a
/// part of the remaining distance.
Routine AppHeader::Fold(float height, float duration)
{
    for (float timer = 0; timer <= duration;) {
        timer += Time::Frame() * scaleSpeed;
        Object& panel = _dropdown->Owner();
        const float part = duration > 0 ? std::min(timer / duration, 1.0f) : 1;
        panel.SetSize({panel.Size()._x, Lerp(panel.Size()._y, height, part)});
        co_await EndOfFrame();
    }
}

// ---- tabs ----

void AppHeader::OnClickProgressReport() { toggleProgressReport->Set(true); }
void AppHeader::OnClickArchives() { toggleArchives->Set(true); }
void AppHeader::OnClickDeliverables() { toggleDeliverables->Set(true); }
