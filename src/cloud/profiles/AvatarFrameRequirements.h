// Frames that players have to earn. Any module can add requirements. Frames without any are
// available to everybody; those with several require all of them.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <string_view>
#include <vector>

struct IProfileAvatars;

struct IAvatarFrameRequirement {
    virtual ~IAvatarFrameRequirement() = default;
    virtual std::string FrameID() const = 0;
    virtual bool IsRequirementMet() const = 0;
    Event<const std::string&, bool> AvatarFrameRequirementChanged;  // id, and whether it's met
};

struct IAvatarFrameRequirementRepository {
    virtual ~IAvatarFrameRequirementRepository() = default;
    virtual void AddFrameRequirement(IAvatarFrameRequirement& requirement) = 0;
    virtual bool HasRequirement(std::string_view id) const = 0;
    virtual bool IsRequirementMet(std::string_view id) const = 0;  // all requirements of this frame
    Event<const std::string&, bool> AvatarFrameRequirementChanged;  // id, and whether all are met
};

class AvatarFrameRequirementRepository : public IAvatarFrameRequirementRepository {
public:
    void AddFrameRequirement(IAvatarFrameRequirement& requirement) override;
    bool HasRequirement(std::string_view id) const override;
    bool IsRequirementMet(std::string_view id) const override;

private:
    std::vector<IAvatarFrameRequirement*> frameRequirements_;
    std::vector<Connection> connections_;
};

struct IAvatarFrameAccessibility {
    virtual ~IAvatarFrameAccessibility() = default;
    virtual bool IsAvatarFrameAccessible(std::string_view avatarFrameId) const = 0;
    // Only raised for frames in the catalogue, which doesn't include the default one.
    Event<const std::string&, bool> AvatarFrameAccessibilityChanged;
};

class AvatarFrameAccessibility : public IAvatarFrameAccessibility {
public:
    AvatarFrameAccessibility(IAvatarFrameRequirementRepository& requirements,
                             const IProfileAvatars& avatars);
    bool IsAvatarFrameAccessible(std::string_view avatarFrameId) const override {
        return requirements_.IsRequirementMet(avatarFrameId);
    }

private:
    const IAvatarFrameRequirementRepository& requirements_;
    const Connection changed_;
};
