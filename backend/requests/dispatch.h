#pragma once
#include "backend/client/qirel_client.h"

namespace Backend {

template <class T>
using Listener = Function<void(const ResponseMessage<T>&)>;

QirelClient& Client(); // call this only when the client exists

/// Sends a request. The listener gets the answer:
/// Backend::Dispatch(Requests::RewardSystem::GetRewards(7), [](const ResponseMessage<Rewards>& answer) { … })
template <class T>
void Dispatch(RequestFor<T> request, Listener<T> listener)
{
    Client().DispatchRequest<T>(std::move(request), std::move(listener));
}
template <class T, class F>
void Dispatch(RequestFor<T> request, F listener)
{
    Dispatch(std::move(request), Listener<T>(std::move(listener)));
}

}
