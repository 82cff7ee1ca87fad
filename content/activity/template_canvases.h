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
    Ref<Object> _contentCanvas; // the template itself
    Ref<Object> _headerCanvas;
    Ref<Object> _overlayCanvas;
    // For a question inside another template: that template's data, so that the question's download looks the same.
    const class TemplatesCommonData* _loadingLook = nullptr;

    void SetInteractivity(bool value); // without greying anything, or letters would blink

    /// Numbers all canvases at and below its object in tree order. Call it after putting the layers of another template
    /// between these.
    void UpdateSortOrder();

private:
    void OnCreate() override;
    std::vector<Ref<CanvasGroup>> _canvasGroups;

    DESCRIBE(TemplateCanvases, Component, _backgroundCanvas, _contentCanvas, _headerCanvas, _overlayCanvas,
             SetInteractivity, UpdateSortOrder)
};
