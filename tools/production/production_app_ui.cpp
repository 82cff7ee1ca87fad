#include "tools/production/production_app_ui.h"
#include "backend/services/metadata_service.h"
#include "core/extensions/layout.h"
#include "core/extensions/strings.h"
#include "core/settings/app_version.h"
#include "engine/scene/scenes.h"
#include "engine/storage/json.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/drop_down.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include "tools/editing/abstract_tool.h"
#include "tools/editing/input_field_popup.h"
#include "tools/editing/questions.h"
#include "tools/editing/typed_values.h"
#include "tools/production/record_list.h"
#include "tools/production/saves.h"
#include "tools/production/unsaved_work.h"
#include <algorithm>
#include <fmt/format.h>
#include <utility>

COMPONENT(ProductionAppUI);

/// The record that opens for this id: the one being saved, if any, else the stored one.
static const ToolsRecord* RecordOf(std::string_view id)
{
    if (const UnsavedWork* work = Saves::Latest(id))
        return &work->Record();
    const auto& records = Metadata().GetProductionToolsData();
    if (const ToolsRecord* record = records.Find(id))
        return *record ? record : nullptr;
    const std::string name = AsMeant(std::string(id));
    for (const auto& entry : records) // older ids may hold invisible characters
        if (AsMeant(entry._key) == name)
            return RecordOf(entry._key);
    return nullptr;
}

/// Returns the record whose id the author has typed. A new record's id is put in capitals, but a duplicate's id stays
/// as it was typed. So this function tries both spellings.
static const ToolsRecord* TypedRecord(const InputField& id)
{
    const ToolsRecord* exact = RecordOf(Trimmed(id.Value()));
    return exact ? exact : RecordOf(TypedId(id.Value()));
}

// ---- the start panel and the list of records ----

void ProductionAppUI::OnStart()
{
    versionTxt->SetText("v" + AppVersion::instance()->_version);
    UIManager::LoadUI<LoadingUI>(true);
    AppLauncher::instance()->WhenDataReady(this, [this] { OnPlayerReady(); });
    constexpr float BetweenKeeping = 10;
    Every(BetweenKeeping, [this] { KeepWork(); });
    _records->_chosen.Add(this, [this](const std::string& id) { OpenStored(RecordOf(id)); });
    Saves::_renamed.Add(this, [this](const UnsavedWork& work) {
        if (!_work || !_work->IsSameWorkAs(work))
            return;
        _work->Rename(work.Id());
        _editor->Rename(work.Id());
    });
    Saves::_stored.Add(this, [this] { ListIds(); });
    Saves::_refused.Add(this, [this](std::shared_ptr<UnsavedWork> work) { TakeBack(std::move(work)); });
}

void ProductionAppUI::OnPlayerReady()
{
    UIManager::DestroyUI<LoadingUI>();
    UIManager::DestroyUI<SplashUI>();
    OnCloseButtonClick();
    std::string kept = ToolsStore::KeepIfBroken();
    if (kept.empty())
        kept = ToolsStore::SetWaitingAsideIfBroken();
    ToolsStore::Reload();
    for (int type = 0; !EnumName(ToolType(type)).empty(); ++type)
        _dropdown->AddChoice(EnumName(ToolType(type)));
    OnOptionSelected(0);
    if (!kept.empty())
        QirelUtility::ShowOneButtonPopup("The records can't be read. They are kept in " + kept, "Ok", nullptr, "Error");
    OfferUnsavedWork();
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
    _kind->SetText(_kinds.at(size_t(toolType)));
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
    _records->List(selectedType);
}

// ---- opening an editor ----

template <class Source>
void ProductionAppUI::OpenEditor(const Source& recordOrNewId, ToolType type, ToolsStore::Versions builtOn)
{
    if (size_t(type) >= _editors.size() || !_editors[size_t(type)])
        return LogError("there is no editor for the tool type {}", int(type));
    _editor = Copy(*_editors[size_t(type)], nullptr).template Get<AbstractTool>();
    _editor->Load(recordOrNewId, While(this, [this](const ToolsRecord& record) { OnSave(record); }),
                  While(this, [this] { OnEditorQuit(); }));
    _editor->_hasChanged = [this] { return HasToBeSaved(); };
    _work = std::make_shared<UnsavedWork>(_editor->Edited(), std::move(builtOn));
    Saves::_idInHand = _work->Id();
    mainUI->Hide();
    contentEditorUI->Hide();
}

/// Opens a record in the editor for its type, even if the screen lists the records of another type.
void ProductionAppUI::OpenStored(const ToolsRecord* record)
{
    if (!record)
        return;
    Log("{}", ToJson(*record, {._compact = true}));
    const UnsavedWork* saving = Saves::Latest((*record)->id);
    ToolsStore::Versions builtOn = saving ? saving->BuiltOn() : ToolsStore::VersionsOf(*record);
    if (saving)
        builtOn.push_back(*record);
    OpenEditor(*record, (*record)->toolType, std::move(builtOn));
    if (saving)
        _work->_mayReplace = saving->_mayReplace;
}

void ProductionAppUI::LoadTool(Ref<InputField> id) { OpenStored(TypedRecord(*id)); }

bool ProductionAppUI::CanBegin(const std::string& id) const
{
    const ToolsRecord* taken = RecordOf(id);
    if (ToolsStore::IsPossibleId(id) && !taken)
        return true;
    const std::string fault =
        taken ? fmt::format("{} is there already, under \"{}\".", id, _kinds.at(size_t((*taken)->toolType)))
              : "An id can't begin with \"$\".";
    QirelUtility::ShowOneButtonPopup(fault + " Choose another id.", "Ok", nullptr, "Error");
    return false;
}

/// What a new record is built on: a record with nothing but its id.
static ToolsStore::Versions BareRecord(const std::string& id)
{
    ToolsBaseData bare;
    bare.id = id;
    return {bare};
}

void ProductionAppUI::CreateNew(Ref<InputField> id)
{
    if (const std::string newId = TypedId(id->Value()); !newId.empty() && CanBegin(newId))
        OpenEditor(std::string_view(newId), selectedType, BareRecord(newId));
}

void ProductionAppUI::Duplicate(Ref<InputField> id)
{
    const ToolsRecord* record = TypedRecord(*id);
    if (!record)
        return;
    inputFieldPopup->Field().SetSilently("");
    inputFieldPopup->Show();
    inputFieldPopup->OnApply = While(this, [this, copy = *record](std::string_view newContentId) {
        copy->id = AsMeant(std::string(newContentId));
        if (copy->id.empty() || !CanBegin(copy->id))
            return;
        OpenEditor(copy, copy->toolType, BareRecord(copy->id));
        _work->MarkAsChanged();
    });
}

// ---- what isn't saved ----

void ProductionAppUI::KeepWork()
{
    if (_work)
        _work->Follow(_editor->Draft());
}

/// Many fields report their text only when they lose the focus.
static void TakeWhatIsTyped()
{
    const Ref<InputField> field = InputField::Focused();
    if (!field)
        return;
    field->Leave();
    if (field)
        field->Focus();
}

void ProductionAppUI::OnQuit()
{
    TakeWhatIsTyped();
    KeepWork();
}

void ProductionAppUI::OnLateFrame()
{
    const bool isAsked = Input::IsDown(Key::Command) && Input::WentDown(Key('S'));
    if (isAsked && _work && !UIManager::IsShowingUI<ScreenBase>())
        SaveAndGoOn();
}

/// Also true for a record that the school hasn't taken yet: only another save can post it.
bool ProductionAppUI::HasToBeSaved()
{
    const bool isUnposted = !Saves::AreUnderWay() && std::ranges::count(ToolsStore::UnpostedIds(), _work->Id()) > 0;
    return isUnposted || _work->HasChanged(_editor->Edited());
}

void ProductionAppUI::SaveAndGoOn()
{
    TakeWhatIsTyped();
    if (!_editor->CanBeSaved() || (!_work->WasNeverSaved() && !HasToBeSaved()))
        return;
    _work->Keep(_editor->Edited());
    _work->_goesOn = true;
    Saves::Add(std::exchange(_work, _work->Next()));
}

void ProductionAppUI::OfferUnsavedWork()
{
    if (!_offering)
        _offering = Start(OfferEach());
}

Routine ProductionAppUI::OfferEach()
{
    while (!_work) {
        const std::shared_ptr<UnsavedWork> work = UnsavedWork::LeftBehind();
        if (!work)
            co_return;
        if (co_await Questions::Agreed(
                {work->Id() + " isn't saved yet. Open it?", "Open", "Discard", "Unsaved work", false}))
            co_return GoOnWith(work);
        work->Forget();
    }
}

void ProductionAppUI::GoOnWith(std::shared_ptr<UnsavedWork> work)
{
    if (_work) // an editor was opened meanwhile
        return;
    const ToolType type = work->Record()->toolType;
    _dropdown->Set(int(type));
    OpenEditor(work->Record(), type);
    _work = std::move(work);
}

/// Reopens work that was refused. If another record is open, the work stays in its file and is offered when that editor
/// is left.
void ProductionAppUI::TakeBack(std::shared_ptr<UnsavedWork> work)
{
    const ToolsRecord theirs = std::exchange(work->_theirs, {});
    if (_work && _work->Id() != work->Id())
        return;
    if (_work) { // the open editor has all these changes already
        _work->MarkAsChanged();
        work->Forget();
    } else
        GoOnWith(std::move(work));
    if (theirs)
        Start(OfferTheirs(theirs));
}

/// Offers to open the other author's version. Otherwise this author could only see that version after somebody has
/// published the records.
Routine ProductionAppUI::OfferTheirs(ToolsRecord theirs)
{
    const std::string id = theirs->id;
    const bool isWanted =
        co_await Questions::Agreed({id + ": look at theirs? Yours is kept, and offered again when you leave it.",
                                    "Open theirs", "Stay", "Their work"});
    if (!isWanted || !_work || _work->Id() != id)
        co_return;
    if (!_work->Keep(_editor->Draft()) || !ToolsStore::TakeTheirs(id, theirs))
        co_return co_await Questions::Tell("Yours can't be kept, so it stays open.", "Error");
    _work = nullptr;
    _editor->Destroy();
    Metadata().RefreshToolsData();
    ListIds();
    OpenStored(&theirs);
}

// ---- when an editor is left ----

void ProductionAppUI::OnEditorQuit()
{
    std::exchange(_work, nullptr)->Forget();
    contentEditorUI->Show();
    ToolsStore::Reload();
    OfferUnsavedWork();
}

void ProductionAppUI::OnSave(const ToolsRecord& record)
{
    _work->Keep(record);
    _work->_goesOn = false; // may still be true from a save that was refused
    Saves::Add(std::exchange(_work, nullptr));
    contentEditorUI->Show();
    OfferUnsavedWork();
}
