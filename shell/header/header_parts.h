#pragma once
#include "backend/services/student_service.h"
#include "engine/scene/needed.h"

namespace engine {
class Graphic;
class Shape;
class Text;
class Toggle;
}

/// The title in the header: a text or the app's logo.
class HeaderTitle final : public Component {
public:
    void SetHeaderTitleAsText(std::string_view titleKey);
    void SetHeaderTitleAsIcon();

private:
    Needed<Object> _qireloraLogo;
    Ref<Text> _headerTitle;

    DESCRIBE(HeaderTitle, Component, _qireloraLogo, _headerTitle, SetHeaderTitleAsText, SetHeaderTitleAsIcon)
};

enum class AllTabNames : int32_t { Deliverables, Archives, GuidedReading, ProgressReport, Worksheet };
DESCRIBE_ENUM(AllTabNames, Deliverables, Archives, GuidedReading, ProgressReport, Worksheet)

/// One tab of the older header. It opens its screen when its toggle is switched on.
class TabButton final : public Component {
public:
    void OnTabToggled();
    void SetTabsColor();
    void LoadSceneForTab();
    void SetHeaderTitle();
    void HideLeftSeparator();

private:
    void OnStart() override;
    Ref<Shape> _background;
    Needed<Graphic> _icon;
    Needed<Text> _text;
    Ref<Object> _leftSeparator;
    Needed<Toggle> _toggle;
    bool _isLastTab = false;
    AllTabNames _thisTab{};
    Ref<HeaderTitle> _headerTitle;

    DESCRIBE(TabButton, Component, _background, _icon, _text, _leftSeparator, _toggle, _isLastTab, _thisTab,
             _headerTitle, OnTabToggled)
};

/// Shows how many books the child still has to read.
class UnreadGRCount final : public Component {
public:
    void FetchGRDeliverables();
    void SetCount(int count);
    void SetSelectedColors();
    void SetUnselectedColors();

private:
    void OnStart() override { FetchGRDeliverables(); }
    void OnDeliverablesReceived(bool success, const BackendResponse::Deliverables* deliverables, ErrorType error);
    void SetColors(Colour text, Colour background, Colour border);
    Needed<Text> _unreadCountText;
    Needed<Shape> _countBackgroundBorder, _countBackground;
    Needed<Object> _unreadCountObject;
    uint32_t _subscription = 0;

    DESCRIBE(UnreadGRCount, Component, _unreadCountText, _countBackgroundBorder, _countBackground, _unreadCountObject,
             FetchGRDeliverables, SetSelectedColors, SetUnselectedColors)
};
