// Effects in scenes: particles and clips that play once, and are then removed.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "story/actions/ActionLogic.h"
#include "story/cameras/RevealAttachment.h"

#include <map>

template <class T> struct IPrefabLoader;
struct ILocationSwitcher;
struct IPrefabLoaderFactory;

// On the topmost node of an effect's template.
class CutsceneEffect final : public RevealAttachment {
public:
    Routine Play();  // ends when its longest part has ended

private:
    Routine PlayParticles();
    Routine PlayClips();
};

class CutsceneEffectPlayer {
public:
    CutsceneEffectPlayer(IPrefabLoaderFactory& prefabLoaderFactory,
                         const ILocationSwitcher& locationSwitcher);
    ~CutsceneEffectPlayer();

    Routine PreloadEffect(std::string effectID);
    Routine LoadEffect(std::string effectID, EnumeratorResult<CutsceneEffect*> result);
    // Ends with the effect, which is then removed. It's also removed if the routine is cut short.
    Routine PlayEffect(std::string effectID, Vector3 position, Quaternion rotation);
    void RemoveEffects(const std::string& effectId);  // an empty id: all of them
    std::vector<std::string> SpawnedEffects() const;

private:
    struct RunningEffect {
        std::string effectId;
        Ref<CutsceneEffect> effect;
        Fiber effectFiber{FiberBucket::Manual};
    };
    using Spawned = std::vector<std::shared_ptr<RunningEffect>>;

    const std::unique_ptr<IPrefabLoader<CutsceneEffect>> loader_;
    const ILocationSwitcher& locationSwitcher_;
    std::map<std::string, CutsceneEffect*> loadedEffects_;
    const std::shared_ptr<Spawned> spawnedEffects_ = std::make_shared<Spawned>();
};

// ---------------------------------------------------------------- records of scenes
struct PlayEffectActionData : ParallelActionData,
                              ISerializablePositionalAction,
                              ISerializableRotationalAction {
    std::string EffectId;
    float Delay = 0;  // seconds
    void Members(MemberList& m) override;
};

// Effects must end by themselves, because a skip waits for them.
class PlayEffectActionLogic final : public ActionLogic<PlayEffectActionData> {
public:
    explicit PlayEffectActionLogic(CutsceneEffectPlayer& player) : player_(player) {}
    Routine PreloadAssets(const PlayEffectActionData& data, ActionRun& run) override;
    Routine Run(const PlayEffectActionData& data, ActionRun& run) override;

private:
    CutsceneEffectPlayer& player_;
};

struct StopEffectsActionData : ActionData {
    std::string EffectId;  // empty: all
    void Members(MemberList& m) override;
};

class StopEffectsActionLogic final : public ActionLogic<StopEffectsActionData> {
public:
    explicit StopEffectsActionLogic(CutsceneEffectPlayer& player) : player_(player) {}
    Routine Run(const StopEffectsActionData& data, ActionRun& run) override;

private:
    CutsceneEffectPlayer& player_;
};
