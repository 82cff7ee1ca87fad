#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include <memory>

namespace engine {
class Button;
class DropDown;
class InputField;
class Text;
}
class AbstractTool;
class InputFieldPopup;
class UnsavedWork;

/// Where an author begins: the way to the content tester, and the records of each tool to open, make and duplicate.
/// It stores and posts what an editor hands back.
class ProductionAppUI final : public Component {
public:
    void OnContenTesterClick();
    void OnContentEditClick();
    void OnCloseButtonClick();
    void OnOptionSelected(int toolType); // lists its ids

    void OnIdEdit(); // its buttons can be used if they would do something
    void LoadTool(Ref<InputField> id);
    void CreateNew(Ref<InputField> id);
    void Duplicate(Ref<InputField> id);

    void OnSave(const ToolsRecord& record, bool isNew);
    void OnEditorQuit(); // OnQuit is the app's end

private:
    void OnStart() override;
    void OnLateFrame() override { _savingSign->SetShown(bool(_saving)); }
    void OnQuit() override { KeepWork(); }
    void OnPlayerReady();
    void ListIds();
    static void PostDataToLCMS(const ToolsRecord& record, Ref<ProductionAppUI> screen);
    template <class Source>
    void OpenEditor(const Source& recordOrNewId, std::shared_ptr<UnsavedWork> work = nullptr);
    void OfferUnsavedWork();
    void KeepWork();

    Ref<Object> mainUI, contentEditorUI;
    Ref<Text> versionTxt;
    Ref<InputFieldPopup> inputFieldPopup;
    Ref<DropDown> _dropdown;
    Ref<Object> _savingSign;
    Ref<InputField> _id;
    Ref<Button> _open, _duplicate, _new;
    Ref<Object> _idButton, _buttonsParent;
    std::vector<Ref<Object>> _editors; // by ToolType
    ToolType selectedType{};
    Ref<AbstractTool> _editor;          // the open one
    std::shared_ptr<UnsavedWork> _work; // in it
    Ref<Job> _saving;                   // while the service is asked

    DESCRIBE(ProductionAppUI, Component, mainUI, contentEditorUI, versionTxt, inputFieldPopup, _dropdown, _savingSign,
             _id, _open, _duplicate, _new, _idButton, _buttonsParent, _editors, OnContenTesterClick, OnContentEditClick,
             OnCloseButtonClick, OnOptionSelected, OnIdEdit, LoadTool, CreateNew, Duplicate)
};
