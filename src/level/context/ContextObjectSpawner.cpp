/*
 * Shows an object that suits the kind of level, once both a context has arrived and the component
 * has had its first run. Whichever comes last triggers the spawning, because UpdateVisuals stores
 * the context even when it can't act yet. The decision makers then supply the node, and Spawn
 * places it under the pivot if they ask for that.
 */
#include "ContextObjectSpawner.h"

void LevelPlayingContextObjectSpawner::Members(MemberList& m) {
    m("decisionMakers", decisionMakers_);
    m("pivotForParenting", pivotForParenting_);
    m("allowedToSpawn", allowedToSpawn_);
    m("onlyUpdateOneTime", onlyUpdateOneTime_);
}

void LevelPlayingContextObjectSpawner::OnFirstRun() {
    isReady_ = true;
    // Passes a copy, because UpdateVisuals assigns its argument to context_ and would otherwise be
    // given a reference into that same member.
    if (context_) UpdateVisuals(LevelPlayingContext(*context_));
}

void LevelPlayingContextObjectSpawner::UpdateVisuals(const LevelPlayingContext& context) {
    if (onlyUpdateOneTime_ && hasUpdatedOnce_) return;
    context_ = context;
    if (!isReady_ || instance_) return;
    hasUpdatedOnce_ = true;
    // All makers are set up before the first one is asked. A Setup may hide its object, as the
    // default maker's does, so it mustn't run after a CreateInstance has shown one.
    for (const auto& maker : decisionMakers_) maker->Setup();
    int spawned = 0;
    for (const auto& maker : decisionMakers_)
        if (spawned < allowedToSpawn_ && maker->HasObjectToShow(context)) {
            Spawn(*maker);
            ++spawned;
        }
}

void LevelPlayingContextObjectSpawner::Spawn(LevelPlayingContextSpawnDecisionMaker& maker) {
    instance_ = maker.CreateInstance(*context_);
    // Makers that return a node already in place leave this false and keep its parent, layer,
    // position and scale.
    if (!maker.RequiresPositioningOfInstance()) return;
    instance_->SetParent(*pivotForParenting_);
    instance_->SetLayerRecursively(Owner().layer);
    instance_->position = {};
    instance_->scale = {1, 1, 1};
}
