#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "core/vocabulary/content_metadata.h"

namespace ContentPlayer {

/// What a scene that plays content is given once it has loaded.
struct EngineTask {
    ContentMetadata _metadata;
    std::optional<GamePlayParams> _paramsForGame; // of a mini-game
    Object* _contentObject = nullptr;             // packed object (a JSON prefab) of the bundle; null without a bundle
    bool _isCompletedBefore = false;
    std::optional<BackendResponse::DeliverableContent> _deliverableContent; // of a lesson's item
    ContentProgressDelegate _progressListener;

    /// Returns a listener that passes the outcome to _progressListener, for scenes that don't know their content.
    SceneProgressDelegate Outcome() const;
};

/// Starts the content in its scene and returns the object that runs it, or null if it can't be played.
using EngineAction = Object* (*)(const EngineTask&);

/// Tells which scene plays a type of content, and which function starts the content there.
struct EngineActionResolver {
    static std::string_view GetEngineSceneName(const ContentMetadata& content); // empty if nothing plays it
    static EngineAction ResolveAction(const ContentMetadata& content);
};

/// Registers the function that starts content in a scene. Write one of these into the function's source file:
///
///     static const EngineSceneAction action("VideoEngineScene", VideoEngineAction);
struct EngineSceneAction {
    EngineSceneAction(std::string_view scene, EngineAction action);
};

}
