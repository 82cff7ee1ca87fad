#include "content/inputs/mcq_variants_prefabs.h"
#include "engine/scene/data.h"
#include <gtest/gtest.h>

TEST(McqVariants, EachTypeHasItsLayoutOrTheDefault)
{
    Pack("Words", "{}");
    Pack("Pictures", "{}");
    Pack("Variants", R"({ "McqVariantsPrefabs": { "defaultPrefab": { "use": "Words" },
        "mcqPrefabs": [ { "mcqType": "GUESS_IMAGE", "questionPrefab": { "use": "Pictures" } } ] } })");
    const auto& variants = *Packed<McqVariantsPrefabs>("Variants");
    EXPECT_EQ(variants.GetMcqPrefab(McqType::GUESS_IMAGE)->NameText(), "Pictures");
    EXPECT_EQ(variants.GetMcqPrefab(McqType::FILL_IN_BLANK)->NameText(), "Words");
}
