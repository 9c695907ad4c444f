/*
 * Carries out animation requests that name a person by id, by finding the person's animator in a
 * registry and passing the request on. CharacterAnimatorHandler fills and empties that registry as
 * animators come and go, and the controller looks the id up again on each call. Requests for an id
 * that isn't registered do nothing, and getters then return null or an empty string, so callers
 * needn't check whether the person is there. Changes of the game's pause state arrive through a
 * signal and go to the registered animators on the characters layer.
 */
#include "CharacterAnimationController.h"

#include "analytics/events/IAnalytics.h"
#include "engine/node/node.h"
#include "foundation/records/type_name.h"
#include "foundation/text/errors.h"
#include "foundation/text/format.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/LumoraCharactersSetup.h"
#include "story/cutscenes/IPauseController.h"
#include "story/locations/IStageGuest.h"

// ---------------------------------------------------------------- who is there
static std::string IdOfPerson(const CharacterAnimator& animator) {
    // Without a configuration on the same node the id is empty, so such people would all share one
    // key in the registry.
    const auto* const sheet = animator.Owner().Find<CharacterCustomizationConfiguration>();
    return sheet ? sheet->characterGuid : std::string();
}

void CharacterAnimatorHandler::InitializeComponent(CharacterAnimator& component) {
    // People on a stage stay out of this registry, so requests by id don't reach them from here.
    if (StageOf(component.Owner())) return;
    characterAnimatorRegistry_.Register(IdOfPerson(component), component);
}

void CharacterAnimatorHandler::TeardownComponent(CharacterAnimator& component) {
    // The same test as on registering. Without it, a person leaving a stage would remove the entry
    // of someone in the scene who has the same id, because entries are removed by id alone.
    if (StageOf(component.Owner())) return;
    characterAnimatorRegistry_.Remove(IdOfPerson(component));
}

// ---------------------------------------------------------------- pausing
CharacterAnimationController::CharacterAnimationController(
    CharacterAnimatorRegistry& characterAnimatorRegistry, IPauseController& pauseController,
    IAnalytics& analytics, std::string context)
    : characterAnimatorRegistry_(characterAnimatorRegistry),
      analytics_(analytics),
      context_(std::move(context)),
      pauseStateChanged_(pauseController.PauseStateChanged.Connect(
          [this](bool paused) { PauseControllerOnPauseStateChanged(paused); })) {}

// Doesn't affect people who are on a layer other than charactersLayer.
void CharacterAnimationController::PauseControllerOnPauseStateChanged(bool paused) {
    // The try block is the body of the loop, so an exception from one animator is logged and the
    // remaining ones still get the new state. Around the whole loop, it would leave them in the
    // old state.
    for (ICharacterAnimator* const animator : characterAnimatorRegistry_.IterateAll()) try {
            if (animator->GetRoot().layer == LumoraCharactersSetup::charactersLayer)
                animator->SetPaused(paused);
        } catch (const std::exception& error) {
            // Names the controller's context and the animator's class, because several controllers
            // can report the same event.
            analytics_.LogEvent(ClientErrorEvent(
                "PauseControllerOnPauseStateChanged_Exception", CallStack(), &error,
                {"Controller:" + context_, Format("Animator {0}", NameOf(typeid(*animator)))}));
        }
}

// Unlike the handler of the pause signal, this covers people on every layer, and an exception from
// an animator reaches the caller and ends the loop early.
void CharacterAnimationController::PauseAllAnimators(bool pause) {
    for (ICharacterAnimator* const animator : characterAnimatorRegistry_.IterateAll())
        animator->SetPaused(pause);
}

void CharacterAnimationController::PauseAnimator(std::string_view characterId, bool pause) {
    // Sets the state directly, without regard to the game's pause state; the next pause signal
    // overwrites it for people on the characters layer.
    if (auto* const animator = Find(characterId)) animator->SetPaused(pause);
}

// ---------------------------------------------------------------- playing
void CharacterAnimationController::PlayAnimation(std::string_view characterId,
                                                 std::string_view animationId,
                                                 CharacterAnimationLayer layer,
                                                 const AnimationPlayback& how) {
    if (auto* const animator = Find(characterId)) animator->PlayAnimation(animationId, layer, how);
}

void CharacterAnimationController::QueueAnimation(std::string_view characterId,
                                                  std::string_view animationId,
                                                  CharacterAnimationLayer layer,
                                                  const AnimationPlayback& how) {
    if (auto* const animator = Find(characterId)) animator->QueueAnimation(animationId, layer, how);
}

// The id and the animation are copies owned by the coroutine, since views could dangle while it's
// suspended. For an unknown person it ends without yielding, so a scene that waits for it goes
// straight on.
Routine CharacterAnimationController::PlayAnimationAndWait(std::string characterId,
                                                           std::string animationId,
                                                           CharacterAnimationLayer layer,
                                                           AnimationPlayback how) {
    // The animator is looked up once, before the wait. It isn't looked up again afterwards, so
    // nothing here depends on the person still being registered when the animation ends.
    if (auto* const animator = Find(characterId))
        co_yield animator->PlayAnimationAndWait(std::move(animationId), layer, how);
}

void CharacterAnimationController::PlayReactionAnimation(std::string_view characterId,
                                                         std::string_view category,
                                                         CharacterReactionType type) {
    if (auto* const animator = Find(characterId)) animator->PlayReactionAnimation(category, type);
}

// Waits for the animator's own routine, under the same rules as PlayAnimationAndWait: owned
// strings, and no wait for an unknown person.
Routine CharacterAnimationController::PlayReactionAnimationAndWait(std::string characterId,
                                                                   std::string category,
                                                                   CharacterReactionType type) {
    if (auto* const animator = Find(characterId))
        co_yield animator->PlayReactionAnimationAndWait(std::move(category), type);
}

void CharacterAnimationController::QueueDelay(std::string_view characterId,
                                              CharacterAnimationLayer layer, float duration) {
    if (auto* const animator = Find(characterId)) animator->QueueDelay(layer, duration);
}

void CharacterAnimationController::SetNormalizedAnimationTime(std::string_view characterId,
                                                              float normalizedTime) {
    if (auto* const animator = Find(characterId))
        animator->SetNormalizedAnimationTime(normalizedTime);
}

// Applies one share to everybody in the registry, whatever their layer, which puts animations of
// different lengths at the same relative point rather than at the same second.
void CharacterAnimationController::SetNormalizedAnimationTime(float normalizedTime) {
    for (ICharacterAnimator* const animator : characterAnimatorRegistry_.IterateAll())
        animator->SetNormalizedAnimationTime(normalizedTime);
}

void CharacterAnimationController::SetMainDurations(std::string_view characterId, float duration) {
    if (auto* const animator = Find(characterId)) animator->SetMainDurations(duration);
}

// ---------------------------------------------------------------- idling and speaking
void CharacterAnimationController::SetIdleAnimation(std::string_view characterId,
                                                    std::string animationId,
                                                    CharacterAnimationLayer layer) {
    if (auto* const animator = Find(characterId))
        animator->SetIdleAnimationOverride(std::move(animationId), layer);
}

std::string CharacterAnimationController::GetIdleAnimation(std::string_view characterId,
                                                           CharacterAnimationLayer layer) const {
    // The result is a copy, so it stays valid after the person leaves; an unknown person gives an
    // empty name rather than an error.
    const auto* const animator = Find(characterId);
    return animator ? animator->GetIdleAnimation(layer) : std::string();
}

void CharacterAnimationController::ResetIdleAnimation(std::string_view characterId,
                                                      CharacterAnimationLayer layer) {
    // Resetting takes the same path as setting, so an unknown id is ignored here too.
    SetIdleAnimation(characterId, "", layer);
}

void CharacterAnimationController::SetSpeaking(std::string_view characterId, bool speaks) {
    if (auto* const animator = Find(characterId)) animator->SetSpeaking(speaks);
}

// ---------------------------------------------------------------- bones
void CharacterAnimationController::SetLookAt(std::string_view characterId,
                                             std::shared_ptr<CharacterLookAtParams> lookAtParams) {
    // The pointer is shared, not cloned: a caller that keeps its own copy refers to the same
    // parameters that the animator receives. For an unknown person, this reference to them is
    // simply released.
    if (auto* const animator = Find(characterId)) animator->SetLookAt(std::move(lookAtParams));
}

void CharacterAnimationController::StopLookAt(std::string_view characterId, std::string_view boneId,
                                              bool instant) {
    if (auto* const animator = Find(characterId)) animator->StopLookAt(boneId, instant);
}

void CharacterAnimationController::StopLookAt(std::string_view characterId, bool instant) {
    if (auto* const animator = Find(characterId)) animator->StopLookAt(instant);
}

void CharacterAnimationController::SetBoneRotator(std::string_view characterId,
                                                  CharacterBoneRotatorParams rotatorParams) {
    // The parameters were taken by value, so they can be moved on without another copy.
    if (auto* const animator = Find(characterId))
        animator->SetBoneRotator(std::move(rotatorParams));
}

void CharacterAnimationController::RemoveBoneRotator(std::string_view characterId,
                                                     std::string_view boneGroup) {
    if (auto* const animator = Find(characterId)) animator->RemoveBoneRotator(boneGroup);
}

void CharacterAnimationController::ClearAllBoneRotators(std::string_view characterId) {
    if (auto* const animator = Find(characterId)) animator->ClearAllBoneRotators();
}

Node* CharacterAnimationController::TryGetCharacterBone(std::string_view characterId,
                                                        std::string_view boneId) {
    auto* const animator = Find(characterId);
    // Null can mean that the person isn't registered or that the animator found no such bone;
    // callers that must tell these apart can ask TryGetCharacterRoot first.
    return animator ? animator->TryGetBone(boneId) : nullptr;
}

// Also serves as a test of whether a person is present, as the Characters.Play command does. The
// node still belongs to the scene, so don't keep the pointer beyond the person's life.
Node* CharacterAnimationController::TryGetCharacterRoot(std::string_view characterId) {
    auto* const animator = Find(characterId);
    return animator ? &animator->GetRoot() : nullptr;
}
