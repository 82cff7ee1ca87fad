#pragma once

struct RequestMessage;
struct QirelResponse;

/// What the school answered last, for the time when it can't be reached or gives no answer that can be read: on this
/// device, until the child signs out.
namespace LastAnswers {

bool Has(const RequestMessage& request);

void Keep(const RequestMessage& request, const QirelResponse& response);

/// In place of no answer comes the one that was kept; its error type still says what is wrong. No: there is none.
bool Recall(const RequestMessage& request, QirelResponse& response);

void Drop(const RequestMessage& request); // the school has taken it back

void Forget();

}
