#include "core/single/scene_singleton.h"

Event<>* HostPage::CloseRequests = nullptr;
