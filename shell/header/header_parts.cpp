#include "shell/header/header_parts.h"
#include "backend/services/student_service.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"
#include "shell/language/localized_text.h"
#include "shell/screens/scene_loaders.h"

COMPONENT(HeaderTitle);
COMPONENT(TabButton);
COMPONENT(UnreadGRCount);

static constexpr Colour Rgb(float r, float g, float b) { return {r / 255, g / 255, b / 255, 1}; }
constexpr Colour White{1, 1, 1, 1};

static std::string_view TopScene()
{
    const ISceneLoader* top = SceneManager::_instance().Peek();
    return top ? std::string_view(top->_sceneName) : std::string_view();
}

// ---- the title ----

void HeaderTitle::SetHeaderTitleAsText(std::string_view titleKey)
{
    _headerTitle->SetText(Localized(titleKey));
    _qireloraLogo->Hide();
    _headerTitle->Show();
}

void HeaderTitle::SetHeaderTitleAsIcon()
{
    _qireloraLogo->Show();
    _headerTitle->Hide();
}

// ---- a tab ----

template <class Scene>
static void Open()
{
    SceneManager::_instance().PushScene(Scene());
}

struct TabScene {
    std::string_view _scene;
    void (*_open)();
};
// In the order of AllTabNames.
constexpr TabScene TabScenes[] = {{"DeliverablesScene", &Open<StudentScene>},
                                  {"FreeplayCategories", &Open<FreeplayCategoriesScene>},
                                  {"GuidedReadingScene", &Open<GuidedReadingScene>},
                                  {"DeliverablesReportScene", &Open<ReportScene>},
                                  {"WorksheetScene", &Open<WorksheetScene>}};

void TabButton::OnStart()
{
    OnTabToggled();
    HideLeftSeparator();
}

void TabButton::OnTabToggled()
{
    SetTabsColor();
    LoadSceneForTab();
    SetHeaderTitle();
}

void TabButton::SetTabsColor()
{
    const bool isOn = _toggle->Value();
    _text->SetTint(isOn ? White : Rgb(75, 75, 75));
    _icon->SetTint(isOn ? White : Rgb(198, 198, 198));
    _background->SetColour(isOn ? Rgb(194, 143, 249) : White);
}

void TabButton::LoadSceneForTab()
{
    const TabScene& tab = TabScenes[size_t(_thisTab)];
    if (_toggle->Value() && TopScene() != tab._scene)
        tab._open();
}

void TabButton::SetHeaderTitle()
{
    if (!_toggle->Value() || !_headerTitle)
        return;
    if (_thisTab == AllTabNames::Deliverables)
        _headerTitle->SetHeaderTitleAsIcon();
    else if (_thisTab == AllTabNames::Archives)
        _headerTitle->SetHeaderTitleAsText("KEY_QIRELORA");
    else if (_thisTab == AllTabNames::ProgressReport)
        _headerTitle->SetHeaderTitleAsText("KEY_TATAWARI");
}

void TabButton::HideLeftSeparator()
{
    if (_leftSeparator)
        _leftSeparator->SetShown(!_isLastTab);
}

// ---- unread books ----

void UnreadGRCount::FetchGRDeliverables()
{
    IStudentService& student = School();
    student._grDeliverableReceiveEvent.Remove(_subscription);
    _subscription = student._grDeliverableReceiveEvent.Add(
        this, [this](bool success, const BackendResponse::Deliverables* deliverables, DeliverableResponseType,
                     ErrorType error) { OnDeliverablesReceived(success, deliverables, error); });
    student.GetGRDeliverables();
}

void UnreadGRCount::OnDeliverablesReceived(bool success, const BackendResponse::Deliverables* deliverables,
                                           ErrorType error)
{
    School()._grDeliverableReceiveEvent.Remove(_subscription);
    if (success && deliverables) {
        size_t count = 0;
        for (const auto& category : deliverables->_incompleteDeliverables)
            count += category._contents.size();
        SetCount(int(count));
    } else if (IsErrorNetwork(error)) // without a network the answer comes at once, so wait before asking again
        After(5, "FetchGRDeliverables");
}

void UnreadGRCount::SetCount(int count)
{
    _unreadCountObject->SetShown(count > 0);
    _unreadCountText->SetNumber(count);
}

constexpr Colour Pink = Rgb(194, 123, 249);

void UnreadGRCount::SetSelectedColors() { SetColors(Pink, White, Pink); }
void UnreadGRCount::SetUnselectedColors() { SetColors(White, Pink, White); }

void UnreadGRCount::SetColors(Colour text, Colour background, Colour border)
{
    _unreadCountText->SetTint(text);
    _countBackground->SetColour(background);
    _countBackgroundBorder->SetColour(border);
}
