#include "tools/content_tester/content_tester_ui.h"
#include "backend/metadata/metadata_service_impl.h"
#include "backend/metadata/template_config.h"
#include "backend/requests/response_cache.h"
#include "content/progress/progress_handlers.h"
#include "core/extensions/done.h"
#include "core/extensions/layout.h"
#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/scene/data.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/groups.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"
#include "tools/editing/typed_values.h"
#include "tools/production/tools_store.h"
#include "tools/synchronising/s3_buckets_utility.h"
#include "tools/synchronising/sync_report.h"
#include "tools/synchronising/template_sync.h"
#include <algorithm>
#include <fmt/format.h>

namespace ContentTest {

COMPONENT(ContentTesterUI);

static Object& AddEntry(const Object& model, Object& list, std::string_view label)
{
    Object& entry = Copy(model, &list);
    entry._name = Name(Trimmed(label));
    entry.GetBelow<Text>(Hidden::Too)->SetText(label);
    entry.Show();
    return entry;
}

void ContentTesterUI::OnStart()
{
    ListTypes();
    ListFiles();
    _magicStatusPanel->SetShown(_showMagic);
    _environment->SetSilently(int(S3BucketsUtility::_fromEnvironment));
    SyncReport::_grown.Add(this, [this] { ShowReport(); });
    ShowReport();
    TellMistakes();
}

/// Reports the mistakes that were found in data files since the last call. They can be the reason why the content that
/// the author has just tried didn't start.
void ContentTesterUI::TellMistakes()
{
    static size_t told = 0;
    const std::vector<std::string>& mistakes = DataErrors();
    for (told = std::min(told, mistakes.size()); told < mistakes.size(); ++told) {
        _magicStatusPanel->Show();
        Report(mistakes[told]);
    }
}

// ---- playing ----

void ContentTesterUI::ListTypes()
{
    std::vector<Choice> names;
    for (int32_t type = 0; type <= 99; ++type) // 99 is the highest number of a template
        if (const std::string_view name = NameOfType(ContentType(type)); !name.empty())
            names.push_back({std::string(name), {}});
    const int count = int(names.size());
    _dropdown->SetChoices(std::move(names));
    // Start with the first type that has contents.
    for (int type = _chosenType; type < count && _noContents->IsShown(); ++type)
        OnOptionSelected(type);
    _dropdown->SetSilently(_chosenType);
}

void ContentTesterUI::OnOptionSelected(int chosen)
{
    _chosenType = chosen;
    const std::string& type = _dropdown->Choices().at(size_t(chosen))._text;
    ClearChildren(*_buttonsParent);
    for (const ContentMetadata& item : Metadata()._allContentList())
        if (NameOfType(item._contentType) == type)
            AddEntry(*_button, *_buttonsParent, item._id).Get<Button>()->_click.Add(this, [this, id = item._id] {
                PlayContent(id);
            });
    _noContents->SetShown(_buttonsParent->ChildCount() == 0);
}

static const ContentMetadata* FindInAnySpelling(std::string_view id)
{
    if (const ContentMetadata* exact = Metadata().GetContentMetadata(id))
        return exact;
    const auto capital = [](char letter) { return std::toupper(uint8_t(letter)); };
    for (const ContentMetadata& item : Metadata()._allContentList())
        if (std::ranges::equal(AsMeant(item._id), AsMeant(std::string(id)), {}, capital, capital))
            return &item;
    return nullptr;
}

void ContentTesterUI::PlayTyped()
{
    FetchingAgain::Begin();
    PlayContent(_typedId->Value());
}

/// Fetches the list of contents again, because the list fetched at the start lacks what has just been published.
Routine ContentTesterUI::PlayNewest(std::string typedId)
{
    QirelPromiseResolver::ClearData();
    uint32_t listening = 0;
    co_await Done([&](Action then) {
        listening = Metadata()._initializationEvent.Add(this, then);
        Metadata().Initialize(*AppLauncher::instance());
    });
    Metadata()._initializationEvent.Remove(listening);
    OnOptionSelected(_chosenType);
    if (FindInAnySpelling(typedId))
        co_return PlayContent(typedId);
    _magicStatusPanel->Show();
    if (MetadataServiceImpl::IsAlone)
        Report("the school can't be reached, and this computer has no content " + typedId);
    else if (Metadata().GetProductionToolsData().Find(TypedId(typedId)))
        Report(typedId + " is no content yet: publish ProductionToolsData, or play the content that shows it");
    else
        Report("unknown id " + typedId);
}

void ContentTesterUI::PlayContent(std::string_view typedId)
{
    if (_isBusy) {
        _magicStatusPanel->Show();
        return Report("Magic in progress!");
    }
    const ContentMetadata* found = FindInAnySpelling(Trimmed(typedId));
    if (!found) {
        if (!_lookingForNews)
            _lookingForNews = Start(PlayNewest(std::string(Trimmed(typedId))));
        return;
    }
    ContentMetadata item = *found;
    if (item._contentType == ContentType::InteractiveEbooks && item._id.starts_with("IB")) // made by the book tool
        item._contentType = ContentType::Interactive3DBooksOCRData;
    ContentPlayProgressHandler::New<TesterProgressIgnoreHandler>({._content = std::move(item),
                                                                  ._paramsForGame = {},
                                                                  ._isCompletedBefore = true,
                                                                  ._deliverableContent = {},
                                                                  ._info = {}})
        .Play();
    UIManager::DestroyUI<ContentTesterUI>();
}

// ---- the report ----

void ContentTesterUI::Report(std::string message) { SyncReport::Add(std::move(message)); }

void ContentTesterUI::ShowReport()
{
    const std::vector<std::string>& lines = SyncReport::Lines();
    for (size_t n = _magicRowParent->ChildCount(); n < lines.size(); ++n)
        AddEntry(*_magicRow, *_magicRowParent, lines[n])._name = Name("Line" + std::to_string(n));
    LayoutGroup::LayOutNow(*_magicRowParent);
    _reportScroll->SetUpright(0);
}

// ---- template files ----

Toggle& ContentTesterUI::AddToggle(Object& list, std::string_view label, bool isOn)
{
    Toggle& toggle = *AddEntry(*_toggleRow, list, label).GetBelow<Toggle>();
    toggle.SetSilently(isOn);
    return toggle;
}

void ContentTesterUI::ListFiles()
{
    for (const std::vector<std::string>* names : {&StandaloneFileNames(), &TemplateFileNames()})
        std::ranges::copy_if(*names, std::back_inserter(jsonFiles), &CustomMenuItems::CanBePublished);
    for (const std::string& name : jsonFiles) {
        const Object* authored = _authored->Find(name);
        _magicUIToggles.emplace_back(authored ? authored->GetBelow<Toggle>()
                                              : &AddToggle(*_magicUIParent, name, false));
    }
}

void ContentTesterUI::ChooseFiles()
{
    _cacheClearUIPanel->Hide();
    _magicUIPanel->Show();
}

void ContentTesterUI::SelectAll(bool isOn)
{
    for (const Ref<Toggle>& toggle : _magicUIToggles)
        toggle->Set(isOn);
}

void ContentTesterUI::Magic()
{
    Log("Magic() ***");
    CustomMenuItems::FileNames chosen;
    for (size_t n = 0; n < jsonFiles.size(); ++n)
        if (_magicUIToggles[n]->Value())
            chosen.push_back(jsonFiles[n]);
    if (chosen.empty())
        return Log("Nothing is selected!!");
    _showMagic = true;
    _magicUIPanel->Hide();
    _magicStatusPanel->Show();
    if (std::exchange(_isBusy, true))
        return;

    if (std::ranges::count(chosen, EnumName(STANDALONE_METAFILES::ProductionToolsData)))
        for (const std::string& id : ToolsStore::UnpostedIds())
            Report(id + " is not posted, so children won't get its last changes: open and save it again");

    static uint32_t listening;
    listening = CustomMenuItems::_downloadCompleteListener.Add(AppLauncher::instance(), [] {
        CustomMenuItems::_downloadCompleteListener.Remove(listening);
        _isBusy = false;
        ToolsStore::Reload();
        Report("Upload Magic complete!");
    });
    CustomMenuItems::_filters = std::move(chosen);
    CustomMenuItems::DownloadJsons();
}

void ContentTesterUI::CloseMagic()
{
    _showMagic = false;
    _magicStatusPanel->Hide();
    _magicUIPanel->Hide();
}

void ContentTesterUI::SaveToFile() { QirelUtility::ShowOneButtonPopup("If you need this feature, let me know", "Ok?"); }

// ---- the storage's cache ----

void ContentTesterUI::InitializeClearCacheUI()
{
    _magicUIPanel->Hide();
    _cacheClearUIPanel->Show();
    ClearChildren(*_directoryTogglesParent);
    _directoriesToggles.clear();
    for (S3Directory& directory : S3BucketsUtility::_s3Directories) {
        Toggle& toggle = AddToggle(*_directoryTogglesParent, directory._label, directory._shouldMigrate);
        toggle._changed.Add(this, [&directory](bool isOn) { directory._shouldMigrate = isOn; });
        _directoriesToggles.emplace_back(&toggle);
    }
}

void ContentTesterUI::SelectAllDirectories(bool isOn)
{
    for (const Ref<Toggle>& toggle : _directoriesToggles)
        toggle->Set(isOn);
}

void ContentTesterUI::OnEnvironmentChange(int chosen)
{
    S3BucketsUtility::_fromEnvironment = S3BucketsUtility::Environment(chosen);
}

void ContentTesterUI::OnClearButtonClick()
{
    _magicStatusPanel->Show();
    if (!S3BucketsUtility::IsThereAnyDirectorySelected())
        return Report("[ERROR] no directory selected ...");
    S3BucketsUtility::_clearCacheFlag = true;
    Report("Clearing cache on " + S3BucketsUtility::BucketName(S3BucketsUtility::_fromEnvironment) + " ...... ");
    for (const std::string& path : S3BucketsUtility::SelectedCachePaths())
        Report(path);
    Http::Send(nullptr, S3BucketsUtility::GetClearCacheRequest(), [](HttpAnswer& answer) {
        Report(answer.IsGood() ? "[ClearCache] done successfully :::: "
                               : "[ClearCache] call failed due to the error :::" + answer._error);
    });
}

}
