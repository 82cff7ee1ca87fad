#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Graphic;
class Text;
class Toggle;
}

/// The older header, with a row of tabs that folds out. The home screens use AppHeaderNew instead.
class AppHeader final : public ScreenBase {
public:
    void SetSceneBasedUI(std::string_view sceneName);
    void SetBackButtonSprite(std::string_view sceneName);
    void OnSetSubTitle(std::string_view text);
    void DisableMoreDropDown();

    void OnClickDropdown(float duration);
    void OnClickFoldUp(float duration);
    void OnClickProgressReport();
    void OnClickArchives();
    void OnClickDeliverables();

private:
    void OnStart() override;
    Routine Fold(float height, float duration);

    Ref<Object> _view;
    std::vector<Ref<Object>> _rewardSystemUI;
    Ref<Object> _notificationIcon, _backBtn;
    Ref<Text> _subTitle;
    Needed<Graphic> _dropdown;
    Ref<Object> _dropDownBtn, _foldUpBtn, _profilesDropDown;
    Needed<Toggle> toggleProgressReport, toggleArchives, toggleDeliverables;
    float closedDropdownHeight = 70, openedDropdownHeight = 270, scaleSpeed = 2;

    DESCRIBE(AppHeader, ScreenBase, _view, _rewardSystemUI, _notificationIcon, _backBtn, _subTitle, _dropdown,
             _dropDownBtn, _foldUpBtn, _profilesDropDown, toggleProgressReport, toggleArchives, toggleDeliverables,
             closedDropdownHeight, openedDropdownHeight, scaleSpeed, OnClickDropdown, OnClickFoldUp,
             OnClickProgressReport, OnClickArchives, OnClickDeliverables, DisableMoreDropDown)
};
