#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "core/vocabulary/content_metadata.h"

namespace ContentPlayer {

/// What an engine scene is given once it has loaded.
struct EngineTask {
    ContentMetadata _metadata;
    std::optional<GamePlayParams> _paramsForGame; // of a mini-game
    Object* _contentObject = nullptr;             // the packed object of its bundle; none for what needs no bundle
    bool _isCompletedBefore = false;
    std::optional<BackendResponse::DeliverableContent> _deliverableContent; // of a lesson's item
    ContentProgressDelegate _progressListener;

    SceneProgressDelegate Outcome() const; // for scenes that don't know their content
};

/// Starts the content in its scene and gives the object that runs it; none if it can't be played.
using EngineAction = Object* (*)(const EngineTask&);

/// Which scene plays which type, and what starts it there.
struct EngineActionResolver {
    static std::string_view GetEngineSceneName(const ContentMetadata& content); // empty: nothing plays it
    static EngineAction ResolveAction(const ContentMetadata& content);
};

/// An engine says once in its source file:
///
///     static const EngineSceneAction action("VideoEngineScene", VideoEngineAction);
struct EngineSceneAction {
    EngineSceneAction(std::string_view scene, EngineAction action);
};

}
