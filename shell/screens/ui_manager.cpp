#include "shell/screens/ui_manager.h"
#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "shell/screens/fader_util.h"
#include <algorithm>
#include <stdexcept>
#include <utility>

COMPONENT(UIManager);

void UIManager::OnCreate()
{
    PersistentSingleton::OnCreate();
    Scenes::Loaded.Add(this, [this](std::string_view) { SetInteractivity(true); });
}

UIManager& UIManager::Existing()
{
    if (!instance())
        throw std::runtime_error("nothing can be shown: there is no UIManager");
    return *instance();
}

void UIManager::ThrowWithout(std::string_view objectName, std::string_view className)
{
    throw std::runtime_error("Prefabs/UI/" + std::string(objectName) + " has no " + std::string(className));
}

// ---- showing ----

static bool Contains(std::string_view name, std::string_view part) { return name.find(part) != name.npos; }

bool UIManager::IsVariantAvailable(std::string_view name) { return Contains(name, "AppHeader"); }

std::string UIManager::VariantOf(std::string_view name)
{
    std::string variant(name);
    if (IsVariantAvailable(name))
        variant += Screen::IsWide() ? "_iPhone" : "_iPad";
    return variant;
}

/// Removes a header that was made for another shape of the screen. Returns false if the header can stay.
bool UIManager::MakesRoom(Object& ui, std::string_view objectName)
{
    const bool isOutOfShape = IsVariantAvailable(objectName) && ui.NameText() != objectName;
    if (isOutOfShape)
        ui.Destroy();
    return isOutOfShape;
}

Object& UIManager::Make(std::string_view objectName)
{
    const Object* packed = Packed("Prefabs/UI/" + std::string(objectName));
    if (!packed)
        throw std::runtime_error("there is no Prefabs/UI/" + std::string(objectName));
    Object& made = Copy(*packed, &Owner());
    SetSortorder(made);
    uiScreens.push_back(&made);
    return made;
}

void UIManager::SetSortorder(Object& uiObject)
{
    auto canvas = uiObject.Get<Canvas>();
    if (!canvas)
        return;
    const std::string_view name = uiObject.NameText();
    const bool keepsItsOwn =
        Contains(name, "BufferingAnimationUI") || Contains(name, "SplashUI") || Contains(name, "AppHeader");
    if (canvas->GetOrder() <= sortOrderOfLastUI && !keepsItsOwn)
        canvas->SetOrder(sortOrderOfLastUI + 1);
    sortOrderOfLastUI = std::max(sortOrderOfLastUI, canvas->GetOrder());
}

void UIManager::Raise(Object& ui)
{
    ui.MoveLast();
    const auto canvas = ui.Get<Canvas>();
    if (canvas && canvas->GetOrder() < sortOrderOfLastUI)
        SetSortorder(ui);
}

// ---- finding and removing ----

bool UIManager::IsLeaving(const Object& ui)
{
    const auto screen = ui.GetAbove<ScreenBase>();
    return screen && screen->_isLeaving;
}

std::vector<Object*> UIManager::GetAvailableChildren() const
{
    std::vector<Object*> children;
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        Object& child = Owner().Child(i);
        const std::string_view name = child.NameText();
        if (name != "fader_canvas" && name != "fader_panel" && name != "LoadingUI")
            children.push_back(&child);
    }
    return children;
}

void UIManager::DestroyQueue(Function<bool(std::string_view)> isKept)
{
    for (const Ref<Object>& ui : std::exchange(uiScreens, {}))
        if (ui && !isKept(ui->NameText()))
            ui->Destroy();
}
void UIManager::DestroyAllUIs()
{
    DestroyQueue([](std::string_view name) { return Contains(name, "AppHeaderNew"); });
}
void UIManager::DestroyAllUIsExcept(std::string_view objectName)
{
    DestroyQueue([objectName](std::string_view name) { return name == objectName; });
}

/// Never removes the popup that asks for an update of the app.
void UIManager::DestroyAvailable(const std::vector<Ref<Object>>& isKept)
{
    for (Object* ui : GetAvailableChildren())
        if (ui->NameText() != "ForceUpdatePopup" && !std::ranges::count(isKept, Ref<Object>(ui)))
            ui->Destroy();
}

void UIManager::Clear()
{
    DestroyAvailable({});
    ResetFader();
    SetInteractivity(true);
}

/// The app calls this before a content item begins, and runs the returned action when the item ends.
Action UIManager::NoteScreens()
{
    if (!instance())
        return [] {};
    const std::vector<Object*> all = instance()->GetAvailableChildren();
    return While(instance(),
                 [before = std::vector<Ref<Object>>(all.begin(), all.end())] { instance()->DestroyAvailable(before); });
}
static const Restorable screens{&UIManager::NoteScreens};

// ---- fading and touches ----

void UIManager::FadeEffect(float duration, Action callback)
{
    SetSortorder(_faderUtil->Owner());
    _faderUtil->PlayFadeEffect(duration, std::move(callback));
}
void UIManager::ResetFader() { _faderUtil->Reset(); }

void UIManager::SetInteractivity(bool status) { _canvasGroup->SetUsable(status); }
