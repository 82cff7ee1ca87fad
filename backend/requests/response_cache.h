#pragma once
#include "backend/client/qirel_client.h"

/// Where an answer may come from. ImmediateUpdateLater and UpdatedOnlyExceptNoNetwork do nothing themselves; they only
/// tell apart the combined modes below.
enum class ResolutionMode : int32_t {
    None = 1,
    Network = 1, // ask the school, even when there is a kept answer
    Memory = 4,
    Prefs = 8,
    UpdatedOnlyExceptNoNetwork = 16,
    ImmediateUpdateLater = 32,
    ReturnOnceOnly = 64, // if there is a kept answer, don't hand over the new one as well
    MemoryIfNoNetwork = 20,
    MemoryImmediate = 37,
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
    Function<void(const ResponseMessage<T>&)> _requestResponseHandler; // gets kept and new answers, good or not
    ResolutionMode _resolutionMode = ResolutionMode::Network;
    Function<bool(const ResponseMessage<T>&)> _acceptableResponsePredicate; // tells whether an answer may be kept
};

/// Gets whether all went well. The error type is always None.
using QirelPromiseResolveDelegate = Function<void(bool, ErrorType)>;

/// Answers requests from memory or from the settings where it can, else from the school.
class QirelPromiseResolver {
public:
    /// `done` is called once: after the kept answer or, if there is none, after the school's.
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
    /// Resolves several requests at once. `done` is called after the last answer, and hears whether all answers were
    /// good.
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
    static void ClearData(); // what is kept in memory

private:
    enum class Use { Kept, New, Unheard };
    using Hear = Function<bool(const QirelResponse&, Use, const Action& store)>; // false if the answer is of no use
    static void Resolve(RequestMessage request, ResolutionMode mode, Hear hear, QirelPromiseResolveDelegate done);
};
