#pragma once

struct RequestMessage;
struct QirelResponse;

/// Keeps the school's last answers on this device until the child signs out. They are used when the school can't be
/// reached or its answer can't be read.
namespace LastAnswers {

bool Has(const RequestMessage& request);

void Keep(const RequestMessage& request, const QirelResponse& response);

/// Call this when a request has failed. Puts the kept answer into `response`, together with the status code SUCCESS,
/// but doesn't change `response._errorType`. Returns false if no answer was kept.
bool Recall(const RequestMessage& request, QirelResponse& response);

/// Deletes the kept answer. Call this when the school refuses the request.
void Drop(const RequestMessage& request);

void Forget(); // deletes all kept answers

}
