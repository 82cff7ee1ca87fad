#pragma once
#include "content/inputs/questions_inputs.h"
#include "engine/core.h"

/// How each type of multiple-choice question is laid out. It is a data asset (a record in JSON).
class McqVariantsPrefabs final : public Component {
public:
    struct MCQPrefabs {
        McqType _mcqType{};
        Ref<Object> _questionPrefab;
        DESCRIBE_RECORD(MCQPrefabs, _mcqType, _questionPrefab)
    };

    /// The object to copy for each page. A type that isn't listed gets the default.
    const Object* GetMcqPrefab(McqType type) const;

private:
    Ref<Object> _defaultPrefab;
    std::vector<MCQPrefabs> _mcqPrefabs;

    DESCRIBE(McqVariantsPrefabs, Component, _defaultPrefab, _mcqPrefabs)
};
