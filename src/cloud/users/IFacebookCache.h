// A separate network of friends. Nobody can sign in to it, so its user has no name.
#pragma once
#include <string>

struct FacebookUser {
    std::string LastName;
};

struct IFacebookCache {
    virtual ~IFacebookCache() = default;
    virtual const FacebookUser& GetFacebookUser() const = 0;
};

struct FacebookCache : IFacebookCache {
    const FacebookUser& GetFacebookUser() const override { return user; }
    const FacebookUser user;
};
