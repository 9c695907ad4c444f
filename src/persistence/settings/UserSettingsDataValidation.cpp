#include "UserSettingsDataValidation.h"

#include "foundation/records/json.h"
#include "foundation/text/strings.h"

bool ContainsInvalidCharacters(std::string_view key) { return key.find_first_of(".$") != key.npos; }

std::vector<std::string> FindKeysWithInvalidCharacters(const Json& values) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : values.Members()) {
        if (ContainsInvalidCharacters(key)) keys.push_back(key);
        for (std::string& inner : FindKeysWithInvalidCharacters(value))
            keys.push_back(std::move(inner));
    }
    return keys;
}

void DevelopmentUserSettingsValidation::Validate(const Json& values) const {
    const std::vector<std::string> keys = FindKeysWithInvalidCharacters(values);
    if (!keys.empty())
        throw InvalidKeyException("Invalid key found in patch data: " + Joined(keys) + ".");
}
