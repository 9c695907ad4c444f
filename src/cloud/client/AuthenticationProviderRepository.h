#pragma once
#include "cloud/requests/IAuthenticationProviderRepository.h"

#include <vector>

class AuthenticationProviderRepository : public IAuthenticationProviderRepository {
public:
    const IAuthenticationProvider& GetAuthenticationProvider(
        AuthenticationMode mode) const override;
    void Register(const IAuthenticationProvider& provider) override;

private:
    const IAuthenticationProvider* Find(AuthenticationMode mode) const;

    std::vector<const IAuthenticationProvider*> authenticationProviders_;
};
