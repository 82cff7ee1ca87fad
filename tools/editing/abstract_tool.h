#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Text;
}

/// What every editor can do. The production app, in which authors choose a record, calls these functions to open, save
/// and close the editor.
class ITool {
public:
    using SaveListener = Function<void(const ToolsRecord&)>;

    virtual ~ITool() = default;
    virtual void Load(const ToolsRecord& record, SaveListener onSave, Action onQuit) = 0;
    virtual void Load(std::string_view newId, SaveListener onSave, Action onQuit) = 0;
    virtual void SaveAndUnload() = 0;
    virtual void Quit() = 0;
};

/// Base class of the editors. Each editor works on its own copy of one record. When the author leaves the editor, its
/// object is destroyed.
class AbstractTool : public Component, public ITool {
public:
    void Load(const ToolsRecord& record, SaveListener onSave, Action onQuit) override;
    void Load(std::string_view newId, SaveListener onSave, Action onQuit) override;
    void SaveAndUnload() override;
    void Quit() override;
    void OnBackButtonClick();                  // if something has changed, asks whether to save it
    virtual bool CanBeSaved() { return true; } // before an override returns false, it must tell the author why
    Function<bool()> _hasChanged;              // true if there is something to save; set by the production app
    void Rename(const std::string& id);
    const ToolsRecord& Edited(); // the record as it would be saved now
    ToolsRecord Draft();         // like Edited(), plus what is typed in an open dialog

protected:
    virtual ToolsRecord GetNewData() const = 0;
    virtual void Populate() = 0;                          // shows toolData
    virtual void PrepareDataForExport() = 0;              // writes what is shown into toolData
    virtual void AddFromOpenDialog(ToolsRecord&) const {} // adds what is typed in a dialog that is still open

    ToolsRecord toolData;

private:
    SaveListener _onSave;
    Action _onQuit;
    Needed<Text> _idText;

    DESCRIBE(AbstractTool, Component, _idText, SaveAndUnload, Quit, OnBackButtonClick)
};
