// The constants of the build by name: addresses, and ids of the game and its accounts.
#pragma once
#include <optional>
#include <string>
#include <string_view>

struct IConstantsProvider {
    virtual ~IConstantsProvider() = default;

    // Throws if there is no constant with this name. An existing constant may have no value.
    virtual const std::optional<std::string>& GetConstantValue(std::string_view name) const = 0;
    // Empty if the constant doesn't exist or has no value.
    virtual std::optional<std::string> FindConstantValue(std::string_view name) const = 0;
};
