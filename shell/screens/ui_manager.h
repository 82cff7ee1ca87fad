#pragma once
#include "core/single/persistent_singleton.h"
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"
#include <deque>

namespace engine {
class CanvasGroup;
}
class FaderUtil;

/// Shows popups, headers and other screens over the present scene. To show one, write for example
/// UIManager::LoadUI<OneButtonPopup>().Show(…). These screens stay until some code removes them, even when the scene
/// changes. Their packed objects are in assets/Prefabs/UI, and are named after their class.
class UIManager final : public PersistentSingleton<UIManager> {
public:
    // ---- showing ----

    // These functions open a screen of class T and return it. If such a screen is already open, they only bring it to
    // the front. If `loadAdditive` is true, they always make a new screen.

    template <class T>
    static T& LoadUI(bool loadAdditive = false)
    {
        return LoadUI<T>(ClassName<T>(), loadAdditive);
    }
    template <class T>
    static T& LoadUI(std::string_view objectName, bool loadAdditive)
    {
        return LoadVariant<T>(objectName, loadAdditive);
    }
    /// Does the work of LoadUI(), and chooses the layout for this device: AppHeader and AppHeaderNew have one layout
    /// for phones and another for tablets.
    template <class T>
    static T& LoadVariant(std::string_view name, bool loadAdditive)
    {
        return Existing().Load<T>(VariantOf(name), loadAdditive);
    }
    template <class T>
    T& Load(std::string_view objectName, bool loadAdditive)
    {
        if (!loadAdditive)
            for (T* showing : Showing<T>())
                // Only a screen of exactly this class is used again. For example, a ForceUpdatePopup is a
                // OneButtonPopup, too, but other messages mustn't replace its text.
                if (showing->GetType()._name == NameOf<T>() && !MakesRoom(showing->Owner(), objectName)) {
                    Raise(showing->Owner());
                    return *showing;
                }
        return *Made(Make(objectName).template Get<T>(), objectName);
    }
    static bool IsVariantAvailable(std::string_view name);

    // ---- finding open screens ----

    template <class T>
    static bool IsShowingUI()
    {
        return GetUI<T>();
    }
    template <class T>
    static Maybe<T> GetUI()
    {
        return instance() ? instance()->GetFirst<T>() : nullptr;
    }
    template <class T>
    bool IsShowing() const
    {
        return GetFirst<T>();
    }
    template <class T>
    Maybe<T> GetFirst() const
    {
        for (T* ui : Showing<T>())
            return Maybe(ui);
        return nullptr;
    }
    template <class T>
    Maybe<T> BringToFront()
    {
        const Maybe<T> first = GetFirst<T>();
        if (first)
            Raise(first->Owner());
        return first;
    }
    std::vector<Object*> GetAvailableChildren() const; // all screens, except the fader and the loading picture

    // ---- removing ----

    template <class T>
    static void DestroyUI()
    {
        if (instance())
            instance()->Delete<T>();
    }
    template <class T>
    void Delete()
    {
        for (T* ui : Showing<T>())
            ui->DestroyGameObject();
    }
    /// Destroys all screens of this class, even hidden ones, without calling their DestroyGameObject().
    template <class T>
    static void DestroyALL()
    {
        for (T* ui : Existing().Owner().template GetAllBelow<T>(Hidden::Too))
            ui->Destroy();
    }
    static void DestroyAllUIs(); // except the header
    static void DestroyAllUIsExcept(std::string_view objectName);
    /// Removes all screens except LoadingUI and ForceUpdatePopup, ends fading, and lets screens react to touches again.
    void Clear();
    /// Notes which screens are open now. The returned action removes all screens that were opened later, except
    /// LoadingUI and ForceUpdatePopup. The app uses this to clean up after a content item.
    static Action NoteScreens();

    // ---- fading, order and touches ----

    template <class T>
    static void FadeInUI()
    {
        if (instance())
            instance()->FadeIn<T>();
    }
    template <class T>
    static void FadeOutUI()
    {
        if (instance())
            instance()->FadeOut<T>();
    }
    template <class T>
    void FadeIn()
    {
        for (T* ui : Showing<T>())
            ui->FadeInGameObject();
    }
    template <class T>
    void FadeOut()
    {
        for (T* ui : Showing<T>())
            ui->FadeOutGameObject();
    }
    /// Makes the screen dark, runs `callback`, and makes the screen bright again. The callback can change the page
    /// unseen. `duration` doesn't include two short pauses: 0.1 s before the screen gets darker, and 0.1 s in the dark.
    void FadeEffect(float duration, Action callback);
    void ResetFader();
    void SetInteractivity(bool status); // false: screens ignore touches until you pass true or the scene changes
    void SetSortorder(Object& uiObject);

private:
    void OnCreate() override;
    static UIManager& Existing();
    static std::string VariantOf(std::string_view name);
    static bool MakesRoom(Object& ui, std::string_view objectName);
    Object& Make(std::string_view objectName);
    void Raise(Object& ui);
    static void DestroyQueue(Function<bool(std::string_view)> isKept);
    void DestroyAvailable(const std::vector<Ref<Object>>& isKept);

    template <class T>
    static constexpr std::string_view ClassName()
    {
        constexpr std::string_view name = NameOf<T>();
        return name.substr(name.rfind(':') + 1); // the class name without its namespace
    }
    template <class T>
    static T* Made(Maybe<T> ui, std::string_view objectName)
    {
        return ui ? ui : (ThrowWithout(objectName, ClassName<T>()), nullptr);
    }
    [[noreturn]] static void ThrowWithout(std::string_view objectName, std::string_view className);
    template <class T>
    std::vector<T*> Showing() const
    {
        std::vector<T*> found = Owner().GetAllBelow<T>();
        std::erase_if(found, [](const T* ui) { return IsLeaving(ui->Owner()); });
        return found;
    }
    static bool IsLeaving(const Object& ui);

    static inline std::deque<Ref<Object>> uiScreens; // in the order in which they were made
    int sortOrderOfLastUI = 0;                       // the highest Canvas::GetOrder() of a screen so far
    Needed<FaderUtil> _faderUtil;
    Needed<CanvasGroup> _canvasGroup;

    DESCRIBE(UIManager, PersistentSingleton<UIManager>, _faderUtil, _canvasGroup, ResetFader, SetInteractivity)
};
