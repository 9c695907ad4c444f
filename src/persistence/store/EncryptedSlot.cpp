#include "EncryptedSlot.h"

#include "foundation/files/cipher.h"
#include "foundation/log/log.h"
#include "foundation/text/base64.h"

static constexpr LogCategory encryptedSlots{"Preferences"};

void EncryptedSlot::Save(std::string_view data) {
    slot_.Save(ToBase64(Encrypt(secret_, name_, data)));
}

std::string EncryptedSlot::Load() const {
    const std::string stored = slot_.Load();
    if (stored.empty() || stored.starts_with('{')) return stored;
    const auto bytes = FromBase64(stored);
    auto text = bytes ? Decrypt(secret_, name_, *bytes) : std::nullopt;
    if (!text) Log::Warning(encryptedSlots, "The value of \"{0}\" can't be decrypted", name_);
    return std::move(text).value_or("");
}
