#include "templates/reading_books/listening/listening_template_behaviour.h"
#include "content/activity/hud_instruction.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "content/asking/embedded_questions.h"
#include "content/asking/listening_overlay.h"
#include "core/audio/voice_over_handler.h"
#include "shell/screens/ui_manager.h"

namespace listening {

COMPONENT(ListeningTemplateBehaviour);

void ListeningTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._activityIds.size());
    AddAudioFromFileName(ActivityInput()._audioFileName);
}

void ListeningTemplateBehaviour::ShowHeader()
{
    const std::string recording = ActivityInput().GetAudioUrl();
    _isListeningEnabled = ConfigParams().IsHeaderAllowed() && !recording.empty();
    if (!_isListeningEnabled)
        return AbstractTemplateBehaviour::ShowHeader();

    const auto model = std::make_shared<ListeningHudModel>();
    model->listeningAudio = recording;
    if (const ActivityInstruction* instruction = Metadata().GetActivityInstruction(Content()._id))
        SetInstruction(*model, *instruction);
    Header = LoadHeader(HudType::LISTENING_BASE);
    Header->Initialize(model);
    _inputHandler->Follow(*Header);
    _inputHandler->AwaitRecording();
}

void ListeningTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    _questions->AssignCanvases(*ConfigParams().canvases);
    _questions->OnAnswered.Add(this, [this] {
        if (Progress().ActivePage + 1 == Progress().TotalPages)
            NoteDone();
    });
    PopulateInput();
}

void ListeningTemplateBehaviour::PopulateInput()
{
    const std::string_view id = ActivityInput()._activityIds.at(size_t(Progress().ActivePage));
    const ContentMetadata* question = Metadata().GetContentMetadata(id);
    TemplateConfigParams settings;
    settings.learningType = LearningType::EMBEDDED_ACTIVITY;
    settings.allowedAttempts = ConfigParams().allowedAttempts;
    settings.isCompletePreviously = ConfigParams().isCompletePreviously;
    const auto listener = [this](const ContentMetadata&, TemplateProgress& of) { OnContentProgressReceived(of); };
    if (!_questions->Load(question ? question->_contentType : ContentType{}, question, settings, While(this, listener)))
        return OnContentDownloadFailed("KEY_DATA_ISSUE");

    UpdateUI();
    if (Progress().ActivePage > 0) // at the first question, a recording that the child has started goes on
        ResetHudAudioSlider();
}

void ListeningTemplateBehaviour::ResetHudAudioSlider()
{
    if (!_isListeningEnabled)
        return;
    VoiceOverHandler::instance()->PauseAudioPlayer();
    Header->Do(HudCommand::RESET_PLAY_BUTTON);
    _inputHandler->Hide();
}

void ListeningTemplateBehaviour::OnContentProgressReceived(const TemplateProgress& progress)
{
    SetUIInteractivity(false);
    if (progress.PlayStatus == GameplayProgress::Quit)
        return Quit();
    if (Progress().ActivePage + 1 == Progress().TotalPages)
        return ShowResult();
    UIManager::instance()->FadeEffect(TemplatesCommonData()._transitionDelay, While(this, [this] {
                                          _questions->Unload();
                                          ++Progress().ActivePage;
                                          PopulateInput();
                                      }));
}

}
