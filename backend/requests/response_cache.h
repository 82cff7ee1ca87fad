#pragma once
#include "backend/client/qirel_client.h"

/// Where an answer may come from. These are flags, and the last four are combinations of them.
enum class ResolutionMode : int32_t {
    None = 1,
    Network = 1,                     // ask the school, even if there is a kept answer
    Memory = 4,                      // keep good answers in memory, and use them
    Prefs = 8,                       // the same in the settings
    UpdatedOnlyExceptNoNetwork = 16, // has no effect
    ImmediateUpdateLater = 32,       // has no effect
    ReturnOnceOnly = 64,             // if there is a kept answer, don't hand over the new one as well
    MemoryIfNoNetwork = 20,          // use the kept answer; ask the school only if there is none
    MemoryImmediate = 37,            // use the kept answer at once, and the school's when it comes
    PrefsIfNoNetwork = 24,
    PrefsImmediate = 41
};
constexpr ResolutionMode operator|(ResolutionMode a, ResolutionMode b)
{
    return ResolutionMode(int32_t(a) | int32_t(b));
}

template <class T>
struct PromiseInput {
    RequestFor<T> _requestMessage;
    Function<void(const ResponseMessage<T>&)> _requestResponseHandler; // gets kept answers and new ones, good or bad
    ResolutionMode _resolutionMode = ResolutionMode::Network;
    Function<bool(const ResponseMessage<T>&)> _acceptableResponsePredicate; // tells whether an answer may be kept
};

/// Its first value is true if all answers were good. The error type is always None.
using QirelPromiseResolveDelegate = Function<void(bool, ErrorType)>;

/// Answers requests with answers that were kept in memory or in the settings, or asks the school.
class QirelPromiseResolver {
public:
    /// `done` is called once: after the kept answer or, if there is none, after the school's answer.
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
    enum class Use { Kept, New, Unheard }; // Unheard: a new answer that is only kept, not handed over
    using Hear = Function<bool(const QirelResponse&, Use, const Action& store)>; // false if the answer is of no use
    static void Resolve(RequestMessage request, ResolutionMode mode, Hear hear, QirelPromiseResolveDelegate done);
};
