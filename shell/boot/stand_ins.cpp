#include "shell/boot/stand_ins.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "core/vocabulary/theme_data.h"

namespace {

class NoContent final : public IMetadataService {
public:
    void Initialize(Component&) override { _initializationEvent.Raise(); }
    std::vector<const ContentMetadata*> GetContentMetadata(Function<bool(const ContentMetadata&)>) override
    {
        return {};
    }
    std::vector<const ContentMetadata*> GetContentMetadata(const std::vector<std::string>&) override { return {}; }
    const ContentMetadata* GetContentMetadata(std::string_view) override { return nullptr; }
    const std::vector<ContentMetadata>& _allContentList() override { return _none; }
    void GetTemplateMetadata(Function<void(const AssessmentInput*)> listener) override { listener(nullptr); }
    const std::vector<std::string>& _avatars() override { return _noAvatars; }
    AudibleTextInfo GetAudible(std::string_view) override { return {}; }
    AudibleTextInfo GetPBAudible(std::string_view) override { return {}; }
    const ActivityInstruction* GetActivityInstruction(std::string_view) override { return nullptr; }
    const ActivityFeedback* GetFeedback(std::string_view) override { return nullptr; }
    AssesmentQuestion GetAssessmentQuestion(std::string_view) override { return {}; }
    const ThemeData* GetTheme(std::string_view) override { return nullptr; }
    const ToolsBaseData* GetProductionToolsData(std::string_view) override { return nullptr; }

protected:
    TemplateInputs* Inputs(ContentType, TemplateInputs* (*)()) override { return nullptr; }

private:
    std::vector<ContentMetadata> _none;
    std::vector<std::string> _noAvatars;
};

template <class S, class Plain>
void Offer()
{
    if (!ServiceMaker<S>::_make)
        ServiceMaker<S>::_make = []() -> std::shared_ptr<S> { return std::make_shared<Plain>(); };
}

}

void OfferMissingServices() { Offer<IMetadataService, NoContent>(); }
