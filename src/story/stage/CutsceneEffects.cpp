/*
 * Plays effects in scenes: loads a template by its id, adds a copy to the current place, steps it
 * until it has ended, and removes the copy. Templates are kept by id once loaded, so playing a
 * preloaded effect needs no further load. Each running copy has a record in a shared list, through
 * which it can be found and removed early. The actions at the end only pass the values of scene
 * records on to these calls.
 */
#include "CutsceneEffects.h"

#include "cloud/assets/IPrefabLoader.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/particles.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/locations/ILocationSwitcher.h"

#include <algorithm>

// ---------------------------------------------------------------- one effect
Routine CutsceneEffect::Play() {
    // The parts run side by side, so 3.5 seconds of particles and 2 seconds of clips take about
    // 3.5 seconds, not 5.5.
    std::vector<Routine> parts;
    parts.push_back(PlayParticles());
    parts.push_back(PlayClips());
    return FiberHelper::RunParallel(std::move(parts));
}

Routine CutsceneEffect::PlayParticles() {
    float longest = 0;
    for (Particles* const particles : Owner().FindAllBelow<Particles>()) {
        particles->Play();
        // A particle that appears at the very end can still live for the longest lifetime: a delay
        // of 0.5, a length of 2 and a lifetime of up to 1 give 3.5 seconds.
        longest =
            std::max(longest, particles->delay + particles->length + particles->lifetime.high);
    }
    co_yield Fiber::Wait(longest);
}

Routine CutsceneEffect::PlayClips() {
    co_yield NextStep;
    float longest = 0;
    for (const ClipPlayer* const player : Owner().FindAllBelow<ClipPlayer>())
        longest = std::max(longest, player->Length());
    co_yield Fiber::Wait(longest);
}

// ---------------------------------------------------------------- all effects
CutsceneEffectPlayer::CutsceneEffectPlayer(IPrefabLoaderFactory& prefabLoaderFactory,
                                           const ILocationSwitcher& locationSwitcher)
    : loader_(prefabLoaderFactory.CreateLoader<CutsceneEffect>()),
      locationSwitcher_(locationSwitcher) {}
// Defined here because the header only declares IPrefabLoader, and the unique_ptr needs the
// complete type to delete it.
CutsceneEffectPlayer::~CutsceneEffectPlayer() = default;

Routine CutsceneEffectPlayer::PreloadEffect(std::string effectID) {
    // Only the entry that LoadEffect leaves in loadedEffects_ matters here.
    const EnumeratorResult<CutsceneEffect*> unused;
    co_yield LoadEffect(std::move(effectID), unused);
}

Routine CutsceneEffectPlayer::LoadEffect(std::string effectID,
                                         EnumeratorResult<CutsceneEffect*> result) {
    result.value = nullptr;
    if (const auto known = loadedEffects_.find(effectID); known != loadedEffects_.end()) {
        result.value = known->second;
        co_return;
    }
    co_yield loader_->LoadPrefab(effectID, result);
    // A failed load isn't remembered, so the next call for this id tries again.
    if (result.value) loadedEffects_[effectID] = result.value;
}

Routine CutsceneEffectPlayer::PlayEffect(std::string effectID, Vector3 position,
                                         Quaternion rotation) {
    EnumeratorResult<CutsceneEffect*> original;
    co_yield LoadEffect(effectID, original);
    if (!original.value) co_return;
    Node* const place = locationSwitcher_.CurrentVellumScene();
    Node& parent = place ? *place : NodeTree::Current().CurrentScene();
    Node& copy = parent.Add(original.value->Owner().Copy());
    copy.SetWorldPosition(position);
    copy.SetWorldRotation(rotation);
    const auto running = std::make_shared<RunningEffect>(effectID, copy.Find<CutsceneEffect>());
    spawnedEffects_->push_back(running);
    // Has to come before the effect starts, or a routine that is cut short while playing would
    // leave the copy behind. The lambda shares ownership of the record and the list, so it doesn't
    // depend on the player still existing.
    co_yield OnExit([running, spawned = spawnedEffects_] {
        std::erase(*spawned, running);
        if (running->effect) running->effect->Owner().Destroy();
    });
    running->effectFiber.Start(running->effect->Play());
    while (running->effectFiber.Step()) co_yield NextStep;
}

void CutsceneEffectPlayer::RemoveEffects(const std::string& effectId) {
    std::erase_if(*spawnedEffects_, [&](const std::shared_ptr<RunningEffect>& running) {
        if (!effectId.empty() && running->effectId != effectId) return false;
        // Ends the fiber before the node goes, because PlayClips still uses Owner() after its
        // first wait.
        running->effectFiber.Terminate();
        if (running->effect) running->effect->Owner().Destroy();
        return true;
    });
}

std::vector<std::string> CutsceneEffectPlayer::SpawnedEffects() const {
    std::vector<std::string> ids;
    // An id appears once for each of its running copies, in the order in which they were started.
    for (const auto& running : *spawnedEffects_) ids.push_back(running->effectId);
    return ids;
}

// ---------------------------------------------------------------- records of scenes
void PlayEffectActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("EffectId", EffectId);
    m("position", Position);
    m("rotation", Rotation);
    m("delay", Delay);
}

Routine PlayEffectActionLogic::PreloadAssets(const PlayEffectActionData& data, ActionRun&) {
    return player_.PreloadEffect(data.EffectId);
}

Routine PlayEffectActionLogic::Run(const PlayEffectActionData& data, ActionRun& run) {
    if (run.isSkipping) co_return;
    if (data.Delay > 0) co_yield Fiber::Wait(data.Delay);
    co_yield player_.PlayEffect(data.EffectId, data.Position, data.Rotation);
}

void StopEffectsActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("EffectId", EffectId);
}

Routine StopEffectsActionLogic::Run(const StopEffectsActionData& data, ActionRun&) {
    player_.RemoveEffects(data.EffectId);
    co_return;
}
