// Records that move things and people.
#pragma once
#include "IMoveableController.h"
#include "engine/node/component.h"
#include "story/actions/ActionLogic.h"
#include "story/characters/loading/ICharacterAction.h"

// Declarations are enough here, because the actions only hold references to these types.
struct ICharacterAnimationController;
struct ILocationSwitcher;

// ---------------------------------------------------------------- moves
struct MoveableMoveActionData : ParallelActionData,
                                ISerializablePositionalAction,
                                ISerializableRotationalAction,
                                ICharacterAnimationAction {
    std::string MoveableID;
    bool Teleport = false;
    // Speed goes to the controller along with the target. AnimationSpeed goes to the motion
    // controller beside the thing, and Cleanup sets it back to 1 there.
    float Speed = 1, AnimationSpeed = 1;
    bool Interrupt = false;  // ends earlier moves instead of waiting for them
    bool DoStartTransition = false, DoEndTransition = false;
    // Animations for the turns before and after the walk, and for the walk itself. Empty: the usual
    // ones.
    std::string StartTrasitionAnimation, EndTrasitionAnimation, OverrideAnimation;

    void Members(MemberList& m) override;
    // Moveables and people are looked up by the same id here, so the thing to move is also
    // reported as the character whose animation is needed.
    std::string CharacterId() const override { return MoveableID; }
    // The list has one entry even if no animation is set, so readers must expect an empty name.
    std::vector<std::string> AnimationIds() const override { return {OverrideAnimation}; }
};

// The animations of a record also apply to a walk that is already running.
class MoveableMoveActionLogic final : public ActionLogic<MoveableMoveActionData> {
public:
    explicit MoveableMoveActionLogic(IMoveableController& controller) : controller_(controller) {}
    Routine Run(const MoveableMoveActionData& data, ActionRun& run) override;
    // Ends the walk and restores the normal playback speed. It doesn't move the thing back to
    // where it was before the record.
    void Cleanup(const MoveableMoveActionData& data, ActionRun& run) override;

private:
    IMoveableController& controller_;
};

struct MoveableTurnActionData : ParallelActionData, ISerializableRotationalAction {
    std::string MoveableID;
    bool Teleport = false;
    // Replaces all three animation names of the thing. If empty, it clears those that an earlier
    // move has left there.
    std::string Animation;

    void Members(MemberList& m) override;
};

class MoveableTurnActionLogic final : public ActionLogic<MoveableTurnActionData> {
public:
    explicit MoveableTurnActionLogic(IMoveableController& controller) : controller_(controller) {}
    Routine Run(const MoveableTurnActionData& data, ActionRun& run) override;
    void Cleanup(const MoveableTurnActionData& data, ActionRun& run) override;

private:
    IMoveableController& controller_;
};

// ---------------------------------------------------------------- following a bone
struct MoveableFollowActionData : ActionData, FollowedCoordinates {
    // The record is itself a FollowedCoordinates, so the bone actions pass it straight to the
    // controller as the choice of axes and the offset.
    std::string MoveableID;
    void Members(MemberList& m) override;
};

struct MoveableFollowFollowCharacterBoneActionData : MoveableFollowActionData,
                                                     ICharacterAction,
                                                     ICharacterBoneAction {
    std::string Character, Bone;
    float AutoStopFollow = 0;  // seconds; 0: no limit

    void Members(MemberList& m) override;
    std::string CharacterId() const override { return Character; }
    std::string BoneId() const override { return Bone; }
};

// Run only starts the following and ends at once. The controller carries on with it until Cleanup,
// the time limit or another call ends it. Cleanup then sends the thing back to its initial
// position, not to where it was before the record.
class MoveableFollowCharacterBoneActionLogic final
    : public ActionLogic<MoveableFollowFollowCharacterBoneActionData> {
public:
    MoveableFollowCharacterBoneActionLogic(IMoveableController& controller,
                                           ICharacterAnimationController& people)
        : controller_(controller), people_(people) {}
    Routine Run(const Data& data, ActionRun& run) override;
    void Cleanup(const Data& data, ActionRun& run) override;

private:
    IMoveableController& controller_;
    ICharacterAnimationController& people_;
};

// Has no time limit, unlike the record for following, because the thing is placed once and then
// left there.
struct PlaceMoveableFollowAtCharacterBoneActionData : MoveableFollowActionData,
                                                      ICharacterBoneAction {
    std::string Character, Bone;

    void Members(MemberList& m) override;
    std::string CharacterId() const override { return Character; }
    std::string BoneId() const override { return Bone; }
};

class PlaceMoveableAtCharacterBoneActionLogic final
    : public ActionLogic<PlaceMoveableFollowAtCharacterBoneActionData> {
public:
    PlaceMoveableAtCharacterBoneActionLogic(IMoveableController& controller,
                                            ICharacterAnimationController& people)
        : controller_(controller), people_(people) {}
    Routine Run(const Data& data, ActionRun& run) override;
    // PlaceAtTransform ends any earlier following, so there is nothing to stop here, and moving
    // the thing back is enough.
    void Cleanup(const Data& data, ActionRun&) override { controller_.Reset(data.MoveableID); }

private:
    IMoveableController& controller_;
    ICharacterAnimationController& people_;
};

struct MoveableStopFollowActionData : ActionData {
    std::string MoveableID;
    void Members(MemberList& m) override;
};

// Only ends the following. Unlike the Cleanup of the action that started it, it doesn't send the
// thing back to its initial position.
class MoveableStopFollowActionLogic final : public ActionLogic<MoveableStopFollowActionData> {
public:
    explicit MoveableStopFollowActionLogic(IMoveableController& controller)
        : controller_(controller) {}
    Routine Run(const MoveableStopFollowActionData& data, ActionRun& run) override;

private:
    IMoveableController& controller_;
};

struct MoveableResetActionData : ActionData {
    std::string MoveableID;
    void Members(MemberList& m) override;
};

// Reset isn't among the calls that end a following. A thing that still follows a node needs a
// record that stops this first, if it's to stay at its initial position.
class MoveableResetActionLogic final : public ActionLogic<MoveableResetActionData> {
public:
    explicit MoveableResetActionLogic(IMoveableController& controller) : controller_(controller) {}
    Routine Run(const MoveableResetActionData& data, ActionRun& run) override;

private:
    IMoveableController& controller_;
};

// ---------------------------------------------------------------- attached to something else
struct MoveableParentActionData : ActionData {
    std::string MoveableID;
    std::string ParentPath;  // a top node of the place, or a path below one
    void Members(MemberList& m) override;
};

// One object serves several runs, and things attached by different runs can overlap. Run therefore
// adds an entry to moved_ for each attachment, and Cleanup uses only the entry of its own run, so
// the runs can be cleaned up in any order.
class MoveableParentActionLogic final : public ActionLogic<MoveableParentActionData> {
public:
    MoveableParentActionLogic(IMoveableController& controller, ILocationSwitcher& locationSwitcher)
        : controller_(controller), locationSwitcher_(locationSwitcher) {}
    Routine Run(const MoveableParentActionData& data, ActionRun& run) override;
    void Cleanup(const MoveableParentActionData& data, ActionRun& run) override;

private:
    struct MovedNode {
        // Only compared, to find the entry of a run again. Run and Cleanup must therefore get the
        // same ActionRun object, not a copy.
        const ActionRun* by;
        // Either node can be destroyed while the thing is attached, so both are checked before
        // use.
        Ref<Node> node, oldParent;
    };
    // Gives null for an empty path, if there is no current place, or if nothing matches. Run then
    // leaves the thing where it is.
    Node* FindParent(const std::string& path) const;

    IMoveableController& controller_;
    ILocationSwitcher& locationSwitcher_;
    // The order matters: Cleanup takes entries behind its own as later attachments, and passes the
    // old parent on to the first one for the same thing.
    std::vector<MovedNode> moved_;  // not returned yet, in the order in which they were moved
};
