// A stand-in for an external network of friends, which this game doesn't have. Its user is always
// empty.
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
