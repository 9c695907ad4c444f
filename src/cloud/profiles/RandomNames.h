// Names of made-up players, for features that have no service to ask.
#pragma once
#include <string>
#include <string_view>

struct IRandomNamesProvider {
    virtual ~IRandomNamesProvider() = default;
    virtual std::string GetRandomName(std::string_view seed) const = 0;  // always the same for it
    virtual std::string_view MarkOfRandomName(std::string_view seed) const = 0;  // of its faces
};

struct RandomNamesProvider : IRandomNamesProvider {
    std::string GetRandomName(std::string_view seed) const override;
    std::string_view MarkOfRandomName(std::string_view seed) const override;
};
