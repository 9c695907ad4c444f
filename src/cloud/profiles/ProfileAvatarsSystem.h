#pragma once
#include "AvatarFrameRequirements.h"
#include "ProfileAvatars.h"

struct ProfileAvatarsSystem {
    ProfileAvatarsSystem(const IProfileAvatarAssetsFactory& assets,
                         IUserImageProviderRegistry& images,
                         IUserImageFrameProviderRegistry& frames)
        : profileAvatars(assets), provider_(assets), containers_(assets) {
        images.Register(provider_);
        frames.Register(provider_);
    }

    ProfileAvatars profileAvatars;
    AvatarFrameRequirementRepository avatarFrameRequirementRepository;
    AvatarFrameAccessibility avatarFrameAccessibility{avatarFrameRequirementRepository,
                                                      profileAvatars};

private:
    ProfileAvatarProvider provider_;
    const AvatarSpriteContainerLifecycleHandler containers_;
};
