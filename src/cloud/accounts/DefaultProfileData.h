// Name and face of players who haven't chosen any.
#pragma once
#include "Profile.h"

struct IDefaultProfileFactory {
    virtual ~IDefaultProfileFactory() = default;
    virtual std::string GetDefaultProfileName() const = 0;
    virtual Avatar GetDefaultProfileAvatar() const = 0;
};

// One of the names of the town, and one of the faces that ship.
struct DefaultProfileData : IDefaultProfileFactory {
    std::string GetDefaultProfileName() const override;
    Avatar GetDefaultProfileAvatar() const override;
};
