#include "backend/metadata/metadata_service_impl.h"

/// Where a tool begins: shows only if it had to begin without the school.
class WithoutSchool final : public Component {
    void OnStart() override { Owner().SetShown(MetadataServiceImpl::IsAlone); }

    DESCRIBE(WithoutSchool, Component)
};
COMPONENT(WithoutSchool);
