#include "CutsceneData.h"

#include "foundation/random/guid.h"
#include "foundation/records/kinds.h"
#include "foundation/text/base64.h"

#include <algorithm>
#include <charconv>
#include <set>
#include <utility>

// The 16 bytes of a new GUID in base64, which makes 24 characters.
static std::string NewBase64Guid() {
    std::string guid = NewGuid(), bytes;
    std::erase(guid, '-');
    for (std::size_t i = 0; i + 1 < guid.size(); i += 2) {
        unsigned char byte = 0;
        std::from_chars(&guid[i], &guid[i] + 2, byte, 16);
        bytes += char(byte);
    }
    return ToBase64(bytes);
}

const std::string& ActionData::GUID() const {
    if (guid_.empty()) guid_ = NewBase64Guid();
    return guid_;
}

// ---------------------------------------------------------------- members
void ActionData::Members(MemberList& m) {
    m("guid", guid_);
    m("Condition", Conditions);
}
void ParallelActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("parallel", IsParallel);
}
void ActionGroup::Members(MemberList& m) {
    m("N", Name);
    m("actions", Actions);
    m("c", Color);
}
void CutsceneData::Members(MemberList& m) {
    m("actions", LegacyActions);
    m("groups", ActionGroups);
}

// Puts the records of old files, which have no groups, into a group. If records share a GUID, only
// the last one in the first of their groups keeps it. The others get a new one when it's needed.
void CutsceneData::OnMembersRead() {
    if (!LegacyActions.empty()) {
        ActionGroup& upgraded = *ActionGroups.emplace(ActionGroups.begin());
        upgraded.Name = "UpgradedGroup";
        upgraded.Actions = std::exchange(LegacyActions, {});
    }
    std::set<std::string_view> seen;
    for (ActionGroup& group : ActionGroups) {
        std::erase(group.Actions, nullptr);
        for (auto action = group.Actions.rbegin(); action != group.Actions.rend(); ++action) {
            std::string& guid = (*action)->guid_;
            if (!guid.empty() && !seen.insert(guid).second) guid.clear();
        }
    }
}

// ---------------------------------------------------------------- finding records
std::vector<const ActionData*> CutsceneData::Actions() const {
    std::vector<const ActionData*> all;
    for (const ActionGroup& group : ActionGroups)
        for (const auto& action : group.Actions) all.push_back(action.get());
    return all;
}

int CutsceneData::ActionCount() const {
    std::size_t count = 0;
    for (const ActionGroup& group : ActionGroups) count += group.Actions.size();
    return int(count);
}

int CutsceneData::GetActionIndex(const ActionData& action) const {
    const auto all = Actions();
    const auto found = std::ranges::find(all, &action);
    return found == all.end() ? -1 : int(found - all.begin());
}

const ActionData* CutsceneData::GetActionAtIndex(int index) const {
    return index < 0 || index >= ActionCount() ? nullptr : Actions()[std::size_t(index)];
}

const ActionGroup* CutsceneData::FindParentGroup(const ActionData& action) const {
    for (const ActionGroup& group : ActionGroups)
        for (const auto& one : group.Actions)
            if (one.get() == &action) return &group;
    return nullptr;
}
