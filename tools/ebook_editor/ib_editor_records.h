#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

namespace ebook_editor {
class IBookLineBehaviour;
class PaperBehaviour;
class TimeLineObject;
}

/// Functions that turn the lines and markers on screen into records, and other small things that the editor needs.
namespace IBEditorUtils {

inline constexpr Colour CustomBlue{0x7B / 255.f, 0xC2 / 255.f, 0xEA / 255.f, 1}; // the colour of chosen options

inline bool IsPopupOn = false; // true while a dialog asks for a file's name; shortcut keys don't work then

std::vector<IEbookLineData> GenerateLineData(const ebook_editor::PaperBehaviour& page);
IEbookLineData GetSingleLineData(const ebook_editor::IBookLineBehaviour& line);
std::vector<IEbookTimeLine> GetTimeLine(const std::vector<Ref<ebook_editor::TimeLineObject>>& markers);
IEbookTimeLine GetSingleTimeLineData(const ebook_editor::TimeLineObject& marker);

std::string RemoveAudioFileFormat(std::string_view name);
std::string ColourCode(Colour colour); // such as "#62C3EE"
std::string InTenths(float seconds);   // such as "1.3"

}
