#pragma once
#include "content/themes/theme_target.h"
#include "core/vocabulary/theme_data.h"
#include "engine/core.h"
#include <map>

/// A theme gives the parts of an activity other colours, pictures and places. A content can have its own theme. The
/// parts are components such as ThemeColorTarget (theme_color_target.h). They register here when they first show. Each
/// part is changed only once, so if you apply a theme again, it only changes the parts that have registered since.
class ThemeBehavior final : public Component {
public:
    static inline Ref<ThemeBehavior> Instance; // the one that was made first
    static void Apply(const ThemeData& theme); // calls Instance->ApplyTheme(), if there is an Instance

    Event<> OnThemeApplied;

    void ApplyTheme(const ThemeData& theme); // changes the parts at the end of the present frame, before it is drawn

    void AddColorTarget(std::string_view id, ThemeTarget<Colour>& target);
    void AddImageTarget(std::string_view id, ThemeTarget<std::string>& target);
    void AddPositionTarget(std::string_view id, ThemeTarget<ThemeTransform>& target);

    /// Forgets all parts. Call this just before you show an embedded activity, so that the next theme only changes that
    /// activity.
    void ClearThemeTargetsForEmbeddedTemplate();

private:
    template <class Value>
    using Targets = std::map<std::string, std::vector<Ref<ThemeTarget<Value>>>, std::less<>>;

    template <class Value>
    void Add(Targets<Value>& targets, std::string_view id, ThemeTarget<Value>& target);
    void ApplyNow(const ThemeData& theme);
    void OnCreate() override;
    void OnLateFrame() override;

    Targets<Colour> _colours;
    Targets<std::string> _images; // a theme gives each of these the full address of a new picture
    Targets<ThemeTransform> _places;
    std::vector<Action> _waiting; // what to do at the end of the frame, when all parts have registered

    DESCRIBE(ThemeBehavior, Component)
};
