// Checks each half of the player's document before it's stored. Keys mustn't contain "." or "$",
// because they are part of the paths that are sent to the cloud.
#pragma once
#include "foundation/fwd.h"

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct IUserSettingsDataValidation {
    virtual ~IUserSettingsDataValidation() = default;
    virtual void Validate(const Json& values) const = 0;  // throws
};

struct InvalidKeyException : std::runtime_error {
    using runtime_error::runtime_error;
};

// Slows down each write, so only tests use it.
struct DevelopmentUserSettingsValidation : IUserSettingsDataValidation {
    void Validate(const Json& values) const override;
};

bool ContainsInvalidCharacters(std::string_view key);
std::vector<std::string> FindKeysWithInvalidCharacters(const Json& values);
