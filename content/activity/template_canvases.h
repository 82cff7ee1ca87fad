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
    // Set for a question that is shown inside another template: the data of that outer template. The question's
    // progress bar while loading is made from it, so that it looks the same as the outer template's.
    const class TemplatesCommonData* _loadingLook = nullptr;

    void SetInteractivity(bool value); // changes no colours: letters that are greyed for a moment would seem to blink

    /// Makes all canvases at and below its object draw in tree order. Call it after putting the layers of another
    /// template between these.
    void UpdateSortOrder();

private:
    void OnCreate() override;
    std::vector<Ref<CanvasGroup>> _canvasGroups;

    DESCRIBE(TemplateCanvases, Component, _backgroundCanvas, _contentCanvas, _headerCanvas, _overlayCanvas,
             SetInteractivity, UpdateSortOrder)
};
