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

/// Everything that is known about content: what exists, the inputs of templates, words, instructions, themes. Pointers
/// stay valid for the whole run, unless said otherwise; null means that there is no such thing.
class IMetadataService {
public:
    virtual ~IMetadataService() = default;
    Event<> _initializationEvent; // raised once all of this is ready
    Event<int> _onDownloadableCountUpdate;
    Event<int> _onDownloadedCountUpdate;
    virtual void Initialize(Component& context) = 0; // a component that lives for the whole run

    /// Updates everything if one of these contents is unknown, as the school may have published it since the app
    /// started; then calls `learned`. It fails silently, and asks about each content only once.
    virtual void LearnAbout(const std::vector<std::string>& contentIds, Action learned) = 0;

    virtual std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)> test) = 0;
    virtual std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>& contentIds) = 0;
    /// The service's own record: a change to it stays, for everybody. To play content, take a copy.
    virtual ContentMetadata* GetContentMetadata(std::string_view contentId) = 0;
    ContentMetadata* GetContentMetadata(const char* contentId)
    {
        return GetContentMetadata(std::string_view(contentId));
    }
    virtual const std::vector<ContentMetadata>& _allContentList() = 0;

    /// The input of a template: GetTemplateMetadata<DashInput>(item). Templates may write into it.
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
    /// For an assessment from the assessment bank. The listener gets null if there is none or its questions can't be
    /// fetched.
    virtual void GetTemplateMetadata(const BackendResponse::Assessment* assessment,
                                     Function<void(const AssessmentInput*)> listener) = 0;

    virtual const std::vector<std::string>& _avatars() = 0;
    virtual AudibleTextInfo GetAudible(std::string_view id) = 0; // a placeholder for an unknown id
    virtual AudibleTextInfo GetPBAudible(std::string_view id) = 0;
    virtual const ActivityInstruction* GetActivityInstruction(std::string_view id) = 0;
    virtual const ActivityFeedback* GetFeedback(std::string_view id) = 0;
    virtual AssessmentQuestion GetAssessmentQuestion(std::string_view id) = 0;
    virtual const ThemeData* GetTheme(std::string_view id) = 0;
    virtual const ToolsBaseData* GetProductionToolsData(std::string_view id) = 0;
    virtual TextMap<ToolsRecord>& GetProductionToolsData() = 0; // the tools may write into it
    virtual void RefreshToolsData() = 0; // reads the file again into the same table; old records stay readable

protected:
    /// The inputs in the file of this type. The file is read when it is first needed, into the table that `make`
    /// creates.
    virtual TemplateInputs* Inputs(ContentType type, TemplateInputs* (*make)()) = 0;
};

IMetadataService& Metadata(); // the service that the app uses
