#pragma once
#include "engine/core.h"

namespace engine {
class CanvasGroup;
}

/// The four layers that a template is placed in. Its packed object: Prefabs/Templates/TemplateCanvases.
class TemplateCanvases final : public Component {
public:
    Ref<Object> _backgroundCanvas;
    Ref<Object> _contentCanvas; // the template itself
    Ref<Object> _headerCanvas;
    Ref<Object> _overlayCanvas;
    const class TemplatesCommonData* _loadingLook = nullptr; // a host's, so that its place stays while a question loads

    void SetInteractivity(bool value); // without greying anything: letters must not blink

    /// Numbers all canvases at and below its object in tree order. A host that puts the layers of another template
    /// between its own calls it afterwards.
    void UpdateSortOrder();

private:
    void OnCreate() override;
    std::vector<Ref<CanvasGroup>> _canvasGroups;

    DESCRIBE(TemplateCanvases, Component, _backgroundCanvas, _contentCanvas, _headerCanvas, _overlayCanvas,
             SetInteractivity, UpdateSortOrder)
};
