#include "tools/editing/abstract_tool.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/text/text.h"
#include "shell/popups/qirel_utility.h"

void AbstractTool::Load(const ToolsRecord& record, SaveListener onSave, Action onQuit)
{
    FetchingAgain::Begin();
    toolData = record;
    _onSave = std::move(onSave);
    _onQuit = std::move(onQuit);
    _idText->SetText(toolData->id);
    Populate();
}

void AbstractTool::Load(std::string_view newId, SaveListener onSave, Action onQuit)
{
    ToolsRecord record = GetNewData();
    record->id = newId;
    Load(record, std::move(onSave), std::move(onQuit));
}

void AbstractTool::Rename(const std::string& id)
{
    toolData->id = id;
    _idText->SetText(id);
}

const ToolsRecord& AbstractTool::Edited()
{
    PrepareDataForExport();
    return toolData;
}

ToolsRecord AbstractTool::Draft()
{
    ToolsRecord draft = Edited();
    AddFromOpenDialog(draft);
    return draft;
}

void AbstractTool::SaveAndUnload()
{
    if (!CanBeSaved())
        return;
    if (_onSave)
        _onSave(Edited());
    Destroy();
}

void AbstractTool::Quit()
{
    if (_onQuit)
        _onQuit();
    Destroy();
}

void AbstractTool::OnBackButtonClick()
{
    if (_hasChanged && !_hasChanged())
        return Quit();
    QirelUtility::ToolsTwoButtonPopup("Do you want to save the changes you made?", "Save",
                                      While(this, [this] { SaveAndUnload(); }), "No", While(this, [this] { Quit(); }),
                                      "Save Changes", true, false, true);
}
