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
    Event<> _initializationEvent; // raised once all of this is ready
    Event<int> _onDownloadableCountUpdate;
    Event<int> _onDownloadedCountUpdate;
    virtual void Initialize(Component& context) = 0; // a component that lives for the whole run

    /// Updates everything if one of these contents is unknown, as the school may have published it since the app
    /// started. Then calls `learned`, even if the update has failed. Asks the school about each content only once.
    virtual void LearnAbout(const std::vector<std::string>& contentIds, Action learned) = 0;

    virtual std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)> test) = 0;
    virtual std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>& contentIds) = 0;
    /// Returns the service's own record, so changing it changes it for all other code, too. To play content, copy it.
    virtual ContentMetadata* GetContentMetadata(std::string_view contentId) = 0;
    ContentMetadata* GetContentMetadata(const char* contentId)
    {
        return GetContentMetadata(std::string_view(contentId));
    }
    virtual const std::vector<ContentMetadata>& _allContentList() = 0;

    /// Returns what a template needs to play this item: GetTemplateMetadata<DashInput>(item). Templates may change it.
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
    /// The same for an assessment from the assessment bank. The listener gets null if `assessment` is null or the
    /// questions can't be fetched.
    virtual void GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                                     Function<void(const AssessmentInput*)> listener) = 0;

    virtual const std::vector<std::string>& _avatars() = 0;
    virtual AudibleTextInfo GetAudible(std::string_view id) = 0;   // a placeholder for an unknown id
    virtual AudibleTextInfo GetPBAudible(std::string_view id) = 0; // for words in phonic books ("PBook…" templates)
    virtual const ActivityInstruction* GetActivityInstruction(std::string_view id) = 0;
    virtual const ActivityFeedback* GetFeedback(std::string_view id) = 0;
    virtual AssessmentQuestion GetAssessmentQuestion(std::string_view id) = 0;
    virtual const ThemeData* GetTheme(std::string_view id) = 0;
    virtual const ToolsBaseData* GetProductionToolsData(std::string_view id) = 0;
    virtual TextMap<ToolsRecord>& GetProductionToolsData() = 0; // the tools may change it
    virtual void RefreshToolsData() = 0; // reads the file into the same table again; pointers to old records stay valid

protected:
    /// Returns the inputs of all contents of this type. Their file is read at the first call, into the object that
    /// `make` creates.
    virtual TemplateInputs* Inputs(ContentType type, TemplateInputs* (*make)()) = 0;
};

IMetadataService& Metadata(); // the service that the app uses
