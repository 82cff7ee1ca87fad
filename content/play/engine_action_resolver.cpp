#include "content/play/engine_action_resolver.h"
#include "content/play/scene_names.h"
#include <map>

namespace ContentPlayer {

namespace {

std::map<std::string_view, EngineAction>& Actions()
{
    static std::map<std::string_view, EngineAction> actions;
    return actions;
}

}

SceneProgressDelegate EngineTask::Outcome() const
{
    return [content = _metadata, listener = _progressListener](GameplayProgress progress, int stars,
                                                               const GamePlayParams* params) {
        listener(content, progress, stars, params);
    };
}

EngineSceneAction::EngineSceneAction(std::string_view scene, EngineAction action) { Actions()[scene] = action; }

std::string_view EngineActionResolver::GetEngineSceneName(const ContentMetadata& content)
{
    using namespace Constants;
    switch (content._contentType) {
    case ContentType::Video:
    case ContentType::Video_Interactive:
    case ContentType::Ebook_Video: return VIDEO_ENGINE_SCENE;
    case ContentType::Ebook: return EBOOK_ENGINE_SCENE;
    case ContentType::Ebook_Interactive: return EBOOK_INTERACTIVE_SCENE;
    case ContentType::Common_Practise:
    case ContentType::Common_Game_Template: return COMMON_GAME_ENGINE_SCENE;
    case ContentType::MiniGames: return MINI_GAME_ENGINE_SCENE;
    case ContentType::Practise_Letter: return LETTER_PRACTICE_ENGINE_SCENE;
    case ContentType::Practise_Word: return WORD_PRACTICE_ENGINE_SCENE;
    default: return PlaysInTemplateScene(content._contentType) ? TEMPLATE_ENGINE_SCENE : "";
    }
}

EngineAction EngineActionResolver::ResolveAction(const ContentMetadata& content)
{
    const auto found = Actions().find(GetEngineSceneName(content));
    return found == Actions().end() ? nullptr : found->second;
}

}
