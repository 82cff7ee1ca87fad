#include "tools/ebook_editor/ib_commands.h"
#include "shell/popups/qirel_utility.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/time_line_object.h"
#include <algorithm>

namespace ebook_editor {

template <class T>
static size_t PlaceOf(const T& sought, const std::vector<Ref<T>>& among)
{
    return size_t(std::ranges::find(among, &sought, &Ref<T>::Get) - among.begin());
}

// ---- lines ----

IBookPaperLineData::IBookPaperLineData(PaperBehaviour& page, IBookLineBehaviour& line) : _page(&page), _line(&line) {}

std::unique_ptr<ICommand> IBookPaperLineData::ExecuteNew()
{
    return _line && _page->IsShown() ? std::make_unique<IBookPaperNewLine>(*_page, *_line) : nullptr;
}

std::unique_ptr<ICommand> IBookPaperLineData::ExecuteDelete()
{
    return _line && _line->IsReadyForDeleteKey() ? std::make_unique<IBookPaperDeleteLine>(*_page, *_line) : nullptr;
}

LineCommand::LineCommand(PaperBehaviour& page, IBookLineBehaviour& line)
    : _page(&page), _line(line.GetHandle()), _lineBackUp(IBEditorUtils::GetSingleLineData(line))
{}

bool LineCommand::DeleteLine()
{
    if (!*_line)
        return false;
    _page->OnDeleteLine(**_line);
    return true;
}

bool IBookPaperNewLine::Execute()
{
    if (!_page)
        return false;
    _line = _page->CreateLine(_lineBackUp).GetHandle();
    return true;
}

void IBookPaperNewLine::UnExecute()
{
    if (!*_line)
        return;
    const IEbookLineData now = IBEditorUtils::GetSingleLineData(**_line);
    if (now._lineAttributes._text == _lineBackUp._lineAttributes._text && now._audioFile == _lineBackUp._audioFile &&
        now._timeLine.size() == _lineBackUp._timeLine.size())
        return void(DeleteLine());
    const std::string name((*_line)->Owner().NameText());
    QirelUtility::ToolsTwoButtonPopup(
        "Undo would take " + name + " away with all that is in it.", "Take away",
        [page = _page, line = _line] {
            if (*line)
                page->OnDeleteLine(**line);
        },
        "Keep", nullptr, "Undo");
}

IBookPaperDeleteLine::IBookPaperDeleteLine(PaperBehaviour& page, IBookLineBehaviour& line)
    : LineCommand(page, line), _place(PlaceOf(line, page.Lines()))
{
    for (const Ref<TimeLineObject>& marker : line.Markers())
        _markers.push_back(marker->GetHandle());
}

void IBookPaperDeleteLine::UnExecute()
{
    if (!_page)
        return;
    IBookLineBehaviour& line = _page->CreateLine(_lineBackUp, _place);
    line.TakePlaceOf(_line);
    for (size_t n = 0; n < _markers.size(); ++n)
        line.Markers()[n]->TakePlaceOf(_markers[n]);
}

TextInspectorData::TextInspectorData(IBookLineBehaviour& line, Colour newColor, Colour newHighlightColor)
    : _line(line.GetHandle()), _oldColor(line.Look()._color), _oldHighlightColor(line.Look()._highlightColor),
      _newColor(newColor), _newHighlightColor(newHighlightColor)
{}

bool TextInspectorData::Paint(Colour color, Colour highlightColor)
{
    if (!*_line)
        return false;
    IBookLineBehaviour& line = **_line;
    LineLook look = line.Look();
    look._color = color;
    look._highlightColor = highlightColor;
    line.SetLook(look);
    if (line.IsShown())
        line.OnPointerDown(); // so that the inspector shows the change
    return true;
}

// ---- markers ----

IBookTimeLineData::IBookTimeLineData(IBookLineBehaviour& line, TimeLineObject& marker) : _line(&line), _marker(&marker)
{}

std::unique_ptr<ICommand> IBookTimeLineData::ExecuteNew()
{
    return _marker ? std::make_unique<IBookTimeLineNew>(*_line, *_marker) : nullptr;
}

std::unique_ptr<ICommand> IBookTimeLineData::ExecuteDelete()
{
    return _marker ? std::make_unique<IBookTimeLineDelete>(*_line, *_marker) : nullptr;
}

MarkerCommand::MarkerCommand(IBookLineBehaviour& line, TimeLineObject& marker)
    : _line(line.GetHandle()), _marker(marker.GetHandle()),
      _timelineBackup(IBEditorUtils::GetSingleTimeLineData(marker))
{}

bool MarkerCommand::RemoveMarker()
{
    if (!*_marker)
        return false;
    (*_line)->RemoveTimeLine(**_marker);
    return true;
}

bool IBookTimeLineNew::Execute()
{
    if (!*_line)
        return false;
    _marker = (*_line)->AddTimeLine(_timelineBackup).GetHandle();
    return true;
}

IBookTimeLineDelete::IBookTimeLineDelete(IBookLineBehaviour& line, TimeLineObject& marker)
    : MarkerCommand(line, marker), _place(PlaceOf(marker, line.Markers()))
{}

void IBookTimeLineDelete::UnExecute()
{
    if (*_line)
        (*_line)->AddTimeLine(_timelineBackup, _place).TakePlaceOf(_marker);
}

}
