#include "shell/screens/app_common_data.h"

COMPONENT(AppCommonData);
