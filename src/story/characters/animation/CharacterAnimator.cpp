/*
 * Decides what a person's skeleton plays on three layers: body, face and lips. PlayAnimation and
 * QueueAnimation fill the queue of the body or face. UpdateAnimations runs both queues, then lets
 * a walk take over the body, and fills idle layers with an idle clip only if the person isn't
 * moving. The lips bypass the queues. Later in the frame, events apply look-ats and bone rotators
 * to the posed bones, then run the post-processors. OnCreated must come first, because it sets up
 * the skeleton, bones and queues that the rest relies on.
 */
#include "CharacterAnimator.h"

#include "CharacterBlinkAnimator.h"
#include "ICharacterAnimationPostProcessor.h"
#include "StrippedAnimationLoader.h"
#include "engine/models/skeleton_animator.h"
#include "foundation/fibers/fiber.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "story/characters/model/CharacterAttachment.h"
#include "story/characters/model/EndOfFrameSteps.h"

#include <algorithm>
#include <cmath>

using enum CharacterAnimationLayer;
static constexpr LogCategory animatorLog{"Characters"};
// This layer has no queue: SetSpeaking plays on it directly, so clearing the queues or going idle
// leaves the lips alone.
static constexpr int lipsLayer = 2;  // over body and face

CharacterAnimator::~CharacterAnimator() = default;

// The keys are the names used in templates, so they must keep their exact spelling, including the
// small "a" in defaultMoveanimation.
void CharacterAnimator::Members(MemberList& m) {
    m("lookAtConfigs", lookAtConfigs_);
    m("animations", animations_);
    m("defaultIdleAnimation", DefaultIdleAnimation);
    m("defaultFaceIdleAnimation", DefaultFaceIdleAnimation);
    m("defaultMoveanimation", DefaultMoveanimation);
}

// ---------------------------------------------------------------- creation and state
void CharacterAnimator::OnCreated() {
    // Counts everyone created while the program runs and never goes down, so each person gets an
    // index of their own for IdleStartFraction.
    static int people = 0;
    creationIndex_ = people++;
    skeleton_ = Owner().Find<SkeletonAnimator>();
    if (!skeleton_) skeleton_ = &Owner().Add<SkeletonAnimator>();
    clips_ = Owner().Find<StrippedAnimationLoader>();
    bones_ = std::make_unique<CharacterBones>(Owner());
    bones_->InitializeCodeBones();
    // Takes the bones built just above, so bones_ has to exist and be initialized first.
    boneOverrides_ = std::make_unique<CharacterBoneOverrides>(*bones_, lookAtConfigs_);
    // The order matters: queues_ is indexed by the layer's number, so the body's queue must be
    // added before the face's.
    for (const Layer layer : {Primary, Secondary})
        queues_.emplace_back(*skeleton_, *this, int(layer));
    RefreshAnimationPostProcessors();
    ResetPlaybackSpeed();
    // The result is ignored; the call is only made to load the idle clips early. UpdateIdle loads
    // an idle that isn't in animations_ by its own name.
    for (const Layer layer : {Primary, Secondary}) TryGetAnimation(IdleAnimationOf(layer));
    Moveable::OnCreated();
}

void CharacterAnimator::OnEnabled() {
    for (CharacterAnimationQueue& queue : queues_) queue.ValidateCorrectAnimationPlaying();
    // Without EndOfFrameSteps the clips still play, but look-ats, bone rotators and
    // post-processors aren't applied.
    if (auto* const steps = Owner().Find<EndOfFrameSteps>()) {
        endOfFrame_ =
            steps->EventOf(EndOfFrameSteps::Animated).Connect([this] { UpdateEndOfFrame(); });
        attachmentStep_ = steps->EventOf(EndOfFrameSteps::Swinging).Connect([this] {
            PostProcess(attachmentPostProcessors_);
        });
    }
    Moveable::OnEnabled();
}

void CharacterAnimator::OnDisabled() {
    // Both handlers capture this, so the connections are dropped while the person is disabled and
    // made again by OnEnabled.
    endOfFrame_ = {};
    attachmentStep_ = {};
    Moveable::OnDisabled();
}

// Sorts the post-processors into those of the body and those carried in an attachment, which run
// at a later step. The lists are a snapshot, so call this again after adding an attachment that
// has a post-processor.
void CharacterAnimator::RefreshAnimationPostProcessors() {
    animationPostProcessors_.clear();
    attachmentPostProcessors_.clear();
    for (auto* const one : Owner().FindAllBelow<ICharacterAnimationPostProcessor>()) {
        // The interface doesn't know its node, so the cast to Component finds it. Anything that
        // isn't a Component counts as part of the body.
        const auto* const component = dynamic_cast<const Component*>(one);
        const bool isCarried = component && component->Owner().FindAbove<CharacterAttachment>();
        (isCarried ? attachmentPostProcessors_ : animationPostProcessors_).emplace_back(one);
    }
}

void CharacterAnimator::SetPaused(bool paused) {
    paused_ = paused;
    skeleton_->paused = paused;
}

void CharacterAnimator::ClearAnimationQueues() {
    for (CharacterAnimationQueue& queue : queues_) queue.ClearQueue();
}

void CharacterAnimator::ResetPlaybackSpeed() {
    for (const Layer layer : {Primary, Secondary}) skeleton_->SetSpeed(int(layer), 1);
}

// Returns the person to their default idle without touching the list of animations or the pause.
// Nothing is played for the body or face here; the next UpdateAnimations notices the empty queues
// and the changed idle.
void CharacterAnimator::Reset() {
    ClearAnimationQueues();
    SetSpeaking(false);
    boneOverrides_->StopAllLookAts();
    boneOverrides_->ClearAllBoneRotators();
    ResetPlaybackSpeed();
    idleOverrides_ = {};
}

// ---------------------------------------------------------------- the list of animations
const CharacterAnimation* CharacterAnimator::FindAnimation(std::string_view name) const {
    const auto found = std::ranges::find(animations_, name, &CharacterAnimation::AnimationName);
    return found != animations_.end() ? &*found : nullptr;
}

void CharacterAnimator::SetAnimations(std::vector<CharacterAnimation> animations) {
    animations_ = std::move(animations);
}

const CharacterAnimation* CharacterAnimator::TryGetAnimation(std::string_view name) {
    const CharacterAnimation* const found = FindAnimation(name);
    if (found && clips_) clips_->LoadAnimation(*found);
    return found;
}

void CharacterAnimator::PreloadAnimations(const std::vector<std::string>& animationIds) {
    animationsToPreload_.insert(animationIds.begin(), animationIds.end());
    PreloadQueuedAnimations();
}

void CharacterAnimator::PreloadQueuedAnimations() {
    // Without a loader the names stay in the set. Names requested before OnCreated has found the
    // loader are therefore loaded by a later update.
    if (!clips_ || animationsToPreload_.empty()) return;
    // The set is emptied before the loop, so each name is tried once. Names that aren't in
    // animations_ are dropped silently.
    for (const std::string& name : std::exchange(animationsToPreload_, {})) TryGetAnimation(name);
}

// Expects the name of a clip, such as MainClipName, rather than of an animation. Without a loader,
// a clip the skeleton doesn't have counts as 0 seconds long.
float CharacterAnimator::GetAnimationDuration(std::string_view clipName) const {
    if (clips_) return clips_->GetClipDuration(clipName);
    const auto found = std::ranges::find(skeleton_->Clips(), clipName, &ClipInfo::name);
    return found != skeleton_->Clips().end() ? found->length : 0;
}

std::vector<std::string> CharacterAnimator::AnimationIds() const {
    std::vector<std::string> ids;
    for (const auto* const name :
         {&DefaultMoveanimation, &DefaultIdleAnimation, &DefaultFaceIdleAnimation})
        if (!name->empty()) ids.push_back(*name);
    return ids;
}

// Changes only the animation's name and the defaults that refer to it. The clip names inside the
// animation stay as they are.
void CharacterAnimator::HandleRenamedAnimation(const std::string& oldName,
                                               const std::string& newName) {
    const auto found = std::ranges::find(animations_, oldName, &CharacterAnimation::AnimationName);
    if (found != animations_.end()) found->AnimationName = newName;
    for (auto* const name :
         {&DefaultMoveanimation, &DefaultIdleAnimation, &DefaultFaceIdleAnimation})
        if (*name == oldName) *name = newName;
}

// ---------------------------------------------------------------- playing
void CharacterAnimator::PlayAnimation(std::string_view clipName, Layer layer,
                                      const AnimationPlayback& how) {
    const CharacterAnimation* const animation = TryGetAnimation(clipName);
    if (!animation) return;
    // Has to come before the new entry is added, because it clears the whole body queue when a
    // walk has just ended.
    StopWalkAnimationOnArrival();
    QueueOf(layer).PlayAnimation(*animation, how);
    // Starts the animation now instead of at the next OnUpdate, unless the person is paused.
    // QueueAnimation leaves this to the next update.
    UpdateAnimations();
}

void CharacterAnimator::QueueAnimation(std::string_view clipName, Layer layer,
                                       const AnimationPlayback& how) {
    const CharacterAnimation* const animation = TryGetAnimation(clipName);
    if (!animation) return;
    StopWalkAnimationOnArrival();
    QueueOf(layer).QueueAnimation(*animation, how);
}

void CharacterAnimator::QueueDelay(Layer layer, float duration) {
    QueueOf(layer).QueueDelay(duration);
}

Routine CharacterAnimator::PlayAnimationAndWait(std::string clipName, Layer layer,
                                                AnimationPlayback how) {
    return PlayAndWait(*this, std::move(clipName), layer, how);
}

// Static, with a Ref and its own copies of the arguments, because the routine may start after the
// caller has returned or the person is gone. The duration is read once, after playing, so later
// changes to the queue don't alter the wait.
Routine CharacterAnimator::PlayAndWait(Ref<CharacterAnimator> self, std::string clipName,
                                       Layer layer, AnimationPlayback how) {
    if (!self) co_return;
    self->PlayAnimation(clipName, layer, how);
    co_yield Fiber::Wait(self->QueueOf(layer).GetQueueDuration());
}

void CharacterAnimator::PlayReactionAnimation(std::string_view category,
                                              CharacterReactionType type) {
    const auto* const reactions = Owner().Find<ICharacterReactionProvider>();
    const auto* const reaction = reactions ? reactions->TryGetReaction(category, type) : nullptr;
    if (!reaction) return;
    const AnimationPlayback how{.crossFadeDuration = REACTIONS_CROSS_FADE_DURATION};
    const std::string body = reaction->MainAnimation, face = reaction->FaceAnimation;
    // The two layers are independent: if the person lacks one of the animations, the other still
    // plays.
    PlayAnimation(body, Primary, how);
    PlayAnimation(face, Secondary, how);
}

Routine CharacterAnimator::PlayReactionAnimationAndWait(std::string category,
                                                        CharacterReactionType type) {
    return ReactAndWait(*this, std::move(category), type);
}

Routine CharacterAnimator::ReactAndWait(Ref<CharacterAnimator> self, std::string category,
                                        CharacterReactionType type) {
    if (!self || !self->Owner().Find<ICharacterReactionProvider>()) co_return;
    self->PlayReactionAnimation(category, type);
    // Waits for the body only, so the face may still be playing when the routine ends.
    co_yield Fiber::Wait(self->QueueOf(Primary).GetQueueDuration());
}

void CharacterAnimator::SetNormalizedAnimationTime(float normalizedTime) {
    for (CharacterAnimationQueue& queue : queues_) queue.SetNormalizedTime(normalizedTime);
}

void CharacterAnimator::SetMainDurations(float duration) {
    for (CharacterAnimationQueue& queue : queues_) queue.SetMainDuration(duration);
}

void CharacterAnimator::SetSpeaking(bool speaks) {
    // Speaking again while already speaking changes nothing, so the lips don't jump back to the
    // start of their clip.
    if (speaks == IsSpeaking()) return;
    // If the person has no such animation, the empty state is played. IsSpeaking then stays false,
    // and the next SetSpeaking(true) tries again.
    const CharacterAnimation* const lips = speaks ? TryGetAnimation(SPEAKING) : nullptr;
    skeleton_->Play(lips ? lips->MainClipName : EMPTY_STATE_NAME, lipsLayer);
}

bool CharacterAnimator::IsSpeaking() const {
    const std::string state = skeleton_->Current(lipsLayer).name;
    return !state.empty() && state != EMPTY_STATE_NAME;
}

bool CharacterAnimator::IsIdling() const {
    return std::ranges::all_of(queues_, &CharacterAnimationQueue::IsIdling);
}

const CharacterAnimationQueue& CharacterAnimator::Queue(Layer layer) const {
    return queues_[std::size_t(layer)];
}

std::string CharacterAnimator::GetCurrentAnimation(Layer layer) const {
    // The queues don't exist until OnCreated, and Queue would index past the end of the empty
    // vector.
    if (queues_.empty()) return {};
    if (Queue(layer).IsIdling) return IdleAnimationOf(layer);
    const CharacterAnimationQueueEntry* const current = Queue(layer).CurrentAnimation();
    return current ? current->Animation.AnimationName : std::string();
}

// ---------------------------------------------------------------- each frame
void CharacterAnimator::UpdateAnimations() {
    // Comes before the check for a pause, so clips go on loading while the person is paused.
    PreloadQueuedAnimations();
    if (paused_) return;
    for (CharacterAnimationQueue& queue : queues_) queue.Update();
    // While the person moves, neither layer is given an idle, so the walk isn't replaced by one.
    if (UpdateWalkAnimation()) return;
    for (const Layer layer : {Primary, Secondary}) UpdateIdle(layer);
}

// Shows the person walking or turning. False if they aren't moving.
bool CharacterAnimator::UpdateWalkAnimation() {
    auto* const controller = Owner().Find<IMoveableMotionController>();
    if (!controller) return false;
    MoveableMotion& motion = controller->Motion();
    if (HasArrived(motion)) {
        StopWalkAnimationOnArrival();
        return false;
    }
    PlayMoveAnimation(motion);
    return true;
}

// Removes the walk from the queue if the person has arrived. Call this before adding anything else,
// which would otherwise be removed as well.
void CharacterAnimator::StopWalkAnimationOnArrival() {
    if (!IsMoving()) return;
    auto* const controller = Owner().Find<IMoveableMotionController>();
    // HasMoveQueued is checked here as well because HasArrived returns true for an Idle motion
    // without looking at it. This keeps the walk going between two moves that follow each other.
    if (!controller || controller->Motion().HasMoveQueued || !HasArrived(controller->Motion()))
        return;
    animatingMoveableState_ = MoveableState::Idle;
    QueueOf(Primary).ClearQueue();
    // The walk clip may still be on the skeleton. If the queue were marked as idling, UpdateIdle
    // could take that clip for the idle and never fade it out.
    QueueOf(Primary).IsIdling = false;
}

// Arrival is judged a little early, within the blend distance or 0.05 units of the target, so that
// the idle can fade in during the last steps. Turns and transitions have to finish first, since
// stopping them would cut their clips short.
bool CharacterAnimator::HasArrived(const MoveableMotion& motion) const {
    using enum MoveableState;
    constexpr float closeEnough = 0.05f;
    if (motion.MoveableState == Idle) return true;
    return !motion.HasMoveQueued && !motion.WillEndTransition &&
           (animatingMoveableState_ == Idle || animatingMoveableState_ == Moving) &&
           motion.MoveableState != TurningWithoutMove &&
           (motion.IsWithinIdleBlendDistance ||
            Length(Owner().WorldPosition() - motion.TargetPosition) < closeEnough);
}

const CharacterAnimation* CharacterAnimator::FindWalkAnimation(const MoveableMotion& motion) {
    const std::string& name =
        motion.MoveableState == MoveableState::StartTransiton ? motion.StartTransitionAnimation
        : motion.MoveableState == MoveableState::EndTransiton ? motion.EndTransitionAnimation
                                                              : motion.OverrideAnimation;
    const CharacterAnimation* const animation = TryGetAnimation(name);
    // An unknown name falls back to the default walk. The result is null if the person doesn't
    // have that either.
    return animation ? animation : TryGetAnimation(DefaultMoveanimation);
}

void CharacterAnimator::PlayMoveAnimation(MoveableMotion& motion) {
    if (animatingMoveableState_ == motion.MoveableState) return QueueNextWalkCycle(motion);
    // The new state is stored before anything can return early. A person without a walk animation
    // therefore doesn't clear the queue on every frame, and IsMoving still reports the move.
    const MoveableState before = std::exchange(animatingMoveableState_, motion.MoveableState);
    CharacterAnimationQueue& body = QueueOf(Primary);
    body.ClearQueue();
    body.IsIdling = false;
    // UpdateIdle sets the weight to 0 for an empty idle, which would leave the walk invisible.
    skeleton_->SetWeight(int(Primary), 1);
    const CharacterAnimation* const animation = FindWalkAnimation(motion);
    if (!animation) return;

    AnimationPlayback how{.allowInAnimation = false,
                          .allowOutAnimation = false,
                          .speedMultiplier = motion.MoveAnimationSpeed,
                          .crossFadeDuration = IDLE_ANIMATION_CROSS_FADE_DURATION};
    if (motion.MoveableState != MoveableState::Moving) {
        // At normal speed, the turn ends 0.1 seconds before its clip.
        const float length = GetAnimationDuration(animation->MainClipName) - 0.1f;
        const float divisor = length * motion.MoveAnimationSpeed;
        motion.TurnAnimationSpeed = 1 / (divisor > 0 ? divisor : 0.1f);
    } else if (before == MoveableState::StartTransiton) {
        how.crossFadeDuration = TRANSITION_TO_WALK_CROSS_FADE_DURATION;
    }
    body.PlayAnimation(*animation, how);
    QueueNextWalkCycle(motion);
}

// CharacterRootMotion only measures the first round of a clip, so another round is always queued.
void CharacterAnimator::QueueNextWalkCycle(const MoveableMotion& motion) {
    CharacterAnimationQueue& body = QueueOf(Primary);
    // Acts only when one entry is left. The first call raises the queue from one entry to two, and
    // the following calls return here until the finished round has been removed. Turns and
    // transitions aren't repeated.
    if (motion.MoveableState != MoveableState::Moving || body.Entries().size() != 1) return;
    // A copy, because adding to the queue could move the entry it came from.
    const CharacterAnimationQueueEntry step = body.Entries().front();
    AnimationPlayback how = step.Playback;
    // Each round takes the current speed, so a change of speed shows from the next round on.
    how.speedMultiplier = motion.MoveAnimationSpeed;
    // The same clip follows itself, so there is nothing to blend.
    how.crossFadeDuration = 0;
    body.QueueAnimation(step.Animation, how);
}

// ---------------------------------------------------------------- idling
const std::string& CharacterAnimator::IdleAnimationOf(Layer layer) const {
    const std::string& chosen = idleOverrides_[std::size_t(layer)];
    if (!chosen.empty()) return chosen;
    return layer == Primary ? DefaultIdleAnimation : DefaultFaceIdleAnimation;
}

std::string CharacterAnimator::GetIdleAnimation(Layer layer) const {
    return IdleAnimationOf(layer);
}

void CharacterAnimator::SetIdleAnimationOverride(std::string animation, Layer layer) {
    idleOverrides_[std::size_t(layer)] = std::move(animation);
    UpdateAnimations();
}

// Returns where to begin a clip, from 0 to 1, so that people with the same animation aren't in
// step.
float CharacterAnimator::IdleStartFraction(float clipLength) const {
    // The time moves the result on at the clip's own pace, so people keep their distance in the
    // cycle whenever they start. For a 2-second clip at time 3, person 0 gets 1.5, which becomes
    // 0.5, and person 1 gets 2.118, which becomes 0.118. The minimum of 0.1 prevents a division by
    // zero.
    const double turns = creationIndex_ * 0.618 + frameClock.time / std::max(clipLength, 0.1f);
    return float(turns - std::floor(turns));
}

// Runs on every frame without a walk, and changes the skeleton only when the layer doesn't show
// its idle yet. IsIdling and shownIdles_ together record which idle was chosen last, so a new
// override is noticed even while idling.
void CharacterAnimator::UpdateIdle(Layer layer) {
    CharacterAnimationQueue& queue = QueueOf(layer);
    if (!queue.IsIdle()) {
        queue.IsIdling = false;
        return;
    }
    const std::string& idle = IdleAnimationOf(layer);
    const bool isEmpty = idle == EMPTY_STATE_NAME;
    if (!isEmpty && clips_ && !clips_->IsAnimationLoaded(idle)) clips_->LoadAnimation(idle);

    std::string& shown = shownIdles_[std::size_t(layer)];
    const bool isIdling = queue.IsIdling && shown == idle;
    const std::string state = skeleton_->Current(int(layer)).name;
    const bool showsNothing = state.empty() || state == EMPTY_STATE_NAME;
    // Nothing to do in three cases: the idle is playing, nothing is wanted and nothing shows, or
    // this idle was chosen earlier and the layer shows something. The last one prevents the
    // cross-fade from starting again on each frame.
    if (state == idle || (isEmpty && showsNothing) || (isIdling && !showsNothing)) {
        queue.IsIdling = true;
        shown = idle;
        return;
    }
    const auto& known = skeleton_->Clips();
    const auto clip = std::ranges::find(known, idle, &ClipInfo::name);
    if (!isEmpty && clip == known.end()) {
        // Warns once for each change of idle: the idle is recorded below even if its clip is
        // missing, so isIdling is true on the next frame.
        if (!isIdling)
            Log::Warning(animatorLog, "\"{0}\" has no clip \"{1}\"", Owner().Path(), idle);
    } else {
        skeleton_->SetWeight(int(layer), 1);
        skeleton_->SetSpeed(int(layer), 1);
        // The empty state may have no entry among the clips, so clip can be the end iterator and
        // its length must not be read.
        const float start = isEmpty ? 0 : IdleStartFraction(clip->length);
        // With nothing on the layer there is no pose to fade from.
        if (showsNothing || isIdling)
            skeleton_->Play(idle, int(layer), start);
        else
            skeleton_->CrossFade(idle, IDLE_ANIMATION_CROSS_FADE_DURATION, int(layer), start);
        // Comes after the weight of 1 set above, so that a layer without an idle doesn't cover the
        // others.
        if (isEmpty) skeleton_->SetWeight(int(layer), 0);
    }
    queue.IsIdling = true;
    shown = idle;
}

// ---------------------------------------------------------------- bones, after the clips
void CharacterAnimator::SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams) {
    // Expects a pointer that isn't null. The flag is read before the parameters are moved away
    // below.
    if (lookAtParams->TriggerBlink)
        if (auto* const eyes = Owner().Find<CharacterBlinkAnimator>(); eyes && !eyes->IsBlinking())
            eyes->StartBlink();
    boneOverrides_->SetLookAt(std::move(lookAtParams));
}

void CharacterAnimator::StopLookAt(std::string_view boneGroup, bool instant) {
    boneOverrides_->StopLookAt(boneGroup, instant);
}

void CharacterAnimator::SetBoneRotator(CharacterBoneRotatorParams rotatorParams) {
    boneOverrides_->SetBoneRotator(std::move(rotatorParams));
}

void CharacterAnimator::RemoveBoneRotator(std::string_view boneGroup) {
    boneOverrides_->RemoveBoneRotator(boneGroup);
}

void CharacterAnimator::UpdateEndOfFrame() {
    if (paused_) return;
    // Runs after the clips have posed the bones, which would otherwise overwrite it, and before
    // the post-processors, so that they work on the final look-at.
    boneOverrides_->Update();
    PostProcess(animationPostProcessors_);
}

void CharacterAnimator::PostProcess(const PostProcessors& all) const {
    // Checked again because the step for attachments calls this directly, without
    // UpdateEndOfFrame.
    if (paused_) return;
    for (const auto& one : all)
        if (one) one->PostProcessAnimation();
}
