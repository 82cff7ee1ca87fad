#include "content/inputs/mcq_variants_prefabs.h"
#include "engine/storage/json.h"

COMPONENT(McqVariantsPrefabs);

const Object* McqVariantsPrefabs::GetMcqPrefab(McqType type) const
{
    for (const MCQPrefabs& each : _mcqPrefabs)
        if (each._mcqType == type)
            return each._questionPrefab.Get();
    LogError("Prefab of type {} is not added in the references", EnumName(type));
    return _defaultPrefab.Get();
}
