#include "content/activity/touch_shield.h"
#include "engine/scene/data.h"

COMPONENT(TouchShield);

Object& TouchShield::PutOver(Object& parent) { return Copy(*Packed("Prefabs/TemplatesCommon/TouchShield"), &parent); }
