// Plays animations on nodes. Several can run on one node.
#pragma once
#include "scene_object_animation.h"

struct ISceneObjectAnimationPlayer {
    virtual ~ISceneObjectAnimationPlayer() = default;

    // Does nothing if there is no animation.
    virtual void Play(Node& node, Ref<SceneObjectAnimation> animation) = 0;
    virtual void Stop(Node& node) = 0;  // everything that this player plays there
    virtual void Clear() = 0;
    // An animation that is started during a step waits for the next one; a stopped one isn't
    // stepped any more.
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
    // The owner must step the player.
    virtual std::unique_ptr<ISceneObjectAnimationPlayer> CreatePlayer() = 0;
};
