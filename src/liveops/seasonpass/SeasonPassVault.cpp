#include "SeasonPassVault.h"

#include "ISeasonPassFeature.h"
#include "ISeasonPassPurchaser.h"
#include "ISeasonPassStages.h"
#include "SeasonPassSetups.h"
#include "boot/configuration/IConfigGetter.h"

#include <algorithm>

SeasonPassVaultSetup SeasonPassVault::Setup() const {
    return config_.Get()->VaultSetup.value_or(SeasonPassVaultSetup());
}

bool SeasonPassVault::IsEnabled() const {
    const SeasonPassVaultSetup setup = Setup();
    return setup.IsEnabled && setup.IsUsable();
}

int SeasonPassVault::GetPointsOverLastStage() const {
    const auto stages = setups_.GetStageSetups();
    if (stages.empty()) return -1;
    const std::int64_t over = std::int64_t(points_.GetPoints()) - stages.back().RequiredPoints;
    return int(std::max<std::int64_t>(over, std::numeric_limits<int>::min()));
}

bool SeasonPassVault::IsReached() const { return GetPointsOverLastStage() >= 0; }
bool SeasonPassVault::CanClaim() const { return purchaser_.HasPurchasedSeasonPass(); }

int SeasonPassVault::GetVaultFillAmount() const {
    const SeasonPassVaultSetup setup = Setup();
    if (!setup.IsUsable()) return 0;
    const std::int64_t steps = std::max(GetPointsOverLastStage(), 0) / setup.PointsPerStage;
    return int(std::clamp<std::int64_t>(steps * setup.FillAmountPerStage, 0, setup.Capacity()));
}

bool SeasonPassVault::IsFull() const {
    const SeasonPassVaultSetup setup = Setup();
    return setup.IsUsable() && GetVaultFillAmount() >= setup.Capacity();
}

int SeasonPassVault::GetCurrentStageProgress() const {
    const SeasonPassVaultSetup setup = Setup();
    return setup.IsUsable() ? GetPointsOverLastStage() % setup.PointsPerStage : 0;
}

std::vector<GameItemAmount> SeasonPassVault::GetExtraRewards() const {
    if (!IsEnabled() || !IsFull() || !CanClaim()) return {};
    return {{{"Inventory", "Coin"}, GetVaultFillAmount()}};
}
