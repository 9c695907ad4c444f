// Signs requests, so that the service can check who sent them. Used by the game and by the service.
#pragma once
#include <string>
#include <string_view>

struct RequestSignature {
    static constexpr const char* header = "x-cloud-signature";

    std::string_view secretPart;  // the device's id, or the secret of the player's account
    std::string_view sharedGameSecret;
    std::string_view nonceValue;  // the latest one from the service; empty at first

    // The signature of an endpoint's path and the body exactly as it's sent, in hexadecimal.
    std::string Calculate(std::string_view endpoint, std::string_view body) const;
};
