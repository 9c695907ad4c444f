// Nobody is logged in.
#pragma once
#include "IAccount.h"
#include "cloud/requests/IAuthenticationProviderRepository.h"

struct NoAccount : IAccount {
    bool IsUserLoggedIn() const override { return false; }
    bool IsLoggedInToPlatform(std::string_view) const override { return false; }
    const ExternalUser* GetExternalUser() const override { return nullptr; }
};

// So requests that only a player's account may send fail before they are sent.
struct NoUserAuthentication : IAuthenticationProvider {
    explicit NoUserAuthentication(IAuthenticationProviderRepository& providers) {
        providers.Register(*this);
    }
    AuthenticationMode GetAuthorizationMode() const override { return AuthenticationMode::User; }
    bool IsAvailable() const override { return false; }
    std::string GetSecretPart() const override { return {}; }
};
