// A slot for what signs the player in: nobody can read it in the files, nor put it into another
// slot. What can't be decrypted counts as not being there.
#pragma once
#include "KorvanePlayerPrefs.h"

class EncryptedSlot final : public ILocalStorageString {
public:
    // The secret is STORED_ACCOUNTS_SECRET of the installation.
    EncryptedSlot(std::string_view domainNamespace, std::string_view key, std::string secret)
        : name_(std::string(domainNamespace) + "." + std::string(key)),
          secret_(std::move(secret)),
          slot_(domainNamespace, key, SlotHolds::Credentials) {}

    void Save(std::string_view data) override;
    // Older versions stored plain JSON. It's encrypted with the next save.
    std::string Load() const override;
    bool Exists() const override { return slot_.Exists(); }
    void Delete() override { slot_.Delete(); }

private:
    const std::string name_, secret_;
    PlayerPrefsSignedString slot_;
};
