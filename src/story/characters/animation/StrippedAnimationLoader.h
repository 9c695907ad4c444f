// Loads each of a person's clips when it is first needed. Until then, the skeleton on the same node
// only has the clip's name and length.
#pragma once
#include "CharacterAnimation.h"
#include "ICharacterAnimationClipLoader.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber_runner.h"

#include <map>
#include <set>

class SkeletonAnimator;

class StrippedAnimationLoader : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    void Initialize(ICharacterAnimationClipLoader& clipLoader);

    void LoadAnimation(const CharacterAnimation& animation);  // all its clips
    // If a clip couldn't be loaded, you may try again. Clips without an id are never loaded.
    void LoadAnimation(const std::string& clipName);
    bool IsAnimationLoadedOrLoading(const CharacterAnimation& animation) const;
    bool IsAnimationLoaded(const CharacterAnimation& animation) const;
    bool IsAnimationLoaded(std::string_view clipName) const;

    float GetClipDuration(std::string_view clipName) const;  // -1 if it isn't in the list
    const std::string* TryGetClipGuid(std::string_view clipName) const;
    void AddMapping(const std::string& clipName, float duration, std::string clipAssetId);

private:
    struct AnimationInfo {
        float clipDuration;  // seconds
        std::string clipId;
    };
    Routine Fetch(std::string clipName, std::string clipId);
    void Apply(const std::string& clipName, SharedClip clip);

    // The map below as parallel lists, for documents.
    std::vector<std::string> animationClipNames_, animationClipIds_;
    std::vector<float> animationDurations_;

    std::map<std::string, AnimationInfo, std::less<>> animationClipsMap_;
    std::map<std::string, SharedClip, std::less<>> loadedClips_;  // null: not loaded yet
    std::set<CharacterAnimation> seenCharacterAnimations_;
    ICharacterAnimationClipLoader* clipLoader_ = nullptr;
    std::string characterGuid_;
    std::unique_ptr<FiberRunner> fiberRunner_;
};

class StrippedAnimationLoaderController final : ComponentLifecycleHandler<StrippedAnimationLoader> {
public:
    explicit StrippedAnimationLoaderController(ICharacterAnimationClipLoader& clipLoader)
        : ComponentLifecycleHandler(InitializationTiming::Creation), clipLoader_(clipLoader) {}

private:
    void InitializeComponent(StrippedAnimationLoader& loader) override {
        loader.Initialize(clipLoader_);
    }
    ICharacterAnimationClipLoader& clipLoader_;
};
