// The bars of the streak. They always count to three, however many tiers the configuration has.
#pragma once
#include "IWinStreak.h"
#include "engine/canvas/image.h"
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber.h"

class Clip;
class Particles;
class Text;

// ---------------------------------------------------------------- after a win
class WinStreakProgressBar : public Component {
public:
    static constexpr auto path = "WinStreak/WinStreakProgressBar";

    void Members(MemberList& m) override;

    void SetVisualActiveTier(int tier);
    Routine AnimateProgress(int lastTier, int newTier);
    float GetProgessValue(int tier) const;  // how much of the bar is cut off
    void SetTextProgress(int currentTier);

private:
    struct WinStreakProgressTier {
        std::string progressAnimation;
        void Members(MemberList& m) { m("progressAnimation", progressAnimation); }
    };

    static Routine Progress(Ref<WinStreakProgressBar> bar, int last, int now);
    void SetMaskPadding(float padding);

    std::vector<WinStreakProgressTier> tiers_;  // starts with tier 0
    Ref<Clip> progressBar_;
    Curve progressBarCurve_;
    float perProgressMaskValue_ = 0, duration_ = 0;
    Ref<Figure> skelda_;
    Ref<Text> textProgress_;
    Ref<Particles> celebration_;
};

// ---------------------------------------------------------------- before a level
class WinStreakProgressBarPreGame : public Component, public IInjectWinStreak {
public:
    void Members(MemberList& m) override;
    void Inject(IWinStreak& winStreak, IWinStreakAvailability& winStreakAvailability) override;

private:
    void ShowTier(int tier);

    Ref<Node> activePivot_, notAvailablePivot_;
    std::vector<std::string> tierAnimations_;  // starts with tier 0
    std::vector<int> tierProgression_;         // how much of the bar is cut off, from tier 0 on
    Ref<Clip> progressBar_;
    Ref<Figure> skelda_;
    Ref<Text> textProgress_, unlockLevelText_;
    Ref<Particles> celebration_;
};

// ---------------------------------------------------------------- buying back a lost streak
class WinStreakRefillWidget : public Component {
public:
    static constexpr auto path = "WinStreak/WinStreakRefillWidget";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { fiber_.Step(); }

    void Initialize(int refillCost);
    void ShowRefillVisuals();
    void StopAnimations() { fiber_.Terminate(); }
    Image& CostIcon() const { return *costIcon_; }

    Event<> ClickedTryRefill;

private:
    static Routine PlayRefill(Ref<Figure> figure, std::string animation);

    std::string emptyAnimation_, refillAnimation_;
    Ref<Figure> skelda_;
    Ref<Text> costText_;
    Ref<Image> costIcon_;
    Fiber fiber_{FiberBucket::Manual};
};
