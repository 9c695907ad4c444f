#include "AvatarFrameRequirements.h"

#include "IProfileAvatars.h"
#include "foundation/collections/contains.h"

void AvatarFrameRequirementRepository::AddFrameRequirement(IAvatarFrameRequirement& requirement) {
    frameRequirements_.push_back(&requirement);
    connections_.push_back(requirement.AvatarFrameRequirementChanged.Connect(
        [this](const std::string& frameId, bool isMet) {
            if (IsRequirementMet(frameId) == isMet)
                AvatarFrameRequirementChanged.Raise(frameId, isMet);
        }));
}

bool AvatarFrameRequirementRepository::HasRequirement(std::string_view id) const {
    return Contains(frameRequirements_, id, &IAvatarFrameRequirement::FrameID);
}

bool AvatarFrameRequirementRepository::IsRequirementMet(std::string_view id) const {
    return std::ranges::all_of(frameRequirements_, [&](const IAvatarFrameRequirement* one) {
        return one->FrameID() != id || one->IsRequirementMet();
    });
}

AvatarFrameAccessibility::AvatarFrameAccessibility(IAvatarFrameRequirementRepository& requirements,
                                                   const IProfileAvatars& avatars)
    : requirements_(requirements),
      changed_(requirements.AvatarFrameRequirementChanged.Connect(
          [this, &avatars](const std::string& frameId, bool isAccessible) {
              if (Contains(avatars.GetAllAvatarFrames(), frameId, &AvatarFrame::id))
                  AvatarFrameAccessibilityChanged.Raise(frameId, isAccessible);
          })) {}
