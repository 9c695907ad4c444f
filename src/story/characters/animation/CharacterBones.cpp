#include "CharacterBones.h"

#include "foundation/text/strings.h"

#include <algorithm>

namespace {
constexpr std::string_view codeBoneMarker = "code_", rootBoneLookup = "basefloor";

// The first active node for which the call returns true, parents first.
template <class Call> Node* FindActiveNode(Node& node, const Call& call) {
    if (call(node)) return &node;
    for (const auto& child : node.RawChildren())
        if (child->ActiveSelf() && !child->IsDestroyed())
            if (Node* const found = FindActiveNode(*child, call)) return found;
    return nullptr;
}
}  // namespace

CharacterCodeBoneInfo::CharacterCodeBoneInfo(Node& bone, int order)
    : Order(order),
      BoneID(bone.name),
      Transform(bone),
      DefaultLocalPosition(bone.position),
      DefaultLocalRotation(bone.rotation) {
    const Quaternion turn = bone.WorldRotation();
    DefaultForward = turn({0, 0, 1});
    DefaultUp = turn({0, 1, 0});
    DefaultRight = turn({1, 0, 0});
}

// ---------------------------------------------------------------- code bones
std::string CharacterBones::GetCodeBoneGrouping(std::string_view boneId) {
    std::string group = ToLower(boneId.substr(boneId.rfind(':') + 1));
    RemoveAll(group, codeBoneMarker);
    return group.substr(0, group.rfind('_'));
}

void CharacterBones::InitializeCodeBones() {
    initialized_ = true;
    codeBoneInfos_.clear();
    codeBoneGroups_.clear();
    FindActiveNode(person_, [this](Node& node) {
        if (!ContainsIgnoringCase(node.name, codeBoneMarker)) return false;
        const CharacterCodeBoneInfo info(node, int(codeBoneInfos_.size()));
        if (codeBoneInfos_.insert_or_assign(node.name, info).second)
            codeBoneGroups_[GetCodeBoneGrouping(node.name)].push_back(node.name);
        return false;
    });
}

const CharacterCodeBoneInfo* CharacterBones::TryGetCodeBoneInfo(std::string_view boneId) {
    if (!initialized_) InitializeCodeBones();
    const auto found = codeBoneInfos_.find(boneId);
    return found != codeBoneInfos_.end() ? &found->second : nullptr;
}

const std::vector<std::string>& CharacterBones::BonesOfGroup(std::string_view groupOrBone) {
    static const std::vector<std::string> none;
    if (!initialized_) InitializeCodeBones();
    auto found = codeBoneGroups_.find(groupOrBone);
    if (found == codeBoneGroups_.end())
        found = codeBoneGroups_.find(GetCodeBoneGrouping(groupOrBone));
    return found != codeBoneGroups_.end() ? found->second : none;
}

// ---------------------------------------------------------------- names
Node* CharacterBones::FindBone(std::string_view name) const {
    if (name.empty()) return nullptr;
    return FindActiveNode(person_, [&](const Node& node) { return node.name == name; });
}

Node* CharacterBones::TryBoneSearch(std::string_view partOfName) const {
    if (partOfName.empty()) return nullptr;
    return FindActiveNode(
        person_, [&](const Node& node) { return ContainsIgnoringCase(node.name, partOfName); });
}

Node* CharacterBones::TryFindRootBone() const { return TryBoneSearch(rootBoneLookup); }

// Contains the root bone twice: at the front, and again with all bones below it.
std::vector<std::string> CharacterBones::GetAllBonesIds() const {
    std::vector<std::string> ids;
    Node* const root = TryFindRootBone();
    if (!root) return ids;
    ids.push_back(root->name);
    FindActiveNode(*root, [&](const Node& node) {
        ids.push_back(node.name);
        return false;
    });
    return ids;
}

std::vector<std::string> CharacterBones::GetAllCodeAnimatableBoneIDs() const {
    std::vector<std::string> ids;
    FindActiveNode(person_, [&](const Node& node) {
        if (ContainsIgnoringCase(node.name, codeBoneMarker)) ids.push_back(node.name);
        return false;
    });
    return ids;
}

std::vector<std::string> CharacterBones::GetAllCodeBoneGroups() const {
    std::vector<std::string> groups;
    for (const std::string& id : GetAllCodeAnimatableBoneIDs())
        if (std::string group = GetCodeBoneGrouping(id); !std::ranges::count(groups, group))
            groups.push_back(std::move(group));
    return groups;
}
