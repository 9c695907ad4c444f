// Warns players who want to give up a level that they would lose the streak.
#pragma once
#include "IWinStreak.h"
#include "engine/motion/figure.h"
#include "level/session/IConsequence.h"
#include "level/session/ILevelSessionEvents.h"

// The icon of the lost streak. It shows more for higher tiers.
class WinStreakFailConsequence : public Component {
public:
    static constexpr auto path = "WinStreak/WinStreakFailConsequence";

    void Members(MemberList& m) override;
    void OnEnabled() override { Play(); }
    void SetTier(int tier);

private:
    void Play();

    std::vector<std::string> tierAnimationNames_;  // an empty name plays nothing
    Ref<Figure> skelda_;
    std::string animation_;
};

class WinStreakConsequence : public IConsequence {
public:
    WinStreakConsequence(const IWinStreak& winStreak, ILevelSessionEvents& sessions,
                         IConsequenceRegistry& registry)
        : attemptStarted_(sessions.AttemptStarted.Connect([this, &winStreak](const auto&) {
              tierAtStake_ = winStreak.IsAvailable() ? winStreak.CurrentTier() : 0;
          })) {
        registry.Register(*this);
    }
    bool IsValid(const LevelPlayingContext& context) const override;
    Routine Show(IConsequenceView& view) override;

private:
    int tierAtStake_ = 0;  // read at the start, because the stored tier is 0 during an attempt
    const Connection attemptStarted_;
};
