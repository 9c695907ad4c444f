// An encrypted slot for sign-in data: it can't be read without the secret, or moved to another
// slot. If the data can't be decrypted, Load returns an empty string.
#pragma once
#include "KorvanePlayerPrefs.h"

class EncryptedSlot final : public ILocalStorageString {
public:
    // The secret is the installation's STORED_ACCOUNTS_SECRET.
    EncryptedSlot(std::string_view domainNamespace, std::string_view key, std::string secret)
        : name_(std::string(domainNamespace) + "." + std::string(key)),
          secret_(std::move(secret)),
          slot_(domainNamespace, key, SlotContent::Credentials) {}

    void Save(std::string_view data) override;
    // Also reads the plain JSON that older versions stored. The next save encrypts it.
    std::string Load() const override;
    bool Exists() const override { return slot_.Exists(); }
    void Delete() override { slot_.Delete(); }

private:
    const std::string name_, secret_;
    PlayerPrefsSignedString slot_;
};
