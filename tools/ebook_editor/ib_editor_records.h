#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

namespace ebook_editor {
class IBookLineBehaviour;
class PaperBehaviour;
class TimeLineObject;
}

/// The functions of IBEditorUtils that only the editor needs: they turn what is on screen into records.
namespace IBEditorUtils {

inline constexpr Colour CustomBlue{0x7B / 255.f, 0xC2 / 255.f, 0xEA / 255.f, 1}; // marks what is chosen

inline bool IsPopupOn = false; // true while a dialog asks for a file's name; shortcuts are off then

std::vector<IEbookLineData> GenerateLineData(const ebook_editor::PaperBehaviour& page);
IEbookLineData GetSingleLineData(const ebook_editor::IBookLineBehaviour& line);
std::vector<IEbookTimeLine> GetTimeLine(const std::vector<Ref<ebook_editor::TimeLineObject>>& markers);
IEbookTimeLine GetSingleTimeLineData(const ebook_editor::TimeLineObject& marker);

std::string RemoveAudioFileFormat(std::string_view name);
std::string ColourCode(Colour colour); // "#62C3EE"
std::string InTenths(float seconds);   // "1.3"

}
