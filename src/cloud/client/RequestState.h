// Keeps what the next request needs from earlier answers, even after a restart.
#pragma once
#include "cloud/requests/ICloudResponseEvents.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

class RequestState : public IServerInformation {
public:
    std::int64_t GetServerTime() const override { return persisted_.ServerTime; }
    std::int64_t GetServerTimeReceived() const override { return persisted_.ServerTimeReceived; }
    std::string GetNonceSession() const override { return persisted_.NonceSession.value_or(""); }
    std::string GetNonceValue() const override { return persisted_.NonceValue.value_or(""); }

    void SetNonce(std::string session, std::string value);
    void SetServerTime(std::int64_t time);  // also stores the current time as the time of receipt

private:
    struct PersistedState {
        std::optional<std::string> NonceSession, NonceValue;
        std::int64_t ServerTime = 0, ServerTimeReceived = 0;

        void Members(MemberList& m) {
            m("NonceSession", NonceSession);
            m("NonceValue", NonceValue);
            m("ServerTime", ServerTime);
            m("ServerTimeReceived", ServerTimeReceived);
        }
    };

    PlayerPrefsSignedString slot_{"KorvaneCloud", "PersistedStateKey", SlotContent::Credentials};
    LocalStorageJSONObject<PersistedState> storage_{slot_};
    PersistedState persisted_ = storage_.Load();
};
