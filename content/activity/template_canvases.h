#pragma once
#include "engine/core.h"

namespace engine {
class CanvasGroup;
}

/// The four layers that a template is placed in. Their packed object (a prefab in JSON) is
/// Prefabs/Templates/TemplateCanvases.
class TemplateCanvases final : public Component {
public:
    Ref<Object> _backgroundCanvas;
    Ref<Object> _contentCanvas; // contains the template itself
    Ref<Object> _headerCanvas;
    Ref<Object> _overlayCanvas;
    // Says how the progress bar for downloads looks. If this is null, the template uses its own TemplatesCommonData.
    // The questions of an assessment use the assessment's data, so that all their progress bars look alike.
    const class TemplatesCommonData* _loadingLook = nullptr;

    /// Switches touches on or off for all layers. It doesn't grey anything out: letters that are grey for a moment
    /// would seem to blink.
    void SetInteractivity(bool value);

    /// Makes sure that all canvases on this object and below it are drawn in the order of the object tree. Call this
    /// after you have put the layers of another template between these layers.
    void UpdateSortOrder();

private:
    void OnCreate() override;
    std::vector<Ref<CanvasGroup>> _canvasGroups;

    DESCRIBE(TemplateCanvases, Component, _backgroundCanvas, _contentCanvas, _headerCanvas, _overlayCanvas,
             SetInteractivity, UpdateSortOrder)
};
