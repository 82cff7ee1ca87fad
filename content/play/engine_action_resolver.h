#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "core/vocabulary/content_metadata.h"

namespace ContentPlayer {

/// Everything that a scene needs to play a content item. Once loaded, the scene gets this record.
struct EngineTask {
    ContentMetadata _metadata;
    std::optional<GamePlayParams> _paramsForGame; // empty, except for mini-games
    /// The packed object (a prefab in JSON) in the content's bundle; null if the content has no bundle.
    Object* _contentObject = nullptr;
    bool _isCompletedBefore = false;
    /// The school's record of this item in a lesson or book. Empty for other content, and for content with a bundle.
    std::optional<BackendResponse::DeliverableContent> _deliverableContent;
    ContentProgressDelegate _progressListener;

    /// Returns a function to which the scene reports the outcome. The returned function passes the outcome on to
    /// _progressListener, and adds _metadata. The scene itself needn't know which content it plays.
    SceneProgressDelegate Outcome() const;
};

/// A function that starts a content item in its scene. It returns the object that runs the item, or null if the item
/// can't be played.
using EngineAction = Object* (*)(const EngineTask&);

/// Finds the scene that plays a type of content, and the function that starts the content in this scene.
struct EngineActionResolver {
    /// Returns the name of the scene that plays the content. Empty if there is none.
    static std::string_view GetEngineSceneName(const ContentMetadata& content);
    static EngineAction ResolveAction(const ContentMetadata& content);
};

/// Registers the function that starts content in a scene. Define a variable of this type below the function:
///
///     static const EngineSceneAction action("VideoEngineScene", VideoEngineAction);
struct EngineSceneAction {
    EngineSceneAction(std::string_view scene, EngineAction action);
};

}
