// A person's bones, found by their names, and those among them that the program turns after the
// clips have posed them. Their names hold "code_"; what stands before the last "_" is their group:
// "wrenna_rig:code_Eye_L" and "wrenna_rig:code_Eye_R" are "eye".
#pragma once
#include "engine/node/node.h"

#include <map>

// How such a bone rests.
struct CharacterCodeBoneInfo {
    CharacterCodeBoneInfo(Node& bone, int order);

    int Order;  // in the tree: parents are turned before what hangs on them
    std::string BoneID;
    Ref<Node> Transform;
    Vector3 DefaultLocalPosition;
    Turn DefaultLocalRotation;
    Vector3 DefaultForward, DefaultUp, DefaultRight;  // in the world
};

// Names are looked for on the person's own node and on what is active below it, parents first.
class CharacterBones {
public:
    explicit CharacterBones(Node& person) : person_(person) {}

    Node& Person() const { return person_; }
    static std::string GetCodeBoneGrouping(std::string_view boneId);

    // Keeps how the bones stand now.
    void InitializeCodeBones();
    const CharacterCodeBoneInfo* TryGetCodeBoneInfo(std::string_view boneId);
    // In the order of the tree; empty when there is no such group. Its name may also be that of one
    // of its bones.
    const std::vector<std::string>& BonesOfGroup(std::string_view groupOrBone);

    Node* FindBone(std::string_view name) const;             // by its whole name
    Node* TryBoneSearch(std::string_view partOfName) const;  // capitals don't count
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
