#include "SnofflesDynamiteNightmare.h"

#include "engine/motion/particles.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/scenes/ILevelCutscenesController.h"
#include "level/session/ILevelPlayStateReader.h"
#include "ui/views/effects/UIFadeUtility.h"

// ---------------------------------------------------------------- the fuse
void SnofflesDynamiteNightmareBackgroundContent::Members(MemberList& m) {
    NightmareBackgroundContent::Members(m);
    m("fuseSkelda", fuseSkelda_);
    m("fuseAnimationName", fuseAnimationName_);
    m("fuseSpeed", fuseSpeed_);
    m("fuseParticles", fuseParticles_);
    m("fadeOutCurve", fadeOutCurve_);
}

void SnofflesDynamiteNightmareBackgroundContent::Prepare(
    const ILevelPlayStateReader& playStateReader) {
    maxMoves_ = playStateReader.MovesLeft();
}

void SnofflesDynamiteNightmareBackgroundContent::OnSceneBegins() {
    SkeldaExtensions::PlayAnimation(*fuseSkelda_, 0, fuseAnimationName_, Loop::No,
                                    ForceUpdate::Yes);
    fuseSkelda_->speed = 0;
}

void SnofflesDynamiteNightmareBackgroundContent::OnSceneVisible() { fuseParticles_->Play(); }

float SnofflesDynamiteNightmareBackgroundContent::Fuse::Speed(float speedOfFuse) const {
    if (maxMoves < 1) return 0;
    if (movesLeft < 1) return 1;  // nothing stops it any more
    return burnt <= 1 - float(movesLeft) / float(maxMoves) ? speedOfFuse : 0;
}

void SnofflesDynamiteNightmareBackgroundContent::OnUpdate() {
    const auto burning = fuseSkelda_->Current(0);
    const ILevelPlayStateReader* const level = PlayState();
    if (!level || !burning || burning->Length() <= 0) return;
    const Fuse fuse{burning->Time() / burning->Length(), level->MovesLeft(), maxMoves_};
    const bool stood = fuseSkelda_->speed <= 0;
    fuseSkelda_->speed = fuse.Speed(fuseSpeed_);
    if (stood && fuseSkelda_->speed > 0) PlayDangerSound();
    if (const PartPose* const spark = fuseSkelda_->FindPart("spark"))
        fuseParticles_->Owner().position = {spark->place.x, spark->place.y, 0};
}

Routine SnofflesDynamiteNightmareBackgroundContent::ExtinguishFuse() const {
    constexpr float secondsUntilWaterFalls = 0.4f;  // in "rescue" of Figures/fuse-rescue.json
    co_yield FiberHelper::Wait(secondsUntilWaterFalls);
    fuseParticles_->Clear();
    for (const char* const part : {"glow", "spark"})
        SkeldaExtensions::TryShowSlot(*fuseSkelda_, part, false);
}

Routine SnofflesDynamiteNightmareBackgroundContent::AnimateEndState() {
    constexpr float secondsOfFade = 0.35f;
    if (PlayState() && PlayState()->State() == LevelState::Completed) fuseParticles_->Clear();
    co_yield UIFadeUtility::FadeAlpha(WidgetCanvas(), 1, 0, secondsOfFade, fadeOutCurve_);
    services_->levelCutscenesController.TriggerContinueCutscene();
    HideScene();
}

// ---------------------------------------------------------------- around the board
void SnofflesDynamiteNightmareGameViewContent::Members(MemberList& m) {
    NightmareGameViewContent::Members(m);
    m("skelda", skelda_);
    m("dynamiteAppearAnimationName", dynamiteAppearAnimationName_);
}

Routine SnofflesDynamiteNightmareGameViewContent::PrepareRescue() {
    return SkeldaExtensions::PlayUntilEnd(skelda_, dynamiteAppearAnimationName_);
}
