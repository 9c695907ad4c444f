// Remembers that the player's document in the cloud needs a newer version of the game. The document
// isn't synchronised until the game is updated or the player signs out.
#pragma once
#include "IUserSettingsStatus.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct CloudDataResult;
struct IApplicationLifeCycleEvents;
struct ISystemInfo;
struct IUserSettingsProvider;

class CompatibilityHandler : public IUserSettingsStatus {
public:
    CompatibilityHandler(IUserSettingsProvider& userSettingsProvider, const ISystemInfo& systemInfo,
                         IApplicationLifeCycleEvents& lifeCycle);

    CompatibilityStatus GetCompatibilityStatus() const override {
        return {!IsBlocked(), data_.MinCompatibleVersion};
    }
    bool IsBlocked() const { return data_.MinCompatibleVersion.has_value(); }

    void UpdateState(const CloudDataResult& answer);
    void OnLogout() { SetMinCompatibleVersion({}); }

private:
    struct CompatabilityData {
        std::optional<std::string> MinCompatibleVersion;  // not set: this version is new enough
        void Members(MemberList& m) { m("minCompatibleVersion", MinCompatibleVersion); }
    };

    void CheckIfStillIncompatible();
    void SetMinCompatibleVersion(std::optional<std::string> version);

    IUserSettingsProvider& userSettingsProvider_;
    const ISystemInfo& systemInfo_;
    PlayerPrefsSignedString slot_{"UserSettings", "CompatibilityStore"};
    LocalStorageJSONObject<CompatabilityData> storage_{slot_};
    CompatabilityData data_ = storage_.Load();
    const Connection booted_;
};
