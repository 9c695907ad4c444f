// Keeps the id that the game's web service gives to this installation.
#pragma once
#include "IInstallId.h"
#include "KorvanePlayerPrefs.h"
#include "LocalStorageJSONObject.h"

class InstallId : public IInstallId {
public:
    const std::optional<std::string>& Get() const override { return persisted_.Value; }
    void Set(std::string installId) override;
    bool IsSet() const override { return !persisted_.Value.value_or("").empty(); }
    void Delete() override;

private:
    struct PersistedInstallId {
        std::optional<std::string> Value;
        void Members(MemberList& m) { m("installId", Value); }
    };

    PlayerPrefsSignedString slot_{"installId", "persistedInstallId"};
    LocalStorageJSONObject<PersistedInstallId> storage_{slot_};
    PersistedInstallId persisted_ = storage_.Load();
};
