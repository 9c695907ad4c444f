// A scene as it is written: groups of records, played one after another. docs/scenes.md tells how.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"
#include "story/locations/ValueRecords.h"

#include <memory>
#include <string>
#include <vector>

// What has to be true for a record to run. Each kind is a class with members of its own.
struct ConditionData {
    virtual ~ConditionData() = default;
    virtual void Members(MemberList&) {}

    Json asWritten;  // of a kind that this program doesn't know; otherwise null
};

// The base of all records of a scene. Documents are shared by all who play them, so nothing that
// happens in a play is kept here: see ActionRun.
struct ActionData {
    virtual ~ActionData() = default;
    virtual void Members(MemberList& m);  // begin yours with ActionData::Members(m)

    // The record's identity, made when it's first asked for.
    const std::string& GUID() const;

    std::vector<std::unique_ptr<ConditionData>> Conditions;  // all of them have to hold
    Json asWritten;  // of a kind that this program doesn't know; otherwise null

private:
    friend struct CutsceneData;
    mutable std::string guid_;
};

// A record that may run beside the ones that follow it.
struct ParallelActionData : ActionData {
    bool IsParallel = false;
    void Members(MemberList& m) override;  // begin yours with ParallelActionData::Members(m)
};

// Markers of records: no logic is looked for …
struct IActionHasNoLogic {
    virtual ~IActionHasNoLogic() = default;
};
// … and the scene waits here for all that runs side by side.
struct IParallelActionSyncPoint : IActionHasNoLogic {};

// Records that stand somewhere in a place have these. Each names them in its own Members.
struct ISerializablePositionalAction {
    virtual ~ISerializablePositionalAction() = default;
    JsonSerializableVector3 Position;
};
struct ISerializableRotationalAction {
    virtual ~ISerializableRotationalAction() = default;
    JsonSerializableQuaternion Rotation;
};

// For writers only: groups are played as one list.
struct ActionGroup {
    std::string Name = "New Group";
    std::vector<std::unique_ptr<ActionData>> Actions;
    JsonSerializableColor Color = Colour{0.2f, 0.2f, 0.2f, 0.5f};
    void Members(MemberList& m);
};

struct CutsceneData {
    std::vector<std::unique_ptr<ActionData>> LegacyActions;  // of old files; empty once it's read
    std::vector<ActionGroup> ActionGroups;
    void Members(MemberList& m);
    void OnMembersRead();

    // All records in the order in which they are played.
    std::vector<const ActionData*> Actions() const;
    int ActionCount() const;
    int GetActionIndex(const ActionData& action) const;   // -1: it isn't in here
    const ActionData* GetActionAtIndex(int index) const;  // none outside the list
    const ActionGroup* FindParentGroup(const ActionData& action) const;

    // Of this class or one derived from it.
    template <class T> const T* GetFirstActionOfType() const {
        for (const ActionGroup& group : ActionGroups)
            for (const auto& action : group.Actions)
                if (auto* const found = dynamic_cast<const T*>(action.get())) return found;
        return nullptr;
    }
};
