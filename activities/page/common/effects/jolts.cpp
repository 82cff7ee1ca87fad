#include "activities/page/common/effects/jolts.h"

COMPONENT(Jolts);
