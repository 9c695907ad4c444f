// Records of scenes that have to do with people. What they name is loaded before the scene begins.
#pragma once
#include <string>
#include <vector>

struct ICharacterAction {
    virtual ~ICharacterAction() = default;
    virtual std::string CharacterId() const = 0;  // or the id of a node that stands for her
};

struct ICharacterAnimationAction : ICharacterAction {
    virtual std::vector<std::string> AnimationIds() const = 0;
};

struct ICharacterBoneAction {
    virtual ~ICharacterBoneAction() = default;
    virtual std::string CharacterId() const = 0;
    virtual std::string BoneId() const = 0;
};
