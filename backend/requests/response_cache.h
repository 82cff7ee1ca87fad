#pragma once
#include "backend/client/qirel_client.h"

/// Tells where the answer to a request may come from: from the school, or from an earlier answer that was kept. The
/// values are flags. The last four are useful combinations.
enum class ResolutionMode : int32_t {
    None = 1,
    Network = 1,                     // ask the school, even if an answer was kept
    Memory = 4,                      // keep good answers in memory, and use them for later requests
    Prefs = 8,                       // keep good answers in the app's settings, and use them for later requests
    UpdatedOnlyExceptNoNetwork = 16, // has no effect
    ImmediateUpdateLater = 32,       // has no effect
    ReturnOnceOnly = 64,    // you never get two answers: after a kept answer, the school's new answer is only stored
    MemoryIfNoNetwork = 20, // despite its name: use the answer kept in memory, and ask the school only if there is none
    MemoryImmediate = 37,   // use the answer kept in memory at once, and the school's new one when it comes
    PrefsIfNoNetwork = 24,  // like MemoryIfNoNetwork, for answers kept in the settings
    PrefsImmediate = 41     // like MemoryImmediate, for answers kept in the settings
};
constexpr ResolutionMode operator|(ResolutionMode a, ResolutionMode b)
{
    return ResolutionMode(int32_t(a) | int32_t(b));
}

/// A request, and how to treat its answers.
template <class T>
struct PromiseInput {
    RequestFor<T> _requestMessage;
    Function<void(const ResponseMessage<T>&)> _requestResponseHandler; // gets kept answers and new ones, good or bad
    ResolutionMode _resolutionMode = ResolutionMode::Network;
    Function<bool(const ResponseMessage<T>&)> _acceptableResponsePredicate; // true if a new answer may be kept
};

/// Called when requests have been answered. The first value is false if `_acceptableResponsePredicate` has rejected an
/// answer. Ignore the second value: it is always ErrorType::None.
using QirelPromiseResolveDelegate = Function<void(bool, ErrorType)>;

/// Answers requests with answers that were kept in memory or in the settings, or asks the school.
class QirelPromiseResolver {
public:
    /// Resolves one request. `done` is called once: after the kept answer or, if no answer was kept, after the school's
    /// answer.
    template <class T>
    static void Resolve(PromiseInput<T> input, QirelPromiseResolveDelegate done = nullptr)
    {
        const auto hear = [input](const QirelResponse& response, Use use, const Action& store) {
            const ResponseMessage<T> answer = GenericResponseFromResponse<T>(response);
            const bool isGood =
                use == Use::Kept ? answer._entity.has_value() : input._acceptableResponsePredicate(answer);
            if (use == Use::Kept && !isGood)
                return false;
            if (isGood && store)
                store();
            if (use != Use::Unheard)
                input._requestResponseHandler(answer);
            return isGood;
        };
        Resolve(input._requestMessage, input._resolutionMode, hear, std::move(done));
    }
    /// Resolves several requests at once. `done` is called once, after the last answer.
    template <class... T>
    static void Resolve(QirelPromiseResolveDelegate done, PromiseInput<T>... inputs)
    {
        const auto open = std::make_shared<size_t>(sizeof...(T));
        const auto isAllGood = std::make_shared<bool>(true);
        const QirelPromiseResolveDelegate one = [=](bool isGood, ErrorType error) {
            *isAllGood &= isGood;
            if (!--*open && done)
                done(*isAllGood, error);
        };
        (Resolve(std::move(inputs), one), ...);
    }
    static void ClearData(); // drops the answers that are kept in memory

private:
    enum class Use { Kept, New, Unheard }; // Unheard: a new answer that is stored, but not passed to the caller
    /// Handles one answer. Returns false if the answer can't be used.
    using Hear = Function<bool(const QirelResponse&, Use, const Action& store)>;
    static void Resolve(RequestMessage request, ResolutionMode mode, Hear hear, QirelPromiseResolveDelegate done);
};
