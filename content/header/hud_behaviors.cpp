#include "content/header/hud_behaviors.h"
#include "content/activity/question_text.h"
#include "content/feedback/audio_play_slider.h"
#include "content/header/activity_hud_view.h"
#include "content/header/progress_display.h"
#include "engine/ui/button.h"

COMPONENT(DefaultHudBehavior);
COMPONENT(InstructionBaseHudBehavior);
COMPONENT(ProgressBaseHudBehavior);
COMPONENT(ListeningHudBehavior);
COMPONENT(GenericHudBehavior);

namespace {
using Header = DefaultHudBehavior;

// Groups of header kinds. The table below names the group that obeys each command. In other headers, the command only
// raises OnDoEvent.
constexpr unsigned Bit(HudType kind) { return 1u << unsigned(kind); }
constexpr unsigned Progress = Bit(HudType::PROGRESS_BASE) | Bit(HudType::GENERIC);
constexpr unsigned Listening = Bit(HudType::LISTENING_BASE) | Bit(HudType::GENERIC);
constexpr unsigned Instruction = Bit(HudType::INSTRUCTION_BASE) | Progress;
constexpr unsigned Speaking = Instruction | Listening;
constexpr unsigned All = Bit(HudType::DEFAULT) | Speaking;

struct Obedience {
    HudCommand _command;
    unsigned _kinds;
    void (*_obey)(Header& header);
};

constexpr Obedience Commands[] = {
    {HudCommand::SHOW_BACKGROUND, All, [](Header& h) { h.activityHudView->SetBackgroundShown(true); }},
    {HudCommand::HIDE_BACKGROUND, All, [](Header& h) { h.activityHudView->SetBackgroundShown(false); }},
    {HudCommand::HIDE_BACK_BUTTON, All, [](Header& h) { h.activityHudView->backButton->Hide(); }},
    {HudCommand::SHOW_BACK_BUTTON, All, [](Header& h) { h.activityHudView->backButton->Show(); }},
    {HudCommand::HIDE_INSTRUCTION_BUTTON, All, [](Header& h) { h.activityHudView->instructionButton->Hide(); }},
    {HudCommand::SHOW_INSTRUCTION_BUTTON, All, [](Header& h) { h.activityHudView->instructionButton->Show(); }},
    {HudCommand::DISABLE_SOUND_BUTTON, Speaking, [](Header& h) { h.soundButton->SetUsable(false); }},
    {HudCommand::ENABLE_SOUND_BUTTON, Speaking, [](Header& h) { h.soundButton->SetUsable(true); }},
    {HudCommand::SHOW_SOUND_BUTTON, Instruction, [](Header& h) { h.soundButton->Show(); }},
    {HudCommand::HIDE_SOUND_BUTTON, Instruction, [](Header& h) { h.soundButton->Hide(); }},
    {HudCommand::SHOW_INSTRUCTION, Progress, [](Header& h) { h.instruction->Show(); }},
    {HudCommand::HIDE_INSTRUCTION, Progress, [](Header& h) { h.instruction->Hide(); }},
    {HudCommand::RESET_PLAY_BUTTON, Listening, [](Header& h) { h.audioPlayer->ResetAudioPlayButton(); }},
    {HudCommand::DISABLE_SLIDER_HANDLE, Listening, [](Header& h) { h.audioPlayer->SetSliderInteractivity(false); }},
    {HudCommand::ENABLE_SLIDER_HANDLE, Listening, [](Header& h) { h.audioPlayer->SetSliderInteractivity(true); }},
    {HudCommand::SHOW_AUDIO_PLAY_SLIDER, Listening, [](Header& h) { h.audioPlayer->Show(); }},
    {HudCommand::HIDE_AUDIO_PLAY_SLIDER, Listening, [](Header& h) { h.audioPlayer->Hide(); }},
    {HudCommand::RESET_AUDIO_PLAY_SLIDER, Listening,
     [](Header& h) {
         h.audioPlayer->ResetAudioSlider();
         h.soundButton->SetUsable(true);
     }},
    {HudCommand::SHOW_PROGRESS_DISPLAY, Progress, [](Header& h) { h.progressDisplay->Show(); }},
    {HudCommand::HIDE_PROGRESS_DISPLAY, Progress, [](Header& h) { h.progressDisplay->Hide(); }},
};

struct Recording {
    std::string_view _address;
    float _from, _to;
    bool _withButton;
};
Recording ToListenTo(const BaseHudModel& model)
{
    const auto read = [](const auto& m) {
        return Recording{m.listeningAudio, m.audioMinValue, m.audioMaxValue, m.showPlayButton};
    };
    if (const auto* listening = dynamic_cast<const ListeningHudModel*>(&model))
        return read(*listening);
    return read(dynamic_cast<const GenericHudModel&>(model));
}
}

void DefaultHudBehavior::OnStart()
{
    if (!audioPlayer)
        return;
    const auto tell = [this](Event<>& happened, HudEvent event, bool silent) {
        happened.Add(this, [this, event, silent] {
            soundButton->SetUsable(silent); // two voices at once would be of no use
            OnHudEvent.Raise(event);
        });
    };
    tell(audioPlayer->OnAudioPlayerStart, HudEvent::AUDIO_LISTENING_START, false);
    tell(audioPlayer->OnAudioPlayerStop, HudEvent::AUDIO_LISTENING_STOP, true);
    tell(audioPlayer->OnAudioPlayerFinish, HudEvent::AUDIO_LISTENING_FINISH, true);
}

void DefaultHudBehavior::Initialize(std::shared_ptr<BaseHudModel> model)
{
    _model = std::move(model);
    activityHudView->backButton->Show();
    activityHudView->OnBackButton = [this] { OnHudEvent.Raise(HudEvent::BACK); };
    activityHudView->OnInstructionButton = [this] { OnHudEvent.Raise(HudEvent::INSTRUCTION_BUTTON_CLICK); };
    DefaultHudBehavior::Refresh();
}

void DefaultHudBehavior::Refresh()
{
    activityHudView->instructionButton->SetShown(_model->showReadingIcon);
    if (instruction) {
        const auto& model = dynamic_cast<const InstructionalHudModel&>(*_model);
        instruction->ShowQuestion({"", model.text, model.audioFile, ""});
    }
    if (progressDisplay) {
        const auto& model = dynamic_cast<const ProgressHudModel&>(*_model);
        progressDisplay->SetProgress(model.currentValue, model.maxValue);
    }
    if (audioPlayer) {
        const Recording sound = ToListenTo(*_model);
        audioPlayer->InitializeAudioListeningSlider(sound._address, sound._from, sound._to, sound._withButton);
    }
}

void DefaultHudBehavior::Do(HudCommand command)
{
    for (const Obedience& row : Commands)
        if (row._command == command && row._kinds & Bit(Kind()))
            row._obey(*this);
    OnDoEvent.Raise(command);
}

void DefaultHudBehavior::SetInteractivity(bool value)
{
    activityHudView->SetInteractivity(value);
    if (soundButton)
        soundButton->SetUsable(value);
    if (audioPlayer)
        audioPlayer->SetSliderInteractivity(value);
}

void DefaultHudBehavior::Show() { SetAllShown(true); }
void DefaultHudBehavior::Hide() { SetAllShown(false); }

void DefaultHudBehavior::SetAllShown(bool shown)
{
    shown ? activityHudView->Show() : activityHudView->Hide();
    if (instruction)
        instruction->SetShown(shown);
    if (progressDisplay)
        progressDisplay->SetShown(shown);
    if (audioPlayer)
        audioPlayer->SetShown(shown);
}

void InstructionBaseHudBehavior::SetInteractivitySoundButton(bool value) { soundButton->SetUsable(value); }
