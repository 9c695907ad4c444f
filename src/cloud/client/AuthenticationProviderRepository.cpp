#include "AuthenticationProviderRepository.h"

#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

const IAuthenticationProvider* AuthenticationProviderRepository::Find(
    AuthenticationMode mode) const {
    const auto found = std::ranges::find(authenticationProviders_, mode,
                                         &IAuthenticationProvider::GetAuthorizationMode);
    return found == authenticationProviders_.end() ? nullptr : *found;
}

const IAuthenticationProvider& AuthenticationProviderRepository::GetAuthenticationProvider(
    AuthenticationMode mode) const {
    if (const IAuthenticationProvider* const found = Find(mode)) return *found;
    throw std::logic_error(
        Format("No authentication provider for {0} is registered!", NameOfChoice(mode)));
}

void AuthenticationProviderRepository::Register(const IAuthenticationProvider& provider) {
    const AuthenticationMode mode = provider.GetAuthorizationMode();
    if (Find(mode))
        throw std::logic_error(
            Format("Authentication provider for {0} is already registered!", NameOfChoice(mode)));
    authenticationProviders_.push_back(&provider);
}
