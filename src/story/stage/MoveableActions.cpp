/*
 * Turns scene records into calls to the IMoveableController, which finds things by their ids.
 * Moves and turns first write their animation settings to the motion controller beside the thing,
 * then return the controller's routine for the caller to step. The bone actions look up a person's
 * bone and hand its node to the controller. Attaching a thing to another node is done here,
 * directly in the node tree. Each such change is noted in moved_, so that the Cleanup of the same
 * run can undo it.
 */
#include "MoveableActions.h"

#include "IMoveableMotionController.h"
#include "IMoveableParentListener.h"
#include "Moveable.h"
#include "engine/node/node_tree.h"
#include "story/characters/animation/ICharacterAnimationController.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/locations/ILocationSwitcher.h"
#include "story/rendering/light/LightmappedScene.h"

#include <algorithm>

// ---------------------------------------------------------------- records
void MoveableMoveActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("mid", MoveableID);
    m("pos", Position);
    m("rotn", Rotation);
    m("tel", Teleport);
    m("spd", Speed);
    m("aspd", AnimationSpeed);
    m("interrupt", Interrupt);
    m("trans", DoStartTransition);
    m("trane", DoEndTransition);
    m("tanim", StartTrasitionAnimation);
    m("tanime", EndTrasitionAnimation);
    m("anim", OverrideAnimation);
}

void MoveableTurnActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("mid", MoveableID);
    m("rotn", Rotation);
    m("tel", Teleport);
    m("anim", Animation);
}

void MoveableFollowActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("moveableID", MoveableID);
    m("XPos", XPos);
    m("YPos", YPos);
    m("ZPos", ZPos);
    m("XRot", XRot);
    m("YRot", YRot);
    m("ZRot", ZRot);
    m("Offset", Offset);
}

void MoveableFollowFollowCharacterBoneActionData::Members(MemberList& m) {
    MoveableFollowActionData::Members(m);
    m("characterId", Character);
    m("boneId", Bone);
    m("autoStop", AutoStopFollow);
}

void PlaceMoveableFollowAtCharacterBoneActionData::Members(MemberList& m) {
    MoveableFollowActionData::Members(m);
    m("characterId", Character);
    m("boneId", Bone);
}

void MoveableStopFollowActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("moveableID", MoveableID);
}

void MoveableResetActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("moveableID", MoveableID);
}

void MoveableParentActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("moveableID", MoveableID);
    m("parentPath", ParentPath);
}

// ---------------------------------------------------------------- moves
static MoveableMotion* MotionOf(IMoveableController& controller, const std::string& id) {
    // Gives null both for an unknown id and for a thing without a motion controller. Callers then
    // leave out the animation settings, but still ask the controller to move the thing.
    const auto* const moveable = controller.TryGetMoveable(id);
    auto* const beside = moveable ? moveable->Owner().Find<IMoveableMotionController>() : nullptr;
    return beside ? &beside->Motion() : nullptr;
}

static void StopMoves(IMoveableController& controller, const std::string& id) {
    // Ends all moves of the thing, not just the one that the record being cleaned up has started.
    controller.StopMove(id);
    // A move may have set another playback speed, such as 1.5, which would otherwise carry over to
    // later animations.
    if (auto* const motion = MotionOf(controller, id)) motion->MoveAnimationSpeed = 1;
}

// The shade of furniture is baked into walls and floors, so it can't slide along. Scenes that move
// furniture at once also put it back, so its shade stays.
static void HideShade(const Node& thing) {
    for (LightmappedScene* const shade : thing.FindAllBelow<LightmappedScene>()) shade->SetAlpha(0);
}

Routine MoveableMoveActionLogic::Run(const MoveableMoveActionData& data, ActionRun& run) {
    // Comes before the new settings are written, so that the earlier moves are over by then. If
    // there was just one, the thing has jumped to its goal, and the new walk starts from there.
    if (data.Interrupt) controller_.StopMove(data.MoveableID);
    const auto* const thing = controller_.TryGetMoveable(data.MoveableID);
    if (thing && !data.Teleport) HideShade(thing->Owner());
    if (auto* const motion = MotionOf(controller_, data.MoveableID)) {
        motion->MoveAnimationSpeed = data.AnimationSpeed;
        motion->OverrideAnimation = data.OverrideAnimation;
        motion->StartTransitionAnimation = data.StartTrasitionAnimation;
        motion->EndTransitionAnimation = data.EndTrasitionAnimation;
    }
    // This function isn't a coroutine, so everything above happens as soon as Run is called. The
    // walk itself only advances while the returned routine is stepped.
    return controller_.Move(data.MoveableID, {.TargetPosition = data.Position,
                                              .TargetRotation = data.Rotation,
                                              .Speed = data.Speed,
                                              .Teleport = data.Teleport,
                                              .IsSkipping = run.isSkipping,
                                              .StartTurnTransition = data.DoStartTransition,
                                              .EndTurnTransition = data.DoEndTransition});
}

void MoveableMoveActionLogic::Cleanup(const MoveableMoveActionData& data, ActionRun&) {
    StopMoves(controller_, data.MoveableID);
}

Routine MoveableTurnActionLogic::Run(const MoveableTurnActionData& data, ActionRun& run) {
    if (auto* const motion = MotionOf(controller_, data.MoveableID)) {
        motion->MoveAnimationSpeed = 1;
        // A turn can be played as a turn on the spot or as one before or after a walk, so all
        // three names get the same animation.
        motion->OverrideAnimation = motion->StartTransitionAnimation =
            motion->EndTransitionAnimation = data.Animation;
    }
    return controller_.Turn(data.MoveableID, data.Rotation, data.Teleport, run.isSkipping);
}

void MoveableTurnActionLogic::Cleanup(const MoveableTurnActionData& data, ActionRun&) {
    StopMoves(controller_, data.MoveableID);
}

// ---------------------------------------------------------------- following a bone
Routine MoveableFollowCharacterBoneActionLogic::Run(const Data& data, ActionRun&) {
    // If the person or the bone can't be found, nothing happens, and the thing stays where it is.
    if (Node* const bone = people_.TryGetCharacterBone(data.Character, data.Bone))
        controller_.FollowTransform(data.MoveableID, *bone, data, data.AutoStopFollow);
    co_return;
}

void MoveableFollowCharacterBoneActionLogic::Cleanup(const Data& data, ActionRun&) {
    // Has to come before Reset, because a thing that still follows the bone would be pulled away
    // from its initial position again.
    controller_.StopFollow(data.MoveableID);
    controller_.Reset(data.MoveableID);
}

Routine PlaceMoveableAtCharacterBoneActionLogic::Run(const Data& data, ActionRun&) {
    if (const Node* const bone = people_.TryGetCharacterBone(data.Character, data.Bone))
        controller_.PlaceAtTransform(data.MoveableID, *bone, data);
    co_return;
}

Routine MoveableStopFollowActionLogic::Run(const MoveableStopFollowActionData& data, ActionRun&) {
    controller_.StopFollow(data.MoveableID);
    co_return;
}

Routine MoveableResetActionLogic::Run(const MoveableResetActionData& data, ActionRun&) {
    controller_.Reset(data.MoveableID);
    co_return;
}

// ---------------------------------------------------------------- attached to something else
Node* MoveableParentActionLogic::FindParent(const std::string& path) const {
    const Node* const place = locationSwitcher_.CurrentVellumScene();
    if (!place || path.empty()) return nullptr;
    // Goes through the top nodes in order and tries the name of each, then the path below it,
    // before the next one. With the top nodes House and Garden, the path "Garden" gives the top
    // node only if nothing is found under that path below House. A path that leads below a top
    // node leaves out the name of that top node.
    for (Node* const top : place->Children()) {
        if (top->name == path) return top;
        if (Node* const found = top->FindNode(path)) return found;
    }
    return nullptr;
}

// Turns off offsets, such as that of high heels, because they only make sense on the floor.
// A thing that is attached to something else stays exactly where it's put.
Routine MoveableParentActionLogic::Run(const MoveableParentActionData& data, ActionRun& run) {
    const auto* const moveable = controller_.TryGetMoveable(data.MoveableID);
    Node* const parent = moveable ? FindParent(data.ParentPath) : nullptr;
    // A thing can't be attached to a node below itself, because the tree would then contain a
    // loop.
    if (!parent || parent->IsBelow(moveable->Owner())) co_return;
    Node& node = moveable->Owner();
    // Notes the old parent before SetParent replaces it. Runs that return above leave no entry, so
    // their Cleanup has nothing to undo.
    moved_.push_back({&run, node, node.Parent()});
    node.SetParent(*parent, KeepWorldTransform::Yes);
    for (auto* const element :
         node.FindAllBelow<OffsetPositionVisualCharacterElement>(Search::All)) {
        element->Owner().position = {};
        element->SetEnabled(false);
    }
    // Listeners are told last, when the thing is already below its new parent and its offsets are
    // off.
    for (auto* const listener : node.FindAllBelow<IMoveableParentListener>(Search::All))
        listener->Reparented(*parent);
}

// If the thing has been attached again since then, it stays there. The later run will return it to
// where this one has taken it from.
void MoveableParentActionLogic::Cleanup(const MoveableParentActionData&, ActionRun& run) {
    const auto own = std::ranges::find(moved_, &run, &MovedNode::by);
    if (own == moved_.end()) return;
    // A copy, because erasing the entry below invalidates the iterator.
    const MovedNode mine = *own;
    // erase returns the position after the removed entry, so only attachments made after this one
    // are searched.
    const auto later = std::find_if(moved_.erase(own), moved_.end(),
                                    [&](const MovedNode& one) { return one.node == mine.node; });
    if (later != moved_.end()) {
        // Suppose a thing from Hall is attached to Cart by one run and then to Boat by a second.
        // The second entry has Cart as its old parent. If the first run is cleaned up first, that
        // entry gets Hall instead and the thing stays on Boat. The Cleanup of the second run then
        // returns it to Hall.
        later->oldParent = mine.oldParent;
        return;
    }
    // The thing may have been destroyed while it was attached. Its entry is already gone from the
    // list by now.
    if (!mine.node) return;
    Node& node = *mine.node;
    // Without an old parent to go back to, the thing goes to the current scene. Its position in
    // the world stays the same either way.
    node.SetParent(mine.oldParent ? *mine.oldParent : NodeTree::Current().CurrentScene(),
                   KeepWorldTransform::Yes);
    for (auto* const element : node.FindAllBelow<OffsetPositionVisualCharacterElement>(Search::All))
        element->SetEnabled(true);
    for (auto* const listener : node.FindAllBelow<IMoveableParentListener>(Search::All))
        listener->Unparented();
}
