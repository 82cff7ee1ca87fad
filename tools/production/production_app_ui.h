#pragma once
#include "engine/scene/needed.h"
#include "tools/production/saves.h"
#include "tools/production/tools_store.h"

namespace engine {
class Button;
class DropDown;
class InputField;
class Text;
}
class AbstractTool;
class InputFieldPopup;
class RecordList;
class UnsavedWork;

/// The authors' first screen. It leads to the content tester, and lists each tool's records to open, create and
/// duplicate.
class ProductionAppUI final : public Component {
public:
    void OnContenTesterClick();
    void OnContentEditClick();
    void OnCloseButtonClick();
    void OnOptionSelected(int toolType); // lists this tool's records

    void OnIdEdit(); // enables the buttons that can do something with the typed id
    void LoadTool(Ref<InputField> id);
    void CreateNew(Ref<InputField> id);
    void Duplicate(Ref<InputField> id);

    void OnSave(const ToolsRecord& record);
    void OnEditorQuit(); // called when the author leaves the editor; OnQuit is called when the app ends

private:
    void OnStart() override;
    void OnLateFrame() override;
    void OnQuit() override;
    void OnPlayerReady();
    void ListIds();
    template <class Source>
    void OpenEditor(const Source& recordOrNewId, ToolType type, ToolsStore::Versions builtOn = {});
    void OpenStored(const ToolsRecord* record);
    void GoOnWith(std::shared_ptr<UnsavedWork> work);
    void TakeBack(std::shared_ptr<UnsavedWork> work);
    Routine OfferTheirs(ToolsRecord theirs);
    void OfferUnsavedWork();
    Routine OfferEach();
    void KeepWork();
    bool HasToBeSaved();
    void SaveAndGoOn();
    bool CanBegin(const std::string& id) const; // if not, the author is told why

    Needed<Object> mainUI, contentEditorUI;
    Needed<Text> versionTxt;
    Needed<InputFieldPopup> inputFieldPopup;
    Needed<DropDown> _dropdown;
    Needed<Text> _kind;
    std::vector<std::string> _kinds; // by ToolType: what authors call the tool's records
    Needed<InputField> _id;
    Needed<Button> _open, _duplicate, _new;
    Needed<RecordList> _records;
    std::vector<Ref<Object>> _editors; // by ToolType
    ToolType selectedType{};
    Ref<AbstractTool> _editor;
    std::shared_ptr<UnsavedWork> _work; // in the open editor
    Ref<Job> _offering;

    DESCRIBE(ProductionAppUI, Component, mainUI, contentEditorUI, versionTxt, inputFieldPopup, _dropdown, _kind, _kinds,
             _id, _open, _duplicate, _new, _records, _editors, OnContenTesterClick, OnContentEditClick,
             OnCloseButtonClick, OnOptionSelected, OnIdEdit, LoadTool, CreateNew, Duplicate)
};
