#include "tools/ebook_editor/ib_commands.h"
#include "tools/ebook_editor/ib_editor_records.h"
#include "tools/ebook_editor/ibook_line_behaviour.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include "tools/ebook_editor/time_line_object.h"

namespace ebook_editor {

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
    : _page(&page), _line(&line), _lineBackUp(IBEditorUtils::GetSingleLineData(line))
{}

bool LineCommand::MakeLine()
{
    if (!_page)
        return false;
    _line = &_page->CreateLine(_lineBackUp);
    return true;
}

bool LineCommand::DeleteLine()
{
    if (!_line)
        return false;
    _page->OnDeleteLine(*_line);
    return true;
}

TextInspectorData::TextInspectorData(IBookLineBehaviour& line, Colour newColor, Colour newHighlightColor)
    : _line(&line), _oldColor(line.Look()._color), _oldHighlightColor(line.Look()._highlightColor), _newColor(newColor),
      _newHighlightColor(newHighlightColor)
{}

bool TextInspectorData::Paint(Colour color, Colour highlightColor)
{
    if (!_line)
        return false;
    LineLook look = _line->Look();
    look._color = color;
    look._highlightColor = highlightColor;
    _line->SetLook(look);
    if (_line->IsShown())
        _line->OnPointerDown(); // the inspector shows what has changed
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
    : _line(&line), _marker(&marker), _timelineBackup(IBEditorUtils::GetSingleTimeLineData(marker))
{}

bool MarkerCommand::AddMarker()
{
    if (!_line)
        return false;
    _marker = &_line->AddTimeLine(_timelineBackup);
    return true;
}

bool MarkerCommand::RemoveMarker()
{
    if (!_marker)
        return false;
    _line->RemoveTimeLine(*_marker);
    return true;
}

}
