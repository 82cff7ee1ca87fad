#pragma once
#include "engine/core.h"

/// Counts how often a child has tried an item of a lesson or book in vain, on this device. An item that can't be done
/// stays undone, but after enough tries the next one on the path opens all the same. The count is deleted when the item
/// is done.
class VainTries {
public:
    /// Counts for the child who is signed in. Leave contentId empty to count for the assigned work as a whole. Do this
    /// if the work is a single content, or if nothing that is left in it can be done.
    explicit VainTries(std::string_view lessonId, std::string_view contentId = {});

    bool AreEnough() const;
    static constexpr float Enough = 2;
    void Add(float tries = Enough); // pass less than Enough if the item may work the next time
    void Forget();

    static inline Event<> _changed;

private:
    std::string _key;
};
