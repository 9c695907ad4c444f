// How the game proves that it sends a request, for both sides of the line.
#pragma once
#include <string>
#include <string_view>

struct RequestSignature {
    static constexpr const char* header = "x-cloud-signature";

    std::string_view secretPart;  // the device's id, or the secret of the player's account
    std::string_view sharedGameSecret;
    std::string_view nonceValue;  // the latest one that the service has given; empty at first

    // Of an endpoint's path and the body as it travels, in hexadecimal.
    std::string Calculate(std::string_view endpoint, std::string_view body) const;
};
