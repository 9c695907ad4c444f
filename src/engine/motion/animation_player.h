// Plays animations on nodes, also several on one node.
#pragma once
#include "scene_object_animation.h"

struct ISceneObjectAnimationPlayer {
    virtual ~ISceneObjectAnimationPlayer() = default;

    // None does nothing.
    virtual void Play(Node& node, Ref<SceneObjectAnimation> animation) = 0;
    virtual void Stop(Node& node) = 0;  // all that this player plays there
    virtual void Clear() = 0;
    // What is started meanwhile waits for the next step, what is stopped isn't stepped any more.
    virtual void Step() = 0;
    virtual bool AnyRunning() const = 0;

    void Play(const Ref<SceneObjectAnimator>& animator) {
        if (animator) Play(animator->Target(), animator->animation);
    }
    void Stop(const Ref<SceneObjectAnimator>& animator) {
        if (animator) Stop(animator->Target());
    }
};

struct ISceneObjectAnimationPlayerFactory {
    virtual ~ISceneObjectAnimationPlayerFactory() = default;
    // Its owner steps it.
    virtual std::unique_ptr<ISceneObjectAnimationPlayer> CreatePlayer() = 0;
};
