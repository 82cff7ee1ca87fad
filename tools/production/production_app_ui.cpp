#include "tools/production/production_app_ui.h"
#include "backend/services/metadata_service.h"
#include "core/extensions/layout.h"
#include "core/extensions/strings.h"
#include "engine/scene/scenes.h"
#include "engine/storage/json.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/lists/drop_down.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "shell/settings/app_version.h"
#include "tools/editing/abstract_tool.h"
#include "tools/editing/input_field_popup.h"
#include "tools/editing/typed_values.h"
#include "tools/production/tools_store.h"
#include "tools/production/unsaved_work.h"
#include "tools/service/custom_menu_items.h"
#include <algorithm>
#include <utility>

COMPONENT(ProductionAppUI);

static const ToolsRecord* RecordOf(std::string_view id)
{
    const ToolsRecord* record = Metadata().GetProductionToolsData().Find(id);
    return record && *record ? record : nullptr;
}

/// New ids are in capitals. That of a duplicate is as it was typed.
static const ToolsRecord* TypedRecord(const InputField& id)
{
    const ToolsRecord* exact = RecordOf(Trimmed(id.Value()));
    return exact ? exact : RecordOf(TypedId(id.Value()));
}

// ---- the two panels ----

void ProductionAppUI::OnStart()
{
    versionTxt->SetText("v" + AppVersion::instance()->_version);
    UIManager::LoadUI<LoadingUI>(true);
    AppLauncher::instance()->WhenDataReady(this, [this] { OnPlayerReady(); });
    constexpr float BetweenKeeping = 10;
    Every(BetweenKeeping, [this] { KeepWork(); });
}

void ProductionAppUI::OnPlayerReady()
{
    UIManager::DestroyUI<LoadingUI>();
    UIManager::DestroyUI<SplashUI>();
    OnCloseButtonClick();
    const std::string kept = ToolsStore::KeepIfBroken();
    ToolsStore::Reload();
    for (int type = 0; !EnumName(ToolType(type)).empty(); ++type)
        _dropdown->AddChoice(EnumName(ToolType(type)));
    OnOptionSelected(0);
    if (kept.empty())
        OfferUnsavedWork();
    else
        QirelUtility::ShowOneButtonPopup("The records can't be read. They are kept in " + kept, "Ok", nullptr, "Error");
}

void ProductionAppUI::OnContenTesterClick() { Scenes::Load("ContentTester"); }

void ProductionAppUI::OnContentEditClick()
{
    mainUI->Hide();
    contentEditorUI->Show();
}

void ProductionAppUI::OnCloseButtonClick()
{
    contentEditorUI->Hide();
    mainUI->Show();
}

void ProductionAppUI::OnOptionSelected(int toolType)
{
    selectedType = ToolType(toolType);
    ListIds();
}

void ProductionAppUI::OnIdEdit()
{
    _open->SetUsable(TypedRecord(*_id));
    _duplicate->SetUsable(TypedRecord(*_id));
    _new->SetUsable(!TypedId(_id->Value()).empty());
}

void ProductionAppUI::ListIds()
{
    OnIdEdit();
    ClearChildren(*_buttonsParent);
    const std::vector<std::string> unposted = ToolsStore::UnpostedIds();
    for (const auto& [id, record] : Metadata().GetProductionToolsData()) {
        if (!record || record->toolType != selectedType)
            continue;
        Object& button = Copy(*_idButton, _buttonsParent.Get());
        button._name = Name(id);
        button.Show();
        button.GetBelow<Text>()->SetText(std::ranges::count(unposted, id) ? id + " (not posted)" : id);
        const Action open = [this, id] { // as it is spelt: that of a duplicate may have small letters
            if (const ToolsRecord* listed = RecordOf(id))
                OpenEditor(*listed);
        };
        button.Get<Button>()->_click.Add(this, open);
    }
}

// ---- opening an editor ----

/// A record opens in the editor that made it, whichever kind is listed.
template <class Source>
void ProductionAppUI::OpenEditor(const Source& recordOrNewId, std::shared_ptr<UnsavedWork> work)
{
    auto type = size_t(selectedType);
    bool isNew = true;
    if constexpr (std::is_same_v<Source, ToolsRecord>) {
        Log("{}", ToJson(recordOrNewId, {._compact = true}));
        type = size_t(recordOrNewId->toolType);
        isNew = &recordOrNewId != RecordOf(recordOrNewId->id); // a duplicate
    }
    if (type >= _editors.size() || !_editors[type])
        return LogError("there is no editor for the tool type {}", type);
    _editor = Copy(*_editors[type], nullptr).template Get<AbstractTool>();
    _editor->Load(recordOrNewId, While(this, [this, isNew](const ToolsRecord& record) { OnSave(record, isNew); }),
                  While(this, [this] { OnEditorQuit(); }));
    _work = work ? std::move(work) : std::make_shared<UnsavedWork>(_editor->Edited());
    mainUI->Hide();
    contentEditorUI->Hide();
}

void ProductionAppUI::LoadTool(Ref<InputField> id)
{
    if (const ToolsRecord* record = TypedRecord(*id))
        OpenEditor(*record);
}

void ProductionAppUI::CreateNew(Ref<InputField> id)
{
    if (const std::string newId = TypedId(id->Value()); !newId.empty())
        OpenEditor(std::string_view(newId));
}

void ProductionAppUI::Duplicate(Ref<InputField> id)
{
    const ToolsRecord* record = TypedRecord(*id);
    if (!record)
        return;
    inputFieldPopup->Field().SetSilently("");
    inputFieldPopup->Show();
    inputFieldPopup->OnApply = While(this, [this, copy = *record](std::string_view newContentId) {
        copy->id = newContentId;
        if (!Trimmed(newContentId).empty())
            OpenEditor(copy);
    });
}

// ---- what isn't saved ----

void ProductionAppUI::KeepWork()
{
    if (_editor)
        _work->Follow(_editor->Edited());
}

void ProductionAppUI::OfferUnsavedWork()
{
    const std::shared_ptr<UnsavedWork> work = UnsavedWork::LeftBehind();
    if (!work)
        return;
    const Action open = [this, work] {
        _dropdown->Set(int(work->Record()->toolType));
        OpenEditor(work->Record(), work);
    };
    const Action drop = [this, work] {
        work->Forget();
        OfferUnsavedWork();
    };
    QirelUtility::ToolsTwoButtonPopup("The tools were closed before " + work->Record()->id + " was saved. Open it?",
                                      "Open", While(this, open), "Discard", While(this, drop), "Unsaved work");
}

// ---- when an editor is left ----

void ProductionAppUI::OnEditorQuit()
{
    _work->Forget();
    contentEditorUI->Show();
    ToolsStore::Reload();
}

/// The work stays where it is kept, and is offered at the next start.
static void ComplainAboutStore(const std::string& keptIn)
{
    QirelUtility::ShowOneButtonPopup(keptIn.empty() ? "The records can't be read or written. Your work was not saved."
                                                    : "The records can't be read or written. Your work is in " + keptIn,
                                     "Ok", nullptr, "Error");
}

/// What is left of a save belongs to the launcher: the author may go on to the tester while the service thinks.
void ProductionAppUI::OnSave(const ToolsRecord& record, bool isNew)
{
    const std::shared_ptr<UnsavedWork> work = std::exchange(_work, nullptr);
    const std::string keptIn = work->Keep(record) ? work->Path() : "";
    contentEditorUI->Show();
    if (!ToolsStore::IsReadable())
        return ComplainAboutStore(keptIn);

    const Action save = [screen = Ref<ProductionAppUI>(this), record, work, keptIn] {
        if (!ToolsStore::Put(record))
            return ComplainAboutStore(keptIn);
        work->Forget();
        Metadata().RefreshToolsData();
        if (screen)
            screen->ListIds();
        PostDataToLCMS(record, screen);
    };
    const auto ask = [save, isNew, work, id = record->id](const std::vector<std::string>* ids) {
        const bool isAtService = ids && std::ranges::count(*ids, id);
        if (!isAtService && !(isNew && RecordOf(id))) // that one may not be posted yet
            return save();
        QirelUtility::ShowTwoButtonsPopup(
            "ID already exists! Overwrite it?", "YES", save, "No", [work] { work->Forget(); }, "KEY_OOPS");
    };
    _saving = AppLauncher::instance()->Start(CustomMenuItems::GetToolsIds(ask));
}

void ProductionAppUI::PostDataToLCMS(const ToolsRecord& record, Ref<ProductionAppUI> screen)
{
    const auto tell = [record, screen](bool isPosted) {
        if (isPosted)
            ToolsStore::MarkPosted(record);
        if (screen)
            screen->ListIds();
        QirelUtility::ShowOneButtonPopup(isPosted ? "DataPostedToGoogleSheets" : "ErrorInPostingDataToGoogleSheet",
                                         "Ok", nullptr, isPosted ? "Success" : "Error");
    };
    const Ref<Job> posting =
        AppLauncher::instance()->Start(CustomMenuItems::PostDataToLCMSDb(ToolsStore::PostedBody(record), tell));
    if (screen)
        screen->_saving = posting;
}
