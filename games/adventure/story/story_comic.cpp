#include "engine/scene/needed.h"
#include "games/adventure/base/contract.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/story/text_typer.h"
#include "games/host/sound/audio_controller.h"

namespace adventure {

/// One picture of the comic.
struct SceneData {
    std::string message;
    float sceneLengthTime = 3;
    bool stopBackgroundMusic = false; // despite the name, this doesn't stop the music, but shows `activeObj`
    Ref<Object> activeObj;
    Clip sound;
    DESCRIBE_RECORD(SceneData, message, sceneLengthTime, stopBackgroundMusic, activeObj, sound)
};

/// Shows pictures with spoken captions, one after the other. The loading panel decides what follows.
class StoryComic final : public Component {
    void OnStart() override { Start(Tell()); }

    Routine Tell()
    {
        _textObj->Hide();
        LoadingObj->Hide();
        co_await Seconds(_delay);
        _textObj->Show();
        for (const SceneData& scene : _sceneDatas) {
            _textTyper->Reset(scene.message);
            Animate(*this, _animNextScene);
            AudioController::Current().PlayClip(scene.sound);
            if (scene.stopBackgroundMusic)
                ShowIfThere(scene.activeObj, true);
            co_await Seconds(scene.sceneLengthTime);
        }
        if (BlackScreenUI::instance) {
            BlackScreenUI::instance->Show(2);
            co_await Seconds(2);
        }
        LoadScene();
    }

    void Skip()
    {
        StopAll();
        LoadScene();
    }
    void LoadScene() { LoadingObj->Show(); }

    Needed<TextTyper> _textTyper;
    Needed<Object> _textObj, LoadingObj;
    Name _animNextScene = "next";
    float _delay = 1;
    std::vector<SceneData> _sceneDatas;

    DESCRIBE(StoryComic, Component, _textTyper, _textObj, LoadingObj, _animNextScene, _delay, _sceneDatas, Skip,
             LoadScene)
};
COMPONENT(StoryComic);

}
