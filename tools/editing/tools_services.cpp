#include "tools/editing/tools_services.h"
#include "backend/metadata/metadata_service_impl.h"
#include "core/vocabulary/storage_addresses.h"
#include "shell/boot/app_launcher.h"

COMPONENT(ToolsServices);

void ToolsServices::OnCreate()
{
    FetchingAgain::Begin();
    if (AppLauncher::instance())
        return;
    MetadataServiceImpl::CanStartAlone = true;
    for (size_t n = 0; n < _services->ChildCount(); ++n)
        Copy(_services->Child(n), nullptr);
}
