#include "content/activity/tests/playing_activity.h"
#include "backend/services/metadata_service.h"
#include "core/bundles/ab_download_manager.h"
#include "core/pictures/image_download_handler.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/second_tap.h"

PlayingActivity::PlayingActivity()
{
    _managers = {&Copy(*Packed("core/audio/AudioManager"), nullptr), &Make("Pictures", nullptr),
                 &Make("Bundles", nullptr)};
    _managers[1]->Add<ImageDownloadHandler>();
    _managers[2]->Add<ABDownloadManager>();

    bool isReady = false;
    Metadata()._initializationEvent.Add(nullptr, [&] { isReady = true; });
    Metadata().Initialize(*_client);
    RunUntil([&] { return isReady; });
    Metadata()._initializationEvent.RemoveAll();
}

PlayingActivity::~PlayingActivity()
{
    if (_canvases)
        _canvases->Destroy();
    Run(0.02f);
    RunUntilAnswered();
    for (const Ref<Object>& manager : _managers)
        manager->DestroyNow();
}

const ContentMetadata& PlayingActivity::Content(std::string_view id) { return *Metadata().GetContentMetadata(id); }

void PlayingActivity::MakeActivity(const ContentMetadata& content, LearningType type)
{
    if (_canvases) // from the previous play
        _canvases->Destroy();
    _canvases = Copy(*Packed("Prefabs/Templates/TemplateCanvases"), nullptr).Get<TemplateCanvases>();
    _settings = {};
    _settings.canvases = _canvases;
    _settings.learningType = type;
    _settings.isCompletePreviously = _wasDoneBefore;
    const std::string name = _template.empty() ? std::string(NameOfType(content._contentType)) : _template;
    _activity = Copy(*Packed("Prefabs/Templates/" + name), _canvases->_contentCanvas.Get()).Get<IActivityTemplate>();
}

void PlayingActivity::Play(const ContentMetadata& content)
{
    MakeActivity(content, LearningType::ACTIVITY);
    _activity->Load(content, _settings,
                    [this](const ContentMetadata&, GameplayProgress outcome, int, const GamePlayParams*) {
                        ++_reports;
                        _outcome = outcome;
                    });
}

void PlayingActivity::PlayAsQuestion(const ContentMetadata& content, LearningType type, int allowedAttempts)
{
    MakeActivity(content, type);
    _settings.allowedAttempts = allowedAttempts;
    _activity->Load(content, _settings, [this](const ContentMetadata&, TemplateProgress& progress) {
        ++_reports;
        _outcome = progress.PlayStatus;
        _correct = progress.CorrectAttempts();
        _total = progress.TotalAttempts();
    });
}

void PlayingActivity::RunUntilReady()
{
    bool isLoaded = false;
    _activity->OnLoaded.Add(nullptr, [&] { isLoaded = true; });
    RunUntil([&] { return isLoaded; });
    _activity->OnLoaded.RemoveAll();
}

Object* PlayingActivity::Seen(std::string_view name) const
{
    if (_canvases)
        for (const Graphic* graphic : _canvases->Owner().GetAllBelow<Graphic>())
            if (graphic->Owner().NameText() == name)
                return &graphic->Owner();
    return nullptr;
}

void PlayingActivity::TapSeen(std::string_view name) const
{
    const Object* seen = Seen(name);
    auto button = seen ? seen->Get<Button>() : nullptr;
    ASSERT_TRUE(button && button->IsOn() && button->IsUsable()) << name << " can't be tapped";
    button->Click();
}

/// Waits before it touches the screen, because things that have only just appeared don't react to a tap at once.
static void PutFingerDown(Point at, void (&frame)())
{
    while (!SecondTap::IsHeardAt(at))
        frame();
    Input::InjectDown(at);
}

void PlayingActivity::Drag(const Object& from, const Object& to)
{
    constexpr int Steps = 6;
    const Point start = from.WorldPosition().Flat(), end = to.WorldPosition().Flat();
    PutFingerDown(start, Frame);
    Run(0.02f);
    for (int i = 1; i <= Steps; ++i) {
        Input::InjectMove(Lerp(start, end, float(i) / Steps));
        Run(0.02f);
    }
    Input::InjectUp();
    Run(0.04f);
}

void PlayingActivity::Touch(const Object& object)
{
    PutFingerDown(object.WorldPosition().Flat(), Frame);
    Run(0.04f);
    Input::InjectUp();
    Run(0.04f);
}
