#include "backend/metadata/metadata_service_impl.h"

/// A hint on a tool's first screen. It shows only if the tool had to start without the school.
class WithoutSchool final : public Component {
    void OnStart() override { Owner().SetShown(MetadataServiceImpl::IsAlone); }

    DESCRIBE(WithoutSchool, Component)
};
COMPONENT(WithoutSchool);
