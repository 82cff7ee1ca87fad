#pragma once
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Button;
class Image;
class Shape;
class Text;
}
namespace qirelora::games::rewards {
struct StarScores;
}

/// The bar at the top of the child's home screens, with the back button, the child's name and picture, three big tabs
/// and the stars. The header stays while the child moves between these screens, and hides what a screen doesn't need.
/// Each home screen starts with:
///
///     UIManager::LoadUI<AppHeaderNew>();
class AppHeaderNew final : public ScreenBase {
public:
    int _totalEarnedStars = 0; // this month's stars and all earlier ones

    void OnSetSubTitle(std::string_view text);
    void DisableMoreDropDown();                      // closes the menu below the child's picture
    std::vector<const Object*> WaysFromHere() const; // the header's buttons that lead to other screens

    // ---- called by the header's buttons ----
    void OnPressLearn();
    void OnPressQirelora();
    void OnPressGamesPathIcon();
    void OnClickDeliverables() { OnPressLearn(); }
    void OnClickArchives() { OnPressQirelora(); }

    void SetSceneBasedUI(std::string_view sceneName);
    void SetBackButtonSprite(std::string_view sceneName);
    void SetStarsCount(int currentMonth, int previousMonths);

private:
    /// One of the big tabs. The tab that is chosen now can't be pressed.
    struct BigTab {
        Ref<Shape> _background;
        Needed<Text> _text;
        Ref<Image> _icon;
        Ref<Button> _button;
        DESCRIBE_RECORD(BigTab, _background, _text, _icon, _button)
    };
    struct TabLook {
        Colour _background, _content;
        DESCRIBE_RECORD(TabLook, _background, _content)
    };

    void OnStart() override;
    void OnFocus(bool focus) override;
    void Choose(const BigTab& chosen);
    void SetTabActive(const BigTab& tab);
    void SetTabInactive(const BigTab& tab);
    static void Dress(const BigTab& tab, const TabLook& look);
    void OnTopStarsReceived(const qirelora::games::rewards::StarScores* scores);

    Ref<Object> _view;
    std::vector<Ref<Object>> _rewardSystemUI, _tabsUI, _studentInfoUI;
    Ref<Object> _backBtn; // the back button; its image may be on a child object
    Ref<Text> _subTitle;
    Ref<Object> _profilesDropDown;
    BigTab _learn, _play, _qirelora;
    TabLook _activeLook, _inactiveLook;
    Ref<Text> _totalEarndStarsTxt;
    bool _shouldShowAppHeader = false;
    bool _didWentToBackground = false;

    DESCRIBE(AppHeaderNew, ScreenBase, _view, _rewardSystemUI, _tabsUI, _studentInfoUI, _backBtn, _subTitle,
             _profilesDropDown, _learn, _play, _qirelora, _activeLook, _inactiveLook, _totalEarndStarsTxt, OnPressLearn,
             OnPressQirelora, OnPressGamesPathIcon, OnClickDeliverables, OnClickArchives, DisableMoreDropDown)
};
