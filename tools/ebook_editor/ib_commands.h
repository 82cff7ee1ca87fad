#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/ebook_editor/ib_shortcut_handler.h"

// What can be taken back. A command takes its snapshot when it is made, and does nothing once its page or line is gone.
namespace ebook_editor {

class IBookLineBehaviour;
class PaperBehaviour;
class TimeLineObject;

// ---- lines ----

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
    bool MakeLine(); // as the last one
    bool DeleteLine();

private:
    Ref<PaperBehaviour> _page;
    Ref<IBookLineBehaviour> _line;
    IEbookLineData _lineBackUp;
};

struct IBookPaperNewLine final : LineCommand {
    using LineCommand::LineCommand;
    bool Execute() override { return MakeLine(); }
    void UnExecute() override { DeleteLine(); }
};

struct IBookPaperDeleteLine final : LineCommand {
    using LineCommand::LineCommand;
    bool Execute() override { return DeleteLine(); }
    void UnExecute() override { MakeLine(); }
};

/// A colour was picked for a line's text or highlight.
class TextInspectorData final : public ICommand {
public:
    TextInspectorData(IBookLineBehaviour& line, Colour newColor, Colour newHighlightColor);
    bool Execute() override { return Paint(_newColor, _newHighlightColor); }
    void UnExecute() override { Paint(_oldColor, _oldHighlightColor); }

private:
    bool Paint(Colour color, Colour highlightColor);

    Ref<IBookLineBehaviour> _line;
    Colour _oldColor, _oldHighlightColor, _newColor, _newHighlightColor;
};

// ---- markers ----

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
    bool AddMarker(); // as the last one, whatever its time
    bool RemoveMarker();

private:
    Ref<IBookLineBehaviour> _line;
    Ref<TimeLineObject> _marker;
    IEbookTimeLine _timelineBackup;
};

struct IBookTimeLineNew final : MarkerCommand {
    using MarkerCommand::MarkerCommand;
    bool Execute() override { return AddMarker(); }
    void UnExecute() override { RemoveMarker(); }
};

struct IBookTimeLineDelete final : MarkerCommand {
    using MarkerCommand::MarkerCommand;
    bool Execute() override { return RemoveMarker(); }
    void UnExecute() override { AddMarker(); }
};

}
