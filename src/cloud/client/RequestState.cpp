#include "RequestState.h"

#include "foundation/time/date_helper.h"

void RequestState::SetNonce(std::string session, std::string value) {
    persisted_.NonceSession = std::move(session);
    persisted_.NonceValue = std::move(value);
    storage_.Save(persisted_);
}

void RequestState::SetServerTime(std::int64_t time) {
    persisted_.ServerTime = time;
    persisted_.ServerTimeReceived = DateHelper::UnixNow();
    storage_.Save(persisted_);
}
