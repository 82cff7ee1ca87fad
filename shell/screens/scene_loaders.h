#pragma once
#include "backend/records/deliverables.h"
#include "backend/records/free_play.h"
#include "core/vocabulary/content_play_info.h"
#include "shell/screens/scene_manager.h"

// ---- scenes from which there is no way back, such as the home screens ----

struct StudentScene : ISceneLoader {
    StudentScene() : ISceneLoader("DeliverablesScene", true) {}
};
struct GuidedReadingScene : ISceneLoader {
    GuidedReadingScene() : ISceneLoader("GuidedReadingScene", true) {}
};
struct WorksheetScene : ISceneLoader {
    WorksheetScene() : ISceneLoader("WorksheetScene", true) {}
};
struct FreeplayCategoriesScene : ISceneLoader {
    FreeplayCategoriesScene() : ISceneLoader("FreeplayCategories", true) {}
};
struct GamesPathScene : ISceneLoader {
    GamesPathScene() : ISceneLoader("GamesPathScene", true) {}
};
struct ContentTesterScene : ISceneLoader {
    ContentTesterScene() : ISceneLoader("ContentTester", true) {}
};
struct WebTesterScene : ISceneLoader {
    WebTesterScene() : ISceneLoader("WebGLScene", true) {}
};
struct QRScene : ISceneLoader {
    QRScene() : ISceneLoader("QRScanScene", true) {}
};
struct QRInfoScene : ISceneLoader {
    QRInfoScene() : ISceneLoader("LoginScene", true) {}
};

// ---- scenes from which the child can go back to the previous one ----

/// The contents of one lesson or book.
struct DeliverableContentsScene : ISceneLoader {
    DeliverableContentsScene(std::string sceneName, BackendResponse::DeliverableDTO deliverable, ContentPlayInfo info)
        : ISceneLoader(std::move(sceneName), false), _deliverableDto(std::move(deliverable)),
          _contentPlayInfo(std::move(info))
    {}
    BackendResponse::DeliverableDTO _deliverableDto;
    ContentPlayInfo _contentPlayInfo; // what the statistics are told when the child plays one of the contents
};
struct NormalDeliverableContentsScene : DeliverableContentsScene {
    NormalDeliverableContentsScene(BackendResponse::DeliverableDTO deliverable, ContentPlayInfo info)
        : DeliverableContentsScene("DeliverableContentsScene", std::move(deliverable), std::move(info))
    {}
};
struct GRDeliverableContentsScene : DeliverableContentsScene {
    GRDeliverableContentsScene(BackendResponse::DeliverableDTO deliverable, ContentPlayInfo info)
        : DeliverableContentsScene("GRContentsScene", std::move(deliverable), std::move(info))
    {}
};
struct FreeplayContentsScene : ISceneLoader {
    explicit FreeplayContentsScene(qirelora::content::freeplay::Category category)
        : ISceneLoader("FreeplayContents", false), _freeplayCategoryContents(std::move(category))
    {}
    const qirelora::content::freeplay::Category _freeplayCategoryContents;
};

struct ReportScene : ISceneLoader {
    ReportScene() : ISceneLoader("DeliverablesReportScene", false) {}
    void SetViewAction(std::string action) { _viewContentsAction = std::move(action); }
    const std::string& GetViewAction() const { return _viewContentsAction; }
    void ResetViewAction() { _viewContentsAction.clear(); }

private:
    std::string _viewContentsAction;
};
struct AvatarScene : ISceneLoader {
    AvatarScene() : ISceneLoader("AvatarScene", false) {}
};
struct CityBuilderScene : ISceneLoader {
    CityBuilderScene() : ISceneLoader("CityBuilder", false) {}
};
struct LoadingScene : ISceneLoader {
    LoadingScene() : ISceneLoader("LoadingScene", false) {}
};

/// A scene in which a content item is played.
struct ContentScene : ISceneLoader {
    explicit ContentScene(std::string sceneName) : ISceneLoader(std::move(sceneName), false) {}
};
