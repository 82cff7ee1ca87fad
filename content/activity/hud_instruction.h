#pragma once
#include "backend/services/metadata_service.h"
#include "content/activity/hud.h"

/// Copies the text and voice of an instruction into a header's model.
inline void SetInstruction(InstructionalHudModel& model, const ActivityInstruction& instruction)
{
    model.text = instruction.ar_text;
    model.audioFile = instruction.fileName;
    model.showReadingIcon = !instruction.readingId.empty();
}
