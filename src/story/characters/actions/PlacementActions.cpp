/*
 * Carries out the records that place people, remove them and switch their offset. Placing and
 * removing both look up the person's node first, to stop a move that may be under way, and then
 * call the placement controller. Cleanup of a placement removes the person again.
 */
#include "PlacementActions.h"

#include "engine/node/node.h"
#include "story/characters/loading/ICharacterOffsetPositionController.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/locations/GameObjectId.h"
#include "story/stage/IMoveableController.h"
#include "story/stage/Moveable.h"

void PlaceCharacterActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("position", Position);
    m("rotation", Rotation);
    m("persist", Persist);
    m("reset", ResetAnimations);
    m("idleanim", IdleAnimation, Mark::RenamableAnimation);
    m("idleface", IdleAnimationFace, Mark::RenamableAnimation);
}

void DisableCharacterOffsetPositionActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("disableOffset", DisableOffset);
}

Routine PlaceCharacterLogic::Run(const PlaceCharacterActionData& data, ActionRun&) {
    // A person who isn't placed yet has no node, and one without a GameObjectId can't be named to
    // the moveable controller. In both cases placing goes on without the stop.
    if (const Node* const character = placementController_.GetPlacedCharacter(data.characterId))
        if (const auto* const id = character->Find<GameObjectId>())
            moveableController_.StopMove(id->Id());
    // Yields the controller's routine as a step of this one. Persist isn't passed on.
    co_yield placementController_.PlaceCharacter(
        data.characterId, {.position = data.Position,
                           .rotation = data.Rotation,
                           .reset = data.ResetAnimations,
                           .idleAnimationOverride = data.IdleAnimation,
                           .idleFaceAnimationOverride = data.IdleAnimationFace});
}

void PlaceCharacterLogic::Cleanup(const PlaceCharacterActionData& data, ActionRun&) {
    placementController_.RemoveCharacter(data.characterId);
}

Routine RemovePlacedCharacterLogic::Run(const RemovePlacedCharacterActionData& data, ActionRun&) {
    // Has to come before the removal, while the node can still be looked up. Here the person must
    // also have a Moveable.
    if (const Node* const character = placementController_.GetPlacedCharacter(data.characterId))
        if (const auto* const id = character->Find<GameObjectId>();
            id && character->Find<Moveable>())
            moveableController_.StopMove(id->Id());
    // Called even if no placed person was found.
    placementController_.RemoveCharacter(data.characterId);
    co_return;
}

Routine DisableCharacterOffsetPositionLogic::Run(
    const DisableCharacterOffsetPositionActionData& data, ActionRun&) {
    if (data.DisableOffset)
        controller_.DisableOffset(data.characterId);
    else
        controller_.EnableOffset(data.characterId);
    co_return;
}
