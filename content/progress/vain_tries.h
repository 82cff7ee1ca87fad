#pragma once
#include "engine/core.h"

/// How often a child has tried an item of a lesson or book in vain, on this device. An item that can't be done stays
/// undone, but after enough tries the next one on its path opens all the same. The count is kept until the item is
/// done.
class VainTries {
public:
    /// Counts for the child who is signed in. Without a contentId it counts for the whole lesson; use that when nothing
    /// else is left in the lesson.
    explicit VainTries(std::string_view lessonId, std::string_view contentId = {});

    bool AreEnough() const;
    static constexpr float Enough = 2;
    void Add(float tries = Enough); // pass less if the item may work the next time
    void Forget();

    static inline Event<> _changed;

private:
    std::string _key;
};
