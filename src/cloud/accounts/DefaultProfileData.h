// Provides a name and a face for players who haven't chosen any.
#pragma once
#include "Profile.h"

struct IProfileAvatars;

struct IDefaultProfileFactory {
    virtual ~IDefaultProfileFactory() = default;
    virtual std::string GetDefaultProfileName() const = 0;
    virtual Avatar GetDefaultProfileAvatar(std::string_view name) const = 0;  // suits the name
};

// Picks a random first name from the game's list, and a face that goes with it.
class DefaultProfileData : public IDefaultProfileFactory {
public:
    explicit DefaultProfileData(const IProfileAvatars& profileAvatars)
        : profileAvatars_(profileAvatars) {}
    std::string GetDefaultProfileName() const override;
    Avatar GetDefaultProfileAvatar(std::string_view name) const override;

private:
    const IProfileAvatars& profileAvatars_;
};
