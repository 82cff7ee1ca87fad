#pragma once
#include "content/themes/theme_target.h"
#include "core/vocabulary/theme_data.h"
#include "engine/core.h"
#include <map>

/// Gives the parts of an activity the colours, pictures and places that its content asks for. Parts register when they
/// first show. Each is changed only once, so a later theme only changes the parts that have registered since.
class ThemeBehavior final : public Component {
public:
    static inline Ref<ThemeBehavior> Instance; // the first one, as long as it exists
    static void Apply(const ThemeData& theme); // does nothing without an instance

    Event<> OnThemeApplied;

    void ApplyTheme(const ThemeData& theme); // before the present frame is drawn

    void AddColorTarget(std::string_view id, ThemeTarget<Colour>& target);
    void AddImageTarget(std::string_view id, ThemeTarget<std::string>& target);
    void AddPositionTarget(std::string_view id, ThemeTarget<ThemeTransform>& target);

    /// Call it just before showing an embedded activity, so that the next theme only changes that activity.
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
    Targets<std::string> _images; // full addresses
    Targets<ThemeTransform> _places;
    std::vector<Action> _waiting; // done at the end of the frame, when all parts have registered

    DESCRIBE(ThemeBehavior, Component)
};
