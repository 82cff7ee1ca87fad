#include "shell/header/app_common_data.h"
#include "engine/scene/data.h"

COMPONENT(AppCommonData);

const AppCommonData& AppCommonData::Shared()
{
    static const AppCommonData none;
    const auto* shared = Packed<AppCommonData>("Prefabs/AppCommonData");
    return shared ? *shared : none;
}
