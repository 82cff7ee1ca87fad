#include "ai_aim_settings.h"

namespace CueSports {

COMPONENT(AIPocketAimGuide);
COMPONENT(AIAimSettings);

PotSearch::Guide AIPocketAimGuide::Seen() const
{
    return {Owner().WorldPosition(), Owner().WorldRotation() * Point3{0, 0, 1}, _radius, _widest};
}

}
