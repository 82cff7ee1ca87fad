#pragma once
#include "backend/metadata/template_config.h"
#include "backend/metadata/tools_data.h"
#include "backend/requests/response_cache.h"
#include "backend/services/metadata_service.h"
#include "core/vocabulary/theme_data.h"
#include <list>
#include <map>
#include <memory>
#include <set>
#include <unordered_map>

/// When the app starts, this class updates the files that describe content. From then on, its functions look things up
/// in these files.
class MetadataServiceImpl final : public IMetadataService, public std::enable_shared_from_this<MetadataServiceImpl> {
public:
    using TemplateConfig = ::TemplateConfig;
    using STANDALONE_METAFILES = ::STANDALONE_METAFILES;

    /// The authoring tools set this to true, as they also work without the school. If the school can't be reached, they
    /// use the lists of contents from the last run, or those that are packed with the app.
    static inline bool CanStartAlone = false;
    static inline bool IsAlone = false; // true if a tool has started although the school couldn't be reached

    // metadata_service_impl.cpp
    void Initialize(Component& context) override;
    void LearnAbout(const std::vector<std::string>& contentIds, Action learned) override;

    // lookups.cpp
    using IMetadataService::GetContentMetadata;
    using IMetadataService::GetTemplateMetadata;
    std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)> test) override;
    std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>& contentIds) override;
    ContentMetadata* GetContentMetadata(std::string_view contentId) override;
    const std::vector<ContentMetadata>& _allContentList() override;
    void GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                             Function<void(const AssessmentInput*)> listener) override;
    const std::vector<std::string>& _avatars() override { return _avatarUrls; }
    AudibleTextInfo GetAudible(std::string_view id) override;
    AudibleTextInfo GetPBAudible(std::string_view id) override;
    const ActivityInstruction* GetActivityInstruction(std::string_view id) override;
    const ActivityFeedback* GetFeedback(std::string_view id) override;
    AssessmentQuestion GetAssessmentQuestion(std::string_view id) override;
    const ThemeData* GetTheme(std::string_view id) override;
    const ToolsBaseData* GetProductionToolsData(std::string_view id) override;
    TextMap<ToolsRecord>& GetProductionToolsData() override;
    void RefreshToolsData() override;

protected:
    TemplateInputs* Inputs(ContentType type, TemplateInputs* (*make)()) override;

private:
    enum MetadataDownloadStatus { ContentDownloadStatus = 2, TemplatesDataDownloadStatus = 4, Ready = 6 };
    void CheckAndProceed(MetadataDownloadStatus done);
    struct Answers {
        Action _ok;
        Action _leave;
    };
    void Complain(const char* messageKey, Answers answers);
    void GoOnAlone();

    // metadata_service_impl.cpp: fetches the lists that the school's web API provides
    void HandleAvatars();
    void HandleContent();
    void ContentHasCome();
    void ReadContentMetadata();
    void FetchNewContents(std::vector<Action> learned);
    template <class T>
    void DownloadMetadataFromServer(const char* file, RequestFor<T> (*request)(), void (MetadataServiceImpl::*next)());

    // template_data.cpp: fetches files from the school's storage
    Routine DownloadTemplatesMetadata();
    Routine GetRemoteFileAndSave(std::string name);
    Answer<std::string> GetRemoteFileContents(std::string name); // empty if the file can't be fetched
    void GoOnWithLocalFiles();
    void ReportDownloadSuccess();
    Routine FetchNews();
    bool Replace(const std::string& name, const std::string& text);
    void SetTotalDownloadables(int count);

    Ref<Component> _context;
    std::vector<Answers> _complaints;
    std::set<std::string, std::less<>> _askedAbout; // contents that LearnAbout has asked the school about
    std::vector<Action> _learners;                  // actions passed to LearnAbout that haven't been called yet
    int metadataDownloadStatus = 0;
    int _downloadablesCount = 0, _downloadCount = 0;
    TemplateConfig _remoteConfig;
    bool _isAllStored = true;

    std::vector<std::string> _avatarUrls;
    std::list<std::vector<ContentMetadata>> _contentsMetadata; // the newest list is last; older ones may be in use
    std::unordered_map<std::string_view, ContentMetadata*> _contentMetadataMap;
    std::map<ContentType, std::unique_ptr<TemplateInputs>> _templateCache;
    std::vector<std::unique_ptr<TemplateInputs>> _formerInputs; // running content may still read these

    /// The records of one file, by id. Null until they are first needed.
    template <class T>
    using Table = std::unique_ptr<TextMap<T>>;
    Table<AudibleTextInfo> _audibles, _pbAudibles;
    Table<ActivityInstruction> _activityInstructions;
    Table<ActivityFeedback> _feedbacks;
    Table<AssessmentQuestion> _assessmentQuestions;
    Table<ThemeData> _themes;
    Table<ToolsRecord> _productionToolsData;
    std::list<TextMap<ToolsRecord>> _formerToolsData; // kept because a page or an editor may still show their records
};
