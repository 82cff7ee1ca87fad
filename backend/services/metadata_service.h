#pragma once
#include "backend/services/template_inputs.h"
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/core.h"
#include "engine/storage/one_of.h"

namespace BackendResponse {
struct Assessment;
}
struct ThemeData;
struct ToolsBaseData;
struct StaticPageData;
struct InteractiveEbooksEditorData;
using ToolsRecord = engine::OneOf<ToolsBaseData, ToolsBaseData, StaticPageData, InteractiveEbooksEditorData>;

/// Everything that the app knows about content: which contents exist, the inputs of templates, words, instructions and
/// themes. Functions that return a pointer return null for an unknown id. Pointers stay valid for as long as the app
/// runs.
class IMetadataService {
public:
    virtual ~IMetadataService() = default;
    Event<> _initializationEvent; // raised when the work that Initialize() starts is done
    Event<int> _onDownloadableCountUpdate;
    Event<int> _onDownloadedCountUpdate;
    virtual void Initialize(Component& context) = 0; // `context` must exist until the app ends

    /// If the app doesn't know all of these contents yet, fetches the school's latest data about content. Calls
    /// `learned` only when new data has arrived, so that the caller can update what it shows. Each unknown id causes
    /// only one fetch, even if the school doesn't know the id either.
    virtual void LearnAbout(const std::vector<std::string>& contentIds, Action learned) = 0;

    virtual std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)> test) = 0;
    virtual std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>& contentIds) = 0;
    /// Returns the service's own record, so any change to it affects all other code. To play the content, copy the
    /// record first.
    virtual ContentMetadata* GetContentMetadata(std::string_view contentId) = 0;
    ContentMetadata* GetContentMetadata(const char* contentId)
    {
        return GetContentMetadata(std::string_view(contentId));
    }
    virtual const std::vector<ContentMetadata>& _allContentList() = 0;

    /// Returns what teachers entered for this item, such as the words of an exercise. T is the type of record that the
    /// item's template uses: GetTemplateMetadata<DashInput>(item). All callers get the same record, so don't change it.
    template <class T>
    T* GetTemplateMetadata(const ContentMetadata& item)
    {
        TemplateInputs* inputs = Inputs(item._contentType, []() -> TemplateInputs* { return new TemplateInputsOf<T>; });
        return inputs && &inputs->_record == &KindOf<T> ? static_cast<T*>(inputs->Find(item._id)) : nullptr;
    }
    template <class T>
    T* GetTemplateMetadata(std::string_view contentId)
    {
        const ContentMetadata* item = GetContentMetadata(contentId);
        return item ? GetTemplateMetadata<T>(*item) : nullptr;
    }
    /// Fetches the questions of an assessment that the child has chosen from the assessment bank. The listener gets
    /// null if `assessment` is null or the questions can't be fetched.
    virtual void GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                                     Function<void(const AssessmentInput*)> listener) = 0;

    virtual const std::vector<std::string>& _avatars() = 0;
    virtual AudibleTextInfo GetAudible(std::string_view id) = 0;   // returns a placeholder for an unknown id
    virtual AudibleTextInfo GetPBAudible(std::string_view id) = 0; // for words in phonic books ("PBook…" templates)
    virtual const ActivityInstruction* GetActivityInstruction(std::string_view id) = 0;
    virtual const ActivityFeedback* GetFeedback(std::string_view id) = 0;
    virtual AssessmentQuestion GetAssessmentQuestion(std::string_view id) = 0;
    virtual const ThemeData* GetTheme(std::string_view id) = 0;
    virtual const ToolsBaseData* GetProductionToolsData(std::string_view id) = 0;
    /// Returns all records that were made with the authoring tools. The tools may change this table.
    virtual TextMap<ToolsRecord>& GetProductionToolsData() = 0;
    /// Reads the records of the authoring tools from their file again. Pointers to the old records stay valid.
    virtual void RefreshToolsData() = 0;

protected:
    /// Returns the inputs of all contents of this type. Their file is read at the first call, into the object that
    /// `make` creates.
    virtual TemplateInputs* Inputs(ContentType type, TemplateInputs* (*make)()) = 0;
};

IMetadataService& Metadata(); // the service that the app uses
