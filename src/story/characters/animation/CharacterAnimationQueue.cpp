/*
 * Plays one layer's clips in order, each as a timed entry. A request becomes an optional in clip
 * and a main clip, and the animation before it may add its out clip ahead of them. Update adds up
 * the head's time, removes the head when its duration is over and starts the next one. Ends are
 * judged by these times and not by the skeleton, so code that puts a clip at the front must also
 * call Play.
 */
#include "CharacterAnimationQueue.h"

#include "engine/models/skeleton_animator.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <utility>

using enum CharacterAnimationQueueEntry::EntryType;

const std::string& CharacterAnimationQueueEntry::ClipName() const {
    return Type == inAnimation    ? Animation.InClipName
           : Type == outAnimation ? Animation.OutClipName
                                  : Animation.MainClipName;
}

bool CharacterAnimationQueueEntry::RepeatsUntilReplaced() const {
    // In and out clips of a looping animation still end.
    return Type == mainAnimation && Animation.MainClipIsLooping && !InterruptLooping;
}

// ---------------------------------------------------------------- entries
void CharacterAnimationQueue::Add(const CharacterAnimation& animation, Entry::EntryType type,
                                  AnimationPlayback how) {
    Entry entry{animation, type, how};
    // A custom duration of 2 makes the entry last 2 seconds of the clip and ends a loop there;
    // with 0, the clip's own length counts.
    entry.InterruptLooping = how.customDuration > 0;
    entry.Duration = entry.InterruptLooping
                         ? how.customDuration
                         : animationInfoProvider_.GetAnimationDuration(entry.ClipName());
    queue_.push_back(std::move(entry));
}

void CharacterAnimationQueue::AddOutAnimation(const Entry& entry, bool allowInAnimation) {
    // Only a main clip is followed by an out clip, so replacing an in clip or a delay goes
    // straight to the new animation.
    if (entry.Type != mainAnimation || !entry.Playback.allowOutAnimation ||
        entry.Animation.OutClipName.empty())
        return;
    AnimationPlayback how = entry.Playback;
    how.allowInAnimation = allowInAnimation;
    // The custom duration belongs to the main clip; the out clip runs for its own length.
    how.customDuration = 0;
    Add(entry.Animation, outAnimation, how);
}

bool CharacterAnimationQueue::AddInAnimation(const CharacterAnimation& animation,
                                             const AnimationPlayback& how) {
    if (!how.allowInAnimation || animation.InClipName.empty()) return false;
    AnimationPlayback own = how;
    own.customDuration = 0;
    Add(animation, inAnimation, own);
    return true;
}

void CharacterAnimationQueue::Play(const Entry& entry, float normalizedTime) {
    // A delay leaves the skeleton as it is.
    if (entry.Type == delay) return;
    animator_.SetWeight(layer_, entry.Playback.layerWeight);
    animator_.SetSpeed(layer_, entry.Playback.speedMultiplier);
    if (entry.Type != outAnimation && entry.Playback.crossFadeDuration > 0)
        animator_.CrossFade(entry.ClipName(), entry.Playback.crossFadeDuration, layer_,
                            normalizedTime);
    else
        animator_.Play(entry.ClipName(), layer_, normalizedTime);
}

// ---------------------------------------------------------------- playing
void CharacterAnimationQueue::PlayAnimation(const CharacterAnimation& animation,
                                            const AnimationPlayback& how) {
    IsIdling = false;
    // Moves the old entries out first, so that the new ones start from an empty queue while the
    // old head can still be read. Only that head may add an out clip, since the others never
    // started. Replacing A with B can give: out of A, in of B, main of B.
    const std::vector<Entry> replaced = std::exchange(queue_, {});
    if (!replaced.empty()) AddOutAnimation(replaced.front(), false);
    AddInAnimation(animation, how);
    Add(animation, mainAnimation, how);
    Play(queue_.front());
}

void CharacterAnimationQueue::QueueAnimation(const CharacterAnimation& animation,
                                             const AnimationPlayback& how) {
    // Update only starts a clip after removing the one before it, so the first entry must be
    // started by PlayAnimation.
    if (queue_.empty()) return PlayAnimation(animation, how);
    IsIdling = false;
    // A copy, because a reference into the vector could dangle once Add appends to it.
    const Entry last = queue_.back();
    AddOutAnimation(last, last.Playback.allowInAnimation);
    AnimationPlayback main = how;
    // The in clip already does the cross-fade, so with a fade of 0.3 the in clip gets 0.3 and the
    // main clip 0.
    if (AddInAnimation(animation, how)) main.crossFadeDuration = 0;
    Add(animation, mainAnimation, main);
}

void CharacterAnimationQueue::QueueDelay(float duration) {
    Entry entry;
    entry.Type = delay;
    entry.Duration = duration;
    queue_.push_back(std::move(entry));
}

void CharacterAnimationQueue::Update() {
    if (queue_.empty()) return;
    Entry& head = queue_.front();
    // Counts seconds of the clip, not of the game: at speed 2 a step of 0.1 adds 0.2, and a clip
    // of 1 second is over after 0.5.
    head.TimePlaying += frameClock.step * head.Playback.speedMultiplier;
    // A loop goes on only while it's alone. Its time keeps growing, so a loop of 2 seconds that
    // has run for 7 ends at the next update after something is queued.
    if ((queue_.size() == 1 && head.RepeatsUntilReplaced()) || head.TimePlaying < head.Duration)
        return;
    // The reference to the head is invalid from here on.
    queue_.erase(queue_.begin());
    if (!queue_.empty()) Play(queue_.front());
}

void CharacterAnimationQueue::ValidateCorrectAnimationPlaying() {
    if (queue_.empty() || queue_.front().Type == delay) return;
    const Entry& head = queue_.front();
    if (animator_.Current(layer_).name == head.Animation.MainClipName) return;
    // A loop restarts from its beginning, since its time may span many rounds. Another clip
    // resumes at its share: 1.5 of 2 seconds gives 0.75.
    if (head.RepeatsUntilReplaced())
        Play(head);
    else if (head.TimePlaying < head.Duration)
        Play(head, std::clamp(head.TimePlaying / head.Duration, 0.0f, 1.0f));
}

// ---------------------------------------------------------------- times
// Treats a speed of 0 as 1, because scenes would otherwise wait for ever.
float CharacterAnimationQueue::GetQueueDuration() const {
    float duration = 0;
    for (const Entry& entry : queue_) {
        const float speed = entry.Playback.speedMultiplier;
        // Converts clip seconds to real ones: 3 seconds at speed 2 take 1.5. Unknown clips may
        // have a negative duration, which mustn't shorten the total.
        duration += std::max(entry.Duration, 0.0f) / (speed > 0 ? speed : 1);
    }
    return duration;
}

void CharacterAnimationQueue::SetNormalizedTime(float normalizedTime) {
    if (!queue_.empty() && queue_.front().Type != delay)
        animator_.Play(queue_.front().Animation.MainClipName, layer_, normalizedTime);
}

float CharacterAnimationQueue::GetNormalizedTime() const {
    return queue_.empty() ? 0 : animator_.Current(layer_).share;
}

void CharacterAnimationQueue::SetMainDuration(float duration) {
    for (std::size_t i = 0; i < queue_.size(); ++i) {
        Entry& entry = queue_[i];
        const bool isMain = entry.Type == mainAnimation;
        const bool loops = isMain && entry.Animation.MainClipIsLooping;
        // The next entry's cross-fade overlaps the end of this one, so it's taken off.
        const float fade = i + 1 < queue_.size() ? queue_[i + 1].Playback.crossFadeDuration : 0;
        // Duration counts from the clip's start, so the time already played is added: for a clip
        // of 5 seconds, 1 of them played, a request for 3 gives 4.
        const float share =
            (loops ? duration : std::min(entry.Duration, duration)) + entry.TimePlaying - fade;
        if (!isMain) {
            // Entries before the main clip use up part of the time: an unplayed in clip of 1
            // second leaves 2 of 3 for the main clip.
            duration -= share;
            continue;
        }
        const float whole = animationInfoProvider_.GetAnimationDuration(entry.ClipName());
        // A loop may last longer than its clip, but any other clip is capped at its full length.
        entry.Duration = loops ? share : std::min(share, whole);
        return;
    }
}
