// For tools that find or rename animations in all components that use them.
#pragma once
#include <string>
#include <vector>

struct ICharacterAnimationUsageProvider {
    virtual ~ICharacterAnimationUsageProvider() = default;
    virtual std::vector<std::string> AnimationIds() const = 0;
};

struct IAnimationRenameHandler {
    virtual ~IAnimationRenameHandler() = default;
    virtual void HandleRenamedAnimation(const std::string& oldName, const std::string& newName) = 0;
};

// Code that plays animations outside scenes names them here, so that tools can find them.
struct ExposedCharacterAnimation {
    std::string CharacterId, AnimationId;
};
struct ICharacterAnimationExposer {
    virtual ~ICharacterAnimationExposer() = default;
    virtual std::vector<ExposedCharacterAnimation> GetExposedAnimations() const = 0;
};
