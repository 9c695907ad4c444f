// A scene as its file describes it: groups of records that are played one after another. See
// docs/scenes.md.
#pragma once
#include "foundation/records/json.h"
#include "foundation/records/members.h"
#include "story/locations/ValueRecords.h"

#include <memory>
#include <string>
#include <vector>

// A condition for running a record. Each kind is a class with members of its own.
struct ConditionData {
    virtual ~ConditionData() = default;
    virtual void Members(MemberList&) {}

    Json originalJson;  // the original text of an unknown kind; otherwise null
};

// The base of all records of a scene. Several plays may share a record, so anything that belongs to
// a single play goes into its ActionRun.
struct ActionData {
    virtual ~ActionData() = default;
    virtual void Members(MemberList& m);  // overrides must begin with ActionData::Members(m)

    // Identifies the record. Created on first use if the record has none.
    const std::string& GUID() const;

    std::vector<std::unique_ptr<ConditionData>> Conditions;  // all of them have to hold
    Json originalJson;  // the original text of an unknown kind; otherwise null

private:
    friend struct CutsceneData;
    mutable std::string guid_;
};

// A record that can run in parallel with those after it.
struct ParallelActionData : ActionData {
    bool IsParallel = false;
    // Overrides must begin with ParallelActionData::Members(m).
    void Members(MemberList& m) override;
};

// Marks records that need no logic.
struct IActionHasNoLogic {
    virtual ~IActionHasNoLogic() = default;
};
// Marks records at which the scene waits for everything that runs in parallel.
struct IParallelActionSyncPoint : IActionHasNoLogic {};

// Base classes of records with a position or a rotation. List these members in the record's own
// Members. Scenes in views are moved aside by these positions (CutsceneWidgetController.cpp), so
// without this base, a record would act in the wrong place there.
struct ISerializablePositionalAction {
    virtual ~ISerializablePositionalAction() = default;
    JsonSerializableVector3 Position;
};
struct ISerializableRotationalAction {
    virtual ~ISerializableRotationalAction() = default;
    JsonSerializableQuaternion Rotation;
};

// Groups only help the writers of scenes: when a scene is played, all groups are one list.
struct ActionGroup {
    std::string Name = "New Group";
    std::vector<std::unique_ptr<ActionData>> Actions;
    JsonSerializableColor Color = Colour{0.2f, 0.2f, 0.2f, 0.5f};
    void Members(MemberList& m);
};

struct CutsceneData {
    std::vector<std::unique_ptr<ActionData>> LegacyActions;  // from old files; empty once read
    std::vector<ActionGroup> ActionGroups;
    void Members(MemberList& m);
    void OnMembersRead();

    // All records in the order in which they are played.
    std::vector<const ActionData*> Actions() const;
    int ActionCount() const;
    int GetActionIndex(const ActionData& action) const;   // -1 if it isn't in this scene
    const ActionData* GetActionAtIndex(int index) const;  // null if out of range
    const ActionGroup* FindParentGroup(const ActionData& action) const;

    // T may be a base class.
    template <class T> const T* GetFirstActionOfType() const {
        for (const ActionGroup& group : ActionGroups)
            for (const auto& action : group.Actions)
                if (auto* const found = dynamic_cast<const T*>(action.get())) return found;
        return nullptr;
    }
};
