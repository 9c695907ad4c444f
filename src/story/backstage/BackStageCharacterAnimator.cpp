#include "BackStageCharacterAnimator.h"

#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"

void BackStageCharacterAnimator::Members(MemberList& m) {
    m("idleAnimationPool", idleAnimationPool_);
    m("reactionAnimationPool", reactionAnimationPool_);
    m("randomIdleTimerRange", randomIdleTimerRange_);
}

void BackStageCharacterAnimator::Actions(ActionList& a) {
    a("PlayRandomReactionAnimation", [this] { PlayRandomReactionAnimation(); });
}

void BackStageCharacterAnimator::Init() {
    characterAnimator_ = Owner().Find<CharacterAnimator>();
    characterConfiguration_ = Owner().Find<CharacterCustomizationConfiguration>();
    std::erase(reactionAnimationPool_, "");
    std::erase(idleAnimationPool_, "");
    random_.Seed(int(Number() % 10000));  // so that people don't move in step
}

std::string BackStageCharacterAnimator::CharacterID() const {
    return characterConfiguration_ ? characterConfiguration_->characterGuid : "";
}

std::vector<std::string> BackStageCharacterAnimator::AnimationIds() const {
    std::vector<std::string> ids = idleAnimationPool_;
    ids.insert(ids.end(), reactionAnimationPool_.begin(), reactionAnimationPool_.end());
    return ids;
}

void BackStageCharacterAnimator::OnUpdate() {
    if (idleAnimationPool_.empty()) randomIdlesEnabled_ = false;
    if (!randomIdlesEnabled_ || !characterAnimator_ || !characterAnimator_->IsIdling()) {
        idleWaitTime_ = -1;
        return;
    }
    const auto [least, most] = randomIdleTimerRange_;
    idleWaitTime_ =
        idleWaitTime_ < 0 ? random_.RangeFloat(least, most) : idleWaitTime_ - frameClock.step;
    if (idleWaitTime_ < 0) PlayRandom(idleAnimationPool_);
}

void BackStageCharacterAnimator::PlayRandom(const std::vector<std::string>& pool) {
    if (pool.empty() || !characterAnimator_) return;
    const int any = random_.Range(0, int(pool.size()));
    characterAnimator_->PlayAnimation(pool[std::size_t(any)], CharacterAnimationLayer::Primary,
                                      {.crossFadeDuration = 0.3f});
    // Otherwise a looping clip would never end.
    characterAnimator_->QueueDelay(CharacterAnimationLayer::Primary, 0);
}

// ---------------------------------------------------------------- all people
void BackStageCharacterAnimatorHandler::InitializeComponent(BackStageCharacterAnimator& animator) {
    animators_.push_back(&animator);
    animator.Init();
}

void BackStageCharacterAnimatorHandler::TeardownComponent(BackStageCharacterAnimator& animator) {
    std::erase(animators_, &animator);
}

void BackStageCharacterAnimatorHandler::SetRandomIdlesEnabled(bool enabled) const {
    for (BackStageCharacterAnimator* const one : animators_) one->SetRandomIdlesEnabled(enabled);
}

void BackStageCharacterAnimatorHandler::ExitWardrobeState(const std::string& characterId) const {
    for (BackStageCharacterAnimator* const one : animators_) {
        if (one->CharacterID() == characterId) one->PlayRandomReactionAnimation();
        one->SetRandomIdlesEnabled(true);
    }
}
