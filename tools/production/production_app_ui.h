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

/// The authors' first screen. It lists the records of each tool. Here authors can open and duplicate records, and
/// create new ones. They can also go to the content tester, the screen in which they play and publish contents.
class ProductionAppUI final : public Component {
public:
    void OnContenTesterClick();
    void OnContentEditClick();
    void OnCloseButtonClick();
    void OnOptionSelected(int toolType); // lists the records of this type

    void OnIdEdit(); // enables the buttons that can do something with the typed id
    void LoadTool(Ref<InputField> id);
    void CreateNew(Ref<InputField> id);
    void Duplicate(Ref<InputField> id);

    void OnSave(const ToolsRecord& record);
    void OnEditorQuit(); // called when the author leaves the editor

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
    bool CanBegin(const std::string& id) const; // if not, tells the author why

    Needed<Object> mainUI, contentEditorUI;
    Needed<Text> versionTxt;
    Needed<InputFieldPopup> inputFieldPopup;
    Needed<DropDown> _dropdown;
    Needed<Text> _kind;
    std::vector<std::string> _kinds; // for each ToolType, what authors call its records, such as "Picture books"
    Needed<InputField> _id;
    Needed<Button> _open, _duplicate, _new;
    Needed<RecordList> _records;
    std::vector<Ref<Object>> _editors; // one for each ToolType
    ToolType selectedType{};
    Ref<AbstractTool> _editor;
    std::shared_ptr<UnsavedWork> _work; // the author's changes in the open editor
    Ref<Job> _offering;

    DESCRIBE(ProductionAppUI, Component, mainUI, contentEditorUI, versionTxt, inputFieldPopup, _dropdown, _kind, _kinds,
             _id, _open, _duplicate, _new, _records, _editors, OnContenTesterClick, OnContentEditClick,
             OnCloseButtonClick, OnOptionSelected, OnIdEdit, LoadTool, CreateNew, Duplicate)
};
