#include "WinStreakProgressBar.h"

#include "EntryOfTier.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

#include <algorithm>

static constexpr int shownTiers = 3;  // as many as the sections in content/WinStreak/Bar.json

static std::string TextOfTier(int tier) { return Format("{0}/{1}", tier, shownTiers); }

// ---------------------------------------------------------------- after a win
void WinStreakProgressBar::Members(MemberList& m) {
    m("tiers", tiers_);
    m("progressBar", progressBar_);
    m("progressBarCurve", progressBarCurve_);
    m("perProgressMaskValue", perProgressMaskValue_);
    m("duration", duration_);
    m("skelda", skelda_);
    m("textProgress", textProgress_);
    m("celebration", celebration_);
}

float WinStreakProgressBar::GetProgessValue(int tier) const {
    return perProgressMaskValue_ * float(shownTiers - std::clamp(tier, 0, shownTiers));
}

void WinStreakProgressBar::SetTextProgress(int currentTier) {
    textProgress_->Set(TextOfTier(currentTier));
}

void WinStreakProgressBar::SetMaskPadding(float padding) {
    progressBar_->margins = {};
    progressBar_->margins.right = padding;
}

void WinStreakProgressBar::SetVisualActiveTier(int tier) {
    if (const auto* const look = EntryOfTier(tiers_, tier))
        SkeldaExtensions::SetToAnimationEndTimeInstantly(*skelda_, 0, look->progressAnimation);
    SetMaskPadding(GetProgessValue(tier));
    SetTextProgress(tier);
}

Routine WinStreakProgressBar::AnimateProgress(int lastTier, int newTier) {
    return Progress(*this, lastTier, newTier);
}

Routine WinStreakProgressBar::Progress(Ref<WinStreakProgressBar> bar, int last, int now) {
    if (last != now)
        co_yield FiberAnimation::Animate(
            bar->duration_,
            [bar, from = bar->GetProgessValue(last), to = bar->GetProgessValue(now)](float part) {
                if (!bar) return;
                const float way = bar->progressBarCurve_.EasedAt(part);
                bar->SetMaskPadding(from + (to - from) * std::clamp(way, 0.0f, 1.0f));
            });
    if (!bar) co_return;
    bar->SetTextProgress(now);
    co_yield FiberHelper::Wait(0.1f);
    const auto* const look = bar && last != now ? EntryOfTier(bar->tiers_, now) : nullptr;
    if (look) {
        bar->skelda_->Play(0, look->progressAnimation, Loop::No);
        co_yield FiberHelper::Wait(0.25f);
    }
    if (bar) bar->celebration_->Play();
}

// ---------------------------------------------------------------- before a level
void WinStreakProgressBarPreGame::Members(MemberList& m) {
    m("activePivot", activePivot_);
    m("notAvailablePivot", notAvailablePivot_);
    m("tierAnimations", tierAnimations_);
    m("tierProgression", tierProgression_);
    m("progressBar", progressBar_);
    m("skelda", skelda_);
    m("textProgress", textProgress_);
    m("celebration", celebration_);
    m("unlockLevelText", unlockLevelText_);
}

// If the streak is switched off, hides the bar, because there is no level that unlocks it.
void WinStreakProgressBarPreGame::Inject(IWinStreak& winStreak,
                                         IWinStreakAvailability& winStreakAvailability) {
    Owner().SetActive(winStreak.IsEnabled());
    const bool isAvailable = winStreak.IsAvailable();
    activePivot_->SetActive(isAvailable);
    notAvailablePivot_->SetActive(!isAvailable);
    if (isAvailable)
        ShowTier(winStreak.CurrentTier());
    else
        unlockLevelText_->Set(Format(L::Get("Reach level {0} to unlock"),
                                     winStreakAvailability.GetUnlockLevelHumanReadable()));
}

void WinStreakProgressBarPreGame::ShowTier(int tier) {
    if (const std::string* const animation = EntryOfTier(tierAnimations_, tier))
        SkeldaExtensions::SetToAnimationEndTimeInstantly(*skelda_, 0, *animation);
    const int* const padding = EntryOfTier(tierProgression_, tier);
    progressBar_->margins = {};
    progressBar_->margins.right = padding ? float(*padding) : 0;
    textProgress_->Set(TextOfTier(tier));
    if (tier == shownTiers) celebration_->Play();
}

// ---------------------------------------------------------------- buying back a lost streak
void WinStreakRefillWidget::Members(MemberList& m) {
    m("emptyAnimation", emptyAnimation_);
    m("refillAnimation", refillAnimation_);
    m("skelda", skelda_);
    m("costText", costText_);
    m("costIcon", costIcon_);
}

void WinStreakRefillWidget::Actions(ActionList& a) {
    a("ClickedRefill", [this] { ClickedTryRefill.Raise(); });
}

void WinStreakRefillWidget::Initialize(int refillCost) {
    skelda_->Play(0, emptyAnimation_, Loop::No);
    costText_->Set(std::to_string(refillCost));
}

void WinStreakRefillWidget::ShowRefillVisuals() {
    if (fiber_.IsTerminated()) fiber_.Start(PlayRefill(skelda_, refillAnimation_));
}

Routine WinStreakRefillWidget::PlayRefill(Ref<Figure> figure, std::string animation) {
    figure->Play(0, animation, Loop::No);
    co_return;
}
