#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/time_line_object.h"
#include <fmt/format.h>

using namespace ebook_editor;

namespace IBEditorUtils {

static SimpleVector3 Stored(Point point) { return {point._x, point._y, 0}; }
static SimpleVector3 Stored(Point3 point) { return {point._x, point._y, point._z}; }

std::vector<IEbookLineData> GenerateLineData(const PaperBehaviour& page)
{
    std::vector<IEbookLineData> lines;
    for (const Ref<IBookLineBehaviour>& line : page.Lines())
        lines.push_back(GetSingleLineData(*line));
    return lines;
}

IEbookLineData GetSingleLineData(const IBookLineBehaviour& line)
{
    const Object& object = line.Owner();
    const RectPlace& rect = object.Rect();
    const LineLook& look = line.Look();
    const LineAttributes attributes{._position = Stored(rect._at), // relative to the anchors
                                    ._sizeDelta = Stored(rect._size),
                                    ._anchorMin = Stored(rect._anchorMin),
                                    ._anchorMax = Stored(rect._anchorMax),
                                    ._pivotPoint = Stored(rect._pivot),
                                    ._rotation = Stored(object.Angles()),
                                    ._scale = Stored(object.Scale()),
                                    ._text = line.GetText(),
                                    ._color = ColourCode(look._color),
                                    ._highlightColor = ColourCode(look._highlightColor),
                                    ._alignment = look._alignment,
                                    ._fontStyles = look._fontStyles,
                                    ._fontSize = look._fontSize};
    return {attributes, RemoveAudioFileFormat(line.GetAudioFile()), GetTimeLine(line.Markers())};
}

std::vector<IEbookTimeLine> GetTimeLine(const std::vector<Ref<TimeLineObject>>& markers)
{
    std::vector<IEbookTimeLine> records;
    for (const Ref<TimeLineObject>& marker : markers)
        records.push_back(GetSingleTimeLineData(*marker));
    return records;
}

IEbookTimeLine GetSingleTimeLineData(const TimeLineObject& marker)
{
    return {Stored(marker.Owner().Position()), marker.Seconds()};
}

std::string RemoveAudioFileFormat(std::string_view name) { return std::string(name.substr(0, name.rfind('.'))); }
std::string ColourCode(Colour colour) { return colour.ToText().substr(0, 7); }
std::string InTenths(float seconds) { return fmt::format("{:.1f}", seconds); }

}
