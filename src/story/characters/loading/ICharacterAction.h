// Interfaces of scene records about people. The people and animations that they name are loaded
// before the scene begins.
#pragma once
#include <string>
#include <vector>

struct ICharacterAction {
    virtual ~ICharacterAction() = default;
    virtual std::string CharacterId() const = 0;  // or the id of one of the person's nodes
};

struct ICharacterAnimationAction : ICharacterAction {
    virtual std::vector<std::string> AnimationIds() const = 0;
};

struct ICharacterBoneAction {
    virtual ~ICharacterBoneAction() = default;
    virtual std::string CharacterId() const = 0;
    virtual std::string BoneId() const = 0;
};
