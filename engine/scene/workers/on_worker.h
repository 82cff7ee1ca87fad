#pragma once
#include "engine/scene/routine.h"
#include "workers.h"
#include <memory>
#include <optional>

namespace engine {

/// Runs a job on a helper thread while the routine waits for its result. The job may outlive the routine.
///
///     const bool isSaved = co_await OnWorker<bool>([file] { … });
template <class T>
Answer<T> OnWorker(Function<T()> job)
{
    const auto result = std::make_shared<std::optional<T>>();
    Workers::Run(std::move(job), nullptr, [result](T value) { *result = std::move(value); });
    co_await Until([place = result.get()] { return place->has_value(); });
    co_return std::move(**result);
}

}
