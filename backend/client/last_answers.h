#pragma once

struct RequestMessage;
struct QirelResponse;

/// Keeps the school's last answers on this device until the child signs out. They are used when the school can't be
/// reached or its answer can't be read.
namespace LastAnswers {

bool Has(const RequestMessage& request);

void Keep(const RequestMessage& request, const QirelResponse& response);

/// Replaces a failed answer with the kept one, but keeps the error type. Returns false if no answer was kept.
bool Recall(const RequestMessage& request, QirelResponse& response);

void Drop(const RequestMessage& request); // call this when the school refuses the request

void Forget(); // drops all answers

}
