// The clips that one layer of a person plays, one after another. The first entry is playing. A loop
// without a custom duration repeats until something else is queued.
#pragma once
#include "CharacterAnimation.h"

class SkeletonAnimator;

struct ICharacterAnimationInfoProvider {
    virtual ~ICharacterAnimationInfoProvider() = default;
    // In seconds; 0 or less for unknown clips.
    virtual float GetAnimationDuration(std::string_view clipName) const = 0;
};

struct CharacterAnimationQueueEntry {
    enum class EntryType { inAnimation, mainAnimation, outAnimation, delay };

    CharacterAnimation Animation;  // for a delay, one without clips
    EntryType Type = EntryType::mainAnimation;
    AnimationPlayback Playback;
    float TimePlaying = 0, Duration = 0;  // in seconds of the clip at normal speed
    bool InterruptLooping = false;        // ends after its duration, even if it loops

    const std::string& ClipName() const;
    bool RepeatsUntilReplaced() const;
};

class CharacterAnimationQueue {
public:
    CharacterAnimationQueue(SkeletonAnimator& animator,
                            const ICharacterAnimationInfoProvider& animationInfoProvider, int layer)
        : animator_(animator), animationInfoProvider_(animationInfoProvider), layer_(layer) {}

    void Update();  // call this once a frame

    // Replaces everything that is queued. The current animation may play its out clip first.
    void PlayAnimation(const CharacterAnimation& animation, const AnimationPlayback& how);
    void QueueAnimation(const CharacterAnimation& animation, const AnimationPlayback& how);
    void QueueDelay(float duration);
    void ClearQueue() { queue_.clear(); }  // doesn't stop the skeleton's current clip

    float GetQueueDuration() const;  // seconds from the start of the first entry
    void SetNormalizedTime(float normalizedTime);
    float GetNormalizedTime() const;
    // Makes the first main clip end about this many seconds from now, unless it's over before that.
    // A loop without a custom duration only ends if something is queued after it.
    void SetMainDuration(float duration);

    // Resumes the current clip if the skeleton was disabled, which stops all clips.
    void ValidateCorrectAnimationPlaying();

    const CharacterAnimationQueueEntry* CurrentAnimation() const {
        return queue_.empty() ? nullptr : queue_.data();
    }
    const std::vector<CharacterAnimationQueueEntry>& Entries() const { return queue_; }
    bool IsIdle() const { return queue_.empty(); }
    bool IsIdling = false;  // the layer plays its idle animation

private:
    using Entry = CharacterAnimationQueueEntry;
    void Add(const CharacterAnimation& animation, Entry::EntryType type, AnimationPlayback how);
    void AddOutAnimation(const Entry& entry, bool allowInAnimation);
    bool AddInAnimation(const CharacterAnimation& animation, const AnimationPlayback& how);
    void Play(const Entry& entry, float normalizedTime = 0);

    SkeletonAnimator& animator_;
    const ICharacterAnimationInfoProvider& animationInfoProvider_;
    const int layer_;
    std::vector<Entry> queue_;
};
