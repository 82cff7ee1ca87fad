#include "content/activity/template_canvases.h"
#include "engine/ui/canvas.h"

COMPONENT(TemplateCanvases);

void TemplateCanvases::OnCreate()
{
    for (const Ref<Object>& layer : {_backgroundCanvas, _contentCanvas, _headerCanvas, _overlayCanvas})
        if (auto group = layer ? layer->Get<CanvasGroup>() : nullptr)
            _canvasGroups.push_back(group);
}

void TemplateCanvases::SetInteractivity(bool value)
{
    for (const Ref<CanvasGroup>& group : _canvasGroups)
        if (group)
            group->SetTakesTouches(value);
}

void TemplateCanvases::UpdateSortOrder()
{
    int order = -100; // popups and screens of the app begin at 1
    for (Canvas* canvas : Owner().GetAllBelow<Canvas>(Hidden::Too))
        canvas->SetOrder(order++);
}
