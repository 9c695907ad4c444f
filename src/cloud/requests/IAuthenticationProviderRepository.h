// Who can sign requests: the device, the player's account.
#pragma once
#include "Endpoint.h"

#include <string>

struct IAuthenticationProvider {
    virtual ~IAuthenticationProvider() = default;
    virtual AuthenticationMode GetAuthorizationMode() const = 0;
    virtual bool IsAvailable() const = 0;
    virtual std::string GetSecretPart() const = 0;  // of the key that signs
};

struct IAuthenticationProviderRepository {
    virtual ~IAuthenticationProviderRepository() = default;
    // An error if nobody is registered for this mode.
    virtual const IAuthenticationProvider& GetAuthenticationProvider(
        AuthenticationMode mode) const = 0;
    // One for each mode. It must live as long as the program.
    virtual void Register(const IAuthenticationProvider& provider) = 0;
};
