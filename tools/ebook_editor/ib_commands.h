#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/ebook_editor/ib_shortcut_handler.h"
#include "tools/ebook_editor/returning.h"

// The editor's commands, which the author can undo. Each command is made for one line of text, or for one marker (a
// time in the line's narration). The command remembers what this line or marker was like when the command was made. If
// something that the command needs has been deleted since then, the command does nothing.
namespace ebook_editor {

class IBookLineBehaviour;
class PaperBehaviour;
class TimeLineObject;

// ---- lines ----

/// Creates the commands for the selected line.
class IBookPaperLineData final : public ICommandExtension {
public:
    IBookPaperLineData(PaperBehaviour& page, IBookLineBehaviour& line);
    std::unique_ptr<ICommand> ExecuteNew() override;
    std::unique_ptr<ICommand> ExecuteDelete() override;

private:
    Ref<PaperBehaviour> _page;
    Ref<IBookLineBehaviour> _line;
};

class LineCommand : public ICommand {
public:
    LineCommand(PaperBehaviour& page, IBookLineBehaviour& line);

protected:
    bool DeleteLine();

    Ref<PaperBehaviour> _page;
    Returning<IBookLineBehaviour>::Handle _line;
    IEbookLineData _lineBackUp;
};

class IBookPaperNewLine final : public LineCommand {
public:
    using LineCommand::LineCommand;
    bool Execute() override;   // adds a copy of the line, as the last line of the page
    void UnExecute() override; // deletes the copy; if the author has changed it, asks for permission first
};

class IBookPaperDeleteLine final : public LineCommand {
public:
    IBookPaperDeleteLine(PaperBehaviour& page, IBookLineBehaviour& line);
    bool Execute() override { return DeleteLine(); }
    void UnExecute() override; // puts the line back where it was

private:
    size_t _place;
    std::vector<Returning<TimeLineObject>::Handle> _markers;
};

/// Changes the colour of a line's text or highlight.
class TextInspectorData final : public ICommand {
public:
    TextInspectorData(IBookLineBehaviour& line, Colour newColor, Colour newHighlightColor);
    bool Execute() override { return Paint(_newColor, _newHighlightColor); }
    void UnExecute() override { Paint(_oldColor, _oldHighlightColor); }

private:
    bool Paint(Colour color, Colour highlightColor);

    Returning<IBookLineBehaviour>::Handle _line;
    Colour _oldColor, _oldHighlightColor, _newColor, _newHighlightColor;
};

// ---- markers ----

/// Creates the commands for the selected marker.
class IBookTimeLineData final : public ICommandExtension {
public:
    IBookTimeLineData(IBookLineBehaviour& line, TimeLineObject& marker);
    std::unique_ptr<ICommand> ExecuteNew() override;
    std::unique_ptr<ICommand> ExecuteDelete() override;

private:
    Ref<IBookLineBehaviour> _line;
    Ref<TimeLineObject> _marker;
};

class MarkerCommand : public ICommand {
public:
    MarkerCommand(IBookLineBehaviour& line, TimeLineObject& marker);

protected:
    bool RemoveMarker();

    Returning<IBookLineBehaviour>::Handle _line;
    Returning<TimeLineObject>::Handle _marker;
    IEbookTimeLine _timelineBackup;
};

class IBookTimeLineNew final : public MarkerCommand {
public:
    using MarkerCommand::MarkerCommand;
    bool Execute() override; // adds a copy of the marker
    void UnExecute() override { RemoveMarker(); }
};

class IBookTimeLineDelete final : public MarkerCommand {
public:
    IBookTimeLineDelete(IBookLineBehaviour& line, TimeLineObject& marker);
    bool Execute() override { return RemoveMarker(); }
    void UnExecute() override; // puts the marker back where it was

private:
    size_t _place;
};

}
