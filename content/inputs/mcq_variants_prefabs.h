#pragma once
#include "content/inputs/questions_inputs.h"
#include "engine/core.h"

/// Lists the layouts of multiple-choice questions: a packed object (a prefab in JSON) for each type of question. The
/// list is read from a data asset (a JSON file with a single component).
class McqVariantsPrefabs final : public Component {
public:
    struct MCQPrefabs {
        McqType _mcqType{};
        Ref<Object> _questionPrefab;
        DESCRIBE_RECORD(MCQPrefabs, _mcqType, _questionPrefab)
    };

    /// Returns the object to copy for a page with this type of question. If the type isn't listed, it returns the
    /// default.
    const Object* GetMcqPrefab(McqType type) const;

private:
    Ref<Object> _defaultPrefab;
    std::vector<MCQPrefabs> _mcqPrefabs;

    DESCRIBE(McqVariantsPrefabs, Component, _defaultPrefab, _mcqPrefabs)
};
