// Finds the logic for each kind of animation. Modules register theirs here.
#pragma once
#include "animation_logic.h"
#include "animation_player.h"
#include "foundation/fibers/fiber.h"

class SceneObjectAnimationLogicRegistry : public ISceneObjectAnimationLogicRegistry {
public:
    void RegisterLogic(std::unique_ptr<ISceneObjectAnimationLogic> logic) override;
    ISceneObjectAnimationLogic& GetLogicForAnimation(
        const SceneObjectAnimation& animation) const override;

private:
    ISceneObjectAnimationLogic* Find(const std::type_info& type) const;
    std::vector<std::unique_ptr<ISceneObjectAnimationLogic>> logics_;
};

// Runs only when its owner steps it.
class SceneObjectAnimationPlayer : public ISceneObjectAnimationPlayer {
public:
    explicit SceneObjectAnimationPlayer(const ISceneObjectAnimationLogicRegistry& logics)
        : logics_(logics) {}

    void Play(Node& node, Ref<SceneObjectAnimation> animation) override;
    void Stop(Node& node) override;
    void Clear() override;
    void Step() override;
    bool AnyRunning() const override;

private:
    struct Run {
        std::uint64_t node;
        unsigned round;  // the last in which it was stepped or started
        Fiber fiber{FiberBucket::Manual};
    };
    Run& ReuseOrAddRun(std::uint64_t node);

    const ISceneObjectAnimationLogicRegistry& logics_;
    std::vector<Run> runs_;  // grouped by node
    unsigned round_ = 0;
};

// Steps another player once a frame, as long as something is playing there.
class AutonomousAnimationPlayer : public ISceneObjectAnimationPlayer {
public:
    explicit AutonomousAnimationPlayer(std::unique_ptr<ISceneObjectAnimationPlayer> manualPlayer)
        : manualPlayer_(std::move(manualPlayer)) {}

    // Sets the first value at once, unless other animations are already running.
    void Play(Node& node, Ref<SceneObjectAnimation> animation) override;
    void Stop(Node& node) override { manualPlayer_->Stop(node); }
    void Clear() override;
    void Step() override {}
    bool AnyRunning() const override { return manualPlayer_->AnyRunning(); }

private:
    Routine StepWhileRunning();

    std::unique_ptr<ISceneObjectAnimationPlayer> manualPlayer_;
    Fiber fiber_;
};

class SceneObjectAnimationPlayerFactory : public ISceneObjectAnimationPlayerFactory {
public:
    explicit SceneObjectAnimationPlayerFactory(const ISceneObjectAnimationLogicRegistry& logics)
        : logics_(logics) {}
    std::unique_ptr<ISceneObjectAnimationPlayer> CreatePlayer() override {
        return std::make_unique<SceneObjectAnimationPlayer>(logics_);
    }

private:
    const ISceneObjectAnimationLogicRegistry& logics_;
};

struct SceneObjectAnimationsSystem {
    SceneObjectAnimationLogicRegistry logicRegistry;
    SceneObjectAnimationPlayerFactory playerFactory{logicRegistry};
};
