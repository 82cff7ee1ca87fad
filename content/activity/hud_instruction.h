#pragma once
#include "backend/services/metadata_service.h"
#include "content/activity/hud.h"

/// What a header of any kind shows and says of an instruction.
inline void SetInstruction(InstructionalHudModel& model, const ActivityInstruction& instruction)
{
    model.text = instruction.ar_text;
    model.audioFile = instruction.fileName;
    model.showReadingIcon = !instruction.readingId.empty();
}
