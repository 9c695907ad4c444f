// Names for made-up players, for features that work without the service.
#pragma once
#include <string>
#include <string_view>

struct IRandomNamesProvider {
    virtual ~IRandomNamesProvider() = default;
    virtual std::string GetRandomName(std::string_view seed) const = 0;  // depends only on the seed
    virtual std::string_view GenderOfRandomName(std::string_view seed) const = 0;  // for its face
};

struct RandomNamesProvider : IRandomNamesProvider {
    std::string GetRandomName(std::string_view seed) const override;
    std::string_view GenderOfRandomName(std::string_view seed) const override;
};
