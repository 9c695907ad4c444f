// Frames that have to be earned. A module that has such a condition adds it; a frame without one
// can be had by everybody, and one with several when all of them are met.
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
    Event<const std::string&, bool> AvatarFrameRequirementChanged;  // the frame, and whether it is
};

struct IAvatarFrameRequirementRepository {
    virtual ~IAvatarFrameRequirementRepository() = default;
    virtual void AddFrameRequirement(IAvatarFrameRequirement& requirement) = 0;
    virtual bool HasRequirement(std::string_view id) const = 0;
    virtual bool IsRequirementMet(std::string_view id) const = 0;   // all that it has
    Event<const std::string&, bool> AvatarFrameRequirementChanged;  // of all together
};

class AvatarFrameRequirementRepository : public IAvatarFrameRequirementRepository {
public:
    void AddFrameRequirement(IAvatarFrameRequirement& requirement) override;
    bool HasRequirement(std::string_view id) const override;
    bool IsRequirementMet(std::string_view id) const override;

private:
    std::vector<IAvatarFrameRequirement*> frameRequirements_;
    std::vector<Connection> changed_;
};

struct IAvatarFrameAccessibility {
    virtual ~IAvatarFrameAccessibility() = default;
    virtual bool IsAvatarFrameAccessible(std::string_view avatarFrameId) const = 0;
    // Only of frames in the catalogue; the default one is no part of it.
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
