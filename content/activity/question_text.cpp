#include "content/activity/question_text.h"
#include "core/audio/voice_over_handler.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

COMPONENT(QuestionText);

std::string QuestionText::WithGaps(std::string_view text)
{
    std::string shown;
    for (size_t gap; (gap = text.find(Gap)) != text.npos; text.remove_prefix(gap + Gap.size()))
        shown.append(text.substr(0, gap)).append(" ...... ");
    return shown.append(text);
}

void QuestionText::ShowQuestion(const ActivityInstruction& activityInstruction)
{
    _activityInstruction = activityInstruction;
    _questionTxt->SetText(WithGaps(activityInstruction.ar_text));
    if (_soundButton)
        _soundButton->SetShown(!activityInstruction.fileName.empty());
}

void QuestionText::OnSoundButtonClick()
{
    if (!_activityInstruction.fileName.empty())
        VoiceOverHandler::instance()->PlayVO(_activityInstruction.audioUrl());
}
