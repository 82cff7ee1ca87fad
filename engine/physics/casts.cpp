#include "body.h"
#include "colliders.h"
#include "colliders3.h"
#include "joints.h"
#include "physics.h"
#include "physics_world.h"

namespace engine {

struct CastHits::Buffer {
    std::vector<CastHit> _hits;
};
const CastHit* CastHits::begin() const { return _buffer->_hits.data(); }
const CastHit* CastHits::end() const { return begin() + _buffer->_hits.size(); }

}
