#pragma once

struct RequestMessage;
struct QirelResponse;

/// What the school answered last, for the time when it can't be reached: on this device, until the child signs out.
namespace LastAnswers {

bool Has(const RequestMessage& request);

/// Keeps a good answer. In place of no answer comes the one that was kept; its error type still says NoNetwork.
void KeepOrRecall(const RequestMessage& request, QirelResponse& response);

void Forget();

}
