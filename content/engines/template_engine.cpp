#include "content/activity/activity_template.h"
#include "content/activity/template_canvases.h"
#include "content/inputs/template_config_params.h"
#include "content/play/endless.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/item_done.h"
#include "content/play/scene_names.h"
#include "engine/scene/data.h"

/// Every type of template has a packed object of its name.
static Object* TemplateEngineAction(const ContentPlayer::EngineTask& task)
{
    const std::string name(NameOfType(task._metadata._contentType));
    const Object* layers = Packed("Prefabs/Templates/TemplateCanvases");
    const Object* activity = Packed("Prefabs/Templates/" + name);
    if (!layers || !activity || !activity->Get<IActivityTemplate>())
        return nullptr;

    TemplateConfigParams settings;
    settings.deliverableContentData = task._deliverableContent;
    settings.learningType = LearningType::ACTIVITY;
    settings.canvases = Copy(*layers, nullptr).Get<TemplateCanvases>();
    settings.isCompletePreviously = task._isCompletedBefore;

    Object& made = Copy(*activity, settings.canvases->_contentCanvas.Get());
    if (made.Get<ContentPlayer::Endless>())
        ContentPlayer::ItemCantBeDone.Raise(true);
    made.Get<IActivityTemplate>()->Load(task._metadata, settings, task._progressListener);
    return &made;
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::TEMPLATE_ENGINE_SCENE,
                                                     TemplateEngineAction);
