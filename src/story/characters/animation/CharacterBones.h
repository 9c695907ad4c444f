// Finds a person's bones by name. Bones with "code_" in their names can be turned by the program
// after the clips have posed them. The text between "code_" and the last "_" is their group, in
// lower case: "wrenna_rig:code_Eye_L" and "wrenna_rig:code_Eye_R" are "eye".
#pragma once
#include "engine/node/node.h"

#include <map>

// A bone that the program turns, in its rest pose.
struct CharacterCodeBoneInfo {
    CharacterCodeBoneInfo(Node& bone, int order);

    int Order;  // in the tree: parents are turned before their children
    std::string BoneID;
    Ref<Node> Transform;
    Vector3 DefaultLocalPosition;
    Quaternion DefaultLocalRotation;
    Vector3 DefaultForward, DefaultUp, DefaultRight;  // in world space
};

// Searches the person's own node and all active nodes below it, parents first.
class CharacterBones {
public:
    explicit CharacterBones(Node& person) : person_(person) {}

    Node& Person() const { return person_; }
    static std::string GetCodeBoneGrouping(std::string_view boneId);

    // Takes the bones' current pose as their rest pose.
    void InitializeCodeBones();
    const CharacterCodeBoneInfo* TryGetCodeBoneInfo(std::string_view boneId);
    // In the order of the tree; empty if there is no such group. Also accepts one of the group's
    // bones.
    const std::vector<std::string>& BonesOfGroup(std::string_view groupOrBone);

    Node* FindBone(std::string_view name) const;             // by its whole name
    Node* TryBoneSearch(std::string_view partOfName) const;  // ignores case
    Node* TryFindRootBone() const;
    std::vector<std::string> GetAllBonesIds() const;
    std::vector<std::string> GetAllCodeAnimatableBoneIDs() const;
    std::vector<std::string> GetAllCodeBoneGroups() const;

private:
    Node& person_;
    bool initialized_ = false;
    std::map<std::string, CharacterCodeBoneInfo, std::less<>> codeBoneInfos_;
    std::map<std::string, std::vector<std::string>, std::less<>> codeBoneGroups_;
};
