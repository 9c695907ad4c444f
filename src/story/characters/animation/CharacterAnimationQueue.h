// What one layer of a person plays, one clip after another. The first one is playing; loops that
// nothing follows go on.
#pragma once
#include "CharacterAnimation.h"

class SkeletonAnimator;

struct ICharacterAnimationInfoProvider {
    virtual ~ICharacterAnimationInfoProvider() = default;
    // Seconds; 0 or less for a clip that isn't known.
    virtual float GetAnimationDuration(std::string_view clipName) const = 0;
};

struct CharacterAnimationQueueEntry {
    enum class EntryType { inAnimation, mainAnimation, outAnimation, delay };

    CharacterAnimation Animation;  // of a delay: one without clips
    EntryType Type = EntryType::mainAnimation;
    AnimationPlayback How;
    float TimePlaying = 0, Duration = 0;  // seconds at its own speed
    bool InterruptLooping = false;        // ends after its duration, although it loops

    const std::string& ClipName() const;
    bool LoopsOn() const;
};

class CharacterAnimationQueue {
public:
    CharacterAnimationQueue(SkeletonAnimator& animator,
                            const ICharacterAnimationInfoProvider& animationInfoProvider, int layer)
        : animator_(animator), animationInfoProvider_(animationInfoProvider), layer_(layer) {}

    void Update();  // once a frame

    // In place of all that is queued; what played may end in a way of its own first.
    void PlayAnimation(const CharacterAnimation& animation, const AnimationPlayback& how);
    void QueueAnimation(const CharacterAnimation& animation, const AnimationPlayback& how);
    void QueueDelay(float duration);
    void ClearQueue() { queue_.clear(); }  // the clip plays on

    float GetQueueDuration() const;  // seconds, with what has been played already
    void SetNormalizedTime(float normalizedTime);
    float GetNormalizedTime() const;
    void SetMainDuration(float duration);  // the first main clip ends so many seconds from now

    // A skeleton that was switched off forgets what it played.
    void ValidateCorrectAnimationPlaying();

    const CharacterAnimationQueueEntry* CurrentAnimation() const {
        return queue_.empty() ? nullptr : queue_.data();
    }
    const std::vector<CharacterAnimationQueueEntry>& Entries() const { return queue_; }
    bool IsIdle() const { return queue_.empty(); }
    bool IsIdling = false;  // the layer shows what the person does by itself

private:
    using Entry = CharacterAnimationQueueEntry;
    void Add(const CharacterAnimation& animation, Entry::EntryType type, AnimationPlayback how);
    void AddEndOf(const Entry& entry, bool allowInAnimation);
    bool AddBeginning(const CharacterAnimation& animation, const AnimationPlayback& how);
    void Play(const Entry& entry, float normalizedTime = 0);

    SkeletonAnimator& animator_;
    const ICharacterAnimationInfoProvider& animationInfoProvider_;
    const int layer_;
    std::vector<Entry> queue_;
};
