#include "SuperMagic.h"

#include "SingleInventoryItem.h"
#include "boot/configuration/IConfigGetter.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"

#include <algorithm>

SuperMagic::SuperMagic(const SuperMagicServices& services, ILevelSessionBasicEvents& levels)
    : services_(services),
      won_(levels.OnLevelWon.Connect([this](const LevelPlayingContext& context) {
          if (FlowContextMatching::IsMainFlow(context)) CountWonLevel();
      })),
      lost_(levels.OnLevelLost.Connect([this](const LevelPlayingContext& context) {
          if (FlowContextMatching::IsMainFlow(context)) LoseMagic();
      })) {}

bool SuperMagic::IsFeatureAvailable() const {
    return services_.featureManager.HasActiveFeature(services_.handler);
}
int SuperMagic::UnlocksAtLevel() const { return services_.config.Get()->unlocksAtLevel; }
int SuperMagic::AmountOfLevelsToBeat() const {
    return services_.config.Get()->amountOfLevelsToBeat;
}
bool SuperMagic::IsSuperMagicAvailable() const { return services_.magic.IsPresent(); }

// A new configuration may ask for fewer levels than the player has already won. Then the next win
// is enough.
int SuperMagic::AmountOfLevelsBeaten() const {
    const int all = std::max(0, AmountOfLevelsToBeat());
    if (IsSuperMagicAvailable()) return all;
    const auto state = State();
    return state ? std::clamp(state->amountOfLevelsBeaten, 0, std::max(0, all - 1)) : 0;
}

static void StartNewRound(SuperMagicInstanceCustomData& state) {
    state.amountOfLevelsBeaten = 0;
    ++state.rounds;
}

// While the player has the magic, all levels count as won. So the saved number starts again at 0.
void SuperMagic::CountWonLevel() {
    const auto state = State();
    if (!state || IsSuperMagicAvailable() || AmountOfLevelsToBeat() < 1) return;
    if (++state->amountOfLevelsBeaten >= AmountOfLevelsToBeat()) {
        StartNewRound(*state);
        services_.magic.Put();
    }
    services_.featureManager.Save();
    ProgressChanged.Raise();
    if (IsSuperMagicAvailable()) SuperMagicAcquired.Raise();
}

// Removes the magic, even if the feature has ended. Without the magic, a loss changes nothing.
void SuperMagic::LoseMagic() {
    if (!IsSuperMagicAvailable()) return;
    if (const auto state = State(); state && state->amountOfLevelsBeaten > 0) {
        StartNewRound(*state);  // the magic was a present, so the count hasn't been reset yet
        services_.featureManager.Save();
    }
    ProgressChanged.Raise();
    services_.magic.Remove();
    SuperMagicLost.Raise();
}
