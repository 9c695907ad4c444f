// Provides the keys that sign requests, for the device or for the player's account.
#pragma once
#include "Endpoint.h"

#include <string>

struct IAuthenticationProvider {
    virtual ~IAuthenticationProvider() = default;
    virtual AuthenticationMode GetAuthorizationMode() const = 0;
    virtual bool IsAvailable() const = 0;
    virtual std::string GetSecretPart() const = 0;  // part of the signing key
};

struct IAuthenticationProviderRepository {
    virtual ~IAuthenticationProviderRepository() = default;
    // Throws if there is no provider for this mode.
    virtual const IAuthenticationProvider& GetAuthenticationProvider(
        AuthenticationMode mode) const = 0;
    // One provider for each mode. It must live as long as the program.
    virtual void Register(const IAuthenticationProvider& provider) = 0;
};
