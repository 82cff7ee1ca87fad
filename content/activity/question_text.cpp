#include "content/activity/question_text.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/strings.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"

COMPONENT(QuestionText);

std::string QuestionText::WithGaps(std::string_view text) { return Replaced(std::string(text), Gap, " ...... "); }

void QuestionText::ShowQuestion(const ActivityInstruction& activityInstruction)
{
    _isNew |= activityInstruction.fileName != _activityInstruction.fileName;
    _activityInstruction = activityInstruction;
    _questionTxt->SetText(WithGaps(activityInstruction.ar_text));
    if (_soundButton)
        _soundButton->SetShown(!activityInstruction.fileName.empty());
    SpeakIfNew();
}

void QuestionText::OnSoundButtonClick()
{
    if (!_activityInstruction.fileName.empty())
        VoiceOverHandler::instance()->PlayVO(_activityInstruction.audioUrl());
}

// ---- speaking without a tap on the button ----

static bool IsAnotherVoiceHeard()
{
    const AudioManager* audio = AudioManager::instance();
    return !audio || audio->IsFeedbackSourcePlaying() || audio->IsAudioPlayerPlaying();
}

bool QuestionText::MaySpeak() const
{
    return _soundButton->_usable && Hand::CanReach(_soundButton->Owner()) && !IsAnotherVoiceHeard();
}

void QuestionText::SayAgain()
{
    if (IsOneSpeaking())
        return;
    _isNew = true;
    SpeakIfNew();
}

void QuestionText::TakeAsHeard()
{
    _isNew = false;
    Stop(_speaking);
    if (_speaker)
        _speaker->Stop();
}

/// True also while another QuestionText speaks, as instruction and question take turns.
bool QuestionText::IsOneSpeaking() { return _heard && _heard->IsPlaying(); }

static Routine WaitAndSay(Component& card, Action say)
{
    static uint32_t latest = 0;
    const uint32_t own = ++latest;
    co_await Until([] { return !QuestionText::IsOneSpeaking(); });
    // Says nothing if the child has tapped another card meanwhile, or has answered the question.
    if (own == latest && CanvasGroup::TakesTouches(card.Owner()))
        say();
}

void QuestionText::SayAfterTask(Component& card, Action say)
{
    if (IsOneSpeaking())
        card.Start(WaitAndSay(card, std::move(say)));
    else
        say();
}

void QuestionText::SpeakIfNew()
{
    if (!_isNew || !_speaker || _activityInstruction.fileName.empty() || !IsShown())
        return;
    Stop(_speaking);
    _speaker->Stop();
    _speaking = Start(SpeakInTime());
}

Routine QuestionText::SpeakInTime()
{
    float waited = 0;
    co_await Until([&] { return (waited += Time::Frame()) > _speaksAfter && MaySpeak() && !IsOneSpeaking(); });
    _isNew = false;
    const auto speak = [this, file = _activityInstruction.fileName](Clip clip) {
        if (clip && file == _activityInstruction.fileName && IsShown()) // the page may have changed meanwhile
            _speaking = Start(Speak(std::move(clip)));
    };
    VoiceOverHandler::instance()->GetAudioClip(_activityInstruction.audioUrl(), While(this, speak));
}

Routine QuestionText::Speak(Clip clip)
{
    co_await clip.Loaded();
    co_await Until([] { return !IsOneSpeaking(); });
    _heard = _speaker;
    PlayAnyway(*_speaker, clip);
    co_await Until([this] { return !_speaker->IsPlaying() || !MaySpeak(); });
    _speaker->Stop();
}
