// The constants of the build by name: addresses, ids of the product and its accounts.
#pragma once
#include <optional>
#include <string>
#include <string_view>

struct IConstantsProvider {
    virtual ~IConstantsProvider() = default;

    // Throws if there is no constant of that name. One that is there may still have no value.
    virtual const std::optional<std::string>& GetConstantValue(std::string_view name) const = 0;
    // None as well if the constant isn't there.
    virtual std::optional<std::string> FindConstantValue(std::string_view name) const = 0;
};
