// For tools that look for animations, or give them other names, wherever components name them.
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

// What is played outside of scenes has to be named by whoever plays it, so that it is packed with
// the person.
struct ExposedCharacterAnimation {
    std::string CharacterId, AnimationId;
};
struct ICharacterAnimationExposer {
    virtual ~ICharacterAnimationExposer() = default;
    virtual std::vector<ExposedCharacterAnimation> GetExposedAnimations() const = 0;
};
